import { chatScreens } from "#msg/chat";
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

onHostBuilt.push((host) => {
	host.suspendChatWindow = host.addChild(new SuspendChatWindowLayer(), SuspendChatWindowLayer.DEPTH);
});
