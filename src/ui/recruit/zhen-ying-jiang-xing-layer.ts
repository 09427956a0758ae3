/*
 * Runs the camp draw: a carousel of the current camp's heroes, a single and a tenfold draw, and
 * the exchange of star luck for a lucky hero. The role record drives the screen: updateInfo
 * redraws it and rebuilds the carousel when the camp has changed. A draw goes from call to the
 * server, through onDrawn, which writes the new counts into the record, to reveal, which turns the
 * carousel before the result is told. Once a second tickOn shows the time left, closes a lucky
 * choice that has become too late, and asks for the next camp when the time is up.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import {
	ui_shangcheng_zx_qunxiongjiangxing1_json,
	ui_shangcheng_zx_qunxiongjiangxing3_json,
	ui_shangcheng_zx_qunxiongjiangxing4_json,
} from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, clamp, director, find, Node, Picture, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { campDrawsLeft, canPay, isFree, priceOf, timeUntil } from "#model/recruit/prices";
import { type CampResult, campResults } from "#model/recruit/results";
import { XINGYUNZHI_MAX, ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { MSG_luckyTank, MSG_RESULT_YINYUAN, MSG_yinyuan } from "#msg/recruit";
import { CHOOSEREWARD_OPENTYPE } from "#ui/bag/args";
import { afterRefresh } from "#ui/framework/after-refresh";
import { TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { altarTop, backdrop, showCamp } from "#ui/widgets/hero-stage";
import { Suspense } from "#ui/widgets/suspense";
import { followRecord } from "#utils/follow-record";
import { freeing, onReply } from "#utils/replies";
import { countDraw } from "./draw";
import { EllipseRotateLayer } from "./ellipse-rotate-layer";
import { PriceTag } from "./price-tag";
import { StarGeneral } from "./star-general";

const { ZHENYING_ONE, ZHENYING_TEN } = MSG_YINYUAN_TYPE;

/** The terrace rises to here on short phones, clear of the buttons. */
const LOWEST_TERRACE = 456;
/** Seconds between two questions for the next camp. */
const ASK_EVERY = 5;
/** Milliseconds before a camp's end; a choice made after that may reach the server with the next camp. */
const TOO_LATE = 3000;

/** Seconds for which the carousel is seen to turn. */
const BEFORE_RESULTS = 0.5;

/**
 * Words for the result codes of a refusal. ERROR reads differently for a draw and for the lucky
 * hero, hence two tables.
 */
const DRAW_REFUSALS: Record<number, string> = {
	[MSG_RESULT_YINYUAN.ERROR]: STRID.JXCQSB,
	[MSG_RESULT_YINYUAN.MATERIALNOTENOUGH]: STRID.DJUBZT,
	[MSG_RESULT_YINYUAN.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_YINYUAN.ZHENYINGTIMESFULL]: STRID.GJJGCS,
	[MSG_RESULT_YINYUAN.LEVELNOTENOUGH]: STRID.DJIBZT,
};
const LUCKY_REFUSALS: Record<number, string> = {
	[MSG_RESULT_YINYUAN.ERROR]: STRID.XYMJHS,
	[MSG_RESULT_YINYUAN.STARPOINTNOTENOUGH]: STRID.XYZBZ,
};

