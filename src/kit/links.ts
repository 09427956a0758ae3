/** Pages outside the game: payment, rating, the forum. Their addresses come from servers. */
import { log } from "./log";

export const links = {
	/** Opens the page beside the game. Filled by the host. */
	show: (_address: string): void => {},

	/** Takes only addresses of the web, as others could run as code here. Says whether this one was taken. */
	open(address: string): boolean {
		const taken = /^https?:\/\//i.test(address);
		if (taken) links.show(address);
		else log.error("an address that is none of the web is not opened");
		return taken;
	},
};
