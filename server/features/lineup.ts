/** Who stands in the lineup, and who wears what. */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import type { request2025 } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { isAmong, lineup } from "#model/tank/partners";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK } from "#msg/growth";
import {
	MSG_ADJUST_FORMATION,
	MSG_ID_EQUIP_QUICKINTENSIFY,
	MSG_ID_TANK_ENCOURAGE,
	MSG_ID_TANK_VICEHERO,
	MSG_ID_WEAPON_EQUIP,
	MSG_ID_WEAR_EQUIPMENT,
	MSG_ID_WEAR_TREASURE,
	MSG_RESULT_QUICKINTENSIFY,
	MSG_RESULT_VICEHERO,
} from "#msg/lineup";
import { type Account, type PlayerRecord, withPlayer } from "../accounts";
import { did } from "../deeds";
import { weighHeroes } from "../fights/fight";
import { type Answer, handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { capOf, strengthen } from "./equipment";

export const PLACES = ["Site1", "Site2", "Site3", "Site4", "Site5", "Site6"] as const;

/** Only these get gear and vice heroes: any other hero may be sold or used up, and would take them along. */
const isInFormation = ({ role }: Account, hero: string): boolean =>
	PLACES.some((place) => role.rolematrix[place] === hero);

// ---- gear

/** Treasures of the third type are food for others. */
const TREASURE_TYPES = 2;

/**
 * A common view of three kinds of record, so that `dress` and `handOver` need not know which they
 * handle. `wearer` is copied when the list is built, while `wear` writes to the record behind it.
 * After a call of `wear` the view still shows the former wearer, so build a new list to see the
 * change.
 */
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
	// A swap must name the very piece that is worn now. If the client's picture is out of date,
	// the ids differ and the request is refused, so that no other piece comes off unasked.
	if (state === LOAD_FLAG.CHANGE) return worn !== undefined && worn.id === former;
	return state === LOAD_FLAG.EQUIP && !worn;
}

/**
 * Puts on, swaps or takes off one piece for all three kinds of gear. A piece missing from `pieces`
 * is refused, so a caller can forbid pieces by leaving them out. Every check comes before the
 * first `wear`, and a refusal therefore changes nothing.
 */
function dress(account: Account, pieces: Gear[], { hero = "", piece, state, former }: Wish): Answer<"2001"> {
	const chosen = pieces.find(({ id }) => id === piece);
	if (!chosen || !hero) return REFUSED;
	if (state === LOAD_FLAG.UNEQUIP) {
		// Taking off asks only that this hero wears the piece. He need not stand in the formation.
		if (chosen.wearer !== hero) return REFUSED;
		chosen.wear("");
	} else {
		// The piece in the way is the one with the same `part`: a hero with pieces of parts 1 and
		// 2 who is given another of part 2 keeps the first and has to part with the second.
		const worn = pieces.find(({ wearer, part }) => wearer === hero && part === chosen.part);
		// A piece on another hero is refused, too: it has to come off him first.
		if (!isInFormation(account, hero) || chosen.wearer || !isAsSeen(state, worn, former)) return REFUSED;
		// The old piece comes off as the new one goes on, which keeps a hero to one piece for each
		// part.
		worn?.wear("");
		chosen.wear(hero);
	}
	weighHeroes(account);
	return {};
}

handle(MSG_ID_WEAR_EQUIPMENT, (account, { tankSeqId: hero, equipSeqId: piece, state, equipSeqId1: former }) => {
	const answer = dress(account, equipmentOf(account.role), { hero, piece, state, former });
	// Taking a piece off is no deed, and neither is a refused request.
	if (answer !== REFUSED && state !== LOAD_FLAG.UNEQUIP) did(account, "equipWear");
	return answer;
});

handle(MSG_ID_WEAR_TREASURE, (account, { tankSeqId: hero, treasureSeqId: piece, state, treasureSeqId1: former }) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TREASURE_LUEDUO)) return MSG_RESULT_TANK.LACKLEVEL;
	// Types above the second are dropped from the list here, so `dress` does not find them and
	// refuses.
	const wearable = treasuresOf(account.role).filter(({ part }) => part <= TREASURE_TYPES);
	return dress(account, wearable, { hero, piece, state, former });
});

