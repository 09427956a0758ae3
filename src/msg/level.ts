/** The idle screen's cities. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims the reward for passing a city. */
export const MSG_level_city_reward = {
	send: (_callback: ReplyCallback): void => pending("MSG_level_city_reward.send", undefined),
};
