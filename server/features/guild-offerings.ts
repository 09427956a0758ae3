/** The daily offerings, of players and of their made-up mates, and the chests that they open. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP as CODE, NEWS_TYPE } from "#model/guild/kinds";
import { chestsOf, mayOffer } from "#model/guild/offerings";
import { MSG_ID_ARMYGROUP_FETE, MSG_ID_ARMYGROUP_RECEIVEFETE } from "#msg/guild";
import { seeded } from "../chance";
import { clock, dayOf, eveningOf, MINUTE, startOfDay } from "../clock";
import { grant, payIngots } from "../goods";
import { REFUSED } from "../handlers";
import { activeMates, type Guild, gainExp, type Member, memberOf, nameOf, tell } from "./guild-record";
import { asTimePasses, handleInGuild } from "./guilds";

/** What made-up mates offer, day by day: 0 is nothing. */
const HABITS = [0, 1, 1, 1, 1, 1, 1, 2, 2, 3];
/** One who joins late in the day offers within some minutes. */
const SETTLING_IN = 5 * MINUTE;
/** A guild at which nobody looks rests after so many days. */
const LONGEST_CATCH_UP = 14;

function offer(guild: Guild, member: Member, offering: ConfigRow<"guidheaven">, time: number): void {
	member.earned += int(offering.contributions);
	member.offered += int(offering.contributions);
	guild.progress += int(offering.progress);
	gainExp(guild, int(offering.exp));
	tell(guild, NEWS_TYPE.OFFERED, [offering.id, nameOf(member.uid)], time);
}

asTimePasses((guild, from, until) => {
	const mates = activeMates(guild);
	for (let day = Math.max(dayOf(from), dayOf(until) - LONGEST_CATCH_UP); day <= dayOf(until); day++) {
		if (day > dayOf(from)) guild.progress = 0;
		const [begins, evening] = [startOfDay(day), eveningOf(day)];
		for (const mate of mates) {
			const chance = seeded(`offering ${mate.uid} ${day}`);
			const time = Math.floor(Math.max(begins + chance() * (evening - begins), mate.joined + chance() * SETTLING_IN));
			if (time <= from || time > until || dayOf(time) !== day) continue;
			const offering = DataManager.getBaseGuidHeavenById(HABITS[Math.floor(chance() * HABITS.length)] ?? 0);
			if (offering) offer(guild, mate, offering, time);
		}
	}
});

handleInGuild(MSG_ID_ARMYGROUP_FETE, (account, guild, { type = 0 }) => {
	const [offering, member] = [DataManager.getBaseGuidHeavenById(type), memberOf(guild, account.uid)];
	if (!offering || !member) return REFUSED;
	if (account.guild.heaven !== 0) return CODE.HAVE_OFFERED;
	if (!mayOffer(type, account.role.roleinfo.vipLevel)) return CODE.VIP_TOO_LOW;
	if (!payIngots(account, offering.price)) return CODE.NO_INGOTS;
	account.guild.heaven = type;
	grant(account, `${ITEM_TYPE.LEGION_PRESTIGE},0,${offering.contributions};`);
	offer(guild, member, offering, clock.now());
	return {};
});

handleInGuild(MSG_ID_ARMYGROUP_RECEIVEFETE, (account, guild, { heavenRewardId = 0 }) => {
	// The guild may have risen since the player looked: he gets the chest that he saw.
	const chest = DataManager.getBaseGuidHeavenRewardById(heavenRewardId);
	if (!chest || ![guild.level, guild.level - 1].includes(int(chest.LEVEL))) return REFUSED;
	const place = chestsOf(int(chest.LEVEL)).indexOf(chest);
	if (account.guild.chests.includes(place)) return CODE.HAVE_CLAIMED;
	if (guild.progress < int(chest.progress)) return CODE.NO_PROGRESS;
	account.guild.chests.push(place);
	grant(account, chest.reward);
	return {};
});
