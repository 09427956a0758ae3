/** All that the older replay shows: grounds from above, units, the gate, and the files of its figures. */
import { fixed, gradient, type Painting, paintAll, random, times, WIDTH } from "./brush";
import { writeAllEffects } from "./older/effects";
import { writeAllFigures } from "./older/figures";
import { FOLDER } from "./older/pieces";
import { UNITS } from "./older/units";

/**
 * The repeating patterns are cut to fit this: the ruts are twice 640, the slabs 16 rows of 80, the
 * pillars four rows 320 apart. Another height needs other numbers there, or a seam shows.
 */
const HEIGHT = 1280;

// ---- grounds: each follows itself, so whatever reaches over an edge is drawn beyond the other one too

const strewn = (count: number, thing: () => string, x = (): number => random(0, WIDTH)): string =>
	times(count, () => {
		// The thing is made once and its text used for all three copies. Made anew for each, the
		// part cut off at one edge would not match the part at the other.
		const [shape, left, y] = [thing(), fixed(x()), random(0, HEIGHT)];
		// The copies lie one height above, in place and one height below. At y 1270 they are at
		// -10, 1270 and 2550, and the first shows at the top what is cut off at the bottom.
		return times(3, (copy) => `<g transform="translate(${left} ${fixed(y + (copy - 1) * HEIGHT)})">${shape}</g>`);
	});
/**
 * Either -30 to 36 or 684 to 750, so the middle stays free and some things are cut by the edge.
 */
const atTheSides = (): number => (random() < 0.5 ? random(-30, 36) : WIDTH - random(-30, 36));

/**
 * The id must be one of the two fading gradients that ground defines, light or dark.
 */
const blot = (id: string) => () =>
	`<ellipse rx="${fixed(random(50, 170))}" ry="${fixed(random(50, 170))}" fill="url(#${id})"/>`;
const tuft = (color: string) => () =>
	`<path d="${times(6, () => `M0,0 l${fixed(random(-9, 9))},${fixed(random(-9, 9))}`)}" stroke="${color}" stroke-width="1.6" stroke-linecap="round" opacity="0.5"/>`;
/**
 * Takes the kind of stone first and returns the maker, so each call of that maker rolls a new size
 * and outline.
 */
const stone = (least: number, most: number, color: string) => (): string => {
	const size = random(least, most);
	// Seven corners 0.9 apart in angle end at 5.4, short of the full turn of about 6.28, so the
	// outline closes without crossing its own start.
	const points = times(
		7,
		(at) =>
			`${fixed(Math.sin(at * 0.9) * size * random(0.75, 1.1))},${fixed(Math.cos(at * 0.9) * size * random(0.75, 1.1))} `,
	);
	// The same outline three times: a shadow moved by a quarter of the size, the stone itself, and
	// a smaller pale copy moved the other way as its lit top. For size 24 the shadow is moved by 6
	// and the light by 4.
	return `<polygon points="${points}" opacity="0.35" transform="translate(${fixed(size / 4)} ${fixed(size / 4)})"/><polygon points="${points}" fill="${color}" stroke="#000" stroke-opacity="0.35"/><polygon points="${points}" fill="#fff" opacity="0.1" transform="translate(${fixed(-size / 6)} ${fixed(-size / 6)}) scale(0.62)"/>`;
};
const crown = (dark: string, light: string) => (): string => {
	// An angle of 2.4 is close to the golden angle, so the leaves spread around the middle without
	// forming rows.
	const leaves = (count: number, far: number, size: number, fill: string): string =>
		times(
			count,
			(at) =>
				`<circle cx="${fixed(Math.sin(at * 2.4) * random(far / 2, far))}" cy="${fixed(Math.cos(at * 2.4) * random(far / 2, far))}" r="${fixed(random(size * 0.7, size))}" fill="${fill}" stroke="#000" stroke-opacity="0.2"/>`,
		);
	return `<circle cx="12" cy="14" r="50" opacity="0.25"/>${leaves(12, 34, 20, dark)}<g transform="translate(-5 -6)">${leaves(9, 20, 13, light)}</g>`;
};

/**
 * The light blots keep to x 180 to 540, the same middle half that the shade of the sides leaves
 * clear, while dark ones may lie anywhere. The shade comes last and so darkens the things at the
 * edges as well.
 */
