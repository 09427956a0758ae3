import { readPicture } from "./picture-file";
import type { Answer, Order } from "./picture-files";

addEventListener("message", ({ data: [id, address] }: MessageEvent<Order>) => {
	const answer = (result: Answer[1], transfer: Transferable[] = []): void => postMessage([id, result], { transfer });
	readPicture(address).then(
		(pixels) => answer(pixels, [pixels]),
		(cause) => answer(String(cause)),
	);
});
