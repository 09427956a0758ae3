/**
 * A full screen that lists the player's things of one kind on one tab, and their fragments on the other. It draws itself
 * anew whenever the player record was refreshed. A screen says what it lists.
 */
import { ui_shangfenlie_liebiao_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { followRecord } from "#utils/follow-record";
import { AmountAndAdd } from "./amount-and-add";
import { FragmentRow, type FragmentStack } from "./fragment-row";
import { type NothingKind, NothingToShow } from "./nothing-to-show";
import { type ListRow, ROW_HEIGHT, RowList } from "./row-list";
import { lightTab } from "./tab-frame";

type ListTab = "things" | "fragments";
const TABS: readonly ListTab[] = ["things", "fragments"];
/** Above the fragment that the way back leads to. */
const ROWS_ABOVE = 3;

/** Where the player was, for when he comes back: the tab, and the kind of fragment that he looked at last. */
export interface ListPlace {
	tab: ListTab;
	fragment: number;
}

interface ListLook {
	/** What the top bar shows: a value of `UI_TopInfoPanel.TYPE`. */
	topInfo: number;
	/** Each tab's caption, and what stands in the place of its list when that is empty. */
	things: { caption: string; nothing?: NothingKind };
	fragments: { caption: string; nothing: NothingKind };
	/** In place of "Sell". */
	sellCaption?: string;
	/** The bag whose capacity stands left of the sell button while there are things listed: a value of `AmountAndAdd.TYPE`. */
	bag?: Parameters<AmountAndAdd["open"]>[0];
	/** Outlives the screen. Without it every visit begins with the things. */
	place?: ListPlace;
}

export abstract class TwoTabList<Thing> extends FullScreen {
	protected readonly things = new RowList<Thing>(() => this.newRow());
	protected readonly fragments = new RowList<FragmentStack>(
		() => new FragmentRow({ compose: (stack) => this.compose(stack), lookedAt: (stack) => this.lookedAt(stack) }),
	);
	private readonly corner = find(this.ui, "panel_corner", Panel);
	private readonly capacity: AmountAndAdd | null;
	private readonly nothing = new NothingToShow();
	protected tab: ListTab = "things";

	protected abstract readThings(): readonly Thing[];
	protected abstract newRow(): ListRow<Thing>;
	protected abstract readFragments(): readonly FragmentStack[];
	protected abstract compose(stack: FragmentStack): void;
	/** The sell button, for whatever `tab` lists. */
	protected abstract sell(): void;
	/** The player opens the details of a stack, or the ways to more of it. */
	protected lookedAt({ id }: FragmentStack): void {
		if (this.look.place) this.look.place.fragment = id;
	}
	/** He comes back to the things. */
	protected cameBack(): void {}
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
		this.capacity = look.bag === undefined ? null : this.corner.addChild(new AmountAndAdd());
		const sell = this.onButton("btn_sell", () => this.sell());
		if (sell.caption && look.sellCaption) sell.caption.text = look.sellCaption;
		this.onButton("btn_back", () => SceneManager.showLastLayer());
		followRecord(this, () => this.redraw());
		hasPages(
			this,
			() => this.tab,
			(tab) => this.showTab(tab),
		);
		SceneManager.SetTopInfoType(look.topInfo);
	}

	protected override onEnter(): void {
		const place = SceneManager.isLastLayer && this.look.place;
		SceneManager.isLastLayer = false;
		this.showTab(place ? place.tab : "things");
		if (!place) return;
		if (place.tab === "fragments") this.pointAtFragment(place.fragment);
		else this.cameBack();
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
		const { bag, place } = this.look;
		const { nothing } = this.look[this.tab];
		if (place) place.tab = this.tab;
		if (bag !== undefined) this.capacity?.open(bag);
		this.nothing.visible = isEmpty && nothing !== undefined;
		if (isEmpty && nothing !== undefined) this.nothing.reloadData(nothing);
		this.corner.visible = this.tab === "things" && !isEmpty;
		UI_Tools.showRedDotAction(this.button("btn_fragments"), this.canCompose());
		this.drawn();
	}
}
