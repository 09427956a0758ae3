/*
 * Registers the friends screen, with samples that each choose a tab by writing it into
 * friendsArgs, the state shared with the screen.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ID_APPLY_LIST, ID_BLACKLIST, ID_GET_LIST, type ListId } from "#model/friends/friend-lists";
import { defineScreen } from "#ui/framework/screens";
import { friendsArgs } from "./args";
import { FriendsLayer } from "./friends-layer";
import "./popups";

/**
 * Returns a function, so the tab is set when a sample runs and not while this module loads.
 */
const at = (tab: ListId) => (): void => {
	friendsArgs.tab = tab;
};
defineScreen(LAYER_ID.FRIENDS, FriendsLayer, {
	samples: { gifts: at(ID_GET_LIST), blocked: at(ID_BLACKLIST), applicants: at(ID_APPLY_LIST) },
});
