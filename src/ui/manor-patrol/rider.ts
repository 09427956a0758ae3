import { Node } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";

/** A hero on a trotting horse, whose coat goes by the player's sex. Its origin is on the ground. */
export class Rider extends Node {
	private readonly horse = this.addChild(UI_Tools.createUIAnimation("xunluo_tanke"));
	private readonly hero = new RoleAni();

	constructor() {
		super();
		this.visible = false;
		const saddle = new Node();
		saddle.addChild(this.hero);
		UI_Tools.changeBoneDisplay(this.horse, "rider", saddle);
	}

	/** Without a hero it is out of sight and stands still. */
	show(hero: RoleTank | null): void {
		const kind = hero?.getBaseInfo();
		this.visible = Boolean(kind);
		if (kind) {
			standHero(this.hero, kind);
			this.horse.play(DataManager.roleBaseInfo.sex);
		} else {
			this.hero.reload();
			this.horse.stop();
		}
	}
}
