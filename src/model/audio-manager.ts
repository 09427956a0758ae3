/** Music and effects by sound id, under the player's two switches. */
import { DIR_RES } from "#cfg/res";
import { sound, storage } from "#kit";
import { DataManager } from "./data-manager";

export const SOUND_ID = {
	CLICK_BTN: "sd_1001",
	LOGIN_BG: "sd_1002",
	FIGHT_BG: "sd_1003",
	STRENGTHEN: "sd_1004",
	GAME_BG: "sd_1005",
	// As the older replay calls them
	BATTLE_BG_NORMAL: "sd_1003",
	BATTLE_BG_BOSS: "sd_1003",
	BG: "sd_1005",

	// Asked for by some screens; the sound table has no such sounds, so they are silent.
	OPEN_BAG: "",
	ADVANCE: "",
	CLOSE: "",
	REFRESH: "",
	COMPOUND: "",
	WIN: "",
	LOSE: "",
	EMPLOY: "",
} as const;

export type SoundId = (typeof SOUND_ID)[keyof typeof SOUND_ID];
type Switch = 0 | 1;

function fileOf(id: string): string | null {
	const name = DataManager.getBaseSoundById(id)?.sound;
	return name ? `${DIR_RES}${name}.mp3` : null;
}
const stored = (key: string): Switch => (storage.get(key) === "0" ? 0 : 1);

export const AudioManager = {
	_isBgPlay: 1 as Switch,
	_isEffectPlay: 1 as Switch,
	/** The music asked for last, whether or not it plays. */
	_curBgId: "",

	init(): void {
		if (storage.get("notFirstEnter")) {
			AudioManager._isBgPlay = stored("music");
			AudioManager._isEffectPlay = stored("effect");
		} else {
			storage.set("notFirstEnter", "1");
			storage.set("music", "1");
			storage.set("effect", "1");
		}
		AudioManager.playBackgroundMusicByID(SOUND_ID.LOGIN_BG);
	},

	/** What plays already goes on; switched off, the music is remembered for later. */
	playBackgroundMusicByID(id: SoundId): void {
		if (id === AudioManager._curBgId) return;
		AudioManager._curBgId = id;
		AudioManager.playMusic();
	},
	playMusic(): void {
		const file = AudioManager._isBgPlay ? fileOf(AudioManager._curBgId) : null;
		if (file) sound.playMusic(file);
	},
	updateMusic(): void {
		if (AudioManager._isBgPlay) AudioManager.playMusic();
		else sound.stopMusic();
	},
	playEffectByID(id: SoundId): void {
		const file = AudioManager._isEffectPlay ? fileOf(id) : null;
		if (file) sound.playEffect(file);
	},

	changeBgState(): Switch {
		AudioManager._isBgPlay = AudioManager._isBgPlay ? 0 : 1;
		storage.set("music", String(AudioManager._isBgPlay));
		AudioManager.updateMusic();
		return AudioManager._isBgPlay;
	},
	changeEffectState(): Switch {
		AudioManager._isEffectPlay = AudioManager._isEffectPlay ? 0 : 1;
		storage.set("effect", String(AudioManager._isEffectPlay));
		return AudioManager._isEffectPlay;
	},
	getBgPlay: (): Switch => AudioManager._isBgPlay,
	getEffectPlay: (): Switch => AudioManager._isEffectPlay,

	// Kept for their callers; nothing is heard.
	stopBackgroundMusic(): void {},
	playBackgroundMusic(_fileName: string): void {},
	playRoleTalk(_heroId: string | number, _type: number): void {},
};
