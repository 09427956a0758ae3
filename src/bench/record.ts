/** How long the player record takes to load a reply with 2,000 owned things. */
import type { response1101 } from "#cfg/messages.gen";
import { type TableName, table } from "#cfg/table";
import { DataManager } from "#model/data-manager";

const HEROES = 400;
const EQUIPMENT = 1000;
const TREASURES = 400;
const BANNERS = 200;
const ROUNDS = 60;

/** Things of all the kinds in a table, in turns; every tenth is worn by one of the first six heroes. */
function things<T>(count: number, name: TableName, make: (id: string, kind: number, wearer: string) => T): T[] {
	const kinds = table(name).rows.ids.map(Number);
	return Array.from({ length: count }, (_, i) =>
		make(String(i), kinds[i % kinds.length] as number, i % 10 ? "" : String(i % 6)),
	);
}

/** Milliseconds for the first load, which reads the tables, and for a later one. */
export function recordLoads(): { first: number; later: number } {
	const reply = {
		flag: "1",
		roleinfo: { level: 80, tankSeqid: "0" },
		rolematrix: { Site1: "0", Site2: "1", Site3: "2", Site4: "3", Site5: "4", Site6: "5" },
		roletank: things(HEROES, "TankInfo", (id, tankID) => ({ id, tankID })),
		roleequip: things(EQUIPMENT, "EquipInfo", (id, equipId, tankSeqId) => ({ id, equipId, tankSeqId })),
		roletreasure: things(TREASURES, "TreasureInfo", (id, treasureId, tankSeqid) => ({ id, treasureId, tankSeqid })),
		roleweaponproduction: things(BANNERS, "weapon_production_info", (id, weaponProductionId, tankSeqId) => ({
			...{ id, weaponProductionId, tankSeqId },
			attributes: '{"1:1":10,"2:2":20,"3:3":30,"4:4":40}',
		})),
	} as unknown as response1101;
	const timed = (times: number): number => {
		const start = performance.now();
		for (let i = 0; i < times; i++) DataManager.roleBaseInfo.LoadRoleBaseInfo(reply);
		return (performance.now() - start) / times;
	};
	const first = timed(1);
	// For the compiler.
	timed(ROUNDS);
	return { first, later: timed(ROUNDS) };
}
