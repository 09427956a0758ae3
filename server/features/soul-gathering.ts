/** The soul gathering: draws on a ladder of four qualities, discounts, and the gifts beside them. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response5003 } from "#cfg/messages.gen";
import { int, type RowId, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { CELL_BTN_STATE, type ClaimState } from "#model/rewards/claim-state";
import {
	DISCOUNT_TOKENS,
	FULL_PRICE,
	LOWEST_QUALITY,
	SOUL_CHARM,
	SOUL_QUALITY,
	SOUL_STONE,
	SoulDraws,
	type SoulPool,
} from "#model/soul-gathering/soul-draws";
import { SoulRewards } from "#model/soul-gathering/soul-rewards";
import {
	MSG_ID_JUHUNCTIVITY_INFO,
	MSG_ID_JUHUNCTIVITY_JUHUN,
	MSG_ID_JUHUNCTIVITY_REWARD,
	MSG_RESULT_JUHUNACTIVITY,
	SOUL_CLAIM,
} from "#msg/soul-gathering";
import { type Account, complete, fill } from "../accounts";
import { type Run, running, stateOfRun } from "../calendar";
import { draw, luck } from "../chance";
import { clock, HOUR } from "../clock";
import { SOUL_GATHERING, timesOf } from "../festival-days";
import { type Good, goodsOf, grant, heldItems, keep, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { spentSince } from "../ledger";
import { add, listed, rechargesIn, type Tally, tierEntry } from "../tallies";
import { isOpenTo } from "../unlocks";
import { onUse } from "./bag";
import { sendWhenOver } from "./rewards";

const { NOTOPEN, LEVELLIMIT, NOTIMES, HAVEREWARD, LACKITEM, DIAMONDNOTENOUGH } = MSG_RESULT_JUHUNACTIVITY;

/**
 * Counted from the moment a token is used.
 */
const DISCOUNT_LASTS = HOUR;
/**
 * One draw in four pays from two pools instead of one.
 */
const SECOND_POOL_CHANCE = 0.25;
/** A pool always gives its first prizes, the hero's fragments and soul coins, and one of the others. */
const SURE_PRIZES = 2;

declare module "../accounts" {
	interface Account {
		/**
		 * Kept on the account and not in the state of a run, so the coins outlast the event.
		 */
		soulCoins: number;
	}
}

/**
 * `stateOf` and `sendWhenOver` have to use the same key, or the leftover gifts would be looked up
 * under another state.
 */
const KEY = "soulGathering";

/**
 * What one player has done in one run. Handlers change this object directly, so they must get it
 * from `stateOf`, which also turns the day.
 */
interface State {
	/**
	 * The step of the ladder from which the next draw starts.
	 */
	quality: number;
	points: number;
	/**
	 * Counts only until `discounttime`. It is not reset when that passes; `discountAt` is asked
	 * with the present time wherever the discount matters.
	 */
	discount: number;
	discounttime: number;
	/**
	 * How often each recharge gift was claimed, by its amount.
	 */
	tiers: Tally;
	/** The claimed rows of consumption. */
	spending: number[];
	/**
	 * How often each exchange was made, by the id of its row.
	 */
	exchanges: Tally;
	/** `draws`: those that ingots paid. */
	today: { day: number; draws: number; pointRows: number[] };
}

function stateOf(account: Account, run: Run): State {
	// Serves both a fresh state and the turn of the day, so both begin with no draws and no
	// claimed rows of points.
	const today = { day: run.day, draws: 0, pointRows: [] };
	const state = stateOfRun<State>(account, KEY, run, () => ({
		quality: LOWEST_QUALITY,
		points: 0,
		discount: FULL_PRICE,
		discounttime: 0,
		tiers: {},
		spending: [],
		exchanges: {},
		today,
	}));
	// What he claimed on his last day stays claimed when all is over.
	if (state.today.day !== run.day && run.day <= SOUL_GATHERING.days) state.today = today;
	return state;
}

complete((account) => {
	account.soulCoins ??= 0;
});
fill((account) => {
	grant(account, `33,0,360;32,0,45;4,${SOUL_CHARM},3;${DISCOUNT_TOKENS.map((id) => `4,${id},2;`).join("")}`);
});

keep(ITEM_TYPE.JUHUNCOIN, {
	held: ({ soulCoins }) => soulCoins,
	add(account, _id, count) {
		account.soulCoins += count;
	},
});
// Points can be given but not held as goods, so `held` says 0. They belong to the run, and are
// dropped when none is running.
keep(ITEM_TYPE.JUHUNPOINT, {
	held: () => 0,
	add(account, _id, count) {
		const run = running(SOUL_GATHERING, account);
		if (run) stateOf(account, run).points += count;
	},
});

/** The run in which the player may take part, or the code that says why there is none. */
function runOf(account: Account): Run | number {
	const run = running(SOUL_GATHERING, account);
	if (!run) return NOTOPEN;
	return isOpenTo(account, LEVELLIMIT_TYPE.JUHUN) ? run : LEVELLIMIT;
}

