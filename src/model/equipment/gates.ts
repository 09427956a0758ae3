/** Whether a piece can grow in a way, and what the player reads when it can't. */
import { makeStr, STRID } from "#cfg/texts";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { GROWTH, type Growth } from "./equip-manager";
import { hasGold, isFullyGilded } from "./gilding";
import { isFullyRefined } from "./refining";
import { MAX_STARS } from "./stars";
import { strengthenCap } from "./strengthening";

/** `label` stands under a button, `tip` answers a tap on it. */
export interface Gate {
	label: string;
	tip: string;
}

export function locked(feature: number): Gate | null {
	const { isOpen, openLevel, desc } = FunctionOpenManager.getFunctionOpenInfo(feature);
	return isOpen ? null : { label: makeStr(STRID.NJHKF, openLevel), tip: desc };
}
export const atTop = (isThere: boolean, tip: string): Gate | null => (isThere ? { label: STRID.ZGJ, tip } : null);
export const saying = (words: string): Gate => ({ label: words, tip: words });

/** What the gold tab asks for, before there is anything to be seen on it. */
export function goldTabGate(piece: RoleEquip): Gate | null {
	if (!hasGold(piece)) return saying(STRID.PJBZ);
	return isFullyRefined(piece) ? null : saying(makeStr(STRID.ZBQHNJKQ, piece.getMaxRefineLevel()));
}

const GATES: Record<Growth, (piece: RoleEquip) => Gate | null> = {
	[GROWTH.INTENSIFY]: (piece) =>
		locked(LEVELLIMIT_TYPE.EQUI_QIANGHUA) ?? atTop(piece.equipStrengthLevel >= strengthenCap(piece), STRID.QHYDSX),
	[GROWTH.REFINE]: (piece) => locked(LEVELLIMIT_TYPE.EQUI_JINGLIAN) ?? atTop(isFullyRefined(piece), STRID.SZJLYD),
	[GROWTH.STAR]: (piece) => locked(LEVELLIMIT_TYPE.TANKAWAKEN) ?? atTop(piece.stars >= MAX_STARS, STRID.FMDJYD),
	[GROWTH.GOLD]: (piece) => goldTabGate(piece) ?? atTop(isFullyGilded(piece), makeStr(STRID.YDSX, STRID.LJJ)),
};

/** Null when the way is open. Stars are asked about only for pieces that have them. */
export const growthGate = (piece: RoleEquip, growth: Growth): Gate | null => GATES[growth](piece);
