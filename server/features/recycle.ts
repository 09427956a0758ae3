/** Decomposing and rebirth. A preview and its confirmation share one rule, and a list is taken whole or not at all. */
import { MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import type { Replies, Requests } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import {
	getEquipBreakDownList,
	getTankBreakDownList,
	getTankRebornList,
	getTreasureRebornList,
	MOST_DECOMPOSED,
	REBIRTH_COST,
	REBIRTH_STONE,
	rebornKindOf,
} from "#model/recycle/candidates";
import { TankManager } from "#model/tank/tank-manager";
import { offerFor } from "#model/tank/worth";
import { WeaponManager } from "#model/treasure/weapon-manager";
import {
	EXPERIENCE_TREASURES,
	MSG_ID_BREAK_EQUIP,
	MSG_ID_BREAK_EQUIP_LIST,
	MSG_ID_BREAK_TANK,
	MSG_ID_BREAK_TANK_LIST,
	MSG_ID_REBORN_TANK,
	MSG_ID_REBORN_TANK_LIST,
	MSG_ID_REBORN_TREASURE,
	MSG_ID_REBORN_TREASURE_LIST,
	MSG_ID_REBORN_WEAPON,
	MSG_RESULT_REBORN_WEAPON,
} from "#msg/recycle";
import { type Account, fill, newId, withPlayer } from "../accounts";
import { weighHeroes } from "../fights/fight";
import { type Good, goodsOf, grant, payIngots, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { forgetCosts } from "../hero-costs";
import { newHero, newTreasure } from "../things";
import { isOpenTo } from "../unlocks";
import { good, spentOnBanner, spentOnHero, spentOnPiece, spentOnTreasure } from "./recycle-returns";
import { named, sumOf } from "./sell";

const { TANK, TANK_PIECE, TREASURE, ITEM, RUNE, AWAKE_ITEM } = ITEM_TYPE;

/** What would come of a request. */
interface Outcome<Counts> {
	/**
	 * Not yet summed up: the same good may occur several times. Both the grant and the reply put
	 * it through rewardString.
	 */
	returns: Good[];
	/** The fields of the reply that tell what its reward text cannot. */
	counts?: Counts;
	/** Takes the things away, or makes them new. */
	carryOut(): void;
}

/** Heroes' fragments and treasures are counted in fields of their own. */
function rewardText(returns: readonly Good[]): string {
	const entryOf = ({ kind, id, count }: Good): string => {
		// These give no text, so a rule that returns them has to tell their number through
		// `counts`.
		if (kind === TANK_PIECE || kind === TREASURE) return "";
		if (kind === RUNE || kind === AWAKE_ITEM) return `${kind},${id},${count};`;
		// An item goes by its own id, a currency by its kind: 5 of item 70038 read "70038,5;".
		return `${kind === ITEM ? id : kind},${count};`;
	};
	return goodsOf(rewardString(returns)).map(entryOf).join("");
}

/**
 * The message ids of the four pairs handled below. As literal keys of Requests and Replies they
 * give each rule the types of its own messages.
 */
type Step = "2081" | "2082" | "2083" | "2084" | "2085" | "2086" | "2087" | "2088";

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.RECYCLE);

/** `rule` sees the account as the player record, and gives null for what the bin doesn't take. */
function inTwoSteps<Id extends Step>(
	[preview, confirmation]: readonly [Id, Id],
	ingots: number,
	rule: (account: Account, request: Requests[Id]) => Outcome<Replies[Id]> | null,
): void {
	// Both ids get the same handler, and only the confirmation changes anything. So a rule must
	// not touch the account itself: it runs for a mere preview too, and leaves its changes to
	// carryOut.
	for (const id of [preview, confirmation])
		handle(id, (account, request) => {
			// False while the bin is closed, null when the rule declines; both end in REFUSED.
			const outcome = isOpen(account) && withPlayer(account, () => rule(account, request));
			if (!outcome) return REFUSED;
			if (id === confirmation) {
				// Payment comes before anything is taken, so a player short of ingots keeps his
				// things. The preview doesn't ask whether he can pay.
				if (!payIngots(account, ingots)) return MSG_STATE_LOSE_INGOT;
				// The returns were worked out by the rule while the things still had their growth,
				// so taking them away now doesn't lessen the grant. Heroes are weighed last, when
				// the record has its new state.
				outcome.carryOut();
				grant(account, rewardString(outcome.returns));
				weighHeroes(account);
			}
			return { ...outcome.counts, reward: rewardText(outcome.returns) } as Replies[Id];
		});
}

const countOf = (goods: readonly Good[], kind: number, id: number): number =>
	sumOf(goods.filter((one) => one.kind === kind && one.id === id).map(({ count }) => count));

// ---- decomposing

const among = <T extends { id: string }>(candidates: readonly T[], ids: readonly string[]): T[] | null =>
	ids.length > MOST_DECOMPOSED ? null : named(candidates, ids, ({ id }) => id);

/** The reply knows only currencies and items: copies, runes and awakening items are decomposed with the hero. */
function remainsOf(account: Account, hero: RoleTank): Good[] {
	const souls = offerFor(TANK, hero.getQuality(), "Soulstone");
	// The hero himself counts as one more copy: if he has used up 3, souls are paid for 4.
	return [good(TANK, 0, 1), ...spentOnHero(account, hero)].map(({ kind, id, count }) => {
		if (kind === TANK) return good(ITEM_TYPE.JIANGHUN, 0, count * souls);
		// A rune is broken into god cells by its own row, and an awakening item below into
		// SHENHUN. Whatever is neither of these nor a copy passes unchanged.
		if (kind === RUNE) return good(ITEM, ITEM_IDS.GODCELL, count * int(DataManager.getBaseRuneInfoById(id)?.splitget));
		if (kind !== AWAKE_ITEM) return { kind, id, count };
		return good(ITEM_TYPE.SHENHUN, 0, count * int(DataManager.getBaseAwakeEquipById(id)?.splitsoul));
	});
}

inTwoSteps([MSG_ID_BREAK_TANK_LIST, MSG_ID_BREAK_TANK], 0, (account, { tank = [] }) => {
	const ids = tank.map(({ tankSeqid = "" }) => tankSeqid);
	// Null if there are more ids than MOST_DECOMPOSED, and the && below then hands that null on as
	// the refusal.
	const heroes = among(getTankBreakDownList(), ids);
	return (
		heroes && {
			returns: heroes.flatMap((hero) => remainsOf(account, hero)),
			carryOut() {
				account.role.roletank = account.role.roletank.filter(({ id }) => !ids.includes(id));
				// The remembered costs go with the hero, but only here: `returns` was filled from
				// them before.
				for (const id of ids) forgetCosts(account, id);
			},
		}
	);
});

inTwoSteps([MSG_ID_BREAK_EQUIP_LIST, MSG_ID_BREAK_EQUIP], 0, ({ role }, { equip = [] }) => {
	const ids = equip.map(({ equipSeqid = "" }) => equipSeqid);
	const pieces = among(getEquipBreakDownList(), ids);
	return (
		pieces && {
			returns: pieces.flatMap((piece) => [
				good(ITEM_TYPE.FAME, 0, offerFor(ITEM_TYPE.EQUIP, piece.getQuality(), "Walmart")),
				...spentOnPiece(piece),
			]),
			carryOut() {
				role.roleequip = role.roleequip.filter(({ id }) => !ids.includes(id));
			},
		}
	);
});

// ---- rebirth

const DIAN_WEI = 80010;

/** One of each that has grown and is not in use, and stones for the banner. */
fill((account) => {
	const { roletank, roletreasure, roleweaponproduction } = account.role;
	const hero = roletank.find(({ tankID }) => tankID === DIAN_WEI);
	if (hero) Object.assign(hero, { tankLevel: 42, tankBreakthrough: 4, tankReformLevel: 3, tankReformInfo: 40 });
	roletreasure.push({ ...newTreasure(newId(account), 40007), treasureStrengthLevel: 24, treasureRefiningLevel: 2 });
	// An unworn one, as the handler below refuses a banner in use, and also one at level 0.
	const banner = roleweaponproduction.findLast(({ tankSeqId }) => !tankSeqId);
	if (banner) banner.weaponProductionLevel = 6;
	grant(account, `${ITEM},${REBIRTH_STONE},12;`);
});

inTwoSteps([MSG_ID_REBORN_TANK_LIST, MSG_ID_REBORN_TANK], REBIRTH_COST, (account, { tankSeqid }) => {
	const hero = getTankRebornList().find(({ id }) => id === tankSeqid);
	if (!hero) return null;
	// The kind he returns to, which may differ from his present one. The fragments are of this
	// kind.
	const kind = rebornKindOf(hero);
	const {
		tchipid = 0,
		neednum = 0,
		quality = 0,
	} = DataManager.getBaseTankChipById(TankManager.getTankChipIdByTankId(kind) ?? 0) ?? {};
	const spent = spentOnHero(account, hero);
	// An awakened form is worth more than the first one to which he returns.
	const lost = offerFor(TANK, hero.getQuality(), "Soulstone") - offerFor(TANK, quality, "Soulstone");
	// Only a change of kind is made good, in whole fragments: 500 souls lost, at 20 a fragment,
	// make 25.
	const amends = kind === hero.tankID ? 0 : Math.floor(lost / TankManager.getSoulOfTankChipSellByQuality(quality));
	// Unlike in decomposing, the hero himself isn't counted, for the player keeps him. With 3
	// copies used up, 30 fragments to a hero and 25 as amends, it comes to 115.
	const tankchipnum = countOf(spent, TANK, 0) * int(neednum) + amends;
	return {
		returns: [...spent.filter((one) => one.kind !== TANK), good(TANK_PIECE, tchipid, tankchipnum)],
		counts: { tankchipnum },
		carryOut() {
			// He starts anew under his old id and in his old place in the list, so that whatever
			// names him by id still finds him.
			account.role.roletank = account.role.roletank.map((one) => (one.id === hero.id ? newHero(one.id, kind) : one));
			forgetCosts(account, hero.id);
		},
	};
});

inTwoSteps([MSG_ID_REBORN_TREASURE_LIST, MSG_ID_REBORN_TREASURE], REBIRTH_COST, ({ role }, { treasureSeqid }) => {
	const treasure = getTreasureRebornList().find(({ id }) => id === treasureSeqid);
	if (!treasure) return null;
	const { id, treasureId } = treasure;
	const returns = spentOnTreasure(treasure);
	// Maps each field of the reply to a kind of treasure: the experience treasures under their own
	// names, and copies of this one as treasurenum. rewardText leaves all of them out.
	const fields = Object.entries({ ...EXPERIENCE_TREASURES, treasurenum: treasureId });
	return {
		returns,
		counts: Object.fromEntries(fields.map(([field, kind]) => [field, countOf(returns, TREASURE, kind)])),
		carryOut() {
			// Made new under the same id; copies used up come back through the grant as separate
			// treasures.
			role.roletreasure = role.roletreasure.map((one) => (one.id === id ? newTreasure(id, treasureId) : one));
		},
	};
});

// There is no preview here and the price is in stones, so this one doesn't go through inTwoSteps
// and makes its own checks.
handle(MSG_ID_REBORN_WEAPON, (account, { weaponProductionSeqId = "" }) => {
	// The entry is what gets changed; the banner from the model serves to work out price and
	// returns.
	const entry = account.role.roleweaponproduction.find(({ id }) => id === weaponProductionSeqId);
	const banner = withPlayer(account, () => WeaponManager.getWeaponInfoById(weaponProductionSeqId));
	if (!entry || !banner || !isOpen(account)) return REFUSED;
	if (entry.tankSeqId) return MSG_RESULT_REBORN_WEAPON.WORN;
	if (entry.weaponProductionLevel === 0) return MSG_RESULT_REBORN_WEAPON.NOT_UPGRADED;
	const stones = `${ITEM},${REBIRTH_STONE},${WeaponManager.getRebornStoneNum(banner)};`;
	// The last check, because it takes the stones: after it nothing may refuse any more.
	if (!spend(account, stones)) return MSG_RESULT_REBORN_WEAPON.NO_STONES;
	// Worked out before the level is set to 0, since the returns are counted from the level.
	const rebirthstr = rewardString(spentOnBanner(banner));
	entry.weaponProductionLevel = 0;
	entry.attributes = entry.baseattributes;
	grant(account, rebirthstr);
	return { rebirthstr };
});
