/** The game's message schema. The build reads the `.proto` files; here a type is made when it is first used. */
import protobuf, { type INamespace, type IType } from "protobufjs/light";
import type { Entries, Replies } from "#cfg/messages.gen";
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
		for (const field of type.fieldsArray) {
			// Else a reply that leaves one out would be thrown away whole.
			if (field.rule === "required") delete field.rule;
			if (this.plans[field.type]) this.lookupType(field.type);
		}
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

/** Fields that the bytes lack stay absent: some records bring only what has changed. The others are `whole`. */
export const decode = (name: string, bytes: Uint8Array): object => {
	const type = typeOf(name);
	return type.toObject(type.decode(bytes), { longs: Number, arrays: true });
};

export const decodeRequest = (id: number, bytes: Uint8Array): object => decode(`request${id}`, bytes);
export const encodeReply = (id: number, record: object): Uint8Array => encode(`response${id}`, record);

/** Its numbers, texts and lists are all there. A record within it may be missing. */
export type Whole<T> = T extends readonly (infer Entry)[]
	? Whole<Entry>[]
	: T extends object
		? { [Field in keyof Required<T>]: Whole<Required<T>[Field]> | MaybeMissing<Required<T>[Field]> }
		: T;
export type WholeReply<Id extends keyof Replies> = Whole<Replies[Id]>;
type MaybeMissing<T> = T extends readonly unknown[] ? never : T extends object ? undefined : never;

type Fields = Record<string, unknown>;

/**
 * For whoever receives a record that tells everything, and not only what has changed: many servers leave out what is 0 or
 * "". Here that is filled in, all the way down.
 *
 *     const { rank, score } = whole(MSG_ID_RANKING, reply);
 *
 * `name`: a message's id for its reply, or the type of an entry.
 */
export function whole<Id extends keyof Replies>(name: Id, reply?: Partial<Replies[Id]>): WholeReply<Id>;
export function whole<Type extends keyof Entries>(name: Type, entry?: Partial<Entries[Type]>): Whole<Entries[Type]>;
export function whole(name: string, record: object = {}): object {
	return filledUp(typeOf(/^\d/.test(name) ? `response${name}` : name), record as Fields);
}

/** Of each kind of field; all others hold numbers. */
const BLANK: Fields = { string: "", bool: false };

function filledUp({ fieldsArray }: protobuf.Type, record: Fields): Fields {
	const full = { ...record };
	for (const { name, repeated, resolvedType: type, type: scalar } of fieldsArray) {
		const value = record[name];
		const inner = (one: unknown): unknown => (type instanceof protobuf.Type ? filledUp(type, one as Fields) : one);
		if (repeated) full[name] = ((value ?? []) as unknown[]).map(inner);
		else if (value !== undefined) full[name] = inner(value);
		else if (!type) full[name] = BLANK[scalar] ?? 0;
	}
	return full;
}
