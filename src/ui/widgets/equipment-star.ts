import { icon_xingji_taiyang_png, icon_xingji_xing_png, icon_xingji_yueliang_png } from "#cfg/res";
import { type Node, Picture, pt, size, Widget } from "#kit";

const MARKS = 5;
const SIDE = 30;
/** Five stars are followed by five moons, and those by five suns. */
const GROUPS = [icon_xingji_xing_png, icon_xingji_yueliang_png, icon_xingji_taiyang_png] as const;
/** Of a mark that is still to be won. */
const UNLIT = { color: 0x2a1408, opacity: 110 };
const LIT = { color: 0xffffff, opacity: 255 };

/** The star level of a piece of equipment, as five marks in a row: 150 by 30, anchored at its lower left corner. */
export class EquipmentStar extends Widget {
	private readonly marks = Array.from({ length: MARKS }, (_, i) => {
		const mark = this.addChild(new Picture());
		mark.stretch(SIDE, SIDE);
		mark.position = pt((i + 0.5) * SIDE, SIDE / 2);
		return mark;
	});

	constructor() {
		super();
		this.size = size(MARKS * SIDE, SIDE);
	}

	/** A row in the box that a layout keeps for it, as wide as the box. */
	static inBox(box: Node): EquipmentStar {
		const row = box.addChild(new EquipmentStar());
		row.scale = box.width / row.width;
		return row;
	}

	/** 0 to 15. */
	reloadData(stars: number): void {
		const group = Math.max(0, Math.ceil(stars / MARKS) - 1);
		this.marks.forEach((mark, i) => {
			mark.file = GROUPS[group] ?? GROUPS[2];
			Object.assign(mark, i < stars - MARKS * group ? LIT : UNLIT);
		});
	}
}
