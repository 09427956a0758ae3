/** The game's message schema. The build reads the `.proto` files; here a type is made when it is first used. */
import protobuf, { type INamespace, type IType } from "protobufjs/light";
import { files, spareTime } from "#kit";

/** Where the pack holds the schema, read and written as JSON. */
const SCHEMA = "proto/schema.json";

class Builder extends protobuf.Root {
	private types: Record<string, IType> | null = null;

	get plans(): Record<string, IType> {
		this.types ??= (JSON.parse(files.read(SCHEMA) ?? "{}") as INamespace).nested as Record<string, IType>;
		return this.types;
	}

	override lookupType(name: string): protobuf.Type {
		const known = this.get(name);
		if (known instanceof protobuf.Type) return known;
		const plan = this.plans[name];
		if (!plan) throw new Error(`no message type "${name}"`);
		const type = protobuf.Type.fromJSON(name, plan);
		this.add(type);
		for (const field of type.fieldsArray) if (this.plans[field.type]) this.lookupType(field.type);
		type.resolveAll();
		return type;
	}
}

export const builder = new Builder();

/** The record type of this name: "request2033", "response2033". */
export const typeOf = (name: string): protobuf.Type => builder.lookupType(name);

/** A type's first message takes longer than a hundred later ones: in spare time all types are made ready. */
export function readMessagesAhead(): void {
	spareTime.fill(...Object.keys(builder.plans).map((name) => () => void typeOf(name).setup()));
}

export const encode = (name: string, record: object): Uint8Array => {
	const type = typeOf(name);
	return type.encode(type.fromObject(record)).finish();
};

/** Fields that the bytes lack stay absent, so that nobody takes them for 0 or "". */
export const decode = (name: string, bytes: Uint8Array): object => {
	const type = typeOf(name);
	return type.toObject(type.decode(bytes), { longs: Number, arrays: true });
};

export const decodeRequest = (id: number, bytes: Uint8Array): object => decode(`request${id}`, bytes);
export const encodeReply = (id: number, record: object): Uint8Array => encode(`response${id}`, record);
