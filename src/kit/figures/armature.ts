/**
 * A figure with bones that plays movements: `figure.play("daiji", { loop: true })`. It is made of plain nodes: each bone
 * is one, and what it shows hangs on it.
 */
import { isShown } from "../director";
import { type Color, WHITE } from "../geometry";
import { guarded, log } from "../log";
import { type Effect, Node } from "../node";
import { Picture } from "../widgets/picture";
import { Particles } from "./particles";
import {
	type BonePlan,
	CHANNEL_COUNT,
	type Figure,
	FRAMES_PER_SECOND,
	figureFiles,
	type Movement,
	valueAt,
} from "./plan";

export type MovementEvent = "start" | "complete" | "loopComplete";

/** Something the file placed at a frame: a hit, a flash. */
interface FrameEvent {
	event: string;
	bone: string;
	frame: number;
}

interface PlayOptions {
	/** Otherwise as the file says. */
	loop?: boolean;
	/** Frames in which the figure passes over from what it did before; otherwise as the file says. */
	blend?: number;
}

const multiply = (one: Color, other: Color): Color => {
	if (one === WHITE) return other;
	if (other === WHITE) return one;
	const part = (shift: number): number =>
		Math.round((((one >> shift) & 255) * ((other >> shift) & 255)) / 255) << shift;
	return part(16) | part(8) | part(0);
};

const byte = (value: number): number => Math.min(Math.max(Math.round(value), 0), 255);

const told = new Set<string>();
function tellOnce(text: string): void {
	if (!told.has(text)) log.warn(text);
	told.add(text);
}

/** Frames that add up to a whole may miss it by this much. */
const ROUNDING = 1e-6;

/** Seconds between two poses of a calm movement. Figures take turns in the three frames of that time. */
const CALM_STEP = 1 / 20;
let turns = 0;

class Bone extends Node {
	private displays: Node[] = [];
	private shown: Node | null = null;
	private replaced = false;
	/** As the movement colours it. */
	private tint: Color = WHITE;
	/** The figure's effect, as it was handed to the picture; one of the picture's own stays until that changes. */
	private handed: Effect = "";
	/** The colour that what was put here brought along. */
	private dye: Color = WHITE;

	constructor(
		private readonly onReplace: () => void,
		private readonly plain = true,
	) {
		super();
		this.cascadeOpacity = true;
	}

	/** What the bone shows now. */
	get display(): Node | null {
		return this.shown;
	}

	/** Shows this node from now on, whatever the movements say: a text, a picture, another figure; null is nothing. */
	replace(display: Node | null): void {
		this.replaced = true;
		this.dye = display?.color ?? WHITE;
		this.show(display);
		this.onReplace();
	}

	/** Shows one of the displays that the file gives the bone; for the figure. */
	choose(number: number): void {
		if (!this.replaced) this.show(this.displays[number] ?? null);
	}

	/** Hangs the file's displays on the bone; for the figure. */
	furnish(displays: Node[]): void {
		for (const display of displays) display.retained = true;
		this.displays = displays;
		this.choose(0);
	}
	protected override onDestroy(): void {
		for (const display of this.displays) display.destroy();
	}
	override get spares(): readonly Node[] {
		return this.displays;
	}

	private show(display: Node | null): void {
		if (display === this.shown) return;
		this.hand("");
		this.shown?.remove();
		this.shown = display;
		if (display) this.addChild(display, 0);
	}

	/** Takes its stand from a pose. */
	stand(pose: number[], at: number): void {
		this.x = pose[at] as number;
		this.y = pose[at + 1] as number;
		this.scaleX = pose[at + 2] as number;
		this.scaleY = pose[at + 3] as number;
		this.rotation = pose[at + 4] as number;
		this.skewX = pose[at + 5] as number;
		this.opacity = byte(pose[at + 6] as number);
		this.tint =
			(byte(pose[at + 7] as number) << 16) | (byte(pose[at + 8] as number) << 8) | byte(pose[at + 9] as number);
	}

	/**
	 * Colours the picture that it shows. Texts, particles and figures that were put into a bone keep their own colours.
	 * An effect shows a picture without colour and opacity, so shadows and glows go without.
	 */
	dress(color: Color, effect: Effect): void {
		if (!(this.shown instanceof Picture)) return;
		this.shown.color = multiply(this.dye, multiply(this.tint, color));
		this.hand(this.plain ? effect : "");
	}
	private hand(effect: Effect): void {
		if (effect === this.handed) return;
		this.handed = effect;
		if (this.shown) this.shown.effect = effect;
	}
}

