/** Who stands in the lineup, and who wears what. */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager } from "#model/function-open-manager";
import { type Account, type PlayerRecord, withPlayer } from "./accounts";
import { weighHeroes } from "./fight";
import { type Answer, handle, REFUSED } from "./handlers";

// ---- gear

/** Treasures of the third type are food for others. */
const TREASURE_TYPES = 2;

interface Gear {
	id: string;
	wearer: string;
	/** Which of the hero's places it takes. */
	part: number;
	wear(hero: string): void;
}

const equipmentOf = ({ roleequip }: PlayerRecord): Gear[] =>
	roleequip.map((equip) => ({
		id: equip.id,
		wearer: equip.tankSeqId,
		part: int(DataManager.getBaseEquipInfoById(equip.equipId)?.EquipType),
		wear: (hero) => {
			equip.tankSeqId = hero;
		},
	}));

const treasuresOf = ({ roletreasure }: PlayerRecord): Gear[] =>
	roletreasure.map((treasure) => ({
		id: treasure.id,
		wearer: treasure.tankSeqid,
		part: int(DataManager.getBaseTreasureInfoById(treasure.treasureId)?.TreasureT),
		wear: (hero) => {
			treasure.tankSeqid = hero;
		},
	}));

const bannersOf = ({ roleweaponproduction }: PlayerRecord): Gear[] =>
	roleweaponproduction.map((banner) => ({
		id: banner.id,
		wearer: banner.tankSeqId,
		part: int(DataManager.getBaseWeaponInfoById(banner.weaponProductionId)?.type),
		wear: (hero) => {
			banner.tankSeqId = hero;
		},
	}));

interface Wish {
	hero: string | undefined;
	piece: string | undefined;
	/** A value of `LOAD_FLAG`. */
	state: string | undefined;
	/** The piece that comes off in a swap. */
	former: string | undefined;
}

/** Whether the player has seen things as they are: the place is empty, or holds what he wants to be rid of. */
function isAsSeen(state: string | undefined, worn: Gear | undefined, former: string | undefined): boolean {
	if (state === LOAD_FLAG.CHANGE) return worn !== undefined && worn.id === former;
	return state === LOAD_FLAG.EQUIP && !worn;
}

function dress(account: Account, pieces: Gear[], { hero = "", piece, state, former }: Wish): Answer<"2001"> {
	const chosen = pieces.find(({ id }) => id === piece);
	if (!chosen || !account.role.roletank.some(({ id }) => id === hero)) return REFUSED;
	if (state === LOAD_FLAG.UNEQUIP) {
		if (chosen.wearer !== hero) return REFUSED;
		chosen.wear("");
	} else {
		const worn = pieces.find(({ wearer, part }) => wearer === hero && part === chosen.part);
		if (chosen.wearer || !isAsSeen(state, worn, former)) return REFUSED;
		worn?.wear("");
		chosen.wear(hero);
	}
	weighHeroes(account);
	return {};
}

handle("2001", (account, { tankSeqId: hero, equipSeqId: piece, state, equipSeqId1: former }) =>
	dress(account, equipmentOf(account.role), { hero, piece, state, former }),
);

handle("2004", (account, { tankSeqId: hero, treasureSeqId: piece, state, treasureSeqId1: former }) => {
	const wearable = treasuresOf(account.role).filter(({ part }) => part <= TREASURE_TYPES);
	return dress(account, wearable, { hero, piece, state, former });
});

// ---- places

const PLACES = ["Site1", "Site2", "Site3", "Site4", "Site5", "Site6"] as const;
const MOVES = 1;

/** Each place but the first opens with the feature of its number. */
const isOpen = (account: Account, site: number): boolean =>
	site === 1 || withPlayer(account, () => FunctionOpenManager.getFunctionOpenInfo(site).isOpen);

handle("2025", (account, { tankSeqId = "", site = 0, type, Site1 = 0 }) => {
	const { role } = account;
	const matrix = role.rolematrix;
	const target = PLACES[site - 1];
	if (!target || !isOpen(account, site)) return REFUSED;
	const former = matrix[target];
	if (type === MOVES) {
		const from = PLACES[Site1 - 1];
		if (!from || !tankSeqId || matrix[from] !== tankSeqId) return REFUSED;
		matrix[from] = former;
	} else if (former === role.roleinfo.tankSeqid || !canJoin(account, tankSeqId, former)) return REFUSED;
	else if (former) handOver(role, former, tankSeqId);
	matrix[target] = tankSeqId;
	weighHeroes(account);
	return {};
});

/** Nobody fights beside himself, whatever his form; reinforcements and vice heroes have their place already. */
export function canJoin(account: Account, hero: string, former: string): boolean {
	return withPlayer(account, () => {
		const player = DataManager.roleBaseInfo;
		const joining = player.heroList.get(hero);
		if (!joining || joining.isShieldHero()) return false;
		const others = [...player.getFormationTankList(), ...player.getHelpTankList()].filter(({ id }) => id !== former);
		const kinds = [joining.tankID, int(joining.getBaseInfo()?.awakeid)];
		return !others.some(({ tankID }) => kinds.includes(tankID));
	});
}

/** Whoever takes a hero's place takes his gear, too. */
function handOver(role: PlayerRecord, former: string, hero: string): void {
	for (const piece of [...equipmentOf(role), ...treasuresOf(role), ...bannersOf(role)]) {
		if (piece.wearer === hero) piece.wear("");
		if (piece.wearer === former) piece.wear(hero);
	}
}
