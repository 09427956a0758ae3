/*
 * Writes the patrol's news as coloured lines into a panel of fixed size. The public methods turn
 * an event into runs, pairs of text and colour, and hand them to AddRecord, which builds the line,
 * drops the oldest beyond the limit and has UpdateSvPos stack them all afresh. Nothing scrolls: a
 * line that no longer fits is hidden.
 */
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { DIR_ICON, ui_rorad_rorad6_json } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import type { RecordPanel } from "#fight2/fight-main-layer2";
import { type Color, find, layOut, Node, Panel, Picture, pt, RichText, rgb, type Size, TEXT_FACE, WHITE } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { sideOf, TeamType } from "#model/battle/kinds";
import type { BattleAction } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { UI_Tools } from "#ui/framework/ui-tools";

type Run = [text: string, color: Color];

const maxLineNum = 10;
const FONT = { face: TEXT_FACE, size: 22 };
/** Room for the dot, and between two records. */
const INDENT = 34;
const GAP = 5;
/** Pure red and green are hard to read on the dark ground. */
const RED = rgb(255, 110, 90);
const GREEN = rgb(120, 230, 110);
const PURPLE = UI_Tools.getColorWithQuality(4);

const hero = (name: string, quality: number | string): Run => [
	`[${name}]`,
	UI_Tools.getColorWithQuality(quality, true),
];

/** The last lines of what has happened on the patrol, the newest lowest. */
export class LevelBattleRecordLayer extends Node implements RecordPanel {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad6_json));
	private readonly area = find(this.ui, "slv_gjgj6jl1_neirong", Panel);
	/** Oldest first. */
	readonly itemList: Node[] = [];

	constructor(box: Size) {
		super();
		this.ui.size = box;
		layOut(this.ui);
	}

	SearchEnemy(): void {
		const { rolename, quality } = DataManager.roleBaseInfo;
		this.AddRecord([
			[rolename, UI_Tools.getColorWithQuality(quality, true)],
			[STRID.DWSDZ, WHITE],
		]);
	}

	FoundEnemy(teamName: string, quality: number): void {
		this.AddRecord([
			[STRID.ZYDJ, RED],
			[teamName, UI_Tools.getColorWithQuality(quality)],
		]);
	}

	ShowNormalString(text: string, color: Color = WHITE): void {
		this.AddRecord([[text, color]]);
	}

	/**
	 * Each item takes a line of its own, so a long reward pushes out older records. An item
	 * without a number counts as one.
	 */
	ShowReward(reward: string): void {
		for (const item of getItemListByStr(reward))
			this.AddRecord([
				[STRID.HDE.trimStart(), WHITE],
				[`${item.name} x${UI_Tools.getNumString(item.num ?? 1)}`, UI_Tools.getColorWithQuality(shownQuality(item))],
			]);
	}

	TakeDamageRecord(action: BattleAction, skill: ConfigRow<"Tankskill">, report: BattleData): void {
		const { attackTeamType, attackSite, hurtTeamType, allDamage } = action;
		const type = int(skill.type);
		const runs: Run[] = [];
		if (type === SKILL_TYPE.SUPER_SKILL) {
			// A super skill names every hero it is composed of; ids without base info are left
			// out.
			const kinds = entries(skill.composeTankid).flatMap((id) => DataManager.getBaseTankInfoById(id) ?? []);
			runs.push(...kinds.map((kind) => hero(kind.Tankname, kind.TankQuality)), [STRID.FDHTJ, WHITE]);
		} else {
			// If nobody is found at that site, the line goes without a name.
			const role = report.getBattleRoleFromSite(attackTeamType, attackSite);
			if (role) runs.push(hero(role.roleName, role.roleQuality));
			runs.push([type === SKILL_TYPE.NORMAL ? STRID.FDGJ : STRID.FDJN, WHITE]);
		}
		if (type !== SKILL_TYPE.NORMAL) runs.push([`"${skill.name}"`, PURPLE], [STRID.DDD, WHITE]);
		// The sign of `allDamage` tells healing from harm: 250 is written as a green 250, -250 as
		// a red 250. Zero goes the way of harm.
		runs.push(
			[hurtTeamType === TeamType.RED ? STRID.WOF : STRID.DF, PURPLE],
			[allDamage > 0 ? `,${STRID.HF}` : `.${STRID.KZCSH}`, WHITE],
			[String(Math.abs(allDamage)), allDamage > 0 ? GREEN : RED],
		);
		this.AddRecord(runs, sideOf(attackTeamType));
	}

	/** `dot`: whose deed it is. */
	private AddRecord(runs: readonly Run[], dot: number = TeamType.RED): void {
		const record = this.area.addChild(new Node());
		const words = record.addChild(new RichText(this.area.width - INDENT));
		words.elements = runs.map(([text, color]) => ({ text, color, font: FONT }));
		words.anchor = pt(0, 0);
		words.x = INDENT;
		// A plain node does not take its height from its children, and UpdateSvPos stacks by it.
		record.height = words.height;
		record.addChild(new Picture(`${DIR_ICON}beijing_zhandou_tishidian${dot}.png`)).position = pt(14, words.height - 14);
		this.itemList.push(record);
		// The eleventh record removes the first, from the list and from the panel alike.
		if (this.itemList.length > maxLineNum) this.itemList.shift()?.remove();
		this.UpdateSvPos();
	}

	/** What would rise above the top is not shown in halves. */
	private UpdateSvPos(): void {
		// From the newest upwards. With records 30 high and an area of 95 they stand at 0, 35 and
		// 70; the third would end at 100 and is hidden. As `y` only grows, all older ones are
		// hidden too.
		let y = 0;
		for (const record of this.itemList.toReversed()) {
			record.y = y;
			record.visible = y + record.height <= this.area.height;
			y += record.height + GAP;
		}
	}
}
