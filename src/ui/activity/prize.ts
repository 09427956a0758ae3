import { ITEM_TYPE } from "#cfg/item-type";
import { curves, ease, forever, moveBy, Node, Picture, sequence } from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type HeroKind, standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";

/** How far above its origin its heart is. */
const HEART = 115;
const THING_SCALE = 1.7;
const PAINTING = { width: 140, height: 126 };

function heroOf({ type, id }: ItemRecord): HeroKind | null {
	if (type === ITEM_TYPE.TANK) return DataManager.getBaseTankInfoById(id);
	const piece = type === ITEM_TYPE.TANK_PIECE ? DataManager.getBaseTankChipById(id) : null;
	return piece && DataManager.getBaseTankInfoById(piece.tankid);
}

/** A hero goes before a thing of his quality; of equals, the last one is the furthest away. */
function bestOf(rewards: readonly ItemRecord[]): ItemRecord | undefined {
	const worth = (item: ItemRecord): number => item.quality + (heroOf(item) ? 1.5 : 0);
	return rewards.toSorted((one, other) => worth(one) - worth(other)).at(-1);
}

/** What a page is about, in a wreath of light: a hero stands on its origin, a thing floats above it. */
export class Prize extends Node {
	private readonly light = this.addChild(UI_Tools.createNewUIAnimation("huiyuan_guang"));
	private readonly holder = this.addChild(new Node());
	private shown = "";

	constructor() {
		super();
		this.light.y = HEART;
		this.light.scale = 0.7;
		this.light.visible = false;
	}

	/** The best of these. */
	showBest(rewards: readonly ItemRecord[]): void {
		const item = bestOf(rewards);
		if (!this.begin(item ? `${item.type},${item.id},${item.num}` : "") || !item) return;
		const hero = heroOf(item);
		if (hero) standHero(this.holder.addChild(new RoleAni("", true)), hero);
		else this.float(new ItemCell().showItem({ ...item, name: "" }).openDetailOnTap(item));
	}

	showPicture(file: string): void {
		if (!this.begin(file)) return;
		const picture = new Picture(file);
		picture.size = PAINTING;
		this.float(picture);
	}

	/** Says whether it is something else than before. */
	private begin(what: string): boolean {
		if (what === this.shown) return false;
		this.shown = what;
		this.holder.removeChildren();
		this.light.visible = what !== "";
		this.light.play(0);
		return true;
	}

	private float(thing: Node): void {
		const drift = (way: number) => ease(curves.sineInOut, moveBy(1.6, 0, way));
		thing.y = HEART;
		thing.scale = THING_SCALE;
		this.holder.addChild(thing).run(forever(sequence(drift(8), drift(-8))));
	}
}
