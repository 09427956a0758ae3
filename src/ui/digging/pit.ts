import { clamp, Node, Picture, pt } from "#kit";
import { BOX_ID } from "#model/digging/digs";
import type { ItemRecord } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardFan } from "#ui/widgets/reward-fan";

/** The movements of the figure. */
const DIGGING = 0;
const COPPER = { closed: 5, opening: 6, opened: 9 };
const MOVEMENTS: Record<number, typeof COPPER> = {
	[BOX_ID.SILVER]: { closed: 3, opening: 4, opened: 8 },
	[BOX_ID.GOLD]: { closed: 1, opening: 2, opened: 7 },
};
const movementsOf = (boxId: number): typeof COPPER => MOVEMENTS[boxId] ?? COPPER;

/** Above the middle of the pit. */
const CHEST = pt(0, 100);
/** The rewards hang as high as the window lets them: on a tall one clear of the lid. */
const REWARDS = { lowest: 272, highest: 372 };
const PLATE = { column: 112, height: 200, drop: 40 };
const LIGHT_SCALE = 2;

/** What is seen at the pit, whose middle is this node's place: the spade, a chest, its light, what was in it. */
export class Pit extends Node {
	private readonly glow = this.addChild(UI_Tools.createNewUIAnimation("shenmibaozang3"));
	private readonly box = this.addChild(UI_Tools.createNewUIAnimation("shenmibaozang1"));
	private readonly flash = this.addChild(UI_Tools.createNewUIAnimation("shenmibaozang2"));
	/** The names must read against the light. */
	private readonly plate = this.addChild(new Picture("skin/stage-plate"));
	private readonly rewards = this.addChild(new RewardFan());
	private movement: number | string = "";

	/** `headroom`: how much is free above the pit. */
	constructor(headroom: number) {
		super();
		this.addChild(UI_Tools.createNewUIAnimation("shenmibaozang_huo"), -1).play(0);
		for (const light of [this.glow, this.flash]) {
			light.position = CHEST;
			light.scale = LIGHT_SCALE;
		}
		this.rewards.name = "rewards";
		this.rewards.y = clamp(headroom - PLATE.height / 2 + PLATE.drop, REWARDS.lowest, REWARDS.highest);
		this.plate.y = this.rewards.y - PLATE.drop;
		this.rewards.scale = 1.25;
	}

	/** The next visit may be another player's, with other things in the same kind of chest. */
	protected override onExit(): void {
		this.movement = "";
	}

	/** The spade stands in the earth. */
	showEmpty(): void {
		this.show("waiting");
	}
	showDigging(): void {
		this.show(DIGGING);
	}
	showClosed(boxId: number): void {
		this.show(movementsOf(boxId).closed);
	}
	showOpening(boxId: number): void {
		this.show(movementsOf(boxId).opening, true);
		this.flash.play(1);
	}
	showOpened(boxId: number, items: readonly ItemRecord[]): void {
		if (!this.show(movementsOf(boxId).opened, true)) return;
		this.showRewards(items);
		this.rewards.springUp(this.rewards.y - CHEST.y);
	}
	/** The chest stays a moment longer than what was in it. */
	giveAway(): void {
		this.showRewards([]);
		this.spark();
	}
	spark(): void {
		this.flash.play(0);
	}

	private showRewards(items: readonly ItemRecord[]): void {
		this.rewards.show(items);
		this.plate.visible = items.length > 0;
		this.plate.stretch(items.length * PLATE.column + 36, PLATE.height);
	}

	/** Says whether that is something new: a redraw does not make a chest rise again. */
	private show(movement: number | string, isLit = false): boolean {
		if (movement === this.movement) return false;
		this.movement = movement;
		this.box.play(movement);
		this.showRewards([]);
		this.glow.visible = isLit;
		if (isLit) this.glow.play(0);
		else this.glow.stop();
		return true;
	}
}
