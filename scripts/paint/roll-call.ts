/** The roll-call stand at dawn. A figure adds its banners and lights its braziers. */
import { bird, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, banner, box, brazier, drum, flag, glow, hall, many, mountain, shape, TILES, tent } from "./scenery";

function stand(): Painting {
	// Each step is 14 wider and starts 7 further left than the one above, which keeps the middle
	// at 360. The lowest ends at 441, one past the picture's edge, so no gap shows beneath it.
	const steps = many(5, (i) => box(300 - i * 7, 376 + i * 13, 120 + i * 14, 13, i % 2 ? "#c4b08c" : "#d4c29c"));
	const ranks = (x: number): string => many(5, (i) => icon("pikeman", x + i * 26, 418 + (i % 2) * 8, 56, "#2e1a14"));
	// Sky ends at 360 and ground begins at 340, so they overlap without a seam. The dark rectangle
	// shades the lower storey of the hall. Stones 3 and 4 of the front are left out because the
	// steps cover that place.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 360, "#2b3050", "#7a4a58", "#e08a4c", "#f8cf86")}${glow(360, 280, 340, "#fff0b8", 0.8)}
		${bird(170, 160, 11)}${bird(204, 142, 8)}${bird(560, 172, 9)}
		${many(7, (i) => at(i * 120, 345, random(1.1, 1.9), mountain("#94605c")))}${mist(335, 16, "#f8cf96", 0.6)}
		${band(340, WIDTH, 100, "#a8764c", "#54341f")}
		${[20, 110, 610, 700].map((x) => at(x, 362, 1.1, tent("#d8b890"))).join("")}${[150, 570].map((x) => at(x, 350, 1.2, flag("#e0b030"))).join("")}
		${at(360, 354, 2.3, hall(2, TILES.slate))}<rect x="274" y="302" width="172" height="52" fill="#2a120e" opacity="0.6"/>
		${shape("M176,350 H544 L572,378 H148 z", "#d4c29c")}${box(148, 378, 424, 46, "#94805f")}
		${many(8, (i) => (i === 3 || i === 4 ? "" : box(158 + i * 52, 388, 40, 26, "#7c6a4e")))}${steps}
		${shape("M334,354 H386 L408,441 H312 z", "#a82c20")}
		${[186, 534].map((x) => at(x, 372, 0.85, drum())).join("")}${[232, 488].map((x) => at(x, 368, 1, brazier())).join("")}
		${[68, 652].map((x) => box(x - 2.5, 240, 5, 160, "#4a2a14")).join("")}${ranks(14)}${ranks(600)}`;
	return { sharpness: 1.5, height: 440, body };
}

/**
 * The banner is 112 by 266; at 0.48 it becomes about 54 by 128 and ends near 132, inside the
 * height of 136. The rod is painted last, over the banner's upper edge.
 */
const standard = (): Painting => ({
	sharpness: 2,
	width: 76,
	height: 136,
	body: `${at(38, 4, 0.48, banner("#c8362a", "#7e1c18", "crossed-swords"))}${box(1, 1, 74, 5, "#4a2a14")}`,
});

await paintAll({ dianjiangtai: stand });
await paintAll({ "qi@2x": standard }, "res/armature/newUIAnim/dianjiangtai");
