/** Lets the browser make the sound. Howler waits for the first touch where the browser asks for one. */
import { Howl, Howler, type HowlOptions } from "howler";
import { files } from "../files";
import { log } from "../log";
import { type Speaker, sound } from "../sound";
import { addressOf } from "./address";
import { untilItComes } from "./line";

/** Milliseconds in which a track leaves: a hard cut would crack. */
const LEAVE = 250;
/** Tracks that repeat only a part of their file: path, first and last second of it. */
const LOOPS = "res/music/loops.tsv";

export function openSound(): void {
	sound.use(new BrowserSpeaker());
}

class BrowserSpeaker implements Speaker {
	private music: Howl | null = null;
	/** Counts the tracks asked for, so that a former one comes no more. */
	private asked = 0;
	private starting = 0;
	private readonly effects = new Map<string, Howl>();
	private readonly missing = new Set<string>();

	playMusic(path: string): void {
		this.stopMusic();
		// To wake the machine's sound takes longer than a frame: the scene that asks for music is seen first.
		this.starting = window.setTimeout(() => this.startMusic(path));
	}

	private startMusic(path: string): void {
		const part = loopOf(path);
		const sprite: HowlOptions["sprite"] = part ? { part } : undefined;
		const { asked } = this;
		const start = (done: () => void, failed: () => void): void => {
			if (asked !== this.asked) return done();
			this.music = this.load(path, { loop: true, sprite, onload: done }, failed);
			this.music.play(part ? "part" : undefined);
		};
		untilItComes(() => new Promise<void>(start));
	}

	stopMusic(): void {
		this.asked++;
		clearTimeout(this.starting);
		const former = this.music;
		this.music = null;
		// A track given up while it still loads would report a failure.
		former?.off();
		if (!former?.playing()) return void former?.unload();
		former.once("fade", () => former.unload());
		former.fade(former.volume(), 0, LEAVE);
	}

	playEffect(path: string): void {
		// Before the first touch they would pile up and then sound all at once.
		if (Howler.ctx?.state !== "running" && navigator.userActivation?.hasBeenActive === false) return;
		let effect = this.effects.get(path);
		if (!effect) {
			effect = this.load(path);
			this.effects.set(path, effect);
		}
		effect.play();
	}

	pause(): void {
		Howler.ctx?.suspend();
	}
	resume(): void {
		Howler.ctx?.resume();
	}

	/** `lost`: it was the line, and not the file. */
	private load(path: string, options: Partial<HowlOptions> = {}, lost = (): void => {}): Howl {
		const onloaderror = (_id: number, cause: unknown): void => {
			if (!this.missing.has(path)) log.warn(`no sound "${path}": ${cause}`);
			this.missing.add(path);
			// Asked for again, it is looked for again.
			this.effects.get(path)?.unload();
			this.effects.delete(path);
			if (typeof cause === "number") lost();
		};
		return new Howl({ src: addressOf(path), format: path.slice(path.lastIndexOf(".") + 1), ...options, onloaderror });
	}
}

/** Start and length in milliseconds. */
function loopOf(path: string): [start: number, length: number] | null {
	const lines = files.read(LOOPS)?.split("\n") ?? [];
	const line = lines.find((one) => one.startsWith(`${path}\t`));
	if (!line) return null;
	const [, from = 0, to = 0] = line.split("\t").map(Number);
	return [from * 1000, (to - from) * 1000];
}
