/*
 * Draws the home screen from the player's record and the button tables, and asks the server what
 * is going on. Drawing uses only what the model holds; answers are stored there first and then
 * cause a redraw. The top buttons pass through topBtnStateList, which is filled from TOP and then
 * laid out, while the houses and the bottom row are drawn directly. Entering draws before it asks,
 * because some questions depend on which buttons show.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhujiemian_shang_json, ui_zhujiemian_xia_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, director, find, layOut, listen, Node, Panel, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { WAR_STATE_CHANGED } from "#model/guild-war/record";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { vigorOfMost } from "#model/home/vigor";
import { ports } from "#model/ports";
import { DAY_TURNED, RED_DOTS_CHANGED } from "#model/record/role-news";
import { NewGrouponManager } from "#model/sales/new-groupon-manager";
import { readNewShop } from "#model/sales/new-shop";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { MSG_Activity_Award } from "#msg/activity";
import { Msg_day7_get_info } from "#msg/day7";
import { MSG_notices, MSG_role_notes } from "#msg/home";
import { MSG_rewards_list, REWARDS_CHANGED } from "#msg/rewards";
import { MSG_get_newgroupon_info, MSG_get_newshop_info } from "#msg/sales";
import { MSG_VipShop_info } from "#msg/shops";
import { MSG_Get_TWActivity_List } from "#msg/welfare";
import { MSG_STATE_OK, NET } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { TAB_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { untilHeard } from "#utils/until-heard";
import { BOTTOM, BOTTOM_BTN_TYPE, isDotted, isOffered, MID, MID_BTN_TYPE, TOP, TOP_BTN_TYPE } from "./buttons";
import { GuildHouse } from "./guild-house";
import { MasteryDot } from "./mastery-dot";
import { NoticeBar } from "./notice-bar";
import { drawPortrait } from "./portrait";
import { markRound, roundButton } from "./round-button";
import { Yard } from "./yard";

/** The event buttons' grid below the notice bar: two rows, as a third would hide the houses' names. */
const GRID = { margin: 9, top: 242, down: 110, rows: 2, inRow: 6 };
/** Seconds: an entry asks about the events unless it did so a moment ago. */
const FRESH = 10;
/** Seconds between two questions for notices. */
const NOTICES_EVERY = 60;

/** The home tab: the player, what is going on, the palace yard, and the ways to what he owns. */
export class MainLayer extends Node {
	static readonly TOP_BTN_TYPE = TOP_BTN_TYPE;
	static readonly MID_BTN_TYPE = MID_BTN_TYPE;
	static readonly BOTTOM_BTN_TYPE = BOTTOM_BTN_TYPE;

	/** The next entry asks about the events, however lately the last one did. */
	isFirstOpen = true;
	/** By `TOP_BTN_TYPE`. An event's own screen may write its entry and call `intimeToShowBtn`. */
	readonly topBtnStateList: Record<number, { isShow: boolean; isShowRed: boolean }> = {};

	private readonly yard = this.addChild(new Yard((type) => this.OnMidBtnClick(type)));
	/**
	 * The order of these fields matters: the header has to exist before head and notes are looked
	 * up in it.
	 */
	private readonly header = this.addChild(UI_Tools.getUI(ui_zhujiemian_shang_json));
	private readonly head = ItemCell.inBox(find(this.header, "panel_touxiang", Panel), true);
	private readonly notes = find(this.header, "btn_zjm_xiaoxi", Button);
	private readonly noticeBar = this.addChild(new NoticeBar());
	private readonly shelf = this.addChild(UI_Tools.getUI(ui_zhujiemian_xia_json));
	/** Each is made when its event first shows. */
	private readonly topButtons = new Map<number, Widget>();
	/**
	 * Indexed by BOTTOM_BTN_TYPE. This works because Object.entries gives integer keys in
	 * ascending order and the types run from 0 without a gap, so index 5 is the menu's button.
	 */
	readonly bottomBtnList = Object.entries(BOTTOM).map(([type, { face }]) =>
		roundButton(face, () => this.OnBottomBtnClick(Number(type))),
	);
	/**
	 * The value of director.now at the last question about the events.
	 */
	private askedAt = 0;
	/** The offers that have answered since the entry. */
	private answered = { activities: false, welfare: false };

