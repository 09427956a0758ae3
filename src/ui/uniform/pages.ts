/** The papers below the lead: what the chosen uniform gives, what its next levels cost, and its remake. */

import { attributeName } from "#cfg/attribute-words";
import { ATTRI_TYPE } from "#cfg/attributes";
import { UNIFORM_REMAKE_INGOT_COST } from "#cfg/constants";
import { SKILL_TYPE, SKILL_TYPE_ICON } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import {
	getIconPath,
	ui_shizhuang2_chongzhu_json,
	ui_shizhuang2_qianghua_json,
	ui_shizhuang2_shizhuang_json,
} from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node, Panel, Picture, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import type { RoleUniform } from "#model/record/role-uniform";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { firstValues, skillsOf } from "#model/uniform/details";
import {
	isPlain,
	isWorn,
	nextTalent,
	remakeRefusal,
	silkOf,
	UNIFORMMAXLEVEL,
	UPGRADE_STEPS,
	upgradeCost,
	upgradeRefusal,
} from "#model/uniform/wardrobe";
import { MSG_Change_uniform, MSG_Upgrade_uniform } from "#msg/uniform";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { writeNeed } from "#ui/widgets/cost-cell";
import { MAIN_ATTRIBUTES } from "#utils/gains";
import { Parts } from "#utils/parts";
import { SkillPanel } from "./skill-panel";

/**
 * Names the request whose reply is awaited; each page passes its own to Wardrobe.expect.
 */
export type Change = "wear" | "upgrade" | "remake";

/** What a page may ask of the uniform screen. */
export interface Wardrobe extends Node {
	/** The one that is chosen. */
	getCurUniformRole(): RoleUniform;
	/** The callback for a request about it. */
	expect(change: Change): ReplyCallback<"2007" | "2008" | "2009">;
}

/**
 * Holds one layout and the way back to the uniform screen. Pages do not keep the chosen uniform:
 * draw receives it, and buttons ask for it anew.
 */
export abstract class UniformPage extends Widget {
	protected readonly ui: Widget;

	constructor(
		protected readonly wardrobe: Wardrobe,
		layout: string,
	) {
		super();
		// Set before a subclass's fields are, which is why those can already search the layout.
		this.ui = this.addChild(UI_Tools.getUI(layout));
	}

	abstract draw(uniform: RoleUniform): void;

	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
	protected show(name: string, shown: boolean): void {
		find(this.ui, name, Node).visible = shown;
	}
	/**
	 * The uniform is fetched at the click, so the button acts on the one chosen then and not on
	 * the one last drawn.
	 */
	protected onButton(name: string, act: (uniform: RoleUniform) => void): void {
		Parts.onButton(this.ui, name, () => act(this.wardrobe.getCurUniformRole()));
	}
}

const BALLOON_DEPTH = 15;
const UPGRADE_ATTRIBUTES = [ATTRI_TYPE.ATTACK, ATTRI_TYPE.DEF2, ATTRI_TYPE.HP, ATTRI_TYPE.DEF1];

/**
 * Shows a uniform's base values, upgrade values and up to three skills, and sends the request to
 * wear it.
 */
export class WearPage extends UniformPage {
	/**
	 * Filled by draw in the order of the cells, and read when a cell is clicked.
	 */
	private skills: ConfigRow<"Tankskill">[] = [];
	private readonly cells = [1, 2, 3].map((slot) =>
		UI_Tools.onClick(ItemCell.inBox(find(this.ui, `img_sz2sz1_szjn${slot}`, Panel)), (cell) => {
			// Slot 1 reads index 0. A slot without a skill does nothing.
			const skill = this.skills[slot - 1];
			if (skill)
				this.wardrobe.addChild(new SkillPanel(skill, cell.toWorld(pt(cell.width / 2, cell.height))), BALLOON_DEPTH);
		}),
	);

	constructor(wardrobe: Wardrobe) {
		super(wardrobe, ui_shizhuang2_shizhuang_json);
		// The reply callback is made at the click, together with the request it belongs to.
		this.onButton("btn_shizhuang2_baocun", ({ uniformId }) =>
			MSG_Change_uniform.send(uniformId, wardrobe.expect("wear")),
		);
	}

