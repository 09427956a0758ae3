import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { FriendInfoLayer } from "./friend-info-layer";

const someone = (): RoleFriendInfo =>
	RoleFriendInfo.of({
		name: "Old Ferryman",
		level: 64,
		quality: 4,
		uniformId: 1,
		zhanli: 184_300,
		guidName: "Peach Garden",
	});

const friends = {
	friendInfoLayer: pair("showFriendInfoLayer", "removeFriendInfoLayer", FriendInfoLayer, {
		entry: "constructor",
		sample: () => [someone()],
		samples: { friend: () => [someone(), true], blocked: () => [someone(), false, true] },
	}),
};
definePairs(friends);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof friends> {}
}
