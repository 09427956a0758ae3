/** What every screen needs is made ready in spare time, from the login scene on: then a tap finds it there. */
import { figureFiles, fonts, Panel, painting, readLayoutsAhead, spareTime, TEXT_FACE } from "#kit";
import { readMessagesAhead } from "#net/schema";

/** How the names of the layouts begin that are read first: those of the tab bar's screens. */
const FIRST_LAYOUTS = ["zhujiemian", "zhenrong", "shangcheng", "tiaozhan_"];
/** The first sign that a typeface lacks makes the browser look through those of the system: once for each weight. */
const FOREIGN = "★";
const WEIGHTS = [false, true];
/** All heroes are built and move like this one. */
const HERO = "res/roleani/hero.json";

export function prepareScreens(): void {
	const ground = new Panel();
	ground.ground = "skin/lacquer";
	painting.ahead(ground);
	for (const name of FIRST_LAYOUTS) readLayoutsAhead(`res/ui/${name}`);
	spareTime.fill(
		() => void figureFiles.load(HERO),
		...WEIGHTS.map((bold) => () => void fonts.width(FOREIGN, { face: TEXT_FACE, size: 20, bold })),
		() => {
			readMessagesAhead();
			readLayoutsAhead("res/ui/");
		},
	);
}
