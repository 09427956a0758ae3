/** The crest that holds a new level, and the rays behind it. */
import { gradient, type Painting, paintAll } from "./brush";

const GOLD = gradient("gold", [
	[0, "#fff3c0"],
	[0.45, "#f0b83a"],
	[1, "#9a5c14"],
]);
const RED = gradient("red", [
	[0, "#d64a3a"],
	[1, "#7a1a14"],
]);
/**
 * Holds only the outline, so each shape that uses it still brings its own fill.
 */
const EDGE = `stroke="#4a2410" stroke-width="3" stroke-linejoin="round"`;

/** Its middle is at 260. */
function crest(): Painting {
	// Feathers point left from a common root. Counting down puts the shortest at the back, 162
	// long and drooping by 20 degrees, and the longest on top, 250 long and raised by 30.
	const feathers = [4, 3, 2, 1, 0].map((i) => {
		const length = 250 - i * 22;
		return `<path transform="translate(260 170) rotate(${30 - i * 12.5})" d="M-60,-20 Q${-length * 0.6},-6 ${-length},-34 Q${-length * 0.8},26 -60,22 z" fill="url(#gold)" ${EDGE}/>`;
	});
	const side = `${feathers.join("")}<path d="M130,262 H44 l26,30 -26,30 H150 z" fill="#7a1a14" ${EDGE}/>`;
	// A stud every 15 degrees, 103 from the centre: halfway between the face's radius of 92 and
	// the rim's 114.
	const studs = Array.from(
		{ length: 24 },
		(_, i) => `<circle transform="rotate(${i * 15} 260 144)" cx="260" cy="41" r="3.5" fill="#7a4410"/>`,
	);
	// Only the left side is drawn; the mirrored group sends x to 520 - x, which keeps 260 in
	// place. The disc follows, to cover the inner ends of both.
	const body = `<defs>${GOLD}${RED}<radialGradient id="face" cy="0.35"><stop offset="0" stop-color="#c2402f"/><stop offset="1" stop-color="#4a0f0b"/></radialGradient></defs>
		${side}<g transform="translate(520 0) scale(-1 1)">${side}</g>
		<circle cx="260" cy="144" r="114" fill="url(#gold)" ${EDGE}/>${studs.join("")}
		<circle cx="260" cy="144" r="92" fill="url(#face)" ${EDGE}/>
		<path d="M104,246 Q260,232 416,246 V310 Q260,296 104,310 z" fill="url(#red)" ${EDGE}/>
		<path d="M110,253 Q260,239 410,253 M110,302 Q260,288 410,302" fill="none" stroke="#ffd27a" stroke-width="2"/>`;
	return { sharpness: 2, width: 520, height: 340, body };
}

function rays(): Painting {
	// Wide and narrow beams take turns, 22.5 degrees apart. The gradient has faded out at 250,
	// before the picture's edge at 256, so no beam looks cut off.
	const beams = Array.from({ length: 16 }, (_, i) => {
		const half = i % 2 ? 14 : 32;
		return `<path transform="rotate(${i * 22.5} 256 256)" d="M256,256 l${-half},-256 h${half * 2} z"/>`;
	});
	const body = `<defs><radialGradient id="ray" gradientUnits="userSpaceOnUse" cx="256" cy="256" r="250"><stop offset="0.2" stop-color="#fff0b8"/><stop offset="1" stop-color="#ffb040" stop-opacity="0"/></radialGradient></defs>
		<g fill="url(#ray)">${beams.join("")}</g>`;
	return { sharpness: 1, width: 512, height: 512, body };
}

await paintAll({ shengji_hui: crest, shengji_guang: rays });
