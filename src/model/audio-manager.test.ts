/*
 * Drives the shared AudioManager and reads the outcome from `heard` and `storage`. Nothing is
 * reset between the tests, so the second starts with the fight music that the first left playing.
 */
import { expect, test } from "vitest";
import { heard, storage } from "#kit";
import { AudioManager, SOUND_ID } from "./audio-manager";

test("a first start turns everything on; the player's switches are kept", () => {
	AudioManager.init();
	expect(["notFirstEnter", "music", "effect"].map((key) => storage.get(key))).toEqual(["1", "1", "1"]);
	expect(heard.music).toBe("res/music/login_bg.mp3");

	AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
	expect(AudioManager.changeEffectState()).toBe(0);
	AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
	expect(heard.effects).toEqual(["res/music/click_btn.mp3"]);

	expect(AudioManager.changeBgState()).toBe(0);
	AudioManager.playBackgroundMusicByID(SOUND_ID.GAME_BG);
	expect(heard.music).toBeNull();
	// Turns the switch on in memory alone; the stored "0" must win when `init` runs again.
	AudioManager._isBgPlay = 1;
	AudioManager.init();
	expect([AudioManager.getBgPlay(), AudioManager.getEffectPlay()]).toEqual([0, 0]);
	// Music is still off here, so the id is just remembered; switching on then plays it.
	AudioManager.playBackgroundMusicByID(SOUND_ID.FIGHT_BG);
	AudioManager.changeBgState();
	expect(heard.music).toBe("res/music/fight_bg.mp3");
});

test("music without a file leaves what plays", () => {
	AudioManager.playBackgroundMusicByID(SOUND_ID.WIN);
	expect(heard.music).toBe("res/music/fight_bg.mp3");
});
