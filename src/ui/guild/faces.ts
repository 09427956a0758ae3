/** What several of the guild's screens draw alike: its header and growth, a player's head and presence, an empty list. */
import { ui_juntuan_juntuan1_json, ui_liebiao_kong_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Bar, find, type Node, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { Guid } from "#model/record/guild-records";
import type { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showEmblem } from "#ui/widgets/guild-emblem";
import { Parts } from "#utils/parts";

/** The text "lb_…" and the bar "pb_…" of this name. At the highest level the bar is full. */
export function showExp(root: Node, name: string, { Exp, upgradeExp }: Guid): void {
	Parts.write(root, `lb_${name}`, upgradeExp > 0 ? `${Exp}/${upgradeExp}` : Exp);
	find(root, `pb_${name}`, Bar).percent = upgradeExp > 0 ? Math.trunc((Exp * 100) / upgradeExp) : 100;
}

/** The head of the hall and of the altar. */
export function newHeader(helpId: number): Widget {
	const header = UI_Tools.getUI(ui_juntuan_juntuan1_json);
	Parts.onButton(header, "btn_jtjt1_bangzhu", () => SceneManager.getTopLayer().showTopHelp(helpId));
	return header;
}

export function showHeader(header: Node, guild: Guid): void {
	Parts.write(header, "lb_jtjt1_jtmingcheng", guild.guidName);
	Parts.write(header, "lb_jtjt1_jtdengji", guild.Level);
	Parts.write(
		header,
		"lb_jtjt1_jtgongxian",
		UI_Tools.getNumString(DataManager.roleBaseInfo.roleGuid?.contribution ?? 0),
	);
	showExp(header, "jtjt1_jtjingyan", guild);
	showEmblem(header, "img_jtjt1_icon", guild.imageId);
}

interface Somebody {
	fashionEquipId: number;
	sex: number;
	playerQuality: number;
	onlinetime: number;
}

/** `row` is what the names of the row's widgets have in common. */
export function showSomebody(root: Node, row: string, head: ItemCell, somebody: Somebody): void {
	const { fashionEquipId, sex, playerQuality, onlinetime } = somebody;
	head.setIcon(DataManager.getIconSrcByUniformIdAndSex(fashionEquipId, sex) ?? "");
	head.setQuality(playerQuality);
	const away = onlinetime > 0 ? STRID.LX + UI_Tools.getOfflineTime(onlinetime) : "";
	Parts.writeOrHide(root, `lb_${row}_zhuangtai`, away);
	find(root, `lb_${row}_zhuangtai2`, Widget).visible = away === "";
}

/** In the middle of a list's box; hidden until its owner knows that the list is empty. */
export function addEmptyNote(box: Node, words: string): Widget {
	const note = box.addChild(UI_Tools.getUI(ui_liebiao_kong_json));
	note.position = pt(box.width / 2, box.height / 2);
	note.visible = false;
	Parts.write(note, "lb_empty", words);
	return note;
}
