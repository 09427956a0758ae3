import { STRID } from "#cfg/texts";
import { type Size, size, Text } from "#kit";
import { DataManager } from "#model/data-manager";

/** The chat types on the wire. */
export const CHAT_TYPE = { WORLD: 0, PLAYER: 1, GUID: 2 } as const;

const FIELDS = 16;
const SIZE = 24;
/** How wide a message may become before it wraps: private chat, and the others. */
const NARROW = 400;
const WIDE = 500;
const MARGIN = 40;

/** Measures all messages. */
let label: Text | null = null;

/** One chat message as it arrives, with the size of its text cell. */
export class ChatMsg {
	data: unknown[] = [];

	// The sender
	name = "";
	level = 0;
	zhanli = 0;
	vip = 0;
	sex = 0;
	uniformId = 0;
	quality = 0;
	isHaveGuid = 0;
	guidName = "";
	uid = "";
	serverId = "";

	fmsg = "";
	/** A value of `CHAT_TYPE`. */
	chatType = 0;

	// The receiver of a private message
	playerUid = "";
	playerName = "";
	playerServerId = "";

	private cell: Size | null = null;

	/** Fills the record from the text of a socket's message; says whether it was one. */
	read({ data }: { data: unknown }): boolean {
		const fields = listOf(data);
		const type = Number(fields?.[12]);
		if (fields?.length !== FIELDS || !(Object.values(CHAT_TYPE) as number[]).includes(type)) return false;
		const text = (index: number): string => String(fields[index] ?? "");
		const number = (index: number): number => Number(fields[index]) || 0;
		this.data = fields;
		this.name = text(0);
		this.level = number(1);
		this.zhanli = number(2);
		this.vip = number(3);
		this.sex = number(4);
		this.uniformId = number(5);
		this.quality = number(6);
		this.isHaveGuid = number(7);
		this.guidName = this.isHaveGuid === 1 ? text(8) : STRID.WWW2;
		this.fmsg = text(9);
		this.uid = text(10);
		this.serverId = text(11);
		this.chatType = type;
		this.playerUid = text(13);
		this.playerName = text(14);
		this.playerServerId = text(15);
		return true;
	}

	/** The sender's portrait. */
	getIconSrc(): string | null {
		return DataManager.getIconSrcByUniformIdAndSex(this.uniformId, this.sex);
	}

	/** On one line, up to the width where it wraps. */
	get cellW(): number {
		return this.measured.width;
	}
	get cellH(): number {
		return this.measured.height;
	}

	/** When it is first shown: of many messages that come at once few ever are. */
	private get measured(): Size {
		if (this.cell) return this.cell;
		const widest = this.chatType === CHAT_TYPE.PLAYER ? NARROW : WIDE;
		label ??= new Text("", SIZE);
		label.setBox(0);
		label.text = this.fmsg;
		const width = Math.min(label.width, widest);
		label.setBox(widest);
		this.cell = size(width, label.height + MARGIN);
		return this.cell;
	}
}

function listOf(data: unknown): unknown[] | null {
	try {
		const list: unknown = JSON.parse(String(data));
		return Array.isArray(list) ? list : null;
	} catch {
		return null;
	}
}
