import { ui_shangcheng_zx_choujiang4_json } from "#cfg/res";
import { type Armature, director, pt } from "#kit";
import { type DrawResult, heroOf } from "#model/recruit/results";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { altarTop, backdrop } from "#ui/widgets/hero-stage";

const ABOVE_ALL = 10;

/**
 * Plays a summons: its light gathers, `arrived` is heard, and the light fades. The first movement's end counts whatever
 * it is called, so that the reveal goes on with any figure.
 */
export function summon(light: Armature, arrived: () => void): void {
	light.onMovement = (event) => {
		if (event === "start") return;
		light.onMovement = null;
		light.play("xiaosan", { loop: false });
		arrived();
	};
	light.play(0);
}

/** The courtyard in which draws are revealed. */
export class RevealLayer extends TopBaseLayer {
	protected readonly hall = this.addChild(backdrop(ui_shangcheng_zx_choujiang4_json));
	protected readonly fires = this.addChild(UI_Tools.createNewUIAnimation("zhaomu_huopen"));
	private readonly flash = this.addChild(UI_Tools.createNewUIAnimation("choujiang_qiehuan"), ABOVE_ALL);

	constructor() {
		super();
		this.fires.position = altarTop();
		this.flash.position = pt(director.width / 2, director.height / 2 + 40);
	}

	/** A flash, and the hero has the window to itself. `way`: a value of `PRECIOUSTANK_GETWAY`. */
	protected celebrate(way: number, result: DrawResult): void {
		const present = (): void =>
			SceneManager.getTopLayer().showGetPreciousTankLayer(way, heroOf(result)?.TankId ?? 0, result);
		this.flash.onFrame("shan", present);
		this.flash.play(0);
	}
}
