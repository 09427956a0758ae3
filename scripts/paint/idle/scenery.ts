/** What stands in the patrol's lands, seen from above and in front. Light falls from the upper left. */
import { fixed, random } from "../brush";

/** From the darkest to the lightest. */
export type Shades = readonly [string, string, string, string];

/**
 * Joins the pieces with nothing between them, and SVG paints later pieces over earlier ones, so
 * the order of `i` is also the order from back to front. A count of 0 gives an empty string.
 */
export const many = (count: number, make: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => make(i)).join("");
/**
 * The list must not be empty: the cast would pass `undefined` off as a `T`. Repeating an entry in
 * the list makes it likelier to be picked.
 */
export const oneOf = <T>(list: readonly T[]): T => list[Math.floor(random(0, list.length))] as T;

/**
 * `wide` and `high` are radii measured from the middle, so the oval is twice as large as they say.
 * `more` goes into the tag as raw attributes and must not repeat one already set there.
 */
export const oval = (x: number, y: number, wide: number, high: number, fill: string, more = ""): string =>
	`<ellipse cx="${fixed(x)}" cy="${fixed(y)}" rx="${fixed(wide)}" ry="${fixed(high)}" fill="${fill}" ${more}/>`;
export const shape = (d: string, fill: string, more = ""): string => `<path d="${d}" fill="${fill}" ${more}/>`;
/**
 * The ends are round, so a stroke reaches half its width past both ends of its path, and past the
 * ends of its dashes too.
 */
