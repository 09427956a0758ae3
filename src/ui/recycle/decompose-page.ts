/*
 * Shows the things chosen for decomposing on stands around a furnace, and burns them when the
 * server has agreed. BinPage holds the choice and talks to the server; this class fills the choice
 * from the picker, the automatic selection or the cross on a stand, and draws it through
 * showHeads. The array shown remembers who stands where, apart from the order in chosen.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_huishouzhan_fenjie_json } from "#cfg/res";
import { type Armature, Button, find, pt, type Size } from "#kit";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { MOST_DECOMPOSED } from "#model/recycle/candidates";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { BinPage } from "./bin-page";
import { Stand } from "./stand";
import type { DecomposeTab } from "./tabs";

type Spare = RoleTank | RoleEquip;

/** Above the furnace's foot. */
const MOUTH = 90;
const INTO_THE_FIRE = 0.6;

/** Five stands around the furnace. */
export class DecomposePage extends BinPage<Spare, DecomposeTab> {
	private readonly furnace = this.ring.addChild(UI_Tools.createNewUIAnimation("huishouzhan_lu"));
	/**
	 * Added between furnace and blaze, an order that also settles the drawing: stands before the
	 * furnace, flames before the stands.
	 */
	private readonly stands = Array.from({ length: MOST_DECOMPOSED }, (_, at) => this.newStand(at));
	private readonly blaze = this.ring.addChild(UI_Tools.createNewUIAnimation("fenjie_hecheng_shengji"));
	/** By stand. One who is taken off leaves a gap until somebody new is chosen. */
	private shown: readonly (Spare | undefined)[] = [];

	constructor(area: Size, tab: DecomposeTab) {
		super(area, ui_huishouzhan_fenjie_json, tab);
		for (const figure of [this.furnace, this.blaze]) {
			figure.position = this.middle;
			figure.scale = this.depthOfRing;
		}
		this.furnace.play(0);
		Parts.write(this.foot, "lb_hsz3gn1_shuoming", tab.note);
		Parts.onButton(
			this.foot,
			"btn_hsz3gn1_zigong",
			this.unlessBusy(() => this.autoAdd()),
		);
		const decompose = find(this.foot, "btn_hsz3gn1_fenjie", Button);
		UI_Tools.onGuidedClick(
			decompose,
			GUIDE_BTN_NAME.DECOMPOSE_BTN,
			this.unlessBusy(() => this.breakDown(decompose)),
		);
	}

	/**
	 * The handlers look up this.shown[at] at the tap and not here, because a stand gets new
	 * occupants while it lives.
	 */
	private newStand(at: number): Stand {
		const stand: Stand = new Stand(
			this.placeOf(at, this.depthOfRing ** 0.75),
			this.unlessBusy(() => this.showListLayer()),
			this.unlessBusy(() => this.reduceOne(stand, this.shown[at])),
			at === 0 ? GUIDE_BTN_NAME.DECOMPOSE_ADD : "",
		);
		stand.name = `stand${at + 1}`;
		stand.scale = this.standScale;
		stand.flyOutOf(this.middle);
		return this.ring.addChild(stand);
	}

	/** Who is drawn anew keeps his stand. */
	protected showHeads(): void {
		// Matched by id, since a refresh may bring new objects for the same things. With A, B, C
		// shown and B taken off, the places are A, gap, C. If D is then chosen as well, it has no
		// place yet, so the stands are filled afresh from the left: A, C, D.
		const places = this.shown.map((one) => this.chosen.find(({ id }) => id === one?.id));
		const isNew = this.chosen.some((one) => !places.includes(one));
		this.shown = isNew ? [...this.chosen] : places;
		for (const [at, stand] of this.stands.entries()) stand.show(this.shown[at]);
	}

	protected playResult(): Armature {
		const mouth = pt(this.middle.x, this.middle.y + MOUTH * this.depthOfRing);
		// The stands empty into the furnace while the blaze plays. The blaze is returned because
		// BinPage ends the result when that animation completes.
		for (const stand of this.stands) stand.vanishInto(mouth, INTO_THE_FIRE);
		this.blaze.play(0);
		return this.blaze;
	}

	// ---- taps

	protected openPicker(): void {
		const { candidates } = this.tab;
		SceneManager.getTopLayer().showChooseItemToBreakDown(candidates, this.chosen, (chosen) => this.choose(chosen));
	}

	private autoAdd(): void {
		const [cheap, ifNone] = this.tab.autoAdd();
		if (cheap.length === 0) UI_Tools.showTips(ifNone);
		// Replaces the former choice instead of adding to it, even when nothing was found: then
		// the tip appears and the stands are cleared.
		this.choose(cheap);
	}

	private reduceOne(stand: Stand, thing: Spare | undefined): void {
		// The array shown stays as it is; the next showHeads no longer finds the thing in chosen
		// and leaves its place empty.
		this.chosen = this.chosen.filter((one) => one !== thing);
		stand.show(null);
	}

	private breakDown(button: Button): void {
		if (this.chosen.length === 0) UI_Tools.showTips(this.tab.addFirst);
		else this.send(button);
	}
}
