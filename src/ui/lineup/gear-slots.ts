/** Six slots round a hero: what he wears, and the way to something for an empty one. */
import { EQUIP_TYPE_ICON, TREASURE_TYPE_ICON } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { Aguaji_zhenrong_zi_zhenrong_shangzhenjia_png, DIR_UI } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, find, type Node, Panel, Picture, pt, type Text } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE, type OpenInfo } from "#model/function-open-manager";
import { factsOf, type GearKind, hasFreePiece, type Piece, partName, wornBy } from "#model/lineup/gear";
import type { RoleTank } from "#model/record/role-tank";
import { isExperienceHero } from "#model/tank/lookups";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showPiece } from "#ui/widgets/owned-cells";
import { GuideMark } from "#utils/clicks";
import { DETAIL_OF } from "./args";
import { GEAR_KINDS } from "./gear-kinds";

interface SlotPlan {
	kind: GearKind;
	part: number;
	/** What an empty slot hints at. */
	shape: string;
	feature?: number;
	/** For a player who has nothing to put there. */
	getOne(): void;
}

const host = () => SceneManager.getTopLayer();

/** The plainest piece of each part has these ids, plus its part. */
const PLAIN_EQUIPMENT = 110000;
const PLAIN_TREASURE = 40000;
/** The plainest banner that is to be had; the parts are ten apart. */
const PLAIN_BANNER = 130004;

export const EQUIPMENT_SLOTS: readonly SlotPlan[] = [
	...[1, 2, 3, 4].map(
		(part): SlotPlan => ({
			kind: "equipment",
			part,
			shape: EQUIP_TYPE_ICON[part] ?? "",
			getOne: () => host().showPathDetailIndependent(ITEM_TYPE.EQUIP, String(PLAIN_EQUIPMENT + part)),
		}),
	),
	...[1, 2].map(
		(part): SlotPlan => ({
			kind: "treasure",
			part,
			shape: TREASURE_TYPE_ICON[part] ?? "",
			feature: LEVELLIMIT_TYPE.TREASURE_LUEDUO,
			getOne: () => host().showPathDetailIndependent(ITEM_TYPE.TREASURE, String(PLAIN_TREASURE + part)),
		}),
	),
];

export const BANNER_SLOTS: readonly SlotPlan[] = [1, 2, 3, 4, 5, 6].map((part) => ({
	kind: "banner",
	part,
	shape: `${DIR_UI}zhenrong/zhanqi${part}.png`,
	getOne: () => host().showPathDetailIndependent(ITEM_TYPE.WEAPON, String(PLAIN_BANNER + 10 * part)),
}));

/** In a lower window the slots stand too close for a name between them. */
const NAMES_FROM = 1160;
/** Below a cell, in its own measure. Letters of this size keep every name to its two lines. */
const PLATE = { width: 104, height: 42, gap: 2, letters: 15 };

class GearSlot {
	readonly cell: ItemCell;
	private readonly shape: Picture;
	private readonly plus = new Picture(Aguaji_zhenrong_zi_zhenrong_shangzhenjia_png);
	private readonly part: Text;
	private readonly plate = new Picture("skin/stage-plate");
	private readonly name: Text;
	private hero: RoleTank | null = null;

