/**
 * The pop-ups whose features are not built yet: names of show, remove and reference. Asking for one tells the player that
 * it is not open yet; its reference reads null. A feature that is built takes its lines out and declares its own pairs.
 *
 * Beside each stands what its builder needs: the class with the operation that gets the arguments of the show, and the
 * options of `pair`. "Class()" means that nothing is called, "new Class(x)" that the constructor gets them. Where a pair
 * has rules of its own they stand above it, for `extendHost`. References without a name here are read by nobody else.
 */

// biome-ignore format: one line each
export const PENDING_PAIRS = [

	// ---- lineup

	// ---- lineup pickers, details of owned things

	// ---- recruitment

	// ---- equipment

	// ---- heroes and their collection

	// ---- treasures, uniforms, treasure snatching







	// ---- soul gathering, horse race
] as const satisfies readonly (readonly [show: string, remove: string, reference: string])[];
