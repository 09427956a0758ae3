/** How the shop and the pop-up of a find show a discount good, and how both sell it. */
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, type Node, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { shownQuality } from "#model/shown-quality";
import { type DiscountGood, fullPriceOf } from "#model/terrace/discount-goods";
import { MSG_bronzePeacockTerrace_shop } from "#msg/terrace";
import { receive } from "#ui/framework/after-refresh";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { onReply, orElse } from "#utils/replies";
import { REFUSALS } from "./words";

/** The names of a layout's texts. */
type Labels = Record<"name" | "cost" | "fullPrice" | "discount", string>;

/**
 * The callers pass their own label names, but panel_full and panel_discount are looked up by fixed
 * names, so each layout that is shown here must have both.
 */
export function showTerms(ui: Node, labels: Labels, good: DiscountGood): void {
	const fullPrice = fullPriceOf(good);
	const name = Parts.write(ui, labels.name, good.info.name);
	name.color = UI_Tools.getColorWithQuality(shownQuality(good.info));
	name.keepsToOneLine = true;
	Parts.write(ui, labels.cost, good.cost);
	Parts.write(ui, labels.fullPrice, fullPrice ?? "");
	Parts.write(ui, labels.discount, makeStr(STRID.NZ, UI_Tools.getPercentOff(good.percent / 10)));
	// Without a full price there is nothing to compare with: the text above is left empty and both
	// panels are hidden.
	for (const box of ["panel_full", "panel_discount"]) find(ui, box, Panel).visible = fullPrice !== null;
}

/**
 * The player's ingots are compared with the cost before anything is sent, so a price that is out
 * of reach ends in a tip and no request. In the reply, bought comes last, because the shop's
 * callback redraws from the stored goods and the pop-up's removes its window.
 */
export function buy({ uniqueId, info, cost }: DiscountGood, button: Button, bought: () => void): void {
	if (DataManager.roleBaseInfo.ingot < cost) return UI_Tools.showTips(STRID.YBAOBZ);
	const granted = onReply<"4907">((reply) => {
		MSG_bronzePeacockTerrace_shop.recv(reply);
		receive([info]);
		bought();
	}, REFUSALS.shop);
	MSG_bronzePeacockTerrace_shop.send(uniqueId, ...orElse(granted, UI_Tools.holdButton(button)));
}
