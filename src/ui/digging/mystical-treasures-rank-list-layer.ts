/*
 * Shows the ranking of the diggers with the player's own line, and lets the player claim the
 * reward of an ended week. Opening it sends a request; the reply is stored first, then the own
 * line and the list are drawn from it. A claim hands out the rewards and announces it, upon which
 * the main screen redraws its score and red dot.
 */
import type { rolePitRank } from "#cfg/messages.gen";
import { ui_shenmibaoxiang_paihang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { MysticalTreasuresManager } from "#model/digging/mystical-treasures-manager";
import {
	MSG_mysticalTreasures_info,
	MSG_mysticalTreasures_rankInfo,
	MSG_mysticalTreasures_rankRewards,
	MSG_RESULT_MYSTICALTREASURES,
} from "#msg/digging";
import { getServerNameByServerId } from "#msg/server-names";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { RANK_REWARD_TAKEN } from "./news";

const SHOWN = 20;
/** Of each of the two rewards. */
const CELLS = 2;
const { ERROR } = MSG_RESULT_MYSTICALTREASURES;

/**
 * Splits the rewards of a band for display. Special ones that are not enabled go to "unearned"
 * instead of being dropped, so the line can still show them. With at most two of either sort, a
 * line holds up to four.
 */
function rewardsOf(rank: number, score: number): Pick<RankLine, "rewards" | "unearned"> {
	const band = MysticalTreasuresManager.getBoxRankRewardsByRankAndScore(rank, score);
	const [basic, special] = [band.basicRewardsArr.slice(0, CELLS), band.specialRewardsArr.slice(0, CELLS)];
	return band.isSpecialEnable ? { rewards: [...basic, ...special] } : { rewards: basic, unearned: special };
}

const lineOf = ({ rank = 0, rolename = "", score = 0, serverId = "" }: rolePitRank): RankLine => ({
	rank,
	name: rolename,
	detail: `[${getServerNameByServerId(serverId)}]`,
	score: `${STRID.SZJF} ${UI_Tools.getNumString(score)}`,
	...rewardsOf(rank, score),
});

/** The best diggers of all servers: of the running week, or of the ended one while its reward waits. */
export class MysticalTreasuresRankListLayer extends PopUpWindow {
	private readonly ranks = new RankList<rolePitRank>(find(this.ui, "slv_smbxph1_liebiao", Panel), lineOf);
	private readonly claim = this.onButton("btn_smbxph1_lingqu", () =>
		MSG_mysticalTreasures_rankRewards.send(this.onClaimed),
	);
	private readonly ask = keepAsking(this, () => MSG_mysticalTreasures_rankInfo.send(1, SHOWN, this.onRanking));

	constructor() {
		super(ui_shenmibaoxiang_paihang_json, ["btn_smbxph1_guanbi", "btn_smbxph1_guanbi2"]);
		this.write("lb_smbxph1_tishi2", UI_Tools.inLocalTime(STRID.MZRFJS));
	}

	open(): void {
		// Whether there is something to claim is known only from the ranking, so the button stays
		// off until updateInfo has seen a reply.
		UI_Tools.setBtnEnabled(this.claim, false);
		this.ask();
	}

	private updateInfo(): void {
		const ranking = MSG_mysticalTreasures_rankInfo.serverInfo;
		// For the running week the player's own standing comes from the info message, for an ended
		// one from the ranking reply itself.
		const { rank = 0, score = 0 } = ranking.isweek ? MSG_mysticalTreasures_info.serverInfo : ranking;
		this.ranks.showOwn({
			rank,
			name: DataManager.roleBaseInfo.rolename,
			detail: ranking.isweek ? STRID.BZPH : STRID.SZPH,
			score: `${STRID.SZJF} ${score}`,
			...rewardsOf(rank, score),
		});
		// A ranking that is not of the running week is the sign that a reward waits.
		UI_Tools.setBtnEnabled(this.claim, !ranking.isweek);
	}

	private readonly onRanking = onReply<"4804">(
		(reply) => {
			// Must come before updateInfo, which reads the stored ranking and not the reply.
			MSG_mysticalTreasures_rankInfo.recv(reply);
			this.updateInfo();
			this.ranks.show(reply.rolepitrank ?? []);
		},
		{ [ERROR]: STRID.SJYC },
	);

	private readonly onClaimed = onReply<"4805">(
		({ rankReward = "", scoreReward = "" }) => {
			MSG_mysticalTreasures_rankRewards.recv();
			// Both rewards are joined into one list; a missing one leaves an empty entry.
			receive(`${rankReward};${scoreReward}`);
			announce(RANK_REWARD_TAKEN);
			// The reward is handed out and announced even if the window was closed in the
			// meantime; only drawing needs it alive.
			if (this.alive) this.updateInfo();
		},
		{ [ERROR]: STRID.LQSBT },
	);
}
