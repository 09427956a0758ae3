/*
 * Shows one way to recruit as a window: its scene, its hero, and the price or free draw on offer.
 * What never changes is set once in the constructor, while draw() reads the rest from the player's
 * record and the OFFERS entry for the window's id. Nothing here runs on a timer, so a countdown
 * moves on only when draw() is called again.
 */
import { CAMP_NAME } from "#cfg/hero-kinds";
import { ui_shangcheng_zx_zhaoxian2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { Button, find, type Node, Picture, pt, rgb, Text, WHITE, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, type OpenInfo } from "#model/function-open-manager";
import { campDrawsLeft, freeCommonDraws, ingotPriceOf, isFree, priceOf, timeUntil } from "#model/recruit/prices";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import { moneyIcon } from "./price-tag";
import { WAYS, type Way, ZHAOXIAN_ID, type ZhaoXianId } from "./ways";

const LOCKED = rgb(150, 150, 150);
/** Between the window's edge and its picture. */
const RIM = 2;

/** What a window says at this second. */
interface Offer {
	about?: string;
	/** In place of the price, while the next draw is free. */
	free: string;
	/**
	 * An empty note hides its line.
	 */
	note: string;
	isOnSale?: boolean;
	/** Who stands before the door. */
	host: string | number | undefined;
}

const countdown = (due: number): string => ZhaoXianManager.convertTime(timeUntil(due));
/**
 * Empty while the draw is free, because the free label already says so.
 */
const freeIn = ({ one }: Way, due: number): string => (isFree(one) ? "" : makeStr(STRID.NHMF, countdown(due)));

const OFFERS: Record<ZhaoXianId, (way: Way) => Offer> = {
	[ZHAOXIAN_ID.ZHANJIANG](way) {
		const { left, all } = freeCommonDraws();
		// With no free draws left there is nothing to count down to, so a fixed text takes the
		// countdown's place.
		const note = left > 0 ? freeIn(way, DataManager.roleBaseInfo.Leftfreezjtime) : STRID.MFCSYY;
		return { free: makeStr(STRID.BCMFNN, left, all), note, host: 80034 };
	},
	[ZHAOXIAN_ID.SHENJIANG](way) {
		const { nextfreesjtime, iselevenopen } = DataManager.roleBaseInfo;
		// A non-zero iselevenopen shows the badge even on a free draw. Otherwise a discount counts
		// only when the draw costs something.
		const isOnSale = iselevenopen !== 0 || (!isFree(way.one) && ingotPriceOf(way.one).isDiscounted);
		return { free: STRID.BCMF, note: freeIn(way, nextfreesjtime), isOnSale, host: 80013 };
	},
	// The camp on offer decides both the text and the host, who is the first hero listed for it.
	[ZHAOXIAN_ID.JIANGXING]() {
		const { nowzhenying, lefttime } = DataManager.roleBaseInfo;
		return {
			about: makeStr(STRID.NJXSYN, textOf(CAMP_NAME[nowzhenying]), countdown(lefttime)),
			free: STRID.BCMF,
			note: makeStr(STRID.HKCC, campDrawsLeft()),
			host: ZhaoXianManager.getHeroArrByZhenYing(nowzhenying)[0],
		};
	},
};

/** One way to recruit on the mall's page: a view of its place, and what its next draw takes. */
export class DrawWindow {
	/**
	 * This has to stay the first field: the figure's initialiser looks up its panel inside the
	 * button.
	 */
	readonly button = find(UI_Tools.getUI(ui_shangcheng_zx_zhaoxian2_json), "root", Button);
	private readonly figure = this.part("panel_hero").addChild(new RoleAni());
	private readonly way: Way;
	/**
	 * The host of the latest draw(), kept so that showHost can tell a change.
	 */
	private host: Offer["host"];

	constructor(readonly id: ZhaoXianId) {
		this.way = WAYS[id];
		this.button.name = this.way.widget;
		this.button.zoom = 0.02;
		this.figure.scale = 0.72;
		this.words("lb_title").text = this.way.title;
		find(this.button, "img_scene", Picture).file = this.way.scene;
	}

	private part(name: string): Node {
		return find(this.button, name, Widget);
	}
	private words(name: string): Text {
		return find(this.button, name, Text);
	}

	get unlock(): Pick<OpenInfo, "isOpen" | "isShow" | "desc" | "openLevel"> {
		const { unlock } = this.way;
		// A way without an unlock entry is open from the start.
		return unlock
			? FunctionOpenManager.getFunctionOpenInfo(unlock)
			: { isOpen: true, isShow: true, desc: "", openLevel: 0 };
	}

	/** A higher window shows more of its picture. */
	setHeight(height: number): void {
		const { width } = this.button;
		const [view, frame] = [this.part("panel_view"), find(this.button, "img_frame", Picture)];
		this.button.height = height;
		frame.stretch(width, height);
		// At a height of 300 the view is 296 high and centred at 150, which leaves the rim free
		// above and below.
		view.height = height - 2 * RIM;
		view.y = frame.y = height / 2;
		this.part("panel_scene").y = view.height / 2;
		this.part("panel_corner").y = height - 12;
	}

	draw(): void {
		const { way } = this;
		const { isOpen, openLevel } = this.unlock;
		const { levelLimit } = ZhaoXianManager.getZhaoXianInfoByType(way.one);
		// Two gates: the function must be unlocked, and the player must have the level for this
		// draw. A window that passes only the first is drawn in full colour with its hero, but
		// without price, free label, badge or note.
		const offers = isOpen && DataManager.roleBaseInfo.level >= int(levelLimit);
		const { about = way.about, free, note, isOnSale = false, host } = OFFERS[this.id](way);
		// Only the senior draw takes its price from ingotPriceOf, the function that also tells of
		// the discount.
		const price = this.id === ZHAOXIAN_ID.SHENJIANG ? ingotPriceOf(way.one) : priceOf(way.one);

		this.words("lb_about").text = offers ? about : way.about;
		this.part("panel_free").visible = offers && isFree(way.one);
		this.words("lb_mianfei").text = free;
		this.part("panel_cost").visible = offers && !isFree(way.one);
		find(this.button, "img_cost", Picture).file = moneyIcon(price.id);
		// Fractions are cut off, not rounded: 149.9 is shown as 149.
		this.words("lb_xiaohao").text = String(Math.trunc(price.amount));
		this.part("img_5zhe").visible = offers && isOnSale;
		this.words("lb_shijian").text = note;
		this.words("lb_shijian").visible = offers && note !== "";
		this.part("panel_suoding").visible = !isOpen;
		this.words("lb_suoding").text = makeStr(STRID.NJ, openLevel);
		this.part("img_scene").color = isOpen ? WHITE : LOCKED;
		this.figure.visible = isOpen;
		this.showHost(host);
		// The way is asked for its red dot only when the window is open.
		this.showRedDot(isOpen && way.hasRedDot());
	}

	private showHost(host: Offer["host"]): void {
		const kind = DataManager.getBaseTankInfoById(host ?? 0);
		// The same hero is not staged again on repeated draws. If no hero is found for the host,
		// the figure stays as it was.
		if (kind && host !== this.host) standHero(this.figure, kind);
		this.host = host;
	}

	private showRedDot(isShown: boolean): void {
		UI_Tools.showRedDotAction(this.part("panel_corner"), isShown, pt(0, 0));
	}
}
