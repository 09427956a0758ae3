import { fromBase64, signatureOf } from "#net/signed";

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
