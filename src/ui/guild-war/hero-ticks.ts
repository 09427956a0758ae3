/** Heroes to tick, over the whole window: those that are lent, or those of the war team. */
import { ui_juntuan_juntuanzhan_xuanzewujiang1_json, ui_juntuan_juntuanzhan_xuanzewujiang2_json } from "#cfg/res";
import { CheckBox, director, find, layOut, Panel, Text, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import type { Picked } from "#model/guild-war/pick";
import { ItemCell } from "#ui/framework/item-cell";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn, type RowList } from "#ui/widgets/row-list";
import { Parts } from "#utils/parts";
import { showHero } from "./faces";

/**
 * One row's data. Whether `owner` and `loansLeft` are present decides which panels the row shows.
 */
export interface OfferedHero extends Picked {
	fight: number;
	tankBreak: number;
	owner?: { name: string; quality: number };
	/** Of a rented one, as it is to read. */
	loansLeft?: string | undefined;
}

const ROW_HEIGHT = 148;

/**
 * A row keeps no choice of its own. It asks the window whether its hero is veiled or chosen each
 * time it is filled.
 */
class UI_RentTankPanel extends LayoutRow<OfferedHero> {
	private readonly head = ItemCell.inBox(find(this.ui, "img_jtjtzxzwj2_icon", Widget), true);
	private readonly box = find(this.ui, "cb_jtjtzxzwj2_xuanze", CheckBox);

	constructor(private readonly ticks: HeroTicks) {
		super(ui_juntuan_juntuanzhan_xuanzewujiang2_json);
		find(this.ui, "lb_jtjtzxzwj2_mingcheng", Text).keepsToOneLine = true;
	}

	/**
	 * Writes every label, with "" where there is nothing to say, so no words of a hero shown
	 * earlier stay behind.
	 */
	initData(hero: OfferedHero): void {
		const { tankId, tankBreak, fight, owner, loansLeft } = hero;
		const [name, quality] = showHero(this.head, tankId, tankBreak);
		this.write("lb_jtjtzxzwj2_mingcheng", name).color = UI_Tools.getColorWithQualityBlack(quality);
		this.write("lb_jtjtzxzwj2_zhanli", fight);
		this.write("lb_jtjtzxzwj2_chiyouzhe", owner?.name ?? "").color = UI_Tools.getColorWithQualityBlack(
			owner?.quality ?? 1,
		);
		this.write("lb_jtjtzxzwj2_jieci", loansLeft ?? "");
		// The test is for undefined, not for emptiness: a `loansLeft` of "" would still show its
		// panel.
		find(this.ui, "panel_loan", Widget).visible = owner !== undefined;
		find(this.ui, "panel_jieci", Widget).visible = loansLeft !== undefined;
		find(this.ui, "panel_veil", Widget).visible = this.ticks.isVeiled(hero);
		this.box.selected = this.ticks.isChosen(hero);
		// The window decides about the tap. `toggle` ends by drawing the list again, which sets
		// this box from `chosen`, so a refused tap leaves no tick behind.
		this.box.onChange(() => this.ticks.toggle(hero));
		find(this.ui, "panel_row", Panel).ground = this.box.selected ? "skin/paper-on" : "skin/paper";
	}
}

/**
 * Keeps the choice and the list, while a subclass says who is veiled, which taps are refused and
 * what confirming does. The subclass also fills the list, by giving heroes to `draw`.
 */
export abstract class HeroTicks extends TopBaseLayer {
	protected readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_juntuanzhan_xuanzewujiang1_json));
	protected readonly back = Parts.onButton(this.ui, "btn_jtjtzxzwj1_fanhui", () => this.remove());
	protected readonly list: RowList<OfferedHero>;
	/** In the order in which they were ticked. */
	protected chosen: Picked[] = [];

	/**
	 * `most` appears in the counter only. A limit on the number of ticks has to come from
	 * `whyNotToggle`.
	 */
	constructor(private readonly most: number) {
		super();
		// The window takes the height of the screen and is laid out before the list is built in
		// its scroll area.
		this.ui.height = director.height;
		layOut(this.ui);
		this.list = listIn(find(this.ui, "slv_jtjtzxzwj1_gundongqu", Widget), ROW_HEIGHT, () => new UI_RentTankPanel(this));
		Parts.onButton(this.ui, "btn_jtjtzxzwj3_queding", () => this.confirm());
	}

	/**
	 * Public, unlike its neighbours, because the rows call it.
	 */
	abstract isVeiled(hero: Picked): boolean;
	/** The words that refuse a tap on his box; "" lets it pass. */
	protected abstract whyNotToggle(hero: Picked): string;
	/**
	 * Called by the confirm button, whatever the number of ticks, so zero is a case to handle
	 * here.
	 */
	protected abstract confirm(): void;

	/**
	 * Compares ids, not objects, so a hero who arrives again as a new object still counts as
	 * chosen.
	 */
	isChosen({ id }: Picked): boolean {
		return this.chosen.some((one) => one.id === id);
	}

	/**
	 * The refusal is asked for before anything changes, so `whyNotToggle` sees the choice as it
	 * was before the tap. With a and b chosen, a tap on a leaves b; another tap on a gives b, a,
	 * since a returning hero goes to the end.
	 */
	toggle(hero: Picked): void {
		const refusal = this.whyNotToggle(hero);
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		if (refusal) UI_Tools.showTips(refusal);
		else this.chosen = this.isChosen(hero) ? this.chosen.filter(({ id }) => id !== hero.id) : [...this.chosen, hero];
		// Needed after a refusal too, to set the tapped box back.
		this.draw();
	}

	/** The list keeps its place. */
	protected draw(heroes = this.list.entries): void {
		// Called without heroes, this passes the list its present entries, and the rows read the
		// choice again.
		this.list.redraw(heroes);
		Parts.write(this.ui, "lb_jtjtzxzwj3_xuanzeshu", `${this.chosen.length}/${this.most}`);
	}
}
