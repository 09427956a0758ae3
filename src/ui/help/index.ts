/*
 * Registers the help pop-up under its show and remove calls, and merges them into the TopLayer
 * type so that callers can use them.
 */
import { STRID } from "#cfg/texts";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { HELP_ID } from "./args";
import { TopHelp } from "./top-help";

const help = {
	topHelp: pair("showTopHelp", "removeTopHelp", TopHelp, {
		sample: () => [HELP_ID.RCFB],
		samples: { long: () => [HELP_ID.VICEHEROSTAGE, STRID.JDCK], unwritten: () => [0] },
	}),
};
definePairs(help);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof help> {}
}
