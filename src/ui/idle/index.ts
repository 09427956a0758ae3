/*
 * Registers the idle screen under LAYER_ID.FUBEN, together with samples that put it into a given
 * state. On loading it also links the screen to its surroundings: land grids are read in spare
 * time once the host is built, and the chat's take-back and let-go calls are passed to the
 * screen's chat layer.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { AdventureMainLayer } from "./adventure-main-layer";
import "./older/exhibits";
import "./popups";
import { shortFight } from "#battle/samples";
import { LANDS, type Land } from "#fight2/lands";
import { director, spareTime } from "#kit";
import { unshownRewards } from "#model/idle/unshown-rewards";
import { chatScreens, WSChat } from "#msg/chat";
import { SceneManager } from "#ui/framework/scene-manager";
import { onHostBuilt } from "#ui/framework/top-layer";
import { sampleChat } from "./samples";

/** Does something to the screen once it is on patrol. */
const onPatrol = (act: (screen: AdventureMainLayer) => void) => (): void =>
	director.post("a sample of the idle screen", () => {
		// The post runs later, when another screen may be in front; then the sample does nothing.
		// The further 0.3 seconds run on the screen's own clock.
		const screen = SceneManager.getCurLayer();
		if (screen instanceof AdventureMainLayer) screen.scheduleOnce(() => act(screen), 0.3);
	});

const inLand = (land: Land) => onPatrol(({ fightLayer }) => fightLayer.patrolLayer.switchMap(land));
const fightIn = (land: Land) =>
	onPatrol((screen) => {
		// Kept before the fight starts, in the same order as IdleLoop does it for an event that is
		// won.
		const reward = "6,0,750;29,0,172;4,70018,1;";
		screen.fightLayer.patrolLayer.switchMap(land);
		unshownRewards.keep(reward);
		screen.StartEventFight(shortFight(), reward);
	});

// The hero finds his first way at once.
onHostBuilt.push(() => spareTime.fill(...LANDS.map((land) => () => void land.grid)));

const publicChat = () => {
	// Looked up at each call, since the screen may not exist yet or may have been replaced.
	const screen = SceneManager.layers[LAYER_ID.FUBEN];
	return screen instanceof AdventureMainLayer ? screen.chatLayer : null;
};
// Without a public chat the answer is false, not undefined.
chatScreens.takeBack.push((said) => publicChat()?.takeBack(said) ?? false);
chatScreens.letGo.push((said) => publicChat()?.letGo(said));

defineScreen(LAYER_ID.FUBEN, AdventureMainLayer, {
	samples: {
		volcano: inLand(LANDS[1]),
		snow: inLand(LANDS[2]),
		fight: fightIn(LANDS[0]),
		snowFight: fightIn(LANDS[2]),
		nextCity: onPatrol(({ boss }) => boss.showNextCity()),
		chat: onPatrol(({ chatLayer }) => {
			for (const message of sampleChat()) {
				WSChat.SortChat(message);
				chatLayer.OnChat(message);
			}
		}),
	},
});
