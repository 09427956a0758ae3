import { readPicture } from "./picture-file";
import type { Answer, Order } from "./picture-files";

const answer = (...[id, result]: Answer): void =>
	postMessage([id, result], { transfer: result instanceof ImageBitmap ? [result] : [] });

const sample = createImageBitmap(new ImageData(1, 1)).then((pixel) => answer(0, pixel));

addEventListener("message", ({ data: [id, address] }: MessageEvent<Order>) => {
	Promise.all([readPicture(address), sample]).then(
		([pixels]) => answer(id, pixels),
		(cause) => answer(id, String(cause)),
	);
});
