/** The digging ground: a pit before an old tomb, by moonlight. The chests and the spade belong to its figure. */
import { fixed, gradient, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	band,
	boulder,
	box,
	brazier,
	cart,
	glow,
	many,
	mountain,
	oval,
	pine,
	roof,
	scatter,
	shape,
	TILES,
	tent,
} from "./scenery";

const HEIGHT = 1500;
/** The middle of the pit. */
const PIT = 900;

function tomb(): string {
	// As high as the wall behind, 92, so the roof rests on both.
	const pillar = (x: number): string => `${box(x - 9, -92, 18, 92, "#7c8088")}${box(x - 13, -10, 26, 10, "#666a74")}`;
	// The origin is the middle of the tomb's foot. The steps go down from it and widen by 12 on
	// either side, 120, 144, then 168, so they stay centred.
	return `${shape("M-190,0 Q-150,-150 0,-160 Q150,-150 190,0 z", "#2f4640")}${box(-62, -92, 124, 92, "#565a66")}
		${shape("M-32,0 V-44 a32,32 0 0 1 64,0 V0 z", "#14121c")}${glow(0, -20, 46, "#58e0c0", 0.4)}
		${[-70, 70].map(pillar).join("")}${roof(-88, 108, 32, TILES.slate)}${box(-22, -96, 44, 16, "#8a6428")}
		${many(3, (i) => box(-60 - i * 12, i * 8, 120 + i * 24, 8, i % 2 ? "#666a74" : "#7c8088"))}`;
}

function pit(): string {
	// The heaps of earth go once round the pit. Their middles stay at least 196 across and 62 down
	// from its centre, outside the hole's 186 by 56, so they hide the rim and leave the hole open.
	const clods = many(46, (i) => {
		const turn = (i / 46) * Math.PI * 2;
		const [x, y] = [Math.cos(turn) * random(196, 250), Math.sin(turn) * random(62, 84)];
		return oval(x, y, random(7, 20), random(5, 10), i % 3 ? "#8a5c34" : "#b07c46", `stroke="#3a2212"`);
	});
	// The bottom is set 12 lower than the hole's edge. About 25 of the far wall shows above it and
	// only 1 of the near wall below, which makes the pit look deep from the front.
	return `${oval(0, 12, 262, 90, "#1a1008", `opacity="0.35"`)}${oval(0, 0, 240, 80, "#96663a", `stroke="#3a2212" stroke-width="2"`)}
		${oval(0, -2, 186, 56, "#4a2c18")}${oval(0, 10, 168, 43, "#2a170c")}${clods}`;
}

