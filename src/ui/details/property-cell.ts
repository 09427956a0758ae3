import { ui_tiaozhan_jxld_lueduoxiangqing3_2_json, ui_tiaozhan_jxld_lueduoxiangqing3_3_json } from "#cfg/res";
import { entries } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { find, Panel, parseColor, RichText, TEXT_FACE, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { bonusText, type NamedValue, type Section, type SuitSection } from "#model/item-details";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const WORDS = parseColor("#f3e6c8");
const NAMES = parseColor("#cdb083");
const NUMBERS = parseColor("#ffcf5a");
const FONT = { face: TEXT_FACE, size: 25 };

/** A section of the item page: a title, and below it whatever there is to tell. The list around lays it out. */
export function propertyCell(section: Section): Widget {
	const cell = UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing3_2_json);
	cell.flows = true;
	find(cell, "lb_tzjxldldxq3_2_pinzhi", Text).text = textOf(section.title);
	const content = find(cell, "panel_content", Panel);
	for (const part of contentOf(section)) {
		part.flows = true;
		content.addChild(part);
	}
	return cell;
}

function contentOf(section: Section): Widget[] {
	if ("values" in section) return [pairLine(section.values)];
	if ("suit" in section) return [suitTable(section)];
	return section.texts.map((text) => paragraph(text, section.centered));
}

function paragraph(text: string, centered = false): Text {
	const words = new Text(text);
	words.font = FONT;
	words.color = WORDS;
	words.align = centered ? "center" : "left";
	return words;
}

/** Each value just after its name. */
function pairLine(values: readonly NamedValue[]): RichText {
	const line = new RichText();
	line.elements = values.flatMap(([name, value]) => [
		{ text: `${name} `, color: NAMES, font: FONT },
		{ text: `${value}     `, color: NUMBERS, font: { ...FONT, bold: true } },
	]);
	return line;
}

/** The members of a set, and what two, three and four of them give. */
function suitTable({ suit, quality }: SuitSection): Widget {
	const ui = UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing3_3_json);
	const title = find(ui, "lb_suit", Text);
	title.text = suit.name;
	title.color = UI_Tools.getColorWithQuality(quality);
	const members = entries(suit.Relevant).map((id) => DataManager.getBaseEquipInfoById(id));
	for (const place of [1, 2, 3, 4]) {
		const member = members[place - 1];
		if (!member) continue;
		const cell = ItemCell.inBox(find(ui, `img_member${place}`, Panel));
		cell.setIcon(UI_Tools.getIconPath(member.Icon));
		cell.setQuality(member.EquipQuality);
		cell.setName(member.EquipName, member.EquipQuality);
	}
	[suit.Effect1, suit.Effect2, suit.Effect3].forEach((effect, i) => {
		find(ui, `lb_key${i + 1}`, Text).text = makeStr(STRID.NJXG, i + 2);
		find(ui, `lb_value${i + 1}`, Text).text = bonusText(effect);
	});
	return ui;
}
