import { download } from "./line";

/** As they come, a fraction of their pixels: a screen that opens again waits for no server. What was of no use is forgotten. */
const known = new Map<string, Promise<Blob | null>>();

/**
 * From its bytes a file is decoded beside the frames; an image element would be decoded again, within one. Null when the
 * line lets it down.
 */
export async function readPicture(address: string): Promise<ImageBitmap | null> {
	const file = known.get(address) ?? download(address);
	known.set(address, file);
	let pixels: ImageBitmap | null = null;
	try {
		const bytes = await file;
		pixels = bytes && (await createImageBitmap(bytes, { premultiplyAlpha: "premultiply" }));
	} finally {
		if (!pixels) known.delete(address);
	}
	return pixels;
}
