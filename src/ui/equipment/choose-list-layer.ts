/*
 * Offers a list to choose from in one of two modes, set by the request given to open: selling
 * goods of one kind, or picking fodder for a treasure. offers builds the list for both, and
 * confirm parts the ways. Fodder goes back to the opener through showHeads and the layer closes; a
 * sale may first ask for consent, is then sent, and the list is read again. What differs between
 * kinds of sale comes from SALES, so the selling code needs no case for each.
 */
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getMissingExp, MOST_FODDER } from "#model/treasure/strengthening";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { MSG_RESULT_SELL } from "#msg/sell";
import { MSG_RESULT_WEAPON, MSG_weapon_lock } from "#msg/treasure";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ChoiceList } from "#ui/widgets/choice-list";
import { onReply } from "#utils/replies";
import { OTHERWISE } from "#utils/tips";
import { type FeedRequest, itemType, type SaleRequest } from "./args";
import { fodderOffer, type Offer } from "./offers";
import { SALES, type Sale } from "./sales";

/** Chooses things to sell, and stays open after a sale; or chooses what a treasure is fed with. */
export class ChooseListLayer extends ChoiceList<Offer> {
	/**
	 * Holds a valid request before open is called, so the other methods need no check for null.
	 */
	private request: SaleRequest | FeedRequest = { type: itemType.EQUIPSELL };

	open(request: SaleRequest | FeedRequest): void {
		this.request = request;
		if (request.type !== itemType.INTENSIFYTREASURE) return this.present(SALES[request.type].look, this.offers());
		const goal = [STRID.SJSX, getMissingExp(request.grown)] as const;
		const look = { title: STRID.XZSC, action: STRID.QD, totalCaption: STRID.HDJYAN, goal };
		this.present(look, this.offers(), request.chosedArr);
	}

	private offers(): Offer[] {
		const { request } = this;
		if (request.type === itemType.INTENSIFYTREASURE)
			return TreasureManager.getFodderList(request.grown).map(fodderOffer);
		// Without an except the comparison is with undefined, which no id equals, so the whole
		// offer stays.
		return SALES[request.type].offers().filter(({ id }) => id !== request.except);
	}

	protected override readAnew(): void {
		this.relist(this.offers());
	}

	// ---- taps

	protected override pick(offer: Offer): void {
		// Counts what is chosen before this tap: with MOST_FODDER already chosen the tap only
		// brings a tip and never reaches super.pick. Sales have no such limit here.
		const isFull = this.request.type === itemType.INTENSIFYTREASURE && this.chosen.length >= MOST_FODDER;
		if (isFull) UI_Tools.showTips(STRID.BWBCSG);
		else super.pick(offer);
	}

	protected confirm(chosen: readonly Offer[]): void {
		if (this.request.type === itemType.INTENSIFYTREASURE) this.feed(this.request, chosen);
		else this.onSell(SALES[this.request.type], chosen);
	}

	protected close(): void {
		this.remove();
	}

	private feed({ showHeads }: FeedRequest, chosen: readonly Offer[]): void {
		const host = SceneManager.getTopLayer();
		// Runs at once, or from the hint when something precious is among the fodder. An empty
		// choice is handed over too, which lets the player clear what he chose before.
		const handOver = (): void => {
			showHeads(chosen.map(({ id }) => id));
			host.removeSystemHintLayer();
			this.close();
		};
		if (chosen.some(({ isPrecious }) => isPrecious))
			host.showSystemHintLayer(handOver, null, makeStr(STRID.NXZDCL2, STRID.BW));
		else handOver();
	}

	// ---- selling

	private onSell(sale: Sale, chosen: readonly Offer[]): void {
		if (chosen.length === 0) return UI_Tools.showTips(STRID.QXZYCS);
		// The entries are joined with nothing between them, so whatever keeps them apart has to be
		// part of each entry.
		const sell = (): void => this.sell(sale, chosen.map(({ entry }) => entry).join(""));
		// Either a grown or a precious thing brings up the warning; isGrown is passed on as well,
		// so the dialog can tell the two cases apart.
		const isGrown = chosen.some(({ hasGrown }) => hasGrown);
		if (isGrown || chosen.some(({ isPrecious }) => isPrecious))
			SceneManager.getTopLayer().showOnSellConfirmLayer(sale.warning, sell, isGrown);
		else sell();
	}

	private sell({ send, sold, failed, flags, purse }: Sale, list: string): void {
		send(list, (reply, stateCode, msgId) => {
			if (stateCode === MSG_RESULT_SELL.ERROR && failed) return UI_Tools.showTips(failed);
			if (stateCode !== MSG_RESULT_SELL.OK) return UI_Tools.showErrorInfo(msgId, stateCode);
			// Takes the first of the three fields that is present. A 0 counts as present, since ??
			// passes over null and undefined only.
			const brought = reply?.reward ?? reply?.mkzNum ?? reply?.itemnum ?? 0;
			UI_Tools.showTips(makeStr(sold, brought));
			if (purse) DataManager.roleBaseInfo[purse] += brought;
			afterRefresh(flags.join(","), () => this.updateAfterSell());
		});
	}

	updateAfterSell(): void {
		// The empty choice goes with the sale, as what was chosen has just been sold. The other
		// calls that list anew leave this argument out.
		if (this.alive) this.relist(this.offers(), []);
	}

	// ---- locking war banners

	protected override toggleLock({ id }: Offer): void {
		MSG_weapon_lock.clientInfo.weaponProductionSeqId = id;
		const locked = onReply<"2403">(
			(reply) => {
				MSG_weapon_lock.recv(reply);
				// Looked up by id when the reply arrives, so the new state lands in the record's
				// present entry, if there still is one.
				const banner = DataManager.roleBaseInfo.weaponList.find((one) => one.id === id);
				if (banner) banner.lockState = MSG_weapon_lock.serverInfo.state;
				if (this.alive) this.relist(this.offers());
			},
			{ [MSG_RESULT_WEAPON.NOWEAPON]: STRID.JQBCZ, [OTHERWISE]: STRID.CZUOSB },
		);
		MSG_weapon_lock.send(locked);
	}
}
