/*
 * Shows, for one chosen master at a time, the effects of the present and the next level and the
 * progress of the worn pieces. Tabs and record changes both lead to draw, which keeps the chosen
 * master in a field and rebuilds the rows from the hero. Tapping a row opens the growth screen
 * that belongs to that master. Callers enter through showUpgradeMaster, which checks the hero
 * first.
 */
import { ui_tanchukuang_qianghuadashi_json } from "#cfg/res.gen";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID, type TextId } from "#cfg/texts";
import { Bar, type Button, find, Panel, Text, type Widget } from "#kit";
import { effectsOf } from "#model/lineup/attribute-texts";
import { factsOf, type Piece, wornBy } from "#model/lineup/gear";
import { isMasterOpen, levelsOf, MASTERS, type Master, pieceLevel } from "#model/lineup/masters";
import type { RoleTank } from "#model/record/role-tank";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showPiece } from "#ui/widgets/owned-cells";
import { lightTab } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { openGrowth } from "./gear-kinds";

/** The four masters of a hero who wears four pieces of equipment: what they give, and how far the next level is. */
export class UpgradeMaster extends PopUpWindow {
	private readonly tabs = new Map<Master, Button>();
	private readonly pieces = find(this.ui, "panel_pieces", Panel);
	private shown: Master = MASTERS.zbqianghua;
	/**
	 * Found before the constructor's first draw, which empties the panel that holds it.
	 */
	private readonly template = find(this.pieces, "img_tckqhds_zhuangbei", Panel);

	constructor(private readonly hero: RoleTank) {
		super(ui_tanchukuang_qianghuadashi_json, ["btn_tckqhds_guanbi", "btn_tckqhds_guanbi2"]);
		for (const [name, master] of Object.entries(MASTERS)) {
			// The keys of MASTERS are part of the widget names, so renaming a key means renaming
			// its button in the layout.
			const tab = this.onButton(`btn_tckqhds_${name}`, () => this.draw(master));
			UI_Tools.setBtnEnabled(tab, isMasterOpen(hero, master));
			tab.opacity = tab.enabled ? 255 : 130;
			this.tabs.set(master, tab);
		}
		followRecord(this, () => this.draw(this.shown));
		this.draw(this.shown);
	}

	private draw(master: Master): void {
		this.shown = master;
		const { texts } = master;
		// No levels at all, or a missing one of the pair, becomes null: no present level reads as
		// level 0, no next level as the highest reached.
		const [now = null, next = null] = levelsOf(this.hero, master) ?? [];
		for (const [one, tab] of this.tabs) lightTab(tab, one === master);
		this.write("lb_tckqhds_tishi", STRID[texts.tip]);
		this.write("lb_tckqhds_jindu", STRID[texts.progress]);
		this.write("lb_tckqhds_jibie", makeStr(STRID[texts.level], now?.slevel ?? 0));
		this.showEffects("lb_now", now, texts.level, texts.none);
		this.showEffects("lb_next", next, texts.level, texts.highest);

		// Past the last level there is no next goal, so the pieces are measured against the
		// highest one.
		const threshold = next ? int(next.rewardLevel) : master.highestLevel();
		this.pieces.removeChildren();
		wornBy(this.hero, master.kind).forEach((piece, i) => {
			const row = this.pieces.addChild(this.template.clone());
			row.name += i + 1;
			showProgress(row, piece, pieceLevel(piece, master), threshold);
			UI_Tools.onClick(row, () => openGrowth(piece, master.growth));
		});
	}

	private showEffects(name: string, level: ConfigRow<"strengthreward"> | null, heading: TextId, ifNone: TextId): void {
		// No level and a level without effects both give an empty string, which brings up the
		// substitute text and hides the heading.
		const effects = effectsOf(level?.effect).join("\n");
		this.write(name, effects || STRID[ifNone]);
		this.write(`${name}_heading`, makeStr(STRID[heading], level?.slevel ?? 0)).visible = effects !== "";
	}
}

function showProgress(row: Widget, piece: Piece, level: number, threshold: number): void {
	showPiece(ItemCell.inBox(find(row, "img_tckqhds_icon", Panel)), piece);
	const name = find(row, "lb_tckqhds_mingcheng", Text);
	name.text = factsOf(piece).name;
	name.color = UI_Tools.getColorWithQualityBlack(piece.getQuality());
	find(row, "lb_tckqhds_shuzhi", Text).text = `${level}/${threshold}`;
	// Level 15 of 20 fills 75 percent, matching the "15/20" in the text.
	find(row, "pb_tckqhds_jindu", Bar).percent = (100 * level) / threshold;
}

/** The way in, for a hero who has the four pieces. */
export function showUpgradeMaster(hero: RoleTank): void {
	if (hero.getEquipMasterInfo()) SceneManager.getTopLayer().addChild(new UpgradeMaster(hero));
	else UI_Tools.showTips(STRID.CQSJSZ);
}
