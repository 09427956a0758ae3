/** What there is to take every day: the sign-in, the meals, the fortune bowl, the month cards. */
import { switches } from "#cfg/switches";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Lists } from "#model/lists";
import { PropsManager } from "#model/mall/props-manager";
import { type ClaimState, claimState } from "#model/rewards/claim-state";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { activityData, GIFT_STATE } from "./activity-data";
import { ActivityType } from "./activity-type";

export const MONTH = 30;

// ---- the sign-in

export interface SignInDay {
	/** 1 to 30. */
	day: number;
	reward: string;
	/** From this VIP level on the reward counts double; 0: never. */
	doubleFrom: number;
	isToday: boolean;
	state: ClaimState;
}

/** The month in which the sign-in stands. The second one comes round for ever. */
export function readListQianDao(thirtyday: string): SignInDay[] {
	const [count = 0, taken] = thirtyday.split(",").map((field) => int(field) || 0);
	const today = ((count - 1) % MONTH) + 1;
	return DataManager.getBasezeph_activity_thirtydayById
		.all()
		.filter(({ id }) => int(id) > MONTH === count > MONTH)
		.map(({ tianshu, jiangliwupin, vipshuangbei }) => {
			const day = ((int(tianshu) - 1) % MONTH) + 1;
			const isToday = day === today;
			const state = claimState(isToday && taken === 0, day < today || (isToday && taken === 1));
			return { day, reward: jiangliwupin, doubleFrom: int(vipshuangbei) || 0, isToday, state };
		});
}

export const signInFactor = ({ doubleFrom }: SignInDay, vipLevel: number): number =>
	doubleFrom > 0 && vipLevel >= doubleFrom ? 2 : 1;

export const isSignInWaiting = (): boolean => activityData().thirtyday.split(",")[1] === "0";

/** Also before the recharge that earns it. */
export function isLuxuryWaiting(): boolean {
	const { isOpen, deluxestate } = activityData();
	const isOffered = Boolean(isOpen[ActivityType.ACTIVITY_HAOHUAQIANDAO]) && !switches.IF_CLOSE_PAY;
	return isOffered && deluxestate !== GIFT_STATE.CLAIMED;
}

// ---- meals

export type Meal = ConfigRow<"zeph_activity_energy">;

export const mealAt = (hour: number): Meal | undefined =>
	DataManager.getBaseDrawTiLiInfoById
		.all()
		.findLast(({ qishishijian, jieshushijian }) => int(qishishijian) <= hour && hour < int(jieshushijian));

export const mealState = (meal: Meal, { nowhour, energystr } = activityData()): ClaimState =>
	claimState(mealAt(nowhour) === meal, Lists.isValueInStr(energystr, meal.id));

// ---- the fortune bowl

export interface BowlBox {
	id: number;
	points: number;
	reward: string;
	state: ClaimState;
}

export const bowlBoxes = (data: { jubaoPoint: number; jubaoReward: string } = activityData()): BowlBox[] =>
	DataManager.getBaseZhaoCaiInfoById.all().map(({ id, kaishidengji, jiangliyi }) => ({
		id: int(id),
		points: int(kaishidengji),
		reward: jiangliyi,
		state: claimState(data.jubaoPoint >= int(kaishidengji), Lists.isValueInStr(data.jubaoReward, id)),
	}));

/** Ingots for the next draw, after so many today. */
export const bowlPrice = (draws: number): number =>
	draws === 0 ? 0 : PropsManager.getPropPrice(VIPLIMIT_TYPE.ZHAOCAI, draws + 1);

// ---- month cards

/** "30:5:0" is on its fifth day, whose ingots wait; "30:5:1" has given them. Null for a card that the player does not have. */
export function monthCardOf(card: string): { day: number; daysLeft: number; isClaimed: boolean } | null {
	const [, count, today = ""] = card.split(":");
	const [day, isClaimed] = [int(count), today !== "0"];
	return today === "" ? null : { day, daysLeft: MONTH - day + Number(!isClaimed), isClaimed };
}
