/** The helpers that every screen uses, as one object. What only computes stands in src/model. */
import { Angles } from "#model/angles";
import { CostTest } from "#model/cost-test";
import { Formats } from "#model/formats";
import { GameVersion } from "#model/game-version";
import * as Items from "#model/items";
import { Lists } from "#model/lists";
import { DianJiangTai } from "#model/roll-call/dian-jiang-tai";
import { Attention } from "#utils/attention";
import { ChangeLabels } from "#utils/change-labels";
import { Clicks } from "#utils/clicks";
import { Factories } from "#utils/factories";
import { Fit } from "#utils/fit";
import { GuideHighlight } from "#utils/guide-highlight";
import { Motion } from "#utils/motion";
import { Notices } from "#utils/notices";
import { ScrollTo } from "#utils/scroll-to";
import { Tips } from "#utils/tips";
import { Rewards } from "./rewards";
import { Shortcuts } from "./shortcuts";

/**
 * Merges the helper objects into one flat object when the module is loaded. The order of the
 * spreads counts: where two of them share a name, the one further down wins without a warning.
 * Each entry is a copy of the reference, so replacing a function on its source object later does
 * not change it here, and a helper called through this object gets this object as its `this`.
 */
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
