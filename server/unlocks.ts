import { openInfoAt } from "#model/function-open-manager";
import type { Account } from "./accounts";

/** `feature`: a value of `LEVELLIMIT_TYPE`. */
export const isOpenTo = ({ role }: Account, feature: number): boolean =>
	openInfoAt(role.roleinfo.level, feature).isOpen;
