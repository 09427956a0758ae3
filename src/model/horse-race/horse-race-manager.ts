/** The rules of the horse race: the stable, the lanes and their places, titles, ranks and recharge tiers. */
import type { response5102, response5104 } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, entries, int, num, same } from "#cfg/table";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { inClaimOrder } from "#model/festival/records";
import { getInfoListByStr, getItemListByStr, type ItemRecord } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { CHOOSE_TYPE, horseRace, PLACES, POINTS, RANK_REWARD, type RaceInfo, raceInfo } from "./record";

/**
 * The row's own columns stay the plain table values; the four added numbers include the stable's
 * bonuses.
 */
export type Horse = ConfigRow<"race_stable"> & Record<"allSpeed" | "allEnergy" | "allLuck" | "allPoint", number>;
/**
 * `rechargeNum` is the player's total so far, the same in every tier, and not the tier's
 * threshold, which is `money`.
 */
export type PayTier = ConfigRow<"race_totalpay"> & { rechargeNum: number; buttonType: ClaimState };

export interface RacePlayer {
	serverName: string;
	playerName: string;
	headIcon: string;
	headQuality: number;
}

export interface RacePlace extends Pick<RacePlayer, "serverName" | "playerName"> {
	rank: number;
	/** From 1; the player runs in the first. */
	lane: number;
	raceTime: string;
	isMyself: boolean;
}

export interface RaceResult {
	/** The winner first. */
	playerList: RacePlace[];
	rewardsList: ItemRecord[];
	isDouble: boolean;
}

/** Tells a server's name. The list of servers is the login's. */
type ServerNames = (serverId: string) => string;

/** Bonuses count in ten-thousandths. */
const WHOLE = 10_000;
/** The share of the player's time that lies between two places, in the same unit. */
const GAP = 1000;
/**
 * Keyed by the horse's `quality`. A horse of another quality finds no entry and runs with its
 * plain values.
 */
const BONUS_OF: Record<string, "purpleAdd" | "orangeAdd" | "redAdd"> = { 4: "purpleAdd", 5: "orangeAdd", 6: "redAdd" };

/** An end below 0 is none. */
const isWithin = (value: number, from: string, to: string): boolean =>
	value >= int(from) && (value <= int(to) || int(to) < 0);
const portraitOf = (kind: string | number): string => {
	const hero = DataManager.getBaseTankInfoById(kind);
	return hero ? getIconPath(hero.TankHeadportrait) : "";
};
export const hasScoreReward = ({ scorereward }: ConfigRow<"race_rankreward">): boolean =>
	!["", "0"].includes(scorereward);

