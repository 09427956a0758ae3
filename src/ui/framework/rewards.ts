/** What the player has just got. */
import { ui_piaochutishikuang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	delay,
	director,
	fadeIn,
	fadeOut,
	find,
	moveBy,
	Node,
	Panel,
	parallel,
	pt,
	removeSelf,
	sequence,
	Text,
} from "#kit";
import type { ItemRecord } from "#model/items";
import { Factories } from "#utils/factories";
import { floating } from "#utils/floating";
import { ItemCell } from "./item-cell";
import { SceneManager } from "./scene-manager";

/** The name of the node that shows what was received. */
export const REWARD_STRIP = "reward strip";
const DEPTH = 99_999;
/** As many as fit side by side. */
const IN_STRIP = 4;

/** Whose chest the reward box preview shows. */
export const BOX_TYPE = {
	/** The guild's offerings. */
	ARMYGROUP_SKY: 1,
	/** Points of the daily tasks. */
	JIFENTASK_BOX: 4,
	/** The fortune bowl. */
	ZHAOCAI_BOX: 5,
	/** A city of the idle map. */
	DUP_CHALLENGE_BOX: 6,
	/** Tactics mastery. */
	MAGIC_INLAY_BOX: 7,
} as const;

/** A row of things that rises, stays for a moment and goes; it blocks nothing. */
export class PopRewardLayer extends Node {
	constructor(list: readonly ItemRecord[], multiple = 0) {
		super();
		this.name = REWARD_STRIP;
		this.cascadeOpacity = true;
		this.opacity = 0;
		this.y = 100;
		const ui = this.addChild(Factories.getUI(ui_piaochutishikuang_json));
		find(ui, "lb_pctsk_shuoming", Text).text = STRID.GXHDJL;
		find(ui, "pl_pctsk_jiabei", Panel).visible = multiple !== 0;
		find(ui, "alb_pctsk_jiabei", Text).text = `×${multiple}`;
		const first = list.length === 1 ? 380 : 280;
		list.forEach((item, i) => {
			const cell = new ItemCell().showItem(item);
			cell.position = pt(first + 100 * i, 100);
			this.addChild(cell, 5);
		});
	}

	show(): void {
		const rise = director.height / 2 - 200;
		const step = (fade: typeof fadeIn) => parallel(fade(0.3), moveBy(0.3, 0, rise));
		this.run(sequence(step(fadeIn), delay(0.7), step(fadeOut), removeSelf()));
		floating.begin(1.3);
	}
}

export const Rewards = {
	/**
	 * A few things show in a strip. More of them fly up by name, or, with `isShowMany`, are listed in a pop-up.
	 * `multiple`: how many times the reward was given.
	 */
	showReward(list: readonly ItemRecord[], isShowMany = false, multiple?: number): void {
		if (list.length <= IN_STRIP) {
			const strip = new PopRewardLayer(list, multiple);
			director.scene?.addChild(strip, DEPTH);
			strip.show();
		} else if (isShowMany) SceneManager.getTopLayer().showManyRewardsListLayer(list);
		else SceneManager.ShowRewardList(list);
	},
};
