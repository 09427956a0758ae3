/*
 * Registers the daily tasks as a screen of their own, and the two task pop-ups as show and remove
 * pairs that the top layer gains by name, in its type as well.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { MainTaskLayer } from "./main-task-layer";
import { TaskDailyScreen } from "./task-daily-screen";
import { TaskMainLayer } from "./task-main-layer";

defineScreen(LAYER_ID.TASKDAILY, TaskDailyScreen);

/**
 * Sets the tab before the layer enters, as `TaskMainLayer` reads `btnType` only then.
 */
const onTab = (tab: number) => (): [] => {
	TaskMainLayer.btnType = tab;
	return [];
};

const tasks = {
	taskMainLayer: pair("showTaskMainLayer", "removeTaskMainLayer", TaskMainLayer, {
		sample: onTab(TaskMainLayer.BTN_TYPE.TASKDAILY),
		samples: { book: onTab(TaskMainLayer.BTN_TYPE.TAIPING) },
	}),
	mainTaskLayer: pair("showTaiPingMagicBook", "removeMainTaskLayer", MainTaskLayer, { sample: () => [] }),
};
definePairs(tasks);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof tasks> {}
}
