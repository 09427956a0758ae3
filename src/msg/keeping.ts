import { perAccount } from "#model/per-account";

/** The half of a message that keeps in `serverInfo` what `read` makes of a reply, until the account ends. */
export function keeping<Given extends object, Info>(
	read: (reply: Partial<Given>) => Info,
	then?: (info: Info, reply: Partial<Given>) => void,
) {
	const heard = perAccount(() => ({ info: read({}) }));
	return {
		get serverInfo(): Info {
			return heard().info;
		},
		recv(reply: Partial<Given>): void {
			heard().info = read(reply);
			then?.(heard().info, reply);
		},
	};
}
