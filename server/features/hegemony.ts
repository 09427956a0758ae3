/** The cross-server hegemony: signing up, the player's standing, reports, rankings, rewards and the shop. */
import { DataManager } from "#model/data-manager";
import { rewardOfRank } from "#model/hegemony/cross-server-hegemony-manager";
import { CONTEST_STATE, FINAL_TYPE, RECEIVE_STATE, REPORT_TYPE, STAGE_TYPE } from "#model/hegemony/kinds";
import { sideOf, winRate } from "#model/hegemony/rivals";
import { OWN_WORDS } from "#model/rewards/waiting-rewards";
import {
	MSG_ID_CROSSSERVERHEGEMONY_APPLY,
	MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT,
	MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD,
	MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO,
	MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST,
	MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST,
	MSG_ID_CROSSSERVERHEGEMONY_INFO,
	MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD,
	MSG_RESULT_HEGEMONY as RESULT,
} from "#msg/hegemony";
import { everyWeek } from "../accounts";
import { grant, spend } from "../goods";
import { REFUSED } from "../handlers";
import type { Person } from "../people";
import { attacksOn, countOfEntrants, heatsRanking, heatsRankOf, personBehind, type Racer } from "./hegemony-field";
import { finalistOf, finalists } from "./hegemony-finals";
import { banquetsLeft } from "./hegemony-heats";
import {
	type Contestant,
	handleContestant,
	handleVisitor,
	nameOfRival,
	reviewLineup,
	secretsOfRival,
} from "./hegemony-requests";
import { entriesOf, type Season, seasonOf, seasons, signUp } from "./hegemony-season";
import { sendReward } from "./rewards";

/** `type`: a value of `STAGE_TYPE`. 0: he has none. */
const rankIn = (type: number, season: Season, uid: string): number =>
	type === STAGE_TYPE.HEATS ? heatsRankOf(season, uid) : (finalistOf(season, uid)?.standing ?? 0);

/**
 * A claimed reward stays claimed, whatever the rank says. `OPEN` means only that there is a rank
 * to be rewarded; whether it is time for rewards is checked when he claims.
 */
function receiveState(type: number, { entry }: Contestant, rank: number): number {
	if (entry.claimed.includes(type)) return RECEIVE_STATE.CLAIMED;
	return rank > 0 ? RECEIVE_STATE.OPEN : RECEIVE_STATE.NONE;
}

/**
 * The player's own line in the heats, shared by the overview reply and the ranking. The rank is 0
 * while he has no points.
 */
function heatsResult(contestant: Contestant) {
	const preprank = heatsRankOf(contestant.season, contestant.account.uid);
	return {
		preprank,
		prepscore: contestant.entry.points,
		prepreceive: receiveState(STAGE_TYPE.HEATS, contestant, preprank),
	};
}

handleVisitor(MSG_ID_CROSSSERVERHEGEMONY_INFO, (visitor) => {
	const { account, season, state, entry } = visitor;
	const contest = { state, issignup: Number(entry !== undefined), joinnum: String(countOfEntrants(season)) };
	// Who has not signed up learns only the stage and the number of entrants; all the rest needs
	// an entry.
	if (!entry) return contest;
	const contestant = { ...visitor, entry };
	// Looking is not without effect: this also stores the present power for the rounds of the
	// finals that have not begun.
	const lineup = reviewLineup(contestant);
	// The win rate comes from the attacks on him alone. The challenges he began himself are not in
	// it.
	const attacks = attacksOn(season, account.uid, entry);
	// This is the size of the last round he reached, not a place in a list: 1 for the winner, 2
	// for the loser of the last fight, 0 before the finals or for somebody who is not in them.
	const finalrank = rankIn(STAGE_TYPE.FINALS, season, account.uid);
	return {
		...contest,
		...lineup,
		...heatsResult(contestant),
		joinfight: String(entry.joinfight),
		winrate: winRate(attacks.filter(({ won }) => won).length, attacks.length),
		banquetcount: banquetsLeft(entry),
		buffstr: entry.buffs.join(","),
		finalrank,
		finalreceive: receiveState(STAGE_TYPE.FINALS, contestant, finalrank),
	};
});