	constructor() {
		super();
		this.header.position = pt(0, director.height);
		this.noticeBar.position = pt(director.width / 2, director.height - this.header.height - 8);
		this.shelf.y = TAB_BAR;
		const more = this.bottomBtnList[BOTTOM_BTN_TYPE.GENGDUO] as Widget;
		// The menu opens at the right edge: its button stands last.
		for (const button of [...this.bottomBtnList.filter((one) => one !== more), more])
			this.shelf.addChild(button).flows = true;
		UI_Tools.onClick(find(this.header, "btn_zjm_juese", Widget), () => SceneManager.getTopLayer().showRoleInfoLayer());
		UI_Tools.onClick(this.notes, () => NET.asQuestion(() => MSG_role_notes.send(this.onNotes)));
		if (ports.system === "windows") this.addTestItem();

		// A changed record redraws everything, while the news below redraws only the parts that go
		// by it.
		followRecord(this, () => this.draw());
		listen(this, RED_DOTS_CHANGED, () => this.drawWays());
		// A new day may change both the events and the sales, so both are asked about even if the
		// player stays on this screen.
		listen(this, DAY_TURNED, () => {
			this.askAboutEvents();
			this.askAboutSales();
		});
		// The entries for rewards and for the guild war read these states, and both are top
		// buttons.
		for (const news of [REWARDS_CHANGED, WAR_STATE_CHANGED]) listen(this, news, () => this.updateTopBtnState());
		this.schedule(() => this.askForNotices(), NOTICES_EVERY);
	}

	private addTestItem(): void {
		const item = this.addChild(new Text(STRID.CESHI, 30), 1000);
		item.position = pt(50, director.height - 350);
		UI_Tools.onClick(item, () => SceneManager.showLayer(LAYER_ID.DEBUG));
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoInvisible();
		// Cleared before the questions go out, so that the pay guide waits for answers that come
		// after this entry.
		this.answered = { activities: false, welfare: false };
		// This fills topBtnStateList, which askAboutEvents reads to decide whether to ask about
		// the VIP shop and the seven-day event.
		this.draw();
		DataManager.roleBaseInfo.showRedPoint();
		// With FRESH at 10, a question at second 100 covers an entry at 108, but an entry at 110
		// asks again. A first opening asks regardless.
		if (this.isFirstOpen || director.now - this.askedAt >= FRESH) this.askAboutEvents();
		this.isFirstOpen = false;
		// The sales have no such pause and are asked about at each entry.
		this.askAboutSales();
	}

	// ---- draw

	private draw(): void {
		this.updateInfo();
		this.updateTopBtnState();
		this.drawWays();
	}

	/**
	 * Writes the header from the record. It is also called alone when the notes have been read, as
	 * their dot goes by noteNum.
	 */
	updateInfo(): void {
		const { vipLevel, fight, coin, ingot, noteNum } = DataManager.roleBaseInfo;
		const label = (name: string): Text => find(this.header, `lb_zjm_${name}`, Text);
		drawPortrait(this.head, label("mingcheng"), label("dengji"), find(this.header, "pb_zjm_jingyan", Bar));
		label("vip").text = makeStr(STRID.ZJMVIP, vipLevel);
		label("zhanli").text = UI_Tools.getNumString(fight);
		label("jingli").text = vigorOfMost();
		label("yuanbao").text = UI_Tools.getNumString(ingot);
		label("jinbi").text = UI_Tools.getNumString(coin);
		UI_Tools.showRedDotAction(this.notes, noteNum > 0, pt(62, 62));
	}

	/**
	 * Works out the state of each entry in TOP anew. What an event's own screen has written into
	 * the list therefore lasts only until the next call.
	 */
	updateTopBtnState(): void {
		for (const [type, entry] of Object.entries(TOP))
			this.topBtnStateList[Number(type)] = { isShow: isOffered(entry), isShowRed: isDotted(entry) };
		this.intimeToShowBtn();
	}

	/**
	 * Lays the buttons out from the list as it stands, without asking the entries, so that a state
	 * written from outside takes effect.
	 */
	intimeToShowBtn(): void {
		// Buttons are kept once made, so they are all hidden first and those due are shown again
		// below.
		for (const button of this.topButtons.values()) button.visible = false;
		const shown = Object.entries(this.topBtnStateList).filter(([, { isShow }]) => isShow);
		// The number of rows is fixed, so a row grows instead: 9 buttons need max(6, 5) = 6 in a
		// row, 14 need max(6, 7) = 7.
		const inRow = Math.max(GRID.inRow, Math.ceil(shown.length / GRID.rows));
		// On a screen 618 wide with 6 in a row each button gets (618 - 18) / 6 = 100. The one at
		// index 8 then falls in column 2 of row 1: x is 9 + 2.5 * 100 = 259, y is the height - 242
		// - 110.
		const across = (director.width - 2 * GRID.margin) / inRow;
		shown.forEach(([key, { isShowRed }], at) => {
			const type = Number(key);
			const entry = TOP[type];
			// A type in the list that TOP does not know is passed over, but its place in the grid
			// stays empty.
			if (!entry) return;
			const button =
				this.topButtons.get(type) ?? this.addChild(roundButton(entry.face, () => this.OnTopBtnClick(type)));
			this.topButtons.set(type, button);
			button.visible = true;
			button.position = pt(
				GRID.margin + (0.5 + (at % inRow)) * across,
				director.height - GRID.top - Math.floor(at / inRow) * GRID.down,
			);
			markRound(button, isShowRed);
			if (entry.glows) UI_Tools.showButtonLight(find(button, "img_icon", Widget), isShowRed);
		});
	}

