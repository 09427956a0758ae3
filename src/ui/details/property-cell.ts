import {
	getIconPath,
	ui_tiaozhan_jxld_lueduoxiangqing3_2_json,
	ui_tiaozhan_jxld_lueduoxiangqing3_3_json,
} from "#cfg/res";
import { entries } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { find, Panel, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { bonusText, type NamedValue, type Section, type SuitSection } from "#model/details/item-details";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** A section of the item page: a title, and below it whatever there is to tell. The list around lays it out. */
export function propertyCell(section: Section): Widget {
	const cell = UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing3_2_json);
	cell.flows = true;
	find(cell, "lb_tzjxldldxq3_2_pinzhi", Text).text = textOf(section.title);
	const content = find(cell, "panel_content", Panel);
	// The layout has one text and one line of values, to be copied.
	const words = find(content, "lb_words", Text);
	const values = find(content, "panel_values", Panel);
	content.removeChildren();
	if ("values" in section) content.addChild(fillValues(values.clone(), section.values));
	else if ("suit" in section) content.addChild(suitTable(section));
	else for (const text of section.texts) content.addChild(paragraph(words, text, section.centered));
	return cell;
}

function paragraph(template: Text, text: string, centered = false): Text {
	const words = template.clone();
	words.text = text;
	words.align = centered ? "center" : "left";
	return words;
}

/** Each value just after its name. */
function fillValues(line: Panel, values: readonly NamedValue[]): Panel {
	const template = find(line, "panel_value", Panel);
	line.removeChildren();
	for (const [name, value] of values) {
		const pair = line.addChild(template.clone());
		find(pair, "lb_name", Text).text = name;
		find(pair, "lb_value", Text).text = value;
	}
	return line;
}

/** The members of a set, and what two, three and four of them give. */
function suitTable({ suit, quality }: SuitSection): Widget {
	const ui = UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing3_3_json);
	ui.flows = true;
	const title = find(ui, "lb_suit", Text);
	title.text = suit.name;
	title.color = UI_Tools.getColorWithQuality(quality);
	const members = entries(suit.Relevant).map((id) => DataManager.getBaseEquipInfoById(id));
	for (const place of [1, 2, 3, 4]) {
		const member = members[place - 1];
		if (!member) continue;
		const cell = ItemCell.inBox(find(ui, `img_member${place}`, Panel));
		cell.setIcon(getIconPath(member.Icon));
		cell.setQuality(member.EquipQuality);
		cell.setName(member.EquipName, member.EquipQuality);
	}
	[suit.Effect1, suit.Effect2, suit.Effect3].forEach((effect, i) => {
		find(ui, `lb_key${i + 1}`, Text).text = makeStr(STRID.NJXG, i + 2);
		find(ui, `lb_value${i + 1}`, Text).text = bonusText(effect);
	});
	return ui;
}
