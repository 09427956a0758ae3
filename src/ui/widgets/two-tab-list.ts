/**
 * A full screen that lists the player's things of one kind on one tab, and their fragments on the other. It draws itself
 * anew whenever the player record was refreshed. A screen says what it lists, and opens a tab when it enters.
 */
import { ui_shangfenlie_liebiao_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { FragmentRow, type FragmentStack } from "./fragment-row";
import { type NothingKind, NothingToShow } from "./nothing-to-show";
import { type ListRow, ROW_HEIGHT, RowList } from "./row-list";
import { lightTab } from "./tab-frame";

export type ListTab = "things" | "fragments";
const TABS: readonly ListTab[] = ["things", "fragments"];
/** Above the fragment that the way back leads to. */
const ROWS_ABOVE = 3;

export interface ListLook {
	/** What the top bar shows: a value of `UI_TopInfoPanel.TYPE`. */
	topInfo: number;
	/** Each tab's caption, and what stands in the place of its list when that is empty. */
	things: { caption: string; nothing?: NothingKind };
	fragments: { caption: string; nothing: NothingKind };
	/** In place of "Sell". */
	sellCaption?: string;
}

export abstract class TwoTabList<Thing> extends FullScreen {
	protected readonly things = new RowList<Thing>(() => this.newRow());
	protected readonly fragments = new RowList<FragmentStack>(
		() => new FragmentRow({ compose: (stack) => this.compose(stack), lookedAt: (stack) => this.lookedAt(stack) }),
	);
	/** Left of the sell button, in sight while there are things listed: for the capacity bar. */
	protected readonly corner = find(this.ui, "panel_corner", Panel);
	private readonly nothing = new NothingToShow();
	protected tab: ListTab = "things";

	protected abstract readThings(): readonly Thing[];
	protected abstract newRow(): ListRow<Thing>;
	protected abstract readFragments(): readonly FragmentStack[];
	protected abstract compose(stack: FragmentStack): void;
	/** The sell button, for whatever `tab` lists. */
	protected abstract sell(): void;
	/** The player opens the details of a stack, or the ways to more of it. */
	protected lookedAt(_stack: FragmentStack): void {}
	/** For the red dot. */
	protected canCompose(): boolean {
		return this.readFragments().some(({ owned, needed }) => owned >= needed);
	}
	/** After every change of tab or record. */
	protected drawn(): void {}

	constructor(private readonly look: ListLook) {
		super(ui_shangfenlie_liebiao_json);
		const area = find(this.ui, "panel_list", Panel);
		for (const tab of TABS) {
			const list = area.addChild(this[tab]);
			list.name = tab;
			list.size = area.size;
			const button = this.onButton(`btn_${tab}`, () => tab !== this.tab && this.showTab(tab));
			if (button.caption) button.caption.text = look[tab].caption;
		}
		this.nothing.standIn(area);
		const sell = this.onButton("btn_sell", () => this.sell());
		if (sell.caption && look.sellCaption) sell.caption.text = look.sellCaption;
		this.onButton("btn_back", () => SceneManager.showLastLayer());
		followRecord(this, () => this.redraw());
		SceneManager.SetTopInfoType(look.topInfo);
	}

	/** From its first row. */
	showTab(tab: ListTab): void {
		this.tab = tab;
		if (tab === "things") this.things.present(this.readThings());
		else this.fragments.present(this.readFragments());
		this.drawFrame();
	}

	/** Keeps the place in the list. */
	redraw(): void {
		if (this.tab === "things") this.things.redraw(this.readThings());
		else this.fragments.redraw(this.readFragments());
		this.drawFrame();
	}

	/** Brings a kind of fragment into sight and lets its row shine. */
	protected pointAtFragment(id: number): void {
		const index = this.fragments.entries.findIndex((stack) => stack.id === id);
		if (index < 0) return;
		this.fragments.placeRow(index, Math.max(ROW_HEIGHT, this.fragments.height - ROWS_ABOVE * ROW_HEIGHT));
		const row = this.fragments.cellAtIndex(index);
		if (row instanceof FragmentRow) row.shine();
	}

	private drawFrame(): void {
		for (const tab of TABS) {
			lightTab(this.button(`btn_${tab}`), tab === this.tab);
			this[tab].visible = tab === this.tab;
		}
		const isEmpty = this[this.tab].entries.length === 0;
		const { nothing } = this.look[this.tab];
		this.nothing.visible = isEmpty && nothing !== undefined;
		if (isEmpty && nothing !== undefined) this.nothing.reloadData(nothing);
		this.corner.visible = this.tab === "things" && !isEmpty;
		UI_Tools.showRedDotAction(this.button("btn_fragments"), this.canCompose());
		this.drawn();
	}
}
