/** From its bytes a file is decoded beside the frames; an image element would be decoded again, within one. */
export async function readPicture(address: string): Promise<ImageBitmap> {
	const answer = await fetch(address);
	return createImageBitmap(await answer.blob(), { premultiplyAlpha: "premultiply" });
}
