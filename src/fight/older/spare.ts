/** What no battle shows. */
import {
	ClipNode,
	curves,
	director,
	ease,
	moveBy,
	moveTo,
	type Node,
	Picture,
	type Point,
	pt,
	removeSelf,
	repeat,
	sequence,
} from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CoSkillBanner, flight, portraitOf, SkillNameLabel } from "./banners";
import { DIR_OLDER, playAt } from "./figures";

export function roleIdleAnim(role: Node): void {
	// The three moves add up to nothing (-1 + 2 - 1), so the role is back in its place after each
	// shake of 0.15 seconds. A changed offset needs a matching one, or the role drifts.
	role.run(repeat(sequence(moveBy(0.05, -1, 1), moveBy(0.05, 2, -2), moveBy(0.05, -1, 1)), 3));
}

export function createBounceBullet(layer: Node, from: Point, to: Point, name: string): void {
	// One name serves for both the figure and its movement. The flight takes 0.3 seconds whatever
	// the distance, and the bullet removes itself on arrival.
	const bullet = playAt(layer, name, from, { keep: true, movement: name });
	// The same quarter turn that getFaceR takes off for a role that isn't flipped.
	bullet.rotation = UI_Tools.getAngelWithPoint(from, to) - 90;
	bullet.run(sequence(moveTo(0.3, to.x, to.y), removeSelf()));
}

const TILT = -20;
const RIBBON = `${DIR_OLDER}hetitexie1.webp`;

/** The first banner of combined skills: always the same two heroes, in a slanting band. Their plates stay blank. */
export class CoSkillLayer extends CoSkillBanner {
	Show(done: () => void): void {
		const { width } = director;
		for (const movement of ["heti_shifang_2", "heti_shifang_2_1"])
			playAt(this.stage, "shouji_texiao", pt(width / 2, 700), { keep: true, movement }).rotation = TILT;
		// The band starts at 350 and its stencil lies 350 above that, so the slanting window is
		// centred on height 700, where the two effects play.
		const band = this.stage.addChild(Object.assign(new ClipNode(), { anchor: pt(0, 0), position: pt(0, 350) }));
		band.stencil = Object.assign(new Picture(RIBBON), { position: pt(width / 2, 350), scale: 5, rotation: TILT });
		// Both heroes start 80 outside the window, one on each side, and fly in to their places.
		const heroes = [
			{ id: 80011, scale: 1.15, plate: pt(130, 650), from: pt(width + 80, 300), to: pt(180, 200) },
			{ id: 80012, scale: 1, plate: pt(150, 630), from: pt(-80, 120), to: pt(width - 200, 200) },
		].map(({ id, scale, plate, from, to }) => {
			const picture = band.addChild(
				Object.assign(new Picture(portraitOf(id)), { scale, anchor: pt(0.5, 0.1), position: from }),
				1,
			);
			// A child of the picture, so the plate flies and scales with its hero.
			picture.addChild(new SkillNameLabel()).position = plate;
			picture.run(flight(1, 9, to));
			return [picture, 0] as const;
		});
		// Added to the stage and not to the band, or the stencil would cut it off. It slides in
		// from beyond the left edge.
		const _skillNameBg = this.stage.addChild(new Picture(RIBBON), 5);
		Object.assign(_skillNameBg, { rotation: TILT, position: pt(-200, 320) });
		_skillNameBg.run(ease(curves.in(0.4), moveTo(0.4, 320, 510)));
		// As a child of the ribbon, the name takes over its tilt and its slide.
		const _skillNameImg = _skillNameBg.addChild(new Picture("res/img/skillname/peach_garden_oath.png"));
		Object.assign(_skillNameImg, { position: pt(380, 105), skewX: 20 });
		this.open(heroes, done);
	}
}
