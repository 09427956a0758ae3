/*
 * Registers the recruiting pop-ups with the top layer, each as a pair of a show and a remove
 * method, with sample arguments to open it. The same `recruit` object feeds the registration and
 * the type of `TopLayer`, so a pair added there is callable by name elsewhere without a second
 * declaration.
 */
import type { DrawResult } from "#model/recruit/results";
import { ZHAOXIAN_PROPTYPE } from "#model/recruit/zhao-xian-manager";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ZhenYing_ShowTankChip_Ten } from "./show-tank-chip-ten";
import { ZhaoXian_ShowTank_One } from "./show-tank-one";
import { ZhaoXian_ShowTank_Ten } from "./show-tank-ten";
import { ZHAOXIAN_ID } from "./ways";
import { XingYunMingJiangLayer } from "./xing-yun-ming-jiang-layer";
import { ShenJiangZhaoMuLayer, ZhanJiangZhaoMuLayer } from "./zhao-mu-layer";
import { ZhaoXianYuLanLayer } from "./zhao-xian-yu-lan-layer";

const hero = (id: number): DrawResult => [ZHAOXIAN_PROPTYPE.TANK, id, 1];
const fragments = (id: number): DrawResult => [ZHAOXIAN_PROPTYPE.SUIPIAN, id, 10];

/**
 * A sample is a list of arguments. With `entry: "constructor"` it has to fit the class's
 * constructor, as in both hero reveals; the chip and star luck windows take theirs in `open`.
 */
const recruit = {
	zhanJiangZhaoMuLayer: pair("showZhanJiangZhaoMuLayer", "removeZhanJiangZhaoMuLayer", ZhanJiangZhaoMuLayer, {
		entry: "constructor",
		sample: () => [],
	}),
	shenJiangZhaoMuLayer: pair("showShenJiangZhaoMuLayer", "removeShenJiangZhaoMuLayer", ShenJiangZhaoMuLayer, {
		entry: "constructor",
		sample: () => [],
	}),
	zhaoXianYuLanLayer: pair("showZhaoXianYuLanLayer", "removeZhaoXianYuLanLayer", ZhaoXianYuLanLayer, {
		sample: () => [MSG_YINYUAN_TYPE.SHENJIANG_ONE],
	}),
	ZhaoXian_ShowTank_One: pair("showZhaoXianShowTankOne", "removeZhaoXianShowTankOne", ZhaoXian_ShowTank_One, {
		entry: "constructor",
		sample: () => [ZHAOXIAN_ID.ZHANJIANG, hero(80030)],
		samples: { fragments: () => [ZHAOXIAN_ID.SHENJIANG, fragments(280029)] },
	}),
	ZhaoXian_ShowTank_Ten: pair("showZhaoXianShowTankTen", "removeZhaoXianShowTankTen", ZhaoXian_ShowTank_Ten, {
		entry: "constructor",
		// The outer brackets are the argument list, the inner ones the draws: ten results, which
		// stand in lines of 4, 4 and 2.
		sample: () => [
			[...[80026, 80020, 80029, 80034, 80021, 80031, 80027, 80032].map(hero), fragments(280018), hero(80033)],
		],
	}),
	ZhenYing_ShowTankChip_Ten: pair(
		"showZhenYing_ShowTankChip_Ten",
		"removeZhenYing_ShowTankChip_Ten",
		ZhenYing_ShowTankChip_Ten,
		{
			// 280001 comes twice on purpose of the sum: five kinds are listed, that one with 5 + 5
			// = 10 pieces, and the star luck is 6 * 10 = 60.
			sample: () => [
				[280042, 280001, 280002, 280009, 280010, 280001].map((id) => ({ tankChipId: id, tankChipNum: 5, starNum: 10 })),
			],
		},
	),
	xingYunMingJiangLayer: pair("showXingYunMingJiang", "removeXingYunMingJiang", XingYunMingJiangLayer, {
		// Two ids, since the window leaves its heads unfilled for any other number.
		sample: () => [[80042, 80001]],
	}),
};
definePairs(recruit);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof recruit> {}
}
