/** Where heroes are called: the hall, the star terrace, the three windows of the mall, and the lights of a summons. */
import { fixed, GRAIN, gradient, icon, land, mist, type Painting, paintAll, random, rocks, SOFT } from "./brush";

/** Both backdrops are 1600 high; a hero's feet stand on this line, 130 below their middle. */
const FLOOR = 930;

/**
 * Joins without a separator, so it serves for whole elements and for pieces of one path alike.
 * Path pieces must therefore end in a space or begin with a command.
 */
const many = (count: number, one: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => one(i)).join("");

/**
 * Fades to nothing at the rim, so a circle filled with it shows no edge. Most of the light is gone
 * by 35% of the radius.
 */
const halo = (id: string, color: string): string =>
	`<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="0.9"/><stop offset="0.35" stop-color="${color}" stop-opacity="0.35"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

/**
 * Shared by every backdrop and window. The `edges` gradient stays clear up to half of its radius
 * and then darkens towards the corners; a painting uses it as a full-size rectangle near the end.
 */
const DEFS = `${SOFT}${GRAIN}${halo("fire", "#ffa040")}${halo("moon", "#cfe0ff")}${halo("sun", "#ffe6a8")}
	<radialGradient id="edges" r="0.72"><stop offset="0.5" stop-color="#08040c" stop-opacity="0"/><stop offset="1" stop-color="#08040c" stop-opacity="0.85"/></radialGradient>`;

/**
 * Spread over the full width of 720 and from the top down to `bottom`. Scenery painted later hides
 * those that fall behind it.
 */
const stars = (count: number, bottom: number): string =>
	many(
		count,
		() =>
			`<circle cx="${fixed(random(0, 720))}" cy="${fixed(random(0, bottom))}" r="${fixed(random(0.5, 1.7))}" fill="#fff2dc" opacity="${random(0.15, 0.85).toFixed(2)}"/>`,
	);

/**
 * Gives back a function from x to the height of the skyline, which is what `land` takes as its
 * first argument.
 */
const peaks = (ground: number, ...rows: [x: number, width: number, height: number][]): ((x: number) => number) =>
	rocks(
		rows.map(([x, width, height]) => ({ x, width, height })),
		ground,
	);

// ---- buildings

interface Timber {
	/**
	 * Fills the area of the tiles.
	 */
	roof: string;
	/**
	 * Colours the lines along the eaves and the ridge.
	 */
	trim: string;
	/**
	 * Also draws the bars of the lattices, so they look like part of the wall.
	 */
	wall: string;
	post: string;
	/**
	 * Fills the windows behind their bars.
	 */
	light: string;
}

/** Tiles between a ridge and eaves whose ends turn up. */
function roof(x: number, eaves: number, width: number, height: number, { roof: tiles, trim }: Timber): string {
	// `ridge` is half the length of the ridge, and `tip` the height to which the ends of the eaves
	// turn up. The inn's roof, 300 wide and 62 high with eaves at 198, gets a ridge of 90 to
	// either side at y 136 and tips near 177.
	const [half, ridge, top, tip] = [width / 2, width * 0.3, eaves - height, eaves - height * 0.34];
	// Runs from the left tip to the right one. It is used twice, as the start of the tiled area
	// and as the line of trim, so the two can't drift apart.
	const edge = `M${x - half},${tip} Q${x - half * 0.86},${eaves} ${x - half * 0.6},${eaves} H${x + half * 0.6} Q${x + half * 0.86},${eaves} ${x + half},${tip}`;
	// The lines between the tiles fan out from the ridge to the eaves. The sixth power keeps their
	// feet level across the middle and lifts them only near the ends, where the eaves begin to
	// rise: half way out the lift is 1/64 of that at the edge.
	const rows = many(21, (i) => {
		const part = (i - 10) / 10;
		return `<path d="M${fixed(x + part * ridge)},${top} Q${fixed(x + part * ridge * 1.08)},${eaves - height * 0.4} ${fixed(x + part * half * 0.78)},${fixed(eaves - Math.abs(part) ** 6 * height * 0.06)}"/>`;
	});
	return `<path d="${edge} Q${x + ridge * 1.15},${eaves - height * 0.3} ${x + ridge},${top} H${x - ridge} Q${x - ridge * 1.15},${eaves - height * 0.3} ${x - half},${tip} z" fill="${tiles}"/>
		<g fill="none" stroke="#000" stroke-opacity="0.25" stroke-width="${fixed(width / 240)}">${rows}</g>
		<g fill="none" stroke="${trim}" stroke-width="${fixed(width / 150)}" stroke-linecap="round"><path d="${edge}"/>
		<path d="M${x - ridge - width * 0.02},${top - height * 0.16} q0,${height * 0.16} ${width * 0.04},${height * 0.16} H${x + ridge - width * 0.02} q${width * 0.04},0 ${width * 0.04},${-height * 0.16}"/></g>`;
}

/** Posts with lit lattices between them; the middle bay is an open, dark door. */
function storey(x: number, foot: number, width: number, height: number, bays: number, timber: Timber): string {
	// x is the middle of the building and `foot` its lowest line, so the left edge and the top are
	// worked out from them.
	const [left, top, bay] = [x - width / 2, foot - height, width / bays];
	const lattice = (i: number): string => {
		// Matches for an odd number of bays alone: bay 2 of 5, or bay 1 of 3. With an even number
		// the half is never an index, and the storey has no door.
		if (i === (bays - 1) / 2)
			return `<rect x="${left + i * bay}" y="${top}" width="${bay}" height="${height}" fill="#0c0610" opacity="0.7"/>`;
		// The window takes the middle 52% of its bay, with 24% left on either side for wall and
		// posts.
		const [from, high, wide, tall] = [left + (i + 0.24) * bay, top + height * 0.26, bay * 0.52, height * 0.42];
		// Three upright and three level bars at the quarters part the window into sixteen panes.
		// They share one path, so each piece starts with its own move.
		const bars = many(
			3,
			(k) =>
				`M${fixed(from + (wide * (k + 1)) / 4)},${fixed(high)} v${fixed(tall)} M${fixed(from)},${fixed(high + (tall * (k + 1)) / 4)} h${fixed(wide)} `,
		);
		return `<rect x="${fixed(from)}" y="${fixed(high)}" width="${fixed(wide)}" height="${fixed(tall)}" fill="${timber.light}"/><path d="${bars}" stroke="${timber.wall}" stroke-width="${fixed(bay / 36)}"/>`;
	};
	// The posts follow the bays to cover their joints. There is one more post than bays, centred
	// on the edges, so the outer ones stand out by 0.07 of a bay; the shadow under the eaves is
	// widened to match.
	return `<rect x="${left}" y="${top}" width="${width}" height="${height}" fill="${timber.wall}"/>${many(bays, lattice)}
		${many(bays + 1, (i) => `<rect x="${fixed(left + (i - 0.07) * bay)}" y="${top}" width="${fixed(bay * 0.14)}" height="${height}" fill="${timber.post}"/>`)}
		<rect x="${left - bay * 0.07}" y="${top}" width="${width + bay * 0.14}" height="${height * 0.16}" fill="#000" opacity="0.4"/>`;
}

/** Two storeys, each under its roof. */
function palace(x: number, foot: number, width: number, timber: Timber): string {
	const [low, high] = [width * 0.34, width * 0.17];
	// The upper storey stands 0.11 of the width above the lower one, while the lower roof is 0.14
	// high, so that roof hides its foot. For the hall, 470 wide, the storey ends near 614 and the
	// roof begins near 602.
	const upper = foot - low - width * 0.11;
	// The upper storey and its roof must come first, because the lower roof is painted over them.
	return `${storey(x, upper, width * 0.6, high, 5, timber)}${roof(x, upper - high + 2, width * 0.94, width * 0.18, timber)}
		${storey(x, foot, width, low, 5, timber)}${roof(x, foot - low + 2, width * 1.32, width * 0.14, timber)}`;
}

/**
 * `size` is half the lantern's width; the glow reaches 3.6 times as far and lies behind it. The
 * cord passes behind the body and comes out below as a tassel.
 */
const lantern = (x: number, y: number, size: number): string =>
	`<circle cx="${x}" cy="${y}" r="${size * 3.6}" fill="url(#fire)" opacity="0.7"/><path d="M${x},${y - size * 2.2} V${y + size * 2.1}" stroke="#d8a040" stroke-width="${size / 7}"/>
	<ellipse cx="${x}" cy="${y}" rx="${size}" ry="${size * 1.15}" fill="#e2482a"/><ellipse cx="${x}" cy="${y}" rx="${size * 0.5}" ry="${size}" fill="#ffb458"/>`;

/** A long flag on its pole. */
function flag(x: number, foot: number, height: number, cloth: string, emblem: string): string {
	// All measures follow from the height: a flag of 420 has a cloth 63 wide and about 218 long.
	const [top, wide, long] = [foot - height, height * 0.15, height * 0.52];
	// The pole is behind the cloth, and the cross bar covers the cloth's upper edge. Both lower
	// corners hang further down than the notch between them.
	return `<path d="M${x},${foot} V${top - wide * 0.4}" stroke="#1c100c" stroke-width="${height / 70}"/>
		<path d="M${x - wide / 2},${top} h${wide} q${wide * 0.12},${long / 2} 0,${long} l${-wide / 2},${-wide * 0.4} l${-wide / 2},${wide * 0.4} q${wide * 0.12},${-long / 2} 0,${-long} z" fill="${cloth}" stroke="#c8963c" stroke-width="${height / 200}"/>
		<path d="M${x - wide * 0.62},${top} h${wide * 1.24}" stroke="#c8963c" stroke-width="${height / 90}" stroke-linecap="round"/>
		${icon(emblem, x + wide * 0.04, top + wide * 1.4, wide * 0.78, "#f0cc80")}`;
}

/** Round steps, the lowest first; the uppermost lies on the floor line. */
function altar(radius: number, stone: string, side: string, line: string): string {
	// The index counts upwards from the widest step. With a radius of 210 the steps are 286, 248
	// and 210 wide from the middle, at 982, 956 and 930, each covering part of the one before.
	const steps = many(3, (i) => {
		const [rx, y] = [radius + (2 - i) * 38, FLOOR + (2 - i) * 26];
		// Flattens the circle as seen from the side. The trigrams on top are squeezed by the same
		// 0.32, so change both together.
		const ry = rx * 0.32;
		// The side of the step is drawn first and its top laid over it. The last ellipse darkens
		// the lower steps, by 0.28 and 0.14, and leaves the uppermost as it is.
		return `<path d="M${360 - rx},${y} v20 a${rx},${ry} 0 0 0 ${rx * 2},0 v-20 z" fill="${side}"/>
			<ellipse cx="360" cy="${y}" rx="${rx}" ry="${ry}" fill="${stone}" stroke="${line}" stroke-opacity="0.55" stroke-width="2"/>
			<ellipse cx="360" cy="${y}" rx="${rx}" ry="${ry}" fill="#000" opacity="${(2 - i) * 0.14}"/>`;
	});
	// The soft shadow goes under the steps and the signs over them. Dividing by 272 keeps the
	// outer ring, 248, inside the edge of the top step: about 191 for a radius of 210.
	return `<ellipse cx="360" cy="${FLOOR + 96}" rx="${radius + 100}" ry="${radius * 0.42}" fill="#000" opacity="0.5" filter="url(#soft)"/>${steps}
		<g transform="translate(360 ${FLOOR}) scale(${radius / 272} ${(radius * 0.32) / 272})" opacity="0.3">${trigrams(line)}</g>`;
}

/** The eight trigrams between rings, 250 round the origin. */
function trigrams(color: string): string {
	// The three bits of the index choose the lines, the lowest bit nearest the centre: 1 is an
	// unbroken line, 0 a broken one. So 5 gives whole, broken, whole. Two pieces of 32 with 16
	// between them are as long as the whole line of 80.
	const sign = (i: number): string =>
		`<path transform="rotate(${i * 45})" stroke-width="10" d="${many(3, (k) => ((i >> k) & 1 ? `M-40,${-170 - k * 19} h80 ` : `M-40,${-170 - k * 19} h32 m16,0 h32 `))}"/>
		<circle transform="rotate(${i * 45 + 22.5})" cy="-190" r="6" fill="${color}"/>`;
	// The signs lie between 170 and 208 from the centre, clear of the rings at 146 and 232. The
	// corners of the two squares reach about 144 and so touch the inner ring.
	return `<g fill="none" stroke="${color}" stroke-width="3"><circle r="248" stroke-width="6"/><circle r="232"/><circle r="146" stroke-width="5"/><circle r="96"/>
		<rect x="-102" y="-102" width="204" height="204"/><rect x="-102" y="-102" width="204" height="204" transform="rotate(45)"/>${many(8, sign)}</g>`;
}

/**
 * `rim` is the height of the bowl's opening, and the feet end 114 below it. The legs are painted
 * before the bowl, which covers their upper ends.
 */
const brazier = (x: number, rim: number): string =>
	`<circle cx="${x}" cy="${rim - 20}" r="170" fill="url(#fire)" opacity="0.6"/>
	<path d="M${x - 22},${rim + 26} l-14,78 M${x + 22},${rim + 26} l14,78 M${x},${rim + 30} v84" stroke="#24140e" stroke-width="9" stroke-linecap="round"/>
	<path d="M${x - 42},${rim} q4,42 42,42 q38,0 42,-42 z" fill="#3c2414" stroke="#b9823a" stroke-width="2"/>
	<ellipse cx="${x}" cy="${rim}" rx="42" ry="9" fill="#ffb048" stroke="#d8a040" stroke-width="3"/>`;

// ---- backdrops

/** The courtyard of the hall at night. The middle stays dark: pale heroes stand before it. */
function hall(): Painting {
	const timber = { roof: "#1b1730", trim: "#a67a3c", wall: "#24121c", post: "#561a1c", light: "#c87a38" };
	// The joints suggest depth: 19 lines spread from 60 apart at 850 to 260 apart at 1600, and the
	// cross lines draw apart as they come nearer, the first at 864 and the last near 1581.
	const paving =
		many(19, (i) => `M${360 + (i - 9) * 60},850 L${360 + (i - 9) * 260},1600 `) +
		many(9, (i) => `M0,${fixed(850 + 14 * (i + 1) ** 1.8)} h720 `);
	// Painted from far to near. The yard begins at 852 and so covers the foot of the mountains at
	// 860; the darkened edges and the grain come last to lie over the whole scene.
	const body = `<defs>${DEFS}
		${gradient("sky", [
			[0, "#0b0b20"],
			[0.25, "#221a40"],
			[0.42, "#54294e"],
			[0.53, "#9a4a44"],
		])}
		${gradient("far", [
			[0, "#2c1e42"],
			[1, "#6a3448"],
		])}
		${gradient("yard", [
			[0, "#3e2830"],
			[0.4, "#26171c"],
			[1, "#0e080a"],
		])}</defs>
		<rect width="720" height="1600" fill="url(#sky)"/>${stars(130, 560)}
		<circle cx="590" cy="262" r="190" fill="url(#moon)" opacity="0.5"/><circle cx="590" cy="262" r="44" fill="#f6ecd4"/>
		${mist(300, 12, "#5a3a68", 0.5)}
		${land(peaks(850, [20, 60, 330], [130, 44, 230], [600, 50, 250], [710, 56, 350]), 860, "url(#far)")}
		<rect y="770" width="720" height="84" fill="#24121c"/><rect y="760" width="720" height="16" fill="#1b1730"/>
		${palace(360, 826, 470, timber)}
		${many(3, (i) => `<rect x="${104 - i * 14}" y="${826 + i * 9}" width="${512 + i * 28}" height="9" fill="${i % 2 ? "#3a2830" : "#4a343a"}"/>`)}
		${lantern(96, 690, 14)}${lantern(624, 690, 14)}${lantern(176, 556, 10)}${lantern(544, 556, 10)}
		<rect y="852" width="720" height="748" fill="url(#yard)"/><path d="${paving}" stroke="#000" stroke-opacity="0.28" stroke-width="2" fill="none"/>
		${flag(34, 900, 420, "#7c1a18", "sea-dragon")}${flag(686, 900, 420, "#7c1a18", "sea-dragon")}
		${mist(866, 18, "#8a5868", 0.22)}
		${altar(210, "#54424a", "#261a20", "#e8b860")}${brazier(76, 880)}${brazier(644, 880)}
		<rect width="720" height="1600" fill="url(#edges)"/><rect width="720" height="1600" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.25, height: 1600, body };
}

