import { ui_tianzhan_kuafuzhan2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, find, Picture, type Size, size } from "#kit";
import { PlaceScreen, TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { HELP_ID } from "#ui/help/args";

/** The place's name and its two buttons. */
const HEAD = 88;
export const PAGE_BUTTONS = 76;

export const roomBelowHead = (): Size => size(director.width, director.height - TAB_BAR - TOP_BAR - HEAD);

/** What a page needs. Of the room beyond that, a share is left to the banners above it. */
const LOWEST_PAGE = 580;
const FOR_BANNERS = 0.4;

export function roomForPage(): Size {
	const room = roomBelowHead().height - PAGE_BUTTONS;
	return size(director.width, Math.round(room - FOR_BANNERS * Math.max(0, room - LOWEST_PAGE)));
}

/** What the hegemony's three screens stand on. */
export class TourneyGround extends PlaceScreen {
	constructor() {
		super({
			layout: ui_tianzhan_kuafuzhan2_json,
			title: STRID.KFZBBT,
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			helpId: HELP_ID.CROSSSERVERHEGEMONY,
		});
		const painting = find(this.ui, "img_tzkfz2_di", Picture);
		painting.scale = Math.max(1, this.ui.height / painting.height);
		this.hideChatButton();
	}
}
