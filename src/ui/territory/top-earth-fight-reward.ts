/*
 * Shows the player's own territory with its earnings and lets him claim them. show() sets the city
 * index and asks for the details; the claim button stays off until they arrive and prove that
 * there is something to collect. A failed claim asks for the details again, which either redraws
 * the window or, if the territory is no longer his, closes it and announces the change to the map.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import type { ownSelf, territoryInfo } from "#cfg/messages.gen";
import { getIconPath, ui_lingdi_shouyi_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { announce, find, ListView, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getTypeListByStr } from "#model/items";
import { MSG_earthFight_getEarthInfo, MSG_earthFight_revReward } from "#msg/territory";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { OTHERWISE } from "#utils/tips";
import { TERRITORY_CHANGED, TerritoryWindow } from "./territory-window";

const IN_A_ROW = 4;

/**
 * The server sends only the weakening rate for the own territory; the rest of the holder's data
 * comes from the player's record. Without a main tank or a portrait the head is left empty.
 */
function ownHolder(weakenrate: number) {
	const player = DataManager.roleBaseInfo;
	const { rolename: name, level, quality, fight } = player;
	const portrait = player.getMainTank()?.getBaseInfo()?.TankHeadportrait;
	return { head: portrait ? getIconPath(portrait) : "", name, level, quality, fight, weakenrate };
}

/** The player's own territory, and what it has earned. */
export class TopEarthFightReward extends TerritoryWindow {
	private readonly claim = this.onButton("btn_claim", () =>
		MSG_earthFight_revReward.send(this.cityIdx, this.onClaimed),
	);
	private readonly ask = keepAsking(this, () => MSG_earthFight_getEarthInfo.send(this.cityIdx, this.onDetail));
	private claimed = (): void => {};
	/** Unknown until the server has told. */
	private weakenrate: number | null = null;

	constructor() {
		super(ui_lingdi_shouyi_json);
		// Redraws the holder when the record changes, but not before the rate is known. It calls
		// describe and not showHolder, so the time held runs on.
		followRecord(this, () => this.weakenrate !== null && this.describe(ownHolder(this.weakenrate)));
	}

	/** `claimed` hears of a successful claim. */
	show({ cityindex = 0, territoryid }: territoryInfo, claimed: () => void): void {
		this.cityIdx = cityindex;
		this.claimed = claimed;
		this.showLand(territoryid);
		// Until the details are in, nobody knows whether there is anything to claim.
		UI_Tools.setBtnEnabled(this.claim, false);
		this.ask();
	}

	private initData({ owncoin = 0, ownreward = "", weakenrate = 0, owntime = "" }: ownSelf): void {
		this.weakenrate = weakenrate;
		this.showHolder({ ...ownHolder(weakenrate), held: owntime });
		// Coins are put in front as an item of their own: 500 coins and "4,70018,3" become a coin
		// entry, a semicolon and that text. With 0 coins the entry is left out, so a territory
		// that has earned nothing gives "", which the two lines after the list test for.
		const earned = (owncoin > 0 ? `${ITEM_TYPE.COIN},1,${owncoin};` : "") + ownreward;
		ItemRow.fill(find(this.ui, "list_rewards", ListView), getItemListByStr(earned), IN_A_ROW, { centred: true });
		find(this.ui, "lb_nothing", Text).visible = earned === "";
		UI_Tools.setBtnEnabled(this.claim, earned !== "");
	}

	// ---- replies

	private readonly onDetail = onReply<"4102">(({ ownself }) => {
		// The window may have been closed while the question was under way.
		if (!this.alive) return;
		if (ownself) return this.initData(ownself);
		// It was robbed since the map was drawn.
		this.remove();
		announce(TERRITORY_CHANGED);
	});

	private readonly onClaimed = onReply<"4105">(
		({ rewardcoin, rewardstr1, rewardstr2 }) => {
			// join turns a missing part into an empty one, so the separators stay even when only
			// coins were paid.
			const reward = [rewardcoin, rewardstr1, rewardstr2].join(";");
			SceneManager.ShowRewardList(reward);
			// Lets the map panel take down its reward plate without waiting for a new summary.
			this.claimed();
			afterRefresh(getTypeListByStr(reward));
			this.remove();
		},
		{ [OTHERWISE]: STRID.JLLJSJ },
		// It may have been robbed while this was open.
		() => this.ask(),
	);
}
