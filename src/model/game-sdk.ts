/** The phone host's channel: which one the build is for, its login and its payment. */
import { GAME_CHANNEL } from "#cfg/channels";
import { DataManager } from "./data-manager";

export const GameSdk = {
	isLocalChannel: (): boolean => DataManager.channel === GAME_CHANNEL.LOCAL,
};
