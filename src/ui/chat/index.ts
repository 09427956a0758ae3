import { listen } from "#kit";
import { chatScreens, WSChat } from "#msg/chat";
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

/** Seconds after a phone has woken in which the old line would bring what was said meanwhile. */
const CATCHES_UP = 3;

onHostBuilt.push((host) => {
	listen(host, "game_on_show", () => host.scheduleOnce(WSChat.RenewChat, CATCHES_UP));
	host.suspendChatWindow = host.addChild(new SuspendChatWindowLayer(), SuspendChatWindowLayer.DEPTH);
});