/**
 * The figures that a draw can change. The discount is worked out for this moment, and the cost is
 * what the ledger shows between the run's start and end.
 */
function standingOf(account: Account, run: Run) {
	const state = stateOf(account, run);
	return {
		soulquality: state.quality,
		soulpoint: state.points,
		discount: SoulDraws.discountAt(state, clock.now()),
		discounttime: state.discounttime,
		soulticket: account.soulCoins,
		soulcost: spentSince(account, run.start, run.end),
		soulcount: state.today.draws,
	};
}

/**
 * The figures that a claim can change. The claimed rows go out as ids joined by semicolons, and
 * each recharge tier is made from what he paid in this run and what he claimed of it.
 */
function claimsOf(account: Account, run: Run): Required<response5003> {
	const { tiers, spending, exchanges, points, today } = stateOf(account, run);
	const recharges = rechargesIn(account, run);
	const rows = DataManager.getBaseSoulPayInfoById.all();
	return {
		soulpointstr: today.pointRows.join(";"),
		soulcoststr: spending.join(";"),
		soulpay: listed(rows.map(({ paynum, paylimit }) => tierEntry(recharges, tiers, int(paynum), int(paylimit)))),
		soulexchange: listed(Object.entries(exchanges)),
		soulpoint: points,
		soulticket: account.soulCoins,
	};
}

/**
 * Both halves together are what `SoulRewards` needs to tell which rows are reached and which are
 * claimed.
 */
const infoOf = (account: Account, run: Run) => ({ ...standingOf(account, run), ...claimsOf(account, run) });

handle(MSG_ID_JUHUNCTIVITY_INFO, (account) => {
	const run = runOf(account);
	if (typeof run === "number") return run;
	return { ...infoOf(account, run), ...timesOf(run), islastday: Number(run.day === SOUL_GATHERING.days) };
});

// ---- draws

function prizesOf({ prizes }: SoulPool): Good[] {
	const goods = goodsOf(prizes);
	// A pool of six goods gives three: the first, the second, and one of the other four.
	return [...goods.slice(0, SURE_PRIZES), ...draw(goods.slice(SURE_PRIZES), 1, luck.roll)];
}

handle(MSG_ID_JUHUNCTIVITY_JUHUN, (account, { issoulitem }) => {
	const run = runOf(account);
	if (typeof run === "number") return run;
	const state = stateOf(account, run);
	// At the highest quality a charm could raise nothing, so the wish is ignored and no charm is
	// taken.
	const usesCharm = issoulitem === 1 && state.quality < SOUL_QUALITY;
	const quality = SoulDraws.qualityWith(state.quality, usesCharm);
	// He pays for the step where he stands, but points, prizes and the chance to rise come from
	// the step to which the charm lifts him. Without a charm the two are the same.
	const [paidAt, step] = [SoulDraws.stepOf(state.quality), SoulDraws.stepOf(quality)];
	if (!paidAt || !step) return REFUSED;
	const price = SoulDraws.priceOf(paidAt, heldItems(account, SOUL_STONE), SoulDraws.discountAt(state, clock.now()));
	// Only draws paid in this currency use up the daily number; those paid otherwise are neither
	// limited nor counted.
	const isBought = price.type === ITEM_TYPE.YUANBAO;
	const rewardcost = `${price.type},${price.id},${price.num};`;
	if (isBought && SoulDraws.drawsLeft(account.role.roleinfo.vipLevel, state.today.draws) < 1) return NOTIMES;
	// Checked apart, because the joint `spend` below answers each failure with the code for
	// missing ingots.
	if (usesCharm && heldItems(account, SOUL_CHARM) < 1) return LACKITEM;
	// Price and charm go in one string, so that one refusal covers both and nothing is changed
	// before it.
	if (!spend(account, rewardcost + (usesCharm ? `${ITEM_TYPE.ITEM},${SOUL_CHARM},1;` : ""))) return DIAMONDNOTENOUGH;

	const pools = draw(SoulDraws.getSoulRewardList(quality), luck.roll() < SECOND_POOL_CHANCE ? 2 : 1, luck.roll);
	const rewardstr = rewardString(pools.flatMap(prizesOf));
	grant(account, rewardstr);
	if (isBought) state.today.draws++;
	state.points += int(step.getpoint);
	// `uppro` is a percentage. With 30, a roll of 0.25 rises to `upquality`, while 0.4 falls back
	// to the lowest quality, however high he stood; he never simply stays because the roll failed.
	state.quality = luck.roll() * 100 < int(step.uppro) ? int(step.upquality) : LOWEST_QUALITY;
	const rewardtype = listed(pools.map(({ soultype }) => [soultype]));
	// The standing is read last, so it shows the new quality, points and count of draws.
	return { ...standingOf(account, run), rewardtime: String(clock.now()), rewardcost, rewardtype, rewardstr };
});

