/** How a piece's new level is told: lines float to the tab's labels, and those count up. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { rgb, type Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { attributeGain } from "#model/equipment/attribute-words";
import { RoleEquip } from "#model/record/role-equip";
import { attributePairs } from "#model/tables/attribute-maps";
import type { GearMasterInfo } from "#model/tank/gear";
import { GAIN_COLOR, type GainLine, Gains } from "#utils/gains";
import type { GrowthTab } from "./growth-tab";
import type { PreviewLine } from "./preview";

const MASTER_COLOR = rgb(202, 247, 254);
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
		return [
			{ text: makeStr(text, master.slevel) + STRID.JDC, color: MASTER_COLOR },
			...attributePairs(master.effect).map(([id, value]) => ({ text: attributeGain(id, value), color: GAIN_COLOR })),
		];
	});

/** Whole numbers stay whole on the way. */
function count(label: Text, from: number, to: number, { write }: PreviewLine): void {
	const isWhole = Number.isInteger(from) && Number.isInteger(to);
	Gains.count(label, from, to, { write: (value) => write(isWhole ? Math.round(value) : value) });
}

/**
 * The tab has been drawn anew: its labels begin to count, and these are the lines that go with them. The first headline
 * flies to the level, where the tab shows one.
 */
export function countGains(
	tab: GrowthTab,
	before: Standing,
	piece: RoleEquip,
	headlines: readonly string[],
): GainLine[] {
	const former = tab.linesOf(before.piece);
	const lines: GainLine[] = headlines.map((text) => ({ text, color: GAIN_COLOR }));
	const present = tab.linesOf(piece);
	tab.preview.labels.forEach(([label, nextLabel], i) => {
		const line = present[i];
		if (!line) return;
		const { now = 0, next = null } = former[i]?.name === line.name ? former[i] : {};
		if (now === line.now) return;
		if (!line.isLevel) lines.push({ text: `${line.name} ${line.write(line.now - now)}`, color: GAIN_COLOR, to: label });
		else if (lines[0]) lines[0].to = label;
		count(label, now, line.now, line);
		if (next !== null && line.next !== null) count(nextLabel, next, line.next, line);
	});
	return [...masterLines(before.masters, piece.getMasterInfo()), ...lines];
}
