/** The strip across the top: four of the player's values, and every change of them. */
import { ui_shangneirong_json } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	Bar,
	Button,
	delay,
	fadeOut,
	find,
	isValid,
	moveBy,
	Node,
	oneLine,
	type Point,
	pt,
	removeSelf,
	rgb,
	ScrollView,
	type Size,
	scaleTo,
	sequence,
	Text,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { VipShopManager } from "#model/shops/vip-shop-manager";
import { ChangeLabels } from "#utils/change-labels";
import { Factories } from "#utils/factories";
import { Fit } from "#utils/fit";

/** Counters, by the names of their widgets: "img_snr_" the ground, "lb_snr_" the value. */
type Counter =
	| "dengji"
	| "mingcheng"
	| "vip"
	| "zhanli"
	| "jingli"
	| "nengliang"
	| "jinbi"
	| "zuanshi"
	| "junhun"
	| "dianquan"
	| "siguobi"
	| "suiling"
	| "jingyan";

const TYPE = {
	DEFAUT: -1,
	DUP: 1,
	EQUIP: 2,
	VIP: 3,
	Rank: 4,
	FRIENDS: 5,
	WEAPON: 6,
	VIPSHOP: 7,
	CORSSSERVERARENA: 8,
	BROKENSPIRIT: 9,
} as const;

type Four = readonly [Counter, Counter, Counter, Counter];
const DEFAULT: Four = ["dengji", "jingli", "zuanshi", "jinbi"];
/** Which four values a type shows, from the left. */
const SLOTS: Partial<Record<number, Four>> = {
	[TYPE.DUP]: ["dengji", "zhanli", "zuanshi", "jinbi"],
	[TYPE.EQUIP]: ["zhanli", "jingli", "zuanshi", "jinbi"],
	[TYPE.VIP]: ["mingcheng", "vip", "zuanshi", "jinbi"],
	[TYPE.Rank]: ["zhanli", "jingli", "zuanshi", "jinbi"],
	[TYPE.FRIENDS]: ["mingcheng", "vip", "zhanli", "jingli"],
	[TYPE.WEAPON]: ["zhanli", "jingli", "jinbi", "junhun"],
	[TYPE.VIPSHOP]: ["zhanli", "jingli", "zuanshi", "dianquan"],
	[TYPE.CORSSSERVERARENA]: ["jingli", "jinbi", "zuanshi", "siguobi"],
	[TYPE.BROKENSPIRIT]: ["dengji", "zhanli", "zuanshi", "suiling"],
};

/** Those whose changes are shown, in this order. */
const ANIMATED = [
	"nengliang",
	"jinbi",
	"jingli",
	"zuanshi",
	"zhanli",
	"junhun",
	"dianquan",
	"siguobi",
	"suiling",
] as const satisfies readonly Counter[];
const PLAIN: readonly Counter[] = ["nengliang", "jingli"];

const BROKEN_SPIRIT = "70394";
/** The level's icon stands in front of its ground. */
const LEVEL_SHIFT = 20;
const GAIN = rgb(0, 255, 0);
const LOSS = rgb(255, 0, 0);
/** Under its value a change can be read beside it. */
const BELOW = 36;

/** Null: the server has not told it yet, so that its first word is no gain. */
function amounts(): Record<(typeof ANIMATED)[number], number | null> {
	const { roleBaseInfo: player } = DataManager;
	return {
		nengliang: player.energy,
		jinbi: player.coin,
		jingli: player.vigor,
		zuanshi: player.ingot,
		zhanli: player.fight,
		junhun: player.mkz,
		dianquan: VipShopManager.info?.vipstamps ?? null,
		siguobi: int(player.aegis) || 0,
		suiling: player.getItemNumByItemId(BROKEN_SPIRIT),
	};
}

const changeOf = (before: number | null, now: number | null): number =>
	before === null || now === null ? 0 : now - before;

/** Stands with its origin at the window's upper left corner. */
export class UI_TopInfoPanel extends Node {
	static readonly TYPE = TYPE;

	private readonly ui = this.addChild(Factories.getUI(ui_shangneirong_json));
	private readonly places: Point[] = (["zhanli", "jingli", "jinbi", "zuanshi"] as const).map(
		(counter) => this.ground(counter).position,
	);
	private readonly area = find(this.ui, "slv_snr_gundongqu", ScrollView);
	private shown: Four = DEFAULT;
	private known = amounts();
	private flying: Text[] = [];

