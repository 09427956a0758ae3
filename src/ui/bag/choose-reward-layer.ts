/*
 * Lets the player pick one of several rewards and sends the claim that belongs to the open type.
 * `open` offers the things and sets the button; a tap looks the type up in `CLAIMS` and passes on
 * the chosen thing, its place and the opener's info. Several claims also leave the chosen thing in
 * shared state, outside the message.
 */
import { ui_shangcheng_zx_xuanzejiangli_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { ActivityManage } from "#model/activity/activity-manage";
import { HERO_CHOICE } from "#model/day7/day7-manager";
import { getItemsOf, type Thing } from "#model/items";
import { MSG_LeiChong_Award, MSG_RedTankLogin_Award, MSG_SevenDayLogin_Award } from "#msg/activity-claims";
import { MSG_use_item } from "#msg/bag";
import { Msg_day7_get_daily } from "#msg/day7";
import { MSG_SpringActivity_reward } from "#msg/festival";
import { MSG_luckyTank } from "#msg/recruit";
import type { MsgId, ReplyCallback } from "#net/net";
import { day7Args } from "#ui/day7/args";
import { festivalArgs } from "#ui/festival/args";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Choices } from "#ui/widgets/choices";
import { CHOOSEREWARD_OPENTYPE } from "./args";

/** What the claim of an open type needs to know. */
type ClaimInfo = Partial<Record<"giftBagId" | "activityType" | "activityId" | "functionId" | "limit" | "day", number>>;

/** The handler of whichever message the open type sends. */
type AnyCallback = { [Id in MsgId]: ReplyCallback<Id> }[MsgId];

/** `place` counts from 1. */
type Claim = (thing: Thing, place: number, info: ClaimInfo, callback: ReplyCallback) => void;

/**
 * Which fields of `ClaimInfo` count depends on the open type; a field the opener leaves out is
 * sent as 0.
 */
const CLAIMS: Readonly<Record<number, Claim>> = {
	[CHOOSEREWARD_OPENTYPE.CHOOSELUCKYTANK](_thing, place, _info, callback) {
		// `send` takes no place here, so it has to be in `clientInfo` beforehand; the third thing
		// offered gives 3.
		MSG_luckyTank.clientInfo.chooseindex = place;
		MSG_luckyTank.send(callback);
	},
	[CHOOSEREWARD_OPENTYPE.OPENGIFTBAG](thing, _place, { giftBagId = 0 }, callback) {
		// One box per claim; `BatchChooseRewardLayer` sends the same message for several.
		MSG_use_item.send(giftBagId, thing.id, 1, callback);
	},
	[CHOOSEREWARD_OPENTYPE.DAY7LUCKYTANK](thing, _place, _info, callback) {
		Msg_day7_get_daily.send(HERO_CHOICE, thing.id, callback);
		// The message carries the id alone, so the thing itself is kept here.
		day7Args._getItems = [thing];
	},
	[CHOOSEREWARD_OPENTYPE.LEICHONGREWARDS](thing, place, { activityType = 0, activityId = 0, limit = 0 }, callback) {
		MSG_LeiChong_Award.send(activityType, activityId, place, limit, callback);
		// The two login claims write to the same field, so it holds the latest choice and no more.
		ActivityManage.rewardArr = getItemsOf(thing);
	},
	[CHOOSEREWARD_OPENTYPE.SEVENDAYLOGIN](thing, place, { day = 0 }, callback) {
		MSG_SevenDayLogin_Award.send(day, place, callback);
		ActivityManage.rewardArr = getItemsOf(thing);
	},
	[CHOOSEREWARD_OPENTYPE.REDTANKLOGIN](thing, place, { day = 0 }, callback) {
		MSG_RedTankLogin_Award.send(day, place, callback);
		ActivityManage.rewardArr = getItemsOf(thing);
	},
	[CHOOSEREWARD_OPENTYPE.SPRINGACTIVITY_REWARD](
		thing,
		place,
		{ activityType = 0, functionId = 0, limit = 0 },
		callback,
	) {
		// Here `limit` goes before the place; in `LEICHONGREWARDS` it goes after it.
		MSG_SpringActivity_reward.send(activityType, functionId, limit, place, callback);
		festivalArgs.rewardArr = getItemsOf(thing);
	},
};

/** A reward of which the player takes one thing. It closes as soon as the claim is out; the opener hears the reply. */
export class ChooseRewardLayer extends PopUpWindow {
	private readonly choices = new Choices(this.ui);

	constructor() {
		super(ui_shangcheng_zx_xuanzejiangli_json);
	}

	/** `openType`: a value of `CHOOSEREWARD_OPENTYPE`. */
	open(infoArr: readonly Thing[], openType: number, info: ClaimInfo | null | undefined, callback: AnyCallback): void {
		this.choices.offer(infoArr);
		this.onButton("btn_ok", () => {
			const { chosen, chooseItemTag } = this.choices;
			// Without a choice the window stays open, so the player can still pick.
			if (!chosen) return UI_Tools.showTips(STRID.QXZYGJ);
			// The cast hides which message the handler belongs to, so the opener must pass one
			// that fits `openType`.
			CLAIMS[openType]?.(chosen, chooseItemTag, info ?? {}, callback as ReplyCallback);
			this.remove();
		});
	}
}
