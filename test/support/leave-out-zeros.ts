/*
 * Replaces the shared handlers by wrappers that thin out each reply along the fields of its
 * response type, nested messages included. Plain numbers pass unchanged, and nothing here puts the
 * old handlers back.
 */
import protobuf from "protobufjs";
import { typeOf } from "#net/schema";
import { handlers } from "../../server/handlers";

type Fields = Record<string, unknown>;

/** From now on the server answers like those that set only what isn't 0, "" or false. */
export function leaveOutZeros(): void {
	// Setting a key that the map already has doesn't make the loop visit it again.
	for (const [id, answer] of handlers)
		handlers.set(id, (request) => {
			const reply = answer(request);
			return typeof reply === "number" ? reply : sparse(typeOf(`response${id}`), reply as Fields);
		});
}

function sparse({ fieldsArray }: protobuf.Type, record: Fields): Fields {
	const left: Fields = {};
	for (const { name, resolvedType: type } of fieldsArray) {
		const value = record[name];
		const inner = (one: unknown): unknown => (type instanceof protobuf.Type ? sparse(type, one as Fields) : one);
		// Lists stay even when empty, and so do zeros within them.
		if (Array.isArray(value)) left[name] = value.map(inner);
		else if (value) left[name] = inner(value);
	}
	return left;
}
