/*
 * Shows the ranking across servers in a pop-up, with the player's own rank and two sets of
 * rewards. Entering the window sends the request through `ask`, and `draw` runs when the reply is
 * heard, so the labels aren't filled here until then. `draw` writes the player's figures first and
 * then hands the rows to `RankList`, which turns them into lines with `lineOf`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_kfjjc_paihang1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import type { ArenaRankRow } from "#msg/arena";
import { MSG_csa_ranklist } from "#msg/cross-arena";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { keepAsking } from "#utils/keep-asking";
import { heardBy, serverTag } from "./csa-tips";
import { portraitOf } from "./heads";

function lineOf({ uid, serverid, rank, rolename, level, tankId, quality, prestige, money }: ArenaRankRow): RankLine {
	const act = (): void => SceneManager.getTopLayer().showUserFormationLayer(uid, serverid);
	// A row without a `uid` takes its quality from the tank table. The same test leaves out its
	// button below, since the formation is looked up by `uid`.
	const shown = uid ? quality : int(DataManager.getBaseTankInfoById(tankId)?.TankQuality);
	return {
		rank,
		name: rolename,
		quality: shown,
		detail: serverTag(serverid),
		score: makeStr(STRID.NJ, level),
		head: { icon: portraitOf(tankId), quality: shown },
		rewards: getItemsOf(
			{ type: ITEM_TYPE.CAMP_MONEY, id: 0, num: prestige },
			{ type: ITEM_TYPE.JIANGHUN, id: 0, num: money },
		),
		button: uid ? { caption: STRID.CKZHENRONG, act } : undefined,
	};
}

/** The best of all servers, with what the player's own rank earns and what the next bracket would. */
export class TopCSARank extends PopUpWindow {
	private readonly ranks = new RankList(find(this.ui, "slv_tzkfjjcph1_liebiao", Panel), lineOf);
	private readonly ask = keepAsking(this, () => MSG_csa_ranklist.send(heardBy(MSG_csa_ranklist, () => this.draw())));

	constructor() {
		super(ui_tiaozhan_kfjjc_paihang1_json, ["btn_tzkfjjcph1_guanbi", "btn_tzkfjjcph1_guanbi2"]);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	private draw(): void {
		const info = MSG_csa_ranklist.serverInfo;
		// The keys are the endings of label names, so they must match the layout: `jiangli1` fills
		// `lb_tzkfjjcph1_jiangli1`.
		const own = { jiangli1: info.prestige, jiangli2: info.money };
		const aim = { paiming2: info.rankArm, jiangli3: info.prestigeArm, jiangli4: info.moneyArm };
		this.write("lb_tzkfjjcph1_paiming1", info.roleRank);
		for (const [isThere, values] of [
			[info.isHaveRankReward, own],
			[info.isHaveArmRank, aim],
		] as const)
			for (const [name, value] of Object.entries(values))
				this.write(`lb_tzkfjjcph1_${name}`, isThere === 1 ? value : STRID.WWW2);
		// The list is shown in the reverse of the reply's order. `toReversed` makes a copy;
		// reversing in place would change `serverInfo`, and a second drawing from the same reply
		// would turn the order round.
		this.ranks.show(info.roleList.toReversed());
	}
}