function ground(): Painting {
	// The sky, the wood, the tomb and the camp hang from this line, which itself follows PIT, so
	// moving the pit moves the whole scene.
	const horizon = PIT - 250;
	const stars = many(110, () =>
		oval(random(0, WIDTH), random(0, horizon - 130), 1.3, 1.3, "#fff8e0", `opacity="${fixed(random(0.3, 1))}"`),
	);
	// The first mountain stands at the left edge and the last at the right, with the rest spread
	// evenly. The count must be at least 2, as 1 would divide by zero.
	const range = (count: number, foot: number, scale: number, rock: string): string =>
		many(count, (i) => at((i * WIDTH) / (count - 1), foot, scale * random(0.8, 1.25), mountain(rock)));
	// Pines closer than 215 to the middle are left out to clear a place for the tomb, so fewer
	// than 46 may stand.
	const wood = scatter(46, WIDTH, horizon, horizon + 70, ([x, y]) =>
		Math.abs(x - 360) < 215 ? "" : at(x, y, random(1.3, 2.3), pine("#1f3c3a")),
	);
	const stones = scatter(70, WIDTH, horizon + 110, HEIGHT, ([x, y]) =>
		oval(x, y, random(3, 10), random(2, 4), "#24160e", `opacity="0.35"`),
	);
	const fires = [70, 650].map((x) => `${glow(x, PIT - 70, 190, "#ffa040", 0.4)}${at(x, PIT - 50, 1.7, brazier())}`);
	// From far to near: the sky reaches 4 below the horizon, so the ground overlaps it. The tomb
	// comes after the wood and covers the trees it meets; the warm light lies on the ground before
	// the fires and the pit, and the two boulders close the front.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, horizon + 4, "#0c1028", "#161e44", "#2c3a68", "#6a6488")}${stars}
		${glow(572, horizon - 250, 190, "#dfe8ff", 0.5)}${oval(572, horizon - 250, 44, 44, "#fff8dc")}${oval(560, horizon - 258, 9, 7, "#e8dcb8")}${oval(586, horizon - 234, 6, 5, "#e8dcb8")}
		${range(5, horizon, 2.3, "#39446c")}${mist(horizon - 20, 18, "#8a90b8", 0.45)}${range(8, horizon + 6, 1.2, "#283654")}
		${band(horizon, WIDTH, HEIGHT - horizon, "#34443c", "#6b4c30", "#46301e", "#24160e", "#150d09")}${stones}${wood}
		${at(360, horizon + 62, 1.25, tomb())}${mist(horizon + 84, 12, "#9aa8c0", 0.22)}
		${at(132, horizon + 130, 1.5, tent("#b8a488"))}${at(574, horizon + 138, 1.4, cart(shape("M-30,-28 Q0,-66 30,-28 z", "#7c5230")))}
		${glow(360, PIT - 20, 380, "#ffc070", 0.35, 0.5)}${fires.join("")}${at(360, PIT, 1, pit())}
		${at(36, PIT + 110, 2.2, boulder("#6e6a68"))}${at(690, PIT + 96, 1.8, boulder("#6e6a68"))}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

// ---- chests

interface Metal {
	light: string;
	dark: string;
	/**
	 * The upper and the lower colour of the planks; the lower one also lines the open lid.
	 */
	wood: readonly [string, string];
	jewel: string;
}
/**
 * The keys are the file names of the closed chests; the open ones add an ending to them.
 */
const METALS: Record<string, Metal> = {
	tong: { light: "#f0a868", dark: "#96502a", wood: ["#7a4c2a", "#4a2a16"], jewel: "#58b890" },
	yin: { light: "#ffffff", dark: "#8c9cb4", wood: ["#3c6496", "#1c3458"], jewel: "#58c0ff" },
	jin: { light: "#fff2a8", dark: "#d08c1c", wood: ["#cf4334", "#7a1812"], jewel: "#3fd08c" },
};
const LINE = `stroke="#24120a" stroke-width="3" stroke-linejoin="round"`;

/** 300 wide and high, its foot at 290. */
function chest({ light, dark, wood, jewel }: Metal, isOpen: boolean): Painting {
	// The fill refers to a gradient by its id, so the body has to define it, as it does at its
	// start.
	const metal = (d: string): string => `<path d="${d}" fill="url(#metal)" ${LINE}/>`;
	const plank = (d: string): string => `<path d="${d}" fill="url(#wood)" ${LINE}/>`;
	// The two studs sit in the middle of the front straps: 62 to 88 gives 75, and 212 to 238 gives
	// 225.
	const studs = (y: number): string => [75, 225].map((x) => oval(x, y, 4, 4, light, `stroke="#24120a"`)).join("");
	const closedLid = `${plank("M24,184 V156 Q24,96 78,96 H222 Q276,96 276,156 V184 z")}
		<path d="M40,128 H260 M27,152 H273" stroke="#24120a" opacity="0.35" stroke-width="2"/>
		<path d="M96,110 H204" stroke="#fff" opacity="0.25" stroke-width="7" stroke-linecap="round"/>
		${metal("M62,184 V150 Q62,104 80,95 H102 Q88,110 88,150 V184 z")}${metal("M238,184 V150 Q238,104 220,95 H198 Q212,110 212,150 V184 z")}
		${metal("M20,170 H280 V188 H20 z")}${studs(146)}`;
	// The heap is highest in the middle: a coin at 150 starts from 158, one at 52 from about 174.
	// Each further coin is half a unit lower, so later ones lie in front, and the chest's front
	// then covers the lowest.
	const coins = many(44, (i) => {
		const x = random(52, 248);
		return oval(
			x,
			158 + Math.abs(x - 150) * 0.16 + i * 0.5,
			12,
			7,
			i % 3 ? "#ffd75a" : "#fff2b0",
			`stroke="#a8680c" stroke-width="1.5"`,
		);
	});
	const openLid = `${metal("M42,160 L22,58 Q24,30 62,28 H238 Q276,30 278,58 L258,160 z")}
		<path d="M56,158 L40,62 Q42,46 66,45 H234 Q258,46 260,62 L244,158 z" fill="${wood[1]}" ${LINE}/>
		${metal("M42,156 H258 L278,186 H22 z")}${glow(150, 140, 135, "#fff0a8", 1, 0.85)}${coins}
		${shape("M112,164 l10,-16 14,2 6,16 -16,10 z", jewel)}${shape("M178,168 l8,-13 12,2 4,13 -12,8 z", "#f0584a")}`;
	const lock = `${metal("M124,176 H176 V214 Q176,234 150,244 Q124,234 124,214 z")}${oval(150, 204, 13, 15, jewel, LINE)}${oval(146, 198, 4, 5, "#fff", `opacity="0.8"`)}`;
	// The open lid goes before the box, whose front hides its lower edge and the coins; the closed
	// lid goes after, so that its rim covers the top of the box. The lock is last in both cases,
	// as it hangs over the seam.
	const body = `${gradient("metal", [
		[0, light],
		[1, dark],
	])}${gradient("wood", [
		[0, wood[0]],
		[1, wood[1]],
	])}
		${isOpen ? openLid : ""}${plank("M26,184 H274 L268,282 H32 z")}
		<path d="M29,222 H271 M31,250 H269" stroke="#24120a" opacity="0.35" stroke-width="2"/>
		${metal("M62,186 H88 V282 H62 z")}${metal("M212,186 H238 V282 H212 z")}${studs(220)}${studs(248)}
		${metal("M26,268 H274 V290 H236 L230,284 H70 L64,290 H26 z")}${metal("M22,184 H278 V200 H22 z")}
		${isOpen ? "" : closedLid}${lock}`;
	return { sharpness: 2, width: 300, height: 300, body };
}

/** Its tip is the middle of its lower edge. */
function spade(): Painting {
	const body = `${gradient("steel", [
		[0, "#e8eef4"],
		[1, "#7c8898"],
	])}
		<path d="M52,24 H68 V176 H52 z M28,6 H92 V26 H28 z" fill="#b07c46" ${LINE}/><path d="M50,60 H70 V96 H50 z" fill="#b23a28" ${LINE}/>
		<path d="M16,172 H104 V220 Q100,256 60,276 Q20,256 16,220 z" fill="url(#steel)" ${LINE}/>
		<path d="M49,154 H71 V196 L60,222 L49,196 z" fill="#8c98a8" ${LINE}/>`;
	return { sharpness: 2, width: 120, height: 280, body };
}

await paintAll({ shenmibaozang: ground });
// Flattening goes one level deep, so the pairs of name and painter stay whole: three metals give
// six chests, and the spade makes seven pictures.
await paintAll(
	Object.fromEntries([
		["chan", spade],
		...Object.entries(METALS).flatMap(([name, metal]) => [
			[name, () => chest(metal, false)],
			[`${name}_kai`, () => chest(metal, true)],
		]),
	]),
	"res/armature/baozang",
);
