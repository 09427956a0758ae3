/** What the effects of a fight are made of. Most are white, so that a figure can give them any colour. */
import { fixed, gradient, type Painting, random } from "./brush";

/**
 * The area is given in the picture's units and spans -50 to 950 by -50 to 650. The default area is
 * only a tenth larger than the shape, which would cut the halo off thin ones such as the streak. A
 * part beyond these bounds would be clipped.
 */
const blur = (id: string, far: number): string =>
	`<filter id="${id}" filterUnits="userSpaceOnUse" x="-50" y="-50" width="1000" height="700"><feGaussianBlur stdDeviation="${far}"/></filter>`;

const part = (width: number, height: number, body: string, sharpness = 1.5): Painting => ({
	sharpness,
	width,
	height,
	body,
});

/** A white shape in a halo of its own. */
const glowing = (width: number, height: number, shape: string, halo = 5): Painting =>
	part(
		width,
		height,
		`<defs>${blur("halo", halo)}</defs><g fill="#fff" stroke="#fff" stroke-width="0"><g filter="url(#halo)" opacity="0.85">${shape}</g>${shape}</g>`,
	);

/**
 * Walks round the middle, which serves as both x and y, and switches between tip and notch. Ten
 * spikes give twenty points, 18 degrees apart.
 */
function star(spikes: number, reach: (spike: number) => number, inner: number, middle: number): string {
	const points = Array.from({ length: spikes * 2 }, (_, i) => {
		// An even i is a tip: i 2 asks for spike 1. Each tip asks once and in order, which matters
		// as burst answers with random numbers.
		const far = i % 2 ? inner : reach(i / 2);
		const angle = (i * Math.PI) / spikes;
		return `${fixed(middle + Math.cos(angle) * far)},${fixed(middle + Math.sin(angle) * far)}`;
	});
	return `<polygon points="${points.join(" ")}"/>`;
}

function bolt(): Painting {
	// drift is the sideways shift for each 100 units of descent. The branch from 120 to 280 with
	// drift 26 ends at 80 + 1.6 * 26 = 121.6.
	const zigzag = (x: number, from: number, to: number, drift: number, width: number): string => {
		const points = [`${x},${from}`];
		for (let y = from + 30, side = 1; y < to; y += random(26, 50), side = -side)
			points.push(`${fixed(x + side * random(6, 24) + ((y - from) * drift) / 100)},${fixed(y)}`);
		// The end lies on the drift line itself, without a swing to the side.
		points.push(`${x + ((to - from) * drift) / 100},${to}`);
		// The width given here overrides the 0 that glowing sets for its group; without it the
		// open line would be invisible.
		return `<polyline points="${points.join(" ")}" fill="none" stroke-width="${width}" stroke-linejoin="miter" stroke-linecap="round"/>`;
	};
	return glowing(160, 512, zigzag(80, 16, 496, 0, 9) + zigzag(80, 120, 280, 26, 3) + zigzag(80, 270, 410, -30, 3), 7);
}

function flame(): Painting {
	const tongue =
		"M48,156 C8,152 2,108 22,78 C24,92 30,98 36,98 C26,62 40,30 56,6 C54,40 78,52 76,86 C82,82 84,74 84,66 C98,104 92,152 48,156Z";
	// The shift keeps the point 48, 152 in place at every scale, so the inner flames share the
	// foot of the outer one. At 0.38 the tip moves from y 6 down to about 96.5.
	const inner = (scale: number, fill: string): string =>
		`<path d="${tongue}" fill="${fill}" transform="translate(${48 * (1 - scale)} ${152 * (1 - scale)}) scale(${scale})"/>`;
	const fire = gradient("fire", [
		[0, "#d8281a", 0.7],
		[0.5, "#f4561c"],
		[1, "#ff8a24"],
	]);
	return part(
		96,
		164,
		`<defs>${fire}${blur("soft", 1.4)}</defs><g filter="url(#soft)">${inner(1, "url(#fire)")}${inner(0.68, "#ffb02e")}${inner(0.38, "#fff4c0")}</g>`,
	);
}

