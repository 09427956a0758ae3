import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huishouzhan_pingtai_json } from "#cfg/res";
import { Button, curves, ease, find, moveTo, Node, type Point, parallel, pt, scaleTo } from "#kit";
import { getImageInfoById, getItemByIdAndType } from "#model/items";
import { factsOf, type Piece } from "#model/lineup/gear";
import { RoleTank } from "#model/record/role-tank";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TankItemLayout } from "#ui/widgets/tank-item-layout";

/** What the bin takes. */
export type Thing = RoleTank | Piece;

const FLY_OUT = 0.2;
/** Where the feet stand in the head. */
const FEET = pt(0.5, 0.19);
/** Of a piece, before the head scales it. */
const PICTURE_SIDE = 210;

/** A plinth with a blinking plus, or with somebody on it. Its origin is the middle of the plinth. */
export class Stand extends Node {
	protected readonly ui = this.addChild(UI_Tools.getUI(ui_huishouzhan_pingtai_json));
	readonly add = find(this.ui, "btn_add", Button);
	readonly head = this.addChild(new TankItemLayout());
	/** The sequence id, or the kind, of who stands here. */
	protected shown: string | number = "";
	private readonly flash = this.addChild(UI_Tools.createNewUIAnimation("shengji_tanke"));

	/** `tapped`: the plus, or whoever stands there. Without `removed` he has no cross. */
	constructor(
		private readonly place: Point,
		tapped: () => void,
		removed?: () => void,
		guide = "",
	) {
		super();
		this.position = place;
		this.head.name = "head";
		this.head.anchor = FEET;
		this.head.btnClose.visible = removed !== undefined;
		this.add.run(UI_Tools.blingAction());
		UI_Tools.onGuidedClick(this.add, guide, tapped);
		UI_Tools.onClick(this.head.figure, tapped);
		if (removed) UI_Tools.onClick(this.head.btnClose, removed);
		this.show(null);
	}

	show(thing: Thing | null | undefined): void {
		this.add.visible = !thing;
		this.head.visible = Boolean(thing);
		if (!thing) {
			this.shown = "";
			return;
		}
		if (thing instanceof RoleTank) return this.showHero(thing.tankID, thing.getFullName(), thing.id);
		this.head.setIcon(thing.getFigureSrc(), TankItemLayout.TYPE_IMAGE);
		this.head.imgIcon.scale = PICTURE_SIDE / (this.head.imgIcon.width || PICTURE_SIDE);
		this.head.setName(factsOf(thing).name, thing.getQuality(), false);
		this.appear(thing.id);
	}

	protected showHero(kind: number, fullName?: string, id: string | number = kind): void {
		const { name = "", quality = 0 } = getItemByIdAndType(ITEM_TYPE.TANK, kind) ?? {};
		this.head.setIcon(getImageInfoById(kind)?.armature ?? "");
		this.head.setName(fullName ?? name, quality);
		this.appear(id);
	}

	/** Somebody new arrives with a flash. */
	private appear(id: string | number): void {
		this.head.stopActions();
		this.head.position = pt(0, 0);
		this.head.scale = 1;
		this.head.visible = true;
		if (id !== this.shown) this.shine();
		this.shown = id;
	}

	shine(): void {
		this.flash.play(0);
	}

	flyOutOf(from: Point): void {
		this.stopActions();
		this.position = from;
		this.run(moveTo(FLY_OUT, this.place.x, this.place.y));
	}

	/** Whoever stands here is drawn to a point of the ring, and is gone. */
	vanishInto({ x, y }: Point, seconds: number): void {
		if (!this.head.visible) return;
		this.shine();
		this.head.run(
			ease(
				curves.in(2),
				parallel(moveTo(seconds, (x - this.x) / this.scale, (y - this.y) / this.scale), scaleTo(seconds, 0)),
			),
		);
	}
}
