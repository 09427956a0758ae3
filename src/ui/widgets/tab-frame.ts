/**
 * A row of tabs with a page for each. A page is built when it is first needed; while another one is shown it is parked,
 * and keeps its list, its place in it and the request it waits for. The pages are the frame's children.
 */
import { type Button, getTheme, Node, parseColor, pt } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";

export interface Tab<Page> {
	id: number;
	/** In the layout: `{ "button": …, "file": "skin/tab", "style": "tab", "label": … }`. */
	button: Button;
	/** Builds its page; null leaves the place empty. Several tabs may answer with the same page. */
	page(): Page | null;
	/** A value of `GUIDE_BTN_NAME`. */
	guide?: string;
	/** Asked at a tap; whoever refuses tells the player why. */
	allows?(): boolean;
}

/** `isFirst`: the page has not been in sight since the visit began. */
type Shown<Page> = (page: Page, isFirst: boolean, id: number) => void;

/** Lights a tab's button, or puts it out. */
export function lightTab(button: Button, isLit: boolean): void {
	const look = isLit ? "tab-on" : "tab";
	button.ground = `skin/${look}`;
	const color = getTheme().styles[look]?.color;
	if (button.caption && color) button.caption.color = parseColor(color);
}

export class TabFrame<Page extends Node> extends Node {
	/** The id of the tab that is lit; null before the first visit. */
	current: number | null = null;
	/** Hears of every change of the tab, also to one without a page. */
	onChange = (_id: number): void => {};
	private readonly pages = new Map<number, Page>();
	private readonly seen = new Set<number>();

	constructor(
		private readonly tabs: readonly Tab<Page>[],
		private readonly shown: Shown<Page> = () => {},
	) {
		super();
		for (const tab of tabs) {
			const choose = (): void => {
				if (tab.id !== this.current && (tab.allows?.() ?? true)) this.show(tab.id);
			};
			if (tab.guide) UI_Tools.onGuidedClick(tab.button, tab.guide, choose);
			else UI_Tools.onClick(tab.button, choose);
		}
		hasPages(
			this,
			() => this.current,
			(id) => id !== null && this.show(id),
		);
	}

	/** Stands in this box, and makes every page as large as it. */
	fill(box: Node): void {
		this.size = box.size;
		box.addChild(this);
	}

	/** A visit begins with this tab. */
	begin(id: number): void {
		this.seen.clear();
		this.show(id);
	}

	/** An id without a tab changes nothing. */
	show(id: number): void {
		if (!this.tab(id)) return;
		this.current = id;
		for (const tab of this.tabs) lightTab(tab.button, tab.id === id);
		for (const page of this.pages.values()) UI_Tools.setPanelOutScreen(page);
		this.onChange(id);
		const page = this.page(id);
		if (!page) return;
		UI_Tools.setPanelInScreen(page);
		const isFirst = !this.seen.has(id);
		this.seen.add(id);
		this.shown(page, isFirst, id);
	}

	/** The page of a tab; a new one waits out of sight. */
	page(id: number): Page | null {
		const page = this.pages.get(id) ?? this.tab(id)?.page();
		if (!page) return null;
		this.pages.set(id, page);
		if (page.parent !== this) {
			if (this.width > 0) page.size = this.size;
			UI_Tools.setPanelOutScreen(page);
			this.addChild(page);
		}
		return page;
	}

	/** The red dot on a tab's corner. */
	mark(id: number, shown: boolean): void {
		const button = this.tab(id)?.button;
		if (button) UI_Tools.showRedDotAction(button, shown, pt(button.width - 8, button.height - 6));
	}

	/** A locked tab is dim and takes no taps; `show` still opens its page. */
	setLocked(id: number, isLocked: boolean): void {
		const button = this.tab(id)?.button;
		if (!button) return;
		button.bright = !isLocked;
		button.touchEnabled = !isLocked;
	}

	private tab(id: number): Tab<Page> | undefined {
		return this.tabs.find((tab) => tab.id === id);
	}
}
