/*
 * Shows a single stand on which one thing is chosen, described, priced and sent to be reborn. The
 * tab object supplies whatever differs by kind: candidates, facts, price, an optional question and
 * the request. The choice is kept in `chosen`, used here as a list of at most one; `showHeads`
 * draws the stand and the foot from it. A tap on the button goes through `chongsheng`, which
 * checks the price and asks the question before it sends.
 */
import { ui_huishouzhan_chongsheng_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { type Armature, Button, find, Panel, Picture, pt, type Size, size, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { getItemByIdAndType } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { Parts } from "#utils/parts";
import { BinPage } from "./bin-page";
import { writePrice } from "./price";
import { Stand, type Thing } from "./stand";
import type { RebirthTab } from "./tabs";

const FACTS = 5;
const LARGE = 1.35;
/** With no neighbours, the longest name has room on one line. */
const NAME = size(420, 36);

/** One figure, alone in the light. */
export class RebirthPage extends BinPage<Thing, RebirthTab> {
	private readonly place = pt(0, this.middle.y * 0.7);
	/**
	 * Light, stand and rebirth effect become children of the ring in the order of these fields, so
	 * moving a field also reorders them.
	 */
	private readonly light = this.ring.addChild(UI_Tools.createNewUIAnimation("huishouzhan_guang"));
	private readonly stand = this.ring.addChild(
		new Stand(
			this.place,
			this.unlessBusy(() => this.showListLayer()),
		),
	);
	private readonly rebirth = this.ring.addChild(UI_Tools.createNewUIAnimation("chongsheng"));

	/** `ready`: it lies on the stand from the start. */
	constructor(area: Size, tab: RebirthTab, ready: Thing | null) {
		super(area, ui_huishouzhan_chongsheng_json, tab);
		this.chosen = ready ? [ready] : [];
		this.stand.name = "stand";
		// The root softens the growth with the ring: at its greatest depth of 1.45 the scale is
		// about 1.63, not 1.96.
		this.stand.scale = LARGE * Math.sqrt(this.depthOfRing);
		find(this.stand, "lb_shengjitk2_mingcheng", Text).setBox(NAME.width, NAME.height);
		this.light.position = this.rebirth.position = this.place;
		this.light.play(0);
		const button = find(this.foot, "btn_chongsheng", Button);
		UI_Tools.onClick(
			button,
			this.unlessBusy(() => this.chongsheng(button)),
		);
	}

	protected showHeads(): void {
		const [thing] = this.chosen;
		this.stand.show(thing);
		Parts.writeOrHide(this.foot, "lb_shuoming", thing ? "" : this.tab.note);
		find(this.foot, "panel_chosen", Panel).visible = thing !== undefined;
		// Facts and price need a thing, so an empty stand stops here with the note showing.
		if (!thing) return;
		Parts.write(this.foot, "lb_promise", STRID.CSFHSY);
		const facts = this.tab.facts(thing);
		// Runs over the rows, not the facts, so that rows left over are blanked. A treasure has
		// two facts, which empties rows three to five.
		for (let at = 0; at < FACTS; at++) {
			const [caption = "", value = ""] = facts[at] ?? [];
			Parts.write(this.foot, `lb_shuxing${at + 1}`, caption);
			Parts.write(this.foot, `lb_shuju${at + 1}`, value);
		}
		const { type, id, num } = this.tab.price(thing);
		find(this.foot, "img_huafei", Picture).file = getItemByIdAndType(type, id)?.img ?? "";
		writePrice(this.foot, "lb_huafei", num, heldOf(type, id));
	}

	protected playResult(): Armature {
		this.stand.shine();
		this.rebirth.play(0);
		return this.rebirth;
	}

	// ---- taps

	protected openPicker(): void {
		SceneManager.getTopLayer().showChooseItemToReborn(this.tab.candidates, (thing) => this.choose([thing]));
	}

	private chongsheng(button: Button): void {
		const [thing] = this.chosen;
		if (!thing) return;
		const { type, id, num, ifShort } = this.tab.price(thing);
		// Tabs without `ifShort` pass even when the player holds too little; for ingots the
		// rewards pop-up makes that check.
		if (ifShort && heldOf(type, id) < num) return UI_Tools.showTips(ifShort);
		const question = this.tab.question?.(thing) ?? "";
		askIf(question !== "", question, () => this.send(button));
	}
}
