import type { Replies } from "#cfg/messages.gen";
import { perAccount } from "#model/per-account";
import type { MsgId } from "#net/net";
import { type WholeReply, whole } from "#net/schema";

/** The half of a message that keeps in `serverInfo` what `read` makes of a reply, until the account ends. */
export function keeping<Id extends MsgId, Info>(
	id: Id,
	read: (reply: WholeReply<Id>) => Info,
	then?: (info: Info, reply: WholeReply<Id>) => void,
) {
	const heard = perAccount(() => ({ info: read(whole(id)) }));
	return {
		get serverInfo(): Info {
			return heard().info;
		},
		recv(reply: Partial<Replies[Id]>): void {
			const told = whole(id, reply);
			heard().info = read(told);
			then?.(heard().info, told);
		},
	};
}
