import { clamp, curves, delay, ease, forever, moveBy, Node, Picture, pt, removeSelf, type Size, sequence } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** In the paintings: how far above their lower edge the pedestal's face lies. */
const FACE = 200;
/** The piece's own size, and what stays free above it for its name. */
export const PIECE = 250;
const NAME = 60;
/** So much of the pedestal is in sight on the shortest phones. */
const LEAST_PEDESTAL = 34;

interface Setting {
	/** 720 by 1100, with a pedestal in the middle of its foreground. */
	painting: string;
	/** Animations: what moves in the painting, from the pedestal's face; what a success looks like. */
	life: string;
	success?: string;
	/** How large the piece becomes where there is room. */
	largest?: number;
}

/** A painted room in which one thing grows: it floats above a pedestal, in the light of its quality. */
export class Showpiece extends Node {
	private readonly room = this.addChild(new Picture());
	/** Its origin is the piece's middle. */
	protected readonly stand = this.addChild(new Node());
	private readonly aura = this.stand.addChild(new Picture("res/armature/glow.png"));
	private readonly glow = this.stand.addChild(UI_Tools.createNewUIAnimation("shenmibaozang3"));
	readonly picture = this.stand.addChild(new Picture());
	private readonly success;
	private readonly largest;

	constructor({ painting, life, success = "zhuangbei_qianghua", largest = PIECE }: Setting) {
		super();
		this.largest = largest;
		this.room.file = painting;
		this.room.stretch(720, 1100);
		this.room.anchor = pt(0.5, 0);
		const moving = this.room.addChild(UI_Tools.createNewUIAnimation(life));
		moving.position = pt(this.room.width / 2, FACE);
		moving.play(0);
		this.aura.stretch(PIECE * 2, PIECE * 2);
		this.aura.opacity = 150;
		this.glow.scale = 1.4;
		this.picture.name = "img_tanke_tanke";
		this.picture.stretch(PIECE, PIECE);
		const drift = (way: number) => ease(curves.sineInOut, moveBy(1.6, 0, way));
		this.picture.run(forever(sequence(drift(10), drift(-10))));
		this.success = this.stand.addChild(UI_Tools.createNewUIAnimation(success), 1);
		this.success.onMovement = (event) => event !== "start" && this.stop();
		this.success.onFrame("hit", () => this.sparkle());
		this.stop();
	}

	/** Where there is little room, the floor goes first, and then the piece shrinks. */
	fit({ width, height }: Size): void {
		const face = clamp(height - NAME - this.largest - 30, LEAST_PEDESTAL, FACE);
		const side = Math.min(this.largest, height - NAME - face);
		this.room.position = pt(width / 2, face - FACE);
		this.room.scale = Math.max(1, height / this.room.height);
		this.stand.scale = side / PIECE;
		this.stand.position = pt(width / 2, face * this.room.scale + side / 2);
	}

	present(file: string, quality: number, hasHalo = false): void {
		this.picture.file = file;
		this.aura.color = UI_Tools.getColorWithQuality(quality);
		this.glow.visible = hasHalo;
		if (!hasHalo) this.glow.stop();
		else if (!this.glow.playing) this.glow.play(0);
	}

	/** How high in the window the piece ends below. */
	get foot(): number {
		return this.stand.toWorld(pt(0, -PIECE / 2)).y;
	}

	/** It has grown. */
	strike(): void {
		this.success.visible = true;
		this.success.play(0);
	}
	private sparkle(): void {
		const sparks = this.stand.addChild(UI_Tools.createParticle("zhuangbei_qianghua"), 1);
		sparks.run(sequence(delay(1.2), removeSelf()));
	}
	stop(): void {
		this.success.stop();
		this.success.visible = false;
	}
}
