/** The field on which four roads meet, and the camp at the end of each. */
import { bird, GRAIN, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	band,
	boulder,
	brazier,
	distanceTo,
	drum,
	fence,
	flag,
	glow,
	island,
	many,
	mountain,
	oval,
	pine,
	road,
	type Spot,
	scatter,
	tent,
	tree,
} from "./scenery";

const HEIGHT = 1400;
const HORIZON = 560;
const CROSSING: Spot = [360, 940];

function field(): Painting {
	// The ends lie 20 outside the left and right edges, so the roads leave the picture and no
	// blunt end shows.
	const ends: Spot[] = [
		[-20, 660],
		[740, 660],
		[-20, 1260],
		[740, 1260],
	];
	// The middle point is 16 lower than the halfway point, which bends the road a little. The road
	// to -20, 660 passes through 170, 816.
	const ways = ends.map((end): Spot[] => [
		CROSSING,
		[(end[0] + CROSSING[0]) / 2, (end[1] + CROSSING[1]) / 2 + 16],
		end,
	]);
	const wild = ([x, y]: Spot): string => {
		// An empty string leaves the spot bare. That happens close to a road, measured from 12
		// above the foot, and for about 85% of the spots between x 60 and 660 below y 680, which
		// keeps the middle of the field open.
		if (distanceTo(ways, [x, y - 12]) < 44 || (y > 680 && Math.abs(x - 360) < 300 && random() < 0.85)) return "";
		// Size grows with y from about 0.53 at the top of the scattered area, y 584, to 1.46 at
		// its end, y 1420.
		const near = 0.5 + (y - HORIZON) / 900;
		return at(
			x,
			y,
			near * random(0.8, 1.1),
			[boulder(), pine("#4a6a3c"), tree("#a89a3c"), tree("#c07a34")][Math.floor(random(0, 4))] ?? "",
		);
	};
	// The soft patches of light and dark go on the grass before the roads, so they tint only the
	// ground. The oval covers the place where the four roads start.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON + 10, "#2b3050", "#4c5478", "#b07068", "#f8cf86")}${glow(360, 520, 320, "#fff0b8", 0.85)}
		${bird(150, 450, 11)}${bird(186, 432, 8)}${bird(590, 440, 9)}
		${many(7, (i) => at(i * 120, HORIZON, random(0.8, 1.5), mountain("#94707c")))}${mist(HORIZON - 8, 16, "#f8cf96", 0.6)}
		${band(HORIZON - 4, WIDTH, HEIGHT - HORIZON + 4, "#d0b874", "#a8a458", "#84903f", "#5c6c34")}
		${many(26, () => glow(random(0, WIDTH), random(640, HEIGHT), random(70, 160), random() < 0.5 ? "#f0dc90" : "#4a5a2c", 0.35, 0.4))}
		${ways.map((way) => road(way, 26)).join("")}${oval(...CROSSING, 56, 24, "#e0c890")}${scatter(260, WIDTH, HORIZON + 24, HEIGHT + 20, wild)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

/** Its middle stays free for its lord. */
const camp = (cloth: string, canvas: string) => (): Painting => ({
	sharpness: 2,
	width: 240,
	height: 180,
	body: `${island("#c8b078")}${at(120, 104, 1, fence(78))}${[50, 176].map((x) => at(x, 96, 1.25, flag(cloth))).join("")}
		${at(120, 114, 1.7, tent(canvas))}${[48, 192].map((x) => at(x, 128, 1.05, tent(canvas))).join("")}${at(54, 152, 0.5, drum())}${at(186, 152, 0.55, brazier())}`,
});

await paintAll({ zhengzhansifang: field });
// camp() returns the function that paints, so the calls here only choose colours: the first for
// flags, the second for tents.
await paintAll(
	{
		1: camp("#3f78b8", "#b8d0e8"),
		2: camp("#3f9a5a", "#c8e0b8"),
		3: camp("#c8362a", "#f0c8b0"),
		4: camp("#8a50b0", "#d8c4e4"),
	},
	"res/img/zhengzhan",
	"png",
);
