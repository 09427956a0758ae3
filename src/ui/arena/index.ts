/*
 * Registers the arena's screens and pop-ups with the framework, which happens as soon as this
 * module is imported. Each pop-up is declared once in `arena`, with the names of its show and
 * remove methods, and the types of the top layer follow from that table. The samples run made-up
 * replies through the same `recv` as real ones, so the windows read them from the usual messages.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { MSG_arena_auto_fight, MSG_arena_fight, MSG_arena_ranklist } from "#msg/arena";
import { exhibitScreen } from "#ui/framework/exhibit-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ArenaAutoFight } from "./arena-auto-fight";
import { ArenaLayer } from "./arena-layer";
import { BTN_TYPE, reputationShopArgs } from "./args";
import { JunBeiJingSaiLayer } from "./older/jun-bei-jing-sai-layer";
import { TopFightFiveLayer } from "./older/top-fight-five-layer";
import { ReputationShopLayer } from "./reputation-shop-layer";
import { TopJBJSRank } from "./top-jbjs-rank";

defineScreen(LAYER_ID.JUNBEIJINGSAI, ArenaLayer);
exhibitScreen("JunBeiJingSaiLayer", JunBeiJingSaiLayer);

/**
 * Returns a function, so that the page is set when a sample is opened. Set at once, the last call
 * would win and both samples would open on the rewards.
 */
const at = (tab: number) => (): void => {
	reputationShopArgs.CUR_MENU = tab;
};
defineScreen(LAYER_ID.REPUTATIONSHOP, ReputationShopLayer, {
	sample: at(BTN_TYPE.SHOP),
	samples: { rewards: at(BTN_TYPE.REWARD) },
});

/** Stands in for the owner of a run: every other fight is won. */
let sampled = 0;
function sampleFight(): void {
	// The counter is read before it rises, so the results run 1, 2, 1, 2.
	const fight = { isRaids: 1, result: 1 + (sampled++ % 2), prestige: 20, money: 1600 };
	const result = MSG_arena_fight.recv({ ...fight, rewardItemList: [{ type: 4, id: 70018, num: 2 }] });
	SceneManager.getTopLayer().fightFiveLayer?.pushData(result);
}

const arena = {
	arenaAutoFight: pair("showArenaAutoFight", "removeArenaAutoFight", ArenaAutoFight, {
		sample: () => ["-1"],
		samples: {
			// The reply has to be stored before the pop-up opens, as the window reads its gains
			// from the message.
			summed() {
				MSG_arena_auto_fight.recv({ prestige: 100, rewardStr: "4,70018,3;6,0,9000;4,70017,2;14,0,10;7,0,5;" });
				return ["-1"];
			},
		},
	}),
	jbjsRankInfo: pair("showJBJSRankInfo", "removeJBJSRankInfo", TopJBJSRank, {
		sample() {
			const reward = "12,0,1000;7,0,100;";
			// Odd places get a `uid` and a look, even ones a `tankid`, so both kinds of row are
			// seen. Place 3 becomes rank 4 at level 87, with the uid "npc1-3".
			const tankMessage = ["Lu Meng", "Mei Lan", "Old Huang", "Sun Li", "Guan Suo", "Xiao Yu"].map((roleName, at) => ({
				...(at % 2 ? { uid: `npc1-${at}`, sex: 1, quality: 4, fashionEquipId: 1 } : { tankid: 83000 }),
				...{ rank: at + 1, level: 90 - at, roleName, reward },
			}));
			const own = { roleRank: 128, isHaveRankReward: 1, rankReward: "12,0,450;7,0,35;" };
			MSG_arena_ranklist.recv({
				tankMessage,
				...own,
				isHaveArmRank: 1,
				armRank: 100,
				armRankReward: "12,0,600;7,0,50;",
			});
			return [MSG_arena_ranklist.serverInfo];
		},
	}),
	fightFiveLayer: pair("showFightFiveLayer", "removeFightFiveLayer", TopFightFiveLayer, {
		// `sampleFight` takes the part of `onFightReply`: it must push a result, or the run would
		// stop after its first request.
		sample: () => ["", 5, { OnMsg: sampleFight }],
	}),
};
definePairs(arena);

/**
 * Adds types only; the methods themselves come from `definePairs`. Both are drawn from `arena`, so
 * a new pair there needs no change here.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof arena> {}
}
