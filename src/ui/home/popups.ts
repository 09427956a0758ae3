/*
 * Ties the home screen's pop-ups to pairs of method names, one to show and one to remove, and
 * hands the table to `definePairs`. The same table gives `TopLayer` its types, so the names that
 * are defined and the names that callers may use cannot drift apart.
 */
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { BIND_TAG, TopAccountLayer, TopRegisterLayer } from "./account-layers";
import { TopChangeNameLayer } from "./change-name-layer";
import { MessageCenterLayer } from "./message-center-layer";
import { TopMoreLayer, TopShopListLayer } from "./more-layer";
import { RoleInfoLayer } from "./role-info-layer";
import { TopSettingLayer } from "./setting-layer";

/**
 * The brackets make the message center colour the name.
 */
const NOTE = "[Lu Meng] challenged you in the arena and was beaten after six rounds. Your rank stands.";

const home = {
	moreLayer: pair("showMoreLayer", "removeMoreLayer", TopMoreLayer, { sample: () => [] }),
	shopListLayer: pair("showTopShopListLayer", "removeTopShopListLayer", TopShopListLayer, { sample: () => [] }),
	roleInfoLayer: pair("showRoleInfoLayer", "removeRoleInfoLayer", RoleInfoLayer, { sample: () => [] }),
	changeNameLayer: pair("showTopChangeNameLayer", "removeTopChangeNameLayer", TopChangeNameLayer, { sample: () => [] }),
	settingLayer: pair("showSettingLayer", "removeSettingLayer", TopSettingLayer, { sample: () => [] }),
	accountLayer: pair("showAccountLayer", "removeAccountLayer", TopAccountLayer, { sample: () => [] }),
	registerLayer: pair("showRegisterLayer", "removeRegisterLayer", TopRegisterLayer, {
		entry: "constructor",
		sample: () => [BIND_TAG.REGISTER],
		samples: { switch: () => [BIND_TAG.SWITCH_ACC] },
	}),
	messageCenterLayer: pair("showMessageCenterLayer", "removeMessageCenterLayer", MessageCenterLayer, {
		// The outer array is the argument list, the inner one the entries that `open` takes.
		sample: () => [[{ time: Date.now(), content: NOTE }]],
		samples: { empty: () => [[]] },
	}),
};
definePairs(home);

/**
 * Declaration merging: a pair added to `home` becomes known on `TopLayer` without a further
 * declaration.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof home> {}
}