export class Armature extends Node {
	/** How much faster than written; stays from movement to movement. */
	speed = 1;
	/** Hears when a movement starts and when it, or one round of it, is over. May start another one or end the figure. */
	onMovement: ((event: MovementEvent, movement: string, armature: Armature) => void) | null = null;
	readonly bones: Bone[] = [];

	private readonly figure: Figure;
	/** As the bones stand now: see `Plan.rest`. */
	private readonly pose: number[];
	private movement: Movement | null = null;
	private loop = false;
	private started = false;
	private _frame = 0;
	/** Frames in which the pose passes over from `former`. */
	private blend = 0;
	private former: number[] = [];
	/** All bones were last put as the movement itself has them, with nothing left of the one before. */
	private settled = false;
	/** Seconds since a calm movement last had its turn. */
	private waited = (turns++ % 3) / FRAMES_PER_SECOND;
	/** Counts the orders: a listener that gives one ends what was going on. */
	private orders = 0;
	private readonly listeners = new Map<string, (event: FrameEvent) => void>();

	private readonly unsettle = (): void => {
		this.settled = false;
	};

	constructor(private readonly path: string) {
		super();
		this.cascadeOpacity = true;
		this.figure = figureFiles.load(path);
		const { bones, rest } = this.figure.plan;
		for (const bone of bones) this.bones.push(this.grow(bone));
		this.pose = [...rest];
		this.draw();
	}

	// ---- bones

	private grow(plan: BonePlan): Bone {
		const bone = new Bone(this.unsettle, plan.plain);
		bone.name = plan.name;
		bone.furnish(plan.show.map((path) => this.displayOf(path, plan)));
		return (plan.on ? this.bone(plan.on) : this).addChild(bone, plan.depth);
	}

	private displayOf(written: string, { anchor, size }: BonePlan): Node {
		const path = written.startsWith("./") ? this.figure.folder + written.slice(2) : written;
		if (path.endsWith(".plist")) {
			const particles = new Particles(path);
			particles.home = this;
			return particles;
		}
		if (path.endsWith(".csb")) {
			const child = new Armature(path);
			child.play(0, { loop: true });
			return child;
		}
		const picture = new Picture(path);
		picture.anchor = { x: anchor[0], y: anchor[1] };
		if (size) picture.stretch(...size);
		return picture;
	}

	/** A bone by name. One that the file lacks stands still in the middle, so that what code puts there is seen. */
	bone(name: string): Bone {
		const found = this.bones.find((bone) => bone.name === name);
		if (found) return found;
		const bone = new Bone(this.unsettle);
		bone.name = name;
		this.bones.push(bone);
		return this.addChild(bone);
	}

	// ---- playing

	/** Starts a movement, by name or by its place in the file. */
	play(asked: string | number, options: PlayOptions = {}): void {
		const movement = this.find(asked);
		this.former = [...this.pose];
		this.blend = this.movement ? (options.blend ?? movement.blend) : 0;
		this.movement = movement;
		this.loop = options.loop ?? movement.loop;
		this.started = false;
		for (const bone of this.bones) bone.choose(0);
		this.frame = 0;
		this.updating = true;
	}

	private find(asked: string | number): Movement {
		const { movements, spare } = this.figure.plan;
		const found = typeof asked === "number" ? movements[asked] : movements.find((one) => one.name === asked);
		if (found) return found;
		// A stand-in lists none; that the figure is missing has been told.
		if (movements.length > 0) tellOnce(`"${this.path}" has no movement ${JSON.stringify(asked)}`);
		return { ...spare, name: typeof asked === "string" ? asked : this.figure.name };
	}

	/** The name of the movement that is going on; "" while the figure stands still. */
	get playing(): string {
		return this.updating && this.movement ? this.movement.name : "";
	}

	/** How many times faster than 60 frames a second the movement goes, by the figure's speed and by its own. */
	get pace(): number {
		return this.speed * (this.movement?.speed ?? 1);
	}

	/** Where the movement is. Setting it shows that frame and tells nobody. */
	get frame(): number {
		return this._frame;
	}
	set frame(value: number) {
		this.orders++;
		this._frame = value;
		this.draw();
	}

	pause(): void {
		this.orders++;
		this.updating = false;
	}
	resume(): void {
		this.updating = this.movement !== null && this._frame < this.movement.frames;
	}
	/** Ends the movement where it is, without a word. */
	stop(): void {
		this.pause();
		this.movement = null;
	}

