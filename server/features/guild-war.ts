/** The guild war until its battle begins: the state, the sign-up, the array, the war team, the leader's limit. */
import type { Replies, Requests, WarHero, WarPlace } from "#cfg/messages.gen";
import { SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { JTZ_STATE, MSG_RESULT_LIMIT as LIMIT, NOT_ON_LOAN, SIGN_UP, TEAM_LIMITS } from "#model/guild-war/kinds";
import {
	MSG_ID_ARMYGROUP_ENTER_REGISTER_LAYER,
	MSG_ID_ARMYGROUP_FIGHT_GET_RENTLIST,
	MSG_ID_ARMYGROUP_FIGHT_POSITION_INFO,
	MSG_ID_ARMYGROUP_FIGHT_SET_POSITION,
	MSG_ID_ARMYGROUP_FIGHT_TANK_LOAD,
	MSG_ID_ARMYGROUP_REGISTER,
	MSG_ID_CAN_ARMYGROUP_FIGHT_REGISTER,
	MSG_ID_GET_ARMYGROUP_FIGHT_EXCHANGE_TANK_SITE,
	MSG_ID_GET_ARMYGROUP_FIGHT_SET_FIGHT,
	MSG_ID_GET_ARMYGROUP_FIGHT_STATE,
} from "#msg/guild-war";
import { type Account, withPlayer } from "../accounts";
import { clock, hourOf, SECOND, weekHere } from "../clock";
import { teamOf, worthOf, worthOfTeam } from "../fights/teams";
import { type Answer, handle, REFUSED } from "../handlers";
import { personOf } from "../people";
import { lineOf } from "../typed";
import type { Guild } from "./guild-record";
import { BATTLE_LENGTH, CLOSING_HOUR, LOWEST_LEVEL, OPENING_HOUR, rankOf, type WarDay, warOf } from "./guild-war-days";
import { freePlaces, lineUpOf, loansFor, MOST_SOLDIERS, RENTALS, rentersOf, type Soldier } from "./guild-war-muster";
import { guildOf, handleInGuild } from "./guilds";

const SECONDS_AN_HOUR = 3600;
/**
 * One to twelve digits without sign or point, so the limit is a whole number below a million
 * million, which a number holds exactly.
 */
const WHOLE_NUMBER = /^\d{1,12}$/;

/**
 * Both are seconds since midnight by this machine's clock, so they can be subtracted: at 19:30:00
 * it is 70200 against 72000, which leaves 1800.
 */
function times(): { currentTime: number; signUpEndTime: number } {
	const now = new Date(clock.now());
	const currentTime = now.getHours() * SECONDS_AN_HOUR + now.getMinutes() * 60 + now.getSeconds();
	return { currentTime, signUpEndTime: CLOSING_HOUR * SECONDS_AN_HOUR };
}

/**
 * The closing hour needs no test, as warOf gives the day a campaign once its close has passed. So
 * this needs a day fresh from warOf.
 */
const isOpen = ({ closesAt, campaign }: WarDay): boolean => !campaign && clock.now() >= hourOf(closesAt, OPENING_HOUR);
const isInBattle = ({ closesAt, campaign }: WarDay): boolean =>
	Boolean(campaign) && clock.now() < closesAt + BATTLE_LENGTH;
const soldierOf = ({ uid }: Account, { soldiers }: WarDay): Soldier | undefined =>
	soldiers.find((one) => one.uid === uid);
const formationOf = (account: Account): string[] =>
	withPlayer(account, () => [...(DataManager.roleBaseInfo.matrix?.siteList ?? [])]);

handleInGuild(MSG_ID_GET_ARMYGROUP_FIGHT_STATE, (account, guild) => {
	const { today } = warOf(guild);
	const hasSignedUp = soldierOf(account, today) !== undefined;
	// Asked before isOpen, which is false from the close on. Who didn't sign up gets CANT during
	// the battle, and so do the soldiers once its 30 minutes are over.
	if (hasSignedUp && isInBattle(today))
		return { whichState: JTZ_STATE.FIGHT, battlePassSecond: Math.floor((clock.now() - today.closesAt) / SECOND) };
	if (!isOpen(today) || guild.level < LOWEST_LEVEL) return { whichState: JTZ_STATE.CANT };
	return { whichState: hasSignedUp ? JTZ_STATE.LINEUP : JTZ_STATE.REGISTER };
});

// ---- signing up

handleInGuild(MSG_ID_ARMYGROUP_ENTER_REGISTER_LAYER, (_account, guild) => {
	// warOf runs first, so that a battle due by now is in the guild's points and rank. After the
	// close the reply shows no sign-ups and a wait of one day, as the next sign-up is tomorrow's.
	const [{ war, today }, week] = [warOf(guild), weekHere(clock.now())];
	return {
		...times(),
		signUpBeginTime: OPENING_HOUR * SECONDS_AN_HOUR,
		signUpNeedDayCount: today.campaign ? 1 : 0,
		battleFightLimit: war.limit,
		gbZongPaiMing: rankOf(guild, week),
		gbJiFen: war.points[week] ?? 0,
		signUpCount: today.campaign ? 0 : today.soldiers.length,
		signUpMax: MOST_SOLDIERS,
	};
});

/** A value of `SIGN_UP`. Who is in already succeeds again: his first reply may have been lost. */
function verdictOn(account: Account, guild: Guild): number {
	const { war, today } = warOf(guild);
	if (!isOpen(today)) return SIGN_UP.Fail;
	// Stands before the tests of level, power and room, so that a limit raised later or a full
	// array doesn't turn away who is in.
	if (soldierOf(account, today)) return SIGN_UP.Succeed;
	if (guild.level < LOWEST_LEVEL) return SIGN_UP.ArmyLevelNotEnough;
	if (account.role.roleinfo.fight < war.limit) return SIGN_UP.FightNotEnough;
	return today.soldiers.length < MOST_SOLDIERS ? SIGN_UP.Succeed : SIGN_UP.Enough;
}

/** With his formation as his war team. */
export function enlist(account: Account, guild: Guild, day: WarDay, lent: readonly string[]): void {
	// He starts without a place, so arrayOf leaves him out until he picks one.
	day.soldiers.push({ uid: account.uid, lent: teamOf(account, lent).fighters, slots: formationOf(account) });
	// The key is the week of the close. A later sign-up in the same week for another guild
	// overwrites the first, and the prize goes by the last.
	account.warWeeks[weekHere(day.closesAt)] = guild.id;
}

handleInGuild(MSG_ID_CAN_ARMYGROUP_FIGHT_REGISTER, (account, guild) => {
	const verdict = verdictOn(account, guild);
	return verdict === SIGN_UP.Succeed ? {} : verdict;
});

handleInGuild(MSG_ID_ARMYGROUP_REGISTER, (account, guild, { tankSeqid1 = "", tankSeqid2 = "" }) => {
	const [state, { today }, lent] = [verdictOn(account, guild), warOf(guild), [tankSeqid1, tankSeqid2]];
	// verdictOn also succeeds for who is in already; without the second test a repeated request
	// would enlist him twice.
	if (state !== SIGN_UP.Succeed || soldierOf(account, today)) return { state };
	// He lends from his formation, apart from his lead, and the next line wants two different
	// heroes. With fewer than two to lend he can't sign up.
	const lendable = formationOf(account).filter((id) => id && id !== account.role.roleinfo.tankSeqid);
	if (tankSeqid1 === tankSeqid2 || lent.some((id) => !lendable.includes(id))) return { state: SIGN_UP.Fail };
	enlist(account, guild, today, lent);
	return { state };
});

handle(MSG_ID_GET_ARMYGROUP_FIGHT_SET_FIGHT, ({ uid }, { battleFight }) => {
	const [guild, limit] = [guildOf(uid), lineOf(battleFight)];
	if (!guild) return LIMIT.NO_GUILD;
	if (guild.leader !== uid) return LIMIT.NOT_LEADER;
	if (guild.level < LOWEST_LEVEL) return LIMIT.LEVEL_TOO_LOW;
	if (!WHOLE_NUMBER.test(limit)) return LIMIT.NO_NUMBER;
	const { war, today } = warOf(guild);
	// The limit is frozen during the battle. Otherwise a new one holds for the sign-ups that
	// follow; who is in stays, as catchUp drops only those who left the guild.
	if (isInBattle(today)) return LIMIT.IN_BATTLE;
	war.limit = Number(limit);
	return {};
});

// ---- the line-up

/** For what only he may change who has signed up, until the battle begins. */
function handleInLineUp<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (account: Account, soldier: Soldier, soldiers: Soldier[], request: Requests[Id]) => Answer<Id>,
): void {
	handleInGuild(id, (account, guild, request) => {
		const { today } = warOf(guild);
		// warOf may replace the day's list with a filtered one, so soldier and list are taken
		// after it. The answers change the soldier in place, and with him the day.
		const soldier = soldierOf(account, today);
		return soldier && !today.campaign ? answer(account, soldier, today.soldiers, request) : REFUSED;
	});
}

