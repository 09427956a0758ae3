/*
 * Collects one bonus for each group of a one-key climb and sends them together. `open` turns the
 * groups on offer into choices with a preselected place and gives them to the list, whose rows
 * draw the cards. A tap writes the new place into the choice object itself, and the button reads
 * those same objects when it builds the request.
 */
import { ui_tiaozhan_yzgq_yijianjiacheng1_json, ui_tiaozhan_yzgq_yijianjiacheng2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { ONE_KEY_STARS, type OneKeyGroup } from "#model/tower/bonuses";
import { GROUP } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_oneKeyChooseBuff } from "#msg/tower";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { BonusCards } from "./bonus-cards";

const ROW_HEIGHT = 288;
/**
 * Each group starts with a valid pick, so the request is complete even if the player taps nothing.
 */
const FIRST_CHOICE = 3;

type Choice = OneKeyGroup & { place: number };

class UI_OneKeyTowerChooseBuffCell extends LayoutRow<Choice> {
	/**
	 * Changes the existing choice instead of making a copy: the layer's array holds the same
	 * object, and a copy would leave the request with the old place.
	 */
	private readonly cards = new BonusCards(
		this.ui,
		(place) => this.choice && this.initData(Object.assign(this.choice, { place })),
	);
	private choice: Choice | null = null;

	constructor() {
		super(ui_tiaozhan_yzgq_yijianjiacheng2_json);
	}

	initData(choice: Choice): void {
		this.choice = choice;
		// With a `startChapter` of 4 and groups of three floors, the row reads 4 to 6.
		this.write("lb_floors", makeStr(STRID.NDNGUAN, choice.startChapter, choice.startChapter + GROUP - 1));
		this.cards.show(choice.attrArr, () => ONE_KEY_STARS);
		this.cards.tick(choice.place);
	}
}

/** After a one-key climb: a bonus for each group that it finished, all in one request. */
export class YZGQOneKeyTowerChooseBuffLayer extends PopUpWindow {
	private readonly list = listIn<Choice>(
		find(this.ui, "panel_list", Panel),
		ROW_HEIGHT,
		() => new UI_OneKeyTowerChooseBuffCell(),
	);

	constructor() {
		super(ui_tiaozhan_yzgq_yijianjiacheng1_json, []);
	}

	open(callback?: ReplyCallback<"1706">): void {
		// The spread makes new objects at each opening, so picks are not written into the
		// manager's groups.
		const choices = (TowerManager.getOneKeyTowerCanChooseAttr() ?? []).map((group) => ({
			...group,
			place: FIRST_CHOICE,
		}));
		this.write("lb_available", DataManager.roleBaseInfo.availableStar);
		this.list.present(choices);
		// The string is built on the press, from the latest picks: place 3 for key 1 and place 1
		// for key 2 give `1,3;2,1;`.
		this.onButton("btn_tzyagqyjjc1_tiaozhan", () =>
			MSG_tower_oneKeyChooseBuff.send(choices.map(({ key, place }) => `${key},${place};`).join(""), callback),
		);
	}
}
