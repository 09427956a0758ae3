/** What a break-through and a destiny level have brought, as a whole screen. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { makeStr, STRID } from "#cfg/texts";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankManager } from "#model/tank/tank-manager";
import { attributeRows, type RevealRow, SuccessReveal } from "#ui/widgets/success-reveal";

/**
 * `open` works out the texts and rows from the hero as he is after the break-through, and hands
 * them to the inherited `reveal`.
 */
export class TankBreakSuccessLayer extends SuccessReveal {
	constructor() {
		super(GUIDE_BTN_NAME.BREAK_CONTINUE);
	}

	/** `before`: his attributes, if they are known; the page before has promised what is told here. */
	open(tankId: string, before?: AttributeMap): void {
		const hero = TankManager.getTankInfo(tankId);
		if (!hero) return;
		// Never below 0, so a hero without a break-through is compared with level 0.
		const former = Math.max(0, hero.tankBreakthrough - 1);
		// The list starts at 0: break-through 3 has unlocked the talent at index 2. At level 0 the
		// index is -1, which finds nothing, and the caption stays empty.
		const talent = hero.getTalentInfoList()[hero.tankBreakthrough - 1];
		const name = hero.getBaseInfo()?.Tankname ?? "";
		// Without `before`, the old totals are worked out from the same hero at the former
		// break-through level, so the rows differ by that step alone.
		this.reveal(hero, {
			title: STRID.TPCG,
			caption: talent ? makeStr(STRID.JSTF, talent.Name) : "",
			words: talent?.Desc,
			names: [TankManager.getFullNameByBreakthrough(name, former, hero.isLead()), hero.getFullName()],
			rows: attributeRows(before ?? hero.with({ tankBreakthrough: former }).getAllAtrr(), hero.getAllAtrr()),
		});
	}
}

/**
 * A text key, and the field of the destiny info that holds its percentage.
 */
const BONUSES = [
	["GJTS", "addAttack"],
	["SMTS", "addBlood"],
	["SDFTS", "addDef"],
	["NLFTS", "addMdef"],
] as const;

/** No screen opens it. */
export class TankDestinySuccessLayer extends SuccessReveal {
	open(tankId: string): void {
		const hero = TankManager.getTankInfo(tankId);
		if (!hero) return;
		const level = hero.tankReformLevel;
		// The level has already been reached, so the comparison looks back: at level 5 the bonuses
		// of 4 and 5 stand side by side.
		const [before, after] = [TankManager.getDestinyInfo(level - 1), TankManager.getDestinyInfo(level)];
		const bonuses = BONUSES.map(([name, gain]): RevealRow => [STRID[name], `+${before[gain]}%`, `+${after[gain]}%`]);
		// Empty skill slots give no row. The others name the level itself, 4 and then 5 in the
		// same example.
		const skills = TankManager.getDestinySkills(hero).flatMap((skill): RevealRow[] =>
			skill ? [[skill.name, makeStr(STRID.NJ, level - 1), makeStr(STRID.NJ, level)]] : [],
		);
		this.reveal(hero, { title: STRID.SHZDJS, caption: makeStr(STRID.GZSJDJ, level), rows: [...bonuses, ...skills] });
	}
}
