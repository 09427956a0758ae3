/** The social features that the overseas publisher's host offers. What the host answers arrives in src/ui/host. */
import { GAME_CHANNEL } from "#cfg/channels";
import { STRS } from "#cfg/texts";
import { HOST_CLASS, type HostCall } from "#host/host";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { ports } from "#model/ports";
import { bindAward } from "./invite-tasks";
import type { SocialFriend } from "./social-friends";

// News from the host
export const FRIENDS_LISTED = "the host has listed the social friends";
export const INVITE_SENT = "the host has sent an invitation";
export const ACCOUNT_BOUND = "the host has bound the account";

/** The bind state in which the host is to be asked for a binding. */
const TO_BE_BOUND = 2;

function callHost(...call: HostCall): void {
	if (VeshkaManager.isVeshkaChannel()) ports.callHost(...call);
}

let finished: SocialFriend[] = [];

/** What it holds is the phone's and not the account's, so it lasts for the run. */
export const VeshkaManager = {
	/** As the host has last reported it. */
	VESHKA_BIND_STATE: null as number | null,
	/** Of the friend whose invitation is under way. */
	nickname: "",
	/** The host's list of friends, as it came. */
	FriendsList: [] as readonly string[],

	isVeshkaChannel: (): boolean => DataManager.channel === GAME_CHANNEL.VESHKA,
	wantsBinding: (): boolean => VeshkaManager.VESHKA_BIND_STATE === TO_BE_BOUND,

	showCustomerService: (): void => callHost(HOST_CLASS.NATIVE, "jsSdkCustomService"),
	getEnableInviteFriendsList: (): void => callHost(HOST_CLASS.NATIVE, "jsGetFriendsList"),

	bindAccount(): void {
		const rewards = getItemListByStr(bindAward()).map(({ name, num }) => `${name}x${num}`);
		callHost(HOST_CLASS.NATIVE, "jsBindingAccount", [STRS["1091"], ...rewards].join("\n"));
	},

	inviteFriendById({ id, nickname }: SocialFriend): void {
		if (VeshkaManager.isVeshkaChannel()) VeshkaManager.nickname = nickname;
		callHost(HOST_CLASS.NATIVE, "jsInviteFriendById", id);
	},

	/** The friends with their downloaded heads. */
	getFbFriendsList: (): SocialFriend[] | null => (finished.length > 0 ? finished : null),
	setFbFriendsList(list: SocialFriend[]): void {
		finished = list;
	},
};
