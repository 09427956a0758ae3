/** Where the game's services are. */
import { DataManager } from "#model/data-manager";
import { addressOf } from "./address-of";
import { settings } from "./settings";

/** A server of the server list, as `DataManager.serverUrl` keeps it. One without an ip is where the list came from. */
export const serverOf = (ip: string, port: number): string =>
	ip ? `${ip}:${port}` : settings.SERVER_LIST_HOST || settings.origin;

/** Where a game server takes the game's messages. */
export const GAME_PATH = "/VarnokServer/coreservlet";

/** The game server that the player has chosen, or the one that the settings name. */
export const gameServer = (path: string): string => addressOf(DataManager.serverUrl || settings.OUTNET, path);

/** The services of the signed queue. */
export const LOGIN_URL = {
	get LOGIN(): string {
		return addressOf(settings.LOGIN_HOST, "/login/login.jsp");
	},
	get AUTOMATIC_LOG_ON(): string {
		return addressOf(settings.LOGIN_HOST, "/login/register.jsp");
	},
	get BIND_ON_ACCOUNT(): string {
		return addressOf(settings.LOGIN_HOST, "/login/binduser.jsp");
	},
	get CHANGE_PWD(): string {
		return addressOf(settings.LOGIN_HOST, "/login/altepassword.jsp");
	},
	get GAIN_SERVER_LIST(): string {
		return addressOf(settings.SERVER_LIST_HOST, "/server/getserverlist.jsp");
	},
	get GAIN_SERVER_NOTICE(): string {
		return addressOf(settings.SERVER_LIST_HOST, "/server/getnotice.jsp");
	},
	get GET_PAY_SWITCH(): string {
		return addressOf(settings.PARAMETER_HOST, "/zeph_version_manager/getSingleParameter");
	},
};
