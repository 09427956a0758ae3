/** The yard of the furnace, after dusk. Furnace, plinths and light are pictures of their own: each page sets its own. */
import { gradient, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, box, glow, hall, many, mountain, oval, pine, roof, shape, TILES, wall } from "./scenery";

const EDGE = `stroke="#2e1a10" stroke-width="2"`;
const BRONZE = { dark: "#5c4424", middle: "#8a6a34", light: "#c9a256" };

function yard(): Painting {
	// Sky, walls, halls and lanterns are placed from the first number, the round platform and its
	// rings from the second. The moon and the stars keep heights of their own.
	const [horizon, middle] = [790, 990];
	const stars = many(90, () =>
		oval(random(0, WIDTH), random(0, 620), 1.3, 1.3, "#fff4d8", `opacity="${random(0.2, 0.9).toFixed(2)}"`),
	);
	// The halo is painted first, so it lies behind post and shade. The post runs from 740 to 802,
	// which puts its foot 12 below the horizon, inside the yard.
	const lantern = (x: number): string =>
		`${glow(x, horizon - 62, 64, "#ffb050", 0.6)}${box(x - 2, horizon - 50, 4, 62, "#3a2014")}${oval(x, horizon - 62, 13, 17, "#e8562c", EDGE)}${oval(x, horizon - 62, 6, 15, "#ffc070")}`;
	// Perspective in two sets of lines. Those that run away from the viewer are 64 apart at the
	// horizon and 260 apart at 1600, with the seventh upright at 360. The cross lines widen by a
	// power: the first lies at 804, the second near 839, the ninth near 1521, still inside the
	// picture.
	const flagstones =
		many(13, (i) => `M${360 + (i - 6) * 64},${horizon} L${360 + (i - 6) * 260},1600`) +
		many(9, (i) => `M0,${horizon + 14 * (i + 1) ** 1.8} H${WIDTH}`);
	// Half as high as wide, the same tilt as the platform, so that rings of different radius look
	// as if they lie flat on it.
	const ring = (radius: number, width: number, more = ""): string =>
		oval(360, middle, radius, radius * 0.5, "none", `stroke="#d9a860" stroke-width="${width}" opacity="0.4" ${more}`);
	// Painted from back to front. The "dusk" veil comes after mountains, pines and halls, and
	// darkens them towards the ground; lanterns come last and keep their full brightness. The
	// darker oval under the platform sits 12 lower and shows as its edge.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, horizon, "#0e1028", "#1c1c40", "#3a2848", "#a4523c")}${stars}
		${glow(470, 535, 130, "#ffe8c0", 0.35)}${oval(470, 535, 28, 28, "#fbeccb")}
		${many(7, (i) => at(i * 120, horizon - 40, random(1.5, 2.4), mountain("#43304a")))}${mist(horizon - 70, 18, "#b0705c", 0.4)}
		${[10, 215, 505, 710].map((x) => at(x, horizon - 30, random(2.2, 3), pine("#22382f"))).join("")}
		${at(360, horizon, 1, wall(380, 52, "#6c5648"))}${[110, 610].map((x) => at(x, horizon, 1.7, hall(2, TILES.slate, "#f0a848"))).join("")}
		<rect y="${horizon - 260}" width="${WIDTH}" height="260" fill="url(#dusk)"/>${gradient("dusk", [
			[0, "#1a1028", 0],
			[1, "#1a1028", 0.45],
		])}
		${band(horizon, WIDTH, 1600 - horizon, "#5a4034", "#3e2a22", "#24160f", "#150d09")}<path d="${flagstones}" stroke="#150d09" stroke-width="2" opacity="0.4"/>
		${oval(360, middle + 12, 352, 180, "#24160f")}${oval(360, middle, 352, 176, "#54402f", EDGE)}${glow(360, middle, 340, "#e08a40", 0.35, 0.5)}
		${ring(330, 3)}${ring(300, 14, `stroke-dasharray="34 8 14 8 14 44"`)}${ring(270, 2)}${ring(130, 3)}
		${[24, 240, 480, 696].map(lantern).join("")}`;
	return { sharpness: 1.5, height: 1600, body };
}

/** A bronze crucible on three legs, under a roof of its own. */
function furnace(): Painting {
	// The sign of `out` turns the foot outwards: `leg(58, -18)` starts at 47 and has its foot
	// between 38 and 60. The tops end at 170, behind the belly that is painted later and reaches
	// down to 196.
	const leg = (x: number, out: number): string =>
		shape(`M${x - 11},170 q${out},22 ${out * 0.5},44 h22 q${-out * 0.2},-24 2,-44 z`, BRONZE.dark);
	// `way` is -1 for the left and 1 for the right, mirrored about 110. The root at 40 or 180 lies
	// just inside the belly, which covers it.
	const handle = (way: number): string =>
		`<path d="M${110 + way * 70},128 q${way * 34},-4 ${way * 28},-44 l${way * 7},-8" fill="none" stroke="${BRONZE.light}" stroke-width="9" stroke-linecap="round"/>`;
	// The third leg follows the belly, so it stands in front. The roof comes near the end because
	// its eaves at 50 must cover the top of the box below, which begins at 46.
	const body = `${oval(110, 212, 92, 16, "#150d09", `opacity="0.45"`)}${leg(58, -18)}${leg(160, 18)}${handle(-1)}${handle(1)}
		${shape("M52,84 H168 Q196,120 180,160 Q160,196 110,196 Q60,196 40,160 Q24,120 52,84 z", BRONZE.middle)}
		<path d="M168,84 Q196,120 180,160 Q160,196 110,196 Q176,168 150,84 z" fill="#1a0c18" opacity="0.28"/>
		<path d="M56,98 Q40,124 48,150" fill="none" stroke="#f0d490" stroke-width="5" stroke-linecap="round" opacity="0.6"/>
		${shape("M100,192 h22 l-2,30 h-18 z", BRONZE.middle)}
		${shape("M78,164 V134 a32,32 0 0 1 64,0 V164 z", BRONZE.light)}${shape("M85,159 V135 a25,25 0 0 1 50,0 V159 z", "#c8401c")}${glow(110, 150, 30, "#ffe090", 1)}
		${box(44, 72, 132, 15, BRONZE.light)}${many(8, (i) => oval(54 + i * 16, 79.5, 3, 3, BRONZE.dark))}
		${box(72, 46, 76, 26, BRONZE.middle)}${many(4, (i) => box(79 + i * 17, 53, 11, 14, "#ffb040"))}
		${at(110, 0, 1, roof(50, 68, 28, TILES.jade))}${oval(110, 12, 8, 8, TILES.gold, EDGE)}`;
	return { sharpness: 2, width: 220, height: 230, body };
}

function plinth(): Painting {
	// The side ends in an arc with the same radii, 70 and 22, as the top oval 20 above it, so the
	// two meet without a gap.
	const body = `${oval(82, 60, 77, 22, "#150d09", `opacity="0.45"`)}${shape("M10,30 V50 a70,22 0 0 0 140,0 V30 z", "#3e2c24")}
		${oval(80, 30, 70, 22, "#94805f", EDGE)}${oval(80, 30, 56, 16, "#ab9672", `stroke="#e8cf98" stroke-width="2"`)}`;
	return { sharpness: 2, width: 160, height: 84, body };
}

/** Light that falls on a ring, and fades upwards. */
function beam(width: number, height: number, top: number, color: string): Painting {
	// Both follow from the width, so the ring at the foot fits: it reaches 0.126 of the width
	// below `foot`, where 0.18 is left. With a width of 420 and a height of 900, `foot` is 824.4
	// and the ring ends near 877.
	const [half, foot] = [width * 0.42, height - width * 0.18];
	// `top` is the upper width as a share of the lower: 0.3 gives a cone, 1 gives straight sides.
	// The ids "beam" and "haze" are fixed, so a picture can hold one beam.
	const body = `${gradient("beam", [
		[0, color, 0],
		[1, color, 0.7],
	])}<filter id="haze"><feGaussianBlur stdDeviation="${width / 60}"/></filter>
		<path d="M${width / 2 - half * top},0 h${2 * half * top} L${width / 2 + half},${foot} a${half},${half * 0.3} 0 0 1 ${-2 * half},0 z" fill="url(#beam)" filter="url(#haze)"/>
		${oval(width / 2, foot, half, half * 0.3, "none", `stroke="${color}" stroke-width="4" opacity="0.8"`)}`;
	return { sharpness: 1, width, height, body };
}

await paintAll({ huishouzhan: yard });
// These have no backdrop and are laid over the yard, so their format must keep transparency.
await paintAll(
	{
		huishouzhan_lu: furnace,
		huishouzhan_pingtai: plinth,
		huishouzhan_guang: () => beam(420, 900, 0.3, "#fff0c0"),
		huishouzhan_xuanzhong: () => beam(220, 240, 1, "#ffd36a"),
	},
	"res/bigImage",
	"png",
);
