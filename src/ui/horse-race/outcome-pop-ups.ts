/** What came of a race, and of a find. A tap anywhere closes them. */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_saima_saimajieguo_json, ui_saima_xunma3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { delay, fadeIn, find, moveTo, type Node, Panel, parallel, rgb, sequence, Text } from "#kit";
import type { RacePlace, RaceResult } from "#model/horse-race/horse-race-manager";
import { PLACES } from "#model/horse-race/record";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { runnerName } from "./lanes";

const OWN = rgb(255, 227, 16);
const RIVAL = rgb(255, 245, 216);
const SLIDE = 50;
/**
 * The numbers of reward slots in the two layouts, which must have a panel for each.
 */
const [REWARDS, HERD] = [4, 10];

class Outcome extends PopUpWindow {
	protected readonly cells: ItemCell[];

	constructor(layout: string, slots: number) {
		super(layout, []);
		// The panels are numbered from 1, so cell 0 lies in panel_reward1.
		this.cells = Array.from({ length: slots }, (_, i) => ItemCell.inBox(find(this.ui, `panel_reward${i + 1}`, Panel)));
		UI_Tools.onClick(this, () => this.onClose());
	}

	/**
	 * Fills the cells in order. Items beyond the last cell are not shown.
	 */
	protected showItems(items: readonly ItemRecord[]): void {
		this.cells.forEach((cell, i) => {
			const item = items[i];
			// The panel around the cell is hidden, so that no empty frame remains.
			(cell.parent as Node).visible = item !== undefined;
			if (item) cell.showItem(item);
		});
	}

	protected onClose(): void {
		this.remove();
	}
}

export class TopHorseRaceGameResultsLayer extends Outcome {
	/**
	 * The resting place of each mark is read once, before open moves anything. Read at each
	 * opening, it could be taken from a mark still on its way.
	 */
	private readonly marks = PLACES.map((place) => {
		const mark = find(this.ui, `img_smsmjg_mingci${place}`, Panel);
		return { mark, home: mark.x };
	});

	constructor() {
		super(ui_saima_saimajieguo_json, REWARDS);
		find(this.ui, "lb_close", Text).run(UI_Tools.blingAction());
	}

	open({ playerList, rewardsList, isDouble }: RaceResult): void {
		for (const place of playerList) this.showPlace(place);
		this.showItems(rewardsList);
		this.cells.forEach((cell, i) => {
			// Cell i holds reward i, so the index finds the type. Only race points are marked as
			// doubled, and the mark is cleared on all other cells.
			cell.setIsDouble(isDouble && rewardsList[i]?.type === ITEM_TYPE.HORSERACEPOINT);
		});
		this.marks.forEach(({ mark, home }, i) => {
			mark.stopActions();
			// Each mark starts 50 points to the left, unseen, and slides home in 0.1 seconds. They
			// start 0.1 seconds apart from 0.3 on, so the fourth is in place at 0.7.
			mark.x = home - SLIDE;
			mark.opacity = 0;
			mark.run(sequence(delay(0.3 + 0.1 * i), parallel(moveTo(0.1, home, mark.y), fadeIn(0.1))));
		});
	}

	/**
	 * The rows of the layout stand for ranks, not lanes, so the order of the list doesn't matter.
	 */
	private showPlace(place: RacePlace): void {
		const { rank, raceTime, isMyself } = place;
		const name = runnerName(place);
		const color = isMyself ? OWN : RIVAL;
		this.write(`lb_smsmjg_mingcheng${rank}`, name).color = color;
		// An empty name also leaves the time empty, so a place without a player shows neither.
		this.write(`lb_smsmjg_shijian${rank}`, name && makeStr(STRID.NM, raceTime)).color = color;
		find(this.ui, `img_smsmjg_wo${rank}`, Panel).visible = isMyself;
	}

	/** A player who has gone elsewhere stays there. */
	protected override onClose(): void {
		super.onClose();
		// Asked when the pop-up closes, not when it opens, as the layer beneath may have changed
		// in between.
		if (SceneManager.getCurLayerId() === LAYER_ID.HORSERACESTARTGAMELAYER)
			SceneManager.showLayer(LAYER_ID.HORSERACEMAINLAYER);
	}
}

/** The best horse comes last from the server, and is to be a surprise. */
const breakListOrder = (list: readonly ItemRecord[]): ItemRecord[] =>
	list.slice(0, -1).toSpliced(Math.floor(Math.random() * (list.length - 1)), 0, ...list.slice(-1));

export class TopHorseRaceGetHorsesLayer extends Outcome {
	constructor() {
		super(ui_saima_xunma3_json, HERD);
	}

	open(horses: readonly ItemRecord[]): void {
		// Of ten horses, the last is put at one of the indices 0 to 8, so it never stays at the
		// end. A single horse stays as it is.
		this.showItems(breakListOrder(horses));
	}
}