export const line = (d: string, color: string, width: number, more = ""): string =>
	`<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
/**
 * Unlike an oval, a box is placed by its upper left corner and takes its full width and height.
 */
export const box = (x: number, y: number, wide: number, high: number, fill: string, more = ""): string =>
	`<rect x="${fixed(x)}" y="${fixed(y)}" width="${fixed(wide)}" height="${fixed(high)}" fill="${fill}" ${more}/>`;
/** A drawing whose foot is its origin, put at a place. */
export const at = (x: number, y: number, scale: number, drawing: string): string =>
	`<g transform="translate(${fixed(x)} ${fixed(y)}) scale(${scale.toFixed(2)})">${drawing}</g>`;

/** A line has no thickness in the box that a filter is given by itself. */
const WHOLE = `filterUnits="userSpaceOnUse" x="-200" y="-200" width="1400" height="1400"`;
/**
 * The drawings below refer to these by id, so the SVG that holds them has to carry this string
 * once. The noise has fixed seeds and doesn't change from run to run. A displacement moves a point
 * by at most half its scale: 10 units for `ragged`, 4.5 for `leafy`. The region of `blur` is
 * taller than it is wide in proportion, because shadows are flat and the blur would otherwise be
 * cut off above and below.
 */
export const FILTERS = `
	<filter id="blur" x="-60%" y="-100%" width="220%" height="300%"><feGaussianBlur stdDeviation="4"/></filter>
	<filter id="haze" ${WHOLE}><feGaussianBlur stdDeviation="16"/></filter>
	<filter id="ragged" ${WHOLE}><feTurbulence type="fractalNoise" baseFrequency="0.045" numOctaves="3" seed="4"/><feDisplacementMap in="SourceGraphic" scale="20" xChannelSelector="R" yChannelSelector="G"/></filter>
	<filter id="leafy" x="-20%" y="-20%" width="140%" height="140%"><feTurbulence type="fractalNoise" baseFrequency="0.16" numOctaves="2" seed="9"/><feDisplacementMap in="SourceGraphic" scale="9" xChannelSelector="R" yChannelSelector="G"/></filter>
	<radialGradient id="lamp"><stop offset="0" stop-color="#ffd070" stop-opacity="0.85"/><stop offset="0.4" stop-color="#ff9a3c" stop-opacity="0.32"/><stop offset="1" stop-color="#ff8030" stop-opacity="0"/></radialGradient>`;

/**
 * Moved right by a quarter of its radius, away from the light. It has to come first in a drawing,
 * so that whatever casts it covers it.
 */
const shadow = (wide: number, high = wide * 0.34): string =>
	oval(wide * 0.25, 2, wide, high, "#101828", 'opacity="0.34" filter="url(#blur)"');
/**
 * The gradient fits itself to the oval and has faded to nothing at the rim, so any `reach` gives a
 * glow without an edge.
 */
export const lamp = (x: number, y: number, reach: number): string => oval(x, y, reach, reach, "url(#lamp)");

// ---- what grows

/** Heaps of leaves, each shade smaller than the one before and nearer to the light. */
function crown(y: number, reach: number, shades: Shades): string {
	// Seven heaps stand in a ring, a seventh of a turn apart and a little shaken; the eighth has
	// no distance from the middle and fills the hole. The factor 0.62 flattens the ring, and the
	// sort paints lower heaps later, so that they stand in front.
	const heaps = Array.from({ length: 8 }, (_, i) => {
		const turn = (i / 7) * Math.PI * 2 + random(-0.3, 0.3);
		const far = i === 7 ? 0 : reach * random(0.5, 0.66);
		return { x: Math.cos(turn) * far, y: y + Math.sin(turn) * far * 0.62, size: reach * random(0.4, 0.52) };
	}).sort((one, other) => one.y - other.y);
	// With a size of 20 the four shades get horizontal radii of 20, 16, 12 and 8 and move left by
	// 0, 2.2, 4.4 and 6.6, so a dark rim stays widest at the lower right. A heap is finished
	// before the next begins, which keeps the heaps apart to the eye.
	const lit = heaps.map(({ x, y, size }) =>
		shades
			.map((shade, i) =>
				oval(x - i * size * 0.11, y - i * size * 0.15, size * (1 - i * 0.2), size * (0.86 - i * 0.2), shade),
			)
			.join(""),
	);
	// One filter on the whole group roughens all the heaps together, rather than running once for
	// each oval.
	return `<g filter="url(#leafy)">${lit.join("")}</g>`;
}

/**
 * The leaves come last, to lie over the ends of the forked trunk. The pale stroke runs along the
 * trunk's left, the side of the light.
 */
export const tree = (shades: Shades): string =>
	shadow(52) +
	shape("M-10,3 Q-3,-14 -6,-34 L-22,-56 L-16,-58 L0,-42 L14,-62 L20,-58 L6,-32 Q4,-12 12,3 Z", "#553624") +
	line("M-3,-2 Q0,-16 -2,-32", "#84593a", 3) +
	crown(-76, 56, shades);

export const bush = (shades: Shades): string => shadow(26) + crown(-12, 26, shades);

/**
 * `snow` is a colour. Left empty, it makes the `&&` below yield an empty string, so nothing is
 * added to the tier.
 */
export function pine(shades: Shades, snow = ""): string {
	// Tiers are painted from the ground up, each over the tip of the one beneath: tier 0 has its
	// foot at -14 and its tip at -60, while tier 1 starts at -39. Half the width shrinks from 42
	// to 16.5. The upper two tiers take the lighter shade of each pair, and the second shape
	// lights the left side. Snow reaches 0.91 of the half width on the left but only 0.72 on the
	// right.
	const tier = (i: number): string => {
		const [foot, wide] = [-14 - i * 25, 42 - i * 8.5];
		const top = foot - 46;
		// The wavy hem, drawn from the right corner to the left, so it has to follow the right
		// edge and come before the left one.
		const skirt = `Q${wide * 0.55},${foot + 9} ${wide * 0.4},${foot + 2} Q0,${foot + 14} ${-wide * 0.4},${foot + 2} Q${-wide * 0.55},${foot + 9} ${-wide},${foot}`;
		return (
			shape(
				`M0,${top} Q${wide * 0.35},${foot - 16} ${wide},${foot} ${skirt} Q${-wide * 0.35},${foot - 16} 0,${top}`,
				shades[i > 1 ? 1 : 0],
			) +
			shape(
				`M0,${top} Q${-wide * 0.35},${foot - 16} ${-wide},${foot} Q${-wide * 0.4},${foot} ${-wide * 0.1},${foot - 4} Z`,
				shades[i > 1 ? 3 : 2],
			) +
			(snow &&
				shape(
					`M0,${top} Q${wide * 0.3},${foot - 20} ${wide * 0.72},${foot - 9} q${-wide * 0.3},3 ${-wide * 0.45},-5 q${-wide * 0.25},11 ${-wide * 0.5},2 q${-wide * 0.3},9 ${-wide * 0.68},7 Q${-wide * 0.33},${foot - 18} 0,${top}`,
					snow,
				))
		);
	};
	return `${shadow(40)}${box(-5, -18, 10, 21, "#4a3022")}${many(4, tier)}`;
}

export const bamboo = (): string =>
	shadow(36) +
	many(9, (i) => {
		// Stalks stand about 7 apart around the origin and lean further the further out they are,
		// from -16 to 16, so the clump opens like a fan.
		const [x, high, lean] = [(i - 4) * 7 + random(-2, 2), random(90, 140), (i - 4) * 4];
		// The control point is straight above the foot at half the height. That makes the height
		// grow evenly along the curve while the lean grows with its square, and the leaves below
		// count on this.
		const stalk = `M${fixed(x)},${fixed(random(-4, 5))} q0,${fixed(-high / 2)} ${lean},${fixed(-high)}`;
		const leaves = many(9, () => {
			const up = random(0.45, 1);
			// Follows the stalk's curve: at `up` 0.5, with a lean of 16 and a height of 100, the
			// leaf sits 4 to the side and 50 up. Change the stalk's curve and this must change
			// with it. The angle of 20 or 160 sends the leaf right or left.
			const turn = `transform="translate(${fixed(x + lean * up * up)} ${fixed(-high * up)}) rotate(${fixed(oneOf([20, 160]) + random(-35, 35))})"`;
			return shape("M0,0 q11,-5 24,0 q-12,4 -24,0", oneOf(["#3f7a3a", "#66a446", "#93c65c"]), turn);
		});
		// The dark stroke below shows through the gaps of the light one as joints. Round ends take
		// 1.5 from either side of a gap of 4, which leaves about 1 in its middle.
		return line(stalk, "#2f5c2c", 4.5) + line(stalk, "#8cbc58", 3, 'stroke-dasharray="15 4"') + leaves;
	});

/** Bare branches; with `blossom`, a plum in winter. */
export function bareTree(bark: string, blossom = ""): string {
	// Gathered apart from the wood, so that blossoms can be painted over all the branches, even
	// those drawn later.
	const flowers: string[] = [];
	// `turn` is in radians, with 0 pointing straight up. Each call draws one branch and forks in
	// two until `depth` is 0: starting from 4 that makes 1 + 2 + 4 + 8 + 16 = 31 branches, whose
	// widths go from 9 down to 1.
	const branch = (x: number, y: number, turn: number, length: number, depth: number): string => {
		const [toX, toY] = [x + Math.sin(turn) * length, y - Math.cos(turn) * length];
		// The trunk and the first fork stay bare. Blossoms sit at the ends of the 4 + 8 + 16
		// thinner branches.
		if (blossom && depth < 3)
			flowers.push(
				many(3, () => oval(toX + random(-9, 9), toY + random(-8, 8), 3.2, 3, oneOf([blossom, blossom, "#ffb6c0"]))),
			);
		const own = line(`M${fixed(x)},${fixed(y)} L${fixed(toX)},${fixed(toY)}`, bark, 1 + depth * 2);
		if (depth === 0) return own;
		return (
			own +
			[-1, 1]
				.map((side) => branch(toX, toY, turn + side * random(0.3, 0.7), length * random(0.62, 0.82), depth - 1))
				.join("")
		);
	};
	// The order counts twice: `branch` fills `flowers` while it runs, so the list may only be
	// joined after that call, and what is joined last is painted on top.
	return shadow(30) + branch(0, 0, random(-0.15, 0.15), 36, 4) + flowers.join("");
}

/**
 * Each blade comes back to 2.4 right of where it began, whatever its lean: for `i` 0 it starts at
 * -5, has its tip at -9.5 and ends at -2.6.
 */
export const tuft = (color: string): string =>
	many(4, (i) =>
		shape(
			`M${i * 2.4 - 5},0 q${i - 2},-6 ${(i - 1.5) * 3},${fixed(-random(7, 12))} q-1,6 ${fixed(2.4 - (i - 1.5) * 3)},10 z`,
			color,
		),
	);

export const flowers = (color: string): string =>
	many(6, () => {
		const [x, y] = [random(-16, 16), random(-8, 8)];
		return oval(x, y, 2.6, 2.2, color) + oval(x, y, 0.9, 0.9, "#f0b030");
	});

// ---- stone and water

export function rock(shades: Shades, cap = ""): string {
	// Chosen once and used by all four faces, so that their edges meet at any height. The right
	// face is the darkest, the left one lighter, and the top takes `cap`, or the lightest shade if
	// there is none.
	const high = random(38, 54);
	const top = `L-24,${fixed(-high * 0.78)} L-4,${fixed(-high)} L22,${fixed(-high * 0.82)}`;
	return (
		shadow(42) +
		shape(`M-38,0 L-35,-18 ${top} L38,-14 L36,2 L6,10 L-20,8 Z`, shades[1]) +
		shape(`M4,${fixed(-high * 0.52)} L22,${fixed(-high * 0.82)} L38,-14 L36,2 L6,10 Z`, shades[0]) +
		shape(`M-35,-18 L-24,${fixed(-high * 0.78)} L-10,${fixed(-high * 0.5)} L-20,8 L-38,0 Z`, shades[2]) +
		shape(`M-14,${fixed(-high * 0.5)} ${top} L4,${fixed(-high * 0.48)} Z`, cap || shades[3])
	);
}

/** Water, ice or lava, let into the ground; `shades` run from its bank to its light. */
export function pool(wide: number, high: number, shades: Shades): string {
	// One ripple for every 9 units of `wide`, so 90 gives 10. They start further to the left than
	// to the right because each runs rightwards by 8 to 26. They stay outside the `ragged` group
	// and so keep straight.
	const ripples = many(Math.round(wide / 9), () =>
		line(
			`M${fixed(random(-0.65, 0.45) * wide)},${fixed(random(-0.4, 0.55) * high)} h${fixed(random(8, 26))}`,
			shades[3],
			2,
			'opacity="0.7"',
		),
	);
	return `<g filter="url(#ragged)">${oval(0, 0, wide + 10, high + 9, shades[0])}${oval(0, 3, wide, high, shades[1])}${oval(-3, 8, wide * 0.88, high * 0.78, shades[2])}</g>${ripples}`;
}

export const lotus = (): string =>
	oval(0, 0, 12, 6, "#3f8a4a") +
	oval(-1, -1, 10, 4.5, "#6ab85c") +
	oval(17, 6, 8, 4, "#58a654") +
	shape(
		"M0,-2 q-10,-2 -9,-11 q5,1 6,4 q0,-7 3,-10 q3,3 3,10 q1,-3 6,-4 q1,9 -9,11",
		"#ffb4cc",
		'stroke="#e0709a" stroke-width="0.8"',
	);

/**
 * The parts go from back to front: the shade on the water, the hull, its rim, the awning with its
 * ribs, and last the pole across them all.
 */
export const boat = (): string =>
	oval(4, 6, 52, 7, "#10384a", 'opacity="0.35"') +
	shape("M-54,-14 Q0,0 54,-18 Q40,8 0,8 Q-40,8 -54,-14", "#6a4226") +
	line("M-54,-14 Q0,0 54,-18", "#b07c48", 3) +
	shape("M-30,-7 Q-30,-30 -12,-30 H4 Q18,-30 18,-8 Z", "#c9a35e") +
	many(4, (i) => line(`M${-20 + i * 9},-29 q7,6 6,21`, "#8f6c36", 1.4)) +
	line("M34,-44 L44,14", "#4a3020", 2);

// ---- what people built

/** A tiled roof whose eaves turn up. */
export function roof(y: number, wide: number, high: number, shades: Shades, snow = ""): string {
	// Like `wide`, this is half a length: the roof is centred on 0 and its ridge is three fifths
	// as long as its eaves.
	const ridge = wide * 0.6;
	// One closed outline for the edge, the face and the snow. The middle of the eaves lies at `y +
	// drop` and the tips at `y - 9`, which turns them up. The dark edge peeps out 4 below the face
	// and 2 beyond it; snow, with a drop of -7, leaves the lowest tiles free.
	const sides = (drop: number, reach: number): string =>
		`M${-ridge},${y - high} H${ridge} Q${ridge + 6},${y - 10} ${reach},${y - 9} Q${reach - 12},${y + drop} ${ridge},${y + drop} H${-ridge} Q${12 - reach},${y + drop} ${-reach},${y - 9} Q${-ridge - 6},${y - 10} ${-ridge},${y - high} Z`;
	const count = Math.round(wide / 4.5);
	// `part` runs from -1 to 1, one line more than there are gaps, so both ends get one. Feet
	// spread wider than tops: for a `wide` of 72 the outermost goes from 43.2 at the ridge to 61.9
	// at the eaves.
	const tiles = many(count + 1, (i) => {
		const part = (i / count) * 2 - 1;
		return line(
			`M${fixed(part * ridge)},${y - high + 2} Q${fixed(part * ridge * 1.08)},${y - 8} ${fixed(part * wide * 0.86)},${y - 1}`,
			shades[2],
			2,
		);
	});
	return (
		shape(sides(5, wide + 2), shades[0]) +
		shape(sides(1, wide), shades[1]) +
		tiles +
		(snow && shape(sides(-7, wide - 5), snow)) +
		line(
			`M${-ridge - 5},${y - high - 6} Q${-ridge},${y - high} ${-ridge + 8},${y - high} H${ridge - 8} Q${ridge},${y - high} ${ridge + 5},${y - high - 6}`,
			shades[3],
			4,
		)
	);
}

