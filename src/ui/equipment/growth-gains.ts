/** How a piece's new level is told: lines float to the tab's labels, and those count up. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { RoleEquip } from "#model/record/role-equip";
import type { GearMasterInfo } from "#model/tank/gear";
import { type GainLine, masterBlock } from "#utils/gains";
import type { GrowthTab } from "./growth-tab";

const MASTERS = [
	["curUpgradeMaster", STRID.SZQHNJ],
	["curRefineMaster", STRID.SZJLNJ],
] as const;

/** How things stood before a request. */
export interface Standing {
	/** A copy: the record's own piece changes with the refresh. */
	piece: RoleEquip;
	masters: GearMasterInfo | null;
	fight: number;
}

export const standingOf = (piece: RoleEquip): Standing => ({
	piece: Object.assign(new RoleEquip(), piece),
	masters: piece.getMasterInfo(),
	fight: DataManager.roleBaseInfo.fight,
});

/** The masters that the wearer's four pieces have just reached together, with what they give. */
const masterLines = (before: GearMasterInfo | null, after: GearMasterInfo | null): GainLine[] =>
	MASTERS.flatMap(([which, text]) => {
		const master = after?.[which];
		if (!master || int(master.slevel) <= int(before?.[which]?.slevel ?? 0)) return [];
		return masterBlock(makeStr(text, master.slevel), master.effect);
	});

/** The tab has been drawn anew: its labels begin to count, and these are the lines that go with them. */
export const countGains = (
	tab: GrowthTab,
	before: Standing,
	piece: RoleEquip,
	headlines: readonly string[],
): GainLine[] => [
	...masterLines(before.masters, piece.getMasterInfo()),
	...tab.preview.countFrom(tab.linesOf(before.piece), headlines),
];
