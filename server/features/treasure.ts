/** War banners are sold, and locked against that. */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_WEAPON } from "#msg/treasure";
import { withPlayer } from "../accounts";
import { handle, REFUSED } from "../handlers";
import { free, pay } from "./sell";

handle("2402", (account, { weaponProductionSeqId }) => {
	const { role } = account;
	const sold = free(role.roleweaponproduction, weaponProductionSeqId, ({ tankSeqId }) => tankSeqId);
	if (!sold || sold.some(({ state }) => state !== 0)) return REFUSED;
	const soul = withPlayer(account, () =>
		DataManager.roleBaseInfo.weaponList
			.filter((banner) => sold.some(({ id }) => id === banner.id))
			.reduce((sum, banner) => sum + banner.getPrice(), 0),
	);
	role.roleweaponproduction = role.roleweaponproduction.filter((banner) => !sold.includes(banner));
	return { mkzNum: pay(account, ITEM_TYPE.ARMYSOUL, soul).reward };
});

handle("2403", ({ role }, { weaponProductionSeqId }) => {
	const banner = role.roleweaponproduction.find(({ id }) => id === weaponProductionSeqId);
	if (!banner) return MSG_RESULT_WEAPON.NOWEAPON;
	banner.state = banner.state ? 0 : 1;
	return { state: banner.state };
});
