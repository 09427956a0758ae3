/*
 * Lets the player type a new name or draw a random one, shows the price and sends the change.
 * Plain mistakes are caught before sending, and the server's refusals are turned into texts
 * through REFUSALS. The price is worked out anew from the record each time it is needed, both for
 * display and for the check.
 */
import { ui_juesexinxi_gaiming_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { EditBox, find, listen, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { LONGEST_ROLE_NAME } from "#model/login/name-rules";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { MSG_RESULT_NAME, MSG_role_changeName } from "#msg/role";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

const REFUSALS: Readonly<Record<number, string>> = {
	[MSG_RESULT_NAME.ERROR]: STRID.GMSB,
	[MSG_RESULT_NAME.TOOLONG]: makeStr(STRID.YHMTCT, LONGEST_ROLE_NAME),
	[MSG_RESULT_NAME.FORBIDDEN]: STRID.RMHYBH,
	[MSG_RESULT_NAME.TAKEN]: STRID.JSMYCZ,
	[MSG_RESULT_NAME.SIGNS]: STRID.YHMBNB,
	[MSG_RESULT_NAME.DIAMONDNOTENOUGH]: STRID.YBAOBT,
};

/**
 * Gives 0 for a free change and also when there is no price for the VIP level.
 */
function price(): number {
	const { freeChangeName, vipLevel } = DataManager.roleBaseInfo;
	return freeChangeName ? 0 : (VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.CHANGENAMECOST) ?? 0);
}

export class TopChangeNameLayer extends PopUpWindow {
	private readonly box = find(this.ui, "tf_gm_mingcheng", EditBox);
	/**
	 * The name at the time the window was made; a record that differs from it later means that a
	 * change went through.
	 */
	private readonly former = DataManager.roleBaseInfo.rolename;

	constructor() {
		super(ui_juesexinxi_gaiming_json, ["btn_close", "btn_gm_quxiao"]);
		this.box.placeholder = STRID.QSRXMZ;
		this.onButton("btn_gm_queding", () => this.confirm());
		this.onButton("btn_gm_suiji", () => {
			this.box.text = DataManager.getRandomName(DataManager.roleBaseInfo.sex);
		});
		// What was typed stays, unless a change whose reply was lost has been granted.
		listen(this, RECORD_CAUGHT_UP, () => DataManager.roleBaseInfo.rolename !== this.former && this.remove());
		// The price depends on the VIP level and the free change, so it is written again whenever
		// the record changes.
		followRecord(this, () => this.open());
	}

	open(): void {
		find(this.ui, "img_gm_yuanbao", Picture).visible = price() > 0;
		// A price of 0 is falsy, so the text for a free change stands in its place, without the
		// ingot picture. A price of 100 shows as the number with the picture.
		this.write("lb_gm_jiage", price() || STRID.MF);
	}

	private confirm(): void {
		// Spaces at the ends are dropped before the checks, so a name of spaces alone counts as
		// empty.
		const name = this.box.text.trim();
		const { rolename, ingot } = DataManager.roleBaseInfo;
		// The first failed check gives the only tip. A free change passes the last one even with 0
		// ingots, as 0 is not less than 0.
		if (!name) UI_Tools.showTips(STRID.MZBNWK);
		else if (name === rolename) UI_Tools.showTips(STRID.QSRXMZ);
		else if (ingot < price()) UI_Tools.showTips(STRID.YBAOBT);
		else MSG_role_changeName.send(name, this.OnMsg);
	}

	private readonly OnMsg = onReply<"5305">(() => {
		UI_Tools.showTips(STRID.GAIMCG);
		this.remove();
		// The role window is written again only after the refresh, or it would still show the old
		// name; if it is not there, nothing happens.
		afterRefresh(String(ROLE_FLAG.ROLE), () => SceneManager.getTopLayer().roleInfoLayer?.open());
	}, REFUSALS);
}
