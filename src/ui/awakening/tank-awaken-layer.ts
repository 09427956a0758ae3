/*
 * Shows the next awakening step of a hero and sends the two requests that lead through it: wearing
 * one item, and awakening itself. A draw looks the step up once and shares it between costs and
 * slots; null means that no step is left. Taps read the hero again and repeat the tests before
 * anything is sent. The answers come back through `hear`, which is given the refusal texts, the
 * record flags and what to play once the hero has grown.
 */
import { ATTRI_TYPE } from "#cfg/attributes";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenrong_xia1_jinjie_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, Panel, pt, rgb, Text, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { AWAKE_PILL, type AwakenInfo, type AwakenLack, nextStep } from "#model/tank/awakening";
import { runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_tank_awaken, MSG_tank_wearAwakeEquip } from "#msg/awakening";
import { MSG_RESULT_TANK } from "#msg/growth";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AttributeGrid } from "#ui/widgets/attribute-grid";
import { CostCell, writeNeed } from "#ui/widgets/cost-cell";
import { GrowthPage } from "#ui/widgets/growth-page";
import { AWAKEEQUIP_OPENTYPE } from "./awake-equip-compose-layer";
import { RankSlot } from "./rank-slot";

const FATES = 6;
const BELOW_CAP = rgb(255, 0, 4);
const LIT = rgb(150, 34, 26);
const UNLIT = rgb(104, 84, 54);
const WEAR_ORDER = [ATTRI_TYPE.HP, ATTRI_TYPE.ATTACK, ATTRI_TYPE.DEF1, ATTRI_TYPE.DEF2] as const;

/**
 * Keyed by the whole `AwakenLack` union, so a lack added there does not compile until it has a
 * text here.
 */
const LACKS: Record<AwakenLack, string> = {
	level: STRID.YBDJBZ,
	coin: STRID.YBIBZT,
	pills: STRID.DJUBZT,
	copies: STRID.WJBZ,
	items: STRID.ZBBZ,
};
const AWAKEN_REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.SXSBT,
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.JBBZT,
	[MSG_RESULT_TANK.MATERIALNOTENOUGH]: STRID.DJUBZT,
	[MSG_RESULT_TANK.LACKTANK]: STRID.WJSLBZ,
	[MSG_RESULT_TANK.LACKLEVEL]: STRID.WJIANG,
	[MSG_RESULT_TANK.LACKAWAKEEQUIP]: STRID.SXZBBZ,
	[MSG_RESULT_TANK.AWAKEMAX]: STRID.SXDJYD,
};
const WEAR_REFUSALS = { [MSG_RESULT_TANK.ERROR]: STRID.SXZBCD, [MSG_RESULT_TANK.LACKLEVEL]: STRID.DJIBZT };

const showDetail = ({ id, type }: ItemRecord): void => SceneManager.getTopLayer().showDetailByIdAndType(id, type);

/** The older awakening: four items, pills, coins and now and then a spare hero make a step. */
export class TankAwakenLayer extends GrowthPage {
	/**
	 * These fields are set once `super` has returned, since they search `this.ui`. `draw` needs
	 * them, so the base constructor must not call it; the constructor body below may already use
	 * `button` and `glow`.
	 */
	private readonly attributes = new AttributeGrid(find(this.ui, "panel_attributes", Panel));
	/**
	 * Their order counts: the slot at index i shows `equipArr[i]` of the step. The first alone is
	 * given one of the guide names.
	 */
	private readonly slots = [1, 2, 3, 4].map(
		(i) =>
			new RankSlot(
				find(this.ui, `cell_slot${i}`, Panel),
				(entry) => this.addEquipment(entry),
				i === 1 ? GUIDE_BTN_NAME.AWAKE_EQUIP_ONE : "",
			),
	);
	private readonly pills = new CostCell(find(this.ui, "cell_cost1", Panel), showDetail);
	private readonly copies = new CostCell(find(this.ui, "cell_cost2", Panel), showDetail);
	private readonly button = find(this.ui, "btn_zrx1jj_jinjie", Button);
	private readonly glow = this.button.addChild(UI_Tools.createNewUIAnimation("jinjieanniu_xiaoguo"));

	constructor() {
		super(ui_zhenrong_xia1_jinjie_json, { inset: 104, foot: 44, stars: true });
		this.glow.position = pt(this.button.width / 2, this.button.height / 2);
		this.glow.play(0);
		UI_Tools.onGuidedClick(this.button, GUIDE_BTN_NAME.AWAKE_BTN, () => this.onAwaken());
	}

	// ---- draw

	protected draw(hero: RoleTank): void {
		const step = nextStep(hero);
		const cap = TankManager.getMaxTankLevel();
		// Red marks a hero who can still gain levels: 80 of 100 is red, 100 of 100 is white.
		this.write("lb_level", hero.tankLevel).color = hero.tankLevel < cap ? BELOW_CAP : WHITE;
		this.write("lb_cap", `/${cap}`);
		const { toLevel, addAttr = "" } = TankManager.getAwakenAddAttr(hero.tankwakeLevel);
		this.write("lb_reward_level", step ? toLevel : STRID.SXDJYD);
		this.write("lb_reward", addAttr);
		// The second set is the preview, worked out for one awakening level more than the hero
		// has; at the end of the steps there is nothing to preview.
		this.attributes.show(hero.getAllAtrr(), step ? hero.getAllAtrr(0, 0, 0, hero.tankwakeLevel + 1) : undefined);
		this.drawFates(hero);
		this.drawCosts(hero, step);
		this.slots.forEach((slot, i) => {
			// With no step left, or fewer than four items in it, the slot has no entry and no item
			// is looked up for it.
			const entry = step?.equipArr[i] ?? "";
			const item = entry ? getItemByIdAndType(ITEM_TYPE.AWAKE_ITEM, runeOf(entry)) : null;
			slot.show(entry, item, TankManager.getAwakeEquipStatus(hero.id, entry));
		});
		// The call gives either false or the needs that `onAwaken` passes on, so the comparison
		// makes a plain boolean of it.
		this.glow.visible = TankManager.isCanOneKeyAwake(hero.id) !== false;
	}

