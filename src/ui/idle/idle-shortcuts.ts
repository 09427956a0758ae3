/*
 * Shows and hides the buttons at the patrol window's edges, lights their dots and opens what they
 * lead to. What to show comes from two sources: the player's record, which updateTopButton reads
 * at once, and server answers about tasks, day 7, welfare and the double eleven, which redraw
 * their own button when they arrive. Both end in show(), which sets visibility, dot and glow
 * together. The constructor has to lay the buttons out before show() is used, since dots are
 * placed by the buttons' sizes. News of a turned day goes through the record and the requests
 * again.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_rorad_rorad0_json } from "#cfg/res";
import { switches } from "#cfg/switches";
import { Button, director, find, layOut, listen, Node, pt, type Size, Widget } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { DataManager } from "#model/data-manager";
import { Carnival, carnival } from "#model/day7/carnival";
import { ELEVEN_CHANGED } from "#model/festival/records";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { IdleManager } from "#model/idle/idle-manager";
import { getItemListByStr, getTypeListByItemList } from "#model/items";
import { DAY_TURNED } from "#model/record/role-news";
import { type Claimable, hasDailyReward, TASKS_SEEN } from "#model/tasks/tasks";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { Msg_day7_get_info } from "#msg/day7";
import { MSG_elevenActivity_info } from "#msg/festival";
import { MSG_Get_taiping_list, MSG_Get_task_list } from "#msg/tasks";
import { MSG_Get_TWActivity_List } from "#msg/welfare";
import { MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { openFlashSale, openWelfare } from "#ui/widgets/event-ways";
import { onReply } from "#utils/replies";
import { untilHeard } from "#utils/until-heard";

/**
 * Both are called without their object from here on, so they must not come to depend on `this`.
 */
const { getFunctionOpenInfo, goTo } = FunctionOpenManager;
const { BOSSBATTLE, HORSERACE, JUHUN, REWARDBACK, TASK } = LEVELLIMIT_TYPE;

/** `ispayreward` of a player who has taken the reward for his first recharge. */
const TAKEN = 2;
/** Seconds for which the last look at the tasks holds. */
const TASKS_HOLD = 10;

/** By `isholiday`. */
const FESTIVALS: Record<number, [button: string, open: () => void]> = {
	1: ["shuangshier", () => SceneManager.showLayer(LAYER_ID.DOUBLETWELVEACTIVITY)],
	2: ["juhun", () => goTo(JUHUN, LAYER_ID.JUHUNACTIVITY)],
	3: ["saima", () => goTo(HORSERACE, LAYER_ID.HORSERACEMAINLAYER)],
};

