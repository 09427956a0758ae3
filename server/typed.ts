/** A line that a player has typed. Phone keyboards add blanks of their own. */
export const lineOf = (typed = ""): string => typed.replace(/\s+/g, " ").trim();
