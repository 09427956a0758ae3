import { readPicture } from "./picture-file";
import type { Answer, Order } from "./picture-files";

/** WebKit mixes up the pixels of pictures that are handed over within one task: each goes in a task of its own. */
let handingOver: Promise<void> = Promise.resolve();
function answer(...[id, result]: Answer): void {
	handingOver = handingOver.then(() => {
		postMessage([id, result], { transfer: result instanceof ImageBitmap ? [result] : [] });
		return new Promise((done) => setTimeout(done));
	});
}

const sample = createImageBitmap(new ImageData(1, 1)).then((pixel) => answer(0, pixel));

addEventListener("message", ({ data: [id, address] }: MessageEvent<Order>) => {
	Promise.all([readPicture(address), sample]).then(
		([pixels]) => answer(id, pixels),
		(cause) => answer(id, String(cause)),
	);
});
