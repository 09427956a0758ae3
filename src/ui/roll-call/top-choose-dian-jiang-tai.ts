/*
 * Lets the player choose for how many hours a hero is sent out. open() builds one row for each
 * choice and keeps its cost label, so that changeVigor() can recolour the costs without rebuilding
 * the rows. A tap either sends the request or, when vigor is short, offers pills. After a
 * successful dispatch the news is told and the window removes itself.
 */
import { ui_dianjiangtai_paiqian_json, ui_dianjiangtai_shichang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, ListView, Panel, rgb, Text, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";
import { choicesOf, type Place } from "#model/roll-call/dian-jiang-tai";
import { MSG_Get_start_dianjiang, MSG_RESULT_DIANJIANG } from "#msg/roll-call";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { offerVigorPills } from "#ui/widgets/vigor-pills";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { tellDispatchesChanged } from "./news";

const TOO_LITTLE = rgb(255, 92, 72);

/**
 * Refusal codes of a dispatch and the text for each, handed to onReply with the handler.
 */
const REFUSALS = {
	[MSG_RESULT_DIANJIANG.NO_VIGOR]: STRID.JLBZ,
	[MSG_RESULT_DIANJIANG.TOO_MANY]: STRID.GYSLDS,
	[MSG_RESULT_DIANJIANG.OUT_ALREADY]: STRID.CCDJJX,
};

/**
 * Taken from what choicesOf returns, so the two can't drift apart.
 */
type Choice = ReturnType<typeof choicesOf>[number];

/** For how long does a hero go? A choice that the player's vigor does not cover leads to the pills. */
export class TopChooseDianJiangTai extends PopUpWindow {
	private readonly list = find(this.ui, "list", ListView);
	private costs: { label: Text; vigor: number }[] = [];

	constructor() {
		super(ui_dianjiangtai_paiqian_json);
		this.list.scrollEnabled = false;
		followRecord(this, () => this.changeVigor());
		this.closeWhenCaughtUp();
	}

	/** `id`: the place's number in the stand's list, from 1. */
	open(id: number): void {
		const place = DataManager.getBaseDianJiangTaiInfoList()[id - 1];
		// Old rows go first, or a second open() would add its choices below the former ones.
		this.list.removeChildren();
		// An id outside the list finds no place: the window then has no rows, and only the vigor
		// is written.
		this.costs = place ? choicesOf(place).map((choice) => this.addChoice(place, choice)) : [];
		this.changeVigor();
	}

	private addChoice(place: Place, choice: Choice): { label: Text; vigor: number } {
		const row = this.list.addChild(UI_Tools.getUI(ui_dianjiangtai_shichang_json));
		const reward = getItemByStr(place.guareward);
		if (reward) {
			const cell = ItemCell.inBox(find(row, "panel_icon", Panel));
			// The number on the icon is the least this choice brings, not the one in the reward
			// string. The detail view still gets the reward as it was read.
			cell.showItem({ ...reward, name: "", num: choice.least, isChip: true }).openDetailOnTap(reward);
			const name = find(row, "lb_name", Text);
			name.text = reward.name;
			name.color = UI_Tools.getColorWithQualityBlack(cell.raised(reward.quality));
		}
		find(row, "lb_hours", Text).text = makeStr(STRID.GJXS, choice.hours);
		find(row, "lb_least", Text).text = makeStr(STRID.ZSHDG, choice.least);
		UI_Tools.onClick(find(row, "btn_dispatch", Button), () => this.onDispatch(place, choice));
		const label = find(row, "lb_cost", Text);
		label.text = String(choice.vigor);
		return { label, vigor: choice.vigor };
	}

	/**
	 * Covering the cost exactly is enough: with 12 held, a cost of 12 stays white and one of 13
	 * turns red. open() calls this after filling costs, since the labels must exist first.
	 */
	changeVigor(): void {
		const held = DataManager.roleBaseInfo.vigor;
		this.write("lb_vigor", held);
		for (const { label, vigor } of this.costs) label.color = held >= vigor ? WHITE : TOO_LITTLE;
	}

	private onDispatch(place: Place, { hours, vigor }: Choice): void {
		// Compared again at the tap with the vigor held now, as it may have changed since the rows
		// were built. Nothing is sent when it falls short.
		if (DataManager.roleBaseInfo.vigor < vigor) offerVigorPills();
		else MSG_Get_start_dianjiang.send(place.cityid, hours, this.messageCallback);
	}

	/**
	 * The model reads the reply before the stand is told to redraw, and the window goes last.
	 */
	private readonly messageCallback = onReply<"4602">((reply) => {
		MSG_Get_start_dianjiang.recv(reply);
		UI_Tools.showTips(STRID.GYCG);
		tellDispatchesChanged();
		this.remove();
	}, REFUSALS);
}
