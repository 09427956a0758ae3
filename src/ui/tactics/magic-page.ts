/** What the mastery screen is made of: the heads of the tactics, their pages, and the points on those. */

import { attributeGain } from "#cfg/attribute-words";
import { g_CNNum } from "#cfg/constants";
import { getIconPath, ui_zhenfayandu3_json, ui_zhenfayandu4_6_json, ui_zhenfayandu4_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID, textOf } from "#cfg/texts";
import { find, Picture, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { FIGURES, ON_A_PAGE } from "#model/tactics/figures";
import { FormationStrengthenManager as Rules } from "#model/tactics/formation-strengthen-manager";
import { POINT_STATE } from "#model/tactics/kinds";
import { bonusOf, type MasteryPoint } from "#model/tactics/mastery";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const { CLOSED, OPEN, TAKEN } = POINT_STATE;

/** In which states each part of a point is seen. */
const SEEN: Readonly<Record<string, readonly number[]>> = {
	img_zfyd42_di1: [CLOSED],
	img_zfyd42_suo: [CLOSED],
	img_zfyd42_di2: [OPEN],
	img_zfyd42_jihuo: [OPEN],
	img_socket: [OPEN],
	img_bed: [TAKEN],
	img_zfyd42_yijihuo: [TAKEN],
};

/**
 * One mastery point on a page. The constructor fills in what depends on the table row; setState,
 * run at each draw of the screen, switches the parts that depend on progress.
 */
export class magicItem {
	readonly ui = UI_Tools.getUI(ui_zhenfayandu4_6_json);

	constructor(readonly point: MasteryPoint) {
		const [type, level] = [int(point.tacticalid), int(point.tacticallevel)];
		// Only the last entry of the point's bonus is written; a point without a bonus gets an
		// empty label.
		const gain = Object.entries(bonusOf([point])).at(-1);
		this.ui.name = `point${level}`;
		find(this.ui, "img_zfyd42_yijihuo", Picture).file = getIconPath(point.icon);
		Parts.write(this.ui, "lb_zfyd42_shuxing", gain ? attributeGain(...gain) : "").keepsToOneLine = true;
		// Shown while the summed level is short of the need: 7 of 10 shows it, 10 of 10 does not.
		// This is judged once, on construction; setState leaves it alone.
		find(this.ui, "panel_need", Widget).visible = Rules.sumLevel(type) < int(point.needlevel);
		Parts.write(this.ui, "lb_zfyd42_tiaojian2", `${STRID.DD}${point.needlevel}`);
		// The tap is bound whatever the state; setState lets touches through in the OPEN state
		// only.
		UI_Tools.onClick(this.ui, () => SceneManager.getTopLayer().showTopActiveMagic(type, level));
	}

	/** `state`: a value of `POINT_STATE`. */
	setState(state: number): void {
		for (const [name, states] of Object.entries(SEEN)) find(this.ui, name, Widget).visible = states.includes(state);
		this.ui.touchEnabled = state === OPEN;
		const glow = find(this.ui, "img_zfyd42_jihuo", Widget);
		// The screen sets the state again at each draw, so the running glow is stopped first;
		// otherwise glows would pile up on one widget.
		glow.stopActions();
		if (state === OPEN) glow.run(UI_Tools.blingAction());
	}
}

/** Six points, set into the tactic's figure. */
export class magicPage {
	readonly ui = UI_Tools.getUI(ui_zhenfayandu4_json);
	readonly points: magicItem[];

	/** `index` counts from 0. */
	constructor(type: number, index: number) {
		const name = DataManager.getBaseFormationTacticalInfoById(type)?.name ?? "";
		Parts.write(this.ui, "lb_zfyd41zx_zhenxing", `${name}, ${textOf(g_CNNum[index + 1])}${STRID.ZZ1}`);
		find(this.ui, "img_zfyd41_zhenxing", Picture).file = `res/bigImage/zhenfa_tu${type}.webp`;
		this.points = (FIGURES[type]?.marks ?? []).flatMap(([x, y], mark) => {
			// Levels run on from page to page: with six points to a page, index 2 and mark 0 give
			// level 13.
			const row = DataManager.getBaseTacticalLevelInfoById(type, index * ON_A_PAGE + mark + 1);
			// A mark without a table row adds nothing, since flatMap drops the empty array; points
			// can then be shorter than the marks.
			if (!row) return [];
			const point = new magicItem(row);
			this.ui.addChild(point.ui).position = pt(x, y);
			return point;
		});
	}
}

/**
 * The head of one tactic: gray while it is not owned, framed while its pages are shown, and dotted
 * when the caller says so.
 */
export class magicListItem {
	readonly ui = UI_Tools.getUI(ui_zhenfayandu3_json);

	constructor(readonly type: number) {
		this.ui.name = `head${type}`;
	}

	draw(isShown: boolean, hasDot: boolean): void {
		const isOwned = Rules.getTacticalInfoBytype(this.type) !== null;
		const emblem = find(this.ui, "img_zfyd3_zhenxing", Picture);
		emblem.file = getIconPath(DataManager.getBaseFormationTacticalInfoById(this.type)?.icon ?? "");
		emblem.effect = isOwned ? "" : "gray";
		find(this.ui, "img_zfyd3_di1", Widget).visible = !isOwned;
		find(this.ui, "img_zfyd3_di2", Widget).visible = isOwned;
		find(this.ui, "img_zfyd3_jiaodiankuang", Widget).visible = isShown;
		UI_Tools.showRedDotAction(this.ui, hasDot, pt(86, 86));
	}
}
