/*
 * Sells the wares chosen in a list. The entry of SALES picked in open supplies the look, the
 * wares, the message and the texts, so that one flow serves both kinds. A choice goes through the
 * questions to the request, and a good reply rebuilds the list and refreshes the record.
 */
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_SELL } from "#msg/sell";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { ChoiceList, SELL_TYPE } from "#ui/widgets/choice-list";
import { Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { SALES, type TankSellType, type Ware } from "./sales";

/** Heroes for coins, or their fragments for hero souls. It stays open for further sales. */
export class TankSellLayer extends ChoiceList<Ware> {
	private sale: (typeof SALES)[TankSellType] = SALES[SELL_TYPE.TANK];
	/** Until the record has been read anew they are still in it, and must not be offered again. */
	private sold: readonly Ware["owned"][] = [];

	open(type: TankSellType): void {
		this.sale = SALES[type];
		this.present(this.sale.look, this.sale.wares());
	}

	protected override readAnew(): void {
		this.relist(this.sale.wares().filter(({ owned }) => !this.sold.includes(owned)));
	}

	protected close(): void {
		this.remove();
	}

	// ---- selling

	protected confirm(chosen: readonly Ware[]): void {
		if (chosen.length === 0) return UI_Tools.showTips(STRID.QXZYCS);
		// The request is wrapped in a function because up to two questions can come before it. The
		// entries are joined with nothing between them.
		const send = (): void => this.sale.message.send(chosen.map(({ entry }) => entry).join(""), this.hear(chosen));
		// The question about ending bonuses comes first, then the warning if at least one chosen
		// ware is precious.
		askIf(this.sale.endsBonus(chosen.map(({ id }) => id)), STRID.GCZHMC, () => {
			if (chosen.some(({ isPrecious }) => isPrecious))
				SceneManager.getTopLayer().showOnSellConfirmLayer(this.sale.warning, send);
			else send();
		});
	}

	private hear(sold: readonly Ware[]): ReplyCallback<"2091" | "2094"> {
		const { message, texts, goods } = this.sale;
		const heard = (reply: { reward?: number }): void => {
			// The reply is taken in first, as the tip reads getMoney from serverInfo.
			message.recv(reply);
			UI_Tools.showTips(makeStr(texts.sold, message.serverInfo.getMoney));
			// This must precede readAnew, which filters by it.
			this.sold = sold.map(({ owned }) => owned);
			// The window may have been closed while the request was away; the gains are still
			// shown.
			if (this.alive) this.readAnew();
			const preFight = DataManager.roleBaseInfo.fight;
			afterRefresh([goods], () => Gains.float([], preFight));
		};
		return onReply(heard, { [MSG_RESULT_SELL.ERROR]: texts.failed });
	}
}
