/*
 * Draws one site of a tactic as a list row and sends its upgrade through a callback given by the
 * owner. initData stores the entry and redraws each part from it, and drawCost leaves in `tip` the
 * reason why payment is impossible. A tap on the upgrade button reads both fields, so it acts on
 * what was drawn last. After sending, the button stays off until the row is drawn again.
 */
import { attributeGain } from "#cfg/attribute-words";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenxing_qianghua2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, rgb, Widget } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import type { RoleTactical } from "#model/record/role-tactical";
import { FormationStrengthenManager as Rules } from "#model/tactics/formation-strengthen-manager";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { showHead } from "#ui/widgets/owned-cells";

export interface Site {
	/** Null while none is in use. */
	tactic: RoleTactical | null;
	/**
	 * Counts from 1; drawHero subtracts 1 to look into the matrix.
	 */
	site: number;
	level: number;
}

const LINES = [1, 2, 3];
const BROWN = rgb(88, 58, 22);
const RED = rgb(230, 0, 18);

/**
 * A cost that does not exist is not short, and one without a number asks for 0, so neither stands
 * in the way of an upgrade.
 */
const isShort = (cost: ItemRecord | undefined): boolean => !!cost && heldOf(cost.type, cost.id) < (cost.num ?? 0);

/** One site: who stands there, what it gives now and next, and what that costs or waits for. */
export class UI_FormationStrengthenCell extends LayoutRow<Site> {
	private readonly hero = ItemCell.inBox(find(this.ui, "img_zxqh2_icon1", Panel), true);
	private readonly item = ItemCell.inBox(find(this.ui, "img_zxqh2_icon2", Panel));
	private readonly upgrade = this.onButton("btn_zlbsz_shangzhen", () => this.onUpgrade());
	private entry: Site = { tactic: null, site: 0, level: 0 };
	/** Why an upgrade cannot be paid. */
	private tip = "";

	constructor(private readonly send: (tactic: RoleTactical, site: number, level: number) => void) {
		super(ui_zhenxing_qianghua2_json);
		this.onButton("btn_zxqh2_xiangqing", () => this.onShowAttrInfo());
	}

	initData(entry: Site): void {
		// Stored before anything is drawn, because gainsAt takes the tactic and the site from this
		// field.
		this.entry = entry;
		const { tactic, site, level } = entry;
		// Type 0 stands for no tactic in the lookups below.
		const type = tactic?.type ?? 0;
		const isFull = level >= Rules.getMaxLevelByFormationType(type);
		this.drawHero(site);
		this.write("lb_zxqh2_dengji1", tactic ? makeStr(STRID.ZWDJ, level) : "");
		// At level 4 the first label names 4 and this one 5; at the highest level a fixed text
		// takes its place.
		this.write("lb_zxqh2_dengji2", tactic ? (isFull ? STRID.YMJ : makeStr(STRID.ZWDJ, level + 1)) : "");
		const now = this.gainsAt(level);
		// With no gains yet, the first line carries a hint, so that the column isn't blank.
		this.writeLines("lb_zxqh2_shuxing1_", now.length > 0 ? now : [STRID.WSXJC]);
		this.writeLines("lb_zxqh2_shuxing2_", isFull ? [] : this.gainsAt(level + 1));

		// What still has to be met before the next level. At the highest level nothing is awaited,
		// and the names are joined into one sentence otherwise.
		const awaited = isFull ? [] : Rules.getUpgradeLimite(type, site, level);
		const names = awaited.map(({ name }) => name).join(STRID.HUO);
		this.writeOrHide("lb_zxqh2_tiaojian", names && makeStr(STRID.XYHZWD, names, site, level + 1));
		// The cost and the button appear only when a tactic is in use and nothing is awaited;
		// until then the condition above explains the wait.
		this.part("pl_zxqh2_shengji").visible = tactic !== null && awaited.length === 0;
		this.part("btn_zxqh2_xiangqing").visible = tactic !== null;
		// Also reached by the redraw after a reply, which is how the button that onUpgrade
		// switched off comes back.
		UI_Tools.setBtnEnabled(this.upgrade, !isFull);
		this.drawCost(Rules.getCostInfo(type, level, site) ?? []);
	}

	private part(name: string): Widget {
		return find(this.ui, name, Widget);
	}

	private drawHero(site: number): void {
		// An empty or unknown site looks up an empty id; the lines below allow for no hero being
		// found.
		const hero = TankManager.getTankInfo(DataManager.roleBaseInfo.matrix?.siteList[site - 1] ?? "");
		showHead(this.hero, hero);
		this.write("alb_zxqh2_zhenwei", site);
		const name = this.write("lb_name", hero?.getFullName() ?? "");
		if (hero) name.color = UI_Tools.getColorWithQualityBlack(this.hero.raised(hero.getQuality()));
	}

	private gainsAt(level: number): string[] {
		const { tactic, site } = this.entry;
		const attributes = Rules.getFormationStrengthenAttribute(tactic?.type ?? 0, level, site);
		return Object.entries(attributes).map(([id, value]) => attributeGain(id, value));
	}

	private writeLines(prefix: string, lines: readonly string[]): void {
		// The layout has three labels to a column: a fourth gain would not be shown, and labels
		// without a line get undefined.
		for (const line of LINES) this.writeOrHide(`${prefix}${line}`, lines[line - 1]).keepsToOneLine = true;
	}

	/**
	 * The first cost is taken as the item and the second as the money; either may be missing.
	 */
	private drawCost([item, money]: readonly ItemRecord[]): void {
		const short = UI_Tools.getNumString;
		const writeCost = (name: string, cost: ItemRecord | undefined, held = ""): void => {
			// The item's label reads held/needed, as in 12/5, while money shows the needed sum
			// alone.
			const label = this.writeOrHide(name, cost && `${held}${short(cost.num ?? 0)}`);
			label.color = isShort(cost) ? RED : BROWN;
			label.keepsToOneLine = true;
		};
		this.item.visible = item !== undefined;
		// The cell is shown without name and number, but the tap passes on the unchanged item.
		if (item) this.item.showItem({ ...item, name: "", num: undefined }).openDetailOnTap(item);
		writeCost("lb_zxqh2_daojushuliang", item, item && `${short(heldOf(item.type, item.id))}/`);
		writeCost("lb_zxqh2_huafei", money);
		this.part("img_zxqh2_qianbi").visible = money?.type === ITEM_TYPE.COIN;
		this.part("img_zxqh2_yuanbao").visible = money?.type === ITEM_TYPE.YUANBAO;
		// Money is looked at first: if both are short, the tip speaks of the money. An empty tip
		// means that the upgrade can be paid, so it must be set anew at each draw.
		if (isShort(money)) this.tip = money?.type === ITEM_TYPE.COIN ? STRID.YBIBZT : STRID.YBAOBT;
		else this.tip = isShort(item) ? STRID.DJUBZT : "";
	}

	private onUpgrade(): void {
		const { tactic, site, level } = this.entry;
		if (this.tip) return UI_Tools.showTips(this.tip);
		if (!tactic) return;
		// Switched off before sending, so that a second tap can't ask for the same level twice
		// while the reply is under way.
		this.upgrade.touchEnabled = false;
		this.send(tactic, site, level + 1);
	}

	private onShowAttrInfo(): void {
		const { tactic, site } = this.entry;
		const openings = Rules.getTacticalAttributeOpenLevel(tactic?.type ?? 0, site);
		SceneManager.getTopLayer().showTopTacticalAttributeInfoLayer(openings);
	}
}
