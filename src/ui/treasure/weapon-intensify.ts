/*
 * Upgrades one war banner and lets the player step to others by arrows or by the heads of the
 * lineup. The banner is known by `args.id` alone; `info` looks it up on each use, so changing the
 * id and drawing again is enough to switch. A tap on upgrade notes the old attributes and fight
 * value, sends the request, and after the refresh `showGains` counts the labels from old to new.
 * Counting labels make the screen busy for record updates, and switching stops them first.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_junqi_chengtou_webp, ui_junqiqianghua1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, num } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { find, layOut, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { lineupHeroes, PLACES } from "#model/lineup/order";
import { type BannerAttribute, bannerValueText } from "#model/record/banner-rules";
import type { RoleWeapon } from "#model/record/role-weapon";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { MSG_RESULT_WEAPON, MSG_weapon_intensify } from "#msg/treasure";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CostCell, writeNeed } from "#ui/widgets/cost-cell";
import { Showpiece } from "#ui/widgets/showpiece";
import { followRecord } from "#utils/follow-record";
import { GAIN_COLOR, type GainLine, Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { weaponIntensifyArgs as args } from "./args";
import { sellBanners } from "./sell-banners";

/** Seconds between two taps on the upgrade button. */
const REST = 3;
/**
 * Label names count from 1 and attribute lists from 0, hence the `slot - 1` further down.
 */
const SLOTS = [1, 2, 3, 4];
const STEPS = [-1, 1];

/**
 * Keyed by result code and handed to `onReply`, which takes the words for a refused upgrade from
 * here.
 */
const REFUSALS = {
	[MSG_RESULT_WEAPON.COINS_SHORT]: STRID.YBIBZ,
	[MSG_RESULT_WEAPON.TOP_LEVEL]: STRID.JQDJYM,
	[MSG_RESULT_WEAPON.NOWEAPON]: STRID.JQBCZ,
	[MSG_RESULT_WEAPON.SOUL_SHORT]: STRID.JHBZ,
};

/** Those of one hero, by their places. `hero`: a sequence id. */
const bannersOf = (hero = ""): RoleWeapon[] =>
	DataManager.roleBaseInfo.weaponList
		.filter(({ tankSeqId }) => tankSeqId !== "" && tankSeqId === hero)
		.sort((one, other) => int(one.getBaseInfo()?.type) - int(other.getBaseInfo()?.type));

/** One war banner rises, a level at a time. Costs are only coloured here: the server says what is missing. */
export class WeaponIntensify extends FullScreen {
	private readonly stage = find(this.ui, "panel_stage", Panel);
	private readonly wall = this.stage.addChild(
		new Showpiece({ painting: bigImage_junqi_chengtou_webp, life: "baowu_huopen" }),
		-1,
	);
	private readonly headList = PLACES.map((place) =>
		UI_Tools.onClick(ItemCell.inBox(find(this.ui, `img_jqqh1_juese${place}`, Panel), true), () =>
			this.touchHead(place),
		),
	);
	/**
	 * Arrow 1 carries step -1 and arrow 2 carries step 1.
	 */
	private readonly arrows = STEPS.map((step, at) => this.onButton(`img_jqqh2_jiantou${at + 1}`, () => this.move(step)));
	private readonly soul = new CostCell(find(this.ui, "img_jqqh3_icon", Panel), ({ type, id }) =>
		SceneManager.getTopLayer().showItemDetailInfoLayer(type, id),
	);
	private readonly upgrade = this.onButton("btn_jqqh3_qianghua", () => this.intensify());
	private readonly level = find(this.ui, "lb_jqqh3_biaoti1", Text);
	private readonly values = SLOTS.map((slot) => find(this.ui, `lb_jqqh3_shuxingzhi1_${slot}`, Text));

	private readonly redraw = followRecord(this, () => this.draw(), {
		// The labels listed here are the ones `showGains` sets counting and `turnTo` stops; a new
		// counting label belongs in all three places.
		isBusy: () => Gains.areCounting([this.level, ...this.values]),
	});

