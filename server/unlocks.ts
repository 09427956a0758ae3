import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { Account } from "./accounts";

/** `feature`: a value of `LEVELLIMIT_TYPE`. */
export const isOpenTo = ({ role }: Account, feature: number): boolean =>
	role.roleinfo.level >= int(DataManager.getBaseFunctionOpenById(feature)?.onLv);
