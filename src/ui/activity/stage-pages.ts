/** The pages that are one prize on a festive stage, with a few words above it and one thing to do below. */
import {
	fufei_fuli_webp,
	fufei_jijin_webp,
	ui_huodong_gongyong_json,
	ui_huodong_lipinma_json,
	ui_huodong_shouchonglibao_json,
	ui_huodong_wutai_json,
} from "#cfg/res";
import { STRID } from "#cfg/texts";
import { clamp, EditBox, find, layOut } from "#kit";
import { firstRechargeGift } from "#model/activity/recharge-gifts";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { MSG_Activity_First_Recharge_Rev, MSG_exchange_code } from "#msg/activity-claims";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GameActivity, type Setting } from "./game-activity";
import { Prize } from "./prize";
import { Showcase } from "./showcase";

/** The page's height at which a prize has its own size, and how much greater it may be. */
const PRIZE = { height: 640, most: 1.7 };

abstract class StagePage extends GameActivity {
	protected readonly prize = this.part("panel_prize").addChild(new Prize());

	/** `foot`: the layout that stands below the stage. */
	constructor(setting: Setting, foot: string) {
		super(setting, ui_huodong_wutai_json);
		this.part("panel_foot").addChild(UI_Tools.getUI(foot)).flows = true;
		this.write("lb_title", setting.entry.name);
		this.write("lb_desc", this.about);
		layOut(this.ui);
		this.prize.scale = clamp(setting.room.height / PRIZE.height, 0, PRIZE.most);
	}
}

/** The gift for the first recharge, with its hero standing. */
export class ShouChongLayer extends StagePage {
	private readonly rewardList = getItemListByStr(firstRechargeGift());
	private readonly gift = new Showcase(this.ui, () =>
		this.claim(this.rewardList, MSG_Activity_First_Recharge_Rev.send),
	);

	constructor(setting: Setting) {
		super(setting, ui_huodong_shouchonglibao_json);
		this.prize.showBest(this.rewardList);
	}

	updateInfo(): void {
		const { ispay, ispayreward } = DataManager.roleBaseInfo;
		this.gift.show(this.rewardList, ispayreward, ispay === 0);
	}
}

/** Tells of a double drop, and leads there. */
export class DoubleActivity extends StagePage {
	constructor(setting: Setting) {
		super(setting, ui_huodong_gongyong_json);
		this.onButton("btn_hdgy_qianwang", () => GoToAnywhere.go(setting.entry.tiaozhuan));
	}

	updateInfo(): void {
		this.prize.showPicture(fufei_jijin_webp);
	}
}

/** Redeems a gift code, which the server alone judges. */
export class LiPingMaLayer extends StagePage {
	readonly _editbox = find(this.ui, "tf_hdlpm_liaotianshuru", EditBox);
	private readonly confirm = this.onButton("btn_hdlpm_queding", () => this.duihuan());

	constructor(setting: Setting) {
		super(setting, ui_huodong_lipinma_json);
	}

	override myOnEnter(): void {
		this._editbox.text = "";
		super.myOnEnter();
	}

	updateInfo(): void {
		this.prize.showPicture(fufei_fuli_webp);
	}

	private duihuan(): void {
		const code = this._editbox.text;
		if (code === "") UI_Tools.showTips(STRID.QSRLPM);
		else this.claimOnce(this.confirm, (callback) => MSG_exchange_code.send(code, callback));
	}
}
