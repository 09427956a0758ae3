/** A line that a player has typed. Phone keyboards add blanks of their own. */
export const lineOf = (typed = ""): string => typed.replace(/\s+/g, " ").trim();

/** Whether this can't be an id or a name. What is kept of a request is written out with every later one. */
export const isTooLong = (sent: string): boolean => sent.length > 100;
