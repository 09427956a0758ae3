/**
 * What the first scene loads once the update is through. All features are one module, as every further file costs a
 * phone a round trip. Loading it registers their screens and pop-ups; nothing else needs to know them.
 */
export const features: readonly (() => Promise<unknown>)[] = [() => import("./features.gen")];