handle(MSG_ID_WEAPON_EQUIP, (account, { tankSeqId: hero, weaponProductionSeqId: piece = "", state }) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.WEAPON)) return MSG_RESULT_TANK.LACKLEVEL;
	const banners = bannersOf(account.role);
	// A swap does not name the banner that comes off: it is the one of the same type.
	const type = banners.find(({ id }) => id === piece)?.part;
	// Taken from the record, `former` matches whatever `dress` finds worn, so a swap fails the
	// check of `isAsSeen` only when no banner of that type is on the hero.
	const former = banners.find(({ wearer, part }) => wearer === hero && part === type)?.id;
	const answer = dress(account, banners, { hero, piece, state: String(state), former });
	return answer === REFUSED ? REFUSED : { weaponProductionSeqId: piece };
});

/** Always the lowest piece next, as that is the one that the master waits for. */
handle(MSG_ID_EQUIP_QUICKINTENSIFY, (account, { tankSeqid }) => {
	const { roleequip, roleinfo } = account.role;
	// Pieces that nobody wears have an empty `tankSeqId`. Without the first condition, a request
	// with an empty id would strengthen all of those.
	let growing = roleequip.filter(({ tankSeqId }) => tankSeqId !== "" && tankSeqId === tankSeqid);
	if (growing.length === 0 || !isOpenTo(account, LEVELLIMIT_TYPE.EQUI_QIANGHUA)) return REFUSED;
	// Kept from before the loop, as each step may spend coins: the cost in the answer is the
	// difference between this and what is left.
	const { coin } = roleinfo;
	const caps = new Map(growing.map((piece) => [piece, capOf(account, piece)]));
	const done = { strengtime: 0, uplevel: 0, crittime: 0 };
	// Stands if every piece is at its cap. One piece that stops for another reason turns it into a
	// lack of gold.
	let refusal: number = MSG_RESULT_QUICKINTENSIFY.FULLLEVEL;
	// Each round gives one step to the lowest piece. If steps add one level, pieces at 3 and 5 go
	// on with the first until both are at 5; among equals the earlier in the list is taken. A
	// piece that can take no step leaves `growing`, and that is what ends the loop.
	while (growing.length > 0) {
		const lowest = growing.reduce((one, other) => (other.equipStrengthLevel < one.equipStrengthLevel ? other : one));
		const step = strengthen(account, lowest, 1, caps.get(lowest));
		done.strengtime += step.strengtime;
		done.uplevel += step.uplevel;
		done.crittime += step.crittime;
		if (step.strengtime > 0) continue;
		if (!step.isAtCap) refusal = MSG_RESULT_QUICKINTENSIFY.GOLDNOTENOUGH;
		growing = growing.filter((piece) => piece !== lowest);
	}
	// A refusal is sent only if no step succeeded at all. If the coins run out midway, the steps
	// already made stand and are reported.
	if (done.strengtime === 0) return refusal;
	weighHeroes(account);
	return { ...done, costMoney: coin - roleinfo.coin, leftMoney: roleinfo.coin };
});

// ---- places

const MOVES = 1;

/** Each place but the first opens with the feature of its number. */
const isOpen = (account: Account, site: number): boolean => site === 1 || isOpenTo(account, site);

/**
 * Moves a hero between two places, or brings one in from outside. Sites count from 1, so site 1 is
 * `PLACES[0]`, and sites 0 and 7 find no place and are refused.
 */
export function changeFormation(
	account: Account,
	{ tankSeqId = "", site = 0, type, Site1 = 0 }: request2025,
): Answer<"2025"> {
	const { role } = account;
	const matrix = role.rolematrix;
	const target = PLACES[site - 1];
	if (!target || !isOpen(account, site)) return REFUSED;
	const former = matrix[target];
	// A move swaps two places: with A on 2 and B on 5, moving A to 5 puts B on 2, and an empty
	// target leaves 2 empty. Gear stays with its wearers. Otherwise a hero comes in for `former`,
	// who must not be the one in `roleinfo.tankSeqid`: that hero can change places but cannot be
	// replaced.
	if (type === MOVES) {
		const from = PLACES[Site1 - 1];
		if (!from || !tankSeqId || matrix[from] !== tankSeqId) return REFUSED;
		matrix[from] = former;
	} else if (former === role.roleinfo.tankSeqid || !canJoin(account, tankSeqId, former)) return REFUSED;
	else if (former) handOver(role, former, tankSeqId);
	matrix[target] = tankSeqId;
	// Only a hero who comes in counts as a deed, since a move adds nobody.
	if (type !== MOVES) did(account, "heroJoin");
	weighHeroes(account);
	return {};
}
handle(MSG_ADJUST_FORMATION, changeFormation);