/** A token takes the place of the discount that runs. The reward tells its end and its price. */
for (const id of DISCOUNT_TOKENS)
	onUse(id, (account, count) => {
		const run = runOf(account);
		// A second token would only replace the first, so using several at once changes nothing
		// here; nor does a token outside the run or below the level.
		if (typeof run === "number" || count > 1) return "";
		const state = stateOf(account, run);
		state.discount = int(DataManager.getBaseItemInfoById(id)?.value);
		state.discounttime = clock.now() + DISCOUNT_LASTS;
		return [ITEM_TYPE.ITEM, id, state.discounttime, state.discount].join();
	});

// ---- gifts

/** Notes the claim and says what it gives, or refuses with a code. */
type Claim = (account: Account, run: Run, id: number) => string | number;

/**
 * `claimed` must be the list inside the state itself, since the push is the only record of the
 * claim. The rows are built anew for each claim, so a second try finds its row completed.
 */
function claimRow<Row extends { id: string; buttonType: ClaimState }>(
	rows: readonly Row[],
	id: number,
	claimed: number[],
	rewardOf: (row: Row) => string,
): string | number {
	const row = rows.find((one) => same(one.id, id));
	if (row?.buttonType === CELL_BTN_STATE.COMPLETED) return HAVEREWARD;
	// An id without a row ends here too, as undefined is not the reached state.
	if (row?.buttonType !== CELL_BTN_STATE.REACHED) return REFUSED;
	claimed.push(id);
	return rewardOf(row);
}

/**
 * Each claim makes its own checks and writes its own record, but leaves the granting to the
 * caller. A string is the reward, a number the code of a refusal.
 */
const CLAIMS: Record<number, Claim> = {
	[SOUL_CLAIM.POINTS](account, run, id) {
		const rows = SoulRewards.getSoulPointInfo(infoOf(account, run));
		return claimRow(rows, id, stateOf(account, run).today.pointRows, ({ pointreward }) => pointreward);
	},
	[SOUL_CLAIM.EXPEND](account, run, id) {
		const rows = SoulRewards.getSoulCostInfo(infoOf(account, run));
		return claimRow(rows, id, stateOf(account, run).spending, ({ costreward }) => costreward);
	},
	// Here the id is the recharged amount and not a row's id. A tier can be claimed more than
	// once, as long as `canGetNum` is at least 1.
	[SOUL_CLAIM.RECHARGE](account, run, amount) {
		const tier = SoulRewards.getSoulPayInfo(infoOf(account, run)).find((one) => same(one.paynum, amount));
		if (!tier) return REFUSED;
		if (tier.canGetNum < 1) return NOTIMES;
		add(stateOf(account, run).tiers, amount);
		return tier.payreward;
	},
	// The one claim that costs something. The limit is checked before the payment, and the
	// exchange is counted only after it, so a refusal uses up neither goods nor a turn.
	[SOUL_CLAIM.EXCHANGE](account, run, id) {
		const row = DataManager.getBaseSoulExchangeInfoById(id);
		const { exchanges } = stateOf(account, run);
		if (!row) return REFUSED;
		if ((exchanges[id] ?? 0) >= int(row.exchangenum)) return NOTIMES;
		if (!spend(account, row.costitem)) return LACKITEM;
		add(exchanges, id);
		return row.gainreward;
	},
};

/**
 * A type without an entry is refused like any bad claim.
 */
const claim = (account: Account, run: Run, type: number, id: RowId): string | number =>
	CLAIMS[type]?.(account, run, int(id)) ?? REFUSED;

// Gifts still open at the end go through the same claims as during the run, so what was already
// taken is refused. Exchanges are left out, since they would spend the player's goods unasked.
sendWhenOver({
	event: SOUL_GATHERING,
	key: KEY,
	title: STRID.JH_BIAOTI,
	// Gives the state itself when the feature is open to him, and false otherwise.
	join: (account, run) => isOpenTo(account, LEVELLIMIT_TYPE.JUHUN) && stateOf(account, run),
	claims(account, run) {
		const info = infoOf(account, run);
		// These are functions, not results: a gift is noted as claimed only when its function is
		// called. The rows just say what to try, and each claim checks the state again.
		return [
			...SoulRewards.getSoulPointInfo(info).map((row) => () => claim(account, run, SOUL_CLAIM.POINTS, row.id)),
			...SoulRewards.getSoulCostInfo(info).map((row) => () => claim(account, run, SOUL_CLAIM.EXPEND, row.id)),
			...SoulRewards.getSoulPayInfo(info).map((row) => () => claim(account, run, SOUL_CLAIM.RECHARGE, row.paynum)),
		];
	},
});

handle(MSG_ID_JUHUNCTIVITY_REWARD, (account, { activitytype = 0, rewardid = 0 }) => {
	const run = runOf(account);
	if (typeof run === "number") return run;
	const outcome = claim(account, run, activitytype, rewardid);
	if (typeof outcome === "number") return outcome;
	// The claim is already noted when the reward is granted, and the reply is built afterwards, so
	// it shows both.
	grant(account, outcome);
	return claimsOf(account, run);
});
