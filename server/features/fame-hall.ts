/** The rankings of level and of fight power. */
import type { PlayerRankEntry } from "#cfg/messages.gen";
import { MSG_ID_RANK_FIGHT, MSG_ID_RANK_LEVEL } from "#msg/fame-hall";
import { handle } from "../handlers";
import { type Person, ranking } from "../people";
import { guildNameOf } from "./guilds";

/**
 * Answers both rankings with the same kind of rows, sorted by the score that each handler picks,
 * and adds the player's own level or fight power.
 */
const PLACES = 50;

/**
 * Only the score differs between the lists, so another ranking needs just another scoreOf.
 */
const best = (scoreOf: (person: Person) => number): PlayerRankEntry[] =>
	ranking(scoreOf, 1, PLACES).map((person) => ({
		uid: person.uid,
		fashionID: person.fashionEquipId,
		sex: person.sex,
		quality: person.quality,
		viplevel: person.vipLevel,
		rolename: person.name,
		rolelevel: person.level,
		rolefighting: person.fight,
		unionname: guildNameOf(person),
	}));

handle(MSG_ID_RANK_LEVEL, ({ role }) => ({ role: best(({ level }) => level), playerlevel: role.roleinfo.level }));
handle(MSG_ID_RANK_FIGHT, ({ role }) => ({ role: best(({ fight }) => fight), playerfight: role.roleinfo.fight }));
