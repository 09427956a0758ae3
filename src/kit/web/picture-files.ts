/** Picture files come and are decoded in a thread of their own: a screen brings dozens, and its frames go on meanwhile. */
import { log } from "../log";
import { untilItComes } from "./line";
import { readPicture } from "./picture-file";
import Reader from "./picture-files.worker?worker&inline";

export type Order = [id: number, address: string];
/**
 * The pixels, or why there are none; null when the line has let the thread down. The first answer, 0, was never asked for:
 * one pixel as a sample.
 */
export type Answer = [id: number, result: ImageBitmap | string | null];

interface Waiting {
	address: string;
	done: (pixels: ImageBitmap | null | Promise<ImageBitmap | null>) => void;
	failed: (cause: Error) => void;
}

/** Whether the graphics card takes what another thread has handed over. Apple's own WebKit could not be tried. */
export const card = { takes: (_pixel: ImageBitmap): boolean => true };

let reader: Worker | null = null;
/**
 * This browser gives the page no further thread, or none that is of use. WebKit on Linux stays black after a reload, and
 * mixes pictures up, once another thread has decoded a single one.
 */
let isAlone = navigator.vendor.startsWith("Apple") && navigator.platform.startsWith("Linux");
const orders = new Map<number, Waiting>();
let last = 0;

function open(): Worker {
	const made = new Reader();
	made.addEventListener("message", ({ data: [id, result] }: MessageEvent<Answer>) => {
		if (id === 0 && !card.takes(result as ImageBitmap)) {
			made.terminate();
			return goOnAlone();
		}
		const order = orders.get(id);
		orders.delete(id);
		if (typeof result === "string") order?.failed(new Error(result));
		else order?.done(result);
	});
	made.addEventListener("error", ({ message }) => {
		log.warn(`no thread for pictures: ${message}`);
		goOnAlone();
	});
	return made;
}

function goOnAlone(): void {
	isAlone = true;
	for (const { address, done } of orders.values()) done(readPicture(address));
	orders.clear();
}

const ahead = new Map<string, ImageBitmap | Promise<ImageBitmap>>();

/** Begins with a picture that will be asked for soon, while the thread does not run yet. The page may have done so. */
export function readAhead(path: string, begun: Promise<ImageBitmap | null> = Promise.resolve(null)): void {
	const address = new URL(path, document.baseURI).href;
	const pixels = begun.then((ready) => ready ?? untilItComes(() => readPicture(address)));
	ahead.set(address, pixels);
	pixels.then(
		(ready) => {
			if (ahead.has(address)) ahead.set(address, ready);
		},
		// Whoever asks for it hears of the failure.
		() => {},
	);
}

/** Those that were read ahead may be there at once. */
export function pictureFile(path: string): ImageBitmap | Promise<ImageBitmap> {
	const address = new URL(path, document.baseURI).href;
	const begun = ahead.get(address);
	ahead.delete(address);
	return begun ?? untilItComes(() => (isAlone ? readPicture(address) : readInThread(address)));
}

function readInThread(address: string): Promise<ImageBitmap | null> {
	return new Promise((done, failed) => {
		reader ??= open();
		orders.set(++last, { address, done, failed });
		reader.postMessage([last, address] satisfies Order);
	});
}
