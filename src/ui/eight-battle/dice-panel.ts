/** The foot of the board: the two dice with their counts, or in their place the choice of points. */
import { STRID } from "#cfg/texts";
import { Button, CheckBox, find, type Node, Panel, rgb, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { type BoardRecord, DICE_TYPE, MOST_POINTS, NORMALDICE_NUM } from "#model/eight-battle/board";
import { directedDice } from "#model/eight-battle/eight-battle-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const LACKING = rgb(255, 40, 16);
const AFFORDABLE = rgb(255, 227, 16);

type Mode = "dice" | "paid" | "free";

/** It begins locked. */
export class DicePanel {
	private readonly dice: Button[];
	private readonly countButtonArr: CheckBox[];
	/** 0 while no points are chosen. */
	private chooseNum = 0;
	/** What a tap is told in place of a throw; "" when it may throw. */
	private refusals = { normal: "", directed: "", pay: "" };

	/**
	 * `send` is called once for each throw, with 0 points for a normal die and the chosen number
	 * for a directed one. Whoever supplies it must see that `release` is called afterwards, or the
	 * dice stay locked.
	 */
	constructor(
		private readonly ui: Node,
		private readonly send: (diceType: number, point: number) => void,
	) {
		this.dice = [
			Parts.onButton(ui, "btn_tzbzt3gn2_putong", () => this.onNormalDice()),
			Parts.onButton(ui, "btn_tzbzt3gn2_dingxiang", () => this.onSpecialDice()),
		];
		Parts.onButton(ui, "btn_tzbzt3gn3_quxiao", () => this.show("dice"));
		Parts.onButton(ui, "btn_tzbzt3gn3_queding1", () => this.throwChosen(""));
		// The refusal is read at the tap and not when the choice opened, since `updateDiceInfo`
		// may have changed it in between.
		Parts.onButton(ui, "btn_tzbzt3gn3_queding2", () => this.throwChosen(this.refusals.pay));
		// The box at index 0 stands for 1 point. `selectedDiceNum` compares tags, so the layout
		// has to tag the boxes from 1 upwards in the same order.
		this.countButtonArr = Array.from({ length: MOST_POINTS }, (_, i) =>
			find(ui, `cb_tzbzt3gn3_xuanxiang${i + 1}`, CheckBox).onChange(() => this.selectedDiceNum(i + 1)),
		);
		this.setLocked(true);
	}

	/** Ready for a throw. A free one has to be made before any other. */
	release(isFree: boolean): void {
		this.setLocked(false);
		this.show(isFree ? "free" : "dice");
	}

	/**
	 * Draws counts and prices and settles what each tap will be told. With 2 directed dice left,
	 * 50 ingots and a price of 100, both `directed` and `pay` refuse for want of ingots; with none
	 * left, `directed` names the missing dice instead, whatever the ingots.
	 */
	updateDiceInfo({ normaldiceleft, suredicecount }: BoardRecord): void {
		const { vipLevel, ingot } = DataManager.roleBaseInfo;
		const { allowed, left, price } = directedDice(vipLevel, suredicecount);
		const count = (name: string, has: number, of: number): void => {
			Parts.write(this.ui, name, `${has}/${of}`).color = has > 0 ? WHITE : LACKING;
		};
		count("lb_tzbzt3gn2_shuliang1", normaldiceleft, NORMALDICE_NUM);
		count("lb_tzbzt3gn2_shuliang2", left, allowed);
		const pay = ingot >= price ? "" : STRID.YBAOBT;
		for (const name of ["lb_tzbzt3gn2_dingxiang", "lb_tzbzt3gn3_huabei"])
			Parts.write(this.ui, name, UI_Tools.getNumString(price)).color = pay ? LACKING : AFFORDABLE;
		this.refusals = {
			normal: normaldiceleft > 0 ? "" : STRID.SJTZSLBZ,
			directed: left > 0 ? pay : STRID.YKTZSLBZ,
			pay,
		};
	}

	private setLocked(isLocked: boolean): void {
		// Only the two dice are locked. The confirm buttons need no lock, as `cast` hides their
		// panel in the same breath.
		for (const die of this.dice) die.touchEnabled = !isLocked;
	}

	/**
	 * "paid" offers confirm and cancel; "free" has its own confirm button and no cancel, so the
	 * player cannot go back to the dice from it.
	 */
	private show(mode: Mode): void {
		find(this.ui, "pl_tzbzt3_gongneng2", Panel).visible = mode === "dice";
		find(this.ui, "pl_tzbzt3_gongneng3", Panel).visible = mode !== "dice";
		find(this.ui, "btn_tzbzt3gn3_queding1", Button).visible = mode === "free";
		for (const name of ["btn_tzbzt3gn3_queding2", "btn_tzbzt3gn3_quxiao"])
			find(this.ui, name, Button).visible = mode === "paid";
		// Every change of mode forgets the chosen points, so a number picked earlier cannot slip
		// into the next throw.
		this.selectedDiceNum(0);
	}

	private selectedDiceNum(points: number): void {
		this.chooseNum = points;
		// All boxes are set again, which keeps one choice at a time and leaves the chosen box on
		// when it is tapped twice.
		for (const box of this.countButtonArr) box.selected = box.tag === points;
	}

	private onNormalDice(): void {
		if (this.refusals.normal) UI_Tools.showTips(this.refusals.normal);
		else this.cast(DICE_TYPE.NORMAL, 0);
	}

	private onSpecialDice(): void {
		if (this.refusals.directed) UI_Tools.showTips(this.refusals.directed);
		else this.show("paid");
	}

	/**
	 * Missing points are reported before a lack of ingots. The free throw passes "" and so skips
	 * the test of the price.
	 */
	private throwChosen(refusal: string): void {
		if (this.chooseNum === 0) UI_Tools.showTips(STRID.QXZTZDS);
		else if (refusal) UI_Tools.showTips(refusal);
		else this.cast(DICE_TYPE.DIRECTED, this.chooseNum);
	}

	private cast(diceType: number, point: number): void {
		// Locking and resetting come before the send, so that a `release` that follows from it has
		// the last word.
		this.setLocked(true);
		this.show("dice");
		this.send(diceType, point);
	}
}
