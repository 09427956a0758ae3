/*
 * Keeps the list of opponents and the player's standing on the screen. Entering asks for the list;
 * its reply is stored, written to the labels and handed to `showOpponents`, which each form of the
 * arena fills in its own way. An announced `LADDER_MOVED` asks again quietly, and `showStanding`
 * redraws prestige and red dot from local data alone.
 */
import { MSG_STATE_ERROR, MSG_STATE_NO_USER } from "#cfg/constants";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { listen, pt } from "#kit";
import { CityRedDotManager } from "#model/campaign/city-red-dot-manager";
import { DataManager } from "#model/data-manager";
import { type ArenaList, MSG_arena_list, MSG_arena_ranklist } from "#msg/arena";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LADDER_MOVED } from "#ui/widgets/ladder";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { BTN_TYPE, reputationShopArgs } from "./args";

const RANK_REFUSALS = { [MSG_STATE_ERROR]: STRID.WLCW, [MSG_STATE_NO_USER]: STRID.YHBCZ };

/** What both forms of the arena have around their opponents: rank and reward, prestige, and three buttons. */
export abstract class ArenaScreen extends PlaceScreen {
	/**
	 * `onList` is set further down, so the arrow reads it only when a request is made. Handed over
	 * directly here, it would still be undefined.
	 */
	protected readonly ask = keepAsking(this, () => MSG_arena_list.send(this.onList));
	private readonly shop = this.button("btn_tzjbjs1_swshangdian");
	private readonly ranks = this.onButton("btn_tzjbjs1_paihang", () => this.onRanks());

	constructor(layout: string) {
		super({ layout, title: STRID.JINGJICHANG, topInfo: UI_TopInfoPanel.TYPE.Rank });
		this.hideChatButton();
		this.onButton("btn_tzjbjs1_buzhen", () => SceneManager.getTopLayer().showFormationLayer());
		UI_Tools.onGuidedClick(this.shop, GUIDE_BTN_NAME.EXPLOIT_SHOP, () => {
			// The page is shared and keeps its last value, so it is set before the shop opens;
			// otherwise the reward page could come up.
			reputationShopArgs.CUR_MENU = BTN_TYPE.SHOP;
			SceneManager.showLayer(LAYER_ID.REPUTATIONSHOP);
		});
		listen(this, LADDER_MOVED, () => this.ask.quietly());
		followRecord(this, () => this.showStanding());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
		// Needs no reply, so prestige and red dot are right while the list is still on its way.
		this.showStanding();
	}

	/**
	 * Called with every list that arrives, so it must replace the opponents drawn before.
	 */
	protected abstract showOpponents(list: ArenaList): void;

	private showStanding(): void {
		this.write("lb_tzjbjs1_shengwang", DataManager.roleBaseInfo.prestige);
		UI_Tools.showRedDotAction(
			this.shop,
			CityRedDotManager.checkArenaShop(),
			pt(this.shop.width - 8, this.shop.height - 6),
		);
	}

	private readonly onList = onReply<"1401">((reply) => {
		MSG_arena_list.recv(reply);
		const list = MSG_arena_list.serverInfo;
		this.write("lb_tzjbjs1_paiming", list.rank);
		// A reward of zero shows the substitute text as a missing one does; `??` would let the 0
		// through.
		this.write("lb_tzjbjs1_jianglishengwang", list.Prestige || STRID.WWW2);
		this.write("lb_tzjbjs1_jinbi", list.money || STRID.WWW2);
		this.write("lb_tzjbjs1_peiyangdan", list.cultrueNum || STRID.WWW2);
		this.showStanding();
		this.showOpponents(list);
	});

	private onRanks(): void {
		const free = (): void => {
			this.ranks.touchEnabled = true;
		};
		const show = onReply<"1403">((reply) => {
			MSG_arena_ranklist.recv(reply);
			const ranks = MSG_arena_ranklist.serverInfo;
			// The ranks are stored in any case, but no pop-up opens once the player has left this
			// screen.
			if (!this.running) return;
			SceneManager.getTopLayer().showJBJSRankInfo(ranks);
			// The ranking can be newer than the ladder: rank 12 here against 15 in the stored list
			// means that the ladder must be asked for again.
			if (ranks.roleRank !== MSG_arena_list.serverInfo.rank) this.ask.quietly();
		}, RANK_REFUSALS);
		// Keeps a second tap from sending another request while this one is out.
		this.ranks.touchEnabled = false;
		// `free` stands in both callbacks, so the button comes back whichever of them is called.
		// It runs before `show`, so a refused reply cannot leave the button locked.
		MSG_arena_ranklist.send((...answer) => {
			free();
			show(...answer);
		}, free);
	}
}
