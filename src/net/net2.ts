/** Fetches single pictures from anywhere, such as the portraits of friends in a social network. */
import { imageSize } from "image-size";
import { log } from "#kit";
import { ports } from "#model/ports";
import { exchange } from "./exchange";

/** What browsers show and what holds nothing but a picture. */
const FORMATS = ["png", "jpg", "webp", "gif"];

export interface Download {
	bytes: Uint8Array;
	width: number;
	height: number;
}

export const NET2 = {
	/** Milliseconds. */
	TIMEOUT: 50_000,

	/**
	 * Calls back with false and the picture, or with true alone when it did not arrive. The busy overlay comes up and
	 * stays, as pictures are fetched in a row: the caller takes it away after the last one. `timedOut` is called in place of
	 * the callback when nothing came in all that time.
	 */
	send(address: string, callback: (failed: boolean, image?: Download) => void, timedOut?: () => void): void {
		ports.showConnecting();
		const url = /^https?:\/\//i.test(address) ? address : "";
		exchange(
			{ what: "a picture", method: "GET", url, timeout: NET2.TIMEOUT },
			({ status, body }) => {
				const image = status >= 200 && status <= 206 && body ? pictureOf(body) : null;
				if (image) callback(false, image);
				else callback(true);
			},
			(why) => (why === "timeout" && timedOut ? timedOut() : callback(true)),
		);
	},
};

function pictureOf(bytes: Uint8Array): Download | null {
	try {
		const { width, height, type = "" } = imageSize(bytes);
		if (FORMATS.includes(type)) return { bytes, width, height };
	} catch {}
	log.warn("a downloaded picture that is none");
	return null;
}
