/** What the pop-ups tell the terrace, which hears it only while it is the screen. */
export const PASS_REWARDS_CLOSED = "the rewards of a terrace floor were seen";
/** With a `ClosedOffer`. */
export const DISCOUNT_GOOD_CLOSED = "a discount good of the terrace was seen";
