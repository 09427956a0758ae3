/**
 * Small pictures that are born, fly and fade: sparks, dust, petals. Their file says how; what runs over a life (`size`,
 * `opacity`, `colors`) lists values at even distances from birth to end.
 *
 *     { "picture": "res/armature/glow.png", "rate": 30, "life": [0.4, 0.8], "angle": [60, 120], "speed": [80, 160],
 *       "gravity": -200, "size": [16, 2], "colors": ["#fff2c0", "#ff8a30"], "opacity": [255, 0] }
 */
import { isShown } from "../director";
import { files } from "../files";
import { chain, type Matrix } from "../geometry";
import { log, told } from "../log";
import { Node } from "../node";
import { parseColor } from "../theme";
import { Picture } from "../widgets/picture";

/** Each particle takes a value between the two. */
type Range = [least: number, most: number];

interface ParticleFile {
	picture: string;
	/** Particles a second. */
	rate: number;
	/** Seconds for which new ones come; without it, as long as the node stays. */
	seconds?: number;
	/** Seconds that one lives. */
	life: Range;
	/** Most particles at a time. */
	most?: number;
	/** Width and height of the box, around the node, in which they are born. */
	area?: [number, number];
	/** Degrees, as a compass has them: 0 is up, 90 to the right. */
	angle?: Range;
	/** Units a second. */
	speed?: Range;
	/** Upwards, units a second, each second. */
	gravity?: number;
	/** Width over a life. */
	size: number[];
	/** How much smaller than `size` some are, 0 to 1. */
	vary?: number;
	/** Degrees a second. */
	spin?: Range;
	colors?: string[];
	opacity?: number[];
	/** They move with the figure, or the box, that holds the node. Otherwise they stay where they were born. */
	relative?: boolean;
}

type Kind = Required<Omit<ParticleFile, "colors">> & { colors: number[] };

const DEFAULTS = {
	seconds: Number.POSITIVE_INFINITY,
	most: 60,
	area: [0, 0],
	angle: [0, 360],
	speed: [0, 0],
	gravity: 0,
	vary: 0,
	spin: [0, 0],
	opacity: [255, 0],
	relative: false,
} satisfies Partial<ParticleFile>;

/** Stands for particles without a file. */
const MISSING = "res/armature/missing.particles.json";

const kinds = new Map<string, Kind>();

/** "fire.plist" is written in "fire.particles.json". */
function kindOf(path: string): Kind {
	const known = kinds.get(path);
	if (known) return known;
	let file = path.replace(/\.\w+$/, ".particles.json");
	if (!files.exists(file)) {
		log.warn(`no particles at "${path}"`);
		file = MISSING;
	}
	const own = told(file, () => JSON.parse(files.read(file) as string) as ParticleFile);
	const kind: Kind = { ...DEFAULTS, ...own, colors: (own.colors ?? ["#ffffff"]).map(parseColor) };
	kinds.set(path, kind);
	return kind;
}

const within = ([least, most]: Range): number => least + (most - least) * Math.random();

/** The value of a list that runs over a life, at a part of it. */
function along(list: number[], part: number): number {
	const place = part * (list.length - 1);
	const before = Math.min(Math.floor(place), list.length - 1);
	const from = list[before] as number;
	return from + ((list[before + 1] ?? from) - from) * (place - before);
}

function colorAlong(list: number[], part: number): number {
	if (list.length === 1) return list[0] as number;
	const mix = (shift: number): number =>
		Math.round(
			along(
				list.map((color) => (color >> shift) & 255),
				part,
			),
		) << shift;
	return mix(16) | mix(8) | mix(0);
}

/** One particle; place and speed are those of the ground it flies over. */
interface Particle {
	picture: Picture;
	age: number;
	life: number;
	x: number;
	y: number;
	speedX: number;
	speedY: number;
	spin: number;
	scale: number;
}

