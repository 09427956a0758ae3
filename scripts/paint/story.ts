/** The small things of the stories: a bubble's point, a scroll, and the seal on a chapter that is over. */
import { gradient, icon, type Painting, paintAll } from "./brush";

/**
 * Bare attributes, to be set inside a tag, not an element of their own.
 */
const EDGE = `stroke="#4a2410" stroke-width="3"`;
/**
 * Defines the id `silk`. It must be part of any body that fills with `url(#silk)`, here the scroll
 * `juqing_juan`.
 */
const SILK = gradient("silk", [
	[0, "#34507a"],
	[1, "#16233f"],
]);

/**
 * Returns a function, not a finished painting. Width and height have to fit the coordinates
 * written in the body.
 */
const thing = (width: number, height: number, body: string) => (): Painting => ({ sharpness: 2, width, height, body });

// In `juqing_juan` the red sheet runs from -4 to 344 on a width of 340, so its side borders fall
// outside and the strip has open ends.
await paintAll({
	juqing_jian: thing(
		56,
		32,
		`<path d="M4,32 V29 L28,4 L52,29 V32 z" fill="#fdf3d9"/><path d="M4,28 L28,4 L52,28" fill="none" stroke="#b98a3e" stroke-width="4" stroke-linejoin="round"/>`,
	),
	juqing_juan: thing(
		340,
		170,
		`${SILK}<rect x="-4" y="2" width="348" height="166" fill="#96221a" ${EDGE}/><rect y="16" width="340" height="138" fill="url(#silk)"/><path d="M0,10 H340 M0,160 H340" stroke="#ffd27a" stroke-width="2"/>`,
	),
	juqing_zhou: thing(
		44,
		220,
		`<rect x="10" y="3" width="24" height="214" rx="10" fill="#e6b24a" ${EDGE}/><rect x="3" y="22" width="38" height="176" rx="8" fill="#b8382a" ${EDGE}/><rect x="10" y="26" width="7" height="168" rx="3" fill="#ff9c86" opacity="0.6"/>`,
	),
	juqing_yin: thing(
		220,
		220,
		`<rect x="6" y="6" width="208" height="208" rx="26" fill="#c2301f"/><rect x="20" y="20" width="180" height="180" rx="16" fill="none" stroke="#ffe9cf" stroke-width="6"/>${icon("laurels", 110, 192, 164, "#ffe9cf")}<path d="M80,104 l22,24 40,-48" fill="none" stroke="#ffe9cf" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>`,
	),
});
