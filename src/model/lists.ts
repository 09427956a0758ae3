/** Small things that screens and rules do with texts, lists and chance. */
import { int } from "#cfg/table";
import { log, type Point, storage } from "#kit";
import { NOBODY, storedAccount } from "#model/login/stored-account";

type Value = number | string;

const has = (list: string | null | undefined, separator: string, value: Value): boolean =>
	(list ?? "").split(separator).some((part) => part !== "" && int(part) === int(value));

const isCredential = (key: string): key is keyof typeof NOBODY =>
	key === "id" || key === "username" || key === "password";

/** Lists of what this device has reported already, each thing once. */
const ONCE_ONLY = ["type", "shiBaiRenShu", "shengLi", "chongZhiRenShu", "fuFeiRenShu", "C_rmbcost"] as const;
type OnceOnly = (typeof ONCE_ONLY)[number];
/** The numbers of those lists in reports. */
export const localStorageType = { type: 0, shiBaiRenShu: 1, shengLi: 2, chongZhiRenShu: 3, fuFeiRenShu: 4 };

function onceOnly(): Record<OnceOnly, Value[]> {
	const empty = Object.fromEntries(ONCE_ONLY.map((name) => [name, []])) as unknown as Record<OnceOnly, Value[]>;
	try {
		return { ...empty, ...JSON.parse(storage.get("local") ?? "{}") };
	} catch {
		return empty;
	}
}

export const Lists = {
	/** A local setting; the own account's three lie in the protected storage. */
	getItem: (key: string): string | null =>
		isCredential(key) ? (storedAccount.get()?.[key] ?? null) : storage.get(key),
	setItem(key: string, value: Value | boolean): void {
		if (isCredential(key)) storedAccount.set({ ...NOBODY, ...storedAccount.get(), [key]: String(value) });
		else storage.set(key, String(value));
	},

	/** Whether this device has had the value in this list before; from now on it has. */
	getLocalData(name: OnceOnly, value: Value): boolean {
		const lists = onceOnly();
		if (lists[name].some((known) => String(known) === String(value))) return true;
		lists[name].push(value);
		storage.set("local", JSON.stringify(lists));
		return false;
	},

	isStringTrue: (value: Value | null | undefined): boolean => !!value && value !== "null" && value !== "0",
	isValueInStr: (list: string | null | undefined, value: Value): boolean => has(list, ",", value),
	isValueInArray: (list: string | null | undefined, value: Value): boolean => has(list, ";", value),

	/** Cuts a list into groups; the last one may be smaller. */
	getNewArray<T>(list: readonly T[], size = 2): T[][] {
		const groups: T[][] = [];
		for (let at = 0; at < list.length; at += size) groups.push(list.slice(at, at + size));
		return groups;
	},

	/** A whole number from `min` to `max`, each as likely as the others. */
	random: (min: number, max: number): number => min + Math.floor(Math.random() * (max - min + 1)),
	randomPos: ({ x, y }: Point, offset: number): Point => ({
		x: x + Lists.random(-offset, offset),
		y: y + Lists.random(-offset, offset),
	}),

	/** As forms are sent: blanks as "+"; letters, digits and - . @ \ _ stay. */
	url_encode: (text: string): string =>
		text.replace(/[^\w.@\\-]/gu, (sign) => {
			if (sign === " ") return "+";
			const escapes = Array.from(new TextEncoder().encode(sign), (byte) => `%${byte.toString(16).padStart(2, "0")}`);
			return escapes.length > 1 ? escapes.join("").toUpperCase() : escapes.join("");
		}),
	/** A text that is not encoded properly comes back as it is. */
	url_decode(text: string): string {
		try {
			return decodeURIComponent(text.replaceAll("+", " "));
		} catch {
			return text;
		}
	},
	StringToAscii: (text: string): string => text.charCodeAt(0).toString(16),
	AsciiToString: (code: number): string => String.fromCharCode(code),

	showJsonStr: (text: string, value: unknown): void => log.info(text + JSON.stringify(value)),
};