export const HorseRaceManager = {
	// ---- the stable

	getStableAddInfo(stable: response5102 | null = raceInfo()) {
		// An absent or empty bonus becomes an empty list. The position in the list is the
		// attribute: speed, energy, luck, point, as `getMyStableList` reads them.
		const split = (bonus: string | undefined): string[] => (bonus ? bonus.split(";") : []);
		return {
			purpleAdd: split(stable?.stablepurple),
			orangeAdd: split(stable?.stableorange),
			redAdd: split(stable?.stablered),
		};
	},

	/** Every horse, owned or not. */
	getMyStableList(stable: response5102 | null = raceInfo()): Horse[] {
		const bonuses = HorseRaceManager.getStableAddInfo(stable);
		return DataManager.getBaseRaceStableInfoById.all().map((row) => {
			const colour = BONUS_OF[row.quality];
			// A base of 200 with a bonus of 1500 gives 200 × 11500 / 10000 = 230. A missing bonus
			// counts as 0, and the result is not rounded: 205 would give 235.75.
			const raised = (base: string, at: number): number =>
				(int(base) * (WHOLE + (int(colour && bonuses[colour][at]) || 0))) / WHOLE;
			return {
				...row,
				allSpeed: raised(row.speed, 0),
				allEnergy: raised(row.energy, 1),
				allLuck: raised(row.luck, 2),
				allPoint: raised(row.point, 3),
			};
		});
	},

	// Counts items, not kinds: two of the same horse add 2.
	getMyHorseNum: (): number =>
		DataManager.getBaseRaceStableInfoById.all().reduce((sum, row) => sum + heldItems(row.horseid), 0),

	/** `type`: a value of `CHOOSE_TYPE`. For a change the horse at the start comes first. */
	getChooseHorseList(type: number): Horse[] {
		// Gives 1 only to the chosen horse, and only for a change. Otherwise all compare equal,
		// and the stable sort leaves them in table order.
		const isFirst = ({ horseid }: Horse): number =>
			Number(type === CHOOSE_TYPE.CHANGE && same(horseid, horseRace().horseId));
		return HorseRaceManager.getMyStableList()
			.filter(({ horseid }) => heldItems(horseid) > 0)
			.sort((one, other) => isFirst(other) - isFirst(one));
	},

	// ---- finds

	getFindHorsePreviewList: (): ItemRecord[] => getItemListByStr(DataManager.getBaseRaceFindPreviewInfoById(1)?.zhanshi),

	findsAllowed: (vipLevel: number): number =>
		VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.HORSERACE_FINDCOUNT) ?? 0,

	// Prices the next find: after 2 used ones it asks for the price of the third.
	findPrice: (used: number): number => PropsManager.getPropPrice(VIPLIMIT_TYPE.HORSERACE_FINDCOUNT, used + 1),

	// ---- races

	betPrice: (places: readonly number[]): number =>
		places.reduce((sum, place) => sum + int(DataManager.getBaseRaceCostInfoById(place)?.choosecost), 0),

	/** By lane: the player, then the rivals. */
	getRacePlayerList(nameOf: ServerNames): RacePlayer[] {
		const player = DataManager.roleBaseInfo;
		// Each rival is told as server, name, hero kind and quality, in this order.
		const rivals = getInfoListByStr(horseRace().replies[5103]?.enemystr).map(
			([server = "", playerName = "", kind = "", quality]) => ({
				serverName: nameOf(server),
				playerName,
				headIcon: portraitOf(kind),
				headQuality: int(quality) || 0,
			}),
		);
		const own = {
			serverName: nameOf(DataManager.serverId),
			playerName: player.rolename,
			headIcon: portraitOf(player.getMainTank()?.tankID ?? 0),
			headQuality: player.quality,
		};
		// The player must stay first: `getHorseRaceResultInfo` looks up a lane's runner at `lane -
		// 1` and gives the player lane 1.
		return [own, ...rivals];
	},

	/** The server tells the player's place and time alone: the rivals get the others by chance. */
	getHorseRaceResultInfo(info: response5104, players: readonly RacePlayer[]): RaceResult {
		// A rank that is not among the places counts as the last one, 4.
		const own = PLACES.find((place) => place === info.racerank) ?? PLACES.length;
		// The rivals' lanes, 2 to 4. Each is taken out as it is drawn, so no two rivals share one.
		// The draw is new on every call, so keep one result for as long as the same race is shown.
		const lanes: number[] = PLACES.slice(1);
		const playerList = PLACES.map((rank): RacePlace => {
			// For the player's own rank nothing is drawn, and the default puts him in lane 1.
			const [lane = 1] = rank === own ? [] : lanes.splice(Math.floor(Math.random() * lanes.length), 1);
			const { serverName = "", playerName = "" } = players[lane - 1] ?? {};
			// The random part stays below `GAP`, so neighbouring places cannot swap their order.
			// If the player is second with 60.00, the winner's share lies 1000 to 1999 below the
			// whole, giving 48.01 to 54.00; the third gets 66.00 to 71.99. For the player himself
			// both terms are 0, which keeps his time as told.
			const apart = (rank - own) * GAP + Math.sign(rank - own) * Math.floor(Math.random() * GAP);
			const raceTime = (((num(info.racetime) || 0) * (WHOLE + apart)) / WHOLE).toFixed(2);
			return { rank, lane, serverName, playerName, raceTime, isMyself: rank === own };
		});
		return { playerList, rewardsList: getItemListByStr(info.racereward), isDouble: info.isdouble === POINTS.DOUBLED };
	},

	// ---- titles and ranks

	getRankInfoByScore: (score: number): ConfigRow<"race_reward"> | undefined =>
		DataManager.getBaseRaceRewardInfoById.all().find(({ pointmin, pointmax }) => isWithin(score, pointmin, pointmax)),

	bandOf: (rank: number): ConfigRow<"race_rankreward"> | undefined =>
		DataManager.getBaseRaceRankRewardInfoById
			.all()
			.find(({ startrank, endrank }) => isWithin(rank, startrank, endrank)),

	// The basic rewards depend on the rank alone. `isSpecialEnable` only compares the score with
	// the band's, so it can be true while `specialRewardsArr` is empty; look at both.
	getHorseRaceRankRewardsByRankAndScore(rank: number, score: number) {
		const band = HorseRaceManager.bandOf(rank);
		return {
			basicRewardsArr: getItemListByStr(band?.reward),
			specialRewardsArr: band && hasScoreReward(band) ? getItemListByStr(band.scorereward) : [],
			isSpecialEnable: band !== undefined && score >= int(band.score),
		};
	},

	/** The last rank that has a special reward, and the points that it takes. */
	getRankAndScoreOfHaveScoreRewards(): { rank: number; score: number } {
		const bands = DataManager.getBaseRaceRankRewardInfoById.all();
		// Relies on the bands with a special reward standing together at the start of the table,
		// since the search stops at the first without one. If the bands end at 3, 10 and 50 and
		// the third is the first plain one, the rank is 10. If the very first is plain, or the
		// table is empty, both numbers are 0.
		const plain = bands.findIndex((band) => !hasScoreReward(band));
		const last = plain < 0 ? bands.at(-1) : bands[plain - 1];
		return { rank: int(last?.endrank ?? 0), score: int(last?.score ?? 0) };
	},

	canClaimRankReward(): boolean {
		// Stays undefined until a reply to 5107 is recorded, and until then there is nothing to
		// claim.
		const own = horseRace().replies[5107];
		return own !== undefined && own.rank > 0 && own.isreceive === RANK_REWARD.WAITS;
	},

	// ---- recharges

	getHorseRaceTotalPayList(info: Pick<RaceInfo, "totalpay" | "totalreward"> | null = raceInfo()): PayTier[] {
		const { totalpay: rechargeNum = 0, totalreward } = info ?? {};
		const tiers = DataManager.getBaseRaceTotalPayInfoById.all().map((row) => ({
			...row,
			rechargeNum,
			buttonType: claimState(rechargeNum >= int(row.money), entries(totalreward, ",").includes(row.money)),
		}));
		return inClaimOrder(
			tiers,
			({ buttonType }) => buttonType,
			({ money }) => int(money),
		);
	},

	isHaveRewardsForHorseRaceTotalPay: (): boolean =>
		HorseRaceManager.getHorseRaceTotalPayList().some(({ buttonType }) => buttonType === CELL_BTN_STATE.REACHED),
};