export const lantern = (x: number, y: number): string =>
	lamp(x, y, 22) +
	oval(x, y, 5.5, 7, "#e8442c") +
	oval(x - 1, y, 2.4, 4.5, "#ffc860") +
	line(`M${x},${y + 7} v6`, "#f0b040", 1.5);

/** One floor with red posts and lit windows. */
function floor(foot: number, wide: number, high: number): string {
	// Always odd, so that one bay is in the middle for the door, and never less than 1 for a
	// narrow floor. A `wide` of 50 gives 3 bays, 36 gives 1.
	const bays = Math.max(1, Math.round(wide / 30)) * 2 - 1;
	const step = (wide * 2) / bays;
	// An opening fills the middle half of its bay. The door reaches down to the foot, while
	// windows end 0.3 of the height above it.
	const openings = many(bays, (i) => {
		const x = -wide + i * step + step * 0.25;
		if (i === (bays - 1) / 2) return box(x, foot - high * 0.72, step * 0.5, high * 0.72, "#4a2418");
		return box(x, foot - high * 0.68, step * 0.5, high * 0.38, "#ffd480", 'stroke="#6a3a22" stroke-width="2"');
	});
	return (
		box(-wide, foot - high, wide * 2, high, "#f0dfbc") +
		openings +
		many(bays + 1, (i) => box(-wide + i * step - 2.5, foot - high, 5, high, "#a8321f")) +
		box(-wide, foot - high, wide * 2, 10, "#2a1410", 'opacity="0.4"')
	);
}

