/*
 * Lists the sites of the tactic in use and sends a request when a row asks for a higher level.
 * `entries` turns the tactic's record into rows, and each row calls back into `upgrade`. On a
 * granted request the gains of that one level float up, reckoned from the rules and from the
 * fighting strength noted before sending. Refusals are told with the texts in `REFUSALS`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import type { RoleTactical } from "#model/record/role-tactical";
import { FormationStrengthenManager as Rules } from "#model/tactics/formation-strengthen-manager";
import { MSG_RESULT_TACTICAL as CODE } from "#model/tactics/kinds";
import { MSG_tactical_upgrade } from "#msg/tactics";
import { SceneManager } from "#ui/framework/scene-manager";
import { HELP_ID } from "#ui/help/args";
import { Gains } from "#utils/gains";
import { type Site, UI_FormationStrengthenCell } from "./site-cell";
import { TacticScreen } from "./tactic-screen";

const ROW_HEIGHT = 186;

const REFUSALS = {
	[CODE.ERROR]: STRID.ZCSJSB,
	[CODE.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[CODE.GOLDNOTENOUGH]: STRID.YBIBZT,
	[CODE.LESSITEM]: STRID.DJUBZT,
	[CODE.MAXLEVEL]: STRID.CZWDJY,
	[CODE.LEVELLIMIT]: STRID.ZDDJBZ,
	[CODE.SITEERROR]: STRID.ZWCW,
	[CODE.TACTICALERROR]: STRID.ZFBCZ,
};

/** The six sites of the tactic in use, raised a level at a time. */
export class FormationStrengthenLayer extends TacticScreen<Site> {
	constructor() {
		super({ title: STRID.ZF_ZHENFA, helpId: HELP_ID.TACTICAL }, ROW_HEIGHT);
		this.onButton("btn_zxqh1_buzhen", () => SceneManager.getTopLayer().showFormationLayer());
		this.onButton("btn_zxqh1_huanzhen", () => SceneManager.showLayer(LAYER_ID.TACTICALLIST));
	}

	protected newRow(): UI_FormationStrengthenCell {
		// The arrow keeps `this` bound to the screen when a row calls it.
		return new UI_FormationStrengthenCell((...order) => this.upgrade(...order));
	}

	protected entries(): Site[] {
		const tactic = Rules.inUse();
		// Sites are numbered from 1 while the record's list starts at 0. With no tactic in use, or
		// no entry for a site, the row is still there and shows level 0.
		return SITES.map((_, at) => ({
			tactic,
			site: at + 1,
			level: tactic?.siteStrengthenList[at]?.strengthenLevel ?? 0,
		}));
	}

	/** `level`: the one that is asked for. */
	private upgrade({ id, type }: RoleTactical, site: number, level: number): void {
		// Read before the request goes out, since the upgrade may change it; `told` needs the old
		// value for comparison.
		const preFight = DataManager.roleBaseInfo.fight;
		const told = (): void => runLevelUpLabelAnimation(type, site, level, preFight);
		const OnMsg = this.granted([ITEM_TYPE.ITEM, ITEM_TYPE.TACTICAL], told, REFUSALS);
		MSG_tactical_upgrade.send(id, site, OnMsg, this.redraw);
	}
}

function runLevelUpLabelAnimation(type: number, site: number, level: number, preFight: number): void {
	// What the site gives at a certain level. For a rise to level 5 the values at 5 and 4 are
	// compared, so just the gain of the last step is shown.
	const givenAt = (at: number) => Rules.getFormationStrengthenAttribute(type, at, site);
	const news = { text: makeStr(STRID.HZWSJD, site, level) };
	Gains.float([news, ...Gains.risen(givenAt(level), givenAt(level - 1))], preFight);
}
