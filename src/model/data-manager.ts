import { type ConfigRow, type RowId, row } from "#cfg/table";
import { RoleBaseInfo } from "./role-base-info";

/** The session: who is logged in, on which server, and the record of that player. */
export const DataManager = {
	uid: "",
	serverId: "",
	/** Host and port of the chosen game server, with its scheme. */
	serverUrl: "",
	roleBaseInfo: new RoleBaseInfo(),

	getBaseItemInfoById: (id: RowId): ConfigRow<"item"> | null => row("item", id),
	getBasePropsInfoById: (id: RowId): ConfigRow<"item_shop"> | null => row("item_shop", id),
	getBasePropsPriceInfoById: (id: RowId): ConfigRow<"item_shop_value"> | null => row("item_shop_value", id),
};
