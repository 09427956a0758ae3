/*
 * Keeps a running log of a fight, at most its newest seven lines, beside a button that passes the
 * skip on to the owner. For each action TakeDamageRecord has recordLine build a line, with `told`
 * as the writer of its words; the heroes' names come from the owner's battle data. Surplus lines
 * are dropped before the list scrolls.
 */
import { head, recordLine } from "#battle/record-line";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { ui_zhandou2_2_json } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { BLACK, Button, type Color, find, ListView, Node, type RichElement, rgb, TEXT_FACE } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import type { BattleAction } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const MOST_LINES = 7;

const words = (text: string, color: Color = BLACK): RichElement => ({
	text,
	color,
	font: { face: TEXT_FACE, size: 22 },
});

/** Written on paper, so in the colours for light grounds. */
function told(report: BattleData, action: BattleAction, skill: ConfigRow<"Tankskill">): RichElement[] {
	// Gives an array so that it can be spread: a site where the report has no hero adds nothing to
	// the line.
	const hero = (teamType: number, site: number): RichElement[] => {
		const role = report.getBattleRoleFromSite(teamType, site);
		return role
			? [words(`[${role.roleName}]`, UI_Tools.getColorWithQualityBlack(UI_Tools.raised(role.roleQuality)))]
			: [];
	};
	// The sign of allDamage picks the wording: 350 is a gain in green, -350 a loss written as 350
	// in red, and 0 is worded as a loss.
	const { attackTeamType, attackSite, allDamage } = action;
	const type = int(skill.type);
	const isNormal = type === SKILL_TYPE.NORMAL;
	// For joint skills, whose line opens with two heads: the attacker's and that of the first id
	// in composeTankid. One that the tables lack is left out.
	const pair = [report.getBattleRoleFromSite(attackTeamType, attackSite)?.roleId, entries(skill.composeTankid)[0]];
	return [
		...(type === SKILL_TYPE.SUPER_SKILL || type === SKILL_TYPE.CHAOHE
			? [...pair.flatMap((kind) => DataManager.getBaseTankInfoById(kind ?? "") ?? []).map(head), words(STRID.FDHTJ)]
			: [...hero(attackTeamType, attackSite), words(isNormal ? STRID.FDGJ : STRID.FDJN)]),
		...(isNormal ? [] : [words(`"${skill.name}"`, UI_Tools.getColorWithQualityBlack(4)), words(STRID.DDD)]),
		...action.hurtRoleList.flatMap(({ site }) => hero(action.hurtTeamType, site)),
		words(allDamage > 0 ? STRID.HF : STRID.KZCSH),
		words(String(Math.abs(allDamage)), allDamage > 0 ? rgb(0, 140, 0) : rgb(220, 0, 0)),
	];
}

/** A log that names every hero who is hit, with a button that skips the fight. The idle screen has a shorter one. */
export class FightDownRecordLayer2 extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhandou2_2_json));
	private readonly listView = find(this.ui, "slv_zhandou22_zhanbao", ListView);

	constructor(private readonly owner: { readonly battleData: BattleData; skip(): void }) {
		super();
		UI_Tools.onClick(find(this.ui, "btn_zhandou22_tiaoguo", Button), () => owner.skip());
	}

	TakeDamageRecord(action: BattleAction, skill: ConfigRow<"Tankskill">): void {
		const { listView } = this;
		listView.addChild(recordLine(listView.width, this.owner.battleData, action, skill, told));
		// Empty up to seven lines; with eight it holds the oldest. slice() copies, so the removing
		// does not disturb the loop.
		for (const old of listView.items.slice(0, -MOST_LINES)) listView.removeItem(old);
		listView.scrollTo({ vertical: 100 }, 0.2);
	}
}
