/** Lets the browser make the sound. Howler waits for the first touch where the browser asks for one. */
import { Howl, Howler, type HowlOptions } from "howler";
import { files } from "../files";
import { log } from "../log";
import { type Speaker, sound } from "../sound";
import { addressOf } from "./address";
import { fileAt } from "./line";

/** Milliseconds in which a track leaves: a hard cut would crack. */
const LEAVE = 250;
/** Milliseconds after which an effect belongs to nothing that is still seen. */
const LATE = 1000;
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
	private paused = false;
	private readonly effects = new Map<string, Promise<Howl | null>>();
	/** Where the browser has the files once they have come. */
	private readonly addresses = new Map<string, Promise<string>>();

	playMusic(path: string): void {
		this.stopMusic();
		// To wake the machine's sound takes longer than a frame: the scene that asks for music is seen first.
		this.starting = window.setTimeout(() => this.startMusic(path));
	}

	private async startMusic(path: string): Promise<void> {
		const part = loopOf(path);
		const { asked } = this;
		const track = await this.load(path, { loop: true, ...(part && { sprite: { part } }) });
		if (asked !== this.asked) return void track?.off().unload();
		this.music = track;
		track?.play(part ? "part" : undefined);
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
		const asked = performance.now();
		const effect = this.effects.get(path) ?? this.load(path);
		this.effects.set(path, effect);
		// While the browser or the phone keeps all sound back, they would pile up and then be heard at once.
		Promise.all([effect, wake()]).then(([one]) => {
			if (performance.now() - asked < LATE) one?.play();
		});
	}

	pause(): void {
		this.paused = true;
		Howler.ctx?.suspend();
	}
	resume(): void {
		this.paused = false;
		wake();
	}

	private async load(path: string, options: Partial<HowlOptions> = {}): Promise<Howl | null> {
		// What was refused or damaged is asked for again when it is next to be heard.
		const fail = (cause: unknown): null => {
			log.warn(`no sound "${path}": ${cause}`);
			this.addresses.delete(path);
			this.effects.delete(path);
			return null;
		};
		const address = this.addresses.get(path) ?? fetched(path);
		this.addresses.set(path, address);
		const format = path.slice(path.lastIndexOf(".") + 1);
		const onloaderror = (_id: number, cause: unknown): null => fail(cause);
		return address.then((src) => {
			const made = new Howl({ src, format, ...options, onloaderror });
			// One that comes while the player looks away wakes all sound as it begins.
			if (Howler.ctx) Howler.ctx.onstatechange = () => this.paused && Howler.ctx.suspend();
			return made;
		}, fail);
	}
}

/** Ends once sound comes out: where the browser waits for a touch, after that. */
async function wake(): Promise<void> {
	await Howler.ctx?.resume().catch((cause) => log.warn(`the sound does not wake: ${cause}`));
}

const fetched = async (path: string): Promise<string> => URL.createObjectURL(await fileAt(addressOf(path)));

/** Start and length in milliseconds. */
function loopOf(path: string): [start: number, length: number] | null {
	const lines = files.read(LOOPS)?.split("\n") ?? [];
	const line = lines.find((one) => one.startsWith(`${path}\t`));
	if (!line) return null;
	const [, from = 0, to = 0] = line.split("\t").map(Number);
	return [from * 1000, (to - from) * 1000];
}
