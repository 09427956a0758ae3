/** A goal, how far the player has come, what it pays, and the one thing that he can do about it. */
import { ui_lingjiang_hang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Bar, Button, find, type Node, Panel, Picture, rgb, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { GuideManager } from "#model/guide/guide-manager";
import type { ItemRecord } from "#model/items";
import { CELL_BTN_STATE, type ClaimState } from "#model/rewards/claim-state";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { StretchingRow } from "./layout-row";
import { RewardCells, RewardStrip } from "./reward-cells";
import { listIn, ROW_HEIGHT, type RowList } from "./row-list";

const PLACES = 5;
const AFFORDABLE = rgb(255, 207, 90);
const TOO_DEAR = rgb(255, 110, 90);

export interface Claim {
	title: string;
	/** A few words at the title's right: "2 left". */
	note?: string;
	progress?: readonly [done: number, goal: number];
	/** More than the row has room for scroll sideways. */
	rewards: readonly ItemRecord[];
	/** Words beside them, where they are few. */
	beside?: string;
	/** What the claim costs, in one currency or two. */
	price?: readonly ItemRecord[];
	state: ClaimState;
	claim(): void;
	/** Leads to where the goal is reached. Without it the row only says that it is not. */
	go?: (() => void) | undefined;
	/** In place of "Claim", "Go", "Not reached" and "Claimed". */
	words?: { claim?: string; go?: string; unreached?: string; claimed?: string };
	/** The claim button as a guide's target. */
	guide?: string | undefined;
}

export class ClaimRow<Entry> extends StretchingRow<Entry> {
	static readonly HEIGHT = ROW_HEIGHT;

	private readonly body = find(this.ui, "panel_body", Panel);
	private readonly rewards = new RewardCells(this.ui, PLACES);
	private strip: RewardStrip | null = null;
	private shown: Claim | null = null;

	/** `places`: how many rewards it has room for. Five need a width of 660. */
	constructor(
		private readonly describe: (entry: Entry) => Claim,
		private readonly places = PLACES - 1,
	) {
		super(ui_lingjiang_hang_json);
		UI_Tools.onGuidedClick(find(this.ui, "btn_claim", Button), "", (button) => {
			const claim = (): void => this.shown?.claim();
			if (this.shown?.price) UI_Tools.buyOnce(button, claim);
			else claim();
		});
		this.onButton("btn_go", () => this.shown?.go?.());
		find(this.ui, "lb_name", Text).keepsToOneLine = true;
	}

	initData(entry: Entry): void {
		const claim = this.describe(entry);
		const isClaimed = claim.state === CELL_BTN_STATE.COMPLETED;
		this.shown = claim;
		this.write("lb_name", claim.title);
		this.writeOrHide("lb_note", claim.note);
		this.writeOrHide("lb_beside", claim.beside);
		this.showRewards(claim.rewards);
		this.showProgress(isClaimed ? undefined : claim.progress);
		this.showPrice(isClaimed ? [] : (claim.price ?? []));
		this.showState(claim);
	}

	private showRewards(rewards: Claim["rewards"]): void {
		const isLong = rewards.length > this.places;
		this.rewards.show(isLong ? [] : rewards);
		if (this.strip) this.strip.visible = isLong;
		if (!isLong) return;
		this.strip ??= this.body.addChild(new RewardStrip(find(this.ui, "panel_reward1", Panel)));
		this.fitStrip();
		this.strip.show(rewards);
	}
	protected override reshaped(): void {
		super.reshaped();
		this.fitStrip();
	}
	private fitStrip(): void {
		this.strip?.fit(this.body.width - find(this.ui, "panel_act", Panel).width);
	}

	private showProgress(progress: Claim["progress"]): void {
		find(this.ui, "panel_progress", Panel).visible = progress !== undefined;
		if (!progress) return;
		const [done, goal] = progress;
		find(this.ui, "bar_progress", Bar).percent = done >= goal ? 100 : (done * 100) / goal;
		this.write("lb_progress", `${UI_Tools.getNumString(Math.min(done, goal))}/${UI_Tools.getNumString(goal)}`);
	}

	private showPrice(price: readonly ItemRecord[]): void {
		find(this.ui, "panel_price", Panel).visible = price.length > 0;
		["price", "price2"].forEach((name, i) => {
			const cost = price[i];
			const picture = find(this.ui, `img_${name}`, Picture);
			const amount = this.writeOrHide(`lb_${name}`, cost && UI_Tools.getNumString(cost.num ?? 0));
			picture.visible = cost !== undefined;
			if (!cost) return;
			picture.file = cost.img;
			amount.color = heldOf(cost.type, cost.id) < (cost.num ?? 0) ? TOO_DEAR : AFFORDABLE;
		});
	}

	private showState({ state, go, words = {}, guide }: Claim): void {
		const { claim = STRID.LQ, go: goOn = STRID.QIANWANG, unreached = STRID.WDC, claimed = STRID.YLQ } = words;
		const [isReached, isAhead] = [state === CELL_BTN_STATE.REACHED, state === CELL_BTN_STATE.UNREACHED];
		const button = Parts.caption(this.ui, "btn_claim", claim);
		button.visible = isReached;
		Parts.caption(this.ui, "btn_go", goOn).visible = isAhead && go !== undefined;
		this.write("lb_unreached", unreached);
		find(this.ui, "panel_unreached", Panel).visible = isAhead && !go;
		this.write("lb_stamp", claimed);
		find(this.ui, "img_stamp", Panel).visible = !isReached && !isAhead;
		find(this.ui, "panel_row", Panel).ground = isReached ? "skin/paper-on" : "skin/paper";
		if (guide && isReached) GuideManager.registerTarget(button, guide);
	}
}

/** A list of such rows that fills the box that a layout keeps for it: 580 wide at least. */
export const claimList = <Entry>(box: Node, describe: (entry: Entry) => Claim): RowList<Entry> =>
	listIn(box, ROW_HEIGHT, () => new ClaimRow(describe));
