/** What waits for a player in the reward centre, and the one-time rewards of arena, tower and guild. */
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import type { WaitingReward } from "#cfg/messages.gen";
import { accessor, type ConfigRow, entries, int } from "#cfg/table";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { GUILD_UNIFORM, MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import { getThingsByStr } from "#model/items";
import { contentsOf, OWN_WORDS } from "#model/rewards/waiting-rewards";
import { ShopManager } from "#model/shops/shop-manager";
import {
	MSG_ID_GET_ACHIEVEMENT_REWARDS,
	MSG_ID_GET_ACHIEVEMENT_REWARDS_LIST,
	MSG_ID_GET_REWARDS,
	MSG_ID_REWARDS_LIST,
	MSG_RESULT_ACHIEVEMENT,
} from "#msg/rewards";
import {
	type Account,
	beforeRecord,
	complete,
	everyDay,
	fill,
	newId,
	type PlayerRecord,
	withPlayer,
} from "../accounts";
import { type Event, lastRunOf, type Run, running } from "../calendar";
import { clock, DAY, HOUR } from "../clock";
import { type Good, goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { ageOf } from "./activity-claims";

declare module "../accounts" {
	interface Account {
		rewards: Letter[];
	}
}

/** Here `time` is when it was sent. */
interface Letter extends WaitingReward {
	/** How many days' letters it stands for, if more than one. */
	days?: number;
}

const PERSONAL = 2;
const DAILY_TRIBUTE = 1;

const WELCOME = {
	type: OWN_WORDS,
	title: "A gift from the court",
	des: "Every great house began small. May this help yours.",
	info: "7,0,200;6,0,20000;4,70003,1;",
};

/** Lays a reward into a player's reward centre. */
export function sendReward(account: Account, reward: Omit<Letter, "id">): void {
	account.rewards.push({ type: PERSONAL, time: clock.now(), ...reward, id: int(newId(account)) });
}

/** Sends what the player had earned and not claimed when its time was over. `rewards`: reward strings. */
export function sendUnclaimed(account: Account, title: string, rewards: readonly string[], time = clock.now()): void {
	const info = rewardString(rewards.flatMap(goodsOf));
	const des = "You had earned this, and not claimed it in time.";
	if (info) sendReward(account, { type: OWN_WORDS, title, des, info, time });
}

/** All claims of a player, open or not. Each notes itself and says what it gives, or refuses with a code. */
type Claims = (account: Account, run: Run) => readonly (() => string | number)[];

interface Ending {
	event: Event;
	/** Under which `stateOfRun` keeps what the player has done in it. */
	key: string;
	title: string;
	/** Days for which claims are still taken after the end. */
	grace?: number;
	/** Notes that he is here. Whoever plays meanwhile takes part, whether he looks at the event or not. */
	join(account: Account, run: Run): unknown;
	claims: Claims;
	/** Those that end with the run's day. */
	claimsOfDay?: Claims;
}

/** When an event is over, or one of its days, what the player had earned in it and not claimed is sent. */
export function sendWhenOver({ event, key, title, grace = 0, join, claims, claimsOfDay = () => [] }: Ending): void {
	beforeRecord((account) => {
		const run = running(event, account);
		if (run) join(account, run);
	});
	everyDay((account) => {
		const run = lastRunOf(account, key, event);
		if (!run) return;
		const isOver = clock.now() >= run.end + grace * DAY;
		const days = Array.from({ length: Math.min(run.day - 1, event.days) }, (_, i) => ({ ...run, day: i + 1 }));
		const left = [...days.flatMap((day) => claimsOfDay(account, day)), ...(isOver ? claims(account, run) : [])];
		sendUnclaimed(account, title, left.flatMap(claimedAll), Math.min(run.end, clock.midnight() - DAY));
	});
}

/** What a claim gives until it is refused. */
function claimedAll(claim: () => string | number): string[] {
	const reward = claim();
	return typeof reward === "string" ? [reward, ...claimedAll(claim)] : [];
}

/** `times`: how many such letters it stands for. */
function goodsIn(letter: WaitingReward, times = 1): Good[] {
	const { rewards, multiple } = contentsOf(letter);
	return goodsOf(rewardString(goodsOf(rewards), multiple * times));
}

/**
 * Sends what a row of `gamereward` gives each day. Who stays away, or claims nothing, finds one letter that pays for all
 * the days.
 */
export function sendDaily(account: Account, rewardid: number, value: number, days = 1): void {
	const letter = { rewardid, adddes: String(value) };
	const { title } = contentsOf(letter);
	const waiting = account.rewards.filter((one) => contentsOf(one).title === title);
	const all = waiting.reduce((sum, one) => sum + (one.days ?? 1), days);
	if (all === 1) return sendReward(account, letter);
	const goods = [...waiting.flatMap((one) => goodsIn(one)), ...goodsIn(letter, days)];
	account.rewards = account.rewards.filter((one) => !waiting.includes(one));
	sendReward(account, { type: OWN_WORDS, title, des: `For ${all} days.`, info: rewardString(goods), days: all });
}

complete((account) => {
	if (account.rewards) return;
	account.rewards = [];
	sendReward(account, WELCOME);
});
fill((account) => {
	sendReward(account, { rewardid: 3, adddes: "80003,3", time: clock.now() - 5 * HOUR });
	sendReward(account, { rewardid: 2, adddes: "12,5", time: clock.now() - 2 * DAY });
});
everyDay((account, days) => {
	sendDaily(account, DAILY_TRIBUTE, ageOf(account).openday, days);
});

handle(MSG_ID_REWARDS_LIST, ({ rewards }) => {
	const aged = rewards.map((reward) => ({ ...reward, time: clock.now() - (reward.time ?? 0) }));
	return {
		serverreward: aged.filter(({ type }) => type === OWN_WORDS),
		personreward: aged.filter(({ type }) => type !== OWN_WORDS),
	};
});

handle(MSG_ID_GET_REWARDS, (account, { type, id }) => {
	const reward = account.rewards.find((one) => one.type === type && one.id === id);
	if (!reward) return REFUSED;
	account.rewards = account.rewards.filter((one) => one !== reward);
	grant(account, rewardString(goodsIn(reward)));
	return {};
});

// ---- one-time rewards

const claimedOf = (account: Account, type: number): string =>
	withPlayer(account, () => DataManager.roleBaseInfo.getShopRewardsGetInfo(type));

const guildHasLevel = ({ guidinfo }: PlayerRecord, limit: number): boolean => (guidinfo?.Level ?? 0) >= limit;

/** By kind of reward. */
const THRESHOLDS: Record<number, (record: PlayerRecord, limit: number) => boolean> = {
	[REWARD_TYPE.ARENA_REWARD]: ({ roleinfo: { arenaRank } }, limit) => arenaRank > 0 && arenaRank <= limit,
	[REWARD_TYPE.TOWER_REWARD]: ({ roletower }, limit) => roletower.maxStar >= limit,
	[REWARD_TYPE.ARMYGROUP_REWARD]: guildHasLevel,
	[GUILD_UNIFORM]: guildHasLevel,
};

const isReached = ({ type, limit }: ConfigRow<"achieve_reward">, record: PlayerRecord): boolean =>
	int(limit) === 0 || (THRESHOLDS[int(type)]?.(record, int(limit)) ?? false);

const LACKS: Partial<Record<number, number>> = {
	[ITEM_TYPE.YUANBAO]: MSG_RESULT_ACHIEVEMENT.NO_INGOTS,
	[ITEM_TYPE.PRESTIGE]: MSG_RESULT_ACHIEVEMENT.NO_PRESTIGE,
	[ITEM_TYPE.LEGION_PRESTIGE]: MSG_RESULT_ACHIEVEMENT.NO_CONTRIBUTION,
	[ITEM_TYPE.FAME]: MSG_RESULT_ACHIEVEMENT.NO_FAME,
};

/** The code of the first currency that falls short. */
function lackOf(account: Account, price: string): number {
	const short = withPlayer(account, () => getThingsByStr(price).find(({ type, id, num }) => heldOf(type, id) < num));
	return (short && LACKS[short.type]) ?? REFUSED;
}

const lacksGuild = ({ role }: Account, type: number): boolean => THRESHOLDS[type] === guildHasLevel && !role.guidinfo;

handle(MSG_ID_GET_ACHIEVEMENT_REWARDS_LIST, (account, { rewardtype = 0 }) =>
	lacksGuild(account, rewardtype) ? MSG_RESULT_ARMYGROUP.NO_GUILD : { rewardstr: claimedOf(account, rewardtype) },
);

handle(MSG_ID_GET_ACHIEVEMENT_REWARDS, (account, { rewardtype = 0, rewardid = 0 }) => {
	const { roleinfo } = account.role;
	const row = accessor("achieve_reward")(rewardid);
	if (!row || int(row.type) !== rewardtype) return REFUSED;
	if (claimedOf(account, rewardtype).split(",").includes(String(rewardid))) return REFUSED;
	if (withPlayer(account, () => ShopManager.isNeedless(row.rewardinfo))) return REFUSED;
	if (lacksGuild(account, rewardtype)) return MSG_RESULT_ARMYGROUP.NO_GUILD;
	if (!isReached(row, account.role)) return REFUSED;
	if (!spend(account, row.price)) return lackOf(account, row.price);
	grant(account, row.rewardinfo);
	roleinfo.achievereward = [...entries(roleinfo.achievereward), `${rewardtype},${rewardid}`].join(";");
	return {};
});