handleVisitor(MSG_ID_CROSSSERVERHEGEMONY_APPLY, ({ account, season, state, entry }) => {
	if (state !== CONTEST_STATE.SIGN_UP) return REFUSED;
	// Applying again keeps the entry he has. A second `signUp` would replace it with a fresh one
	// and a new `joinfight`.
	const { joinfight } = entry ?? signUp(account);
	// Counted after signing up, so the number already includes him.
	return { state, issignup: 1, joinnum: String(countOfEntrants(season)), joinfight: String(joinfight) };
});

// ---- the finals, and the reports

handleVisitor(MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO, ({ account: { uid }, season }) => {
	const finalist = finalistOf(season, uid);
	// Before the finals there are no finalists, so everybody gets this answer then, with his rank
	// in the heats.
	if (!finalist) return { finaltype: FINAL_TYPE.NOT_IN, finalrank: heatsRankOf(season, uid) };
	const { standing: finalrank, next } = finalist;
	// Without a next fight he is either knocked out or the winner, and only `finalrank` tells
	// which: 1 for the winner.
	if (!next) return { finaltype: FINAL_TYPE.OVER, finalrank };
	if (next.isUnderWay) return { finaltype: FINAL_TYPE.FIGHTING, finalrank };
	const rival = personBehind(next.other);
	// The last round's power is the one stored most recently, as `muster` writes it to all rounds
	// still to come. Made-up entrants have no entry, and a player may have no stored powers; both
	// fall back on the person's own fight value.
	const power = rival && entriesOf(season)[rival.uid]?.powers.at(-1);
	const told = rival && { ...nameOfRival(rival), ...secretsOfRival(rival, power ?? rival.fight) };
	return { finaltype: FINAL_TYPE.IN, finalrank, ...told };
});

/** Nobody watches these fights. */
const NO_REPLAY = { teamList: [], battleOrderStr: [] };

/**
 * Somebody who can no longer be found appears with an empty server and name, so the report still
 * goes out.
 */
const sideOfPerson = (person: Person | null): string => sideOf(person?.serverId ?? "", person?.name ?? "");

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT, ({ account: { uid }, season, state, entry }) => {
	// Relies on the values of `CONTEST_STATE` rising through the week. During the sign-up the
	// heats' list is simply empty, as no attack has happened yet.
	const isHeats = state < CONTEST_STATE.FINALS;
	const meetings = isHeats ? attacksOn(season, uid, entry) : (finalistOf(season, uid)?.meetings ?? []);
	const blueteam = sideOfPerson(personBehind(uid));
	// The meetings come oldest first and are shown newest first. The player is the blue side
	// throughout, so `winteam` follows from `won`. `battletype` is the size of the round, and 0 in
	// the heats.
	return {
		type: isHeats ? REPORT_TYPE.HEATS : REPORT_TYPE.FINALS,
		battlecount: meetings.length,
		wincount: meetings.filter(({ won }) => won).length,
		defenseorder: meetings.toReversed().map(({ other, time, won, round }) => {
			const redteam = sideOfPerson(personBehind(other));
			const winteam = won ? blueteam : redteam;
			return { redteam, blueteam, winteam, battletime: String(time), battletype: round, battleOrderTower: NO_REPLAY };
		}),
	};
});

// ---- rankings

const LONGEST_PAGE = 100;

/**
 * Cuts out the ranks from `startRank` to `endRank`, both included and counted from 1: 11 to 20
 * becomes `slice(10, 20)` with places 11 to 20. Asking for 1 to 500 gives the first 100. Without
 * an `endRank` the page is empty, and the outer `Math.max` keeps a negative one from counting back
 * from the end of the list.
 */
