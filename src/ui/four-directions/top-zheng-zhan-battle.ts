/*
 * Shows the next stage of one camp, with its holder and its drops, and starts the fight. open
 * looks the stage up from the last server info and fills the parts that the constructor made. The
 * reply passes through messageCallback, which closes the pop-up on a refusal, and then through
 * onFought, which stores it and begins the fight.
 */
import { ui_tiaozhan_zzsf_tiaozhan_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, pt } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import type { CampId } from "#model/four-directions/four-directions";
import { getItemListByStr, getTypeListByStr } from "#model/items";
import { getImageInfoById } from "#model/tables/hero-image";
import { MSG_RESULT_ZHENGZHAN, MSG_zhengzhan_fight, MSG_zhengzhan_info } from "#msg/four-directions";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { beginFight } from "#ui/framework/begin-fight";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { onReply } from "#utils/replies";
import { RoleAni } from "#utils/role-ani";

const onFought = onReply<"2450">(
	(reply) => {
		// Stored first, since the next line reads the reward back from serverInfo.
		MSG_zhengzhan_fight.recv(reply);
		beginFight({ refresh: getTypeListByStr(MSG_zhengzhan_fight.serverInfo.reward) });
	},
	{ [MSG_RESULT_ZHENGZHAN.CLEARED]: STRID.YTGDQZ, [MSG_RESULT_ZHENGZHAN.NO_STAGE]: STRID.DQGKSB },
);

/** A camp's next stage: who holds it, and what it drops. */
export class TopZhengZhanBattle extends PopUpWindow {
	/**
	 * Starts without a figure; open loads the one that belongs to the stage.
	 */
	private readonly foe = find(this.ui, "img_tzzzsftz_juese", Panel).addChild(new RoleAni("", true));
	private readonly drops = [1, 2, 3, 4].map((place) =>
		ItemCell.inBox(find(this.ui, `img_tzzzsftz_icon${place}`, Panel)),
	);
	private campId: CampId = 1;

	constructor() {
		super(ui_tiaozhan_zzsf_tiaozhan_json, ["btn_tzzzsftz_guanbi"]);
		this.foe.position = pt(120, 16);
		this.foe.scale = 0.9;
		// Reads campId at the tap, so the request names the camp that was opened last.
		this.onButton("btn_tzzzsftz_tiaozhan", () => MSG_zhengzhan_fight.send(this.campId, this.messageCallback));
		// A fight whose reply was lost may have been won.
		this.closeWhenCaughtUp();
		this.closeAtMidnight();
	}

	open(id: CampId): void {
		this.campId = id;
		// A camp without info is looked up as 0. Everything below allows for a missing stage:
		// texts turn empty and all drop boxes are hidden.
		const stage = CityManager.getBaseDuplicateById(
			MSG_zhengzhan_info.serverInfo[`duplicateInfo${id}`]?.duplicateId ?? 0,
		);
		this.write("lb_tzzzsftz_mingcheng", stage?.duplicateName ?? "");
		this.write("lb_tzzzsftz_shuoming", stage?.miaos ?? "");
		this.write("lb_tzzzsftz_shuoming2", stage?.duihua ?? "");
		this.foe.reload(getImageInfoById(stage?.size_id ?? 0)?.armature);
		this.foe.playStandAni();
		const items = getItemListByStr(stage?.drop);
		// Goes by the four cells and not by the drops. Two drops hide the third and fourth box,
		// and a fifth drop is not shown.
		for (const [at, cell] of this.drops.entries()) {
			const item = items[at];
			// Hides the box around the cell, so that no empty frame remains.
			if (cell.parent) cell.parent.visible = item !== undefined;
			if (!item) continue;
			cell.showItem(item).openDetailOnTap(item).setName("");
			cell.setNumber(null);
		}
	}

	/**
	 * Closes on any state but OK, then passes the reply on either way, so that onFought can still
	 * tell the player why. It is an arrow field, which keeps this bound when it is handed over as
	 * a callback.
	 */
	private readonly messageCallback: ReplyCallback<"2450"> = (reply, stateCode, msgId) => {
		if (stateCode !== MSG_STATE_OK) this.remove();
		onFought(reply, stateCode, msgId);
	};
}