export const house = (tiles: Shades, snow = ""): string =>
	shadow(74, 20) +
	box(-58, -6, 116, 10, "#9a9284", 'rx="2"') +
	floor(-6, 50, 44) +
	roof(-48, 72, 36, tiles, snow) +
	lantern(-58, -32) +
	lantern(58, -32);

/**
 * Storeys are 44 apart and built upwards, because each floor covers the ridge of the roof below:
 * the first ridge is at -58, the second floor's foot at -52. The third ridge comes to -146, where
 * the mast begins; a change to the steps or the roof's height has to move the mast as well.
 */
export const pagoda = (tiles: Shades, snow = ""): string =>
	shadow(60, 18) +
	box(-46, -8, 92, 12, "#9a9284", 'rx="2"') +
	many(3, (i) => floor(-8 - i * 44, 36 - i * 7, 34) + roof(-40 - i * 44, 58 - i * 9, 18, tiles, snow)) +
	line("M0,-146 v-22", "#e8b84a", 4) +
	oval(0, -156, 5, 4, "#ffd870");

export const banner = (cloth: string): string =>
	line("M0,0 V-96", "#3a2418", 3.5) +
	shape("M2,-92 q16,-7 36,2 l-7,9 l8,9 l-8,8 l7,10 q-20,-8 -36,-1 z", cloth, 'stroke="#f0c060" stroke-width="1.5"') +
	oval(17, -74, 6, 7, "#ffe2a0") +
	shape("M-3,-96 L0,-108 L3,-96 Z", "#e8d8b0");

