/** What a role owns on its first day. */

import { ROLE_SEX } from "#cfg/hero-kinds";
import { table } from "#cfg/table";
import { FULL_PRICE, RECRUIT_TOKEN } from "#model/tables/draws";
import { whole } from "#net/schema";
import type { PlayerRecord } from "./accounts";
import { clock } from "./clock";
import { newEquip, newHero, newUniform } from "./things";

const FIRST_UNIFORM = 1;
const LORD = 83000;
const LADY = 84000;
const COMPANION = 80037;
const IRON_SABRE = 110001;
const VIGOR_PILL = 70003;
const FIRST_CITY = 50001;
const FIRST_STAGE = 600101;
const GREEN = 2;

/** With a companion, and through the tutorial, as tests and pictures need it. `newId` gives the next sequence id. */
export function beginner(newId: () => string, rolename: string, Sex: number): PlayerRecord {
	const lead = newHero(newId(), Sex === ROLE_SEX.MALE ? LORD : LADY);
	const companion = newHero(newId(), COMPANION);
	return whole("1101", {
		flag: "1",
		roleinfo: {
			rolename,
			Sex,
			Quality: GREEN,
			level: 1,
			tankSeqid: lead.id,
			fashionEquipId: FIRST_UNIFORM,
			creattime: clock.now(),
			fight: lead.tankfight + companion.tankfight,
			coin: 10_000,
			ingot: 100,
			vigor: 30,
			energy: 100,
			crusade: 10,
			guiddare: 20,
			discountsj: FULL_PRICE,
			extraDiscount: FULL_PRICE,
			nowzhenying: 1,
			guajicity: FIRST_CITY,
			passrewardid: 1,
			freeChangeName: 1,
			// Signed in for today, so that nothing leads away from what a test looks at.
			signactivity: "1,1",
			label: table("Guide").rows.ids.join(","),
		},
		rolevipinfo: { Playerlevel: 1 },
		roletower: { result: 1 },
		rolematrix: { Site1: lead.id, Site2: companion.id },
		rolenote: { noteNum: 0 },
		roletank: [lead, companion],
		roleitem: [
			{ id: newId(), itemId: VIGOR_PILL, itemNum: 3 },
			{ id: newId(), itemId: RECRUIT_TOKEN, itemNum: 1 },
		],
		roleequip: [newEquip(newId(), IRON_SABRE)],
		roleeventcity: [{ cityId: FIRST_CITY, duplicateid: FIRST_STAGE }],
		rolefashionequip: [newUniform(FIRST_UNIFORM)],
	}) as PlayerRecord;
}

/** A role that a player has made: the lead alone, with every guide still to come. */
export function beginTutorial(role: PlayerRecord): void {
	role.roletank = role.roletank.filter(({ id }) => id === role.roleinfo.tankSeqid);
	role.rolematrix.Site2 = "";
	role.roleinfo.label = "";
	role.roleinfo.signactivity = "1,0";
}
