/** The helpers that every screen uses, as one object. What only computes stands in src/model. */
import { Angles } from "#model/angles";
import { Formats } from "#model/formats";
import { Lists } from "#model/lists";
import { ChangeLabels } from "./change-labels";
import { Factories } from "./factories";
import { Fit } from "./fit";
import { GuideHighlight } from "./guide-highlight";
import { Motion } from "./motion";
import { Tips } from "./tips";

export const UI_Tools = {
	...Formats,
	...Lists,
	...Angles,
	...Fit,
	...Factories,
	...Motion,
	...ChangeLabels,
	...GuideHighlight,
	...Tips,
};
