import { markers } from "#cfg/switches";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";

const post = (name: string, salary: number, ...values: number[]) => ({
	name,
	salary,
	Proper: values.map((value, i) => ({ name: ["Attack", "Life", "Defence"][i], value })),
});

/** A result record with the fields of every battle type. */
// biome-ignore format: those of one type stand together
const ANY_RESULT = {
	reward: "6,0,24000;26,0,860;4,70018,5;4,70013,2;2,110031,1;4,70214,1;",
	coin: 12_000, prestige: 40, olderRank: 1280, rank: 964,
	money: 8600, exp: 320, treasureChipId: 400011, aegis: 25,
	rewardtype: 4, rewardid: 70018, rewardnum: 60,
	walmartType: 4, walmartNum: 480, moneyType: 1, moneyNum: 9000,
	passCondition: "win within five rounds", defeatCondition: "The fight was to be won within five rounds.",
	totalInjure: 1_284_300, exploit: 128, zhangong: 64,
	allHurt: 742_900, Contribution: 110, exContribution: 20, killContirbution: 300,
	occupyCoin: 5000, occupyReward: "4,70018,3", robCoin: 1200, robReward: "4,70013,2",
	damage: 2_460_000, rewardcoin: 24_600, isKill: 1,
	beforeInfo: post("Colonel", 200, 120, 1200), afterInfo: post("General of the Van", 350, 200, 2000, 80),
	multiple: 2, percent: 64,
};

export const ended = (type: number, result: number) => (): [] => {
	DataManager.battleType = type;
	DataManager.battleInfo = { ...ANY_RESULT, result };
	// The advice after a first defeat would hide the screen.
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 1;
	return [];
};

/** "ARENA" and "ARENA-lost", and so on. */
export const ALL_ENDINGS = Object.fromEntries(
	Object.entries(BATTLE_TYPE).flatMap(([name, type]) => [
		[name, ended(type, BATTLE_RESULT.WON)],
		[`${name}-lost`, ended(type, BATTLE_RESULT.LOST)],
	]),
);
