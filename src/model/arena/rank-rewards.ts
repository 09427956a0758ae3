/** Whether a rank meets a reward's limit. A limit of 0 is none; a rank of 0 is no rank. */
export const hasEarned = (rank: number, limit: number): boolean => limit === 0 || (rank > 0 && rank <= limit);
