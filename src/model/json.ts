/** JSON texts that replies carry in a field. What is in them is the server's word, and may be anything. */
export type Fields = Readonly<Record<string, unknown>>;

export const isFields = (value: unknown): value is Fields => typeof value === "object" && value !== null;

/** undefined for what is no JSON. */
export function parsed(json: string | undefined): unknown {
	try {
		return JSON.parse(json ?? "");
	} catch {
		return undefined;
	}
}

/** The records of a list; none of anything else. */
export const recordsIn = (list: unknown): Fields[] => (Array.isArray(list) ? list.filter(isFields) : []);

/** Numbers may come as texts, and texts as numbers. */
export const numberIn = (value: unknown): number => Number(value) || 0;
export const textIn = (value: unknown): string => String(value ?? "");
