/** The rebels' stockade at night. */
import { mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, boulder, brazier, cart, fence, flag, glow, many, mountain, oval, pine, tent } from "./scenery";

const HEIGHT = 1400;
/**
 * The sky runs 10 below this line and the ground starts 4 above it, so no gap can show between
 * them.
 */
const HORIZON = 930;

function stockade(): Painting {
	// The glow is centred 80 above the brazier's own place and painted first, so the light stands
	// behind the metal.
	const fire = (x: number): string => glow(x, 1070, 130, "#ffa040", 0.7) + at(x, 1150, 1.6, brazier());
	// Painted from far to near, since later shapes cover earlier ones: sky and moon, mountains,
	// ground and pines, flags and fence, tents, then the fires, the cart and the boulder.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, HORIZON + 10, "#10142c", "#1c2040", "#3c2c50", "#a04838")}
		${many(50, () => oval(random(0, WIDTH), random(0, 760), 1.3, 1.3, "#fff8e0", `opacity="0.7"`))}${glow(580, 660, 130, "#fff0c8", 0.4)}${oval(580, 660, 38, 38, "#f8ecc8")}
		${many(6, (i) => at(i * 145, HORIZON, random(1.5, 2.4), mountain("#3c3048")))}${mist(HORIZON - 10, 18, "#c87050", 0.4)}
		${band(HORIZON - 4, WIDTH, HEIGHT - HORIZON + 4, "#5c4430", "#40301f", "#241810")}${many(12, (i) => at(i * 66, HORIZON + 24, random(1.3, 1.9), pine("#22301f")))}
		${[170, 530].map((x) => at(x, 960, 2.4, flag("#e0b030"))).join("")}${at(360, 1000, 2.6, fence(142))}
		${at(360, 1040, 3.4, tent("#a88c58"))}${[70, 650].map((x) => at(x, 1050, 2.2, tent("#8c7448"))).join("")}
		${glow(360, 1170, 280, "#e89050", 0.5, 0.35)}${fire(130)}${fire(590)}${at(56, 1270, 1.4, cart(""))}${at(670, 1280, 1.6, boulder("#6c6258"))}`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

await paintAll({ luanjun: stockade });