	constructor() {
		super();
		const hidden = [
			"liebiaoanniudi1",
			"liebiaoanniudi2",
			"liebiaoanniudi3",
			"liebiaoanniudi4",
			"fanhuidi",
			"beijingzhedang",
		];
		for (const name of hidden) find(this.ui, `img_snr_${name}`, Widget).visible = false;
		this.backButton.visible = false;
		this.area.touchEnabled = false;
		this.value("dengji").setOutline();
		// Nothing has been shown yet, so nothing has changed either.
		this.known.zhanli = 0;
		this.SetTopInfoType(TYPE.DEFAUT);
	}

	protected override onEnter(): void {
		for (const label of this.flying) if (isValid(label)) label.remove();
		this.flying = [];
		this.updateInfo(true);
	}

	private ground(counter: Counter): Widget {
		return find(this.ui, `img_snr_${counter}`, Widget);
	}
	private value(counter: Counter): Text {
		return find(this.ui, `lb_snr_${counter}`, Text);
	}
	private get backButton(): Button {
		return find(this.ui, "btn_snr_fanhui", Button);
	}

	// ---- which values

	/** An unknown type shows the usual four. */
	SetTopInfoType(type: number): void {
		this.visible = true;
		this.SetAllInvisible();
		this.shown = SLOTS[type] ?? DEFAULT;
		this.shown.forEach((counter, i) => {
			const ground = this.ground(counter);
			ground.visible = true;
			const { x, y } = this.places[i] as Point;
			ground.position = pt(counter === "dengji" ? x + LEVEL_SHIFT : x, y);
		});
	}
	SetAllInvisible(): void {
		const all: Counter[] = ["dengji", "mingcheng", "vip", "jingyan", ...ANIMATED];
		for (const counter of all) this.ground(counter).visible = false;
	}
	SetInvisible(): void {
		this.visible = false;
	}

	// ---- the values

	updateInfo(notAnim = false, showZhanliAni = false): void {
		const { roleBaseInfo: player } = DataManager;
		const now = amounts();
		const before = this.known;
		this.value("dengji").text = makeStr(STRID.NJ, player.level);
		const needed = int(DataManager.getBaseUpgradeInfoById(player.level)?.roleexp) || 0;
		find(this.ui, "pb_snr_dengji", Bar).percent = needed > 0 ? Math.trunc((player.teamexp * 100) / needed) : 0;
		const name = this.value("mingcheng");
		name.text = oneLine(player.rolename, name.font, name.width);
		this.value("vip").text = String(player.vipLevel);
		this.value("jingyan").text = Formats.getNumString(player.exp);
		for (const counter of ANIMATED) {
			const label = this.value(counter);
			const amount = now[counter] ?? 0;
			label.text = PLAIN.includes(counter) ? String(amount) : Formats.getNumString(amount);
			label.scale = 1;
		}
		this.known = now;
		if (notAnim || before.zhanli === 0) return;
		for (const counter of ANIMATED)
			if (this.shown.includes(counter))
				this.showChangeNum(changeOf(before[counter], now[counter]), this.value(counter));
		if (showZhanliAni) ChangeLabels.showZhanliChangeAni(before.zhanli ?? 0, now.zhanli ?? 0);
	}

	/** A change flies up to its value, which pulses, and stays below it for a moment. */
	showChangeNum(change: number, label: Text): void {
		if (change === 0) return;
		const fly = Factories.createLabel(26);
		fly.text = String(change);
		fly.color = change > 0 ? GAIN : LOSS;
		fly.setOutline();
		fly.anchor = pt(1, 0.5);
		fly.position = pt(label.x + label.width * (1 - label.anchorX), label.y - 100);
		label.parent?.addChild(fly);
		this.flying = [...this.flying.filter(isValid), fly];
		label.run(sequence(delay(0.3), scaleTo(0.2, 1.3), scaleTo(0.2, 1)));
		fly.run(sequence(moveBy(0.4, 0, 100 - BELOW), delay(1.2), fadeOut(0.3), removeSelf()));
	}

	// ---- for screens that use the bar as their frame

	getBackBtn(): Button {
		find(this.ui, "img_snr_fanhuidi", Widget).visible = true;
		this.backButton.visible = true;
		return this.backButton;
	}
	setDiVisible(number: 1 | 2 | 3 | 4): void {
		find(this.ui, `img_snr_liebiaoanniudi${number}`, Widget).visible = true;
	}
	getSvSize = (): Size => Fit.getAdjustSize(this.area.size);
	getSvPos = (): Point => Fit.getAdjustPos(this.area.position);
	getSvOrder = (): number => this.area.depth;
}