	constructor() {
		super(ui_junqiqianghua1_json);
		this.onButton("btn_jqqh1_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_jqqh1_chushou", () => sellBanners(args.id));
		this.hideChatButton();
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.WEAPON);
	}

	private get info(): RoleWeapon | null {
		return WeaponManager.getWeaponInfoById(args.id);
	}

	protected override onEnter(): void {
		// Turned back before anything is drawn if the record holds no banner of this id.
		if (!this.info) return this.turnBack();
		this.draw();
		layOut(this.ui);
		this.wall.fit(this.stage.size);
	}

	// ---- drawing

	private draw(): void {
		const banner = this.info;
		if (!banner) return;
		const name = find(this.ui, "lb_jqqh2_mingcheng", Text);
		name.text = banner.getBaseInfo()?.name ?? "";
		name.color = UI_Tools.getColorWithQuality(banner.getQuality());
		this.wall.present(banner.getIconSrc(), banner.getQuality());
		this.updateHeros(banner);
		this.updateLabels(banner);
	}

	private updateHeros({ tankSeqId }: RoleWeapon): void {
		const formList = lineupHeroes();
		// A banner that nobody wears has no neighbours to choose from, so heads and arrows are
		// both hidden.
		find(this.ui, "pl_jqqh1_wujiang", Panel).visible = tankSeqId !== "";
		this.headList.forEach((head, place) => {
			// The position in `headList` picks the hero here, while `touchHead` is given the value
			// from PLACES. They mean the same hero as long as PLACES counts 0, 1, 2 in order.
			const hero = formList[place];
			head.visible = hero !== undefined;
			if (!hero) return;
			head.setIcon(hero.getIconSrc());
			head.setQuality(hero.getQuality());
			head.setHighlight(hero.id === tankSeqId);
		});
		this.arrows.forEach((arrow, at) => {
			arrow.visible = tankSeqId !== "";
			// At either end the arrow is dimmed but still takes taps; `move` then finds no banner
			// and does nothing.
			arrow.opacity = this.beside(STEPS[at] ?? 0) ? 255 : 70;
		});
	}

	private updateLabels(banner: RoleWeapon): void {
		const { coin, mkz } = DataManager.roleBaseInfo;
		// The price is that of the level to come: a banner at level 7 asks for the cost of level
		// 8.
		const [coins, soul] = WeaponManager.getCostByLevelAndType(banner.weaponProductionLevel + 1, banner.getQuality());
		this.soul.show(getItemByIdAndType(ITEM_TYPE.ARMYSOUL, 0), mkz, soul);
		// Having exactly the needed amount counts as enough.
		writeNeed(find(this.ui, "lb_jqqh3_huobi", Text), UI_Tools.getNumString(coins), coin >= coins);
		this.level.text = makeStr(STRID.DQDJJ, banner.weaponProductionLevel);
		const propList = WeaponManager.getPropertyInfo(banner);
		for (const slot of SLOTS) {
			const one = propList[slot - 1];
			// A slot without an attribute is written empty, which wipes what the banner before it
			// left there.
			this.write(`lb_jqqh3_shuxing1_${slot}`, one ? `${textOf(one.typeStr)}:` : "");
			this.write(`lb_jqqh3_shuxingzhi1_${slot}`, one?.valueStr ?? "");
		}
	}

	// ---- to another banner

	private beside(step: number): RoleWeapon | undefined {
		const banners = bannersOf(this.info?.tankSeqId);
		// Past the ends the index finds nothing: with three banners, step 1 from index 2 reads
		// index 3 and step -1 from index 0 reads -1, both undefined. For an unworn banner the list
		// is empty, so the result is undefined too.
		return banners[banners.findIndex(({ id }) => id === args.id) + step];
	}

	private move(step: number): void {
		const banner = this.beside(step);
		if (banner) this.turnTo(banner);
	}

	private touchHead(place: number): void {
		const hero = lineupHeroes()[place]?.id;
		// Tapping the present wearer keeps the banner in view and does not jump to that hero's
		// first one.
		if (hero === this.info?.tankSeqId) return;
		// The lowest type comes first. An empty place gives an undefined hero, hence an empty list
		// and the tip.
		const [first] = bannersOf(hero);
		if (first) this.turnTo(first);
		else UI_Tools.showTips(STRID.DQWJSW);
	}

	private turnTo({ id }: RoleWeapon): void {
		// The id changes first because `draw` reads the banner through it. Counts are stopped
		// before drawing, so that they do not write the former banner's numbers over the new ones.
		args.id = id;
		Gains.stop([this.level, ...this.values]);
		this.wall.stop();
		this.draw();
	}

	// ---- upgrading

	private intensify(): void {
		const banner = this.info;
		if (!banner) return;
		// Off before the request leaves, and on again after the rest whatever the reply is, so
		// quick taps do not send twice and a refusal does not block the button.
		UI_Tools.setBtnEnabled(this.upgrade, false);
		this.scheduleOnce(() => UI_Tools.setBtnEnabled(this.upgrade, true), REST);
		// Read before sending, as after the refresh the record gives the new values.
		const [former, oldFight] = [WeaponManager.getPropertyInfo(banner), DataManager.roleBaseInfo.fight];
		const { WEAPON, ROLE, TANK } = ROLE_FLAG;
		const granted = (): void =>
			afterRefresh(`${WEAPON},${ROLE},${TANK}`, () => this.alive && this.showGains(former, oldFight));
		MSG_weapon_intensify.send(banner.id, onReply(granted, REFUSALS));
	}

	private showGains(former: readonly BannerAttribute[], oldFight: number): void {
		// The new values are drawn first; the counts below then start again from the old ones.
		this.redraw();
		const banner = this.info;
		if (!banner) return;
		const gains = WeaponManager.getPropertyInfo(banner).flatMap(({ type, typeStr, value }, at): GainLine[] => {
			// Old and new are matched by position. An attribute that was not there before counts
			// from 0.
			const [from, to, label] = [num(former[at]?.value ?? 0), num(value), this.values[at]];
			const write = (amount: number): string => bannerValueText(type, amount.toFixed(2));
			// Attributes beyond the four labels, and those that did not grow, neither count nor
			// float.
			if (!label || to <= from) return [];
			Gains.count(label, from, to, { write });
			// From 100 to 112.5 the difference is passed on as "12.50", and the text flies to the
			// label that is counting.
			return [{ text: `${textOf(typeStr)}  +${write(to - from)}`, color: GAIN_COLOR, to: label }];
		});
		// Without a risen attribute there is no strike and no headline either.
		if (gains.length === 0) return;
		this.wall.strike();
		const headline = { text: makeStr(STRID.CGSJDN, banner.weaponProductionLevel), color: GAIN_COLOR, to: this.level };
		Gains.float([headline, ...gains], oldFight, this.wall.foot);
	}
}
