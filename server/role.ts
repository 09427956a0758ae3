/*
 * Answers request 1101 with what recordOf gives for account and flag.
 */
import { recordOf } from "./accounts";
import { handle } from "./handlers";

handle("1101", (account, { flag }) => recordOf(account, flag));