const arrayOf = (soldiers: readonly Soldier[]): WarPlace[] =>
	soldiers.flatMap(({ uid, place }) => {
		const person = personOf(uid);
		if (!person || !place) return [];
		const { name, quality, fashionEquipId, sex } = person;
		return { uid, name, quality, fashionEquipId, sex, positionX: place[0], positionY: place[1] };
	});

/** Beside those who fight already. The rented ones stand below them, and nobody looks for them under a hundred recruits. */
const MOST_OWN_OFFERED = 12;

const strongestFirst = (one: WarHero, other: WarHero): number => (other.fight ?? 0) - (one.fight ?? 0);

function ownHeroes({ role: { roletank, roleinfo } }: Account): WarHero[] {
	const host = { hostName: roleinfo.rolename, hostQuality: roleinfo.Quality };
	return roletank
		.map((hero) => ({
			tankSeqId: hero.id,
			tankId: hero.tankID,
			fight: hero.tankfight,
			tankBreak: hero.tankBreakthrough,
			...host,
		}))
		.sort(strongestFirst);
}

const rentedHeroes = ({ uid }: Account, soldiers: readonly Soldier[]): WarHero[] =>
	loansFor(uid, soldiers)
		.map(({ id, owner, hero }) => ({
			tankSeqId: id,
			tankId: hero.kind,
			fight: worthOf(hero.attributes),
			tankBreak: hero.breakLevel,
			hostName: owner.name,
			hostQuality: owner.quality,
			canRentNum: RENTALS,
			beRentNum: rentersOf(id, soldiers).length,
		}))
		.sort(strongestFirst);