/** A few bright stars, joined as on an old chart. */
function constellation(...places: [number, number][]): string {
	// A polyline doesn't close itself, so a shape that should close must name a star again. Pairs
	// turn into "x,y" when joined. A repeated star is also painted twice, which makes its halo a
	// little stronger.
	return `<polyline points="${places.join(" ")}" fill="none" stroke="#a8c8ff" stroke-opacity="0.35" stroke-width="1.5"/>
		${places.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="16" fill="url(#moon)"/><circle cx="${x}" cy="${y}" r="2.6" fill="#fff"/>`).join("")}`;
}

/** A terrace above the clouds, where the stars of generals are read. */
function terrace(): Painting {
	// The signs hang faintly in the sky as well, enlarged to a radius of about 332 so that they
	// fit within the width of 720. The altar's lowest step reaches 394 from the middle and is cut
	// off by both sides.
	const body = `<defs>${DEFS}
		${gradient("sky", [
			[0, "#050818"],
			[0.3, "#101c44"],
			[0.52, "#27447a"],
			[0.62, "#3c5c8c"],
			[0.8, "#141c38"],
			[1, "#080a16"],
		])}
		${gradient("far", [
			[0, "#16244c"],
			[1, "#4a6a9c", 0.2],
		])}
		${gradient("rock", [
			[0, "#161c34"],
			[1, "#06070f"],
		])}</defs>
		<rect width="720" height="1600" fill="url(#sky)"/>
		<g transform="rotate(-32 360 480)">${mist(470, 60, "#6a5ac0", 0.13)}${mist(480, 24, "#b0c8ff", 0.1)}</g>${stars(380, 860)}
		<g transform="translate(360 640) scale(1.34)" opacity="0.09">${trigrams("#cfe0ff")}</g>
		${constellation([48, 430], [104, 396], [150, 410], [196, 440], [206, 496], [276, 500], [284, 440], [196, 440])}
		${constellation([500, 400], [556, 452], [620, 436], [664, 500], [612, 560])}${constellation([60, 640], [110, 590], [150, 660])}
		${land(peaks(940, [40, 50, 230], [140, 36, 130], [590, 40, 150], [690, 52, 260]), 1000, "url(#far)")}
		${mist(900, 34, "#a8c0e8", 0.3)}${mist(980, 40, "#7c94c8", 0.3)}
		<path d="M-10,1010 Q60,1250 130,1600 H590 Q660,1250 730,1010 z" fill="url(#rock)"/>
		${altar(318, "#2c3a62", "#121830", "#9cc4ff")}${mist(1210, 44, "#44568c", 0.22)}
		<rect width="720" height="1600" fill="url(#edges)"/><rect width="720" height="1600" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.25, height: 1600, body };
}

