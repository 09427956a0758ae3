import { ui_tianzhan_kuafuzhan2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, type Size, size } from "#kit";
import { PlaceScreen, TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { HELP_ID } from "#ui/help/args";

/** The place's name and its two buttons. */
const HEAD = 88;
export const PAGE_BUTTONS = 76;

export const roomBelowHead = (): Size => size(director.width, director.height - TAB_BAR - TOP_BAR - HEAD);
export const roomForPage = (): Size => size(director.width, roomBelowHead().height - PAGE_BUTTONS);

/** What the hegemony's three screens stand on. */
export class TourneyGround extends PlaceScreen {
	constructor() {
		super({
			layout: ui_tianzhan_kuafuzhan2_json,
			title: STRID.KFZBBT,
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			helpId: HELP_ID.CROSSSERVERHEGEMONY,
		});
		this.hideChatButton();
	}
}
