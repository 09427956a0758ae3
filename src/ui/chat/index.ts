/*
 * Wires the private chat into the game once the module is loaded. It registers the window with the
 * top layer, hands the message module its handlers, and gives each newly built host the floating
 * button and a repeated look at the connection. The handlers fetch the window at every call, so
 * they also work while there is none.
 */
import { listen } from "#kit";
import { chatScreens, WSChat } from "#msg/chat";
import { SceneManager } from "#ui/framework/scene-manager";
import { definePairs, onHostBuilt, type PairsOf, pair } from "#ui/framework/top-layer";
import { ChatLayer, GetAMsg } from "./chat-layer";
import { noTalks, sampleTalks } from "./samples";
import { SuspendChatWindowLayer } from "./suspend-chat-window-layer";

const chat = {
	chatLayer: pair("showChatLayer", "removeChatLayer", ChatLayer, {
		retained: true,
		sample: sampleTalks,
		samples: { nobody: noTalks },
	}),
};
definePairs(chat);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof chat> {}
}

chatScreens.takePrivate = GetAMsg;
// With no window the answer is `false`, the same as from a window that refuses the text.
chatScreens.takeBack.push((said) => SceneManager.getTopLayer().chatLayer?.takeBack(said) ?? false);
chatScreens.letGo.push((said) => SceneManager.getTopLayer().chatLayer?.letGo(said));

/** Seconds between two looks at the line, and after a phone has woken: the old one would bring what was said meanwhile. */
const LOOK = 1;
const CATCHES_UP = 3;

onHostBuilt.push((host) => {
	const watch = (): void => host.schedule(WSChat.RenewChat, LOOK, Number.POSITIVE_INFINITY, CATCHES_UP);
	watch();
	listen(host, "game_on_show", watch);
	host.suspendChatWindow = host.addChild(new SuspendChatWindowLayer(), SuspendChatWindowLayer.DEPTH);
});
