/** Several lines at once that say what was gained, and go away by themselves. */
import { STRID } from "#cfg/texts";
import {
	type Action,
	curves,
	delay,
	director,
	ease,
	fadeOut,
	moveBy,
	moveTo,
	type Node,
	Picture,
	type Point,
	parallel,
	pt,
	removeSelf,
	rgb,
	scaleTo,
	sequence,
	size,
	Text,
	WHITE,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { Texts } from "./texts";

const DEPTH = 10_000;
const ORANGE = 5;

/**
 * `y` counts from the window's middle, upwards when positive. Anchored at its centre, the widget
 * grows from there when scaled; children are placed from its lower left corner.
 */
function notice(height: number, y: number): Widget {
	const made = new Widget();
	made.anchor = pt(0.5, 0.5);
	made.size = size(director.width, height);
	made.position = pt(director.width / 2, director.height / 2 + y);
	return made;
}
/**
 * `removeSelf` closes every sequence, so callers pass only the visible steps and need keep no
 * reference. Without a running scene the notice is simply not shown.
 */
function show(made: Widget, ...actions: Action[]): void {
	made.run(sequence(...actions, removeSelf()));
	director.scene?.addChild(made, DEPTH);
}
const riseAway = (way: number): Action => parallel(fadeOut(0.3), moveBy(0.3, 0, way));

export const Notices = {
	/** Fragments and luck that a draw of the camp recruitment gave. */
	showTankChipsAndLuck(chipId: number | string, count: number, luck: number): void {
		// An id without a record still gives a notice: the name stays empty and the count is
		// shown.
		const chip = DataManager.getBaseTankChipById(chipId);
		const made = notice(100, 100);
		const ground = made.addChild(new Picture("skin/tip"));
		ground.stretch(640, 112);
		ground.position = pt(made.width / 2, 66);
		const lines = [
			{
				str: `${chip?.tankchipname ?? ""} X${count}`,
				color: Formats.getColorWithQuality(chip?.quality ?? "", true),
				y: 70,
			},
			{ str: STRID.XYZX + luck, color: Formats.getColorWithQuality(ORANGE), y: 30 },
		];
		for (const { str, color, y } of lines) {
			const line = Texts.createRichText(
				[
					{ str: STRID.HD, color: WHITE },
					{ str, color },
				],
				28,
			);
			// Replaces the centred anchor that `createRichText` sets, so `y` is the lower edge of
			// the line.
			line.anchor = pt(0.5, 0);
			line.position = pt(made.width / 2, y);
			made.addChild(line);
		}
		show(made, delay(1), fadeOut(0.5));
	},

	/** Attributes that grew, one below the other. */
	showAddAttrTips(labels: readonly Node[]): void {
		// 40 units a label: three make a height of 120 and stand at 120, 80 and 40. They become
		// children of the notice and leave the scene with it.
		const made = notice(40 * labels.length, -20);
		labels.forEach((label, i) => {
			label.position = pt(made.width / 2, made.height - 40 * i);
			made.addChild(label);
		});
		made.scale = 0;
		show(made, scaleTo(0.15, 1), delay(1.5), riseAway(100));
	},

	/** A bonus that flies to where it counts. */
	showBonusTips(labels: readonly Node[], parent: Node, target: Point): void {
		// Goes into `parent` instead of the scene, hence its own sequence without `show`; `target`
		// must be in the units of `parent`. It lasts 1.6 seconds, the last one being the flight,
		// during which it shrinks to a tenth.
		const made = notice(30 * labels.length, 0);
		made.anchor = pt(0.5, 1);
		labels.forEach((label, i) => {
			label.position = pt(made.width / 2, -30 * i - 15);
			made.addChild(label);
		});
		made.scale = 0.8;
		const leave = parallel(ease(curves.in(3), moveTo(1, target.x, target.y)), scaleTo(1, 0.1));
		made.run(sequence(scaleTo(0.2, 1.3), delay(0.3), scaleTo(0.1, 1), leave, removeSelf()));
		parent.addChild(made, 1000);
	},

	/** A text and, after it, a value. */
	showFlutterTips(text: string, value: string): void {
		const made = notice(50, 100);
		const parts = [
			{ str: text, color: rgb(248, 243, 227) },
			{ str: value, color: rgb(21, 255, 142) },
		].map(({ str, color }) => {
			const part = new Text(str, 27);
			part.color = color;
			part.setOutline(rgb(45, 45, 45), 3);
			part.anchor = pt(0, 0.5);
			return made.addChild(part);
		});
		// Centres both parts as one line: in a width of 640, parts of 200 and 100 start at 170 and
		// 370. This relies on their left anchor.
		let x = (made.width - parts.reduce((sum, part) => sum + part.width, 0)) / 2;
		for (const part of parts) {
			part.position = pt(x, made.height / 2);
			x += part.width;
		}
		made.scale = 0;
		show(made, scaleTo(0.15, 1), delay(1), riseAway(50));
	},
};
