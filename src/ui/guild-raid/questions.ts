/** What several of the raid's screens ask the server alike. */
import { ROLE_FLAG } from "#cfg/role-flag";
import type { Node } from "#kit";
import { raidRecord } from "#model/guild-raid/record";
import type { Camp } from "#model/guild-raid/rules";
import { serverNow } from "#model/session";
import { MSG_ArmyGroup_EnterRaid, MSG_ArmyGroup_GetChapterBox } from "#msg/guild-raid";
import { afterRefresh } from "#ui/framework/after-refresh";
import { onGuildReply } from "#utils/guild-replies";
import { type Ask, keepAsking } from "#utils/keep-asking";

export const askForRaid = (): void => MSG_ArmyGroup_EnterRaid.send(onGuildReply<"6921">(MSG_ArmyGroup_EnterRaid.recv));

/** For what lives on the record that the chapter list has read: it asks only when that tells of another day. */
export function askIfOutdated(ask: Ask): void {
	if (serverNow() >= raidRecord().holdsUntil) ask();
	else ask.whenCaughtUp();
}

/** The close has passed, and the boxes in the guild's records have ended with it. */
export const askForNewDay = (ask: () => void): void => afterRefresh(`${ROLE_FLAG.ARMYGROUP}`, () => ask());

export type BoxList = typeof MSG_ArmyGroup_GetChapterBox.serverInfo;

/** For the camp that is chosen at the time. */
export const askingForBoxes = (node: Node, chosen: () => Camp, show: (list: BoxList, camp: Camp) => void): Ask =>
	keepAsking(node, () => {
		const camp = chosen();
		MSG_ArmyGroup_GetChapterBox.clientInfo.Type = camp;
		MSG_ArmyGroup_GetChapterBox.send(
			onGuildReply<"6924">((reply) => {
				MSG_ArmyGroup_GetChapterBox.recv(reply);
				show(MSG_ArmyGroup_GetChapterBox.serverInfo, camp);
			}),
		);
	});
