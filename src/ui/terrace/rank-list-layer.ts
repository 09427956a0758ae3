/*
 * Lists the camps with their points and rewards, and lets the player claim what a finished week
 * has earned. Opening asks the server; the reply is stored, and updateInfo redraws from the store.
 * A claim ends in the same question, so the button follows the server's new answer and is not
 * switched off by hand.
 */
import type { tongqueRank } from "#cfg/messages.gen";
import { ui_tongquetai_paihang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Node, Panel } from "#kit";
import { getItemListByStr } from "#model/items";
import { Terrace } from "#model/terrace/terrace";
import { MSG_bronzePeacockTerrace_rankInfo, MSG_bronzePeacockTerrace_rankReward } from "#msg/terrace";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { CAMP_NAME, REFUSALS } from "./words";

const [CAMPS, REWARDS] = [4, 2];

/**
 * A camp without a known name gets an empty one, and of its rewards no more than the first two are
 * shown.
 */
const lineOf = ({ rank = 0, camp = 0 }: tongqueRank): RankLine => ({
	rank,
	name: CAMP_NAME[camp] ?? "",
	rewards: getItemListByStr(Terrace.getRankRewards(camp, rank)).slice(0, REWARDS),
});

/** The four camps by their points: this week's, or last week's while its reward waits. */
export class TopBPTRankListLayer extends PopUpWindow {
	private readonly ask = keepAsking(this, () =>
		MSG_bronzePeacockTerrace_rankInfo.send(
			onReply((reply) => {
				MSG_bronzePeacockTerrace_rankInfo.recv(reply);
				this.updateInfo();
			}),
		),
	);
	private readonly camps = new RankList<tongqueRank>(find(this.ui, "panel_camps", Panel), (entry) => ({
		...lineOf(entry),
		score: entry.score ?? 0,
	}));
	private readonly claim = this.onButton("btn_tqtph_lingqu", () => this.onReward());

	constructor() {
		super(ui_tongquetai_paihang_json, ["btn_tqtph_guanbi", "btn_tqtph_fanhui"]);
	}

	open(): void {
		this.ask();
	}

	private updateInfo(): void {
		const { isweek, camp = 0, rank = 0, tongquerank = [] } = MSG_bronzePeacockTerrace_rankInfo.serverInfo;
		// A missing isweek counts as over too, and so shows the claim button.
		const isOver = isweek !== 1;
		// The player's own line carries a text about the week where the camps' lines have a score.
		this.camps.showOwn({ ...lineOf({ camp, rank }), detail: isOver ? STRID.SZZY : STRID.BZZY });
		this.camps.show(tongquerank.slice(0, CAMPS));
		// The button and its hint appear and vanish together.
		this.claim.visible = find(this.ui, "lb_tqtph_tishi", Node).visible = isOver;
	}

	private onReward(): void {
		MSG_bronzePeacockTerrace_rankReward.send(
			onReply(({ rankReward }) => {
				if (rankReward) receive(rankReward);
				// Asked even when the reply brought no reward, so that the window still catches up
				// with the server.
				this.ask();
			}, REFUSALS.rankReward),
		);
	}
}
