/*
 * Registers the screens of the four directions and their two pop-ups, all as a side effect of
 * being imported. The samples share one made-up info reply, because the shop and both pop-ups read
 * the server's info and not just their arguments.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { CampId } from "#model/four-directions/four-directions";
import { MSG_zhengzhan_info } from "#msg/four-directions";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopZhengZhanBattle } from "./top-zheng-zhan-battle";
import { TopZhengZhanTask } from "./top-zheng-zhan-task";
import { ZhengZhanSiFangLayer } from "./zheng-zhan-si-fang-layer";
import { ZhengZhanSiFangShop } from "./zheng-zhan-si-fang-shop";

/**
 * The nested parts are JSON text inside the reply, so they are put through stringify here. Only
 * camp 2 gets a stage.
 */
const someWay = (): void =>
	MSG_zhengzhan_info.recv({
		duplicateInfo2: JSON.stringify({ duplicateId: 650204, diJiGuan: 3 }),
		taskInfo: JSON.stringify({ 1: 2, 2: 1 }),
		shopInfo: JSON.stringify({ 1: 2, 2: 5 }),
	});

defineScreen(LAYER_ID.ZHENGZHANSIFANG, ZhengZhanSiFangLayer);
defineScreen(LAYER_ID.ZHENGZHANSIFANGSHOP, ZhengZhanSiFangShop, { sample: someWay });

const fourDirections = {
	topZhengZhanBattle: pair("showTopZhengZhanBattle", "removeTopZhengZhanBattle", TopZhengZhanBattle, {
		sample(): [CampId] {
			someWay();
			// Has to be 2, the one camp that someWay gives a stage.
			return [2];
		},
	}),
	topZhengZhanTask: pair("showTopZhengZhanTask", "removeTopZhengZhanTask", TopZhengZhanTask, {
		sample() {
			someWay();
			return [];
		},
	}),
};
definePairs(fourDirections);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof fourDirections> {}
}
