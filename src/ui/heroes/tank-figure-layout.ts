/*
 * Shows a hero figure on a platform and takes the platform's size as its own. The constructor
 * looks the hero up by id, reveals the hidden pictures and passes the hero's sources to the two
 * icon setters. An id that finds nobody leaves tankId empty and the pictures as the layout has
 * them.
 */
import { ui_zhujiemian2_json } from "#cfg/res";
import { find, forever, moveBy, Picture, pt, sequence, type TouchHandler, Widget } from "#kit";
import { TankManager } from "#model/tank/tank-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** A platform, and over it the head and the picture of one of the player's heroes. No screen shows it. */
export class TankFigureLayout extends Widget {
	/** Sequence id of the hero; "" is none. */
	readonly tankId: string;
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhujiemian2_json));
	private readonly platform = find(this.ui, "img_zjm2_pintai1", Picture);
	readonly img_tank = find(this.ui, "img_zjm2_tanke", Picture);
	readonly img_operator = find(this.ui, "img_zjm2_renwu", Picture);

	constructor(tankId = "") {
		super();
		this.size = this.platform.size;
		this.anchor = pt(0.5, 0.5);
		const hero = TankManager.getTankInfo(tankId);
		this.tankId = hero?.id ?? "";
		if (!hero) return;
		for (const part of [this.img_tank, this.img_operator, find(this.ui, "img_zjm2_pintai2", Picture)])
			part.visible = true;
		this.setTankIcon(hero.getIconSrc());
		this.setOperatorIcon(hero.getOperatorFigureSrc());
	}

	setTankIcon(src: string): void {
		this.img_tank.file = src;
		this.img_tank.scale = 2;
		// The sway goes 10 out and 10 back, so each round ends where it began. It repeats forever,
		// so it is started only while the picture is idle; otherwise a second icon would add a
		// second sway.
		if (this.img_tank.busy === 0) this.img_tank.run(forever(sequence(moveBy(1, 0, 10), moveBy(1, 0, -10))));
	}
	setOperatorIcon(src: string): void {
		this.img_operator.file = src;
		this.img_operator.scale = 0.2;
	}
	setTouchEvent(selector: TouchHandler, target?: object): void {
		this.platform.onTouch(selector.bind(target));
	}
}
