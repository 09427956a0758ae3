import { SKILL_TYPE, SKILL_TYPE_ICON } from "#cfg/hero-kinds";
import { getIconPath, ui_huishouzhan5_yulan_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TankAttributesManager } from "#model/tank/tank-attributes-manager";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lightTab } from "#ui/widgets/tab-frame";

type Kind = ConfigRow<"TankInfo">;

export const HEROCHANGE_BUTTON_PAGE = { LEVEL: 1, BREAK: 2, DESTINY: 3 } as const;
type Page = (typeof HEROCHANGE_BUTTON_PAGE)[keyof typeof HEROCHANGE_BUTTON_PAGE];
const { LEVEL, BREAK, DESTINY } = HEROCHANGE_BUTTON_PAGE;

const PAGES = {
	[LEVEL]: [STRID.DJ, "tankLevel"],
	[BREAK]: [STRID.JX, "tankBreakthrough"],
	[DESTINY]: [STRID.SHZDJ2, "tankReformLevel"],
} as const;
const ATTRIBUTES = ["attack", "blood", "def", "Mdef"] as const;
/** From this break-through on a combined skill has its stronger form. */
const STRONGER_FROM = 10;

/** The special skill and the combined one: a value of `SKILL_TYPE` and the name; null for one that the kind lacks. */
function skillsOf(kind: Kind, breakLevel: number): ([type: number, name: string] | null)[] {
	const skill = (type: number, id: string): [number, string] | null => {
		const row = DataManager.getBaseTankSkillById(id);
		return row && [type, row.name];
	};
	const combined = skill(SKILL_TYPE.SUPER_SKILL, kind.TankCooperationskillID);
	const stronger = combined && breakLevel >= STRONGER_FROM ? skill(SKILL_TYPE.CHAOHE, kind.TankskillID) : null;
	return [skill(SKILL_TYPE.SKILL, kind.TankspecialskillID), stronger ?? combined];
}

/** A hero as he is, beside what he would be as another kind. */
export class TopHeroChangePreviewLayer extends PopUpWindow {
	private readonly cells = [1, 2].map((side) => ItemCell.inBox(find(this.ui, `img_hsz5yl_icon${side}`, Panel)));
	private readonly tabs = [LEVEL, BREAK, DESTINY].map((page) => ({
		page,
		button: this.onButton(`btn_hsz5yl_gongneng${page}`, () => this.showPage(page)),
	}));
	private addHeroId = "";
	private chooseHeroId = 0;

	constructor() {
		super(ui_huishouzhan5_yulan_json, ["btn_hsz5yl_guanbi", "btn_hsz5yl_quxiao"]);
	}

	open(addHeroId: string, chooseHeroId: number): void {
		this.addHeroId = addHeroId;
		this.chooseHeroId = chooseHeroId;
		this.showPage(LEVEL);
	}

	private showPage(page: Page): void {
		for (const tab of this.tabs) lightTab(tab.button, tab.page === page);
		const hero = TankManager.getTankInfo(this.addHeroId);
		const [before, after] = [hero?.getBaseInfo(), DataManager.getBaseTankInfoById(this.chooseHeroId)];
		if (!hero || !before || !after) return;
		this.showSide(1, before, hero, page);
		this.showSide(2, after, hero, page);
	}

	/** A kind with the hero's growth. */
	private showSide(side: 1 | 2, kind: Kind, hero: RoleTank, page: Page): void {
		const { tankLevel, tankBreakthrough, tankReformLevel } = hero;
		const cell = this.cells[side - 1] as ItemCell;
		cell.isTank = true;
		cell.setIcon(getIconPath(kind.TankHeadportrait));
		cell.setQuality(kind.TankQuality);
		const name = TankManager.getFullNameByBreakthrough(kind.Tankname, tankBreakthrough, false);
		this.write(`lb_hsz5yl_mingcheng${side}`, name).color = UI_Tools.getColorWithQuality(kind.TankQuality, true);

		const [caption, field] = PAGES[page];
		this.write(`lb_hsz5yl_shuxing${side === 1 ? "a" : "b"}`, caption);
		this.write(`lb_hsz5yl_shuxing${side}_0`, hero[field]);
		const values = TankAttributesManager.getTankAttributesByInfo(
			kind.Tanktype,
			tankBreakthrough,
			kind.TankQuality,
			tankLevel,
		);
		for (const [at, attribute] of ATTRIBUTES.entries())
			this.write(`lb_hsz5yl_shuxing${side}_${at + 1}`, values ? Number(values[attribute].toFixed(2)) : "–");

		for (const [at, skill] of skillsOf(kind, tankBreakthrough).entries()) {
			const slot = `hsz5yl_jineng${side}_${at + 1}`;
			find(this.ui, `panel_${slot}`, Panel).visible = page === DESTINY && skill !== null;
			if (!skill) continue;
			find(this.ui, `img_${slot}`, Picture).file = SKILL_TYPE_ICON[skill[0]] ?? "";
			this.write(`lb_${slot}`, makeStr(STRID.NKNJ, skill[1], tankReformLevel));
		}
	}
}