/** A town's wall with its gate tower, so far to either side. */
export function rampart(reach: number, stone: Shades, tiles: Shades, snow = ""): string {
	// Merlons are 18 apart and 12 wide: a `wide` of 81 gives 9 of them, exactly the full 162. Odd
	// stones are scattered over the face, but their height snaps to courses of 8 and their left
	// edge stops 14 short of the end, so that none sticks out.
	const wall = (wide: number, high: number, face: string): string =>
		many(
			Math.floor(wide / 9),
			(i) =>
				box(-wide + 3 + i * 18, -high - 9, 12, 10, stone[2]) +
				box(-wide + 3 + i * 18, -high - 11, 12, 3, snow || stone[3]),
		) +
		shape(`M${-wide},${-high} H${wide} l6,${high} H${-wide - 6} Z`, face) +
		many(Math.round((wide * high) / 110), () =>
			box(
				random(-wide, wide - 14),
				-high + 6 + Math.floor(random(0, high / 8 - 1.5)) * 8,
				14,
				6,
				oneOf(stone),
				'opacity="0.4"',
			),
		) +
		box(-wide, -high, wide * 2, 4, snow || stone[3]) +
		box(-wide - 6, -8, wide * 2 + 12, 8, stone[0], 'opacity="0.5"');
	// From back to front. The wall hides the feet of the banners, and the gate block comes after
	// the tower, so that its merlons, which reach up to -75, stand before the tower's foot at -70.
	return (
		box(-reach, -4, reach * 2 + 20, 20, "#101828", 'opacity="0.3" filter="url(#blur)"') +
		[-0.85, -0.5, 0.5, 0.85].map((part) => at(reach * part, -40, 0.62, banner("#c8301f"))).join("") +
		wall(reach, 50, stone[1]) +
		floor(-70, 58, 34) +
		roof(-102, 84, 18, tiles, snow) +
		floor(-118, 42, 24) +
		roof(-140, 66, 24, tiles, snow) +
		at(0, 6, 1, wall(81, 70, stone[2])) +
		shape("M-28,6 V-26 a28,26 0 0 1 56,0 V6 Z", stone[0]) +
		shape("M-22,6 V-25 a22,21 0 0 1 44,0 V6 Z", "#7a2216") +
		line("M0,-45 V5", "#3a100a", 2) +
		many(12, (i) => oval(-15 + (i % 4) * 10, -26 + Math.floor(i / 4) * 11, 1.5, 1.5, "#f0c060")) +
		lantern(-42, -30) +
		lantern(42, -30)
	);
}