function pageOf<Row extends Pick<Racer, "who">>(rows: readonly Row[], startRank = 1, endRank = 0) {
	const from = Math.max(1, startRank);
	return rows.slice(from - 1, Math.max(0, Math.min(endRank, from - 1 + LONGEST_PAGE))).map((row, at) => {
		const person = personBehind(row.who);
		return { row, place: from + at, named: { rolename: person?.name ?? "", serverId: person?.serverId ?? "" } };
	});
}

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST, (contestant, { startRank, endRank }) => {
	const page = pageOf(heatsRanking(contestant.season), startRank, endRank);
	// Here the rank is the place in the list, so rows with equal points still get different ranks.
	const racerank = page.map(({ row, place, named }) => ({ ...named, rank: place, score: row.points }));
	return { ...heatsResult(contestant), racerank };
});

// The rank of a row is its standing, which several share: both losers of the round of four are
// shown with 4.
handleContestant(MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST, ({ account, season }, { startRank, endRank }) => ({
	finalrank: rankIn(STAGE_TYPE.FINALS, season, account.uid),
	racerank: pageOf(finalists(season), startRank, endRank).map(({ row, named }) => ({ ...named, rank: row.standing })),
}));

// ---- rewards and the shop

handleContestant(
	MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD,
	({ account, season, state, entry }, { rewardtype = 0 }) => {
		// Ranks are settled by then: challenges are taken only during the heats, and the finals
		// have been fought.
		if (state !== CONTEST_STATE.REWARDS) return RESULT.NOT_REWARD_TIME;
		const rewardstr = rewardOfRank(rewardtype, rankIn(rewardtype, season, account.uid));
		// No reward for this rank, or one already claimed, is refused before anything is recorded.
		if (!rewardstr || entry.claimed.includes(rewardtype)) return REFUSED;
		// This mark stops a second claim, and also keeps the weekly settlement from sending the
		// same reward again.
		entry.claimed.push(rewardtype);
		grant(account, rewardstr);
		return { receivestate: RECEIVE_STATE.CLAIMED, rewardstr };
	},
	RESULT.NOT_REWARD_TIME,
);

/**
 * `type` chooses the ranking to look up; the other fields are the text of the message that brings
 * the reward.
 */
const LEFT_BEHIND = [
	{ type: STAGE_TYPE.HEATS, title: "Hegemony heats", des: "The season is over. This is what your rank has earned." },
	{ type: STAGE_TYPE.FINALS, title: "Hegemony finals", des: "The season is over. This is what your title has earned." },
];

// Sends what a player left unclaimed in seasons before the present one. His ranks are worked out
// again from the stored entries, which is why an old season has to be kept until then.
everyWeek((account) => {
	for (const season of Object.values(seasons())) {
		const entry = season.entries[account.uid];
		// `isSettled` matters while a season waits for its other players: without it, this one
		// would be sent his rewards again every week.
		if (!entry || entry.isSettled || season.run >= seasonOf(account).run) continue;
		for (const { type, ...words } of LEFT_BEHIND) {
			const info = rewardOfRank(type, rankIn(type, season, account.uid));
			if (info && !entry.claimed.includes(type)) sendReward(account, { ...words, type: OWN_WORDS, info });
		}
		entry.isSettled = true;
		// With three players, the first two settlements leave the season in place and the third
		// removes it. `Object.values` has already made its list, so deleting inside the loop skips
		// no season.
		if (Object.values(season.entries).every(({ isSettled }) => isSettled)) delete seasons()[season.run];
	}
});

// The shop asks neither for an entry nor for a stage, so coins can be spent at any time of the
// week.
handleVisitor(MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD, ({ account }, { exchangeid = 0 }) => {
	const offer = DataManager.getBaseServerBattleExchangeInfoById(exchangeid);
	if (!offer) return REFUSED;
	// The price is taken before the goods are given; if it cannot be paid, nothing is granted.
	if (!spend(account, offer.costitem)) return RESULT.NO_MATERIALS;
	grant(account, offer.gainreward);
	return {};
});
