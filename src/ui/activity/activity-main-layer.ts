import { ui_huodong_json } from "#cfg/res";
import { entries, int } from "#cfg/table";
import { find, listen, Panel, pt, ScrollView, size } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { DataManager } from "#model/data-manager";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { LEVEL_RISEN } from "#model/record/role-news";
import { MSG_Activity_Award } from "#msg/activity";
import { MSG_ID_ACTIVE_FIRST_RECHARGE_REV } from "#msg/activity-claims";
import { MSG_update_activity_info } from "#msg/role";
import { isMsg, MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { ActivityItemCell } from "./activity-item-cell";
import type { GameActivity } from "./game-activity";
import { GRANTED } from "./granted";
import { PAGES } from "./pages";
import { refusalsOf } from "./refusals";

/** The `type` of an activity whose dot only says that it is new. */
const NOTICE = 4;
/** Up to here `openActivity` is a place in the list. */
const LAST_PLACE = 100;

/** The activity hub: a strip with a tab for each activity that runs, and the page of one of them. */
export class ActivityMainLayer extends FullScreen {
	private readonly strip = find(this.ui, "slv_huodong_icon", ScrollView);
	private readonly _contentLayer = find(this.ui, "panel_pages", Panel);
	private _menuList: ActivityItemCell[] = [];
	/** By the activity's id; each is built when its tab is first chosen. */
	private readonly pages = new Map<string, GameActivity>();
	private page: GameActivity | null = null;

	/** Without an answer it shows what it knew before. */
	private readonly activity_send = keepAsking(
		this,
		() =>
			MSG_Activity_Award.send((reply, stateCode) => {
				if (stateCode === MSG_STATE_OK) MSG_Activity_Award.recv(reply);
				this.redraw();
			}),
		// The kitchen serves at certain hours.
		{ gaveUp: () => this.redraw(), isHourly: true },
	);
	/** Before the first answer nobody knows what runs. */
	private readonly redraw = followRecord(this, () => this.initActivity(), {
		isBusy: () => this._menuList.length === 0,
	});

	constructor() {
		super(ui_huodong_json);
		// The bowl pays by the level.
		listen(this, LEVEL_RISEN, () => this.activity_send.quietly());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.EQUIP);
		// It would float over the pages' own tabs.
		UI_Tools.setChatIconVisible(false);
		if (ActivityManage.getActivityList().length > 0) this.redraw();
		this.activity_send();
	}
	protected override onExit(): void {
		UI_Tools.setChatIconVisible(true);
		this.closePage();
	}
	protected override onDestroy(): void {
		for (const page of this.pages.values()) page.destroy();
	}

	// ---- draw

	/** The open page stays as long as its activity runs. */
	initActivity(): void {
		const open = ActivityManage.getActivityList();
		this.buildTabs(open.filter(({ id }) => PAGES[id]));
		const { openActivity } = ActivityManage;
		const wanted = openActivity > LAST_PLACE ? openActivity : int(open[openActivity]?.id);
		const tab = this._menuList.find(({ entry }) => int(entry.id) === wanted) ?? this._menuList[0];
		const former = this.page;
		this.OnDailyBtnClick(tab);
		// One that has just been opened is drawn already.
		if (this.page === former) this.updateInfo();
		else this.showRedDots();
	}

	private buildTabs(list: ActivityItemCell["entry"][]): void {
		const ids = (rows: typeof list): string => rows.map(({ id }) => id).join();
		if (ids(list) === ids(this._menuList.map(({ entry }) => entry))) return;
		this.strip.removeChildren();
		this._menuList = list.map((entry, i) => {
			const tab = this.strip.addChild(new ActivityItemCell(entry));
			tab.x = i * tab.width;
			tab.setHighlight(int(entry.id) === this.page?.id);
			return UI_Tools.onClick(tab, () => this.OnDailyBtnClick(tab));
		});
		this.strip.innerSize = size(list.length * (this._menuList[0]?.width ?? 0), this.strip.height);
	}

	private updateInfo(): void {
		if (!this.alive) return;
		this.page?.updateInfo();
		this.showRedDots();
	}

	private showRedDots(): void {
		for (const tab of this._menuList) tab.showRedDot(ActivityManage.isShowRedDot(tab.entry.id));
	}

	// ---- taps

	private OnDailyBtnClick(tab: ActivityItemCell | undefined): void {
		if (tab && int(tab.entry.id) === this.page?.id) return;
		this.closePage();
		if (!tab) return;
		const { entry } = tab;
		for (const one of this._menuList) one.setHighlight(one === tab);
		UI_Tools.setFoucusCenter(pt(tab.x + tab.width / 2, 0), this.strip, true);
		ActivityManage.openActivity = int(entry.id);
		this.page = this._contentLayer.addChild(this.pages.get(entry.id) ?? this.build(entry));
		this.page.myOnEnter();
		if (int(entry.type) === NOTICE && !ActivityManage.checkIfTaped(int(entry.id))) this.markSeen(entry.id);
	}

	private build(entry: ActivityItemCell["entry"]): GameActivity {
		const { _contentLayer: box, messageCallback } = this;
		const Page = PAGES[entry.id] as (typeof PAGES)[string];
		const page = new Page({ entry, room: box.size, messageCallback });
		page.retained = true;
		this.pages.set(entry.id, page);
		return page;
	}

	/** It pauses until its tab is chosen again. */
	private closePage(): void {
		this.page?.remove();
		this.page = null;
	}

	/** The dot goes at once. Should the server not hear of it, it comes back with the next player record. */
	private markSeen(id: string): void {
		const activitypoint = [...entries(DataManager.roleBaseInfo.activityIdString, ","), id].join();
		MSG_update_activity_info.recv({ activitypoint });
		const heard: ReplyCallback<"1109"> = (reply, stateCode) => {
			if (stateCode === MSG_STATE_OK && reply) MSG_update_activity_info.recv(reply);
		};
		NET.quietly(() => MSG_update_activity_info.send(activitypoint, heard));
		this.showRedDots();
	}

	// ---- replies

	/** Hears the reply to every claim of a page or of its pop-ups. */
	readonly messageCallback: ReplyCallback = (reply, stateCode, msgId) => {
		const isGranted = stateCode === MSG_STATE_OK;
		if (isGranted) GRANTED[String(msgId) as keyof typeof GRANTED]?.((reply ?? {}) as never, this.page);
		const rewards = ActivityManage.rewardArr;
		ActivityManage.rewardArr = [];
		if (!isGranted) {
			UI_Tools.showRefusal(refusalsOf(msgId), msgId, stateCode);
			// The page may show what holds no more: an hour or a day that is over.
			return this.activity_send.quietly();
		}
		this.updateInfo();
		receive(rewards, () => {
			this.updateInfo();
			// The next answer about the activities would take that gift's page away from under its reward.
			if (!isMsg(msgId, MSG_ID_ACTIVE_FIRST_RECHARGE_REV)) NET.quietly(VipChongZhiManager.updateAfterRecharge);
		});
	};
}