/**
 * The left of the roof takes the lightest cloth and the right the next one; the walls below are a
 * shade darker on either side. The darkest is kept for the hem and the pennant.
 */
export const tent = (cloth: Shades): string =>
	shadow(58, 16) +
	shape("M-46,-30 H46 L50,0 Q0,14 -50,0 Z", cloth[2]) +
	shape("M14,-30 H46 L50,0 Q34,5 16,6 Z", cloth[1]) +
	shape("M0,-30 Q-6,-6 -16,7 H14 Q5,-6 0,-30", "#2a140c") +
	shape("M0,-76 Q18,-44 54,-32 Q0,-16 -54,-32 Q-18,-44 0,-76", cloth[3]) +
	shape("M0,-76 Q18,-44 54,-32 Q34,-26 14,-24 Q8,-50 0,-76", cloth[2]) +
	line("M-53,-31 Q0,-15 53,-31", cloth[0], 5) +
	line("M0,-76 v-16", "#3a2418", 2.5) +
	shape("M1,-92 l18,4 l-18,6 z", cloth[0]);

/**
 * The bowl is painted last, to hide the flat bottom of the flames behind its rim.
 */
export const brazier = (): string =>
	lamp(0, -26, 64) +
	line("M-10,2 L6,-24 M10,2 L-6,-24", "#241410", 3.5) +
	shape("M-13,-28 Q-15,-42 -5,-48 Q-4,-42 0,-60 Q9,-48 8,-43 Q15,-40 13,-28 Z", "#ff7a26") +
	shape("M-7,-28 Q-8,-38 0,-46 Q8,-36 7,-28 Z", "#ffe28a") +
	shape("M-16,-30 H16 Q12,-18 0,-18 Q-12,-18 -16,-30", "#3a241c");

/**
 * Starts at its first post instead of being centred on the origin. Five posts stand at 0 to 64,
 * and the rails end at the last one, 16 times one less than the count.
 */
export const fence = (wood: string, posts: number): string =>
	line(`M0,-16 H${posts * 16 - 16} M0,-7 H${posts * 16 - 16}`, wood, 2.5) +
	many(posts, (i) => shape(`M${i * 16 - 3},2 v-22 l3,-6 l3,6 v22 z`, wood, 'stroke="#00000040"'));
