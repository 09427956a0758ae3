/*
 * Shows a pop-up with two pages, the damage ranking and the rewards for its places. Opening it
 * selects the damage page and sends one request, whose reply fills both pages at once. Changing
 * the page therefore only switches tabs and panels and asks for nothing.
 */
import type { BossRankEntry, response1505 } from "#cfg/messages.gen";
import { ui_shijieboss_paihang1_json, ui_shijieboss_paihang2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { BossBattleManager, isPlace, type RankReward } from "#model/world-boss/boss-battle-manager";
import { MSG_boss_rank, MSG_RESULT_BOSS } from "#msg/world-boss";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RankList } from "#ui/widgets/rank-list";
import { listIn } from "#ui/widgets/row-list";
import { lightTab } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

const PAGE = { DAMAGE: 1, REWARDS: 2 };
const LINE_HEIGHT = 76;

class UI_BossRewardsRankCell extends LayoutRow<RankReward> {
	constructor() {
		super(ui_shijieboss_paihang2_json);
	}

	initData({ rankArea, rewardStr }: RankReward): void {
		this.write("lb_area", rankArea);
		this.write("lb_reward", rewardStr);
	}
}

/** Today's damage against the world boss, and what its places earn. */
export class BossBattleRankListLayer extends PopUpWindow {
	private readonly ask = keepAsking(this, () =>
		MSG_boss_rank.send(onReply((reply) => this.updateInfo(reply), { [MSG_RESULT_BOSS.ERROR]: STRID.SJYC })),
	);
	/**
	 * The page number is part of the names in the layout, so the values of PAGE must match the
	 * endings of its buttons and panels.
	 */
	private readonly tabs = Object.values(PAGE).map((page) => ({
		page,
		button: this.onButton(`btn_sjbph1_gongneng${page}`, () => this.select(page)),
		panel: find(this.ui, `pl_sjbph1_gongneng${page}`, Panel),
	}));
	private readonly damageList = new RankList<BossRankEntry>(
		find(this.ui, "slv_sjbph1gn1_liebiao", Panel),
		({ rolename = "", totaldamage = 0 }, rank) => ({ rank, name: rolename, score: UI_Tools.getNumString(totaldamage) }),
	);
	private readonly rewardsList = listIn<RankReward>(
		find(this.ui, "slv_sjbph1gn2_liebiao", Panel),
		LINE_HEIGHT,
		() => new UI_BossRewardsRankCell(),
	);

	constructor() {
		super(ui_shijieboss_paihang1_json, ["btn_sjbph1_guanbi", "btn_hsz5yl_quxiao"]);
	}

	open(): void {
		// Selected before the request, so that one page alone is visible while the answer is on
		// its way.
		this.select(PAGE.DAMAGE);
		this.ask();
	}

	private select(chosen: number): void {
		for (const { page, button, panel } of this.tabs) {
			lightTab(button, page === chosen);
			panel.visible = page === chosen;
		}
	}

	/**
	 * Fields that the reply leaves out become an empty list and zeros, so it can be drawn without
	 * further checks.
	 */
	private updateInfo({ damagerank = [], damageranking = 0, totaldamage = 0 }: Partial<response1505>): void {
		// A ranking that `isPlace` does not accept is shown as a text instead of a number.
		this.write("lb_sjbph1gn1_paihang", isPlace(damageranking) ? damageranking : STRID.WSB);
		this.write("lb_sjbph1gn1_shanghai", UI_Tools.getNumString(totaldamage));
		this.damageList.show(damagerank);
		// The rewards come from the manager and not from the reply, yet they are drawn only when a
		// reply arrives.
		this.rewardsList.redraw(BossBattleManager.getBossRankRewardsInfo());
	}
}