	/**
	 * Without a step each need counts as 0, and the level and coin lines are hidden.
	 */
	private drawCosts(hero: RoleTank, step: AwakenInfo | null): void {
		const { roleBaseInfo } = DataManager;
		const { awakeNum = 0, tankNum = 0, levelLimit = 0, costCoin = 0 } = step ?? {};
		const pill = getItemByIdAndType(ITEM_TYPE.ITEM, AWAKE_PILL);
		this.pills.show(pill, roleBaseInfo.getItemNumByItemId(AWAKE_PILL), awakeNum);
		this.copies.show(getItemByIdAndType(ITEM_TYPE.TANK, hero.tankID), TankManager.getTankMaterialNum(hero.id), tankNum);
		// Reaching the limit is enough: a hero of level 50 meets a limit of 50.
		writeNeed(find(this.ui, "lb_need_level", Text), makeStr(STRID.NJ, levelLimit), hero.tankLevel >= levelLimit);
		UI_Tools.setLabelColor(find(this.ui, "lb_coin", Text), roleBaseInfo.coin, costCoin);
		for (const name of ["lb_need_level", "panel_coin"]) find(this.ui, name, Node).visible = step !== null;
	}

	/** Those that are active first. */
	private drawFates(hero: RoleTank): void {
		// Both sides are compared as numbers, so an id kept as text still finds its fate.
		const active = hero.getActivatedFateIdList().map(int);
		const all = hero.getFateInfoList();
		// Lit fates keep the order of the active ids. An active id without a fate in the hero's
		// list adds an empty array here and so drops out.
		const lit = active.flatMap((id) => all.find(({ FateId }) => int(FateId) === id) ?? []);
		const unlit = all.filter((fate) => !lit.includes(fate)).sort((a, b) => int(a.FateId) - int(b.FateId));
		const fates = [...lit, ...unlit];
		for (let i = 0; i < FATES; i++)
			this.write(`lb_fate${i + 1}`, fates[i]?.FateName ?? "").color = i < lit.length ? LIT : UNLIT;
	}

	// ---- taps

	private addEquipment(entry: string): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const status = TankManager.getAwakeEquipStatus(hero.id, entry);
		// `showHeads` runs this method again, which opens the window with the status read anew.
		// `wear` keeps to the hero for whom the window was opened, even if the page has moved on
		// to another.
		SceneManager.getTopLayer().showAwakeItemInfoLayer(runeOf(entry), status, AWAKEEQUIP_OPENTYPE.UPDATESTATUS, {
			wear: () => this.wear(hero, entry),
			showHeads: () => this.addEquipment(entry),
		});
	}

	private wear(hero: RoleTank, entry: string): void {
		const heard = this.hear<"2027">({
			refusals: WEAR_REFUSALS,
			flags: [ROLE_FLAG.AWAKEEQUIP, ROLE_FLAG.TANK, ROLE_FLAG.ROLE],
			grown: (before) => this.showGains(before, [], this.attributes.labels, WEAR_ORDER),
		});
		MSG_tank_wearAwakeEquip.clientInfo = { tankId: hero.id, awakeEquipID: String(runeOf(entry)) };
		// One entry yields both numbers: `int` takes the position from it and `runeOf` the item to
		// be worn there.
		MSG_tank_wearAwakeEquip.send(hero.id, int(entry), runeOf(entry), heard);
	}

	private onAwaken(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const step = nextStep(hero);
		if (!step) return UI_Tools.showTips(STRID.SXDJYD);
		const needs = TankManager.isCanOneKeyAwake(hero.id);
		if (!needs) return UI_Tools.showTips(LACKS[TankManager.getAwakenLack(hero)]);
		// Noted before the request goes out, because `grown` counts the stars up from it, say from
		// 12 to 13, and by then the record may hold the new level.
		const level = hero.tankwakeLevel;
		const heard = this.hear<"2024">({
			refusals: AWAKEN_REFUSALS,
			flags: [ROLE_FLAG.AWAKEEQUIP, ROLE_FLAG.ITEM, ROLE_FLAG.TANK, ROLE_FLAG.ROLE],
			accepted: MSG_tank_awaken.recv,
			grown: (before, grown) => {
				const { stars } = this.heroPanel;
				this.heroPanel.shine();
				this.showGains(before, [{ text: STRID.SXCGT, to: stars }], this.attributes.labels);
				this.count(stars, level, grown.tankwakeLevel, makeStr(STRID.NX, "#"));
			},
		});
		// When the test holds for each entry the request goes out at once. Otherwise the layer of
		// needs opens with the same handler, so that the answer is played on this page either way.
		if (step.equipArr.every((entry) => TankManager.isHaveEquipAwakeItem(hero.id, entry)))
			MSG_tank_awaken.send(hero.id, heard);
		else SceneManager.getTopLayer().showAwakeNeedMaterialLayer(needs, heard);
	}
}
