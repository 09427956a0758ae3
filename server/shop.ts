import { PropsManager } from "#model/props-manager";
import { everyDay, withPlayer } from "./accounts";
import { handle } from "./handlers";

const NOT_ENOUGH_INGOTS = 5;
const LIMIT_REACHED = 14;

everyDay(({ role }) => {
	role.rolevipinfo.ItembuyInfo = "";
});

handle("2033", (account, { shopid = 0, shopnum = 0 }) => {
	if (shopnum < 1) return 0;
	const { roleinfo, rolevipinfo } = account.role;
	const { bought, limit, cost } = withPlayer(account, () => {
		const bought = PropsManager.getHaveBuyPropsTimes(shopid);
		return {
			bought,
			limit: PropsManager.getPropAllCanBuyNum(roleinfo.vipLevel ?? 0, shopid),
			cost: PropsManager.getPropsCostWithNum(shopid, bought, shopnum),
		};
	});
	if (limit !== -1 && bought + shopnum > limit) return LIMIT_REACHED;
	const ingot = (roleinfo.ingot ?? 0) - cost;
	if (ingot < 0) return NOT_ENOUGH_INGOTS;
	const others = (rolevipinfo.ItembuyInfo ?? "").split(";").filter((entry) => entry && !entry.startsWith(`${shopid},`));
	roleinfo.ingot = ingot;
	rolevipinfo.ItembuyInfo = `${[...others, `${shopid},${bought + shopnum}`].join(";")};`;
	return { ingot, itembuyinfo: rolevipinfo.ItembuyInfo };
});
