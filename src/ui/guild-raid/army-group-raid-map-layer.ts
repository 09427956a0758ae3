/*
 * Draws the camps of the current chapter and opens the fight pop-up when a standing one is tapped
 * in raid hours. Entering draws at once from the record already held, then asks the server if that
 * record no longer holds. Later changes come through RaidScreen's listener, which calls draw()
 * again. drawCamp() therefore runs repeatedly on the same widgets and has to set both the standing
 * and the fallen looks each time.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juntuan_yanlianying2_2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Bar, find, layOut, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage, ArmyGroupType } from "#model/guild/army-group-manage";
import { campEntry, raidRecord } from "#model/guild-raid/record";
import { CAMPS, type Camp, percentOf } from "#model/guild-raid/rules";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { askIfOutdated } from "./questions";
import { RaidScreen } from "./raid-screen";

/** The field of the current chapter: four camps, and their treasure between them. */
export class ArmyGroupRaidMapLayer extends RaidScreen {
	/** It follows the record, as the chapter may turn while the map is open. */
	static get ChapterId(): number {
		return raidRecord().chapterId;
	}

	constructor() {
		super(LAYER_ID.ARMYGROUP_RAID);
		const field = this.middle.addChild(UI_Tools.getUI(ui_juntuan_yanlianying2_2_json));
		field.size = this.middle.size;
		layOut(field);
		find(field, "panel_shine", Widget).addChild(UI_Tools.createNewUIAnimation("dz_juntuanbaozang")).play(0);
		this.onButton("img_yly2_2_baozang", () => SceneManager.showLayer(LAYER_ID.ARMYGROUP_RAIDTREASURE));
		for (const camp of CAMPS) {
			// A camp has two buttons, of which drawCamp() shows one at a time: "_a" while it
			// stands, "_b" once it has fallen.
			this.onButton(`Image_zhenying${camp}_a`, () => this.attack(() => this.challenge(camp)));
			this.onButton(`Image_zhenying${camp}_b`, () => UI_Tools.showTips(STRID.YBJP));
			find(field, `lb_yly2_2zy${camp}jsz_mingcheng`, Text).keepsToOneLine = true;
		}
		followRecord(this, () => this.drawDot());
	}

	protected override onEnter(): void {
		super.onEnter();
		// The base class does not draw on entering, and a record that still holds may bring no
		// change to listen for, so the first drawing is done here.
		this.draw();
		askIfOutdated(this.ask);
	}

	protected override draw(): void {
		super.draw();
		for (const camp of CAMPS) this.drawCamp(camp);
		this.drawDot();
	}

	private drawCamp(camp: Camp): void {
		const [entry, chapter] = [campEntry(camp), DataManager.getBaseGuidDuplicateById(ArmyGroupRaidMapLayer.ChapterId)];
		// Without an entry in the record or a row in the chapter table the camp is hidden, and the
		// steps below, which need both, are skipped.
		find(this.ui, `pl_yly2_2_zhenying${camp}`, Widget).visible = Boolean(entry && chapter);
		if (!entry || !chapter) return;
		const isFallen = entry.tempCurHp <= 0;
		const life = find(this.ui, `pb_yly2_2zy${camp}_jindu`, Bar);
		life.percent = percentOf(entry.tempCurHp, entry.tempAllHp);
		life.visible = this.button(`Image_zhenying${camp}_a`).visible = !isFallen;
		this.button(`Image_zhenying${camp}_b`).visible = isFallen;
		this.write(`lb_yly2_2zy${camp}_mingcheng`, chapter[`n${camp}`]);

		// The last matching entry wins: if the list names two players for camp 2, the later one is
		// shown.
		const killer = raidRecord().killerList.findLast(({ duplicatType }) => duplicatType === camp);
		find(this.ui, `panel_killer${camp}`, Widget).visible = isFallen;
		this.write(`lb_yly2_2zy${camp}jsz_mingcheng`, killer?.roleName ?? "");
		const hearth = find(this.ui, `panel_fire${camp}`, Widget);
		// A camp can stand again when the chapter turns, and then loses its fire. A fallen one
		// gets a fire only while its panel is empty, or repeated drawings would pile up particles.
		if (!isFallen) hearth.removeChildren();
		else if (hearth.children.length === 0) hearth.addChild(UI_Tools.createParticle("huopen"));
	}

	private drawDot(): void {
		const [, , raid] = ArmyGroupManage.initArmyGroupData(ArmyGroupType.ARMYGROUPTYPE_FUBEN);
		UI_Tools.showRedDotAction(this.button("img_yly2_2_baozang"), raid.youbossjiangli, pt(146, 104));
	}

	private challenge(camp: Camp): void {
		// The entry is looked up at the tap, so the pop-up gets the record's present hit points.
		// Without an entry the tap does nothing.
		const entry = campEntry(camp);
		if (entry) SceneManager.getTopLayer().showArmyGroupFightInfo(entry);
	}
}