	/** Hears when a movement passes an event of this name. */
	onFrame(event: string, hear: (event: FrameEvent) => void): void {
		this.listeners.set(event, hear);
	}

	protected override update(dt: number): void {
		const { movement, orders } = this;
		if (!movement) return;
		const goesOn = (): boolean => this.orders === orders && this.running;
		if (!this.started) {
			this.started = true;
			this.tell("start", movement);
			if (goesOn()) this.pass(movement, -1, 0);
		}
		let to = this._frame + dt * FRAMES_PER_SECOND * this.pace;
		while (goesOn() && to >= movement.frames - ROUNDING) {
			const from = this._frame;
			this._frame = movement.frames;
			if (!this.loop) this.draw();
			this.pass(movement, from, movement.frames);
			if (!goesOn()) return;
			if (!this.loop) {
				this.updating = false;
				this.tell("complete", movement);
				return;
			}
			to = Math.max(to - movement.frames, 0);
			this._frame = 0;
			this.blend = 0;
			this.tell("loopComplete", movement);
			if (goesOn()) this.pass(movement, -1, 0);
		}
		if (!goesOn()) return;
		const from = this._frame;
		this._frame = to;
		if (isShown(this)) this.drawOn(movement, dt);
		this.pass(movement, from, to);
	}

	private tell(event: MovementEvent, { name }: Movement): void {
		guarded(`${event} of "${name}" of "${this.path}"`, () => this.onMovement?.(event, name, this));
	}

	/** Tells of the events after one frame, up to another. */
	private pass(movement: Movement, from: number, to: number): void {
		const { orders } = this;
		for (const cue of movement.spare ? this.awaited(movement) : movement.cues) {
			if (cue.frame <= from || cue.frame > to) continue;
			guarded(`"${cue.event}" of "${this.path}"`, () => this.listeners.get(cue.event)?.(cue));
			if (this.orders !== orders || !this.running) return;
		}
	}

	/** A movement that stands for a missing one tells, half way, whatever someone waits for. */
	private awaited({ frames }: Movement): FrameEvent[] {
		return [...this.listeners.keys()].map((event) => ({ event, bone: "", frame: frames / 2 }));
	}

	// ---- the picture

	/** The next frame of a movement: the bones that it leaves alone stand already. */
	private drawOn(movement: Movement, dt: number): void {
		if (!this.settled) return this.draw();
		if (movement.calm) {
			this.waited += dt;
			if (this.waited < CALM_STEP - ROUNDING) return;
			this.waited = Math.max(this.waited - CALM_STEP, 0) % CALM_STEP;
		}
		const { pose, bones, color, effect } = this;
		this.follow(movement);
		for (const number of movement.bones) {
			const bone = bones[number] as Bone;
			bone.stand(pose, number * CHANNEL_COUNT);
			bone.dress(color, effect);
		}
	}

	private follow({ tracks, displays }: Movement): void {
		const { pose, bones, _frame: frame } = this;
		for (const track of tracks) pose[track.at] = valueAt(track, frame);
		for (const track of displays) (bones[track.at] as Bone).choose(valueAt(track, frame));
	}

	private draw(): void {
		this.settled = this.visible && this._frame >= this.blend;
		if (!this.visible) return;
		const { movement, pose, former, bones, _frame: frame, blend } = this;
		const { rest } = this.figure.plan;
		for (let i = 0; i < rest.length; i++) pose[i] = rest[i] as number;
		if (movement) this.follow(movement);
		if (frame < blend)
			for (let i = 0; i < rest.length; i++) {
				const from = former[i] as number;
				pose[i] = from + ((pose[i] as number) - from) * (frame / blend);
			}
		for (let i = 0; i < this.figure.plan.bones.length; i++) (bones[i] as Bone).stand(pose, i * CHANNEL_COUNT);
		for (const bone of bones) bone.dress(this.color, this.effect);
	}

	protected override reshaped(): void {
		this.draw();
	}

	override get color(): Color {
		return super.color;
	}
	override set color(value: Color) {
		super.color = value;
		this.draw();
	}
	override get effect(): Effect {
		return super.effect;
	}
	override set effect(value: Effect) {
		super.effect = value;
		this.draw();
	}

	/** Another figure of the same kind, at rest; what was put into its bones stays with the first. */
	override clone(): this {
		const twin = new Armature(this.path) as this;
		twin.copy(this);
		twin.speed = this.speed;
		twin.draw();
		return twin;
	}
}
