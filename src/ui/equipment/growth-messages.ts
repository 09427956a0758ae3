/** A row for each message by which a piece grows: its refusals, what it changes, and how a success is told. */

import { attributeGain } from "#cfg/attribute-words";
import type { Replies } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { hasGold } from "#model/equipment/gilding";
import type { GearSkill } from "#model/record/gear-rules";
import type { RoleEquip } from "#model/record/role-equip";
import { attributePairs } from "#model/tables/attribute-maps";
import {
	MSG_equip_auto_refine,
	MSG_equip_intensify,
	MSG_equip_refine,
	MSG_RESULT_EQUIP,
	MSG_RESULT_GOLD,
	MSG_RESULT_REFINE,
	MSG_RESULT_UPSTAR,
} from "#msg/equipment";
import type { MsgId } from "#net/net";
import { OTHERWISE } from "#utils/tips";

const { ROLE, EQUIP, ITEM, EQUIP_CHIP, TANK } = ROLE_FLAG;

/**
 * The id ties a row to its message: `recv` and `headlines` both get the reply type of that id. The
 * reply is partial, so a row has to cope with fields that did not come.
 */
export interface GrowthMessage<Id extends MsgId> {
	/**
	 * Keyed by result code. Where a row mixes codes of two enums, as `REFINE` does, the codes must
	 * differ, since a later equal key would replace the earlier one.
	 */
	refusals: Readonly<Record<number, string>>;
	recv?(reply: Partial<Replies[Id]>): void;
	/** The parts of the record that a success changes. */
	flags: readonly number[];
	isSilent?: boolean;
	/** The level that it raises. A success that leaves it as it was has only brought experience. */
	level: "equipStrengthLevel" | "equipRefiningLevel" | "stars" | "equipLianJinLevel";
	/** What floats above the attributes after a new level, and after experience alone. */
	headlines(piece: RoleEquip, formerLevel: number, reply: Partial<Replies[Id]>): string[];
	gathered?: string;
}

/**
 * Falls back to an empty name when the piece has no base row, so a headline can still be made.
 */
const nameOf = (piece: RoleEquip): string => piece.getBaseInfo()?.EquipName ?? "";

/** A line for each skill that was won on the way from one level to another. */
const skillsPassed = (text: string, skills: readonly GearSkill[], from: number, to: number): string[] =>
	skills
		.filter(({ level }) => from < int(level) && int(level) <= to)
		.map(({ name, effect }) => {
			// Only the first attribute of the effect is told. An effect that yields no pairs falls
			// back to attribute "0" with value 0 instead of failing on the destructuring.
			const [[attribute, value] = ["0", 0]] = attributePairs(effect);
			return makeStr(text, name, attributeGain(attribute, value));
		});

export const INTENSIFY: GrowthMessage<"2002"> = {
	refusals: {
		[MSG_RESULT_EQUIP.ERROR]: STRID.SZQHSB,
		[MSG_RESULT_EQUIP.GOLDNOTENOUGH]: STRID.YBIBZ,
		[MSG_RESULT_EQUIP.MAXLEVEL]: STRID.SZQHDJ,
	},
	recv: MSG_equip_intensify.recv,
	flags: [ROLE, EQUIP, TANK],
	level: "equipStrengthLevel",
	// The headline is made from the reply alone, and counts that are absent read as 0. `uplevel`
	// is joined to the text as digits, not added: a 3 there ends the line with "3".
	headlines: (_piece, _former, { strengtime = 0, crittime = 0, uplevel = 0 }) => [
		makeStr(STRID.QHCBJC, strengtime, crittime) + uplevel,
	],
};

export const REFINE: GrowthMessage<"2003"> = {
	refusals: {
		[MSG_RESULT_EQUIP.ERROR]: STRID.SZJLSB,
		[MSG_RESULT_REFINE.STONENOTENOUGH]: STRID.SZJLBZ,
		[OTHERWISE]: STRID.SZJLYD,
	},
	recv: MSG_equip_refine.recv,
	flags: [ROLE, EQUIP, ITEM, TANK],
	level: "equipRefiningLevel",
	// The piece must already carry its new level. With a former level of 4 and a present one of
	// 10, skills of levels 5 to 10 are told and one of level 4 is not; were both levels equal,
	// none would be. A piece without gold passes an empty list and gets the first line alone.
	headlines: (piece, former) => [
		makeStr(STRID.JLCGJL, nameOf(piece), piece.equipRefiningLevel),
		...skillsPassed(
			STRID.SBJNJH,
			hasGold(piece) ? piece.getLegendarySkillInfo() : [],
			former,
			piece.equipRefiningLevel,
		),
	],
};

/**
 * Shares the refusals, flags, level and headlines of a single refine. `recv` has to stand after
 * the spread, or the one from `REFINE` would replace it.
 */
export const AUTO_REFINE: GrowthMessage<"20030"> = { ...REFINE, recv: MSG_equip_auto_refine.recv };

/**
 * Has no `recv`, so this row itself takes nothing out of the reply. Its flags add the equipment
 * fragments to what a refine lists.
 */
export const UPSTAR: GrowthMessage<"2300"> = {
	refusals: {
		[MSG_RESULT_UPSTAR.LEVELNOTENOUGH]: STRID.DJIBZ,
		[MSG_RESULT_UPSTAR.NOEQUIP]: STRID.ZBBCZ,
		[MSG_RESULT_UPSTAR.MAXLEVEL]: STRID.FMYMJ,
		[MSG_RESULT_UPSTAR.QUALITYNOTENOUGH]: STRID.ZBPZBM,
		[MSG_RESULT_UPSTAR.NOMATERIAL]: STRID.FMCLBC,
		[MSG_RESULT_UPSTAR.WRONGMATERIAL]: STRID.YPYGDZ,
		[OTHERWISE]: STRID.FMSB,
	},
	flags: [ROLE, EQUIP, ITEM, EQUIP_CHIP, TANK],
	isSilent: true,
	level: "stars",
	headlines: () => [STRID.FMCG],
	gathered: STRID.FMCG,
};

export const GOLD: GrowthMessage<"2491"> = {
	refusals: {
		[MSG_RESULT_GOLD.MATERIALNOTENOUGH]: STRID.LJSBZ,
		[MSG_RESULT_GOLD.MAXLEVEL]: STRID.LJDJSX,
		[MSG_RESULT_GOLD.STONENOTENOUGH]: STRID.JLSBZ,
		[MSG_RESULT_GOLD.REFINENOTENOUGH]: STRID.ZBJL + STRID.DJIBZ,
		[MSG_RESULT_GOLD.QUALITYNOTENOUGH]: STRID.SZPZBM,
		[MSG_RESULT_GOLD.NOEQUIP]: STRID.ZB + STRID.BCZ,
		[OTHERWISE]: STRID.LJSBB,
	},
	flags: [ROLE, EQUIP, ITEM],
	level: "equipLianJinLevel",
	// Same bounds as for refining, but measured on the gold level and with the gold skills, with
	// no further condition on the piece.
	headlines: (piece, former) => [
		makeStr(STRID.LJCG, nameOf(piece), piece.equipLianJinLevel),
		...skillsPassed(STRID.RJJNJH, piece.getGoldSkillInfo(), former, piece.equipLianJinLevel),
	],
};