function ground(earth: string, light: string, dark: string, things: string): Painting {
	const fading = (id: string, color: string): string =>
		`<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="0.4"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;
	const body = `<defs>${fading("light", light)}${fading("dark", dark)}
		<linearGradient id="sides"><stop offset="0" stop-opacity="0.5"/><stop offset="0.25" stop-opacity="0"/><stop offset="0.75" stop-opacity="0"/><stop offset="1" stop-opacity="0.5"/></linearGradient></defs>
		<rect width="${WIDTH}" height="${HEIGHT}" fill="${earth}"/>${strewn(40, blot("dark"))}${strewn(40, blot("light"), () => random(180, 540))}
		${things}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sides)"/>`;
	return { sharpness: 1, height: HEIGHT, quality: 0.8, body };
}

/**
 * The second half mirrors the first bend. The track ends at the x where it began and in the same
 * direction, so it runs on smoothly into the next copy of the ground.
 */
const RUTS = times(
	2,
	(at) =>
		`<path d="M${325 + at * 70},0 q40,320 0,640 t0,640" fill="none" stroke="#000" stroke-opacity="0.1" stroke-width="9"/>`,
);
/**
 * Odd rows are shifted by half a slab, 60 of 120. The number of rows is even, so the last one and
 * the first one after it still alternate.
 */
const SLABS = `<path d="${times(16, (row) => `M0,${row * 80} H${WIDTH} ${times(7, (at) => `M${at * 120 + (row % 2) * 60},${row * 80} v80`)}`)}" stroke="#120c10" stroke-width="2.5" opacity="0.4"/>`;
/**
 * It reaches 9 beyond the top and the bottom, which keeps the border of its short sides out of the
 * picture.
 */
const CARPET = `<rect x="280" y="-9" width="160" height="${HEIGHT + 18}" fill="#7c1c18" stroke="#c8963e" stroke-width="4" opacity="0.55"/>`;
/**
 * Even numbers stand on the left and odd ones on the right, in rows at 160, 480, 800 and 1120. The
 * 160 left at each end add up to the same distance of 320 across the seam.
 */
const PILLARS = times(
	8,
	(at) =>
		`<g transform="translate(${at % 2 ? 700 : 20} ${160 + (at >> 1) * 320})"><rect x="-40" y="-40" width="80" height="80" fill="#6c5c60" stroke="#120c10"/><circle r="28" fill="#8c2018" stroke="#c8963e" stroke-width="4"/></g>`,
);

// biome-ignore format: one line each
const GROUNDS = {
	plain: () => ground("#54502c", "#a08850", "#28301a", RUTS + strewn(260, tuft("#9ca452")) + strewn(40, stone(3, 8, "#857a60")) + strewn(12, crown("#3c4c22", "#5c6c2c"), atTheSides)),
	forest: () => ground("#35503a", "#7c8450", "#12241a", RUTS + strewn(320, tuft("#78b070")) + strewn(26, stone(3, 9, "#6c8074")) + strewn(46, crown("#1c402c", "#346040"), atTheSides)),
	pass: () => ground("#5c4c40", "#a88c68", "#2a201c", RUTS + strewn(70, tuft("#9c9460")) + strewn(130, stone(2, 8, "#82746a")) + strewn(50, stone(24, 58, "#5c545c"), atTheSides)),
	palace: () => ground("#4a3e44", "#8c706c", "#1e181e", SLABS + CARPET + PILLARS),
};

// ---- small things

const SHARDS = ["#8a5a2c", "#8c2a20", "#8c949c"];
/**
 * Two corners are fixed and pushed inwards as notches; the other four vary within ranges that keep
 * the outline from crossing itself.
 */
const shard = (at: number): Painting => ({
	sharpness: 1,
	width: 44,
	height: 44,
	body: `<polygon points="${fixed(random(3, 12))},${fixed(random(12, 18))} ${fixed(random(32, 42))},${fixed(random(8, 18))} 33,22 ${fixed(random(34, 42))},${fixed(random(26, 32))} ${fixed(random(3, 12))},${fixed(random(26, 34))} 12,23" fill="${SHARDS[at % SHARDS.length]}" stroke="#1c100a" stroke-width="1.5"/>`,
});

/** The eight trigrams in a ring. */
function seal(): Painting {
	// The bits of the number choose the bars: a set bit gives a whole bar of 56, a clear one two
	// pieces of 22 with 12 between them. Number 5 has its first and third bar whole and the second
	// broken.
	const trigram = (at: number): string =>
		`<path transform="rotate(${at * 45})" d="${times(3, (bar) => ((at >> bar) & 1 ? `M-28,${-126 - bar * 16} h56` : `M-28,${-126 - bar * 16} h22 m12,0 h22`))}" stroke-width="8"/>`;
	// Turned against each other by 45 degrees, the two make a star. Its corners lie about 104.7
	// from the middle and just touch the inner ring of 106.
	const squares = times(
		2,
		(at) => `<rect x="-74" y="-74" width="148" height="148" stroke-width="2.5" transform="rotate(${at * 45})"/>`,
	);
	const body = `<g transform="translate(200 200)" fill="none" stroke="#fff"><circle r="190" stroke-width="7"/><circle r="177" stroke-width="2"/><circle r="106" stroke-width="4"/>${times(8, trigram)}${squares}</g>`;
	return { sharpness: 1, width: 400, height: 400, body };
}

