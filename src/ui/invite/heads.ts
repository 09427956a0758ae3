import { pictures } from "#kit";
import type { SocialFriend } from "#model/invite/social-friends";
import { NET2 } from "#net/net2";

const ATTEMPTS = 2;

/**
 * Downloads the friends' heads one after the other. After a time-out the rest stay without one: each might take as long.
 * The overlay is the caller's to take away.
 */
export function fetchHeads(friends: readonly SocialFriend[], done: () => void, attempt = 1): void {
	const [friend, ...rest] = friends;
	if (!friend) return done();
	NET2.send(
		friend.address,
		(_failed, image) => {
			if (image) friend.picture = pictures.adopt(image);
			if (image || attempt === ATTEMPTS) fetchHeads(rest, done);
			else fetchHeads(friends, done, attempt + 1);
		},
		done,
	);
}
