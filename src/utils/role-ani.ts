import { A_rorad_juntuan_juntuan_renwudidi_png } from "#cfg/res";
import { switches } from "#cfg/switches";
import { Armature, type MovementEvent, Picture, pt, Widget } from "#kit";

const SIDE = 256;
const FEET = pt(SIDE / 2, 0);

/** A hero or a character of the story, who stands where the widget is placed. It moves when it is told to. */
export class RoleAni extends Widget {
	private source = "";
	private armature: Armature | null = null;
	private shadow: Picture | null = null;
	private breathes = false;

	constructor(name = "", shadow = false) {
		super();
		this.size = { width: SIDE, height: SIDE };
		this.anchor = pt(0.5, 0);
		this.reload(name);
		if (shadow) this.setShadowVisible(true);
	}

	/** Another figure, or none; the same one goes on with what it does. */
	reload(name = ""): void {
		if (name === this.source) return;
		this.source = name;
		this.armature?.remove();
		this.armature = null;
		if (!name) return;
		const folder = switches.IS_TEST_ANI ? "test/" : "res/roleani/";
		this.armature = this.addChild(new Armature(`${folder}${name}/${name}.csb`));
		this.armature.position = FEET;
	}
	getArmature(): Armature | null {
		return this.armature;
	}

	setShadowVisible(visible: boolean): void {
		if (!this.shadow) {
			if (!visible) return;
			this.shadow = this.addChild(new Picture(A_rorad_juntuan_juntuan_renwudidi_png), -1);
			this.shadow.position = FEET;
			this.shadow.opacity = 153;
		}
		this.shadow.visible = visible;
	}

	// ---- movements

	play(movement: string, loop = false): void {
		this.armature?.play(movement, { loop });
	}
	playWithIndex(index: number, loop = false): void {
		this.armature?.play(index, { loop });
	}
	/** Whoever stands already goes on breathing. */
	playStandAni(once = false): void {
		const stands = this.breathes && this.armature?.playing === "daiji";
		this.breathes = !once;
		if (once || !stands) this.play("daiji", !once);
	}
	/** Figures walk as they stand. */
	playMoveAni(): void {
		this.play("daiji", true);
	}
	playAttackAni(): void {
		this.play("gongji");
	}
	playBeAttackAni(): void {
		this.play("shouji");
	}
	/** Holds the first frame of the movement. */
	pause(): void {
		if (!this.armature) return;
		this.armature.frame = 0;
		this.armature.pause();
	}

	/** Hears when a movement starts and ends; a figure that comes later has a listener of its own. */
	setEventCb(hear: (figure: Armature, event: MovementEvent, movement: string) => void): void {
		if (this.armature) this.armature.onMovement = (event, movement, figure) => hear(figure, event, movement);
	}
}