function pillar(): Painting {
	// Clear at the top and strongest at the foot. The shape ends 18 units above the lower edge to
	// leave the blur some room.
	const fade = gradient("fade", [
		[0, "#fff", 0],
		[0.7, "#fff", 0.6],
		[1, "#fff", 0.95],
	]);
	return part(
		96,
		256,
		`<defs>${fade}${blur("soft", 7)}</defs><rect x="18" y="0" width="60" height="238" rx="26" fill="url(#fade)" filter="url(#soft)"/>`,
		1,
	);
}

/** The ribbon of a cut-in: dark at its ends, with lines of speed, between two bright edges. */
function band(): Painting {
	const ground = gradient("ground", [
		[0, "#2a2a2a"],
		[0.3, "#707070"],
		[0.55, "#b4b4b4"],
		[0.8, "#666"],
		[1, "#222"],
	]);
	// The centres stay between y 20 and 240, so no line touches the bright edges at 0 to 6 and 254
	// to 260.
	const lines = Array.from({ length: 46 }, () => {
		const shade = random() < 0.5 ? "#fff" : "#000";
		return `<ellipse cx="${fixed(random(0, 900))}" cy="${fixed(random(20, 240))}" rx="${fixed(random(80, 260))}" ry="${fixed(random(0.8, 3))}" fill="${shade}" opacity="${random(0.12, 0.4).toFixed(2)}"/>`;
	});
	const edges = [0, 254].map((y) => `<rect y="${y}" width="900" height="6" fill="#fff"/>`);
	return part(
		900,
		260,
		`<defs>${ground}</defs><rect width="900" height="260" fill="url(#ground)"/>${lines.join("")}${edges.join("")}`,
		1,
	);
}

function rays(): Painting {
	// Measured in the picture's units so that all beams fade from the one centre. Turning a beam
	// about that same point leaves the fade unchanged.
	const fade = `<radialGradient id="fade" gradientUnits="userSpaceOnUse" cx="200" cy="200" r="200"><stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>`;
	const beams = Array.from(
		{ length: 16 },
		(_, i) => `<path d="M200,200 L${i % 2 ? "188,0 H212" : "176,0 H224"}Z" transform="rotate(${i * 22.5} 200 200)"/>`,
	);
	return part(
		400,
		400,
		`<defs>${fade}${blur("soft", 1.5)}</defs><g fill="url(#fade)" filter="url(#soft)">${beams.join("")}</g>`,
		1,
	);
}

/**
 * Functions, so that the random shapes are drawn only after paintAll has set the seed for their
 * name.
 */
export const PARTS: Record<string, () => Painting> = {
	streak: () => glowing(256, 40, `<path d="M10,20 Q150,7 246,20 Q150,33 10,20Z"/>`, 4),
	burst: () =>
		glowing(
			160,
			160,
			star(10, (spike) => (spike % 2 ? random(36, 48) : random(58, 72)), 17, 80),
		),
	crescent: () => glowing(160, 280, `<path d="M24,16 C184,60 184,220 24,264 C122,200 122,80 24,16Z"/>`, 6),
	swirl: () =>
		glowing(
			280,
			100,
			`<path d="M16,44 C30,100 250,100 264,40 C230,76 60,80 16,44Z"/><path d="M60,28 C110,8 200,10 244,30 C190,18 110,18 60,28Z" opacity="0.7"/>`,
			4,
		),
	// The tip ends 6 units from the edge, so the halo has to be small here.
	arrow: () => glowing(140, 32, `<path d="M8,8 H22 L30,14 H108 V8 L134,16 L108,24 V18 H30 L22,24 H8 L16,16Z"/>`, 2),
	petal: () => glowing(40, 40, `<path d="M20,36 C2,24 8,8 16,5 L20,10 L24,5 C32,8 38,24 20,36Z"/>`, 1),
	bolt,
	flame,
	pillar,
	band,
	rays,
};
