/** The signed texts that the login service, the chat and the advertising service take. */
import { md5 } from "@noble/hashes/legacy.js";
import { bytesToHex, utf8ToBytes } from "@noble/hashes/utils.js";

/** Of the text's UTF-8 bytes. */
export const toBase64 = (text: string): string => btoa(String.fromCharCode(...utf8ToBytes(text)));

/** Throws when it is none. */
export const fromBase64 = (text: string): string =>
	new TextDecoder("utf-8", { fatal: true }).decode(Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)));

export const signatureOf = (content: string, key: string): string => bytesToHex(md5(utf8ToBytes(content + key)));

/** The query of an address: the text in Base64 and its signature. */
export function signedQuery(text: string, key: string): string {
	const content = toBase64(text);
	return `content=${encodeURIComponent(content)}&sign=${signatureOf(content, key)}`;
}
