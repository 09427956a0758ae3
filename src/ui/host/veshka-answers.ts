/** What the overseas publisher's host calls. It may do so at any time, whatever screen is shown. */
import { int } from "#cfg/table";
import type { ClientObjects } from "#host/host";
import { announce } from "#kit";
import { ACCOUNT_BOUND, FRIENDS_LISTED, INVITE_SENT, VeshkaManager } from "#model/invite/veshka-manager";

function tell(news: string): void {
	// On other channels the news is dropped, so callers needn't ask first.
	if (VeshkaManager.isVeshkaChannel()) announce(news);
}

export const VeshkaAnswers = {
	callbackFriendsList(list: unknown): void {
		// Anything but an array becomes an empty list. It is stored before the news goes out, so
		// listeners find the new friends.
		if (VeshkaManager.isVeshkaChannel()) VeshkaManager.FriendsList = Array.isArray(list) ? list.map(String) : [];
		tell(FRIENDS_LISTED);
	},
	callbackInviteFriends: (_id: string): void => tell(INVITE_SENT),
	callbackToGetBindRewards: (): void => tell(ACCOUNT_BOUND),
	setVESHKABindState(state: string | number): void {
		// Stored first, so the question below is asked with the new state in place.
		VeshkaManager.VESHKA_BIND_STATE = int(state);
		if (VeshkaManager.wantsBinding()) VeshkaManager.bindAccount();
	},
} satisfies ClientObjects["VeshkaManager"];
