/** As they came, a fraction of their pixels: a screen that opens again waits for no server. */
const known = new Map<string, Blob>();

/** From its bytes a file is decoded beside the frames; an image element would be decoded again, within one. */
export async function readPicture(address: string): Promise<ImageBitmap> {
	const bytes = known.get(address) ?? (await (await fetch(address)).blob());
	const pixels = await createImageBitmap(bytes, { premultiplyAlpha: "premultiply" });
	known.set(address, bytes);
	return pixels;
}
