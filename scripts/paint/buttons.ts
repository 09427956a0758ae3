/** Signs on buttons for which the icon set has nothing plain enough. */
import { type Painting, paintAll } from "./brush";

const ARROW = "M54,32 H12 M30,13 L11,32 L30,51";
const stroke = (color: string, width: number, down: number): string =>
	`<path d="${ARROW}" transform="translate(0 ${down})" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * The arrow lies on a 64 by 64 grid, so a side of 44 scales it by 0.6875. The dark, wider stroke
 * goes first; painted second, it would hide the light one.
 */
const back = (side: number) => (): Painting => ({
	sharpness: 2,
	width: side,
	height: side,
	body: `<g transform="scale(${side / 64})">${stroke("#1c0f08", 13, 1.5)}${stroke("#ffe2a0", 9, 0)}</g>`,
});

await paintAll({ "shangneirong/fanhui@2x": back(64), "difang/fanhui@2x": back(44) }, "res/ui");
