/*
 * Ties the friends pop-ups to show and remove names on the top layer and supplies made-up players
 * to open them with. The interface merge at the end gives TopLayer the same names as types, which
 * is why a recommended player's row can call showFriendInfoLayer.
 */
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { AddFriendLayer } from "./add-friend-layer";
import { FriendInfoLayer } from "./friend-info-layer";
import { RecommendFriends } from "./recommend-friends";

const someone = (): RoleFriendInfo =>
	RoleFriendInfo.of({
		name: "Old Ferryman",
		level: 64,
		quality: 4,
		uniformId: 1,
		zhanli: 184_300,
		guidName: "Peach Garden",
	});

/**
 * By index, lastLog is 0, 1, 128, 2187, 16384 and 78125, so the first player counts as online and
 * the others as away. Quality runs 5, 4, 3, 2, 5, 4, and the second player is already applied to.
 */
const strangers = (): RoleFriendInfo[] =>
	["Mei Lan", "Iron Fan", "Quiet Tiger", "Du Fei", "Straw Boat", "Han Yue"].map((name, i) =>
		RoleFriendInfo.of({
			...someone(),
			name,
			sex: (i + 1) % 2,
			quality: 5 - (i % 4),
			lastLog: i ** 7,
			isSendApply: i === 1,
		}),
	);

const friends = {
	recommendFriends: pair("showRecommendFriends", "removeRecommendFriends", RecommendFriends, {
		entry: "constructor",
		sample: () => [strangers()],
		samples: { nobody: () => [[]] },
	}),
	friendInfoLayer: pair("showFriendInfoLayer", "removeFriendInfoLayer", FriendInfoLayer, {
		entry: "constructor",
		sample: () => [someone()],
		samples: { friend: () => [someone(), true], blocked: () => [someone(), false, true] },
	}),
};
definePairs(friends);

defineExhibit({
	name: "AddFriendLayer",
	open: () => void SceneManager.getTopLayer().addChild(new AddFriendLayer(() => {})),
	close: () => SceneManager.getTopLayer().removeAllLayers(),
});

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof friends> {}
}
