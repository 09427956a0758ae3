/** Lets the browser make the sound. Howler waits for the first touch where the browser asks for one. */
import { Howl, Howler } from "howler";
import { files } from "../files";
import { log } from "../log";
import { type Speaker, sound } from "../sound";
import { addressOf } from "./address";

/** Milliseconds in which a track leaves when another one comes: a hard cut would crack. */
const LEAVE = 250;
/** For tracks that repeat only a part of their file: path, first and last second of it. */
const LOOPS = "res/music/loops.tsv";

export function openSound(): void {
	sound.use(new BrowserSpeaker());
}

class BrowserSpeaker implements Speaker {
	private music: Howl | null = null;
	private readonly effects = new Map<string, Howl>();
	private volumes = { music: 1, effects: 1 };
	private readonly missing = new Set<string>();

	playMusic(path: string): void {
		this.stopMusic();
		const [from, to] = loopOf(path);
		const music = this.load(
			path,
			this.volumes.music,
			to ? { part: [from * 1000, (to - from) * 1000, true] } : undefined,
		);
		if (to) music.play("part");
		else music.loop(true).play();
		this.music = music;
	}

	stopMusic(): void {
		const former = this.music;
		this.music = null;
		if (!former?.playing()) return void former?.unload();
		former.once("fade", () => former.unload());
		former.fade(former.volume(), 0, LEAVE);
	}

	playEffect(path: string): void {
		// Before the first touch they would pile up and then sound all at once.
		if (Howler.ctx?.state !== "running" && navigator.userActivation?.hasBeenActive === false) return;
		let effect = this.effects.get(path);
		if (!effect) {
			effect = this.load(path, this.volumes.effects);
			// Asked for again, it is looked for again.
			effect.once("loaderror", () => this.effects.delete(path));
			this.effects.set(path, effect);
		}
		effect.play();
	}

	setVolumes(music: number, effects: number): void {
		this.volumes = { music, effects };
		this.music?.volume(music);
		for (const effect of this.effects.values()) effect.volume(effects);
	}

	pause(): void {
		Howler.ctx?.suspend();
	}
	resume(): void {
		Howler.ctx?.resume();
	}

	private load(path: string, volume: number, sprite?: Record<string, [number, number, boolean]>): Howl {
		const format = path.slice(path.lastIndexOf(".") + 1);
		const howl = new Howl({ src: addressOf(path), format, volume, sprite });
		return howl.once("loaderror", (_id, cause) => {
			if (!this.missing.has(path)) log.warn(`no sound "${path}": ${cause}`);
			this.missing.add(path);
		});
	}
}

function loopOf(path: string): [from: number, to: number] {
	const line = files
		.read(LOOPS)
		?.split("\n")
		.find((line) => line.startsWith(`${path}\t`));
	const [, from, to] = line?.split("\t").map(Number) ?? [];
	return [from ?? 0, to ?? 0];
}
