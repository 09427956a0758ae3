/*
 * Shows the four camps with their lords and leads to the fights, the tasks and the shop. Entering
 * asks the server for progress; the reply is announced, and setUIData then writes the state of
 * each camp and the red dots from the stored info. The screen therefore draws no progress until
 * PROGRESS_HEARD arrives, and a pop-up that asks for progress refreshes it in the same way.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_zhengzhansifang2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, listen, pt, Text } from "#kit";
import { CAMPS, type CampId, type CampInfo, FourDirections } from "#model/four-directions/four-directions";
import { anyToClaim } from "#model/rewards/claim-state";
import { getImageInfoById } from "#model/tables/hero-image";
import { MSG_zhengzhan_info } from "#msg/four-directions";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";
import { askForProgress, PROGRESS_HEARD } from "./progress";

/**
 * Keyed by CampId, so the compiler demands a lord for every camp.
 */
const LORDS: Record<CampId, string> = { 1: "80001", 2: "80003", 3: "80005", 4: "80008" };
const LORD_SCALE = 0.68;

/**
 * Undefined as long as the server has told nothing about the camp.
 */
const campOf = (camp: CampId): CampInfo | undefined => MSG_zhengzhan_info.serverInfo[`duplicateInfo${camp}`];

/**
 * A stage id of 0 means that the camp is cleared, so it is tested first. Otherwise a count of 3 is
 * written into the text, and a count of 0 gives no text.
 */
function progressOf({ duplicateId, diJiGuan }: CampInfo): string {
	if (duplicateId === 0) return STRID.YTGDQZ;
	return diJiGuan > 0 ? makeStr(STRID.YTGDNG, diJiGuan) : "";
}

/**
 * Puts the dot just inside the upper right corner: on a button of 100 by 80 it sits at 92, 74.
 */
const mark = (button: Button, shown: boolean): void =>
	UI_Tools.showRedDotAction(button, shown, pt(button.width - 8, button.height - 6));

/** The field of the four camps, each with its lord before it. */
export class ZhengZhanSiFangLayer extends PlaceScreen {
	/**
	 * Called on entering, and again by a tap on a camp that has no info yet.
	 */
	private readonly ask = keepAsking(this, askForProgress);
	private readonly tasks = this.onButton("btn_tzzzsf3_renwu", () => SceneManager.getTopLayer().showTopZhengZhanTask());
	private readonly shop = this.onButton("btn_tzzzsf3_shangdian", () =>
		SceneManager.showLayer(LAYER_ID.ZHENGZHANSIFANGSHOP),
	);

	constructor() {
		super({
			layout: ui_tiaozhan_zhengzhansifang2_json,
			title: STRID.ZZSIFANG,
			topInfo: UI_TopInfoPanel.TYPE.EQUIP,
			helpId: HELP_ID.ZHENGZHAN,
		});
		for (const camp of CAMPS) {
			// Each camp keeps its own camp in the closure, so one handler serves all four.
			const place = this.onButton(`img_tzzzsf2zy${camp}_juese`, () => this.onClick(camp));
			const lord = place.addChild(new RoleAni(getImageInfoById(LORDS[camp])?.armature, true));
			lord.scale = LORD_SCALE;
			// Centred on the place, which is why the lord is positioned by the width of its
			// parent.
			lord.position = pt(place.width / 2, 32);
			lord.playStandAni();
		}
		listen(this, PROGRESS_HEARD, () => this.setUIData());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	private setUIData(): void {
		for (const camp of CAMPS) {
			const info = campOf(camp);
			const progress = Parts.writeOrHide(this.ui, `lb_tzzzsf2zy${camp}_tongguo`, info && progressOf(info));
			// Name and progress take turns: the name shows just when there is no progress to
			// write.
			find(this.ui, `lb_name${camp}`, Text).visible = !progress.visible;
		}
		const { taskInfo, shopInfo } = MSG_zhengzhan_info.serverInfo;
		mark(this.tasks, anyToClaim(FourDirections.tasksWith(taskInfo)));
		// One good that can be exchanged is enough for the dot.
		mark(
			this.shop,
			FourDirections.goods().some((good) => FourDirections.canExchange(good, shopInfo)),
		);
	}

	/**
	 * Without info a tap asks again and opens nothing. A cleared camp gives a tip, and only a camp
	 * with a stage left opens the battle pop-up, which can then count on finding its info.
	 */
	private onClick(camp: CampId): void {
		const info = campOf(camp);
		if (!info) this.ask();
		else if (info.duplicateId === 0) UI_Tools.showTips(STRID.YTGDQZ);
		else SceneManager.getTopLayer().showTopZhengZhanBattle(camp);
	}
}
