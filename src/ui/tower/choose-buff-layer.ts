/*
 * Lets the player pick one of the bonuses on offer and pay for it with stars. Opening fills the
 * cards and clears the pick, a tap on a card only marks its place, and the button checks the pick
 * and the stars before it sends the request. The reply goes to the callback that `open` was given.
 */
import { ui_tiaozhan_yzgq_xuanzejiacheng_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { starsForOffer } from "#model/tower/bonuses";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_chooseBuff } from "#msg/tower";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BonusCards, showHeld } from "./bonus-cards";

/** After a group, one of three bonuses must be bought. Whoever opens it hears of the reply, and takes it off. */
export class YZGQChooseBuffLayer extends PopUpWindow {
	private readonly cards = new BonusCards(this.ui, (place) => this.choose(place));
	private chooseBuff = 0;
	private callback?: ReplyCallback<"1702">;

	constructor() {
		super(ui_tiaozhan_yzgq_xuanzejiacheng_json, []);
		this.onButton("btn_tzyzgqxzjc_jixutiaozhan", () => this.goOnChallenge());
	}

	open(callback?: ReplyCallback<"1702">): void {
		this.callback = callback;
		const held = TowerManager.getAddAttribute();
		this.cards.show(TowerManager.getCanChooseAttr() ?? [], starsForOffer);
		// Clears a pick left from an earlier opening, which would otherwise stay ticked and could
		// be sent.
		this.choose(0);
		this.write("lb_available", DataManager.roleBaseInfo.availableStar);
		this.write("lb_none", held.length > 0 ? "" : STRID.MYRHSX);
		showHeld(this.ui, held, "%");
	}

	private choose(place: number): void {
		this.chooseBuff = place;
		this.cards.tick(place);
	}

	private goOnChallenge(): void {
		// Places count from 1, so 0 can stand for no pick.
		if (this.chooseBuff === 0) return UI_Tools.showTips(STRID.QXZYGS);
		// Uses the same function that wrote the prices on the cards, so the check agrees with what
		// the player sees.
		if (DataManager.roleBaseInfo.availableStar < starsForOffer(this.chooseBuff)) return UI_Tools.showTips(STRID.KYXSBZ);
		MSG_tower_chooseBuff.clientInfo.buffNum = this.chooseBuff;
		MSG_tower_chooseBuff.send(this.callback);
	}
}
