/*
 * Shows what a hero needs for the next legendary rank and sends the request for it. A draw reads
 * step and state from the hero; when no step is left, the icon and the pill panel give way to
 * another node and the button is disabled. A tap on a slot leads to the rune's details, to its
 * sources or to the window that wears it. An accepted rank-up sends the runes flying to the orb
 * and shows the gains; while the flight is busy, taps on slots and button are dropped.
 */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { bigImage_zhenrong_xingye_webp, ui_zhenrong_xia7_chaoshen_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, Panel, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import { getItemByIdAndType } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { LEGENDARY_STATE, type LegendaryInfo, nextRank } from "#model/tank/legendary";
import { AWAKEEQUIPSTATUS, runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_tank_awaken } from "#msg/awakening";
import { MSG_RESULT_TANK } from "#msg/growth";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AttributeGrid } from "#ui/widgets/attribute-grid";
import { writeNeed } from "#ui/widgets/cost-cell";
import { GrowthPage, type Standing } from "#ui/widgets/growth-page";
import { PhaseSlots } from "./phase-slots";
import { RankSlot } from "./rank-slot";
import { RuneFlight } from "./rune-flight";

/**
 * `CAN` has no text here, so `onUpgrade` finds no hindrance and goes on to the request.
 */
const HINDRANCES: Readonly<Record<number, string>> = {
	[LEGENDARY_STATE.BREAKLEVEL]: STRID.TPDJBZ,
	[LEGENDARY_STATE.LEVEL]: STRID.DJBZ,
	[LEGENDARY_STATE.RUNE]: STRID.JJSHJJS,
	[LEGENDARY_STATE.ITEM]: STRID.JSSBZ,
};
const REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.JJSB,
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.JBBZT,
	[MSG_RESULT_TANK.MATERIALNOTENOUGH]: STRID.CLBZ,
	[MSG_RESULT_TANK.FULLBREAK]: STRID.WJTPDJ,
	[MSG_RESULT_TANK.LACKTANK]: STRID.WJSLBZ,
	[MSG_RESULT_TANK.LACKLEVEL]: STRID.WJIANG,
	[MSG_RESULT_TANK.LACKAWAKEEQUIP]: STRID.JJSHJJS,
	[MSG_RESULT_TANK.AWAKEMAX]: STRID.YJJZMJ,
	[MSG_RESULT_TANK.LEVELLIMIT]: STRID.DJBZ,
	[MSG_RESULT_TANK.BREAKLIMIT]: STRID.TPDJBZ,
};

/**
 * The text has to take the phase first and the level within it second.
 */
function rankText(text: string, rank: number): string {
	const { phase, level } = TankManager.getLegendaryPhaseAndLevel(rank);
	return makeStr(text, phase, level);
}

/** Four runes and god pills make a legendary rank; five ranks fill an orb. */
export class TankLegendaryLayer extends GrowthPage {
	private readonly attributes = new AttributeGrid(find(this.ui, "panel_attributes", Panel));
	private readonly phases = new PhaseSlots(find(this.ui, "panel_phases", Panel));
	private readonly slots = [1, 2, 3, 4].map(
		(i) => new RankSlot(find(this.ui, `cell_slot${i}`, Panel), (entry) => this.addRune(entry)),
	);
	private readonly flight = this.addChild(new RuneFlight());
	private readonly button = find(this.ui, "btn_zrz3gn_shengji", Button);

	constructor() {
		super(ui_zhenrong_xia7_chaoshen_json, { backdrop: bigImage_zhenrong_xingye_webp, foot: 76 });
		// The pill is the same for each hero, so its cell is filled once and not in `draw`. The
		// name is replaced on a copy; a tap still opens the details of the full record.
		const pill = getItemByIdAndType(ITEM_TYPE.ITEM, ITEM_IDS.GODCELL);
		if (pill)
			ItemCell.inBox(find(this.ui, "cell_pill", Panel))
				.showItem({ ...pill, name: "" })
				.openDetailOnTap(pill);
		UI_Tools.onClick(this.button, () => this.onUpgrade());
	}

	/**
	 * The base class knows nothing of the flight, so whoever stops the page's labels has to stop
	 * it here as well.
	 */
	override stopLabelAnimation(): void {
		super.stopLabelAnimation();
		this.flight.stop();
	}

	// ---- draw

