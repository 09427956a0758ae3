import { untilItComes } from "./line";

/** As they come, a fraction of their pixels: a screen that opens again waits for no server. */
const known = new Map<string, Promise<Blob>>();

/** From its bytes a file is decoded beside the frames; an image element would be decoded again, within one. */
export async function readPicture(address: string): Promise<ImageBitmap> {
	const bytes = known.get(address) ?? download(address);
	known.set(address, bytes);
	try {
		return await createImageBitmap(await bytes, { premultiplyAlpha: "premultiply" });
	} catch (cause) {
		known.delete(address);
		throw cause;
	}
}

function download(address: string): Promise<Blob> {
	return untilItComes(async () => {
		const answer = await fetch(address);
		// A server that is being started anew answers so; one that has no such picture doesn't.
		if (answer.status >= 500) throw new Error(answer.statusText);
		return answer.blob();
	});
}
