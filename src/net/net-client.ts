import { int } from "#cfg/table";

/** Reads one reply of the signed queue, value by value. All who hear of it share one place: only its owner reads. */
export class Net_Client {
	/** As the reply holds it: compare it with `isMsg`. */
	_msgID: string | number = 0;
	/** `MSG_STATE_OK` on success; a few replies hold something else here. */
	_stateCode: string | number = -1;
	_result: unknown = -1;
	/** What has not been read yet. */
	_content: unknown[] = [];

	create([msgID, stateCode, ...content]: unknown[]): this {
		this._msgID = plain(msgID);
		this._stateCode = plain(stateCode);
		this._content = content;
		return this;
	}
	getMsgID(): string | number {
		return this._msgID;
	}
	getMsgState(): string | number {
		return this._stateCode;
	}

	/** 0 when there is no number, or nothing left. */
	readInt(): number {
		return int(this.readString()) || 0;
	}
	readFloat(): number {
		return Number.parseFloat(this.readString()) || 0;
	}
	/** A value that is a record of named fields; undefined when it is anything else. */
	readRecord<Fields extends object>(): Fields | undefined {
		const value = this._content.shift();
		return typeof value === "object" && value !== null ? (value as Fields) : undefined;
	}
	readString(): string {
		return String(this._content.shift() ?? "");
	}
}

const plain = (value: unknown): string | number => (typeof value === "number" ? value : String(value ?? ""));
