/*
 * Shows the ranking of the walkers with the rewards for each rank, and lets the player claim his
 * own. Opening asks the server for the list; the reply fills the rows, the player's own line and
 * the state of the claim button. Whether a reward waits is read from the board's record, not from
 * this reply, so that record must have been received before. A successful claim hands over the
 * reward and asks for the list again.
 */
import type { response5504, response5505, roleEightRank } from "#cfg/messages.gen";
import { ui_tiaozhan_bzt_paihangjiangli1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { EightBattleManager } from "#model/eight-battle/eight-battle-manager";
import {
	MSG_eightBattle_info,
	MSG_eightBattle_rankInfo,
	MSG_eightBattle_rankReward,
	MSG_RESULT_EIGHTBATTLE,
} from "#msg/eight-battle";
import { getServerNameByServerId } from "#msg/server-names";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { RewardCells } from "#ui/widgets/reward-cells";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { EightBattleMainLayer } from "./eight-battle-main-layer";

const { ERROR } = MSG_RESULT_EIGHTBATTLE;
const DOWNLOAD_NUM = 50;
const SHOWN = 3;

/**
 * Rows and the player's own line share this rule: rank and score together decide the rewards, of
 * which the first three are shown.
 */
const rewardsOf = (rank: number, score: number) =>
	EightBattleManager.getEightBattleRankRewardsByRankAndScore(rank, score).slice(0, SHOWN);

/**
 * The server may leave fields out, so each has a default; a line without them still draws, with
 * rank and score 0.
 */
const lineOf = ({ rank = 0, score = 0, rolename = "", serverId = "" }: roleEightRank): RankLine => ({
	rank,
	name: rolename,
	detail: `[${getServerNameByServerId(serverId)}]`,
	score: makeStr(STRID.BAZHENBS, UI_Tools.getNumString(score)),
	rewards: rewardsOf(rank, score),
});

/** The walkers of all servers: last week's while the player's reward for it waits, then this week's. */
export class TopEightBattleRankRewardsLayer extends PopUpWindow {
	private readonly ownRewards = new RewardCells(find(this.ui, "panel_own", Panel), SHOWN);
	private readonly ranks = new RankList(find(this.ui, "slv_tzbztphjl1_liebiao", Panel), lineOf);
	private readonly claim = this.onButton("btn_tzbztphjl1_lingqu", () => this.onReward());
	private readonly ask = keepAsking(this, () =>
		MSG_eightBattle_rankInfo.send(
			1,
			DOWNLOAD_NUM,
			onReply((reply) => this.updateInfo(reply), { [ERROR]: STRID.SJYC }),
		),
	);

	constructor() {
		super(ui_tiaozhan_bzt_paihangjiangli1_json, ["btn_tzbztphjl1_guanbi"]);
		Parts.caption(this.ui, "btn_tzbztphjl1_lingqu", STRID.LQSZJL);
		this.closeWhenCaughtUp();
	}

	open(): void {
		// The button stays off until a reply has shown that there is something to claim.
		UI_Tools.setBtnEnabled(this.claim, false);
		this.ask();
	}

	private updateInfo(reply: Partial<response5504>): void {
		const { isweek, rank = 0, score = 0, roleeightRank = [] } = reply;
		MSG_eightBattle_rankInfo.recv(reply);
		this.ranks.show(roleeightRank);
		// A missing `isweek` counts as last week, for the heading and the caption of the steps
		// alike.
		this.write("lb_tzbztphjl1_paihang3", isweek ? STRID.BZPH : STRID.SZPH);
		this.write("lb_tzbztphjl1_paihang4", isweek ? STRID.BZBUSHU : STRID.SZBUSHU);
		// Rank 0 means that the player is not on the list, and a text stands in for the number.
		this.write("lb_tzbztphjl1_paihang1", rank > 0 ? rank : STRID.WSB);
		this.write("lb_tzbztphjl1_paihang2", score);
		this.ownRewards.show(rewardsOf(rank, score));
		// Both are needed: a reward that waits and a rank that earns it. With `isreceiveeight` 1
		// but rank 0 the button stays off.
		this.setClaimable(MSG_eightBattle_info.serverInfo?.isreceiveeight === 1 && rank > 0);
	}

	/**
	 * The button and the dot on the board change together, so the board does not go on calling for
	 * a reward that has been taken.
	 */
	private setClaimable(isClaimable: boolean): void {
		UI_Tools.setBtnEnabled(this.claim, isClaimable);
		UI_Tools.showRedDotAction(EightBattleMainLayer.current?.btn_tzbzt3gn2_paihangjl, isClaimable);
	}

	private onReward(): void {
		MSG_eightBattle_rankReward.send(onReply((reply) => this.onClaimed(reply), { [ERROR]: STRID.LQSBT }));
	}

	private onClaimed(reply: response5505): void {
		MSG_eightBattle_rankReward.recv(reply);
		// Comes before the `alive` test, because the reward is the player's even if he has closed
		// the window meanwhile. Only the drawing and the new request depend on the window.
		receive(reply.rankReward ?? "");
		if (!this.alive) return;
		// Switched off at once and not left to the next reply, so a second tap cannot send another
		// claim in between.
		this.setClaimable(false);
		this.ask();
	}
}
