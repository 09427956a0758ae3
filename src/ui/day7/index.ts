/*
 * Registers the carnival's screen with two samples, and exhibits its help layer and a list of
 * recharge rows on their own. A sample reaches its tab through the shared day7Args.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { director, pt, size } from "#kit";
import { Carnival, DAY7_TAB } from "#model/day7/carnival";
import { Day7Manager } from "#model/day7/day7-manager";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { defineScreen } from "#ui/framework/screens";
import { RowList } from "#ui/widgets/row-list";
import { day7Args } from "./args";
import { UI_Day7Cell } from "./day7-cell";
import { Day7HelpLayer } from "./day7-help-layer";
import { Day7Layer } from "./day7-layer";

/**
 * Returns a function, so the tab is written when a sample runs and not while the screen is being
 * defined.
 */
const at = (tab: number) => (): void => {
	day7Args.firstTab = tab;
};
defineScreen(LAYER_ID.DAY7, Day7Layer, {
	retained: true,
	samples: { tasks: at(DAY7_TAB.LEFT), half: at(DAY7_TAB.HALF_PRICE) },
});

exhibitNode("Day7HelpLayer", () => new Day7HelpLayer());

// No tab lists the gifts for recharges.
exhibitNode("Day7RechargeRows", () => {
	// Comes before the rows are mapped, so the model already holds this reply.
	Carnival.UpdateLayer({ day: 3, activityrmb: 30, payreward: "1" });
	const list = new RowList(() => new UI_Day7Cell(() => () => {}));
	list.size = size(684, 520);
	list.position = pt(18, (director.height - list.height) / 2);
	list.present(Day7Manager.getLoginRewardById.all().map(Carnival.rechargeEntry));
	return list;
});
