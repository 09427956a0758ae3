/** What the first scene hands over to. It comes with the game, which nobody sees before. */
import "#ui/host/index";
import { HOST_CLASS } from "#host/host";
import { AudioManager } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { NetManager } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";

export function beginGame(): void {
	if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "showLoginGameWindow");
	DataManager.init();
	SceneManager.init();
	AudioManager.init();
	NetManager.initNet();
	SceneManager.showLogin();
}
