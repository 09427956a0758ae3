/*
 * Builds one button for each entry of a `Tabs` map and keeps the row in step with the hero and the
 * open page. The buttons are made once, in the constructor; `draw` then settles which are in
 * sight, shares out the width among those, and colours them by their state. That order matters,
 * because the widths depend on which buttons are visible and the red dots depend on the widths.
 */
import { DIR_UI } from "#cfg/res";
import { ui_zhenrong_biaoqian_json } from "#cfg/res.gen";
import { STRID } from "#cfg/texts";
import { Button, find, type Node, Picture, parseColor, pt, Text } from "#kit";
import type { RoleTank } from "#model/record/role-tank";
import { UI_Tools } from "#ui/framework/ui-tools";
import { isShown, lockOf, type Tab, type Tabs } from "./tabs";

const GAP = 3;
const LIT = parseColor("#fff2d6");
const DIM = parseColor("#e2c68e");
const LOCKED = parseColor("#a08a6a");

/** A row of tabs that fills its box. All are in sight at once: there is nothing to scroll. */
export class TabStrip {
	/**
	 * In the order of the map, which is also the order from left to right.
	 */
	private readonly entries: { id: number; tab: Tab; button: Button }[];

	/** `stem`: of the buttons' names, which end in their page's id. */
	constructor(
		private readonly box: Node,
		private readonly tabs: Tabs,
		stem: string,
		choose: (id: number) => void,
	) {
		this.entries = [...tabs].map(([id, tab]) => {
			const button = box.addChild(find(UI_Tools.getUI(ui_zhenrong_biaoqian_json), "btn_tab", Button));
			button.name = `${stem}${id}`;
			find(button, "lb_tab", Text).text = STRID[tab.label];
			UI_Tools.onGuidedClick(button, tab.guide ?? "", () => choose(id));
			return { id, tab, button };
		});
	}

	/**
	 * Works for a change of hero as well as of page: locks and red dots are asked for again at
	 * every call.
	 */
	draw(hero: RoleTank, openId: number): void {
		for (const { tab, button } of this.entries) button.visible = isShown(tab);
		this.spread(this.entries.map(({ button }) => button).filter((button) => button.visible));
		for (const { id, tab, button } of this.entries) {
			// `lockOf` goes through `pageFor`: for a hero with legendary ranks the awakening tab
			// is judged by the legendary tab's conditions.
			const locked = lockOf(this.tabs, id, hero) !== null;
			// Being open outranks being locked for the colour, though the lock icon below still
			// shows on an open tab that is locked.
			const color = id === openId ? LIT : locked ? LOCKED : DIM;
			button.ground = id === openId ? "skin/tab-on" : "skin/tab";
			const icon = find(button, "img_tab", Picture);
			icon.file = `${DIR_UI}zhenrong/${locked ? "suo" : tab.icon}.png`;
			icon.color = color;
			find(button, "lb_tab", Text).color = color;
			// The dot sits 10 from the right edge, so `spread` must have set the width first. A
			// locked tab shows no dot, and its check is not even run.
			UI_Tools.showRedDotAction(button, !locked && (tab.dot?.(hero.id) ?? false), pt(button.width - 10, 60), 0.8);
		}
	}

	/** Each is as wide as its word, and they share what is left. */
	private spread(buttons: Button[]): void {
		const words = buttons.map((button) => Math.max(find(button, "lb_tab", Text).natural(0).width, 44));
		// One more gap is added to the box because the sum counts a gap after the last button too.
		// With a box of 600 and words of 44, 60 and 100, spare is (603 - 213) / 3 = 130, giving
		// widths of 174, 190 and 230, which fill 600 with two gaps. Words too wide for the box
		// make spare negative, and the buttons shrink.
		const spare = (this.box.width + GAP - words.reduce((sum, width) => sum + width + GAP, 0)) / buttons.length;
		let left = 0;
		buttons.forEach((button, i) => {
			button.width = Math.floor((words[i] ?? 0) + spare);
			// `x` is the middle of the button, while `left` runs along the edges.
			button.x = left + button.width / 2;
			left += button.width + GAP;
		});
	}
}
