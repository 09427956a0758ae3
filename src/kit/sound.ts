/** Music and effects by path: one track at a time, over and over, and any number of effects. */

/** What really makes the sound. */
export interface Speaker {
	/** In place of the track that plays, from the beginning. */
	playMusic(path: string): void;
	stopMusic(): void;
	playEffect(path: string): void;
	/** Everything falls silent where it is, and goes on from there with `resume`. */
	pause(): void;
	resume(): void;
}

/** Makes no sound and remembers what would be heard: for tests. */
export class Recorder implements Speaker {
	music: string | null = null;
	readonly effects: string[] = [];
	paused = false;

	playMusic(path: string): void {
		this.music = path;
	}
	stopMusic(): void {
		this.music = null;
	}
	playEffect(path: string): void {
		this.effects.push(path);
	}
	pause(): void {
		this.paused = true;
	}
	resume(): void {
		this.paused = false;
	}
}

/** What is heard while no browser gives a real speaker. */
export const heard = new Recorder();

let speaker: Speaker = heard;
let paused = false;
/** The track asked for last. */
let wanted: string | null = null;
/** The track that the speaker has. */
let playing: string | null = null;

function turnMusic(): void {
	if (paused || wanted === playing) return;
	playing = wanted;
	if (wanted === null) speaker.stopMusic();
	else speaker.playMusic(wanted);
}

export const sound = {
	/** It takes over what was asked for before. */
	use(one: Speaker): void {
		speaker = one;
		playing = null;
		turnMusic();
	},
	/** The track that plays already goes on undisturbed. */
	playMusic(path: string): void {
		wanted = path;
		turnMusic();
	},
	stopMusic(): void {
		wanted = null;
		turnMusic();
	},
	playEffect(path: string): void {
		if (!paused) speaker.playEffect(path);
	},
	/** Silence while the player looks away. Music asked for meanwhile begins with `resume`; effects are dropped. */
	pause(): void {
		paused = true;
		speaker.pause();
	},
	resume(): void {
		paused = false;
		speaker.resume();
		turnMusic();
	},
};
