import { bigImage_duanzao_tiejiangpu_webp } from "#cfg/res";
import { clamp, curves, delay, ease, forever, moveBy, Node, Picture, pt, removeSelf, type Size, sequence } from "#kit";
import type { RoleEquip } from "#model/record/role-equip";
import { UI_Tools } from "#ui/framework/ui-tools";

/** In the painting: how far above its lower edge the anvil's face lies. */
const FACE = 200;
/** The piece at its largest, and what stays free above it for its name. */
const LARGEST = 250;
const NAME = 60;
/** So much of the anvil is in sight on the shortest phones. */
const LEAST_ANVIL = 34;

/** The smithy, with the piece floating above the anvil. */
export class Anvil extends Node {
	private readonly smithy = this.addChild(new Picture(bigImage_duanzao_tiejiangpu_webp));
	private readonly fire = this.smithy.addChild(UI_Tools.createNewUIAnimation("duanzao_luhuo"));
	/** Its origin is the piece's middle. */
	private readonly stand = this.addChild(new Node());
	private readonly aura = this.stand.addChild(new Picture("res/armature/glow.png"));
	private readonly glow = this.stand.addChild(UI_Tools.createNewUIAnimation("shenmibaozang3"));
	readonly picture = this.stand.addChild(new Picture());
	private readonly success = this.stand.addChild(UI_Tools.createNewUIAnimation("zhuangbei_qianghua"));

	constructor() {
		super();
		this.smithy.stretch(720, 1100);
		this.smithy.anchor = pt(0.5, 0);
		this.fire.position = pt(this.smithy.width / 2, FACE);
		this.fire.play(0);
		this.aura.stretch(LARGEST * 2, LARGEST * 2);
		this.aura.opacity = 150;
		this.glow.scale = 1.4;
		this.picture.name = "img_tanke_tanke";
		this.picture.stretch(LARGEST, LARGEST);
		const drift = (way: number) => ease(curves.sineInOut, moveBy(1.6, 0, way));
		this.picture.run(forever(sequence(drift(10), drift(-10))));
		this.success.onMovement = (event) => event !== "start" && this.stop();
		this.success.onFrame("hit", () => this.sparkle());
		this.stop();
	}

	/** Where there is little room, the floor goes first, and then the piece shrinks. */
	fit({ width, height }: Size): void {
		const face = clamp(height - NAME - LARGEST - 30, LEAST_ANVIL, FACE);
		const side = Math.min(LARGEST, height - NAME - face);
		this.smithy.position = pt(width / 2, face - FACE);
		this.smithy.scale = Math.max(1, height / this.smithy.height);
		this.stand.scale = side / LARGEST;
		this.stand.position = pt(width / 2, face * this.smithy.scale + side / 2);
	}

	show(piece: RoleEquip): void {
		this.picture.file = piece.getFigureSrc();
		this.aura.color = UI_Tools.getColorWithQuality(piece.getQuality());
		this.glow.visible = piece.equipLianJinLevel > 0;
		if (!this.glow.visible) this.glow.stop();
		else if (!this.glow.playing) this.glow.play(0);
	}

	/** How high in the window the piece ends below. */
	get foot(): number {
		return this.stand.toWorld(pt(0, -LARGEST / 2)).y;
	}

	/** The hammer comes down. */
	strike(): void {
		this.success.visible = true;
		this.success.play(0);
	}
	private sparkle(): void {
		const sparks = this.stand.addChild(UI_Tools.createParticle("zhuangbei_qianghua"));
		sparks.run(sequence(delay(1.2), removeSelf()));
	}
	stop(): void {
		this.success.stop();
		this.success.visible = false;
	}
}
