/** Robbing a rival of a treasure's piece. */
import type { SnatchCard } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE, type OpenInfo } from "#model/function-open-manager";
import { serverNow } from "#model/session";

export const RIVAL_TYPE = { COMPUTER: 0, PLAYER: 1 } as const;
/** In vigor. */
export const ROB_COST = 2;
export const ROBS_IN_A_RUN = 5;
/** The guide that leads to the first rob, and the treasure that comes of it. */
export const SNATCH_GUIDE = "15";
export const FIRST_TREASURE = 40004;

/** What one rob of a run has brought. */
export interface Booty {
	exp: number;
	money: number;
	isUpgrade: number;
	/** 0 for none. */
	treasureChipId: number;
	/** Absent after a defeat. */
	reward?: SnatchCard;
}

/** By the fight, or on the card. */
export const hasFound = ({ treasureChipId, reward }: Booty, wanted: number): boolean =>
	treasureChipId !== 0 || reward?.id === wanted;

const CHANCES = [
	[1000, "DGL"],
	[1500, "JDGL"],
	[4000, "YBGL"],
	[5000, "JGGL"],
] as const;
export const chanceText = (pro: number): string => STRID[CHANCES.find(([most]) => pro <= most)?.[1] ?? "GGL"];

/** Milliseconds; 0 without a truce. */
export const truceLeft = (): number => Math.max(0, DataManager.roleBaseInfo.Freefighttime - serverNow());

/** Five robs in a row come with the level, or sooner with a VIP level. */
export function robFiveInfo(): OpenInfo {
	const byLevel = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TREASURE_LUEDUO_5);
	const byVip = int(DataManager.getBaseVipLimitInfoById(DataManager.roleBaseInfo.vipLevel)?.duobaowu) > 0;
	return byVip ? { ...byLevel, isOpen: true, isShow: true } : byLevel;
}
