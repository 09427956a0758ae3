/** The opponents of a ladder, the best on top: the arena's, and those of the arena between the servers. */
import { getIconPath, ui_tianti_hang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, type Node, Panel, Picture, rgb, Text, WHITE } from "#kit";
import { type ArenaRole, isOutOfReach, TOP_TEN, VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "./layout-row";
import { RowList } from "./row-list";
import { offerVigorPills } from "./vigor-pills";

/** An opponent is not where the list shows him. Its screen asks anew. */
export const LADDER_MOVED = "the ladder has moved";

const ROW_HEIGHT = 110;
const GOLDEN = rgb(255, 227, 16);
const MEDALS = ["skin/seal-gold", "skin/seal-blue", "skin/seal-red"];

interface LadderTerms {
	/** Called once nothing speaks against the fight. */
	challenge(role: ArenaRole): void;
	/** Many fights against a worse rank. */
	series(role: ArenaRole): void;
	/** Without it, every worse rank has the button. */
	offersSeries?(): boolean;
	/** Beside the fight value. */
	remarkOf?(role: ArenaRole): string;
	/** The guide's name for the challenge of the next better rank. */
	guide?: string;
}

/** Tells the player what speaks against a challenge; where it is his vigor, he is offered more. */
export function mayChallenge(role: ArenaRole, ownRank: number): boolean {
	if (role.isOwn) UI_Tools.showTips(STRID.BNTZZJ);
	else if (isOutOfReach(role.rank, ownRank)) UI_Tools.showTips(STRID.WMBHSS);
	else if (DataManager.roleBaseInfo.vigor < VIGOR_PER_FIGHT) offerVigorPills();
	else return true;
	return false;
}

export class Ladder extends RowList<ArenaRole> {
	MY_RANK = 0;

	/** It fills the box that a layout keeps for it, as wide as the window. */
	constructor(
		box: Node,
		readonly terms: LadderTerms,
	) {
		super(() => new UI_ArenaCell(this));
		this.name = "list";
		this.size = box.size;
		this.heightOf = () => ROW_HEIGHT;
		box.addChild(this);
	}

	/** `roleList`: the worst rank first. The player's own row comes into the middle, unless he has kept his rank. */
	showAround(roleList: readonly ArenaRole[], ownRank: number): void {
		const bestFirst = roleList.toReversed();
		if (ownRank === this.MY_RANK) return this.redraw(bestFirst);
		this.MY_RANK = ownRank;
		const own = bestFirst.findIndex(({ rank }) => rank === ownRank);
		this.redrawAt(Math.max(own, 0), own < 0 ? this.height : (this.height + ROW_HEIGHT) / 2, bestFirst);
	}

	isNextBetter(role: ArenaRole): boolean {
		return this.entries[this.entries.indexOf(role) + 1]?.rank === this.MY_RANK;
	}

	protected override onExit(): void {
		if (this.terms.guide) GuideManager.unregisterTarget(this.terms.guide);
	}
}

class UI_ArenaCell extends LayoutRow<ArenaRole> {
	private readonly head = ItemCell.inBox(find(this.ui, "panel_head", Panel), true);
	private readonly challenge = find(this.ui, "btn_challenge", Button);
	private readonly series = find(this.ui, "btn_series", Button);
	private role: ArenaRole | null = null;

	constructor(private readonly ladder: Ladder) {
		super(ui_tianti_hang_json);
		for (const name of ["lb_name", "lb_server"]) find(this.ui, name, Text).keepsToOneLine = true;
		UI_Tools.onGuidedClick(this.challenge, "", () => {
			if (this.role && mayChallenge(this.role, ladder.MY_RANK)) ladder.terms.challenge(this.role);
		});
		UI_Tools.onClick(this.series, () => this.role && ladder.terms.series(this.role));
	}

	initData(role: ArenaRole): void {
		const { terms, MY_RANK } = this.ladder;
		const portrait = DataManager.getBaseTankInfoById(role.tankid)?.TankHeadportrait;
		this.role = role;
		this.showRank(role);
		this.head.setIcon(portrait ? getIconPath(portrait) : "");
		this.head.setQuality(role.quality);
		this.write("lb_name", role.rolename).color = UI_Tools.getColorWithQualityBlack(this.head.raised(role.quality));
		this.write("lb_fight", UI_Tools.getNumString(role.fighting));
		this.writeOrHide("lb_server", terms.remarkOf?.(role));
		find(this.ui, "panel_you", Panel).visible = role.isOwn;
		this.challenge.visible = !role.isOwn;
		this.series.visible = role.rank > MY_RANK && (terms.offersSeries?.() ?? true);
		if (!terms.guide) return;
		if (this.ladder.isNextBetter(role)) GuideManager.registerTarget(this.challenge, terms.guide);
		else if (GuideManager.getTarget(terms.guide) === this.challenge) GuideManager.unregisterTarget(terms.guide);
	}

	private showRank({ rank, isOwn }: ArenaRole): void {
		const [medal, isTop] = [MEDALS[rank - 1], rank <= TOP_TEN];
		const paper = isTop ? "skin/paper-on" : "skin/paper";
		find(this.ui, "panel_row", Panel).ground = isOwn ? "skin/paper-own" : paper;
		const seal = find(this.ui, "panel_medal", Panel);
		seal.visible = find(this.ui, "img_laurels", Picture).visible = medal !== undefined;
		if (medal) seal.ground = medal;
		find(this.ui, "panel_seal", Panel).visible = !medal;
		this.write("lb_medal", rank);
		this.write("lb_rank", rank).color = isTop ? GOLDEN : WHITE;
	}
}
