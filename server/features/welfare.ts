/** The welfare events count from the ledger. For a day after its end an event stays listed for whoever has a claim left. */
import type { response2475, WelfareDetail } from "#cfg/messages.gen";
import { ACTIVITY_RANK } from "#model/rewards/waiting-rewards";
import { TWACTIVITY_TYPE } from "#model/welfare/details";
import {
	MSG_ID_TWACTIVITY_GET_REWARD,
	MSG_ID_TWACTIVITY_INFO,
	MSG_ID_TWACTIVITY_LIST,
	MSG_RESULT_WELFARE,
} from "#msg/welfare";
import { type Account, complete, everyDay } from "../accounts";
import { latestRun, type Run, running, stateOfRun } from "../calendar";
import { seeded } from "../chance";
import { clock, DAY } from "../clock";
import { grant } from "../goods";
import { handle } from "../handlers";
import { ingotsPaidIn } from "../ledger";
import { type Person, ranking } from "../people";
import { add, listed, type Tally } from "../tallies";
import { sendReward, sendWhenOver } from "./rewards";
import { RANKINGS, type Ranking, TIERED, type Tiered } from "./welfare-events";

/**
 * Adds the field to the account type of the other module. An account that lacks the value gets it
 * from `complete` below.
 */
declare module "../accounts" {
	interface Account {
		/** Until this time the rankings have been paid out. */
		welfarePaidUntil: number;
	}
}

/**
 * An event's index here is its rank in the client's list and a part of its activity id, so a
 * change of order or length changes the ids.
 */
const EVENTS = [...TIERED, ...RANKINGS];
/** After an event has ended. */
const DAYS_TO_CLAIM = 1;
/**
 * As many places as the client is shown, and also the last rank that the ranges reward.
 */
const PLACES = 20;
const RIVALS = 24;

/** Every run has an id of its own. */
const listedFor = (account: Account) =>
	EVENTS.flatMap((event, rank) => {
		// A run that is on comes first. Otherwise the latest one still counts on the day after its
		// end: an event of three days is found while its latest run stands at day 4.
		const latest = latestRun(event);
		const run = running(event, account) ?? (latest.day === event.days + DAYS_TO_CLAIM ? latest : null);
		// The rank is below the number of events, so no two ids meet: with five events, run 3 of
		// the event at index 1 has 3 * 5 + 1 = 16.
		return run ? { event, run, rank, activityid: run.run * EVENTS.length + rank } : [];
	});

/**
 * Looks only among the listed runs, so a client that still holds the id of an older run finds
 * nothing.
 */
const eventOf = (account: Account, id?: number) => listedFor(account).find(({ activityid }) => activityid === id);

// ---- tiers

const keyOf = ({ type }: Tiered): string => `welfare ${type}`;
/**
 * The tally belongs to one run and starts empty, so claims of the last run don't count in the
 * next. `claim` writes into the object returned here.
 */
const claimsOf = (account: Account, event: Tiered, run: Run): Tally =>
	stateOfRun(account, keyOf(event), run, () => ({}));

/** `earned`: how often it may be claimed in all. */
function tiersOf(account: Account, event: Tiered, run: Run) {
	const isSingle = event.type === TWACTIVITY_TYPE.SINGLE_PAY;
	// Single recharges are compared one by one. Every other event has just its sum here, so a tier
	// can be earned no more than once.
	const amounts = isSingle ? ingotsPaidIn(account, run) : [event.amount(account, run)];
	return event.tiers.map(([target, rewardstr, rewardcount = 1], i) => {
		// Four payments of at least 60 earn a tier with a limit of 3 only three times: min(4, 3) =
		// 3.
		const earned = Math.min(amounts.filter((amount) => amount >= target).length, rewardcount);
		const claims = claimsOf(account, event, run)[i + 1] ?? 0;
		// `standing` is what the client gets after the tier's id: earned and claimed for single
		// recharges, claims alone for the others, whose sum goes out in `plan`.
		return {
			id: i + 1,
			target,
			rewardstr,
			rewardcount,
			earned,
			claims,
			standing: isSingle ? [earned, claims] : [claims],
		};
	});
}

function tieredDetail(account: Account, event: Tiered, run: Run, activityid: number): WelfareDetail {
	// What is paid after the end counts for nothing: then the list asks for no more.
	const tiers = tiersOf(account, event, run).filter(({ earned, claims }) => clock.now() < run.end || earned > claims);
	return {
		details: JSON.stringify(
			tiers.map(({ id, target, rewardstr, rewardcount }) => ({ id, condition: `${target}`, rewardstr, rewardcount })),
		),
		roleFulfill: listed(tiers.map(({ id, standing }) => [activityid, id, ...standing])),
		plan: listed([[activityid, event.amount(account, run)]]),
	};
}

/**
 * Books the claim but grants nothing: the caller has to hand out the returned rewards. A number
 * means refusal and a string means rewards. An unknown or missing id is refused like a tier that
 * isn't reached.
 */
function claim(account: Account, event: Tiered, run: Run, id?: number): string | number {
	const tier = tiersOf(account, event, run).find((one) => one.id === id);
	if (!tier || tier.claims >= tier.earned) return MSG_RESULT_WELFARE.NOT_REACHED;
	add(claimsOf(account, event, run), tier.id);
	return tier.rewardstr;
}

for (const event of TIERED)
	sendWhenOver({
		event,
		key: keyOf(event),
		title: event.name,
		grace: DAYS_TO_CLAIM,
		join: (account, run) => claimsOf(account, event, run),
		// One function for each tier, so nothing is booked while the list is made. They go through
		// `claim`, which keeps them to the same limits as a request of the client.
		claims: (account, run) => event.tiers.map((_, i) => () => claim(account, event, run, i + 1)),
	});

