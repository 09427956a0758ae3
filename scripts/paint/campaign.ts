/** The campaign map, its kinds of cities, and the grounds of the boss's and the sweep's pop-ups. */

import { bird, icon, type Painting, paintAll, random } from "./brush";
import { CITIES } from "./campaign/cities";
import { north, south } from "./campaign/map";
import { at, band, brazier, flag, gate, glow, hall, many, mountain, TILES } from "./scenery";

/**
 * The glows stand at 60 to 260 across with a radius of at most 60, so the outermost ones just
 * reach 0 and 320 and are not cut off at the sides.
 */
const cloud = (): Painting => ({
	sharpness: 1,
	width: 320,
	height: 120,
	body: many(9, (i) => glow(60 + i * 25, 60 + random(-12, 12), random(45, 60), "#ffffff", 0.7, 0.6)),
});

/** A gate at nightfall; a figure lights its two braziers. */
function cityGate(): Painting {
	const width = 654;
	// Later parts cover earlier ones. The dark veil ends at 292 and dims all that comes before it,
	// while the ground from 290 on, its light and the braziers come after it and keep their full
	// brightness. The ground also hides the veil's lower edge.
	const body = `${band(0, width, 300, "#1e1830", "#5a2a3a", "#c8582e")}${glow(327, 220, 330, "#ffb050", 0.7)}
		${many(7, (i) => at(i * 110, 270, random(1.3, 1.9), mountain("#4a2838")))}
		${[40, 614].map((x) => at(x, 222, 1.2, hall(1, TILES.slate, "#ffc868"))).join("")}
		${[150, 500].map((x) => at(x, 220, 1.3, flag())).join("")}
		${at(327, 290, 2.2, gate(160, 2, TILES.slate, "#ffc868"))}
		<rect width="${width}" height="292" fill="#24101c" opacity="0.42"/>
		${band(290, width, 110, "#4a2c20", "#24140e")}${glow(327, 338, 260, "#ff9a40", 0.5, 0.22)}
		${[97, 557].map((x) => at(x, 332, 1.3, brazier())).join("")}`;
	return { sharpness: 1.5, width, height: 400, body };
}

/** Riders on a plain in the morning. */
function sweep(): Painting {
	const width = 654;
	// The pale glow goes down before the figure, half its size to the left: a rider of 120 at 70
	// has it around 10, with a radius of 72.
	const rider = (x: number, foot: number, size: number, ink: string): string =>
		glow(x - size * 0.5, foot - 8, size * 0.6, "#f8e0a8", 0.7, 0.35) + icon("mounted-knight", x, foot, size, ink);
	// The seven small riders are painted before the three large ones, so the near ones overlap the
	// far ones where they meet.
	const body = `${band(0, width, 210, "#6a9ac0", "#d8d0b0", "#ffd890")}${glow(500, 160, 240, "#fff4c8", 0.95)}
		${bird(130, 60, 11)}${bird(165, 44, 8)}${many(7, (i) => at(i * 112, 204, random(0.7, 1.3), mountain("#a8a8a4")))}
		${band(200, width, 120, "#c8b870", "#7a8a44")}${at(580, 212, 0.6, gate(70, 1, TILES.slate))}
		${many(7, (i) => rider(20 + i * 72, 226 + (i % 2) * 6, 54, "#8a6c48"))}${[60, 200, 420].map((x) => at(x, 214, 0.8, flag())).join("")}
		${rider(70, 296, 120, "#4a2e1c")}${rider(180, 276, 96, "#5c3c24")}${rider(540, 290, 112, "#4a2e1c")}`;
	return { sharpness: 1.5, width, height: 320, body };
}

await paintAll({ ditu: north, ditu2: south, yun: cloud, guanqia_chengmen: cityGate, guanqia_saodang: sweep });
/**
 * The key of each entry in CITIES becomes the picture's key, so a new kind there needs no change
 * here. The size has to stay 240 by 180, since the cities place their parts by those coordinates.
 */
const cities = Object.entries(CITIES).map(([name, body]) => [
	name,
	() => ({ sharpness: 1.5, width: 240, height: 180, body: body() }),
]);
await paintAll(Object.fromEntries(cities), "res/img/city", "png");