/** Nobody fights beside himself, whatever his form, and some have their place already. */
export function canJoin(account: Account, hero: string, former: string): boolean {
	return withPlayer(account, () => {
		const joining = DataManager.roleBaseInfo.heroList.get(hero);
		if (!joining || joining.isSite() || joining.isHelper() || joining.isViceHero()) return false;
		// Whoever leaves the place is not counted, so he does not bar another form of himself from
		// following him.
		const others = lineup().filter(({ id }) => id !== former);
		return !isAmong(
			joining,
			others.map(({ tankID }) => tankID),
		);
	});
}

/** Whoever takes a hero's place takes his gear, too. His vice heroes are free again. */
function handOver(role: PlayerRecord, former: string, hero: string): void {
	// The lists are built before anything changes, and `wearer` keeps its old value. What the
	// newcomer wore comes off, and what `former` wore passes to him, so no part is filled twice.
	for (const piece of [...equipmentOf(role), ...treasuresOf(role), ...bannersOf(role)]) {
		if (piece.wearer === hero) piece.wear("");
		if (piece.wearer === former) piece.wear(hero);
	}
	// The vice heroes are listed on the hero they serve, so emptying his text releases them all.
	for (const one of role.roletank) if (one.id === former) one.tankvicestr = "";
}

// ---- reinforcements and vice heroes

const HELP_PLACES = ["helpSite1", "helpSite2", "helpSite3", "helpSite4", "helpSite5", "helpSite6"] as const;
const LEAVES = 1;

handle(MSG_ID_TANK_ENCOURAGE, (account, { tankSeqId = "", site = 0, type }) => {
	const matrix = account.role.rolematrix;
	const place = HELP_PLACES[site - 1];
	if (!place || !tankSeqId) return REFUSED;
	// To leave, a hero must be the one in that place. To come in, he needs the place's own
	// feature, counted on from `HELP_POS1` (site 3 asks for `HELP_POS1 + 2`), and must pass
	// `canJoin`, which leaves out the hero he replaces.
	const isSound =
		type === LEAVES
			? matrix[place] === tankSeqId
			: isOpenTo(account, LEVELLIMIT_TYPE.HELP_POS1 + site - 1) && canJoin(account, tankSeqId, matrix[place]);
	if (!isSound) return REFUSED;
	matrix[place] = type === LEAVES ? "" : tankSeqId;
	weighHeroes(account);
	return {};
});

handle(MSG_ID_TANK_VICEHERO, (account, { maintankid, fateid = 0, vicetankid = "" }) => {
	const hero = account.role.roletank.find(({ id }) => id === maintankid);
	if (!hero || !isInFormation(account, hero.id)) return REFUSED;
	// An entry reads `fateid,vicetankid`, and its leading number tells the fate. The entry of the
	// requested fate is dropped in any case, to be replaced or just cleared.
	const others = entries(hero.tankvicestr).filter((entry) => int(entry) !== fateid);
	const { isFate, isFree, most } = withPlayer(account, () => ({
		isFate: TankManager.getHeroPersonFateList(hero.id).some((fate) => int(fate.FateId) === fateid),
		isFree: TankManager.getCanAddViceHeroList(fateid).some(({ id }) => id === vicetankid),
		most: TankManager.getViceHeroNumByHeroLevel(hero.tankLevel),
	}));
	if (!isFate) return MSG_RESULT_VICEHERO.WRONGFATE;
	if (vicetankid && !isFree) return MSG_RESULT_VICEHERO.HEROTAKEN;
	// `others` no longer holds this fate's entry, so changing a vice hero works with all places
	// taken: with two allowed and two placed, one is left here, and 1 is below 2. An empty
	// `vicetankid` only clears and skips both this check and the one before.
	if (vicetankid && others.length >= most) return MSG_RESULT_VICEHERO.FULL;
	const placed = vicetankid ? [...others, `${fateid},${vicetankid}`] : others;
	hero.tankvicestr = placed.map((entry) => `${entry};`).join("");
	// Weighed before the answer is built, as that reads `tankfight`.
	weighHeroes(account);
	return { tankvicestr: hero.tankvicestr, tankfight: hero.tankfight };
});
