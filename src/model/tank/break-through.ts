/** What raising a hero's break-through level takes. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import { getItemListByStr, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TANKQUALITY_ID } from "./kinds";
import { TankLookups } from "./lookups";

export interface BreakMaterialInfo {
	/** Null when the step takes none. */
	breakStone: ItemRecord[] | null;
	/** Spare heroes of the kind. */
	tankMaterial: number;
	needLevel: number;
	costGold: number;
}

/** What keeps a hero from breaking through. `step`: there is none for him, or none any more. */
export type BreakHindrance = { lack: "step" | "level" | "copies" | "coin" } | { lack: "stone"; stone: ItemRecord };

export const BREAK_STONE = 70018;

/** By quality. */
export const TANKBREAK_MAXLEVEL: Readonly<Record<number, number>> = {
	[TANKQUALITY_ID.WHITE]: 0,
	[TANKQUALITY_ID.GREEN]: 5,
	[TANKQUALITY_ID.BLUE]: 8,
	[TANKQUALITY_ID.PURPLE]: 12,
	[TANKQUALITY_ID.ORANGE]: 16,
	[TANKQUALITY_ID.RED]: 16,
};

/** The lead has steps of its own; they come first in the table. */
const stepOf = (breakLevel: RowId, quality: RowId, camp: RowId, isLead: boolean): ConfigRow<"TankUpstar"> | null =>
	session.getBaseTankUpstarById
		.all()
		.find(
			(step) =>
				int(step.Lv) === int(breakLevel) &&
				(isLead || (int(step.type) === int(quality) && int(step.camp) === int(camp))),
		) ?? null;

/** What the hero's next break-through takes. */
export const nextBreak = (hero: RoleTank): BreakMaterialInfo => {
	const { TankQuality = "", Camp = "" } = hero.getBaseInfo() ?? {};
	return TankBreakThrough.getBreakMaterialInfoByBreakLevel(hero.tankBreakthrough, TankQuality, Camp, hero.isLead());
};

/** The others of his kind whom all his further break-throughs take. */
export function copiesToBreak(hero: RoleTank): number {
	if (hero.isLead()) return 0;
	const { TankQuality = 0, Camp = 0 } = hero.getBaseInfo() ?? {};
	return session.getBaseTankUpstarById
		.all()
		.filter(({ type, camp, Lv }) => type === TankQuality && camp === Camp && int(Lv) >= hero.tankBreakthrough)
		.reduce((copies, { Tank }) => copies + int(Tank), 0);
}

/** Null when he may break through. Of several the weightiest is told; the coins come last. */
export function hindranceOf(hero: RoleTank): BreakHindrance | null {
	const { roleBaseInfo } = session;
	if (TankBreakThrough.isFullyBrokenThrough(hero)) return { lack: "step" };
	const { needLevel, tankMaterial, breakStone, costGold } = nextBreak(hero);
	if (hero.tankLevel < needLevel) return { lack: "level" };
	if (TankLookups.getTankMaterialNum(hero.id) < tankMaterial) return { lack: "copies" };
	const stone = breakStone?.findLast(({ id, num = 0 }) => roleBaseInfo.getItemNumByItemId(id) < num);
	if (stone) return { lack: "stone", stone };
	return roleBaseInfo.coin < costGold ? { lack: "coin" } : null;
}

export const TankBreakThrough = {
	/** Gold heroes have no steps: they count as at their highest level. */
	getTankBreakMaxLevel: (quality: RowId, isLead: boolean): number =>
		TANKBREAK_MAXLEVEL[isLead ? TANKQUALITY_ID.RED : int(quality)] ?? 0,

	/** Experience heroes have a quality but no steps: their break-through would be free. */
	isFullyBrokenThrough(hero: RoleTank): boolean {
		const { TankQuality = 0, Camp = 0 } = hero.getBaseInfo() ?? {};
		const [level, isLead] = [hero.tankBreakthrough, hero.isLead()];
		return (
			level >= TankBreakThrough.getTankBreakMaxLevel(TankQuality, isLead) || !stepOf(level, TankQuality, Camp, isLead)
		);
	},

	/** For the step that leaves this break-through level. */
	getBreakMaterialInfoByBreakLevel(breakLevel: RowId, quality: RowId, camp: RowId, isLead: boolean): BreakMaterialInfo {
		const step = stepOf(breakLevel, quality, camp, isLead);
		if (!step) return { breakStone: null, tankMaterial: 0, needLevel: 0, costGold: 0 };
		const stones = isLead ? step.Zms : step.Ms;
		const reward = entries(stones).map((stone) => `${ITEM_TYPE.ITEM},${stone};`);
		return {
			breakStone: stones === "0" ? null : getItemListByStr(reward.join("")),
			tankMaterial: isLead ? 0 : int(step.Tank),
			needLevel: int(step.Nlv),
			costGold: int(step.Money),
		};
	},
};
