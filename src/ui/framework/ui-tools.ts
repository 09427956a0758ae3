/** The helpers that every screen uses, as one object. What only computes stands in src/model. */
import { Angles } from "#model/angles";
import { CostTest } from "#model/cost-test";
import { Formats } from "#model/formats";
import { GameVersion } from "#model/game-version";
import * as Items from "#model/items";
import { Lists } from "#model/lists";
import { DianJiangTai } from "#model/roll-call/dian-jiang-tai";
import { Attention } from "./attention";
import { ChangeLabels } from "./change-labels";
import { Clicks } from "./clicks";
import { Factories } from "./factories";
import { Fit } from "./fit";
import { GuideHighlight } from "./guide-highlight";
import { Motion } from "./motion";
import { Notices } from "./notices";
import { Rewards } from "./rewards";
import { ScrollTo } from "./scroll-to";
import { Shortcuts } from "./shortcuts";
import { Tips } from "./tips";

export const UI_Tools = {
	...Formats,
	...Items,
	...CostTest,
	...Lists,
	...Angles,
	...GameVersion,
	...DianJiangTai,
	...Fit,
	...ScrollTo,
	...Factories,
	...Motion,
	...Attention,
	...Clicks,
	...ChangeLabels,
	...Notices,
	...GuideHighlight,
	...Tips,
	...Rewards,
	...Shortcuts,
};
