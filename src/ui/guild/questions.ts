/** What more than one of the guild's screens keeps asking for. `answered` runs when the reply has been read. */
import type { guidDynamic } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import type { Node } from "#kit";
import { MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import { isOfficer } from "#model/guild/members";
import { MSG_ArmyGroup_Enter, MSG_ArmyGroup_GetApplyList, MSG_ArmyGroup_GetNews } from "#msg/guild";
import { onGuildReply } from "#utils/guild-replies";
import { type Ask, keepAsking } from "#utils/keep-asking";

export function askingForGuild(node: Node, answered: () => void): Ask {
	const heard = onGuildReply<"6901">((reply) => {
		// Stored before `answered` runs, because the callback gets no data and has to read it from
		// the model.
		MSG_ArmyGroup_Enter.recv(reply);
		answered();
	});
	return keepAsking(node, () => MSG_ArmyGroup_Enter.send(undefined, heard));
}

export function askingForApplications(node: Node, answered: () => void): Ask {
	const heard = onGuildReply<"6906">(
		(reply) => {
			MSG_ArmyGroup_GetApplyList.recv(reply);
			answered();
		},
		{ [MSG_RESULT_ARMYGROUP.NO_RIGHT]: STRID.WCQX },
	);
	// The position is checked at each asking, not once, as it can change while the screen is open.
	// For a plain member nothing is sent, so `answered` does not run either.
	return keepAsking(node, () => isOfficer() && MSG_ArmyGroup_GetApplyList.send(heard));
}

export function askingForNews(node: Node, answered: (news: guidDynamic[]) => void): Ask {
	const heard = onGuildReply<"6915">((reply) => {
		MSG_ArmyGroup_GetNews.recv(reply);
		// Unlike the other two, this one hands the list straight to the callback.
		answered(MSG_ArmyGroup_GetNews.serverInfo.newsList);
	});
	return keepAsking(node, () => MSG_ArmyGroup_GetNews.send(heard));
}