	constructor(
		box: Node,
		private readonly plan: SlotPlan,
	) {
		this.cell = ItemCell.inBox(box);
		this.cell.scale *= Math.min(1, UI_Tools.getLerpScale(0.84));
		this.shape = new Picture(plan.shape);
		this.shape.stretch(48, 48);
		this.shape.opacity = 110;
		this.cell.setProps(this.shape, 2, pt(42, 50));
		this.part = this.cell.createLabel();
		this.part.text = partName(plan.kind, plan.part);
		this.part.opacity = 190;
		this.cell.setProps(this.part, 2, pt(42, 16));
		this.plus.stretch(28, 28);
		this.plus.run(UI_Tools.blingAction());
		this.cell.setProps(this.plus, 3, pt(64, 64));
		this.plate.stretch(PLATE.width, PLATE.height);
		this.cell.setProps(this.plate, 0, pt(42, -PLATE.gap), pt(0.5, 1));
		this.name = this.plate.addChild(this.cell.createLabel(PLATE.letters));
		this.name.valign = "middle";
		this.name.setBox(PLATE.width - 6, PLATE.height);
		this.name.position = pt(PLATE.width / 2, PLATE.height / 2);
		if (director.height >= NAMES_FROM) this.cell.y += (PLATE.height * this.cell.scale) / 2;
		UI_Tools.onGuidedClick(this.cell, "", () => this.onTap());
	}

	private get piece(): Piece | undefined {
		const { kind, part } = this.plan;
		return this.hero ? wornBy(this.hero, kind).find((piece) => factsOf(piece).part === part) : undefined;
	}
	/** Null while the slot is open. */
	private get lock(): OpenInfo | null {
		const feature = this.plan.feature ? FunctionOpenManager.getFunctionOpenInfo(this.plan.feature) : null;
		return feature?.isOpen === false ? feature : null;
	}

	draw(hero: RoleTank | null): void {
		this.hero = hero;
		const { cell, piece, lock, plan } = this;
		const isEmpty = !piece && !lock;
		const canBeFilled = isEmpty && hero !== null && hasFreePiece(plan.kind, plan.part);
		showPiece(cell, piece);
		cell.setLevel(piece && factsOf(piece).level);
		cell.setOpenLevel(lock?.openLevel ?? 0, lock !== null);
		this.plate.visible = piece !== undefined && director.height >= NAMES_FROM;
		this.name.text = piece ? factsOf(piece).name : "";
		this.name.color = UI_Tools.getColorWithQuality(piece?.getQuality() ?? 0);
		this.shape.visible = isEmpty;
		this.part.visible = isEmpty;
		this.plus.visible = canBeFilled;
		const isAdvised = hero !== null && !isExperienceHero(hero) && (piece ? piece.isRedDot : canBeFilled);
		UI_Tools.showRedDotAction(cell, isAdvised, pt(6, 78), 0.9);
	}

	private onTap(): void {
		const { hero, piece, lock } = this;
		const { kind, part, getOne } = this.plan;
		if (!hero) UI_Tools.showTips(STRID.QXSZWJ);
		else if (lock) UI_Tools.showTips(lock.desc);
		else if (piece) host().showItemInfo(piece, DETAIL_OF[kind], true);
		else if (hasFreePiece(kind, part)) host().showChooseItemLayer(hero, null, GEAR_KINDS[kind].picker, part);
		else getOne();
	}
}

/** In the boxes "panel_slot1" to "panel_slot6" of a layout. */
export class GearSlots {
	private readonly slots: GearSlot[];

	constructor(ui: Node, plans: readonly SlotPlan[]) {
		this.slots = plans.map((plan, i) => {
			const slot = new GearSlot(find(ui, `panel_slot${i + 1}`, Panel), plan);
			slot.cell.name = `slot${i + 1}`;
			return slot;
		});
	}

	/** `slot`: from 1. `name`: a value of `GUIDE_BTN_NAME`. */
	offerToGuide(slot: number, name: string, parameter?: number): void {
		this.slots[slot - 1]?.cell.addChild(new GuideMark(name, parameter));
	}

	/** From both edges of the window, the upper ones first. */
	flyIn(): void {
		this.slots.forEach(({ cell }, i) =>
			(i % 2 ? UI_Tools.flyInRight : UI_Tools.flyInLeft)(cell, 1 + Math.trunc(i / 2)),
		);
	}

	/** Without a hero all are empty. */
	draw(hero: RoleTank | null): void {
		for (const slot of this.slots) slot.draw(hero);
	}
}
