import { director, type Node, type Size, size, type Text } from "#kit";
import { PLACES } from "#model/lineup/order";

/** The pages of the lineup hub. */
export const TANKOPENWINDOW_ID = {
	LEVELUP: 1,
	BREAK: 2,
	CULTIVATE: 3,
	DESTINY: 4,
	AWAKEN: 5,
	EQUIPMENT: 6,
	LEGENDARY: 7,
	WEAPON: 8,
	VICEHERO: 9,
} as const;

/** The `heroIdx` of the last head. */
export const REINFORCEMENTS = PLACES.length;

/** Where the lineup hub opens. */
export const lineupArgs = {
	/** A value of `TANKOPENWINDOW_ID`. */
	pageId: TANKOPENWINDOW_ID.LEVELUP as number,
	/** Whose head is chosen: 0 the lead, 1 to 5 the other places of the formation, then `REINFORCEMENTS`. */
	heroIdx: 0,
	/** Sequence id of the hero shown, which every page reads. The hub sets it; for the single-hero screen its caller does. */
	tankID: "",
	/** Not 0: the single-hero screen was opened from this page of the cross-server formation. */
	isFromCSA: 0,
	/** The reinforcement place last tapped, 1 to 6: the picker fills it, the hero's pop-up empties it. */
	site: 0,
};

/** What `showItemInfo` is given. */
export const GEAR_DETAIL = { ITEM_EQUIP: 1, ITEM_TREASURE: 2, ITEM_WEAPON: 3 } as const;
export type GearDetailKind = (typeof GEAR_DETAIL)[keyof typeof GEAR_DETAIL];
export const DETAIL_OF = {
	equipment: GEAR_DETAIL.ITEM_EQUIP,
	treasure: GEAR_DETAIL.ITEM_TREASURE,
	banner: GEAR_DETAIL.ITEM_WEAPON,
} as const;

/** What `showChooseItemLayer` lists. Gear has other numbers here than in its detail pop-up. */
export const PICKER = { ITEM_TANK: 1, ITEM_EQUIP: 2, ITEM_TREASURE: 3, TANK_HELP: 4, ITEM_WEAPON: 5 } as const;
export type PickerKind = (typeof PICKER)[keyof typeof PICKER];

/** Whether a fate gets its first vice hero, or another one. */
export const VICEHERO_TYPE = { ADD: 1, CHANGE: 2 } as const;

/** News: a hero has come, gone or moved, or wears something else, and the record has it. Whoever shows them redraws. */
export const LINEUP_CHANGED = "the lineup was changed";

/** The game scene's two bars, the heads and the tabs. */
const AROUND_A_PAGE = 396;

/** The size that a host gives its pages. Its fight label lies over their upper right corner, 250 by 60. */
export const pageArea = (): Size => size(director.width, director.height - AROUND_A_PAGE);

/** What a page may ask of the hub, or of the single-hero screen. */
export interface LineupHost extends Node {
	/** Of the hero shown, in `lineupHeroes()`; -1 on the single-hero screen. */
	readonly heroIdx: number;
	/** The fight value of the hero shown. */
	readonly lb_zrs2zr_zhanli: Text;
	openTabPageById(id: number): void;
	/** All that is in sight, from the record as it is now. */
	redraw(): void;
	/** Hero, red dots, fight value and the open page, anew. */
	updateBottomInfo(): void;
	updateHeroListView(): void;
	updateRedDot(): void;
	updateFight(): void;
	onDetails(): void;
	onFashion(): void;
	changeHero(): void;
	/** `step`: -1 or 1. */
	onMoveHero(step: number): void;
}

/** What the hub offers beyond a host. */
export interface LineupHub extends LineupHost {
	/** Shows the hero and the page that `lineupArgs` name, as an entry does. */
	followArgs(): void;
}

/** One tab. Its host is its parent's parent. */
export interface LineupPage extends Node {
	/** Each time it is shown, the first time too. */
	open(): void;
	/** The hero has changed, or another one is shown. */
	UpdateInfo(): void;
	/** A show is on that ends with a drawing of its own. */
	readonly isBusy?: boolean;
	/** The player turns to another page or hero: whatever floats, counts or repeats ends. */
	stopLabelAnimation(): void;
}

declare module "#ui/framework/pages" {
	interface HostedPages {
		lineup: LineupPage;
	}
}
