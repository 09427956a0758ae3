import { handle } from "./handlers";

handle("1101", (account, { flag }) => ({ ...account.role, flag: flag ?? "1" }));
