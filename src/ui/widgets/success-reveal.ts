/** A hero has taken a great step: he stands on the altar, a title is stamped above him, and what changed slides in. */

import { attributeName } from "#cfg/attribute-words";
import {
	ui_shangcheng_zx_choujiang4_json,
	ui_tupo_tupochenggong_json,
	ui_tupo_tupochenggong1_json,
	ui_tupo_tupochenggong2_json,
} from "#cfg/res";
import { type Action, delay, find, moveBy, Node, Picture, pt, scaleTo, sequence, show, Text, Widget } from "#kit";
import type { RoleTank } from "#model/record/role-tank";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { MAIN_ATTRIBUTES } from "#utils/gains";
import { frames } from "#utils/motion";
import { RoleAni } from "#utils/role-ani";
import { altarTop, backdrop, heroColor, heroLight } from "./hero-stage";

export type RevealRow = readonly [name: string, before: string | number, after: string | number];

/**
 * Without `names` the line for them is hidden and the rows begin higher up. `stars` counts from
 * the first star of the layout; left out, it shows none.
 */
interface Reveal {
	title: string;
	caption: string;
	/** Below the caption. */
	words?: string;
	stars?: number;
	names?: readonly [before: string, after: string];
	rows: readonly RevealRow[];
}

/**
 * One row for each main attribute, also for those that stayed the same. Fractions are cut off, not
 * rounded, and a missing value counts as 0: undefined and 35.7 become 0 and 35.
 */
export const attributeRows = (before: AttributeMap, after: AttributeMap): RevealRow[] =>
	MAIN_ATTRIBUTES.map((id) => [attributeName(id), Math.trunc(before[id] ?? 0), Math.trunc(after[id] ?? 0)]);

const FIGURE_SCALE = 1.4;
/**
 * Above the first row when there is no line of names, and below the last row inside the ground
 * picture.
 */
const PADDING = 10;

/** Hidden until this frame of the entrance. */
function appear(node: Node, frame: number, ...then: Action[]): void {
	node.visible = false;
	node.run(sequence(delay(frames(frame)), show(), ...then));
}

/** From a window's width away, a little too far, and back. */
function slideIn(node: Node, frame: number, from: number, overshoot: number): void {
	// The moves are relative, so the node must already stand at its final place. They add up to
	// `-from`: with 720 and -21 it starts 720 to the right, moves by -741 and then by 21.
	// `overshoot` needs the opposite sign of `from` to go past the place.
	node.x += from;
	node.run(sequence(delay(frames(frame)), moveBy(frames(4), overshoot - from, 0), moveBy(frames(2), -overshoot, 0)));
}

/**
 * A subclass calls `reveal`, which builds everything under `content` and starts all entrances at
 * once. Their order on screen comes from the frame each one waits for, counted from that call, so
 * a number changed in one part has to be matched in the others.
 */
export class SuccessReveal extends TopBaseLayer {
	private readonly content = this.addChild(new Node());
	/**
	 * Covers the whole layer, above `content`, so that a tap anywhere can close it.
	 */
	private readonly closer = this.addChild(new Widget(), 10);

	/** `guide`: the name under which a guide may point at the tap that closes it. */
	constructor(guide = "") {
		super();
		this.closer.name = "panel_close";
		this.closer.size = this.size;
		UI_Tools.onGuidedClick(this.closer, guide, () => this.remove());
	}

	protected reveal(hero: RoleTank, reveal: Reveal): void {
		this.content.removeChildren();
		this.content.addChild(backdrop(ui_shangcheng_zx_choujiang4_json));
		this.standHero(hero);
		this.stampTitle(reveal);
		this.listChanges(hero, reveal);
		this.closer.touchEnabled = false;
		// The value in the last of n rows appears at frame 19 + (n - 1) and needs 6 more to
		// settle, which makes 24 + n: with 4 rows, taps count from frame 28.
		this.scheduleOnce(this.letClose, frames(24 + reveal.rows.length));
	}
	private readonly letClose = (): void => {
		this.closer.touchEnabled = true;
	};

