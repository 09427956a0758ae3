/** A hero's four masters: bonuses for the level that all its worn pieces of a kind have reached. */
import { type ConfigRow, int } from "#cfg/table";
import type { TextId } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { factsOf, type Piece } from "./gear";

export interface Master {
	kind: "equipment" | "treasure";
	growth: "strengthen" | "refine";
	feature?: number;
	/** Of a piece. */
	highestLevel(): number;
	/** `none` stands for the effects before the first level, `highest` for those after the last; `reached` floats. */
	texts: Record<"tip" | "progress" | "level" | "none" | "highest" | "reached", TextId>;
}

export const MASTERS = {
	zbqianghua: {
		kind: "equipment",
		growth: "strengthen",
		highestLevel: () => DataManager.getMaxEquipUpgradeLevel(),
		texts: { tip: "DJSZQH", progress: "QHJD", level: "SZQHNJ", none: "SJSZMQ", highest: "SZQHZG", reached: "SZQHDS" },
	},
	zbjinglian: {
		kind: "equipment",
		growth: "refine",
		feature: LEVELLIMIT_TYPE.EQUI_JINGLIAN,
		highestLevel: () => DataManager.getMaxEquipRefineLevel(),
		texts: { tip: "DJSZJL", progress: "JLJD", level: "SZJLNJ", none: "SJSZMJ", highest: "SZJLZG", reached: "SZJLDS" },
	},
	bwqianghua: {
		kind: "treasure",
		growth: "strengthen",
		feature: LEVELLIMIT_TYPE.TREASURE_QIANGHUA,
		highestLevel: () => DataManager.getMaxTreasureUpgradeLevel(),
		texts: { tip: "DJBWQH", progress: "QHJD", level: "BWQHNJ", none: "LJBWWJ", highest: "BWQHYD", reached: "BWQHDS" },
	},
	bwjinglian: {
		kind: "treasure",
		growth: "refine",
		feature: LEVELLIMIT_TYPE.TREASURE_JINLIAN,
		highestLevel: () => DataManager.getMaxTreasureRefineLevel(),
		texts: { tip: "DJBWJL", progress: "JLJD", level: "BWJLNJ", none: "LJBWYJ", highest: "BWJLYZ", reached: "BWJLDS" },
	},
} as const satisfies Record<string, Master>;

type MasterLevel = ConfigRow<"strengthreward">;

/** The level reached and the next one; null while the hero lacks a piece of the kind. */
export function levelsOf(hero: RoleTank, { kind, growth }: Master): [MasterLevel | null, MasterLevel | null] | null {
	const info = kind === "equipment" ? hero.getEquipMasterInfo() : hero.getTreasureMasterInfo();
	if (!info) return null;
	return growth === "refine"
		? [info.curRefineMaster, info.nextRefineMaster]
		: [info.curUpgradeMaster, info.nextUpgradeMaster];
}

export const masterLevel = (hero: RoleTank, master: Master): number => int(levelsOf(hero, master)?.[0]?.slevel ?? 0);

export const isMasterOpen = (hero: RoleTank, master: Master): boolean =>
	levelsOf(hero, master) !== null && (!master.feature || isOpen(master.feature));

/** The level of a piece that counts for this master. */
export const pieceLevel = (piece: Piece, { growth }: Master): number =>
	factsOf(piece)[growth === "refine" ? "refine" : "level"];
