/** One line of a fight's log: who has done what to whom. */
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { getIconPath, icon_beijing_zhandou_tishidian1_png, icon_beijing_zhandou_tishidian2_png } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type Color, Picture, pt, type RichElement, RichText, rgb, size, TEXT_FACE, WHITE, Widget } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { TeamType } from "#model/battle/kinds";
import type { BattleAction } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { ItemCell } from "#ui/framework/item-cell";

const PLAIN = rgb(255, 238, 206);
const SKILL = rgb(255, 85, 255);
const HEALED = rgb(8, 165, 8);
const HURT = rgb(255, 0, 0);
/** A white name would not stand out from the words around it. */
const LOWEST = rgb(110, 110, 110);
const INDENT = 40;
const HEAD = 56;

const words = (text: string, color: Color = PLAIN): RichElement => ({
	text,
	color: color === WHITE ? LOWEST : color,
	font: { face: TEXT_FACE, size: 22, bold: true },
});

export function head(kind: ConfigRow<"TankInfo">): RichElement {
	const box = new Widget();
	box.size = size(HEAD, HEAD);
	const cell = ItemCell.inBox(box, true);
	cell.setIcon(getIconPath(kind.TankHeadportrait));
	cell.setQuality(kind.TankQuality);
	return { node: box };
}

/**
 * Builds the sentence in reading order: who acts, the verb, the skill's name unless it is a normal
 * strike, those it reaches, and the amount. A super skill shows the portraits of its partners in
 * place of the attacker's name.
 */
function told(report: BattleData, action: BattleAction, skill: ConfigRow<"Tankskill">): RichElement[] {
	const hero = (teamType: number, site: number): RichElement[] => {
		// A site without a hero adds no words, so the rest of the line still reads on.
		const role = report.getBattleRoleFromSite(teamType, site);
		return role ? [words(`[${role.roleName}]`, Formats.getColorWithQuality(role.roleQuality, true))] : [];
	};
	const type = int(skill.type);
	// Ids without a row are dropped here, so head gets only real rows.
	const partners = entries(skill.composeTankid).flatMap((kind) => DataManager.getBaseTankInfoById(kind) ?? []);
	// Above zero it is a heal. Zero is told as a hurt, and a negative amount keeps its minus:
	// -2140 is written "-2140" in red.
	const { allDamage } = action;
	return [
		...(type === SKILL_TYPE.SUPER_SKILL
			? [...partners.map(head), words(STRID.FDHTJ)]
			: [...hero(action.attackTeamType, action.attackSite), words(STRID.FDGJ)]),
		...(type === SKILL_TYPE.NORMAL ? [] : [words(`"${skill.name}" `, SKILL)]),
		...action.hurtRoleList.flatMap(({ site }) => hero(action.hurtTeamType, site)),
		...(allDamage > 0
			? [words(STRID.HF), words(String(allDamage), HEALED)]
			: [words(" for "), words(String(allDamage), HURT)]),
	];
}

/** The player's side writes at the left, the enemy at the right. `tell` gives the words. */
export function recordLine(
	width: number,
	report: BattleData,
	action: BattleAction,
	skill: ConfigRow<"Tankskill">,
	tell = told,
): Widget {
	const isRed = action.attackTeamType === TeamType.RED;
	const line = new Widget();
	// The width must be known before the words are put in, since the height read below depends on
	// how they wrap.
	const text = line.addChild(new RichText(width - INDENT * 3));
	text.align = isRed ? "left" : "right";
	text.gap = 5;
	text.elements = tell(report, action, skill);
	// Set once the text has its height, and before the text and the dot are placed by half the
	// line's height.
	line.size = size(width, text.height + 8);
	text.position = pt(width / 2 + (isRed ? -INDENT : INDENT) / 2, line.height / 2);
	const dot = line.addChild(
		new Picture(isRed ? icon_beijing_zhandou_tishidian1_png : icon_beijing_zhandou_tishidian2_png),
	);
	dot.position = pt(isRed ? INDENT / 2 : width - INDENT / 2, line.height / 2);
	return line;
}