// ---- the mall's windows: short phones see the band from 110 to 310 alone

function view(sky: string[], scene: string): Painting {
	// Spreads the colours evenly over the first 70% of the sky, where the ground takes over: three
	// colours stand at 0, 0.35 and 0.7. At least two are needed, as one would divide by zero.
	const body = `<defs>${DEFS}${gradient(
		"sky",
		sky.map((color, i) => [(i / (sky.length - 1)) * 0.7, color] as const),
	)}</defs>
		<rect width="720" height="420" fill="url(#sky)"/>${scene}
		<rect width="720" height="420" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.5, height: 420, body };
}

/**
 * The surface waves between 273 and 279, so anything with its foot at 280 or lower stands in the
 * ground without a gap. The gradient has a fixed id, so use this once in a painting.
 */
const ground = (top: string, bottom: string): string =>
	`<defs>${gradient("ground", [
		[0, top],
		[1, bottom],
	])}</defs>${land((x) => 276 + Math.sin(x / 90) * 3, 420, "url(#ground)")}`;

/** A wayside inn under peach trees. */
function inn(): Painting {
	const timber = { roof: "#33443c", trim: "#8fa078", wall: "#5a4028", post: "#3a2414", light: "#ffd080" };
	// Adding two random numbers crowds the petals towards the middle of the crown and thins them
	// at its edge, up to 68 to the side and 44 up or down. The trunk grows from 284 to the height
	// of the crown.
	const blossom = (x: number, y: number): string =>
		`<path d="M${x},284 q-12,-50 4,${y - 284} m-6,50 l-30,-40 m30,30 l34,-36" stroke="#34200f" stroke-width="7" fill="none" stroke-linecap="round"/>
		${many(110, (i) => `<circle cx="${fixed(x + random(-34, 34) + random(-34, 34))}" cy="${fixed(y + random(-24, 24) + random(-20, 20))}" r="${fixed(random(3, 8))}" fill="${["#e88c9c", "#f6b8c0", "#c86a80"][i % 3]}" opacity="0.85"/>`)}`;
	// The path is laid before the inn so that its upper end disappears behind the door's foot. The
	// blossom comes last, in front of everything.
	return view(
		["#2f5a68", "#6a9c90", "#e8d49a"],
		`<circle cx="380" cy="190" r="200" fill="url(#sun)"/>
		${land(peaks(280, [90, 60, 170], [230, 44, 120], [330, 40, 150], [690, 60, 200]), 290, "#4f8078")}${mist(262, 18, "#f0e4b8", 0.5)}
		${ground("#6a7440", "#232a16")}<path d="M470,278 Q440,340 250,420 H560 Q560,330 520,278 z" fill="#a88a54" opacity="0.6"/>
		${storey(500, 280, 210, 84, 3, timber)}${roof(500, 198, 300, 62, timber)}${lantern(384, 220, 9)}${lantern(616, 220, 9)}
		${flag(338, 286, 170, "#27566a", "beer-stein")}${blossom(676, 160)}`,
	);
}

/** The palace at dusk. */
function court(): Painting {
	const timber = { roof: "#3a2040", trim: "#ffcf6a", wall: "#4a1620", post: "#9c2820", light: "#ffc060" };
	// Twelve wedges, 30 degrees apart, turn about a point behind the palace. They are painted
	// before the mountains and the ground, which hide the ones pointing down.
	const rays = many(
		12,
		(i) => `<path transform="rotate(${i * 30} 500 200)" d="M500,200 l-46,-520 h92 z" fill="#ffd890" opacity="0.09"/>`,
	);
	return view(
		["#2a1650", "#7c3070", "#f09a4c"],
		`${stars(40, 130)}${rays}<circle cx="500" cy="190" r="260" fill="url(#sun)"/>
		${land(peaks(280, [60, 60, 150], [220, 50, 110], [700, 50, 170]), 290, "#5a2858")}${mist(250, 18, "#ffc080", 0.4)}
		${ground("#6a3a3c", "#20101c")}<path d="M474,278 L400,420 H600 L526,278 z" fill="#b02a20" opacity="0.85"/>
		${palace(500, 280, 226, timber)}${lantern(366, 220, 8)}${lantern(634, 220, 8)}
		${flag(322, 290, 170, "#a82018", "sea-dragon")}${flag(680, 290, 170, "#a82018", "sea-dragon")}`,
	);
}

/** Tents under the stars, with the flags of the four camps. */
function camp(): Painting {
	// Everything is a share of the width, so a tent 156 wide has its peak about 103 above its foot
	// at 282. The lit opening and its glow are painted over the cloth.
	const tent = (x: number, width: number): string =>
		`<path d="M${x - width / 2},282 l${width * 0.06},${-width * 0.3} Q${x - width * 0.1},${282 - width * 0.42} ${x},${282 - width * 0.66} Q${x + width * 0.1},${282 - width * 0.42} ${x + width * 0.44},${282 - width * 0.3} l${width * 0.06},${width * 0.3} z" fill="#3a4468" stroke="#7c8cb8" stroke-width="1.5"/>
		<path d="M${x - width * 0.11},282 L${x},${282 - width * 0.3} L${x + width * 0.11},282 z" fill="#ffb858"/><circle cx="${x}" cy="276" r="${width * 0.4}" fill="url(#fire)" opacity="0.6"/>`;
	// Cloths and places are paired by index. A fifth colour needs a fifth place too, or its flag
	// would stand at x 0.
	const flags = ["#2c5c9c", "#2f7a40", "#a82820", "#6a3c94"].map((cloth, i) =>
		flag([340, 420, 580, 668][i] ?? 0, 284, 150, cloth, "polar-star"),
	);
	// The flags go behind the tents, and the largest tent comes last to stand in front of its
	// neighbours.
	return view(
		["#060a20", "#16285c", "#3c6098"],
		`${stars(200, 250)}${constellation([380, 96], [424, 76], [462, 88], [498, 110], [506, 146], [560, 146], [566, 104], [498, 110])}
		${land(peaks(280, [80, 70, 150], [260, 50, 100], [700, 60, 160]), 290, "#16244c")}${mist(262, 16, "#88a4d8", 0.3)}
		${ground("#28345a", "#0a0e1e")}${flags.join("")}${tent(380, 90)}${tent(626, 96)}${tent(500, 156)}`,
	);
}

/** Lies over the left of a window, behind its words. */
function shade(): Painting {
	const stop = (at: number, opacity: number): string =>
		`<stop offset="${at}" stop-color="#120806" stop-opacity="${opacity}"/>`;
	// The darkness changes from left to right alone, so a strip 8 high holds all there is and can
	// be stretched to any height without loss.
	const body = `<linearGradient id="shade">${stop(0, 0.86)}${stop(0.6, 0.64)}${stop(1, 0)}</linearGradient><rect width="256" height="8" fill="url(#shade)"/>`;
	return { sharpness: 1, width: 256, height: 8, body };
}

// ---- lights: white, for figures to colour

const light = (body: string, width = 512): Painting => ({ sharpness: 1, width, height: 512, body });

/**
 * Broad and narrow rays take turns, 20 degrees apart. The gradient is measured in the picture's
 * own units, so each ray fades from the common centre at 256,256; measured by each ray's own box,
 * it would start in the ray's middle.
 */
const rays = (): Painting =>
	light(`<defs><radialGradient id="fade" gradientUnits="userSpaceOnUse" cx="256" cy="256" r="256"><stop offset="0" stop-color="#fff"/><stop offset="0.4" stop-color="#fff" stop-opacity="0.5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
		<filter id="blur"><feGaussianBlur stdDeviation="1.6"/></filter></defs>
		<g filter="url(#blur)">${many(18, (i) => `<path transform="rotate(${i * 20} 256 256)" d="M256,256 l${i % 2 ? "-9,-256 h18" : "-24,-256 h48"} z" fill="url(#fade)"/>`)}</g>`);

/**
 * A blurred copy under the sharp one makes the lines glow. The scale of 0.96 brings the outer ring
 * to about 241, which leaves some 15 units for the blur before the picture's edge.
 */
const circle = (): Painting =>
	light(`<defs><filter id="blur"><feGaussianBlur stdDeviation="5"/></filter></defs>
		<g transform="translate(256 256) scale(0.96)"><g filter="url(#blur)">${trigrams("#fff")}</g>${trigrams("#fff")}</g>`);

/**
 * One gradient fades the light towards both sides and the mask fades it towards both ends; their
 * opacities multiply, so no edge stays hard.
 */
const beam = (): Painting =>
	light(
		`<defs><linearGradient id="across"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset="0.3" stop-color="#fff" stop-opacity="0.45"/><stop offset="0.5" stop-color="#fff"/><stop offset="0.7" stop-color="#fff" stop-opacity="0.45"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
		${gradient("along", [
			[0, "#fff", 0],
			[0.7, "#fff"],
			[0.95, "#fff"],
			[1, "#fff", 0],
		])}<mask id="ends"><rect width="128" height="512" fill="url(#along)"/></mask></defs>
		<rect width="128" height="512" fill="url(#across)" mask="url(#ends)"/>`,
		128,
	);

/** The tally that calls a hero. */
function tally(): Painting {
	// The lacquer is a smaller copy of the gold outline, and what remains uncovered of the gold
	// forms the rim.
	const body = `<defs>${gradient("gold", [
		[0, "#fff0b8"],
		[0.5, "#e0a038"],
		[1, "#9c5c14"],
	])}${gradient("lacquer", [
		[0, "#b82c20"],
		[1, "#5c100c"],
	])}</defs>
		<path d="M70,4 L132,44 L122,216 H18 L8,44 z" fill="url(#gold)"/><path d="M70,17 L121,50 L112,206 H28 L19,50 z" fill="url(#lacquer)"/>
		<circle cx="70" cy="46" r="8" fill="url(#gold)"/>${icon("sea-dragon", 70, 156, 84, "#ffe2a0")}<path d="M42,174 h56 M50,188 h40" stroke="#ffd27a" stroke-width="4"/>`;
	return { sharpness: 2, width: 140, height: 220, body };
}

// The keys become the names of the pictures. No folder is given for this set, so paintAll uses its
// default.
await paintAll({
	zhaomu_dadian: hall,
	zhaomu_xingtai: terrace,
	zhaomu_jiuguan: inn,
	zhaomu_gongdian: court,
	zhaomu_junying: camp,
	zhaomu_yinying: shade,
});
// Starts after the backdrops are done and names its own folder, keeping the white lights apart
// from them.
await paintAll({ rays, circle, beam, tally }, "res/armature/zhaomu");
