/** Where the world boss stands: a scorched field before a burning pass, under a red moon. */
import { icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, boulder, flag, gate, glow, many, mountain, oval, wall } from "./scenery";

const HEIGHT = 1500;
/**
 * The ground begins here, and mountains, wall and fires are placed from this line. Moving it
 * leaves the moon, cracks, spears and boulders behind, as those have heights of their own.
 */
const HORIZON = 1070;

function field(): Painting {
	const fire = (x: number): string =>
		glow(x, HORIZON - 90, 130, "#ff8a30", 0.8) + icon("fire", x, HORIZON - 50, random(70, 110), "#ffb040");
	const spear = (x: number): string =>
		`<g transform="translate(${x} ${random(1130, 1230)}) rotate(${random(-22, 22)}) scale(2)">${flag("#6e1c18")}</g>`;
	// Twelve steps of 0.52 radians make 6.24, almost a full turn, so the cracks ring the point
	// 360,1195. Radii of 110 across and 22 down flatten the ring to lie on the ground.
	const cracks = many(12, (i) => {
		const [way, fall] = [Math.cos(i * 0.52) * 110, Math.sin(i * 0.52) * 22];
		// Each crack runs outward by 1.8 times its `way`: the first starts at x 470 and ends at
		// 668.
		return `M${360 + way},${1195 + fall} l${way * 0.7},${fall + random(-9, 9)} l${way * 0.5},${random(-8, 8)} l${way * 0.6},${fall}`;
	});
	// Later shapes cover earlier ones, so the order runs from far to near. The sky reaches ten
	// below the horizon, and the ground painted over it leaves no gap.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, HORIZON + 10, "#120a18", "#22101f", "#4a1622", "#9c2c22", "#ec8438")}
		${glow(360, 800, 400, "#ff6a38", 0.6)}${oval(360, 800, 220, 220, "#f09a58", `opacity="0.85"`)}${mist(620, 22, "#2a0e1c", 0.55)}${mist(840, 14, "#6a1c20", 0.45)}
		${[-10, 90, 630, 730].map((x) => at(x, HORIZON, random(2.8, 3.8), mountain("#3c1c28"))).join("")}
		${[90, 210, 520, 640].map(fire).join("")}${at(360, HORIZON + 6, 2.2, wall(170, 26, "#54343a") + gate(52, 2, "#34242e", "#ffb040"))}
		${band(HORIZON, WIDTH, HEIGHT - HORIZON, "#5c2c20", "#301814", "#180c0a")}${mist(HORIZON, 14, "#e06838", 0.3)}
		${glow(360, 1195, 340, "#ff7030", 0.6, 0.28)}<path d="${cracks}" fill="none" stroke="#ffa850" stroke-width="3" stroke-linejoin="round" opacity="0.75"/>
		${[26, 96, 616, 676].map(spear).join("")}${[30, 690].map((x) => at(x, 1250, 2, boulder("#54403c"))).join("")}
		${many(60, () => oval(random(0, WIDTH), random(400, 1200), 1.8, 1.8, "#ffc060", `opacity="${random(0.3, 0.9)}"`))}`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

await paintAll({ shijieboss: field });
