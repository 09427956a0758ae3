/** One of the player's friends in the social network. */
export interface SocialFriend {
	id: string;
	nickname: string;
	/** Of his head. */
	address: string;
	/** The path under which the head can be shown, once it is downloaded. */
	picture?: string;
}

/** From the host's texts: id, name in URI escapes with "+" for blanks, and the address, which may hold commas itself. */
export function readSocialFriends(entries: readonly string[]): SocialFriend[] {
	return entries
		.filter((entry) => entry !== "")
		.map((entry) => {
			const [id = "", name = "", ...address] = entry.split(",");
			return { id, nickname: decoded(name).replaceAll("+", " "), address: address.join(",") };
		});
}

function decoded(name: string): string {
	try {
		return decodeURI(name);
	} catch {
		return name;
	}
}
