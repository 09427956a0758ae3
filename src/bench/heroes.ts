/** How long the attributes of a full lineup take, with everything that adds to them. */
import type { response1101 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";

const FORMATION = [80011, 80004, 80012, 80013, 80045, 80003];
const REINFORCEMENTS = [80001, 80002, 80007, 80009, 80024, 80028];
const EQUIPMENT = [110051, 110052, 110053, 110054];
const TREASURES = [40007, 40008];
const BANNERS = [130013, 130023, 130033, 130043, 130053, 130063];
const ROUNDS = 200;

/** The hero's own sequence id is its kind. */
const wornBy = (tankSeqId: string, kinds: readonly number[]) =>
	kinds.map((kind) => ({ kind, id: `${tankSeqId} ${kind}`, tankSeqId }));

function fullLineup(): response1101 {
	// Each hero's sequence id is its kind written as text, as in `roletank` below. Equipment,
	// treasures and banners name their wearer by it, so the two must stay equal or the gear would
	// belong to nobody. Six wearers make 24 pieces of equipment, 12 treasures and 36 banners.
	const wearers = FORMATION.map(String);
	// Pairs of a numbered place and the hero in it, counted from 1: "Site1" holds "80011" and
	// "helpSite6" holds "80028".
	const places = (name: string, heroes: readonly number[]) =>
		heroes.map((kind, i) => [`${name}${i + 1}`, String(kind)]);
	// Shared by all twelve heroes, those in the formation and the reinforcements alike.
	const grown = { tankLevel: 80, tankBreakthrough: 16, tankReformLevel: 10, tankwakeLevel: 5 };
	return {
		flag: "1",
		roleinfo: { level: 80, technologylevel: 75, curTacticalId: 1, tankSeqid: "80011", Quality: 6, fashionEquipId: 6 },
		rolematrix: Object.fromEntries([...places("Site", FORMATION), ...places("helpSite", REINFORCEMENTS)]),
		roletank: [...FORMATION, ...REINFORCEMENTS].map((tankID) => ({
			...{ id: String(tankID), tankID, ...grown },
			tankWakeInfo: "1,121021;2,121021;3,121022;4,121023",
		})),
		roleequip: wearers
			.flatMap((hero) => wornBy(hero, EQUIPMENT))
			.map(({ kind, ...worn }) => ({
				...{ ...worn, equipId: kind, equipStrengthLevel: 160 },
				...{ equipRefiningLevel: 50, stars: 15, equipLianJinLevel: 10 },
			})),
		roletreasure: wearers
			.flatMap((hero) => wornBy(hero, TREASURES))
			.map(({ kind, id, tankSeqId }) => ({
				...{ id, treasureId: kind, tankSeqid: tankSeqId },
				...{ treasureStrengthLevel: 80, treasureRefiningLevel: 20, treasureRongJinLevel: 10 },
			})),
		roleweaponproduction: wearers
			.flatMap((hero) => wornBy(hero, BANNERS))
			.map(({ kind, ...held }) => ({
				...{ ...held, weaponProductionId: kind },
				attributes: '{"1:1":10,"2:2":20,"3:3":30,"4:4":40}',
			})),
		rolefashionequip: [2, 3, 4, 5, 6, 7].map((fashionEquipId) => ({ fashionEquipId, EquipStrengthLevel: 100 })),
		roletactical: [{ Id: "1", type: 1, siteStrength1: 20, siteStrength2: 20, siteStrength3: 20 }],
	} as response1101;
}

/** Milliseconds for all six heroes. */
export function lineupTotals(): number {
	const role = DataManager.roleBaseInfo;
	role.startFresh();
	role.read(fullLineup());
	// Averages over many rounds, as a single one is too short for the browser's clock: 100 ms for
	// 200 rounds gives 0.5. The totals themselves are dropped, and fetching the formation list
	// counts once a round.
	const timed = (): number => {
		const start = performance.now();
		for (let i = 0; i < ROUNDS; i++) for (const hero of role.getFormationTankList()) hero.getAllAtrr();
		return (performance.now() - start) / ROUNDS;
	};
	// For the compiler.
	timed();
	// Only this second run is reported; the one before it is thrown away.
	return timed();
}
