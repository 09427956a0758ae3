/*
 * Registers the invitation screen with a sample for each tab, and has hearHost run when the host
 * is built. Each sample fills in friends, asks for the invitation state and then turns to its tab.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { readSocialFriends } from "#model/invite/social-friends";
import { VeshkaManager } from "#model/invite/veshka-manager";
import { askInviteState } from "#msg/invite";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { onHostBuilt } from "#ui/framework/top-layer";
import { FBFriendsLayer } from "./fb-friends-layer";
import { hearHost } from "./requests";

const at = (tab: number) => (): void => {
	VeshkaManager.FriendsList = ["1,Maya+Ortiz,", "2,Jun+Park,", "3,Zo%C3%AB+Martin,", "4,Ada+Lin,", "5,Tomas+Berg,"];
	// Stored as a finished list, so the screen skips the download of heads.
	VeshkaManager.setFbFriendsList(readSocialFriends(VeshkaManager.FriendsList));
	askInviteState(() => {
		const screen = SceneManager.getCurLayer();
		if (screen instanceof FBFriendsLayer && screen.running) screen.showTab(tab);
	});
};
const { FRIEND, TASK, BIND } = FBFriendsLayer.BTN;
defineScreen(LAYER_ID.FBFRIENDS, FBFriendsLayer, { sample: at(FRIEND), samples: { tasks: at(TASK), bind: at(BIND) } });

onHostBuilt.push(hearHost);
