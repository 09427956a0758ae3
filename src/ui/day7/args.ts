import type { Thing } from "#model/items";

export const day7Args = {
	/** What the carnival shows as won when the claim that is under way succeeds. */
	_getItems: [] as Thing[],
};