export class Particles extends Node {
	/** Whether the particles move with the figure, or the box, that holds the node; changes nothing for those that fly. */
	relative: boolean;
	/** The figure that a bone's particles move with; otherwise it is the parent. */
	home: Node | null = null;
	/** Takes the node off once the last particle is gone. */
	autoRemove = false;

	private readonly kind: Kind;
	private flying: Particle[] = [];
	private readonly idle: Particle[] = [];
	private time = 0;
	/** Part of the next particle that is due. */
	private due = 0;

	constructor(private readonly path: string) {
		super();
		this.cascadeOpacity = true;
		this.kind = kindOf(path);
		this.relative = this.kind.relative;
		this.updating = true;
	}

	/** How many are in the air. */
	get count(): number {
		return this.flying.length;
	}

	/** Begins anew; what flies flies on. */
	start(): void {
		this.time = 0;
		this.due = 0;
		this.updating = true;
	}
	/** No new ones; those in the air live out their lives. */
	stop(): void {
		this.time = Number.POSITIVE_INFINITY;
	}

	protected override update(dt: number): void {
		const ground = this.overGround();
		this.flying = this.flying.filter((one) => this.fly(one, dt, ground));
		if (this.time < this.kind.seconds && isShown(this)) {
			this.due = Math.min(this.due + dt * this.kind.rate, this.kind.most);
			for (; this.due >= 1; this.due--) if (this.count < this.kind.most) this.bear(ground);
		}
		this.time += dt;
		if (this.count > 0 || this.time < this.kind.seconds) return;
		this.updating = false;
		if (this.autoRemove) this.remove();
	}

	/** From this node's box to that of the ground: the figure's, or the window's. */
	private overGround(): Matrix {
		const ground = this.relative ? (this.home ?? this.parent) : null;
		let matrix = this.matrix;
		for (let node = this.parent; node && node !== ground; node = node.parent) matrix = chain(node.matrix, matrix);
		return matrix;
	}

	private bear(ground: Matrix): void {
		const { a, b, c, d, tx, ty } = ground;
		const { picture, life, area, angle, speed, spin, vary } = this.kind;
		const x = area[0] * (Math.random() - 0.5);
		const y = area[1] * (Math.random() - 0.5);
		const way = (within(angle) * Math.PI) / 180;
		const rate = within(speed);
		const speedX = Math.sin(way) * rate;
		const speedY = Math.cos(way) * rate;
		const one = this.idle.pop() ?? ({ picture: this.addChild(new Picture(picture)) } as Particle);
		one.age = 0;
		one.life = within(life);
		one.x = a * x + c * y + tx;
		one.y = b * x + d * y + ty;
		one.speedX = a * speedX + c * speedY;
		one.speedY = b * speedX + d * speedY;
		one.spin = within(spin);
		one.scale = (1 - vary * Math.random()) / one.picture.width;
		this.flying.push(one);
		this.fly(one, 0, ground);
	}

	/** Moves a particle on; false at the end of its life. */
	private fly(one: Particle, dt: number, { a, b, c, d, tx, ty }: Matrix): boolean {
		const { picture } = one;
		const { gravity, size, opacity, colors } = this.kind;
		one.age += dt;
		picture.visible = one.age < one.life;
		if (!picture.visible) {
			this.idle.push(one);
			return false;
		}
		one.speedY += gravity * dt;
		one.x += one.speedX * dt;
		one.y += one.speedY * dt;
		const part = one.age / one.life;
		const det = a * d - b * c || 1;
		picture.x = (d * (one.x - tx) - c * (one.y - ty)) / det;
		picture.y = (a * (one.y - ty) - b * (one.x - tx)) / det;
		picture.scale = along(size, part) * one.scale;
		picture.rotation += one.spin * dt;
		picture.opacity = Math.round(along(opacity, part));
		picture.color = colorAlong(colors, part);
		return true;
	}

	override clone(): this {
		const twin = new Particles(this.path) as this;
		twin.copy(this);
		twin.relative = this.relative;
		return twin;
	}
}
