/*
 * Fills a notice for an empty list with words for what is missing and up to two ways to get it.
 * `reloadData` turns a kind into a text and jump numbers through `KINDS`, and keeps the numbers in
 * `jumps`. The buttons are wired once, in the constructor, and read `jumps` only when tapped, so
 * they follow the latest kind.
 */
import { getIconPath, ui_meiyouneirong_json } from "#cfg/res";
import { STRID, type TextId } from "#cfg/texts";
import { Button, director, find, type Node, Picture, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const TYPE = {
	EQUIP: 0,
	EQUIPCHIP: 1,
	TREASURE: 2,
	TANKCHIP: 3,
	SITETANK: 4,
	DIANJIANGTAI: 5,
	RUNE: 6,
	RUNECHIP: 7,
	TREASURECHIP: 8,
	EIGHTBATTLE: 9,
	BANNER: 10,
} as const;
export type NothingKind = (typeof TYPE)[keyof typeof TYPE];

/** Where things come from, as rows of the jump table. */
const JUMP = {
	FUBEN: 1,
	YUANZHENG: 11,
	ROB: 9,
	ZHAOMU: 22,
	GOODS: 23,
	GUILD_RAID: 39,
	DIANJIANGTAI: 48,
	SAODANG: 51,
	BAOZANG: 53,
	EIGHTBATTLE: 55,
} as const;

/** What is missing, and the ways to it. */
const KINDS: Partial<Record<NothingKind, [TextId, ...number[]]>> = {
	[TYPE.EQUIP]: ["SZ", JUMP.FUBEN, JUMP.YUANZHENG],
	[TYPE.EQUIPCHIP]: ["ZBSP", JUMP.FUBEN, JUMP.YUANZHENG],
	[TYPE.TREASURE]: ["BW", JUMP.ROB],
	[TYPE.TANKCHIP]: ["WJSP", JUMP.FUBEN, JUMP.DIANJIANGTAI],
	[TYPE.SITETANK]: ["KSZWJ", JUMP.ZHAOMU],
	[TYPE.RUNE]: ["JJSHI", JUMP.SAODANG, JUMP.BAOZANG],
	[TYPE.RUNECHIP]: ["JJSSP", JUMP.SAODANG, JUMP.BAOZANG],
	[TYPE.TREASURECHIP]: ["BWSP", JUMP.ROB],
	[TYPE.EIGHTBATTLE]: ["KRLDAOJU", JUMP.EIGHTBATTLE],
	[TYPE.BANNER]: ["JQ", JUMP.GUILD_RAID, JUMP.GOODS],
};

/** Stands for a list that is empty, in the middle of the window. Its owner shows and hides it. */
export class NothingToShow extends Widget {
	static readonly TYPE = TYPE;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_meiyouneirong_json));
	private readonly ways = [1, 2].map((place) => find(this.ui, `panel_way${place}`, Widget));
	private jumps: readonly number[] = [];

	constructor() {
		super();
		this.ui.anchor = pt(0.5, 0.5);
		this.position = pt(director.width / 2, director.height / 2);
		// Index 0 joins `panel_way1`, `btn_go1` and `jumps[0]`: the names count from 1, the array
		// from 0.
		this.ways.forEach((way, i) => {
			UI_Tools.onClick(find(way, `btn_go${i + 1}`, Button), () => this.go(this.jumps[i] ?? 0));
		});
	}

	/** Goes into the middle of a list's box instead. */
	standIn(box: Node): void {
		box.addChild(this);
		// A position counts from the parent, so the window's middle set in the constructor no
		// longer fits.
		this.position = pt(box.width / 2, box.height / 2);
	}

	reloadData(kind: NothingKind): void {
		// A kind without an entry, such as DIANJIANGTAI, gives no text and no jumps: the former
		// words stay.
		const [missing, ...jumps] = KINDS[kind] ?? [];
		this.jumps = jumps;
		if (missing) find(this.ui, "lb_missing", Text).text = STRID[missing];
		this.ways.forEach((way, i) => {
			// TREASURE has the single jump 9, so the second place looks up 0; a place shows only
			// if its lookup gives a row.
			const jump = DataManager.getBaseJumpById(jumps[i] ?? 0);
			way.visible = jump !== null;
			if (!jump) return;
			find(way, "img_way", Picture).file = getIconPath(jump.img);
			find(way, "lb_way", Text).text = jump.name;
		});
	}

	private go(jump: number): void {
		// For this jump alone, the choice layer is taken off the top layer first.
		if (jump === JUMP.ZHAOMU) SceneManager.getTopLayer().removeChooseItemLayer();
		GoToAnywhere.go(jump);
	}
}
