/** The helpers that every screen uses, as one object. What only computes stands in src/model. */
import { Angles } from "#model/angles";
import { CostTest } from "#model/cost-test";
import { Formats } from "#model/formats";
import * as Items from "#model/items";
import { Lists } from "#model/lists";
import { ChangeLabels } from "./change-labels";
import { Clicks } from "./clicks";
import { Factories } from "./factories";
import { Fit } from "./fit";
import { GuideHighlight } from "./guide-highlight";
import { Motion } from "./motion";
import { Rewards } from "./rewards";
import { Tips } from "./tips";

export const UI_Tools = {
	...Formats,
	...Items,
	...CostTest,
	...Lists,
	...Angles,
	...Fit,
	...Factories,
	...Motion,
	...Clicks,
	...ChangeLabels,
	...GuideHighlight,
	...Tips,
	...Rewards,
};
