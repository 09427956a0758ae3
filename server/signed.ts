import { settings } from "#net/settings";
import { fromBase64, signatureOf, toBase64 } from "#net/signed";

/** The text that a query carries; null when nobody who has the key signed it. */
export function signedText(query: URLSearchParams, key: string): string | null {
	// A plus sign that came without percent-encoding has been read as a blank.
	const content = (query.get("content") ?? "").replaceAll(" ", "+");
	if (query.get("sign") !== signatureOf(content, key)) return null;
	try {
		return fromBase64(content);
	} catch {
		return null;
	}
}

function valuesOf(text: string | null): unknown[] | null {
	try {
		const values: unknown = JSON.parse(text ?? "");
		return Array.isArray(values) ? values : null;
	} catch {
		return null;
	}
}

export type SignedReply = [msgId: number, state: unknown, ...fields: unknown[]];

/** Takes a list of values in a signed text, and answers with another in its envelope. */
export const signedService =
	(answer: (values: unknown[]) => SignedReply) =>
	(query: URLSearchParams): string | null => {
		const values = valuesOf(signedText(query, settings.SIGN_KEY));
		return values && JSON.stringify({ content: toBase64(JSON.stringify(answer(values))), result: 1 });
	};