/** One door, lying on its side: its lower edge meets the other one. */
function gate(): Painting {
	const lacquer = gradient("lacquer", [
		[0, "#4a100c"],
		[0.8, "#9c261c"],
		[1, "#7c1812"],
	]);
	// The shadow lies to the left and the shine to the right, which goes with a door drawn on its
	// side.
	const stud = (x: number, y: number): string =>
		`<circle cx="${x - 4}" cy="${y}" r="17" opacity="0.4"/><circle cx="${x}" cy="${y}" r="15" fill="#c8963e" stroke="#54301c" stroke-width="2"/><circle cx="${x + 5}" cy="${y}" r="6" fill="#ffe9a0"/>`;
	// Six columns go to each side of 800, from 170 to 745 away from it. That leaves the middle
	// from 630 to 970 free for the knocker.
	const studs = times(12, (row) =>
		times(3, (at) => stud(800 + (row < 6 ? -1 : 1) * (170 + (row % 6) * 115), 70 + at * 100)),
	);
	// The ring is drawn twice, dark at 17 and gold at 11, which leaves a rim of 3 on both sides.
	// The stud comes last and seems to hold it.
	const knocker = `<circle cx="800" cy="260" r="62" fill="#c8963e" stroke="#54301c" stroke-width="4"/><circle cx="800" cy="260" r="44" fill="#8a5e22" stroke="#ffe9a0" stroke-width="3" stroke-dasharray="9 6"/><circle cx="756" cy="260" r="46" fill="none" stroke="#2a160a" stroke-width="17"/><circle cx="756" cy="260" r="46" fill="none" stroke="#f0c868" stroke-width="11"/>${stud(802, 260)}`;
	const body = `<defs>${lacquer}</defs><rect width="1600" height="362" fill="url(#lacquer)"/><path d="${times(3, (at) => `M0,${20 + at * 100} H1600`)}" stroke="#000" stroke-opacity="0.25" stroke-width="3"/><rect y="344" width="1600" height="18" fill="#b98a3e"/><rect y="359" width="1600" height="3" fill="#1c100a"/>${studs}${knocker}`;
	return { sharpness: 1, width: 1600, height: 362, body };
}

/**
 * The cloth runs from -9 to 729, so its border shows only above and below and not at the sides.
 */
const ribbon = (): Painting => ({
	sharpness: 1,
	height: 210,
	body: `<defs>${gradient("cloth", [
		[0, "#8c1c14"],
		[1, "#3a0c08"],
	])}</defs><path d="M-9,40 H729 V170 H-9Z" fill="url(#cloth)" stroke="#ffd27a" stroke-width="4"/><path d="M0,52 H720 M0,158 H720" stroke="#ffd27a" stroke-opacity="0.4"/>`,
});
/** Two rings, joined. */
const union = (): Painting => ({
	sharpness: 1,
	width: 130,
	height: 130,
	body: `<circle cx="65" cy="65" r="60" fill="#b8281c" stroke="#ffd27a" stroke-width="5"/>${times(2, (at) => `<circle cx="${49 + at * 32}" cy="65" r="26" fill="none" stroke="#ffe9a0" stroke-width="8"/>`)}`,
});
const track = (): Painting => ({
	sharpness: 1,
	width: 16,
	height: 120,
	body: `<path d="M8,0 V120" stroke="#1c100a" stroke-width="14" stroke-dasharray="9 4" opacity="0.6"/>`,
});

writeAllEffects();
writeAllFigures();
await paintAll(GROUNDS, "res/img/ditu", "jpg");
/**
 * The names count from 1 and the shards from 0. Nine of them give each of the three colours three
 * times.
 */
const shards = Object.fromEntries(Array.from({ length: 9 }, (_, at) => [`sui_${at + 1}`, () => shard(at)]));
// On equal names the later entry wins, so a unit named like one of the pictures after it would be
// lost.
await paintAll({ ...UNITS, ...shards, seal, gate, track, hetitexie1: ribbon, hetitexie2: union }, FOLDER);
