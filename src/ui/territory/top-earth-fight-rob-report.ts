/*
 * Reports a robbery and lets the player claim what was left to him. The map screen opens it with
 * the first record it receives; the claim names no territory, and the window closes itself only
 * when the claim succeeds.
 */
import { MSG_STATE_ERROR } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { robRecord } from "#cfg/messages.gen";
import { ui_lingdi_zhanbao_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { find, ListView } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { MSG_earthFight_getRecord } from "#msg/territory";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { onReply } from "#utils/replies";

const IN_A_ROW = 5;

/** Somebody has taken the player's territory; what he left of its earnings can be claimed. */
export class TopEarthFightRobReport extends PopUpWindow {
	constructor() {
		super(ui_lingdi_zhanbao_json);
		this.write("lb_gained", STRID.HDWP);
		this.onButton("btn_claim", () => MSG_earthFight_getRecord.send(this.onClaimed));
		this.closeWhenCaughtUp();
	}

	open({ robname = "", territoryid = 0, owntime, getcoin = 0, getreward = "" }: robRecord): void {
		this.write("lb_robber", robname);
		// A territory id without a row leaves the label empty.
		this.write("lb_land", DataManager.getBaseEarthInfoById(territoryid)?.territoryname ?? "");
		this.write("lb_held", UI_Tools.getTimeString(Number(owntime) || 0));
		// The coin entry comes first and is written even for 0 coins; the items follow after the
		// semicolon. With 74000 coins and "4,70018,18;4,70014,9" that makes three entries.
		const left = getItemListByStr(`${ITEM_TYPE.COIN},0,${getcoin};${getreward}`);
		ItemRow.fill(find(this.ui, "list_rewards", ListView), left, IN_A_ROW);
	}

	/**
	 * A refusal only shows its message, so the report stays open and the claim can be tried again.
	 */
	private readonly onClaimed = onReply<"4107">(
		() => {
			UI_Tools.showTips(STRID.LQCG);
			afterRefresh(String(ROLE_FLAG.ALL));
			this.remove();
		},
		{ [MSG_STATE_ERROR]: STRID.JLLJSJ },
	);
}