handleInGuild(MSG_ID_ARMYGROUP_FIGHT_GET_RENTLIST, (account, guild) => {
	const { fashionEquipId, Quality: playerQuality } = account.role.roleinfo;
	const { today } = warOf(guild);
	const slots = soldierOf(account, today)?.slots;
	// The index is taken after sorting by power, so the twelve strongest are offered, and a hero
	// ranked 30th too if he stands in the war team.
	const ownTankList = ownHeroes(account).filter(
		({ tankSeqId = "" }, at) => at < MOST_OWN_OFFERED || slots?.includes(tankSeqId),
	);
	const rentTankList = rentedHeroes(account, today.soldiers);
	return { ownTankList, rentTankList, mainTank: { fashionEquipId, playerQuality } };
});

handleInLineUp(MSG_ID_ARMYGROUP_FIGHT_TANK_LOAD, (account, soldier, soldiers, { tankSeqid = [] }) => {
	const lead = account.role.roleinfo.tankSeqid;
	// Without himself in the list, his own rental doesn't count against him: of three renters with
	// him among them, two are counted, and he can keep the hero.
	const others = soldiers.filter((one) => one !== soldier);
	const onLoan = rentedHeroes(account, others).filter(({ beRentNum = 0 }) => beRentNum < RENTALS);
	const offered = [...ownHeroes(account), ...onLoan].filter(({ tankSeqId }) => tankSeqId !== lead);
	// Ids that aren't on offer vanish here, so a shorter list means that one is unknown, fully
	// rented or the lead himself.
	const heroes = tankSeqid.flatMap((id) => offered.find(({ tankSeqId }) => tankSeqId === id) ?? []);
	if (heroes.length < tankSeqid.length) return NOT_ON_LOAN;
	const isTooMany =
		heroes.length > TEAM_LIMITS.heroes || heroes.filter((hero) => onLoan.includes(hero)).length > TEAM_LIMITS.rented;
	// Kinds are compared, not ids, so an own and a rented hero of one kind can't stand together.
	// An id sent twice fails as well.
	if (isTooMany || new Set(heroes.map(({ tankId }) => tankId)).size < heroes.length) return REFUSED;
	// Who stays keeps his slot.
	const team = [lead, ...tankSeqid];
	const newcomers = team.filter((id) => !soldier.slots?.includes(id));
	// With the slots lead, a, b and a request for b and c, the newcomers are c alone. Site 1 keeps
	// the lead, site 2 takes c in place of a, site 3 keeps b, and the rest stay empty.
	soldier.slots = SITES.map((site) => team.find((id) => id === soldier.slots?.[site - 1]) ?? newcomers.shift() ?? "");
	return {};
});

handleInGuild(MSG_ID_ARMYGROUP_FIGHT_POSITION_INFO, (account, guild) => {
	const { today } = warOf(guild);
	if (!soldierOf(account, today)) return REFUSED;
	const { slots, team } = lineUpOf(account, today.soldiers);
	return { ...times(), brotherList: arrayOf(today.soldiers), tankList: slots, battleFight: worthOfTeam(team) };
});

handleInLineUp(MSG_ID_ARMYGROUP_FIGHT_SET_POSITION, (_account, soldier, soldiers, { positionX = 0, positionY = 0 }) => {
	// His present place counts as taken, so choosing it again gives isOk false, as does one
	// outside the array. The list is sent either way.
	const place = freePlaces(soldiers).find(([x, y]) => x === positionX && y === positionY);
	if (place) soldier.place = place;
	return { isOk: place !== undefined, infoList: arrayOf(soldiers) };
});

handleInLineUp(
	MSG_ID_GET_ARMYGROUP_FIGHT_EXCHANGE_TANK_SITE,
	(account, soldier, soldiers, { site1 = 0, site2 = 0 }) => {
		const { slots = [] } = soldier;
		const [one, other] = [slots[site1 - 1], slots[site2 - 1]];
		// Sites count from 1. One outside the list reads undefined and is refused before with()
		// could throw. An empty slot is a value too, so a hero can move to a free site.
		if (one === undefined || other === undefined) return REFUSED;
		soldier.slots = slots.with(site1 - 1, other).with(site2 - 1, one);
		return { siteList: lineUpOf(account, soldiers).slots };
	},
);
