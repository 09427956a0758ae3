/** The game's message schema, read once from the packed `.proto` files. */
import protobuf from "protobufjs";
import { files } from "#kit";

let root: protobuf.Root | null = null;

/** The record type of this name: "request2033", "response2033". */
export function typeOf(name: string): protobuf.Type {
	if (!root) {
		root = new protobuf.Root();
		for (const path of files.list("proto/")) protobuf.parse(files.read(path) as string, root, { keepCase: true });
		root.resolveAll();
	}
	return root.lookupType(name);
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
