/*
 * Shows a popup of the skills that an equipment piece or a treasure wins along one line of growth,
 * coloured by whether a given level reaches them. `open` takes the row of `LINES` for the kind,
 * which knows where the skill text stands and how the level is called. It stores the level and
 * then reloads the list. Rows hold no level of their own: they ask back through a callback that
 * compares with the stored one.
 */
import { ui_shenzhuangjineng_hang_json, ui_shenzhuangjineng_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel, Picture, rgb, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { type GearSkill, gearSkills } from "#model/record/gear-rules";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, listIn } from "#ui/widgets/row-list";
import { SKILL_LINE, type SkillLine } from "./args";

const ROW_HEIGHT = 108;
const NOT_REACHED = rgb(60, 26, 27);

const equip = DataManager.getBaseEquipInfoById;
const treasure = DataManager.getBaseTreasureInfoById;

/** Where the skills stand; and, where it is not refining, what the level is called. */
const LINES: Record<SkillLine, { skills(id: RowId): string | undefined; level?: string }> = {
	[SKILL_LINE.EQUIP_REFINE]: { skills: (id) => equip(id)?.EquipSkill },
	[SKILL_LINE.TREASURE_REFINE]: { skills: (id) => treasure(id)?.WeaponSkill },
	[SKILL_LINE.TREASURE_MERGE]: { skills: (id) => treasure(id)?.rlSkill, level: STRID.DQRJJS },
	[SKILL_LINE.EQUIP_GOLD]: { skills: (id) => equip(id)?.ljskill, level: STRID.DQLJJS },
};

/** The skills that a kind of gear wins along one line of growth, and which of them a level has reached. */
export class GodClothingSkill extends PopUpWindow {
	private level = 0;
	/**
	 * Field initialisers run after the base constructor, so `this.ui` is there to be searched. The
	 * arrow reads `this.level` at the moment a row is filled, so rows made for one level judge
	 * rightly after another `open`.
	 */
	private readonly list = listIn(
		find(this.ui, "panel_list", Panel),
		ROW_HEIGHT,
		() => new SkillRow((skill) => this.level >= int(skill.level)),
	);

	constructor() {
		super(ui_shenzhuangjineng_json);
	}

	open(kind: SkillLine, id: RowId, level: number): void {
		const line = LINES[kind];
		// Must be set before the reload below, because the rows compare with it. At level 5 a
		// skill of level 5 counts as reached, one of level 6 does not.
		this.level = level;
		// Only the merge and gold rows carry a caption; for the two refine kinds the title and
		// caption of the layout stay as they are.
		if (line.level) {
			this.write("lb_title", STRID.JNYL);
			this.write("lb_line", `${line.level}:`);
		}
		this.write("lb_level", level + STRID.JJJ2);
		this.list.entries = gearSkills(line.skills(id));
		this.list.reloadData();
	}
}

class SkillRow extends ListRow<GearSkill> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shenzhuangjineng_hang_json));

	constructor(private readonly isReached: (skill: GearSkill) => boolean) {
		super();
	}

	initData(skill: GearSkill): void {
		const isReached = this.isReached(skill);
		// One colour serves both the name and the description, so a row reads as reached or not as
		// a whole.
		const color = isReached ? UI_Tools.getColorWithQualityBlack(TANKQUALITY_ID.GREEN) : NOT_REACHED;
		Object.assign(find(this.ui, "lb_name", Text), { text: skill.name, color });
		Object.assign(find(this.ui, "lb_desc", Text), { text: skill.desc, color });
		find(this.ui, "lb_at", Text).text = skill.level;
		find(this.ui, "panel_seal", Panel).ground = isReached ? "skin/seal-green" : "skin/medal";
		find(this.ui, "img_locked", Picture).visible = !isReached;
	}
}