	private drawWays(): void {
		this.yard.draw();
		for (const [type, entry] of Object.entries(BOTTOM)) {
			const button = this.bottomBtnList[Number(type)] as Widget;
			button.visible = isOffered(entry);
			markRound(button, isDotted(entry));
		}
		// Laid out last, because the loop may have changed which buttons are visible.
		layOut(this.shelf);
	}

	// ---- taps

	OnTopBtnClick(type: number): void {
		// A type without an entry does nothing.
		TOP[type]?.tap();
	}
	OnMidBtnClick(type: number): void {
		MID[type]?.tap();
	}
	OnBottomBtnClick(type: number): void {
		BOTTOM[type]?.tap();
	}

	// ---- what is going on; nobody waits for these answers

	private askForNotices(): void {
		// An answer without notices hands the bar an empty list.
		MSG_notices.send(this.messageCallback((reply) => this.noticeBar.tell(reply?.notices ?? [])));
	}

	/**
	 * Sends the questions about the events one after another without waiting; each answer updates
	 * the buttons when it comes, so their order of arrival does not matter.
	 */
	private readonly askAboutEvents = untilHeard(this, () => {
		// Noted when asking, not when answered, so the pause in onEnter counts from the question.
		this.askedAt = director.now;
		MSG_rewards_list.send(this.messageCallback(MSG_rewards_list.recv), true);
		GuildHouse.askForDot();
		this.askForNotices();
		NET.quietly(() => afterRefresh(`${ROLE_FLAG.MESSAGE}`));
		// Asked only if the button shows, as the answer serves only its dot here; the state comes
		// from the last updateTopBtnState.
		if (this.topBtnStateList[TOP_BTN_TYPE.VIPSHOP]?.isShow)
			MSG_VipShop_info.send(
				this.messageCallback((reply) => reply && MSG_VipShop_info.recv(reply)),
				undefined,
				true,
			);
		NET.quietly(() =>
			MSG_Activity_Award.send(
				this.messageCallback((reply) => {
					MSG_Activity_Award.recv(reply);
					// Reported after recv, so that the pay guide finds the activities already
					// stored.
					this.heardOffer({ activities: true });
				}),
			),
		);
		NET.quietly(() =>
			MSG_Get_TWActivity_List.send(
				this.messageCallback((reply = { activityid1: [] }) => {
					// The welfare screen may have opened meanwhile, and needs its details.
					if (this.running) TWActivityManager.reset(reply);
					// Asked after the reset, so it speaks of the new list. If there is no welfare
					// event it reports false, and the pay guide is not started.
					this.heardOffer({ welfare: TWActivityManager.hasAny() });
				}),
			),
		);
		// This callback does not look at the state code: the buttons are worked out again after a
		// failure too.
		if (this.topBtnStateList[TOP_BTN_TYPE.DAY7]?.isShow)
			NET.quietly(() => Msg_day7_get_info.send(() => this.updateTopBtnState()));
	});

	private readonly askAboutSales = untilHeard(this, () => {
		// This dot belongs to a menu entry and so shows on the menu's button in the bottom row;
		// the top buttons need no redraw.
		MasteryDot.ask(() => this.drawWays());
		NET.quietly(() =>
			MSG_get_newgroupon_info.send(this.messageCallback((reply) => NewGrouponManager.reset(reply ?? {}))),
		);
		// A good answer without a body is read as an empty one.
		NET.quietly(() => MSG_get_newshop_info.send(this.messageCallback((reply) => readNewShop(reply ?? {}))));
	});

	/** Hands a good reply on and lays the events out anew. */
	private messageCallback<Reply>(take: (reply: Reply | undefined) => void) {
		return (reply: Reply | undefined, stateCode: number): void => {
			// A failed answer is dropped without a word, and the buttons keep their last state.
			if (stateCode !== MSG_STATE_OK) return;
			// The reply is stored before the redraw, since the entries read the model and not the
			// reply.
			take(reply);
			this.updateTopBtnState();
		};
	}

	private heardOffer(news: Partial<MainLayer["answered"]>): void {
		// Object.assign writes the news into this.answered and returns it, so each answer adds to
		// the earlier one: activities alone is not enough, and the welfare that follows completes
		// the pair.
		const { activities, welfare } = Object.assign(this.answered, news);
		// Whichever answer comes second starts the check, unless the player has left the home
		// screen by then.
		if (activities && welfare && this.running) PayGuideManager.checkPlayPayGuide();
	}

	private readonly onNotes = onReply<"1108">(({ roleNoteList = [] }) => {
		// The notes are marked as received before the header is written, so that its dot follows
		// the new count.
		MSG_role_notes.recv();
		this.updateInfo();
		// The list opens only if the home screen is still the one running; the dot has been
		// updated in either case.
		if (this.running) SceneManager.getTopLayer().showMessageCenterLayer(roleNoteList);
	});
}
