/**
 * The patrol. An event ends every minute. The client that is there fights it; those that nobody fought are won all the
 * same, and what they give waits on the road until a report or a claim brings it home.
 */
import { MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { eventRecord, roadInfo, roadReward, roradRecord } from "#cfg/messages.gen";
import { type ConfigRow, entries, int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { eventExp } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { IdleManager, REPORT_TYPE } from "#model/idle/idle-manager";
import { cities } from "#model/tables/cities";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import {
	MSG_ID_LEVEL_CITY_REWARD,
	MSG_ID_LEVEL_INFO,
	MSG_ID_LEVEL_OFFLINE_RECORD,
	MSG_ID_LEVEL_ONEKEY_REV,
	MSG_ID_LEVEL_ONLINE,
	MSG_ID_LEVEL_QUICK_RECORD,
	MSG_ID_LEVEL_RECIEVE_ROADREWARD,
} from "#msg/idle";
import { type Account, everyDay, newId, withPlayer } from "../accounts";
import { endPause } from "../boss-pause";
import { draw } from "../chance";
import { clock, HOUR, MINUTE, SECOND } from "../clock";
import { did } from "../deeds";
import { dropFactor } from "../double-drop";
import { fight } from "../fights/fight";
import { teamOf } from "../fights/teams";
import { type Good, goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, OK, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { stageTeam } from "./road-foes";

const PERIOD = MINUTE;
/** A new role does not wait so long. */
const FIRST_PERIOD = 15 * SECOND;
/** The client counts in whole seconds. */
const EARLY = SECOND;
/** The end of an event is spent at its place. */
const AT_THE_PLACE = 10 * SECOND;
const QUICK_TIME = 2 * HOUR;
const ROAD_ID = 1;
const KEPT_RECORDS = 10;
/** After a defeat so many events are fought a stage further back. */
const RETREAT = 3;
const EVENT_TYPE = { COMMON: 1, SPECIAL: 2 } as const;
const FULL_STARS = 3;

/** What some events give. The special ones give things. */
interface Haul {
	events: number;
	special: number;
	coin: number;
	exp: number;
	things: string;
}

interface RoadEvent {
	cityId: number;
	stageId: number;
	eventId: number;
	type: number;
	begins: number;
	ends: number;
	reward: string;
}

interface Road {
	next: RoadEvent;
	waiting: Haul;
	/** Events since the role was made. */
	count: number;
	/** Events that are still to be fought a stage further back. */
	retreat: number;
	records: eventRecord[];
}

declare module "../accounts" {
	interface Account {
		/** It begins when the client first asks for it. */
		road?: Road;
	}
}

everyDay(({ role }) => {
	role.roleinfo.buyfastnum = 0;
});

// ---- what events give

const NOTHING: Haul = { events: 0, special: 0, coin: 0, exp: 0, things: "" };

const cityOf = ({ role }: Account): ConfigRow<"CityInformation"> | null =>
	DataManager.getBaseCityInfoById(role.roleinfo.guajicity);
/** The first level is left by beating the first boss: the tutorial counts on it. */
const learns = ({ role }: Account): boolean => role.roleinfo.level > 1;
const rewardOf = ({ coin, exp, things }: Haul): string => IdleManager.getRewardString(coin, exp, things);

/** What one event finds, if anything. The table tells how often an hour it is equipment, and how often something else. */
function findOf(city: ConfigRow<"CityInformation">): Good[] {
	const roll = (Math.random() * HOUR) / PERIOD;
	if (roll >= int(city.equipmentrate) + int(city.itemrate)) return [];
	const isGear = roll < int(city.equipmentrate);
	const goods = goodsOf(city.probabilitygoods).filter(({ kind }) => (kind === ITEM_TYPE.EQUIP_PIECE) === isGear);
	return draw(goods, 1, Math.random);
}

/** So many more events in the player's city, on top of a haul. */
function gather(account: Account, events: number, haul = NOTHING): Haul {
	const city = cityOf(account);
	if (!city) return haul;
	const found = Array.from({ length: events }).flatMap(() => findOf(city));
	const exp = eventExp(city, account.role.roleinfo.level);
	const factor = dropFactor(account, ActivityType.ACTIVITY_FUBENSHUANGBEI1);
	return {
		events: haul.events + events,
		special: haul.special + found.length,
		coin: haul.coin + factor * Math.round((int(city.goldrate) * events * PERIOD) / HOUR),
		exp: haul.exp + exp * events,
		things: rewardString([...goodsOf(haul.things), ...goodsOf(rewardString(found, factor))]),
	};
}

// ---- the road

const progressOf = ({ role }: Account) => role.roleeventcity.find(({ cityId }) => cityId === role.roleinfo.guajicity);
const isPassed = ({ role }: Account, stageId: number): boolean =>
	role.roleduplicate.some(({ duplicateId }) => duplicateId === stageId);

/** The stage that the player has come to; in a city that is passed, all of them in turn. */
function stageOf(account: Account): number {
	const { count = 0, retreat = 0 } = account.road ?? {};
	const stages = IdleManager.getStageIds(account.role.roleinfo.guajicity);
	const progress = progressOf(account);
	const reached = progress?.isCross ? count % stages.length : stages.indexOf(progress?.duplicateid ?? 0);
	return stages[Math.max(0, retreat > 0 ? reached - 1 : reached)] ?? 0;
}

/** The first win at a stage also gives the stage's drop. */
function newEvent(account: Account, begins: number, ends: number): RoadEvent {
	const stageId = stageOf(account);
	const haul = gather(account, 1);
	const drop = isPassed(account, stageId) ? [] : goodsOf(cities.getBaseDuplicateById(stageId)?.drop ?? "");
	const earned = drop.flatMap((good) => {
		if (good.kind !== ITEM_TYPE.EXP) return good;
		return learns(account) ? { ...good, kind: ITEM_TYPE.UPGRADE_EXP } : [];
	});
	const [point] = draw(DataManager.getBaseEventPointById.all(), 1, Math.random);
	return {
		cityId: account.role.roleinfo.guajicity,
		stageId,
		eventId: int(point?.id),
		type: haul.special ? EVENT_TYPE.SPECIAL : EVENT_TYPE.COMMON,
		begins,
		ends,
		reward: rewardString([...goodsOf(rewardOf(haul)), ...earned]),
	};
}

/** The road as it is at this moment. It holds as many hours of events as the VIP level allows. */
function roadOf(account: Account): Road {
	const now = clock.now();
	const { guajicity, vipLevel } = account.role.roleinfo;
	account.road ??= {
		next: newEvent(account, now, now + FIRST_PERIOD),
		waiting: NOTHING,
		count: 0,
		retreat: 0,
		records: [],
	};
	const { road } = account;
	const ends = clock.soonest(road.next.ends, PERIOD + EARLY);
	if (ends < road.next.ends) Object.assign(road.next, { begins: now, ends });
	const missed = Math.floor((now - road.next.ends) / PERIOD);
	if (missed > 0) {
		const hours = VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.RORAD_MAX_TIME) ?? 0;
		const room = Math.max(0, (hours * HOUR) / PERIOD - road.waiting.events);
		road.waiting = gather(account, Math.min(missed, room), road.waiting);
		road.next.begins += missed * PERIOD;
		road.next.ends += missed * PERIOD;
	}
	if (road.next.cityId !== guajicity) {
		road.retreat = 0;
		road.next = newEvent(account, road.next.begins, road.next.ends);
	}
	return road;
}

/** The city's record tells how long the player has patrolled it. */
function countEvents(account: Account, events: number): void {
	const progress = progressOf(account);
	if (!progress) return;
	progress.finishevent += events;
	progress.startTime += events * PERIOD;
}

/** Brings home what waits on the road. */
function collect(account: Account): Haul {
	const road = roadOf(account);
	const haul = road.waiting;
	road.waiting = NOTHING;
	countEvents(account, haul.events);
	grant(account, rewardOf(haul));
	return haul;
}

function reportOf(account: Account, guajitype: number, { events, special, coin, exp, things }: Haul): roradRecord {
	return {
		guajitype,
		offtime: String(events * PERIOD),
		cityid: account.role.roleinfo.guajicity,
		totalevent: events,
		speevent: special,
		rewardcoin: coin,
		rewardexp: exp,
		eventreward: things,
	};
}

handle(MSG_ID_LEVEL_INFO, (account) => {
	const { next, waiting, count, records } = roadOf(account);
	const info: roadInfo = {
		id: `${account.uid}-${ROAD_ID}`,
		cityid: next.cityId,
		roadid: ROAD_ID,
		tankSeqId: account.role.roleinfo.tankSeqid,
		eventtype: next.type,
		eventid: next.eventId,
		creattime: String(next.begins),
		walkendtime: String(next.ends - AT_THE_PLACE),
		eventendtime: String(next.ends),
		guajicoin: waiting.coin,
		guajiexp: waiting.exp,
		eventrewardy: waiting.things,
		eventrewardn: next.reward,
		eventcount: count,
		systemtime: String(clock.now()),
	};
	return { roadinfo: [info], eventrecord: records };
});

// ---- the fight of an event

function passStage(account: Account, stageId: number): void {
	if (!isPassed(account, stageId))
		account.role.roleduplicate.push({ duplicateId: stageId, killCount: 1, resetCount: 0, star: FULL_STARS });
	const progress = progressOf(account);
	if (progress?.duplicateid !== stageId) return;
	const stages = entries(cityOf(account)?.enemyid).map(int);
	progress.duplicateid = stages[stages.indexOf(stageId) + 1] ?? stageId;
}

handle(MSG_ID_LEVEL_ONLINE, (account) => {
	const road = roadOf(account);
	const { stageId, eventId, begins, ends, reward } = road.next;
	const stage = cities.getBaseDuplicateById(stageId);
	const now = clock.now();
	if (now < ends - EARLY) return OK;
	if (!stage) return REFUSED;
	const { report, won } = fight(teamOf(account), stageTeam(stage));
	if (won) {
		grant(account, reward);
		passStage(account, stageId);
	}
	did(account, "idleFight");
	const { tankSeqid: tankSeqId } = account.role.roleinfo;
	const record = {
		id: newId(account),
		tankSeqId,
		eventid: eventId,
		eventreward: won ? reward : "",
		creattime: String(begins),
	};
	road.records = [...road.records, record].slice(-KEPT_RECORDS);
	road.count++;
	countEvents(account, 1);
	road.retreat = won ? Math.max(0, road.retreat - 1) : RETREAT;
	const since = Math.max(now, ends);
	road.next = newEvent(account, since, since + PERIOD);
	return { battleOrderTower: report };
});

// ---- many events at once

handle(MSG_ID_LEVEL_OFFLINE_RECORD, (account) => {
	const haul = collect(account);
	return haul.events > 0 ? { guajirecord: reportOf(account, REPORT_TYPE.OFFLINE, haul) } : OK;
});

handle(MSG_ID_LEVEL_QUICK_RECORD, (account) => {
	const { left, price } = withPlayer(account, IdleManager.getQuickIdle);
	if (!isOpenTo(account, LEVELLIMIT_TYPE.JIASUGUAJI) || left <= 0) return REFUSED;
	if (!payIngots(account, price)) return MSG_STATE_LOSE_INGOT;
	account.role.roleinfo.buyfastnum++;
	const haul = gather(account, QUICK_TIME / PERIOD);
	grant(account, rewardOf(haul));
	did(account, "quickIdle");
	return { guajirecord: reportOf(account, REPORT_TYPE.QUICK, haul), ...endPause(account) };
});

handle(MSG_ID_LEVEL_RECIEVE_ROADREWARD, (account, { roadid }) => {
	if (roadid !== ROAD_ID) return REFUSED;
	collect(account);
	return {};
});

handle(MSG_ID_LEVEL_ONEKEY_REV, (account) => {
	const { coin, exp, things } = collect(account);
	const paid: roadReward = { rewardcoin: coin, rewardexp: exp, rewarditem: things };
	return { roadreward: [paid] };
});

// ---- the boxes for passing cities

handle(MSG_ID_LEVEL_CITY_REWARD, (account) => {
	const box = withPlayer(account, IdleManager.getPassBox);
	if (!box?.isOpen) return REFUSED;
	grant(account, box.reward);
	return { passrewardid: ++account.role.roleinfo.passrewardid };
});
