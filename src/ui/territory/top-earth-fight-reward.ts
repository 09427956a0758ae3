import { MSG_STATE_OK } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { ownSelf, territoryInfo } from "#cfg/messages.gen";
import { getIconPath, ui_lingdi_shouyi_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { announce, find, ListView, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getTypeListByStr } from "#model/items";
import { MSG_earthFight_getEarthInfo, MSG_earthFight_revReward } from "#msg/territory";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { onReply } from "#utils/replies";
import { TERRITORY_CHANGED, TerritoryWindow } from "./territory-window";

const IN_A_ROW = 4;

/** The player's own territory, and what it has earned. */
export class TopEarthFightReward extends TerritoryWindow {
	private readonly claim = this.onButton("btn_claim", () =>
		MSG_earthFight_revReward.send(this.cityIdx, this.onClaimed),
	);
	private claimed = (): void => {};

	constructor() {
		super(ui_lingdi_shouyi_json);
		this.closeWhenCaughtUp();
	}

	/** `claimed` hears of a successful claim. */
	show({ cityindex = 0, territoryid }: territoryInfo, claimed: () => void): void {
		this.cityIdx = cityindex;
		this.claimed = claimed;
		this.showLand(territoryid);
		UI_Tools.setBtnEnabled(this.claim, false);
		MSG_earthFight_getEarthInfo.send(cityindex, this.onDetail);
	}

	private initData({ owncoin = 0, ownreward = "", weakenrate = 0, owntime = "" }: ownSelf): void {
		const player = DataManager.roleBaseInfo;
		const { rolename: name, level, quality, fight } = player;
		const portrait = player.getMainTank()?.getBaseInfo()?.TankHeadportrait;
		const head = portrait ? getIconPath(portrait) : "";
		this.showHolder({ head, name, level, quality, fight, weakenrate, held: owntime });
		const earned = (owncoin > 0 ? `${ITEM_TYPE.COIN},1,${owncoin};` : "") + ownreward;
		ItemRow.fill(find(this.ui, "list_rewards", ListView), getItemListByStr(earned), IN_A_ROW, { centred: true });
		find(this.ui, "lb_nothing", Text).visible = earned === "";
		UI_Tools.setBtnEnabled(this.claim, earned !== "");
	}

	// ---- replies

	private readonly onDetail = onReply<"4102">(({ ownself }) => {
		if (!this.alive) return;
		if (ownself) return this.initData(ownself);
		// It was robbed since the map was drawn.
		this.remove();
		announce(TERRITORY_CHANGED);
	});

	private readonly onClaimed: ReplyCallback<"4105"> = (reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK || !reply) return UI_Tools.showTips(STRID.JLLJSJ);
		const reward = [reply.rewardcoin, reply.rewardstr1, reply.rewardstr2].join(";");
		SceneManager.ShowRewardList(reward);
		this.claimed();
		afterRefresh(getTypeListByStr(reward));
		this.remove();
	};
}
