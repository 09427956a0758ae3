/** Dragon cubs, on the same bones as people: the tail hangs where a cape would. */
import type { Hero } from "./cast";
import type { Doll } from "./doll";
import {
	type Curve,
	cord,
	each,
	flame,
	flat,
	form,
	gem,
	INK,
	light,
	line,
	lock,
	put,
	round,
	SCALES,
	shaggy,
} from "./ink";

/**
 * Takes just three colours from the hero, with that of the armour as the hide; dress, build, hair,
 * hat and weapon have no effect on a cub.
 */
export function cub({ armour: hide, second, iris }: Hero): Doll {
	const belly = light(hide, 0.65);
	// The scales are half transparent and come before `inside`, so a belly passed in lies on top
	// of them.
	const scaled = (path: string, inside = ""): string =>
		form(path, hide, { depth: 5, inside: `<g opacity="0.5">${SCALES}</g>${inside}` });
	const limb = (curve: Curve): string => form(lock(curve, 19, 1), hide);
	const antler = cord("M0,0 Q-4,-20 -18,-34 M-5,-16 l8,-14", "#fff0cc", 5);
	// The far eye is narrower because the head is half turned. Open eyes and lids both pass
	// through here, so a blink stays in place.
	const both = (eye: string): string => put(-8, 2, eye) + put(25, 0, eye, 0, 0.8, 0.95);
	// The parts must keep the origins that `aroundJoint` expects: mane, head, eyes and lids around
	// the middle of the head, leg and weapon around their own joints, and the others where they
	// rest above the feet.
	return {
		cape: put(-78, -74, flame(second), -14, 1.1) + scaled(lock([-10, -44, -60, -4, -92, -40, -77, -90], 30, 1)),
		mane: form(shaggy(-12, 2, 39, 41, 12, 0.3), second),
		leg: form("M-13,0 H13 Q18,24 10,40 Q21,44 19,52 H-12 Q-18,24 -13,0Z", hide, { inside: line("M6,46 v6 M12,46 v6") }),
		weaponArm: limb([18, -102, 34, -92, 46, -80, 66, -80]),
		weapon: put(8, -16, flame(second), 6, 1.15) + gem(7, -20, 14, "#d8f4ff") + form(round(0, 0, 9, 8), hide),
		trunk: scaled(
			"M-18,-120 H20 C40,-90 46,-26 2,-24 C-44,-26 -38,-90 -18,-120Z",
			form(round(9, -66, 21, 42), belly, {
				inside: line("M-14,-90 q24,7 48,0 M-14,-76 q24,7 48,0 M-14,-62 q24,7 48,0 M-14,-48 q24,7 48,0", INK, 1, 0.4),
			}),
		),
		freeArm: limb([-20, -102, -40, -88, -30, -72, -8, -72]) + form(round(-15, -73, 8, 7), hide),
		head:
			put(18, -32, antler, 34) +
			put(-14, -32, antler) +
			form("M-36,0 C-38,-46 38,-48 38,-2 C58,0 60,34 26,38 C-10,44 -36,30 -36,0Z", hide, {
				depth: 4,
				inside: flat(round(26, 28, 32, 14), belly) + flat(round(-16, 19, 7, 4), "#ff6a6a", 0.45),
			}) +
			form(lock([-30, 2, -42, 0, -50, -6, -57, -18], 15, 0.8), hide) +
			form(lock([8, -26, 2, -36, 10, -44, 2, -56], 15, 0.9), second) +
			flat("M14,27 l3,7 l4,-6Z", "#fff") +
			line("M4,23 Q24,33 46,23", INK, 1.5) +
			each([31, 44], (x) => flat(round(x, 12, 1.8, 2.4), INK)) +
			cord("M6,19 C-8,22 -4,40 -20,42", second, 1.4),
		eyes: both(
			form(round(0, 0, 8, 10), "#ffffff", {
				depth: 0,
				inside:
					flat(round(1.5, 1, 6.4, 8), iris) + flat(round(1.5, 0, 4, 6), INK) + flat(round(3.5, -3.5, 2.4), "#fff"),
			}),
		),
		lids: both(line("M-8,2 Q0,8 8,2", INK, 2.3)),
	};
}
