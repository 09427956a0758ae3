import { ui_shezhi_json } from "#cfg/res";
import { CheckBox, find } from "#kit";
import { AudioManager } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";

export class TopSettingLayer extends PopUpWindow {
	private readonly music = find(this.ui, "cb_sz_yinyue", CheckBox).onChange(AudioManager.changeBgState);
	private readonly effects = find(this.ui, "cb_sz_yinxiao", CheckBox).onChange(AudioManager.changeEffectState);

	constructor() {
		super(ui_shezhi_json);
		this.onButton("btn_sz_qiehuan", switchAccount);
	}

	open(): void {
		this.music.selected = AudioManager.getBgPlay() === 1;
		this.effects.selected = AudioManager.getEffectPlay() === 1;
	}
}

/** As when the host asks for another login. */
function switchAccount(): void {
	Object.assign(DataManager, { tokenKey: "", session: "", isSdkLogin: false });
	SceneManager.showLogin();
	DataManager.onSwitchAccount();
}
