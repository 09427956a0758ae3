/** The five welfare events: when they run, and what they pay. Amounts are ingots. */
import { TWACTIVITY_TYPE } from "#model/welfare/details";
import type { Account } from "../accounts";
import { type Event, FORTNIGHT, type Run } from "../calendar";
import { ingotsPaidIn, spentSince } from "../ledger";

/**
 * What tiers and rankings share. The type goes into the storage key and the seeds as well as to
 * the client, and the name also heads the rewards that are sent.
 */
interface Welfare extends Event {
	type: number;
	name: string;
	describe: string;
	/** What a player has paid or spent in a run. */
	amount(account: Account, run: Run): number;
}

/**
 * Having `tiers` is what tells this kind from a ranking: the handlers ask for that key and not for
 * the type.
 */
export interface Tiered extends Welfare {
	/** The text of the list that carries its dot. */
	dot: "singlepaystr" | "totalPay" | "totalconsumestr";
	/**
	 * A tier's id is its place in this list, counted from 1, and claims are stored under that id.
	 * Reordering tiers during a run would move claims to other rewards. Without a limit a tier can
	 * be claimed once.
	 */
	tiers: readonly (readonly [target: number, rewards: string, limit?: number])[];
}

export interface Ranking extends Welfare {
	/**
	 * Both ends of a range belong to it. The extra rewards are appended to the ordinary ones as
	 * text, so each string must end with its semicolon.
	 */
	ranges: readonly (readonly [first: number, last: number, rewards: string, extra: string])[];
	/** From here on a rank has its extra rewards. */
	threshold: number;
	/** What the best of the made-up people comes to. */
	best: number;
}

/**
 * Adds up the single payments of the run; with none the sum is 0. The single recharge needs them
 * one by one and reads the ledger itself.
 */
const paid: Welfare["amount"] = (account, run) => ingotsPaidIn(account, run).reduce((sum, ingots) => sum + ingots, 0);
const spent: Welfare["amount"] = (account, { start, end }) => spentSince(account, start, end);

/**
 * The ranges join without a gap from 1 to 20, so rank 7 falls into the third. Rank 0 or 21 falls
 * into none and gets nothing.
 */
const RANGES: Ranking["ranges"] = [
	[1, 1, "4,70030,1;4,70018,500;6,0,1000000;", "4,70274,1;4,70021,5;"],
	[2, 3, "4,70084,1;4,70018,300;6,0,600000;", "4,70033,1;4,70021,3;"],
	[4, 10, "4,70026,3;4,70018,150;6,0,300000;", "4,70012,150;4,70021,2;"],
	[11, 20, "4,70026,1;4,70018,60;6,0,100000;", "4,70021,1;"],
];

/**
 * The order here is part of each activity id. With single recharges, payments of 300 and 1280 earn
 * the tiers of 60 and 300 twice and those of 500 and 1280 once. With the total recharge, two
 * payments of 300 make 600 and so reach 60 and 500.
 */
export const TIERED: readonly Tiered[] = [
	{
		...{ every: FORTNIGHT, from: 1, days: 3 },
		type: TWACTIVITY_TYPE.SINGLE_PAY,
		name: "Single recharge",
		describe: "Every recharge counts for each tier that it reaches at one go, but no month card does.",
		amount: paid,
		dot: "singlepaystr",
		tiers: [
			[60, "4,70003,1;6,0,20000;", 3],
			[300, "4,70026,1;4,70018,30;6,0,50000;", 3],
			[500, "4,70017,60;4,70014,20;6,0,80000;", 2],
			[1280, "4,70021,2;4,70012,100;4,70018,100;", 2],
			[2880, "4,70084,1;4,70015,30;6,0,300000;", 1],
			[6480, "4,70033,1;4,70026,5;4,70018,400;4,70021,4;6,0,600000;", 1],
		],
	},
	{
		...{ every: FORTNIGHT, from: 8, days: 5 },
		type: TWACTIVITY_TYPE.TOTAL_PAY,
		name: "Total recharge",
		describe: "All that you recharge in these five days adds up. Month cards don't count.",
		amount: paid,
		dot: "totalPay",
		tiers: [
			[60, "4,70025,3;6,0,30000;"],
			[500, "4,70026,2;4,70018,60;"],
			[1500, "4,70021,2;4,70017,120;6,0,200000;"],
			[3000, "4,70084,1;4,70012,150;6,0,300000;"],
			[6000, "4,70033,1;4,70016,30;4,70018,300;"],
			[12000, "4,70274,1;4,70021,5;4,70018,500;6,0,1000000;"],
		],
	},
	{
		...{ every: FORTNIGHT, from: 1, days: 5 },
		type: TWACTIVITY_TYPE.TOTAL_EXPENSE,
		name: "Spending gifts",
		describe: "Spend your ingots wherever you like: the court rewards an open hand.",
		amount: spent,
		dot: "totalconsumestr",
		tiers: [
			[200, "4,70003,1;6,0,20000;"],
			[600, "4,70025,3;4,70018,20;"],
			[1500, "4,70026,1;4,70017,40;6,0,60000;"],
			[3000, "4,70021,1;4,70012,60;6,0,120000;"],
			[6000, "4,70084,1;4,70018,150;6,0,250000;"],
			[12000, "4,70033,1;4,70021,3;4,70018,300;"],
		],
	},
];

/**
 * These follow the tiers in the numbering of events. A player's score must reach the threshold for
 * the extra rewards, whatever his rank. `best` only scales the made-up scores: with 12,000 the
 * first of them ends between 8,400 and 12,000.
 */
export const RANKINGS: readonly Ranking[] = [
	{
		...{ every: FORTNIGHT, from: 3, days: 3 },
		type: TWACTIVITY_TYPE.PAY_RANKING,
		name: "Top patrons",
		describe: "The twenty who recharge most find prizes among their rewards when it ends. No month cards.",
		amount: paid,
		ranges: RANGES,
		threshold: 6480,
		best: 12_000,
	},
	{
		...{ every: FORTNIGHT, from: 9, days: 4 },
		type: TWACTIVITY_TYPE.EXPENSE_RANKING,
		name: "Top spenders",
		describe: "The twenty who spend the most ingots find their prizes among their rewards when it ends.",
		amount: spent,
		ranges: RANGES,
		threshold: 10_000,
		best: 24_000,
	},
];
