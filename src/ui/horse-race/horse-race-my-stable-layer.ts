/*
 * Draws the player's horses as a list, and for three kinds the bonuses so far and the cost of the
 * next training. Entering the screen and every change of the record both end in updateInfo, which
 * reads everything afresh and keeps no copy. A tap sends the request for its kind. The reply is
 * stored first, then the items are refreshed, and only then is the screen drawn again with the
 * list in its place and the changed bonuses pulsing.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_saima_majiu2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel, rgb, scaleTo, sequence, Text, WHITE } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { MSG_horseRace_upStable } from "#msg/horse-race";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { listIn } from "#ui/widgets/row-list";
import { onReply } from "#utils/replies";
import { HorseRow } from "./horse-row";
import { described, RaceScreen, REFUSALS } from "./race-screen";

const DESCRIPTION = 13;
/** Purple, orange and red horses. */
const KINDS = [1, 2, 3];
/** Speed, energy, luck and points. */
const VALUES = [1, 2, 3, 4];
const LACKING = rgb(230, 0, 18);

/**
 * An entry without an amount counts as a need of 0.
 */
const isCovered = ({ type, id, num = 0 }: ItemRecord): boolean => heldOf(type, id) >= num;

/** Every horse with its values, and the training that raises them. */
export class HorseRaceMyStableLayer extends RaceScreen {
	private readonly list = listIn(find(this.ui, "slv_sm1gn3_liebiao", Panel), HorseRow.HEIGHT, () => new HorseRow());
	/**
	 * One cell for each kind, in the order of KINDS, so kind 1 is found at index 0.
	 */
	private readonly feed = KINDS.map((kind) => ItemCell.inBox(find(this.ui, `img_smmj2_icon${kind}`, Panel)));

	constructor() {
		super({ layout: ui_saima_majiu2_json, title: STRID.SM_MAJIU });
		this.write("lb_saima1_shuoming", described(DESCRIPTION));
		for (const kind of KINDS) this.onButton(`btn_smmj2_xunyang${kind}`, () => this.onUpgrade(kind));
	}

	protected updateInfo(keepsPlace = false): void {
		const { purpleAdd, orangeAdd, redAdd } = HorseRaceManager.getStableAddInfo();
		this.list.present(HorseRaceManager.getMyStableList(), keepsPlace);
		this.write("lb_sm1gn3_shuliang3", HorseRaceManager.getMyHorseNum());
		// The order of this array ties each bonus to its kind: purple is 1, orange 2 and red 3, as
		// in the names of the labels.
		[purpleAdd, orangeAdd, redAdd].forEach((bonus, i) => {
			this.showBonus(i + 1, bonus, keepsPlace);
			this.showCost(i + 1);
		});
	}

	private showBonus(kind: number, bonus: readonly string[], marksChanges: boolean): void {
		for (const value of VALUES) {
			const label = find(this.ui, `lb_smmj2_shuxing${value}_${kind}`, Text);
			// The figures arrive as text and are shown divided by 100, so 250 reads +2.5. Where
			// int yields NaN, the label reads +0.
			const words = `+${(int(bonus[value - 1]) || 0) / 100}`;
			// The old text must be compared before it is overwritten, or no change would ever be
			// noticed. The pulse takes 0.4 seconds, and is left out on entering.
			if (marksChanges && label.text !== words) label.run(sequence(scaleTo(0.2, 1.5), scaleTo(0.2, 1)));
			label.text = words;
		}
	}

	private showCost(kind: number): void {
		const cost = getItemListByStr(DataManager.getBaseRaceUpStableInfoById(kind)?.cost);
		const items = cost.filter(({ type }) => type === ITEM_TYPE.ITEM);
		const coins = cost.filter(({ type }) => type === ITEM_TYPE.COIN);
		const cell = this.feed[kind - 1];
		for (const item of items) {
			// The cell gets a copy without the name, while the tap gets the whole item.
			cell?.showItem({ ...item, name: "" }).openDetailOnTap(item);
			cell?.setNumber(`${UI_Tools.getNumString(heldOf(item.type, item.id))}/${item.num}`);
			cell?.setNumColor(isCovered(item) ? WHITE : LACKING);
		}
		for (const price of coins)
			this.write(`lb_smmj2_huafei${kind}`, UI_Tools.getNumString(price.num ?? 0)).color = isCovered(price)
				? WHITE
				: LACKING;
		// Items and coins must both suffice. If the cost holds neither, every() is true and the
		// button is enabled.
		UI_Tools.setBtnEnabled(this.button(`btn_smmj2_xunyang${kind}`), [...items, ...coins].every(isCovered));
	}

	private onUpgrade(kind: number): void {
		const heard = onReply<"5102">((reply) => {
			MSG_horseRace_upStable.recv(reply);
			afterRefresh([ITEM_TYPE.ITEM], () => {
				UI_Tools.showTips(STRID.XLCG);
				// The reply may come after the screen is gone. The tip is still shown then, but
				// nothing is drawn.
				if (this.alive) this.updateInfo(true);
			});
		}, REFUSALS);
		MSG_horseRace_upStable.send(kind, heard);
	}
}
