import type { response4903 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { director, Node } from "#kit";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { getItemListByStr, getTypeListByItemList, type ItemRecord } from "#model/items";
import { discountGoodsOf } from "#model/terrace/discount-goods";
import { BOX_STATUS, BOXES, isClosed, isFight, Terrace } from "#model/terrace/terrace";
import { MSG_bronzePeacockTerrace_info, MSG_bronzePeacockTerrace_openBox } from "#msg/terrace";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Suspense } from "#ui/widgets/suspense";
import { onReply, orElse } from "#utils/replies";
import { BoxPanel } from "./box-panel";
import { REFUSALS } from "./words";

const MIDDLE_BOX = 5;
const SECONDS_TO_FIGHT = 1;

const statusOf = ({ boxId }: BoxPanel): number => Terrace.statusOf(MSG_bronzePeacockTerrace_info.serverInfo, boxId);

function rewardsOf({ boxtype = 0, battleresult, battlereward, goodreward }: response4903): ItemRecord[] {
	if (isFight(boxtype)) return battleresult === BATTLE_RESULT.WON ? getItemListByStr(battlereward) : [];
	return boxtype === BOX_STATUS.BOX_GOODS || boxtype === BOX_STATUS.BOX_BESTGOODS ? getItemListByStr(goodreward) : [];
}

interface Owner {
	/** A strike has ended: the counters have changed. */
	struck(): void;
	/** Its own buttons are locked and freed with the boxes. */
	setTouchEnable(enable: boolean): void;
}

/** The nine boxes, and all that follows from a strike. One strike is under way at a time. */
export class BoxField extends Node {
	isLocked = false;
	private readonly boxPanelArr: BoxPanel[];
	private readonly suspense = this.addChild(new Suspense());

	constructor(
		ui: Node,
		private readonly owner: Owner,
	) {
		super();
		this.boxPanelArr = Array.from({ length: BOXES }, (_, i) => new BoxPanel(ui, i + 1));
		for (const box of this.boxPanelArr) UI_Tools.onClick(box.button, () => this.onOpenBox(box));
	}

	/** As the floor stands, or all closed before a run. A strike that is under way ends at once. */
	show(): void {
		const { ishammer } = MSG_bronzePeacockTerrace_info.serverInfo;
		this.suspense.reveal();
		this.isLocked = false;
		for (const box of this.boxPanelArr) box.show(ishammer ? statusOf(box) : BOX_STATUS.BOX_NOOPEN);
	}

	runChangeBoxAction(): void {
		const { localPos: middle } = this.boxPanelArr[MIDDLE_BOX - 1] as BoxPanel;
		for (const box of this.boxPanelArr) box.shuffle(middle, statusOf(box));
	}

	private setAllBoxTouchEnable(enable: boolean): void {
		this.isLocked = !enable;
		for (const box of this.boxPanelArr) box.button.touchEnabled = enable && isClosed(statusOf(box));
		this.owner.setTouchEnable(enable);
	}

	private onOpenBox(box: BoxPanel): void {
		// A box that comes out of the shuffle takes touches, even if another was struck a moment before.
		if (this.isLocked) return;
		if (Terrace.hammersLeft(MSG_bronzePeacockTerrace_info.serverInfo) <= 0) return UI_Tools.showTips(STRID.CZSLBZ);
		const granted = onReply<"4903">((reply) => this.runOpenBox(box, reply), REFUSALS.openBox);
		this.setAllBoxTouchEnable(false);
		MSG_bronzePeacockTerrace_openBox.send(box.boxId, ...orElse(granted, () => this.setAllBoxTouchEnable(true)));
	}

	private runOpenBox(box: BoxPanel, reply: response4903): void {
		const { boxtype = BOX_STATUS.BOX_NOOPEN, battleOrderTower, shopreward } = reply;
		const rewardsArr = rewardsOf(reply);
		const leadsToFight = isFight(boxtype) && Boolean(battleOrderTower);
		MSG_bronzePeacockTerrace_openBox.recv(reply);
		if (rewardsArr.length > 0) afterRefresh(getTypeListByItemList(rewardsArr));
		const tell = this.suspense.hold(() => {
			// The result screen shows what a fight has won. No scene changes while a screen leaves.
			if (leadsToFight) director.post("the guard's fight", beginFight);
			else if (rewardsArr.length > 0) UI_Tools.showReward(rewardsArr);
		});
		box.strike(boxtype, () => {
			this.owner.struck();
			if (leadsToFight) return this.scheduleOnce(tell, SECONDS_TO_FIGHT);
			this.setAllBoxTouchEnable(true);
			tell();
			const [good] = boxtype === BOX_STATUS.BOX_SHOP ? discountGoodsOf(shopreward) : [];
			if (good)
				SceneManager.getTopLayer().showTopBPTShowDiscountGoodLayer(good.info, good.uniqueId, good.cost, good.percent);
		});
	}
}