/** The buttons at the edges of the patrol's window, and its countdown. Those in sight close up by themselves. */
export class IdleShortcuts extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad0_json));
	readonly countdown = find(this.ui, "img_rorad_ditu", Widget);
	/**
	 * The two halves come in separate answers, and either one lights the dot of the quest book.
	 */
	private readonly claimable: Claimable = { canGetTaskReward: false, canGetTaiPingReward: false };
	/** When the tasks were last looked at. */
	private getTaskTime = 0;

	constructor(window: Size) {
		super();
		this.ui.size = window;
		const taps: Record<string, () => void> = {
			qirihuodong: () => SceneManager.showLayer(LAYER_ID.DAY7),
			shouchongjiangli: () => this.OnShouchongClick(),
			tuangou: openFlashSale,
			guajibaoxiang: () => this.dupBox(),
			shijieboss: () => goTo(BOSSBATTLE, LAYER_ID.BOSSBATTLE),
			gjzhushou: () => SceneManager.getTopLayer().showTopRewardBackMainLayer(),
			// A tap asks for the list anew; the welfare screen opens from onWelfareList, once the
			// answer is there.
			fulihd: () => NET.asQuestion(() => MSG_Get_TWActivity_List.send(this.onWelfareList)),
			shuangshiyi: () => SceneManager.showLayer(LAYER_ID.DOUBLEELEVENACTIVITY),
			...Object.fromEntries(Object.values(FESTIVALS)),
		};
		const buttons = Object.entries(taps).map(([name, act]) => UI_Tools.onClick(this.button(name), act));
		// Hidden ones have no box: each gets the one in which its dot will stand.
		for (const button of buttons) button.visible = true;
		layOut(this.ui);
		// They stay hidden until show() has something to go by. The button of the quest book is
		// not in `taps`, so this loop leaves it as it is.
		for (const button of buttons) button.visible = false;
		UI_Tools.onGuidedClick(this.button("taipingyaoshu"), GUIDE_BTN_NAME.BTN_TAIPINGYAOSHU, () => this.taiping());
		listen(this, ELEVEN_CHANGED, () => this.showDoubleEleven());
		// The news may carry one flag alone; markTasks keeps the other as it was.
		listen(this, TASKS_SEEN, (seen) => this.markTasks(seen as Partial<Claimable>));
		listen(this, DAY_TURNED, () => {
			this.updateTopButton();
			this.start();
			this.checkTWActivity();
		});
	}

	private button(name: string): Button {
		return find(this.ui, `btn_gjgj0_${name}`, Button);
	}

	private show(name: string, isShown: boolean, hasDot = false, glows = false): void {
		const button = this.button(name);
		button.visible = isShown;
		// The dot sits 8 short of the button's width and height: on a button of 80 by 80 at (72,
		// 72). A hidden button gets neither dot nor glow, whatever the caller passes.
		UI_Tools.showRedDotAction(button, isShown && hasDot, pt(button.width - 8, button.height - 8));
		UI_Tools.showButtonLight(button, isShown && glows);
	}

	// ---- when they are looked at

	/** With every start of the loop. */
	readonly start = untilHeard(this, () => {
		this.updateDay7();
		if (isOpen(TASK)) this.updateTaiPingMagic();
	});

	/** The screen was out of sight. */
	cameBack(): void {
		// Draws from what is already known, without a request. A button that start() has not
		// brought up stays away.
		if (this.button("qirihuodong").visible) this.showDay7();
		// Last looked at second 100, a return at 105 sends nothing, while one at 110 asks again.
		if (isOpen(TASK) && director.now - this.getTaskTime >= TASKS_HOLD) this.updateTaiPingMagic();
	}

	/** All that the player's record decides. */
	updateTopButton(): void {
		const { isbossopen, isgroupopen, ispayreward, isholiday } = DataManager.roleBaseInfo;
		const box = IdleManager.getPassBox();
		this.show("shouchongjiangli", switches.IS_OPEN_ACTIVITY === 1 && ispayreward !== TAKEN, true);
		this.show("tuangou", Boolean(isgroupopen), true);
		// Without a box `box?.isOpen` is undefined, so the dot falls back to the default, false.
		this.show("guajibaoxiang", box !== null, box?.isOpen);
		this.show("shijieboss", getFunctionOpenInfo(BOSSBATTLE).isShow, Boolean(isbossopen), Boolean(isbossopen));
		this.show("gjzhushou", getFunctionOpenInfo(REWARDBACK).isShow);
		// The keys come back as strings, hence Number(). An `isholiday` of 2 shows "juhun" and
		// hides the other two; a value that is not in the table hides all three.
		for (const [holiday, [name]] of Object.entries(FESTIVALS))
			this.show(name, isholiday === Number(holiday), true, true);
		this.updateDoubleEleven();
	}

	// ---- the quest book

	taiping(): void {
		FunctionOpenManager.ifOpen(TASK, () => SceneManager.getTopLayer().showTaskMainLayer());
	}

	updateTaiPingMagic(): void {
		const onQuests: ReplyCallback<"4501"> = (reply, stateCode) => {
			if (stateCode === MSG_STATE_OK) this.markTasks({ canGetTaiPingReward: Boolean(reply?.isCanGetReward) });
		};
		const onTasks: ReplyCallback<"1901"> = (reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK) return;
			// Has to come before the next line, which judges by the `serverInfo` of this message
			// and not by the reply itself.
			MSG_Get_task_list.recv(reply);
			this.markTasks({ canGetTaskReward: hasDailyReward(MSG_Get_task_list.serverInfo) });
		};
		NET.quietly(() => {
			MSG_Get_taiping_list.send(onQuests);
			MSG_Get_task_list.send(onTasks);
		});
		// Counted from the sending, not from the answer: a request that fails also holds back the
		// next look in cameBack().
		this.getTaskTime = director.now;
	}

	private markTasks(seen: Partial<Claimable>): void {
		// Merges into the lasting flags. If the tasks have set theirs to true and the quests then
		// answer false, the dot stays lit.
		const { canGetTaskReward, canGetTaiPingReward } = Object.assign(this.claimable, seen);
		// An answer may come after the screen has gone: the flags are still kept, but nothing is
		// drawn.
		if (this.alive) this.show("taipingyaoshu", true, canGetTaskReward || canGetTaiPingReward);
	}

	// ---- the box for passing a city

	private dupBox(): void {
		const box = IdleManager.getPassBox();
		if (box)
			SceneManager.getTopLayer().showPreviewBoxInfo(box.reward, box.isOpen, BOX_TYPE.DUP_CHALLENGE_BOX, 0, box.name);
	}

	/**
	 * The gain is worked out first, while the record still holds the old `passrewardid`. The new
	 * one, 0 if the reply has none, is stored before updateTopButton() asks for the box again.
	 */
	readonly onBoxTaken = onReply<"4008">(({ passrewardid = 0 }) => {
		const gain = getItemListByStr(IdleManager.getPassBox()?.reward);
		SceneManager.UpdateRoleBaseInfoByTypelist(getTypeListByItemList(gain), undefined, undefined, undefined, true);
		UI_Tools.showReward(gain);
		DataManager.roleBaseInfo.passrewardid = passrewardid;
		this.updateTopButton();
	});

	// ---- activities

	private OnShouchongClick(): void {
		ActivityManage.openActivity = ActivityType.ACTIVITY_SHOUCHONG;
		SceneManager.showLayer(LAYER_ID.ACTIVITY);
	}

	private updateDay7(): void {
		// Either condition is enough to hide the button at once and spare the request.
		if (switches.IS_OPEN_ACTIVITY !== 1 || !DataManager.roleBaseInfo.isDay7Open) return this.show("qirihuodong", false);
		// The state code is not looked at: after a refusal, too, the button is drawn from what
		// carnival() holds.
		NET.quietly(() => Msg_day7_get_info.send(() => this.alive && this.showDay7()));
	}
	private showDay7(): void {
		this.show("qirihuodong", carnival().isOpen && DataManager.roleBaseInfo.isDay7Open, Carnival.isRedDot());
	}

	private updateDoubleEleven(): void {
		if (!DataManager.roleBaseInfo.iselevenopen) return this.show("shuangshiyi", false);
		// A button already in sight is left alone, because show() without further arguments would
		// put out its dot and glow until showDoubleEleven() runs again.
		if (!this.button("shuangshiyi").visible) this.show("shuangshiyi", true);
		NET.quietly(() => MSG_elevenActivity_info.send(MSG_elevenActivity_info.recv));
	}
	private showDoubleEleven(): void {
		const waits = DailyActivitiesManager.isHaveRewardsForElevenActivity();
		this.show("shuangshiyi", Boolean(DataManager.roleBaseInfo.iselevenopen), waits, waits);
	}

	/** The welfare button shows while the server lists any. */
	readonly checkTWActivity = untilHeard(this, () => {
		// An answer with any other state hides the button, and show() then drops the dot as well.
		// The same message sent by a tap goes to onWelfareList instead, which opens the screen.
		const heard: ReplyCallback<"2475"> = (reply, stateCode) => {
			const isTold = stateCode === MSG_STATE_OK;
			if (isTold) TWActivityManager.resetTitleInfo(reply ?? {});
			if (this.alive) this.show("fulihd", isTold && TWActivityManager.hasAny(), TWActivityManager.hasRedDot());
		};
		NET.quietly(() => MSG_Get_TWActivity_List.send(heard));
	});

	private readonly onWelfareList = onReply<"2475">((reply) => {
		TWActivityManager.reset(reply);
		openWelfare();
	});
}
