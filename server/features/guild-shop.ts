/** The guild shop's timed goods. Its other tabs are an exchange shop and one-time rewards like any other. */
import type { GuildLimitedGood } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { MSG_RESULT_ARMYGROUP as CODE, REFRESH_HOURS } from "#model/guild/kinds";
import { ShopManager } from "#model/shops/shop-manager";
import { MSG_ID_ARMYGROUP_BUYTIMELIMIT, MSG_ID_ARMYGROUP_GETTIMELIMITLIST } from "#msg/guild";
import type { Account } from "../accounts";
import { draw, seeded } from "../chance";
import { clock, hourOf } from "../clock";
import { grant, payIngots } from "../goods";
import type { Guild } from "./guild-record";
import { handleInGuild } from "./guilds";

/**
 * One shelf serves the whole guild, so members compete for the same stock.
 */
interface Shelf {
	since: number;
	/**
	 * `buyers` holds uids. Its length gives what is sold, and its content who may not buy again.
	 */
	goods: { id: number; buyers: string[] }[];
}

declare module "./guild-record" {
	interface Guild {
		shelf?: Shelf;
	}
}

const ON_OFFER = 4;
/**
 * Of each good, for all members together.
 */
const STOCK = 5;

/** In the machine's zone, as the client reads the hours in the device's. */
function lastRefresh(): number {
	const now = clock.now();
	// Yesterday's hours are needed before the day's first refresh. If the hours were 9 and 18, at
	// 7 o'clock the latest would be yesterday's 18.
	const times = [-1, 0].flatMap((days) => REFRESH_HOURS.map((hour) => hourOf(now, hour, days)));
	return Math.max(...times.filter((time) => time <= now));
}

function shelfOf(guild: Guild): Shelf {
	const since = lastRefresh();
	// True as well when the guild has no shelf yet. A new shelf starts with no buyers, so
	// everybody may buy again.
	if (guild.shelf?.since !== since) {
		// The seed joins refresh and guild, so guilds draw separately and the same refresh gives a
		// guild the same goods.
		const drawn = draw(ShopManager.getBaseTimeLimitInfoById.all(), ON_OFFER, seeded(`${since} shelf ${guild.id}`));
		guild.shelf = { since, goods: drawn.map(({ id }) => ({ id: int(id), buyers: [] })) };
	}
	return guild.shelf;
}

const listOf = ({ goods }: Shelf, { uid }: Account): GuildLimitedGood[] =>
	goods.map(({ id, buyers }) => ({ Id: id, Num: STOCK - buyers.length, isBuy: Number(buyers.includes(uid)) }));

handleInGuild(MSG_ID_ARMYGROUP_GETTIMELIMITLIST, (account, guild) => ({ goodsList: listOf(shelfOf(guild), account) }));

handleInGuild(MSG_ID_ARMYGROUP_BUYTIMELIMIT, (account, guild, { Id = 0 }) => {
	const shelf = shelfOf(guild);
	// The good must be on the current shelf; being in the table is not enough.
	const [buyers, good] = [shelf.goods.find(({ id }) => id === Id)?.buyers, ShopManager.getBaseTimeLimitInfoById(Id)];
	// Everything is checked before payment, and the buyer is entered only after it, so a failed
	// payment uses up no stock.
	if (!good || !buyers || buyers.length >= STOCK || buyers.includes(account.uid)) return CODE.NOT_ON_OFFER;
	if (!payIngots(account, good.discountprice)) return CODE.NO_INGOTS;
	buyers.push(account.uid);
	grant(account, `${good.type},${good.goodsid},${good.num};`);
	return { goodsList: listOf(shelf, account) };
});
