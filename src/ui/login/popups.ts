/*
 * Hangs the login's pop-ups on the shared top layer, so that other code opens and closes them by
 * method name without importing their classes. One table pairs each class with its methods and
 * sample arguments; `definePairs` takes the table, and the type declaration at the end is derived
 * from it. The older menu has no pair and gets its slot and remover by hand.
 */
import { makeStr, STRID } from "#cfg/texts";
import type { Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { definePairs, extendHost, type PairsOf, pair } from "#ui/framework/top-layer";
import { ZEPHLoginOfHint } from "./account-hint-layer";
import { ZEPHLoginOfLogin } from "./account-login-layer";
import { ZEPHLoginOfBinding, ZEPHLoginOfRegister } from "./account-name-layers";
import { LoginChooseServer } from "./choose-server-layer";
import { TopLoginNoticeLayer } from "./notice-layer";
import { LoginRoleLayer } from "./older/login-role-layer";

const NOTICE = `Welcome to the Three Kingdoms!

The servers rest on Tuesday from four to five in the morning. Your heroes march on meanwhile, and what they find waits for you.

Whoever could not play last week finds something in the mail.`;

const SERVERS = [
	{ serverId: "1", serverName: "Peach Garden", ip: "", port: 0, state: 1 },
	{ serverId: "2", serverName: "Red Cliffs", ip: "", port: 0, state: 2 },
	{ serverId: "3", serverName: "Hulao Pass", ip: "", port: 0, state: 3 },
	{ serverId: "4", serverName: "Five Plains", ip: "", port: 0, state: 2 },
	{ serverId: "5", serverName: "Changban", ip: "", port: 0, state: 1 },
];

/**
 * Each key becomes a property of the top layer; `NoticeGate`, for one, reads `loginNoticeLayer` to
 * see whether the notice is open. Renaming a key or method therefore reaches its callers.
 */
const login = {
	loginNoticeLayer: pair("showLoginNoticeLayer", "removeLoginNoticeLayer", TopLoginNoticeLayer, {
		sample: () => [NOTICE],
	}),
	loginChooseServerLayer: pair("showLoginChooseServerLayer", "removeLoginChooseServerLayer", LoginChooseServer, {
		sample: () => [SERVERS],
	}),
	zephLoginOfLogin: pair("showZEPHLoginOfLoginLayer", "removeZEPHLoginOfLoginLayer", ZEPHLoginOfLogin, {
		sample: () => [() => {}],
	}),
	zephLoginOfRegister: pair("showZEPHLoginOfRegisterLayer", "removeZEPHLoginOfRegisterLayer", ZEPHLoginOfRegister, {
		sample: () => [() => {}],
	}),
	zephLoginOfBinding: pair("showZEPHLoginOfBindingLayer", "removeZEPHLoginOfBindingLayer", ZEPHLoginOfBinding, {
		sample: () => [() => {}],
	}),
	zephLoginOfHint: pair("showZEPHLoginOfHintLayer", "removeZEPHLoginOfHintLayer", ZEPHLoginOfHint, {
		sample: () => [() => {}, null, `${makeStr(STRID.YSFDL, "GuanYu")}\n${makeStr(STRID.YZHLZ, 123456789)}`],
	}),
	// It goes only with its scene.
	loginRoleLayer: pair("showLoginRoleLayer", "", LoginRoleLayer, {
		// The layer draws random names from `DataManager` as it enters, so that is set up first;
		// the layer itself takes no arguments.
		sample() {
			DataManager.init();
			return [];
		},
	}),
};
definePairs(login);
extendHost({
	loginMenuLayer: null,
	// `enterWithRole` calls this on every entry, so the slot is usually null by then. A plain
	// method, because `this` must be the top layer.
	removeLoginMenuLayer() {
		this.removeLayer(this.loginMenuLayer);
		this.loginMenuLayer = null;
	},
});

/**
 * Types only. A new pair in `login` shows up here by itself, but whatever `extendHost` adds must
 * be declared by hand.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof login> {
		/** Nothing puts one here: the older start screen has its menu beside itself. */
		loginMenuLayer: Node | null;
		removeLoginMenuLayer(): void;
	}
}
