/*
 * Sets the scene used for logging in and registers the login screens with `exhibitNode`, each with
 * a function that builds it on its own, preparing the player data first where the screen needs it.
 */
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { MSG_auto_register } from "#msg/login";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { scenes } from "#ui/framework/screens";
import { downloadPanel, MIB } from "#update/download-panel";
import { onReply } from "#utils/replies";
import { LoginCreateRoleLayer } from "./create-role-layer";
import { LoginScene } from "./login-scene";
import { TopLoginMenuLayer } from "./older/login-menu-layer";
import { LoginStartLayer } from "./older/login-start-layer";
import "./popups";

scenes.login = LoginScene;

exhibitNode("DownloadPanel", () => downloadPanel(2.4 * MIB, () => {}));
// As somebody new, whom its start button leads into the prologue.
exhibitNode("LoginStartLayer", () => {
	DataManager.init();
	DataManager.channel = GameSdk.getChannelName();
	// Nobody waits for the reply: the layer is returned at once, and the account is filled in when
	// it comes.
	MSG_auto_register.send(onReply(MSG_auto_register.recv));
	return new LoginStartLayer();
});
exhibitNode("LoginCreateRoleLayer", () => {
	DataManager.init();
	return new LoginCreateRoleLayer();
});
exhibitNode("TopLoginMenuLayer", () => new TopLoginMenuLayer());
