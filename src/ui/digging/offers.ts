/** The buttons below the pit, each with what it costs above it and what is left below. */
import { ITEM_TYPE } from "#cfg/item-type";
import { icon_ingot_png } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, type Node, Panel, Picture, rgb, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { Digs, STATUS_ID, type Status } from "#model/digging/digs";
import { getItemsOf, type Thing } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const COVERED = rgb(248, 239, 200);
const LACKING = rgb(255, 84, 64);

/**
 * The panel that belongs to each stage. Showing one hides the other two, and a null status matches
 * none, so all three go.
 */
const PANELS: Record<Status, string> = {
	[STATUS_ID.EXCAVATE]: "img_smbx2_tishi1",
	[STATUS_ID.OPEN]: "img_smbx2_tishi3",
	[STATUS_ID.REWARDS]: "img_smbx2_tishi4",
};

/**
 * Having exactly the price is enough: 50 held cover a price of 50.
 */
export const isCovered = ({ type, id, num }: Thing): boolean => heldOf(type, id) >= num;

/** Without a price it is free. */
function tag(offer: Node, note: string, price?: Thing, isRedIfLacking = true): void {
	// Fills one offer. A price shows icon and amount, no price shows the "free" text instead; the
	// note is written in both cases.
	const icon = find(offer, "img_price", Picture);
	const amount = Parts.writeOrHide(offer, "lb_price", price?.num);
	Parts.write(offer, "lb_left", note);
	find(offer, "lb_free", Text).visible = !price;
	icon.visible = price !== undefined;
	if (!price) return;
	// Ingots have an icon of their own; for anything else the item's picture is used, or an empty
	// name if there is none.
	icon.file = price.type === ITEM_TYPE.YUANBAO ? icon_ingot_png : (getItemsOf(price)[0]?.img ?? "");
	amount.color = isRedIfLacking && !isCovered(price) ? LACKING : COVERED;
}

function showDig(offer: Node): void {
	// The price is passed on only when the free digs are used up, as tag takes a missing price for
	// free. The button stays enabled at zero, because a tap then explains how to get more.
	const { freeLeft, paidLeft, price } = Digs.nextDig();
	const vip = makeStr(STRID.DQHYJ, DataManager.roleBaseInfo.vipLevel);
	if (freeLeft > 0) tag(offer, makeStr(STRID.WBMFCS, freeLeft));
	else tag(offer, `${vip}: ${makeStr(STRID.JRHKGM, paidLeft)}`, price);
}

function showOpening(offer: Node): void {
	const { freeLeft, paidLeft, price } = Digs.nextOpening();
	if (freeLeft > 0) tag(offer, makeStr(STRID.WBMFCS, freeLeft));
	else tag(offer, makeStr(STRID.JRHKKQ, paidLeft), price);
	// With neither free nor paid openings left the button is switched off, unlike the one for
	// digging.
	UI_Tools.setBtnEnabled(find(offer, "btn_smbx2ts3_kaiqi", Button), freeLeft + paidLeft > 0);
}

/** Who is one VIP level short sees what he is missing. */
function showDoubling(offer: Node): void {
	const { price, vipLevel } = Digs.doubling();
	// If level 5 is needed, a player of level 5 is short by 0 and sees no note, and the amount
	// turns red if he cannot pay. At level 4 the note names the level and the amount is not
	// reddened. At level 3 the offer is hidden.
	const short = vipLevel - DataManager.roleBaseInfo.vipLevel;
	offer.visible = short <= 1;
	tag(offer, short > 0 ? makeStr(STRID.HYJKLQ, vipLevel) : "", price, short <= 0);
}

/** Null: something is under way, and there is nothing to tap. */
export function showOffers(ui: Node, status: Status | null): void {
	const part = (name: string): Panel => find(ui, name, Panel);
	// Object.entries gives the keys as strings, so they are turned back into numbers before the
	// comparison.
	for (const [shownAt, name] of Object.entries(PANELS)) part(name).visible = Number(shownAt) === status;
	// Digging is offered in two places: beside "Open" while a chest is closed, and alone
	// otherwise. The latter is also filled in when the status is null.
	showDig(part(status === STATUS_ID.OPEN ? "panel_dig_again" : "panel_dig"));
	if (status === STATUS_ID.OPEN) showOpening(part("panel_open"));
	if (status !== STATUS_ID.REWARDS) return;
	tag(part("panel_collect"), "");
	showDoubling(part("panel_double"));
}
