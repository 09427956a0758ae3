/** The soul gathering: a mountain temple under the moon, and its altar. */
import { fixed, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { GOLD, LIT, range } from "./festive";
import { at, band, brazier, flag, glow, hall, many, oval, pine, shape, TILES } from "./scenery";

/**
 * Shared by the wisps, the glow behind the temple and the glow on the altar, so that they look
 * like one light.
 */
const SPIRIT = "#8fe0ff";

const stars = (count: number, height: number): string =>
	many(count, () => {
		// One draw serves both radii, which keeps the star round.
		const size = random(0.7, 1.9);
		return oval(random(0, WIDTH), random(0, height), size, size, "#fff", `opacity="${fixed(random(0.3, 1))}"`);
	});

/**
 * Drawn around the origin, from 8 below it to 22 above, so that `at` can place and scale it.
 */
const wisp = (): string =>
	`${glow(0, 0, 26, SPIRIT, 0.6)}<path d="M0,8 C-10,8 -9,-4 -3,-9 Q2,-14 0,-22 Q12,-10 8,1 Q6,8 0,8 z" fill="#e4faff" opacity="0.9"/>`;

function temple(): Painting {
	// A step of 60 with at most 14 of scatter spreads the wisps over the whole width without two
	// swapping places.
	const wisps = many(12, (i) => at(30 + i * 60 + random(-14, 14), random(130, 240), random(0.4, 0.9), wisp()));
	// Odd trees go right (520 to 720), even ones left (0 to 200), leaving the middle open for the
	// halls. The foot sinks by 3 per tree, so later, nearer trees cover the earlier ones.
	const wood = many(12, (i) => at((i % 2 ? 520 : 0) + random(0, 200), 268 + i * 3, random(1.1, 1.7), pine("#1c2c54")));
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 300, "#0a0c2a", "#241c5a", "#5a3a8c")}${stars(90, 200)}
		${glow(622, 128, 110, "#fff4d0", 0.55)}${oval(622, 128, 34, 34, "#fff4d8")}${range(7, 262, 1.1, "#3a3478")}${mist(250, 12, "#b8a8f0", 0.4)}
		${band(256, WIDTH, 44, "#2a2460", "#100e30")}${glow(360, 220, 190, SPIRIT, 0.5)}
		${[250, 470].map((x) => at(x, 266, 0.85, hall(1, TILES.slate, LIT))).join("")}${at(360, 268, 1.1, hall(2, TILES.slate, LIT))}${wood}${wisps}`;
	return { sharpness: 1.5, height: 300, body };
}

/** Its foot is the lower edge of the page's stage; tall phones see more of its sky. */
function altar(): Painting {
	const height = 840;
	const terrace = (y: number, rx: number, top: string): string => {
		// The same flattening as the seal's `scale(1 0.24)`; the seal lies flat on the terrace
		// just as long as both agree.
		const ry = rx * 0.24;
		// The dark ellipse 18 lower shows below the upper one as the terrace's edge.
		return `${oval(360, y + 18, rx, ry, "#191640", `stroke="#0a0820" stroke-width="2"`)}${oval(360, y, rx, ry, top, `stroke="#8f8ad0" stroke-width="2"`)}`;
	};
	const trigrams = many(8, (i) => {
		const lines = many(3, (n) => {
			const y = -196 - n * 11;
			// Bit `n` of `i` chooses a whole line or a broken one, which gives eight different
			// signs. For 5, binary 101, the inner and outer lines are whole and the middle one is
			// broken.
			return (i >> n) & 1 ? `M-30,${y} H30` : `M-30,${y} H-6 M6,${y} H30`;
		});
		// The turn goes round the seal's centre, and the extra 22.5 degrees keep any sign from
		// standing straight up.
		return `<path transform="rotate(${i * 45 + 22.5})" d="${lines}" stroke="${GOLD}" stroke-width="6"/>`;
	});
	// The group squashes the signs after they are turned, so the ring lies in perspective. The
	// lines at radius 196 to 218 fit between the circles of 180 and 236.
	const seal = `<g transform="translate(360 742) scale(1 0.24)" fill="none" opacity="0.75"><circle r="236" stroke="${GOLD}" stroke-width="4"/><circle r="180" stroke="${GOLD}" stroke-width="3"/>${trigrams}</g>`;
	const pillar = `${shape("M-62,0 L-50,-16 H-30 L-22,-62 H22 L30,-16 H50 L62,0 Q0,16 -62,0 z", "#4a4690")}<path d="M6,-62 H22 L30,-16 H50 L62,0 Q36,7 10,8 z" fill="#0a0820" opacity="0.3"/>
		${shape("M-50,-84 Q-44,-58 0,-56 Q44,-58 50,-84 z", "#c9973a")}${oval(0, -84, 50, 10, "#f0cf78", `stroke="#5a3a10" stroke-width="2"`)}`;
	const sides = [34, 686].map((x) => `${at(x, 690, 2.3, flag("#6a48b8"))}`).join("");
	const fires = [196, 524].map((x) => `${at(x, 712, 0.9, brazier())}${at(x, 664, 1, wisp())}`).join("");
	// The wide terrace precedes the narrow one, and the pillar comes last because it stands in
	// front of the seal.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 700, "#06081e", "#10123c", "#2c2068", "#6a449c")}${stars(220, 600)}
		${range(6, 690, 1.9, "#2a2664")}${mist(670, 20, "#b8a8f0", 0.4)}${range(9, 720, 1, "#1a1848")}${band(700, WIDTH, 140, "#1e1a4c", "#0a0820")}${sides}
		${terrace(772, 400, "#2c2868")}${terrace(744, 280, "#3c3880")}${glow(360, 742, 250, SPIRIT, 0.35, 0.26)}${seal}${fires}${at(360, 748, 1, pillar)}`;
	return { sharpness: 1.5, height, body };
}

await paintAll({ juhun_miao: temple, juhun_jitan: altar });