	private standHero(hero: RoleTank): void {
		// The light is added before the figure, so it shines behind him; both stand on the same
		// point of the altar.
		const light = this.content.addChild(UI_Tools.createNewUIAnimation("choujiang_texie"));
		const figure = this.content.addChild(new RoleAni(hero.getArmatureName()));
		for (const part of [light, figure]) part.position = altarTop();
		light.color = heroLight(hero.getQuality());
		light.play(0);
		figure.scale = FIGURE_SCALE;
		figure.playStandAni();
	}

	private stampTitle({ title, caption, words = "", stars = 0 }: Reveal): void {
		const top = this.content.addChild(UI_Tools.getUI(ui_tupo_tupochenggong1_json));
		// The title's upper edge stands 680 above the altar, or 24 below the layer's top where
		// that is lower. With a height of 1280 and the altar at 500, that is 1180 and not 1256.
		top.y = Math.min(this.height - 24, altarTop().y + 680) - top.height;
		find(top, "lb_title", Text).text = title;
		find(top, "lb_tptpcg_jieshuo", Text).text = caption;
		find(top, "lb_tptpcg_shuoming", Text).text = words;
		find(top, "pl_stars", Node).children.forEach((star, i) => {
			star.visible = i < stars;
		});
		const stamp = find(top, "img_tptpcg_tpchenggong", Node);
		stamp.scale = 4;
		// Four times its size at frame 5, it lands at frame 9 and has settled at 11, just when the
		// ground of the list appears.
		appear(stamp, 5, scaleTo(frames(4), 1), scaleTo(frames(1), 0.9), scaleTo(frames(1), 1));
		appear(find(top, "pl_tptpcg_jieshuo", Node), 5);
	}

	private listChanges(hero: RoleTank, { names, rows }: Reveal): void {
		const bottom = this.content.addChild(UI_Tools.getUI(ui_tupo_tupochenggong_json));
		bottom.y = altarTop().y - 50 - bottom.height;
		// One frame after taps begin to count; the arrows and `img_tptpcg_dianjiguanbi` appear
		// together then.
		const end = 25 + rows.length;
		const nameLine = find(bottom, "pl_names", Node);
		nameLine.visible = names !== undefined;
		["lb_name_before", "lb_name_after"].forEach((name, i) => {
			const label = find(nameLine, name, Text);
			label.text = names?.[i] ?? "";
			// Both names take the colour of the quality the hero has now.
			label.color = heroColor(hero.getQuality());
		});
		slideIn(nameLine, 12, this.width, -21);

		// The lower edge of what has been placed so far; each row first takes its own height off.
		// From 300, rows 40 high stand at 260 and 220.
		let y = names ? nameLine.y : bottom.height - PADDING;
		rows.forEach(([name, before, after], k) => {
			const row = bottom.addChild(UI_Tools.getUI(ui_tupo_tupochenggong2_json));
			row.name = `pl_tptpcg_neirong${k + 1}`;
			y -= row.height;
			row.position = pt((bottom.width - row.width) / 2, y);
			find(row, "lb_name", Text).text = name;
			find(row, "lb_before", Text).text = String(before);
			const result = find(row, "lb_after", Text);
			result.text = String(after);
			result.scale = 1.8;
			const place = find(row, "pl_arrow", Node);
			const arrow = place.addChild(UI_Tools.createNewUIAnimation("jinjie_jiantou"));
			arrow.position = pt(place.width / 2, place.height / 2);
			arrow.play(0);
			// Rows come from the left, against the names from the right, and each starts one frame
			// after the row above it.
			slideIn(row, 12 + k, -this.width, 31);
			// Row k is at rest at frame 18 + k, so its new value drops in one frame later.
			appear(result, 19 + k, scaleTo(frames(4), 0.9), scaleTo(frames(2), 1));
			appear(arrow, end);
		});

		const ground = find(bottom, "img_tptpcg_di", Picture);
		// Has to follow the loop, which leaves `y` at the last row's lower edge. With a panel 400
		// high and `y` at 220, the ground becomes 190 high.
		ground.stretch(ground.width, bottom.height - y + PADDING);
		appear(ground, 11);
		appear(find(bottom, "img_tptpcg_dianjiguanbi", Node), end);
	}
}
