/*
 * Calls readPicture four times with one address while fetch and the decoder are stubbed. A refused
 * answer and an undecodable file must both be forgotten, while a decoded picture's file must be
 * kept.
 */
import { afterEach, expect, test, vi } from "vitest";
import { readPicture } from "./picture-file";

afterEach(() => void vi.unstubAllGlobals());

test("a file is fetched again until it has been a picture, and then no more", async () => {
	const answers = [new Response("none", { status: 404 }), new Response("damaged"), new Response("picture")];
	const fetch = vi.fn(async () => answers.shift());
	vi.stubGlobal("fetch", fetch);
	vi.stubGlobal("createImageBitmap", async (file: Blob) => {
		const text = await file.text();
		if (text !== "picture") throw new Error(text);
		return text;
	});
	const seen: string[] = [];
	for (let i = 0; i < 4; i++)
		seen.push(
			await readPicture("any.webp").then(
				(pixels) => String(pixels),
				({ message }) => message,
			),
		);
	// The fourth call decodes the kept file again without fetching it, hence four results from
	// three fetches.
	expect(seen).toEqual(["status 404", "damaged", "picture", "picture"]);
	expect(fetch).toHaveBeenCalledTimes(3);
});
