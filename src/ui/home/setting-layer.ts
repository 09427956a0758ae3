/*
 * Lets the player switch music and effects on or off, or change the account. The boxes report to
 * `AudioManager`, which holds the state; `open` reads it back.
 */
import { ui_shezhi_json } from "#cfg/res";
import { CheckBox, find, Text } from "#kit";
import { AudioManager } from "#model/audio-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";

export class TopSettingLayer extends PopUpWindow {
	/**
	 * The handler is passed without its object, so it must work without being called on
	 * `AudioManager`.
	 */
	private readonly music = find(this.ui, "cb_sz_yinyue", CheckBox)
		.onChange(AudioManager.changeBgState)
		.withWords(find(this.ui, "lb_yinyue", Text));
	private readonly effects = find(this.ui, "cb_sz_yinxiao", CheckBox)
		.onChange(AudioManager.changeEffectState)
		.withWords(find(this.ui, "lb_yinxiao", Text));

	constructor() {
		super(ui_shezhi_json);
		this.onButton("btn_sz_qiehuan", SceneManager.switchAccount);
	}

	open(): void {
		// The state is a number, and any value but 1 leaves the box unticked.
		this.music.selected = AudioManager.getBgPlay() === 1;
		this.effects.selected = AudioManager.getEffectPlay() === 1;
	}
}
