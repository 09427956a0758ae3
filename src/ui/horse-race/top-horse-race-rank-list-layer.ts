/*
 * Shows the ranking in pages, the player's own line and the button for the rank reward. Opening
 * disables the button and starts the list, which asks for pages through askPage. Each reply is
 * stored, then the own line and the button are redrawn from what was stored, and last the page
 * goes to the list. All lines, the player's included, get their rewards from lineOf, so they
 * follow the same rules.
 */
import type { raceRank } from "#cfg/messages.gen";
import { item_race_points_png, ui_saima_paihangbang1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { RANK_REWARD } from "#model/horse-race/record";
import { MSG_horseRace_raceRankList, MSG_horseRace_rankRewards, MSG_RESULT_HORSERACE } from "#msg/horse-race";
import { getServerNameByServerId } from "#msg/server-names";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { REFUSALS } from "./race-screen";

const PAGE = 20;
/**
 * At 20 a page, this limit is reached after 250 pages.
 */
const MOST = 5000;
const BASIC_REWARDS = 3;
/**
 * Here the general error gets words about the claim, while the other refusals keep theirs.
 */
const CLAIM_REFUSALS = { ...REFUSALS, [MSG_RESULT_HORSERACE.ERROR]: STRID.LQSBT };

/**
 * The defaults let a line with absent fields be drawn, with rank and score 0.
 */
function lineOf({ rolename = "", rank = 0, score = 0, serverId = "" }: raceRank): RankLine {
	const { basicRewardsArr, specialRewardsArr, isSpecialEnable } =
		HorseRaceManager.getHorseRaceRankRewardsByRankAndScore(rank, score);
	// At most one special reward is shown. It goes to rewards if the score has earned it,
	// otherwise to unearned, and never to both.
	const special = specialRewardsArr.slice(0, 1);
	return {
		rank,
		name: rolename,
		detail: `[${getServerNameByServerId(serverId)}]`,
		score: UI_Tools.getNumString(score),
		scoreIcon: item_race_points_png,
		rewards: [...basicRewardsArr.slice(0, BASIC_REWARDS), ...(isSpecialEnable ? special : [])],
		unearned: isSpecialEnable ? [] : special,
	};
}

/** The ranking of all servers, page by page, and the reward for the player's place. */
export class TopHorseRaceRankListLayer extends PopUpWindow {
	private readonly ranks = new RankList(find(this.ui, "slv_smphb1_liebiao", Panel), lineOf);
	private readonly claim = this.onButton("btn_smphb1_lingqu", () => this.onClaim());

	constructor() {
		super(ui_saima_paihangbang1_json, ["btn_smphb1_guanbi", "btn_smphb1_guanbi2"]);
		const { rank, score } = HorseRaceManager.getRankAndScoreOfHaveScoreRewards();
		this.write("lb_smphb1_shuoming1", makeStr(STRID.QMDDJF, rank, score));
		this.ranks.pageBy(PAGE, (from, to, take) => this.askPage(from, to, take), MOST);
	}

	open(): void {
		// Whether there is anything to claim is known only from a reply, so the button stays off
		// until the first page has come.
		UI_Tools.setBtnEnabled(this.claim, false);
		this.ranks.begin();
	}

	private updateInfo(): void {
		// Rank, score and claim state come with the pages, and are kept apart from the lines. If
		// nothing has been stored, the player counts as 0 and 0.
		const { rank = 0, score = 0, isreceive } = MSG_horseRace_raceRankList.serverInfo ?? {};
		const own = { rolename: DataManager.roleBaseInfo.rolename, serverId: DataManager.serverId, rank, score };
		// lineOf has turned the score into text, but the own line takes the number itself, so it
		// is put back.
		this.ranks.showOwn({ ...lineOf(own), score });
		Parts.caption(this.ui, this.claim.name, isreceive === RANK_REWARD.CLAIMED ? STRID.YLQJL : STRID.LQSJJL);
		UI_Tools.setBtnEnabled(this.claim, HorseRaceManager.canClaimRankReward());
	}

	private askPage(from: number, to: number, take: (page: readonly raceRank[]) => void): void {
		// The player's own fields are split from the page. A reply without lines counts as an
		// empty page, so take is still called and the list isn't left waiting.
		const heard = onReply<"5107">(({ racerank = [], ...own }) => {
			// Must come before updateInfo, which reads what is stored here.
			MSG_horseRace_raceRankList.recv({ ...own, racerank });
			this.updateInfo();
			take(racerank);
		}, REFUSALS);
		MSG_horseRace_raceRankList.send(from, to, heard);
	}

	private onClaim(): void {
		const heard = onReply<"5108">((reply) => {
			MSG_horseRace_rankRewards.recv(reply);
			// Both rewards are joined into one list, so they are received together. If one is
			// undefined, join puts an empty text in its place.
			receive([reply.rankReward, reply.scoreReward].join(";"));
			// The rewards are received even if the window has been closed meanwhile; only the
			// drawing is left out.
			if (this.alive) this.updateInfo();
		}, CLAIM_REFUSALS);
		MSG_horseRace_rankRewards.send(heard);
	}
}
