/*
 * Opens one post and carries out what the player does with it. `open` works the post out once from
 * the entry and the stored board info; later changes of the player's record refresh only the
 * counts. A challenge is answered by `onFought`, outside the class, because the window closes as
 * soon as the request is sent. Charms are used through the batch pop-up, whose reply comes back to
 * `onUsed`. A refused challenge and a used charm both announce `POSTS_CHANGED`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_kfjjc_guanweiqiangduo_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { announce, Button, find, Panel, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import {
	BOTTOM_GRADE,
	challengesLeft,
	gradeName,
	limitOf,
	type Post,
	type PostEntry,
	PROTECTION_CHARM,
	postOf,
} from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import { serverNow } from "#model/session";
import { ShopManager } from "#model/shops/shop-manager";
import { MSG_ck_fight, MSG_ck_list, MSG_ck_use_campmoney } from "#msg/cross-arena";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { buyByCount } from "#ui/widgets/shop-wares";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { OTHERWISE } from "#utils/tips";
import { POSTS_CHANGED } from "./args";
import { CSATips, serverTag } from "./csa-tips";
import { showHolder } from "./heads";

const NO_TIME = "0:00";

const charmName = (): string => DataManager.getBaseItemInfoById(PROTECTION_CHARM)?.itemName ?? "";
const charmsOwned = (): number => heldItems(PROTECTION_CHARM);
/**
 * Worked out anew at each call, so the number shown and the test in `onChallenge` follow the same
 * rule.
 */
const daresLeft = (): number => challengesLeft(DataManager.roleBaseInfo.vipLevel, MSG_ck_list.serverInfo.campDareCount);

function buyCharms(): void {
	// The charm is sold in the arena's own shop. `shopid` is made a number before it is compared
	// with the item id. If the charm is not listed, nothing is bought.
	const good = ShopManager.getListedGoods(ShopManager.SHOP_TYPE.CSA).find(
		({ shopid }) => int(shopid) === PROTECTION_CHARM,
	);
	if (good) buyByCount(good, () => {});
}

/** A refusal means that the board has let through what it should not: it asks anew. */
const onFought: ReplyCallback<"5407"> = (reply, stateCode, msgId) => {
	if (stateCode !== MSG_STATE_OK) {
		CSATips.showTips(stateCode, msgId);
		return announce(POSTS_CHANGED);
	}
	// `beginFight` takes no arguments, so the reply has to be stored before it is called.
	MSG_ck_fight.recv(reply ?? {});
	beginFight();
};

/** One post: another's can be challenged here, the player's own protected. */
export class TopChallengeKingFight extends PopUpWindow {
	private readonly head = ItemCell.inBox(find(this.ui, "img_kfjjcgwqd_icon", Panel), true);
	private readonly protection = new TickingLabel(find(this.ui, "lb_kfjjcgwqd_shuzhi3", Text));
	private post: Post | null = null;

	constructor() {
		super(ui_tiaozhan_kfjjc_guanweiqiangduo_json, ["btn_kfjjcgwqd_guanbi", "btn_kfjjcgwqd_quxiao"]);
		// `post` is null until `open` has run, and a click then does nothing.
		this.onButton("btn_kfjjcgwqd_tiaozhan", () => this.post && this.onChallenge(this.post));
		this.onButton("btn_kfjjcgwqd_goumai", buyCharms);
		this.onButton("btn_kfjjcgwqd_shiyong", () => this.onUse());
		// Charms can be bought or used while the window is open; following the record keeps the
		// counts right.
		followRecord(this, () => this.changeNum());
		this.closeWhenCaughtUp();
	}

	open(entry: PostEntry): void {
		const post = postOf(entry, MSG_ck_list.serverInfo);
		this.post = post;
		showHolder(this.head, find(this.ui, "lb_kfjjcgwqd_mingcheng", Text), post);
		this.write("lb_kfjjcgwqd_biaoti", post.isOwn ? STRID.WDGW : STRID.GWQD);
		// A holder without a server id has an empty tag, and a fixed text takes its place.
		this.write("lb_kfjjcgwqd_fuwuqi", serverTag(post.serverid) || STRID.WWW2);
		this.write("lb_kfjjcgwqd_guanwei", gradeName(post.grade));
		this.write("lb_kfjjcgwqd_shuzhi1", `${post.weakenValue}%`);
		this.write("lb_kfjjcgwqd_shuzhi2", UI_Tools.getNumString(post.power));
		find(this.ui, "pl_kfjjcgwqd_neirong1", Panel).visible = !post.isOwn;
		find(this.ui, "pl_kfjjcgwqd_neirong2", Panel).visible = post.isOwn;
		UI_Tools.setBtnEnabled(find(this.ui, "btn_kfjjcgwqd_tiaozhan", Button), !post.isOwn);
		this.updateTime(post.freeWeakenTime);
		this.changeNum();
	}

	private changeNum(): void {
		this.write("lb_kfjjcgwqd_xiaohao", daresLeft());
		this.write("lb_kfjjcgwqd_xiaohao3", charmsOwned());
		this.write("lb_kfjjcgwqd_xiaohao4", DataManager.roleBaseInfo.aegis);
	}

	private updateTime(end: number): void {
		// Both times are in milliseconds, and so is the difference. The label is set to a plain
		// zero once the countdown ends.
		this.protection.countDown(end - serverNow(), () => this.write("lb_kfjjcgwqd_shuzhi3", NO_TIME));
	}

	private onChallenge({ gradeId, grade }: Post): void {
		// Both tests come before the request, and the window stays open if either turns the player
		// away.
		if (daresLeft() === 0) return UI_Tools.showTips(STRID.TZCSBZ);
		// A smaller rank is better: with a limit of 50, rank 50 may challenge and rank 51 may not.
		if (MSG_ck_list.serverInfo.rank > limitOf(grade)) return UI_Tools.showTips(STRID.PMWDYQ);
		MSG_ck_fight.send(gradeId, onFought);
		// Closes without waiting for the answer, which `onFought` handles without the window.
		this.remove();
	}

	private onUse(): void {
		const haveNum = charmsOwned();
		// Tested before the number of charms, so that nobody is led to buy one for a post on which
		// it cannot be used.
		if (this.post?.grade === BOTTOM_GRADE) return UI_Tools.showTips(STRID.DQGJBNSY);
		if (haveNum === 0) {
			UI_Tools.showTips(charmName() + STRID.SLBZQX);
			// Having none leads straight on to buying, and the use itself has to be started again
			// afterwards.
			return buyCharms();
		}
		const charms = { type: ITEM_TYPE.ITEM, id: PROTECTION_CHARM, useType: ITEM_TYPE.CAMP_MONEY };
		SceneManager.getTopLayer().showBatchUsePropsLayer(charms, this.onUsed as ReplyCallback);
	}

	private readonly onUsed = onReply<"5412">(
		(reply) => {
			// Has to come first, since the new end time is read from `serverInfo` below.
			MSG_ck_use_campmoney.recv(reply);
			UI_Tools.showTips(charmName() + STRID.SYCG);
			// The reply can arrive after the window has been closed. Its label is then left alone,
			// but the items are still refreshed and the board is still told.
			if (this.alive) this.updateTime(MSG_ck_use_campmoney.serverInfo.freeweakentime);
			afterRefresh([ITEM_TYPE.ITEM]);
			announce(POSTS_CHANGED);
		},
		{ [OTHERWISE]: STRID.GMTJBZ },
	);
}
