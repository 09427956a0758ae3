/** Double eleven: gifts for single recharges, and red envelopes. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DoubleEleven, isWithinQuota, stateOfTier } from "#model/festival/double-eleven";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import {
	MSG_ID_ELEVENACTIVITY_INFO,
	MSG_ID_ELEVENACTIVITY_REDBAG,
	MSG_ID_ELEVENACTIVITY_SINGLEPAY,
	MSG_RESULT_ELEVENACTIVITY,
} from "#msg/festival";
import type { Account } from "../accounts";
import { type Run, running, stateOfRun } from "../calendar";
import { seeded } from "../chance";
import { clock, HOUR } from "../clock";
import { DOUBLE_ELEVEN, timesOf } from "../festival-days";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { add, listed, rechargesIn, type Tally, tierEntry } from "../tallies";
import { sendWhenOver } from "./rewards";

/**
 * Serves two offers of one event: gifts for single recharges and red envelopes released by the
 * hour. Both keep their counts in one state per account and run, and each handler answers NOTOPEN
 * when no run is on. A claim notes itself and returns the reward without granting it, so the
 * handler and sendWhenOver can share it.
 */
const { NOTOPEN, NOREDBAGS, NOVIPNUM, NOREWARDS } = MSG_RESULT_ELEVENACTIVITY;

const KEY = "doubleEleven";
/** Envelopes that are there from the beginning; every hour adds one. */
const AT_FIRST = 3;
/** The ingots of an envelope, each entry as likely as the others. */
const ENVELOPES = [8, 8, 8, 11, 11, 11, 11, 18, 18, 28, 28, 111];

const stateOf = (account: Account, run: Run) =>
	stateOfRun(account, KEY, run, () => ({ envelopes: 0, claims: {} as Tally }));

/** Never what is left: the client compares it with what this player took. */
const released = ({ start }: Run): number => AT_FIRST + Math.floor((clock.now() - start) / HOUR);

function tiersOf(account: Account, run: Run): { elevenstr: string } {
	// Claims are counted by the amount of money, the same key that identifies a tier.
	const [recharges, { claims }] = [rechargesIn(account, run), stateOf(account, run)];
	const tiers = DoubleEleven.getBaseElevenSinglePayList();
	return { elevenstr: listed(tiers.map((row) => tierEntry(recharges, claims, int(row.paymoney), int(row.canpaynum)))) };
}

handle(MSG_ID_ELEVENACTIVITY_INFO, (account) => {
	const run = running(DOUBLE_ELEVEN, account);
	if (!run) return NOTOPEN;
	const envelopes = { hongbaonum: released(run), receivenum: stateOf(account, run).envelopes };
	return { ...timesOf(run), ...envelopes, ...tiersOf(account, run) };
});

handle(MSG_ID_ELEVENACTIVITY_REDBAG, (account) => {
	const run = running(DOUBLE_ELEVEN, account);
	if (!run) return NOTOPEN;
	const state = stateOf(account, run);
	// The VIP quota comes first, so a player who has used it up hears that even when no envelope
	// is left either.
	if (!isWithinQuota(account.role.roleinfo.vipLevel, state.envelopes)) return NOVIPNUM;
	// Two and a half hours after the start, 3 + 2 = 5 are out. Whoever took 5 waits until the
	// third hour is full.
	if (state.envelopes >= released(run)) return NOREDBAGS;
	// The number already taken is part of the seed, so each envelope has its own luck, and asking
	// again before it is counted changes nothing.
	const luck = seeded(`envelope ${account.uid} ${run.run} ${state.envelopes}`)();
	// A luck of 0.5 gives index 6 and 11 ingots; 0.95 gives index 11 and the 111.
	const rewardstr = `${ITEM_TYPE.YUANBAO},0,${ENVELOPES[Math.floor(luck * ENVELOPES.length)]};`;
	grant(account, rewardstr);
	return { rewardstr, receivenum: ++state.envelopes };
});

/**
 * A string is the reward and a number is a refusal; the callers tell them apart by type.
 */
function claim(account: Account, run: Run, money: number): string | number {
	const tier = DoubleEleven.getElevenSinglePayInfo(tiersOf(account, run)).find((row) => int(row.paymoney) === money);
	if (!tier) return REFUSED;
	if (stateOfTier(tier) !== CELL_BTN_STATE.REACHED) return NOREWARDS;
	add(stateOf(account, run).claims, money);
	return tier.rewardinfo;
}

handle(MSG_ID_ELEVENACTIVITY_SINGLEPAY, (account, { money = 0 }) => {
	const run = running(DOUBLE_ELEVEN, account);
	if (!run) return NOTOPEN;
	const outcome = claim(account, run, money);
	if (typeof outcome === "number") return outcome;
	grant(account, outcome);
	return tiersOf(account, run);
});

sendWhenOver({
	event: DOUBLE_ELEVEN,
	key: KEY,
	title: STRID.JR_SHUANGSHIYI,
	join: stateOf,
	// Each closure works out its tier only when it is called, so it sees the claims noted before
	// it.
	claims: (account, run) =>
		DoubleEleven.getBaseElevenSinglePayList().map((row) => () => claim(account, run, int(row.paymoney))),
});