// ---- rankings

/** The made-up people pay a little more with every hour, and differently in every run. */
function placesOf(event: Ranking, run: Run) {
	// Stops at 1 when the run is over, so the made-up scores stand still and a payout days later
	// meets the same rivals.
	const passed = Math.min(1, (clock.now() - run.start) / (run.end - run.start));
	const scoreOf = ({ account, n }: Person): number => {
		if (account) return event.amount(account, run);
		const keenness = 0.7 + 0.3 * seeded(`${event.type} ${run.run} ${n}`)();
		// Later numbers score less, and scores are cut to tens. With a best of 12,000, a keenness
		// of 0.8 and half the run gone, number 10 has 12,000 * 0.8 * 0.6 / 6.31, about 913, and so
		// shows 910.
		return 10 * Math.floor((event.best * keenness * (0.2 + 0.8 * passed)) / n ** 0.8 / 10);
	};
	return ranking(scoreOf, 1, undefined, { count: RIVALS });
}

function rankingDetail(account: Account, event: Ranking, run: Run): WelfareDetail {
	const places = placesOf(event, run);
	// Searched in the whole ranking before it is cut to the shown places, so a player further down
	// still learns his rank. Whoever isn't in it is told 0 and 0.
	const own = places.find(({ uid }) => uid === account.uid);
	return {
		details: JSON.stringify(
			event.ranges.map(([first, last, rewardstr, extrareward]) => ({
				rank: `${first},${last}`,
				rewardstr,
				extrareward,
			})),
		),
		roleFulfill: listed([[own?.rank ?? 0, own?.score ?? 0]]),
		// A name can't bring separators of its own.
		plan: listed(
			places.slice(0, PLACES).map((one) => [one.rank, one.score, one.name.replace(/[,;]/g, " "), one.serverId]),
		),
		extrareward: event.threshold,
	};
}

/**
 * Whoever paid or spent nothing is passed over before any ranking is made. A rank outside the
 * ranges ends without a reward too.
 */
function payRank(account: Account, event: Ranking, run: Run): void {
	if (event.amount(account, run) === 0) return;
	const { rank = 0, score = 0 } = placesOf(event, run).find(({ uid }) => uid === account.uid) ?? {};
	const [, , rewards, extra] = event.ranges.find(([first, last]) => first <= rank && rank <= last) ?? [];
	if (!rewards) return;
	// A third place among the patrons with 7,000 gets its extras, as the threshold is 6,480; with
	// 5,000 it gets the ordinary rewards alone.
	const reward = score >= event.threshold ? rewards + extra : rewards;
	const adddes = JSON.stringify({ activityName: event.name, rank, reward });
	sendReward(account, { rewardid: ACTIVITY_RANK, adddes, time: run.end });
}

// An account without the mark starts from now, so runs that ended earlier are not paid to it.
complete((account) => {
	account.welfarePaidUntil ??= clock.now();
});
/** Whoever stayed away is paid for every run that has ended since. */
everyDay((account) => {
	// The old mark must be read before it moves on, or no run would lie between the two. Each
	// ended run falls between exactly one pair of marks and is paid once.
	const since = account.welfarePaidUntil;
	account.welfarePaidUntil = clock.now();
	for (const event of RANKINGS) {
		const round = event.every * DAY;
		// Goes back one round at a time until a run ended at or before the mark. With a mark at
		// day 10, today at day 40 and ends at days 48, 34, 20 and 6, it skips 48, pays 34 and 20,
		// and stops at 6.
		for (let run = latestRun(event); run.end > since; ) {
			if (run.end <= clock.now()) payRank(account, event, run);
			run = { ...run, run: run.run - 1, start: run.start - round, end: run.end - round };
		}
	}
});

// ---- messages

handle(MSG_ID_TWACTIVITY_LIST, (account) => {
	const reply: response2475 = { activityid1: [] };
	for (const { event, run, rank, activityid } of listedFor(account)) {
		// Rankings have nothing to claim by hand, so they leave the list as soon as they end.
		const waits = "tiers" in event && tiersOf(account, event, run).some(({ earned, claims }) => earned > claims);
		if (clock.now() >= run.end && !waits) continue;
		// The end itself is no longer part of the run, so the client is told the last millisecond
		// before it.
		reply.activityid1.push({ activityid, activityname: event.name, endTime: run.end - 1, rank });
		if (waits) reply[event.dot] = `${activityid};`;
	}
	return reply;
});

handle(MSG_ID_TWACTIVITY_INFO, (account, { activityid = 0 }) => {
	const found = eventOf(account, activityid);
	if (!found) return MSG_RESULT_WELFARE.NOT_OPEN;
	const { event, run } = found;
	const head = {
		activitytype: event.type,
		activitydescribe: event.describe,
		startime: run.start,
		endtime: run.end - 1,
	};
	const body = "tiers" in event ? tieredDetail(account, event, run, activityid) : rankingDetail(account, event, run);
	return { activityinfo: [{ activityid, ...head, ...body }] };
});

handle(MSG_ID_TWACTIVITY_GET_REWARD, (account, { activityid, id }) => {
	const found = eventOf(account, activityid);
	if (!found || !("tiers" in found.event)) return MSG_RESULT_WELFARE.NOT_OPEN;
	const outcome = claim(account, found.event, found.run, id);
	// The claim is already booked when the rewards are granted, so asking again can't pay the same
	// one twice.
	if (typeof outcome === "number") return outcome;
	grant(account, outcome);
	return {};
});
