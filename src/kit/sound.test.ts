/*
 * Checks the sound module with a speaker that lists every track it is told to start. The module's
 * state outlives a test, so each begins by stopping the music before it hands over a new listener;
 * the other way round, a leftover track would start there. Pausing is not reset: a test that
 * pauses must also resume.
 */
import { beforeEach, expect, test } from "vitest";
import { Recorder, sound } from "./sound";

class Listener extends Recorder {
	readonly started: string[] = [];
	override playMusic(path: string): void {
		super.playMusic(path);
		this.started.push(path);
	}
}

let ear: Listener;
beforeEach(() => {
	sound.stopMusic();
	ear = new Listener();
	sound.use(ear);
});

test("the track that plays goes on when it is asked for again; another one takes its place", () => {
	for (const track of ["game", "game", "fight", "game"]) sound.playMusic(track);
	expect(ear.started).toEqual(["game", "fight", "game"]);
	sound.stopMusic();
	expect(ear.music).toBeNull();
	sound.playMusic("game");
	expect(ear.started).toHaveLength(4);
});

test("while the player looks away, music waits and effects are dropped", () => {
	sound.playMusic("game");
	sound.pause();
	sound.playMusic("fight");
	sound.playEffect("hit");
	expect([ear.music, ear.paused]).toEqual(["game", true]);
	sound.resume();
	expect([ear.music, ear.paused, ear.effects]).toEqual(["fight", false, []]);

	// Back on "fight", the wanted track equals the playing one, so `resume` starts nothing.
	sound.pause();
	sound.playMusic("game");
	sound.playMusic("fight");
	sound.resume();
	expect(ear.started).toEqual(["game", "fight"]);
});

test("a speaker that comes late takes over what plays", () => {
	sound.playMusic("game");
	const late = new Listener();
	sound.use(late);
	expect(late.started).toEqual(["game"]);
});
