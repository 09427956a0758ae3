import { ui_paihang_hang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, Picture, rgb, Text } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { StretchingRow } from "./layout-row";
import { RewardCells } from "./reward-cells";

/** One place of a ranking. In 582 there is room for four rewards, or for a head, two rewards and the button. */
export interface RankLine {
	/** 0 or less: not ranked. */
	rank: number;
	name: string;
	/** Of a player, as a hero's: it colours his name. */
	quality?: number;
	/** Below the name: level, server, guild. */
	detail?: string;
	/** What is ranked, as it is to read: 240, "Damage 1.2M". */
	score?: string | number;
	/** It is too long to stand beside the name. */
	isScoreLong?: boolean;
	/** A small picture before the score. */
	scoreIcon?: string;
	/** A hero's head unless `isHero` is false. */
	head?: { icon: string; quality: number; isHero?: boolean; tap?(): void };
	rewards?: readonly ItemRecord[];
	/** Follow the rewards in grey. */
	unearned?: readonly ItemRecord[];
	button?: { caption: string; act(): void } | undefined;
	/** The player's own line, or his guild's. */
	isOwn?: boolean;
	/** In a list of 660 or more, which has room for a fifth reward. */
	isWide?: boolean;
}

const PLACES = 5;
const HEIGHT = { plain: 76, full: 108 };
/** Of the first three. */
const HONOURS = [
	{ seal: "skin/seal-gold", laurels: rgb(214, 150, 30) },
	{ seal: "skin/seal-blue", laurels: rgb(120, 140, 165) },
	{ seal: "skin/seal-red", laurels: rgb(176, 104, 58) },
];

const hasRightSide = ({ rewards = [], unearned = [], button }: RankLine): boolean =>
	rewards.length + unearned.length > 0 || button !== undefined;

export const heightOfLine = (line: RankLine): number => (line.head || hasRightSide(line) ? HEIGHT.full : HEIGHT.plain);

export class RankRow<Entry> extends StretchingRow<Entry> {
	private readonly rewards = new RewardCells(this.ui, PLACES);
	private readonly headBox = find(this.ui, "panel_head", Panel);
	private readonly head = ItemCell.inBox(this.headBox);
	private readonly ink = find(this.ui, "lb_name", Text).color;
	private line: RankLine | null = null;

	constructor(private readonly describe: (entry: Entry) => RankLine) {
		super(ui_paihang_hang_json);
		this.onButton("btn_act", () => this.line?.button?.act()).swallows = false;
		UI_Tools.onClick(this.head, () => this.line?.head?.tap?.()).name = "head";
		for (const name of ["lb_name", "lb_detail", "lb_below"]) find(this.ui, name, Text).keepsToOneLine = true;
	}

	initData(entry: Entry): void {
		const line = this.describe(entry);
		const { rank, name, quality, detail = "", head, rewards = [], unearned, button } = line;
		this.line = line;
		this.showPlace(line);
		this.write("lb_name", name).color =
			quality === undefined ? this.ink : UI_Tools.getColorWithQualityBlack(UI_Tools.raised(quality, true));
		this.writeOrHide("lb_detail", rank > 0 ? detail : STRID.WSB);
		this.showScore(line);
		this.headBox.visible = head !== undefined;
		if (head) {
			this.head.touchEnabled = head.tap !== undefined;
			this.head.isTank = head.isHero ?? true;
			this.head.setIcon(head.icon);
			this.head.setQuality(head.quality);
		}
		this.rewards.show(rewards, unearned, line.isWide ? PLACES : PLACES - 1);
		Parts.caption(this.ui, "btn_act", button?.caption ?? "").visible = button !== undefined;
	}

	private showPlace({ rank, isOwn }: RankLine): void {
		const honour = HONOURS[rank - 1];
		const laurels = find(this.ui, "img_laurels", Picture);
		const seal = find(this.ui, "panel_seal", Panel);
		laurels.visible = honour !== undefined;
		if (honour) laurels.color = honour.laurels;
		seal.ground = honour?.seal ?? "skin/tag";
		seal.spec = { ...seal.spec, size: honour ? [42, 42] : [rank > 99 ? 64 : 48, 44] };
		this.write("lb_rank", rank > 0 ? rank : "–");
		const paper = honour ? "skin/paper-on" : "skin/paper";
		find(this.ui, "panel_row", Panel).ground = isOwn ? "skin/paper-own" : paper;
	}

	/** At the right, if there is room. */
	private showScore(line: RankLine): void {
		const { score, scoreIcon, isScoreLong } = line;
		const place = isScoreLong || hasRightSide(line) ? "below" : "beside";
		for (const one of ["below", "beside"])
			find(this.ui, `panel_${one}`, Panel).visible = one === place && score !== undefined;
		this.write(`lb_${place}`, score ?? "");
		const icon = find(this.ui, `img_${place}`, Picture);
		icon.visible = scoreIcon !== undefined;
		if (scoreIcon) icon.file = scoreIcon;
	}
}
