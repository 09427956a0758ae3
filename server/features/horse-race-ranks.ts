/** The ranking of the horse race over all servers, its rewards, and what is sent after whoever did not claim. */
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { HorseRaceManager, hasScoreReward } from "#model/horse-race/horse-race-manager";
import { RANK_REWARD } from "#model/horse-race/record";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { ACTIVITY_RANK } from "#model/rewards/waiting-rewards";
import { MSG_ID_HORSERACE_RACERANKLIST, MSG_ID_HORSERACE_RANKREWARDS, MSG_RESULT_HORSERACE } from "#msg/horse-race";
import { type Account, everyDay } from "../accounts";
import type { Run } from "../calendar";
import { clock, DAY } from "../clock";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import type { Ranked } from "../people";
import { rankingAmongRivals } from "../rivals";
import { isRewardDay, lastStateOf, RACE_DAYS, type RaceState, tiersOf, visiting } from "./horse-race-state";
import { sendReward, sendUnclaimed } from "./rewards";

/**
 * Ranks players and made-up rivals by their points in one run, shows that ranking, and pays for
 * the places. A player claims his prize on the reward day; once the run has ended, the daily pass
 * sends him what he left, including gifts for recharges. Both ways set hasRankReward, so a place
 * is paid only once.
 */
const CONTEST = { best: 30_000, fall: 0.6, rivals: 150 };

function rankingOf({ run, start }: Run): Ranked[] {
	// A day that has begun counts in full, and the + 1 makes the very first moment part of day
	// one. With five race days, twelve hours in gives 1/5; the reward day would give 6/5, which is
	// cut to 1.
	const share = Math.min(1, Math.ceil((clock.now() - start + 1) / DAY) / RACE_DAYS);
	return rankingAmongRivals({ ...CONTEST, seed: `horse race ${run}` }, share, (account) => {
		const state = lastStateOf(account);
		// Points from another run count as 0 here, since an account keeps the state of the last
		// run it joined.
		return state?.run.run === run ? state.points : 0;
	});
}

const rankIn = (ranks: readonly Ranked[], { uid }: Account): number => ranks.find((one) => one.uid === uid)?.rank ?? 0;

/** Null for a player without a place. */
function prizeOf(account: Account, { run, points }: RaceState) {
	const rank = rankIn(rankingOf(run), account);
	const band = HorseRaceManager.bandOf(rank);
	if (!band) return null;
	// The second reward needs points as well as a place. It is an empty string otherwise, so that
	// callers can simply join the two.
	const scoreReward = hasScoreReward(band) && points >= int(band.score) ? band.scorereward : "";
	return { rank, rankReward: band.reward, scoreReward };
}

handle(MSG_ID_HORSERACE_RACERANKLIST, (account, { startRank = 1, endRank = 0 }) => {
	const state = visiting(account);
	if (typeof state === "number") return state;
	// The player's own rank is looked up in the whole ranking, so it is right even when he asks
	// for a range without himself. The range includes both ends.
	const ranks = rankingOf(state.run);
	const claim = state.hasRankReward ? RANK_REWARD.CLAIMED : RANK_REWARD.WAITS;
	return {
		rank: rankIn(ranks, account),
		score: state.points,
		isreceive: isRewardDay(state.run) ? claim : RANK_REWARD.NOT_NOW,
		racerank: ranks
			.filter(({ rank }) => rank >= startRank && rank <= endRank)
			.map(({ name, rank, score, serverId }) => ({ rolename: name, rank, score, serverId })),
	};
});

handle(MSG_ID_HORSERACE_RANKREWARDS, (account) => {
	const state = visiting(account);
	if (typeof state === "number") return state;
	if (!isRewardDay(state.run)) return MSG_RESULT_HORSERACE.NOTREWARDTIME;
	if (state.hasRankReward) return MSG_RESULT_HORSERACE.HAVEREWARD;
	const prize = prizeOf(account, state);
	if (!prize) return REFUSED;
	const { rankReward, scoreReward } = prize;
	// Set only after the prize is known: a player without a place is refused and his state stays
	// as it was.
	state.hasRankReward = true;
	grant(account, rankReward + scoreReward);
	return { rankReward, scoreReward, receivestate: RANK_REWARD.CLAIMED };
});

everyDay((account) => {
	const state = lastStateOf(account);
	// A run that is still going is left alone, because its prizes can yet be claimed and its
	// ranking can change.
	if (!state || clock.now() < state.run.end) return;
	const time = state.run.end;

	const prize = state.hasRankReward ? null : prizeOf(account, state);
	// Set even when there is no prize, so that the pass of the next day does not rank this run
	// again.
	state.hasRankReward = true;
	if (prize) {
		const words = { activityName: STRID.SM_BIAOTI, rank: prize.rank, reward: prize.rankReward + prize.scoreReward };
		sendReward(account, { rewardid: ACTIVITY_RANK, adddes: JSON.stringify(words), time });
	}

	const tiers = tiersOf(account, state).filter(({ buttonType }) => buttonType === CELL_BTN_STATE.REACHED);
	// The amounts go into the claimed tiers, from which tiersOf works out the button states.
	// Without this the same gifts would be sent again every day.
	state.tiers.push(...tiers.map(({ money }) => int(money)));
	const gifts = tiers.map(({ reward }) => reward);
	sendUnclaimed(account, "Gifts of the horse race", gifts, time);
});
