import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { Bar, Button, find, Node, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { MSG_resume } from "#msg/resume";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";

/** Looks after the button that challenges the city's boss. Once he is beaten, and while the army rests, it offers a quick patrol. */
export class BossButton extends Node {
	private readonly button: Button;
	private canFight = false;

	constructor(ui: Widget, otherwise: () => void) {
		super();
		this.button = find(ui, "btn_gjgj1_gongneng3", Button);
		this.button.zoom = 0.1;
		this.button.addChild(new GuideMark(GUIDE_BTN_NAME.CITY_CHALLENGE));
		UI_Tools.onClick(this.button, () => (this.canFight ? this.OnFightBoss() : otherwise()));
		this.part("img_gjgj1gn3_donghua").addChild(UI_Tools.createNewUIAnimation("RorAd")).play("guajijian");
	}

	private part(name: string): Widget {
		return find(this.button, name, Widget);
	}

	/** Points on to the next city. The patrol moves on by itself, so nothing asks for it. */
	showNextCity(): void {
		this.unschedule(this.changeProgressbarState);
		for (const state of [1, 2, 3]) this.part(`img_gjgj1_gongneng${state}`).visible = state === 2;
		const arrow = this.part("img_gjgj1_gongneng2").addChild(UI_Tools.createNewUIAnimation("anniu_xiaoguo"));
		arrow.position = pt(30, 38);
		arrow.play("xiayiguan");
	}

	/** It takes no tap before its first update, by which the server has said how the pause stands. */
	ResetUIState(): void {
		this.draw();
		this.part("img_gjgj1_gongneng2").visible = false;
		this.button.touchEnabled = false;
		this.schedule(this.changeProgressbarState, 1);
	}

	private readonly changeProgressbarState = (): void => {
		this.draw();
		this.button.touchEnabled = true;
	};

	private draw(): void {
		const { battletype, battlecdtime, limitcdtime } = MSG_resume.serverInfo;
		const seconds = Math.max(0, Math.trunc(battlecdtime / 1000));
		const left = limitcdtime > 0 ? (seconds * 100) / limitcdtime : 0;
		const isResting = battletype !== 0;
		const { guajicity } = DataManager.roleBaseInfo;
		const isBeaten = Boolean(DataManager.roleBaseInfo.getEventCityById(guajicity)?.isCross);
		this.canFight = !isResting && !isBeaten;
		this.button.bright = this.canFight;
		this.part("img_gjgj1_gongneng3").visible = this.canFight;
		this.part("img_gjgj1_gongneng1").visible = isResting;
		this.part("panel_beaten").visible = !isResting && isBeaten;
		const reserve = find(this.button, "pb_gjgj1gn3_jindu", Bar);
		reserve.percent = left;
		reserve.visible = left > 0;
		find(this.button, "pb_gjgj1gn3_jindu2", Bar).percent = 100 - left;
		find(this.button, "lb_gjgj1gn1_shijian", Text).text = UI_Tools.getTimeStringForSecond(seconds);
	}

	private OnFightBoss(): void {
		GuideManager.onBtnPressed(this.button);
		SceneManager.getTopLayer().showLevelFightLayer(DataManager.roleBaseInfo.guajicity);
	}
}