/** The camp draw: the day's camp stands on a carousel, draws give its fragments, and star luck buys a lucky hero. */
export class ZhenYingJiangXingLayer extends Node {
	private readonly suspense = this.addChild(new Suspense());
	private readonly terrace = this.addChild(backdrop(ui_shangcheng_zx_qunxiongjiangxing4_json));
	/**
	 * Never lower than LOWEST_TERRACE: an altar top at 400 gives a centre at 456, and the
	 * constructor then lifts the terrace by the same 56, so that heroes and ground stay together.
	 */
	private readonly centre = pt(altarTop().x, Math.max(altarTop().y, LOWEST_TERRACE));
	private readonly luckyLight = this.addChild(UI_Tools.createNewUIAnimation("dz_xingyunjiang"));
	private readonly ellipseLayer = this.addChild(new EllipseRotateLayer(this.centre, 260, 240));
	private readonly head = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_qunxiongjiangxing1_json));
	private readonly foot = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_qunxiongjiangxing3_json));
	private readonly onePrice = PriceTag.inBox(this.foot, "panel_huafei1");
	private readonly tenPrice = PriceTag.inBox(this.foot, "panel_huafei2");
	private readonly tenButton = find(this.foot, "btn_sczxqxjx3_zhanxing10ci", Button);
	/** The camp that stands on the carousel. */
	private camp: number | null = null;
	/**
	 * Ticks since the camp's time ran out, back to 0 as soon as the record has time left again.
	 */
	private secondsOverdue = 0;

	constructor() {
		super();
		this.terrace.y += this.centre.y - altarTop().y;
		this.head.y = director.height - TOP_BAR - this.head.height;
		this.foot.y = TAB_BAR;
		// The lucky heroes hover above the others, smaller and lower where there is little room.
		const room = clamp((this.head.y - this.centre.y) / 520, 0.5, 1);
		// With 390 between the centre and the head, room is 390 / 520 = 0.75: figure and light
		// shrink to three quarters and hover 195 above the centre instead of 260. Both need the
		// same values, or the light would miss the hero.
		for (const hovering of [this.ellipseLayer.centreFigure, this.luckyLight]) {
			hovering.scale = room;
			hovering.position = pt(this.centre.x, this.centre.y + 260 * room);
		}
		this.luckyLight.play(0);
		find(this.foot, "lb_sczxqxjx3_mingcheng1", Text).text = STRID.HSWJ;

		UI_Tools.onClick(find(this.head, "btn_sczxqxjx1_fanhui", Button), () => SceneManager.showLastLayer());
		UI_Tools.onClick(find(this.head, "btn_sczxqxjx1_xingyunmingjiang", Button), () => this.onXingYunMingJiang());
		UI_Tools.onClick(find(this.foot, "btn_sczxqxjx3_zhanxing1ci", Button), (button) => {
			// The next one costs.
			if (isFree(ZHENYING_ONE)) UI_Tools.holdButton(button);
			this.call(ZHENYING_ONE, 1);
		});
		UI_Tools.onClick(this.tenButton, () => this.call(ZHENYING_TEN, 10));
		followRecord(this, () => this.updateInfo(), { isBusy: () => this.suspense.isOn });
		this.schedule(() => this.tickOn(), 1);
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.EQUIP);
		this.updateInfo();
		this.tickOn();
	}

	// ---- drawing

	updateInfo(): void {
		const { starpoint, nowzhenying } = DataManager.roleBaseInfo;
		// Other news of the record, such as a new price or star luck, must not rebuild the
		// carousel, so the figures are replaced for a different camp alone.
		if (nowzhenying !== this.camp) this.changeCamp(nowzhenying);
		find(this.head, "lb_sczxqxjx1_xueliang", Text).text = `${starpoint}/${XINGYUNZHI_MAX}`;
		// The label above shows the true number, while the bar stops at full when star luck
		// exceeds the maximum.
		find(this.head, "pb_sczxqxjx1_xueliang", Bar).percent = Math.min(100, (100 * starpoint) / XINGYUNZHI_MAX);
		find(this.foot, "lb_sczxqxjx3_cishu", Text).text = makeStr(STRID.NCI, campDrawsLeft());
		find(this.foot, "lb_sczxqxjx3_mianfei", Text).visible = isFree(ZHENYING_ONE);
		this.onePrice.visible = !isFree(ZHENYING_ONE);
		this.onePrice.show(priceOf(ZHENYING_ONE));
		this.tenPrice.show(priceOf(ZHENYING_TEN));
	}

	private changeCamp(camp: number): void {
		// At the first call there is no former camp, and so no choice that could belong to one.
		if (this.camp !== null) closeChoice();
		// Must come before the lists are read: showTankList and luckyTankList both look up
		// this.camp, and would still give the former camp's heroes.
		this.camp = camp;
		showCamp(find(this.head, "img_sczxqxjx1_zhenying", Picture), camp);
		const kinds = this.showTankList.flatMap((id) => DataManager.getBaseTankInfoById(id) ?? []);
		this.ellipseLayer.updateSprites(kinds.map((kind) => new StarGeneral(kind)));
		this.ellipseLayer.createChangedHero(this.luckyTankList);
	}

	private get showTankList(): string[] {
		return ZhaoXianManager.getPrivewTankArrByZhenYing(this.camp ?? 0);
	}
	private get luckyTankList(): string[] {
		return ZhaoXianManager.getHeroArrByZhenYing(this.camp ?? 0);
	}

	private tickOn(): void {
		const left = timeUntil(DataManager.roleBaseInfo.lefttime);
		find(this.head, "lb_sczxqxjx1_shijian", Text).text = ZhaoXianManager.convertTime(left);
		if (left < TOO_LATE) closeChoice();
		// The count is tested before it is raised, so the question goes out on the first overdue
		// tick (0) and again at 5, 10 and so on, until the record brings a new time. Without the
		// count, each tick would send one.
		if (left > 0) this.secondsOverdue = 0;
		else if (this.secondsOverdue++ % ASK_EVERY === 0)
			SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ROLE), undefined, undefined, true);
	}

	// ---- draws

	private call(kind: number, times: number): void {
		// A free draw skips both tests. One that costs must fit into the draws left as a whole:
		// with 7 left, ten are refused and not cut down to seven.
		if (!isFree(kind)) {
			if (campDrawsLeft() < times) return UI_Tools.showTips(STRID.CSBZ);
			if (!canPay(priceOf(kind))) return UI_Tools.showTips(STRID.YBAOBT);
		}
		// Off after a single draw too, since both kinds share one request object and one reply
		// handler. It comes on again through freeTenButton.
		this.tenButton.enabled = false;
		MSG_yinyuan.clientInfo.yinyuanType = kind;
		MSG_yinyuan.send(...freeing(this.onDrawn, this.freeTenButton));
	}

	private readonly freeTenButton = (): void => {
		this.tenButton.enabled = true;
	};

	/**
	 * The reply has to be read by recv before serverInfo is used. The new counts and star luck are
	 * then put into the record by hand, because reveal redraws from the record at once and can't
	 * wait for the refresh.
	 */
	private readonly onDrawn = onReply<"1301">((reply) => {
		MSG_yinyuan.recv(reply);
		countDraw();
		afterRefresh([ITEM_TYPE.TANK_PIECE]);
		const { tankstrs, freezynum, dayzynum, starpoint } = MSG_yinyuan.serverInfo;
		const role = DataManager.roleBaseInfo;
		role.Freezynum = freezynum;
		role.Dayzynum = dayzynum;
		role.starpoint = starpoint;
		this.reveal(campResults(tankstrs));
	}, DRAW_REFUSALS);

	/** The carousel turns to the last hero drawn. One result is told there; several get a pop-up. */
	private reveal(results: readonly CampResult[]): void {
		const last = results.at(-1);
		// Comes before the index is looked up below: if the camp has changed meanwhile, updateInfo
		// replaces the carousel's heroes, and an index from the former list would point to another
		// one. It also runs when the reply holds no results.
		if (this.running) this.updateInfo();
		if (!last) return;
		const { tankChipId, tankChipNum, starNum } = last;
		const isOne = results.length === 1;
		// The end of the draw, for both cases. A single result is told when the carousel reaches
		// its hero, several are told after BEFORE_RESULTS, whether or not the carousel has
		// arrived.
		const tell = this.suspense.hold(() => {
			this.freeTenButton();
			if (isOne) return UI_Tools.showTankChipsAndLuck(tankChipId, tankChipNum, starNum);
			// Whoever goes on tapping closes them at once, and would pay for the next ten.
			UI_Tools.holdButton(this.tenButton);
			SceneManager.getTopLayer().showZhenYing_ShowTankChip_Ten(results);
		});
		if (!this.running) return;
		const index = this.getIndexByChipId(tankChipId);
		this.ellipseLayer.setSpriteRotate([{ index, reached: isOne ? tell : () => {} }]);
		if (isOne) return;
		// Keeps the button off for the half second in which the carousel turns; tell switches it
		// on again.
		this.tenButton.enabled = false;
		this.scheduleOnce(tell, BEFORE_RESULTS);
	}

	private getIndexByChipId(chipId: number): number {
		// From the fragment to its hero, and from there to the place in the carousel's list. A
		// hero who isn't in the list gives -1, which becomes 0, so the carousel turns to its first
		// figure.
		return Math.max(0, this.showTankList.indexOf(DataManager.getBaseTankChipById(chipId)?.tankid ?? ""));
	}

	// ---- the lucky hero

	private onXingYunMingJiang(): void {
		// The order must stay that of the camp's lucky list, since the place in it is what the
		// request sends.
		const choices = this.luckyTankList.map((id) => ({ type: ITEM_TYPE.TANK, id: int(id), num: 1 }));
		SceneManager.getTopLayer().showChooseRewardLayer(choices, CHOOSEREWARD_OPENTYPE.CHOOSELUCKYTANK, null, onLuckyHero);
	}
}

/** The request names a hero by its place alone: with the next camp, the player would pay for another one. */
const closeChoice = (): void => SceneManager.getTopLayer().removeChooseRewardLayer();

/**
 * Uses nothing of the layer, so the reply can be handled after the layer has gone.
 */
export const onLuckyHero = onReply<"1302">((reply) => {
	UI_Tools.showTips(STRID.XYMJHC);
	MSG_luckyTank.recv(reply);
	afterRefresh(String(ROLE_FLAG.TANK));
}, LUCKY_REFUSALS);
