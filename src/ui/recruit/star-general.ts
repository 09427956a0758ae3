/*
 * Builds one figure for the hero carousel: a shining circle, the hero standing on it and the name
 * in the same colour. All of it is set up in the constructor from the hero's kind; afterwards only
 * the success animation is left for others to play.
 */
import { int } from "#cfg/table";
import { BLACK, Node, TEXT_FACE, Text } from "#kit";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type HeroKind, heroLight, standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import type { CarouselFigure } from "./ellipse-rotate-layer";

const SHINING = 1;

/** A hero on the carousel, on a circle of its quality's light. */
export class StarGeneral extends Node implements CarouselFigure {
	/**
	 * A second copy of the circle's animation. It gets its colour here but isn't started.
	 */
	readonly SuccessAnimation = this.addChild(UI_Tools.createNewUIAnimation("dz_xingjiang"));

	constructor(kind: HeroKind) {
		super();
		this.name = `hero${kind.TankId}`;
		// Red heroes and better ones stand a tenth larger, together with their circle and name.
		this.scale = int(kind.TankQuality) >= TANKQUALITY_ID.RED ? 1.1 : 1;
		const circle = this.addChild(UI_Tools.createNewUIAnimation("dz_xingjiang"));
		circle.color = this.SuccessAnimation.color = heroLight(kind.TankQuality);
		circle.play(SHINING);

		const figure = this.addChild(new RoleAni());
		figure.scale = 0.72;
		standHero(figure, kind);

		const name = this.addChild(new Text(kind.Tankname));
		name.font = { face: TEXT_FACE, size: 30, bold: true };
		name.setOutline(BLACK, 2);
		name.y = -46;
		// Paler than elsewhere: at the back it is half as large.
		name.color = circle.color;
	}
}