	protected draw(hero: RoleTank): void {
		const step = nextRank(hero);
		const rank = hero.tankwakeLevel;
		this.attributes.show(hero.getAllAtrr(), step ? hero.getAllAtrr(0, 0, 0, rank + 1) : undefined);
		this.phases.show(hero);
		// The slots must be drawn before `drawHint`, which asks them whether their runes are worn;
		// the other way round the hint would describe the hero drawn before.
		this.slots.forEach((slot, i) => {
			const entry = step?.equipArr[i] ?? "";
			const rune = entry ? getItemByIdAndType(ITEM_TYPE.RUNE, runeOf(entry)) : null;
			slot.show(entry, rune, TankManager.getAwakeEquipStatus(hero.id, entry));
			this.write(`lb_rune${i + 1}`, rune?.name ?? "").color = UI_Tools.getColorWithQualityBlack(rune?.quality ?? 0);
		});
		for (const name of ["pl_zrz3gn_icon", "panel_pills"]) find(this.ui, name, Node).visible = step !== null;
		find(this.ui, "pl_zrz3gni_suoding", Node).visible = step === null;
		this.write("lb_zrz3gn_dangqian", rankText(STRID.DQJJ, rank));
		this.drawHint(hero, step);

		// Without a step the cost is 0, which any number of pills meets. Otherwise holding just
		// the cost is enough: 20 pills pay for 20.
		const [pills, cost] = [heldItems(ITEM_IDS.GODCELL), step?.godNum ?? 0];
		writeNeed(find(this.ui, "lb_zrz3gn_xiaohao", Text), `${UI_Tools.getNumString(pills)}/${cost}`, pills >= cost);
		if (this.button.caption) this.button.caption.text = TankManager.isOneKeyLegendary(hero) ? STRID.YJSJ : STRID.SJI;
		// A lack of levels, runes or pills leaves the button enabled, so that a tap can name the
		// hindrance. Just the end of the ranks disables it.
		UI_Tools.setBtnEnabled(this.button, step !== null);
	}

	/** What the hero has to become first, or else what there is to do. */
	private drawHint(hero: RoleTank, step: LegendaryInfo | null): void {
		const hint = find(this.ui, "lb_zrz3gn_tishi", Text);
		// Either level state leads to one text that names both limits, written as unmet. In other
		// states the runes decide: with three of four worn the hint is `YBZBFS`, with all four
		// `WJLJWJ`, which also stands when no step is left.
		const state = TankManager.getLegendaryState(hero);
		if (step && (state === LEGENDARY_STATE.BREAKLEVEL || state === LEGENDARY_STATE.LEVEL))
			writeNeed(hint, makeStr(STRID.XYDJTP, step.levelLimit, step.breakLimit), false);
		else writeNeed(hint, step && !this.slots.every(({ isWorn }) => isWorn) ? STRID.YBZBFS : STRID.WJLJWJ, true);
	}

	// ---- taps

	private addRune(entry: string): void {
		const hero = this.tankInfo;
		if (!hero || this.flight.busy) return;
		const host = SceneManager.getTopLayer();
		const runeId = runeOf(entry);
		const status = TankManager.getAwakeEquipStatus(hero.id, entry);
		// Two statuses end here with a window to read. For the others the rune window opens and
		// takes `heard` along, because it sends the wearing request itself.
		if (status === AWAKEEQUIPSTATUS.HAVEEQUIP) return host.showDetailByIdAndType(runeId, ITEM_TYPE.RUNE);
		if (status === AWAKEEQUIPSTATUS.TOGET) return host.showPathDetailIndependent(ITEM_TYPE.RUNE, runeId);
		const heard = this.hear<"2027">({
			refusals: { [MSG_RESULT_TANK.ERROR]: STRID.CDJJSS },
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK, ROLE_FLAG.RUNE],
			grown: (before) => this.runChangeValueAnimation(before, ""),
		});
		host.showLegendaryRuneLayer(hero.id, int(entry), runeId, heard);
	}

	private onUpgrade(): void {
		const hero = this.tankInfo;
		if (!hero || this.flight.busy) return;
		const state = TankManager.getLegendaryState(hero);
		const hindrance = HINDRANCES[state];
		if (hindrance) UI_Tools.showTips(hindrance);
		// A lack of pills gets the tip and, on top of it, the window with the ways to get them.
		if (state === LEGENDARY_STATE.ITEM)
			SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.ITEM, ITEM_IDS.GODCELL);
		// Nothing below runs in another state, so each hindrance ends before the request.
		if (state !== LEGENDARY_STATE.CAN) return;

		// The rank to be reached, fixed before sending. `celebrate` and `grown` run after the
		// answer, when the record may already have moved: from rank 12 both use 13, while adding 1
		// at that point could give 14.
		const rank = hero.tankwakeLevel + 1;
		const heard = this.hear<"2024">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK, ROLE_FLAG.ITEM, ROLE_FLAG.RUNE, ROLE_FLAG.RUNE_CHIP],
			accepted: MSG_tank_awaken.recv,
			celebrate: (then) => this.flight.start(this.slots, this.phases.getPosOfLightSlot(rank), then),
			grown: (before) => {
				this.phases.burst(rank);
				this.runChangeValueAnimation(before, rankText(STRID.YBJJDJ, rank));
			},
		});
		// The flight starts with the answer, so `flight.busy` cannot turn away a second tap while
		// the request is under way; the lock has to cover that time.
		this.lock(this.button);
		MSG_tank_awaken.send(hero.id, heard, this.errorCallback);
	}

	/**
	 * Wearing a rune and gaining a rank both end here; they differ in the line that leads the
	 * gains.
	 */
	private runChangeValueAnimation(before: Standing, text: string): void {
		this.showGains(before, [{ text }], this.attributes.labels);
	}
}
