/** Which effect a hero's attack has; in a test build, the one that is chosen in a menu. */
import { effectNames } from "#battle/effect-names";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { ui_zhandouUI_ceshi_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, Node, pt, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/**
 * While this is false, effectIdOf reads the tables and what the menu stores has no influence on
 * it.
 */
export const DEBUG_BATTLE = false;

/**
 * The key names both the stored choice and the button, as in `btn_pt`, so renaming one means
 * renaming the other.
 */
const CHOICES = [
	{ kind: SKILL_TYPE.NORMAL, column: "CommonAttackID", key: "pt", text: STRID.PT, most: effectNames.PT_NUM },
	{ kind: SKILL_TYPE.SKILL, column: "CommonSkillsID", key: "jn", text: STRID.JNM, most: effectNames.JN_NUM },
	{ kind: SKILL_TYPE.SUPER_SKILL, column: "CombinedSkillsID1", key: "ht", text: STRID.HT, most: effectNames.HT_NUM },
] as const;

/**
 * Choices count from 1. A key with nothing stored, or with a 0, gives 1.
 */
const chosen = (key: string): number => int(storage.get(key) ?? "") || 1;

/** 0: the tables have none. */
export function effectIdOf(heroId: number, kind: number): number {
	const choice = CHOICES.find((one) => one.kind === kind);
	// A kind that isn't among the choices gives 0 too, just like a hero without a row.
	if (!choice) return 0;
	return DEBUG_BATTLE ? chosen(choice.key) : int(DataManager.getBaseBarrageEffectById(heroId)?.[choice.column]) || 0;
}

export class TestMenu extends Node {
	constructor() {
		super();
		const ui = this.addChild(UI_Tools.getUI(ui_zhandouUI_ceshi_json));
		this.position = pt(80, director.height - 350);
		for (const { key, text, most } of CHOICES) {
			const choose = (id: number): void => {
				storage.set(key, String(id));
				Parts.caption(ui, `btn_${key}`, makeStr(text, id));
			};
			// Writes the current choice back, which also sets the caption before the first tap.
			choose(chosen(key));
			// Reads the store anew at each tap. With a `most` of 3 the choice goes 1, 2, 3, 1; a
			// stored number above `most` also returns to 1.
			find(ui, `btn_${key}`, Button).onTap(() => choose(chosen(key) >= most ? 1 : chosen(key) + 1));
		}
	}
}
