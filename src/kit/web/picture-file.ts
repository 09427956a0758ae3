import { download } from "./line";

/** As they come, a fraction of their pixels: a screen that opens again waits for no server. */
const known = new Map<string, Promise<Blob | null>>();

/**
 * From its bytes a file is decoded beside the frames; an image element would be decoded again, within one. Null when the
 * line lets it down.
 */
export async function readPicture(address: string): Promise<ImageBitmap | null> {
	const file = known.get(address) ?? download(address);
	known.set(address, file);
	const bytes = await file;
	if (bytes) return createImageBitmap(bytes, { premultiplyAlpha: "premultiply" });
	known.delete(address);
	return null;
}
