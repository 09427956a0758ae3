/** One welfare event, as the server describes it: tiers to reach, or a ranking. */
import type { WelfareDetail } from "#cfg/messages.gen";
import { entries, int, same } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { getInfoListByStr } from "#model/items";
import { type Fields, numberIn, parsed, recordsIn, textIn } from "#model/json";
import { CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";

export const TWACTIVITY_TYPE = {
	SINGLE_PAY: 410048,
	TOTAL_PAY: 410049,
	TOTAL_EXPENSE: 410050,
	PAY_RANKING: 410051,
	EXPENSE_RANKING: 410052,
} as const;

export interface Tier {
	id: number;
	/** Ingots. */
	target: number;
	rewardstr: string;
	state: ClaimState;
	progressStr: string;
}

/**
 * Both ends belong to the range.
 */
export interface RankRange {
	first: number;
	last: number;
	rewardstr: string;
	extrareward: string;
}

export interface Place {
	/** 0: none. */
	rank: number;
	amount: number;
	name: string;
	serverId: string;
}

/**
 * One of two halves is filled: tiers for the types in `MODELS`, or places, rewardTable and perhaps
 * myRank for a ranking. The other half is empty, so readers need no check for missing lists.
 */
export interface Detail extends Required<Omit<WelfareDetail, "details" | "roleFulfill" | "plan">> {
	/** Whatever has no tiers is taken for one. */
	isRanking: boolean;
	tiers: Tier[];
	places: Place[];
	rewardTable: RankRange[];
	myRank: Place | null;
}

/** `standing`: the fields of the player's entry for the tier, after the two ids. `total`: his sum so far. */
type TierModel = (tier: Fields, standing: number[], total: number) => Pick<Tier, "state" | "progressStr">;

/**
 * A condition that gives NaN counts as 0; otherwise each comparison with it would be false.
 */
const targetOf = ({ condition }: Fields): number => int(textIn(condition)) || 0;

/** A payment that waits for its claim goes before the limit. */
const TWActivityDanChongModel: TierModel = ({ rewardcount }, [payments = 0, claims = 0]) => {
	// With a limit of 3, two payments and one claim give REACHED and a text with 2 left of 3.
	const limit = numberIn(rewardcount);
	return {
		state: payments > claims ? CELL_BTN_STATE.REACHED : claimState(false, claims >= limit),
		progressStr: makeStr(STRID.SYCSMN, limit - claims, limit),
	};
};

/**
 * The sum shown stops at the target: 620 paid towards 500 reads as 500 of 500.
 */
const TWActivityLeiJiModel: TierModel = (tier, [claimed], total) => ({
	state: claimState(total >= targetOf(tier), claimed === 1),
	progressStr: makeStr(STRID.JDNN, Math.min(total, targetOf(tier)), targetOf(tier)),
});

/**
 * A type without an entry here is read as a ranking, so a new tiered type must be added.
 */
const MODELS: Readonly<Record<number, TierModel>> = {
	[TWACTIVITY_TYPE.SINGLE_PAY]: TWActivityDanChongModel,
	[TWACTIVITY_TYPE.TOTAL_PAY]: TWActivityLeiJiModel,
	[TWACTIVITY_TYPE.TOTAL_EXPENSE]: TWActivityLeiJiModel,
};

/**
 * The server sends the tiers themselves in the details, but the player's progress in two separate
 * lists, which are joined to them here by event id and tier id. The result is sorted by the number
 * of the state first, so the values of CELL_BTN_STATE decide which tiers lead.
 */
function tiersOf({ activityid, roleFulfill, plan }: WelfareDetail, elements: Fields[], model: TierModel): Tier[] {
	// Keeps the entries of this event and drops the event id. For event 7, the fields 7, 3, 2, 1
	// become 3, 2, 1: the tier's id, then its standing.
	const own = (list?: string): number[][] =>
		getInfoListByStr(list).flatMap(([id, ...fields]) => (same(id, activityid) ? [fields.map(numberIn)] : []));
	const total = own(plan)[0]?.[0] ?? 0;
	return elements
		.map((element): Tier => {
			const id = numberIn(element["id"]);
			// A tier without an entry gets an empty standing, which the models read as nothing
			// paid and nothing claimed.
			const standing = own(roleFulfill).find(([tier]) => tier === id) ?? [];
			const rewardstr = textIn(element["rewardstr"]);
			return { id, target: targetOf(element), rewardstr, ...model(element, standing.slice(1), total) };
		})
		.sort((one, other) => one.state - other.state || one.id - other.id);
}

function rangeOf({ rank, rewardstr, extrareward }: Fields): RankRange {
	// A single number is a range of one place: "5" gives 5 to 5, while "4,10" gives 4 to 10.
	const [first = 0, last = first] = entries(textIn(rank), ",").map(numberIn);
	return { first, last, rewardstr: textIn(rewardstr), extrareward: textIn(extrareward) };
}

function placeOf(line: string): Place {
	const [rank, amount, name = "", serverId = ""] = line.split(",");
	return { rank: numberIn(rank), amount: numberIn(amount), name, serverId };
}

/** null when its tiers or ranges can't be read. */
export function readDetail(told: WelfareDetail): Detail | null {
	const { activityid = 0, activitytype = 0, startime = 0, endtime = 0, activitydescribe = "", extrareward = 0 } = told;
	// The details must be a list before anything else is read. An empty list passes and gives a
	// detail without tiers or ranges.
	const elements = parsed(told.details);
	if (!Array.isArray(elements)) return null;
	const head = { activityid, activitytype, startime, endtime, activitydescribe, extrareward };
	const model = MODELS[activitytype];
	if (model) {
		const tiers = tiersOf(told, recordsIn(elements), model);
		return { ...head, isRanking: false, tiers, places: [], rewardTable: [], myRank: null };
	}
	// In a ranking, plan holds the places and roleFulfill the player's own line, where a tiered
	// event keeps sums and standings in them.
	return {
		...head,
		isRanking: true,
		tiers: [],
		places: entries(told.plan).map(placeOf),
		rewardTable: recordsIn(elements).map(rangeOf),
		myRank: entries(told.roleFulfill).map(placeOf)[0] ?? null,
	};
}