	draw(uniform: RoleUniform): void {
		// Decides three things below: whether the second panel is shown, whether the description
		// is, and how far the skills go.
		const plain = isPlain(uniform.getBaseInfo());
		this.show("btn_shizhuang2_baocun", !isWorn(uniform));
		this.show("panel_worn", isWorn(uniform));
		this.show("pl_shizhuang2_shizhuang2", !plain);
		Parts.writeOrHide(this.ui, "lb_plain", plain ? uniform.getBaseInfo()?.Desc : "");
		const base = firstValues(uniform.getBaseAttr(), 2);
		// Both lines are written even if the uniform has fewer values; the empty words clear those
		// of the uniform drawn before.
		for (const line of [1, 2]) {
			const [name, value = ""] = base[line - 1] ?? [];
			this.write(`lb_sz2sz2_shuxing${line}`, name ? `${name}:` : "");
			this.write(`lb_sz2sz2_shuxingzhi${line}`, value);
		}
		UPGRADE_ATTRIBUTES.forEach((id, at) => {
			this.write(`lb_sz2sz2_qhshuxing${at + 1}`, `${attributeName(id)}:`);
			// An attribute that upgrades have not touched is shown as 0.
			this.write(`lb_sz2sz2_qhshuxingzhi${at + 1}`, uniform.getUpgradeAttr()[id] ?? 0);
		});

		const most = plain ? SKILL_TYPE.SKILL : SKILL_TYPE.SUPER_SKILL;
		// Relies on the order of the SKILL_TYPE numbers: a plain uniform stops at SKILL, the
		// others go up to SUPER_SKILL.
		const skills = skillsOf(uniform.getBaseTankInfo()).filter(([type]) => type <= most);
		// Keeps the order of the filtered list, so the cell at index 1 shows the same skill that
		// its click explains.
		this.skills = skills.map(([, skill]) => skill);
		this.cells.forEach((cell, at) => {
			const [type = 0, skill] = skills[at] ?? [];
			// With two skills the third slot is hidden, and its cell is left as it was.
			this.show(`img_sz2sz1_jineng${at + 1}`, skill !== undefined);
			if (!skill) return;
			cell.setQuality(TANKQUALITY_ID.PURPLE);
			cell.setIcon(getIconPath(skill.tubiao));
			find(this.ui, `img_sz2sz1_shuxing${at + 1}`, Picture).file = SKILL_TYPE_ICON[type] ?? "";
		});
	}
}

/**
 * Compares the present level with the next and offers one button for each number of steps in
 * UPGRADE_STEPS.
 */
export class UpgradePage extends UniformPage {
	constructor(wardrobe: Wardrobe) {
		super(wardrobe, ui_shizhuang2_qianghua_json);
		for (const steps of UPGRADE_STEPS)
			this.onButton(`btn_sz2qh2_qianghua${steps}`, (uniform) => {
				// Checked at the click, since level and purse may have changed after the last
				// draw. A refusal is the text to show; without one the request is sent.
				const refusal = upgradeRefusal(uniform, steps);
				if (refusal) UI_Tools.showTips(refusal);
				else MSG_Upgrade_uniform.send(uniform.uniformId, steps, wardrobe.expect("upgrade"));
			});
	}

	draw(uniform: RoleUniform): void {
		const player = DataManager.roleBaseInfo;
		const level = uniform.strengthLevel;
		this.write("lb_sz2qh1_dengji1", makeStr(STRID.NJ, level));
		// At the highest level there is no next one to name, so fixed words take its place.
		this.write("lb_sz2qh1_dengji2", level < UNIFORMMAXLEVEL ? makeStr(STRID.NJ, level + 1) : STRID.YM);
		// The attribute's id is part of the label names, so the layout needs three labels for each
		// main attribute.
		for (const id of MAIN_ATTRIBUTES) {
			this.write(`lb_name${id}`, attributeName(id));
			this.write(`lb_now${id}`, uniform.getUpgradeAttr()[id] ?? 0);
			this.write(`lb_next${id}`, uniform.getNextUpgradeAttr()[id] ?? 0);
		}
		const talent = nextTalent(uniform);
		// With no talent left to reach, the line is emptied and not left with the last uniform's
		// words.
		this.write(
			"lb_sz2qh1_shuoming",
			talent ? `[${talent.name}] ${talent.dese}${makeStr(STRID.SZQHJK, talent.level)}` : "",
		);

		// Writes a price and tells writeNeed whether it is covered. Owning exactly the needed
		// amount is enough.
		const need = (name: string, needed: number, owned: number): void =>
			writeNeed(find(this.ui, name, Text), UI_Tools.getNumString(needed), owned >= needed);
		for (const steps of UPGRADE_STEPS) {
			// The price is worked out for each number of steps. The item to pay with depends on
			// the uniform, so its picture and the owned count both go through silkOf.
			const { costItem, costCoin } = upgradeCost(uniform, steps);
			find(this.ui, `img_silk${steps}`, Picture).file = getItemByIdAndType(ITEM_TYPE.ITEM, silkOf(uniform))?.img ?? "";
			need(`lb_sz2qh2_xiaohao${steps}`, costItem, player.getItemNumByItemId(silkOf(uniform)));
			need(`lb_sz2qh2_huafei${steps}`, costCoin, player.coin);
		}
	}
}

/**
 * Tells whether the chosen uniform can be remade, and opens the preview in which that is
 * confirmed.
 */
export class RemakePage extends UniformPage {
	constructor(wardrobe: Wardrobe) {
		super(wardrobe, ui_shizhuang2_chongzhu_json);
		// The same for every uniform, so it is written once and not in draw.
		this.write("lb_sz2cz_huafei", UNIFORM_REMAKE_INGOT_COST);
		this.onButton("btn_sz2cz_chongzhu", (uniform) => {
			const refusal = remakeRefusal(uniform);
			if (refusal) UI_Tools.showTips(refusal);
			else SceneManager.getTopLayer().showRemakePreviewLayer(uniform, wardrobe.expect("remake"));
		});
	}

	draw(uniform: RoleUniform): void {
		// A uniform at level 1 and a worn one both count as unfit. This only picks the words and
		// the panel; whether a click goes through is up to remakeRefusal.
		const isFit = uniform.strengthLevel > 1 && !isWorn(uniform);
		this.show("panel_level", isFit);
		this.write("lb_sz2cz_qhdengji", uniform.strengthLevel);
		this.write("lb_sz2cz_shuoming", isFit ? STRID.CSHPFB : STRID.DQSZBK);
	}
}
