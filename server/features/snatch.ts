/** The pieces of treasures are robbed from players and from computer rivals, and put together. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { SnatchRival } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { BagSizes } from "#model/bag/bag-sizes";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { FIRST_TREASURE, RIVAL_TYPE, ROB_COST, SNATCH_GUIDE } from "#model/snatch/robbing";
import { TankNames } from "#model/tank/names";
import { chipsOf, TreasureManager, treasureOf } from "#model/treasure/treasure-manager";
import {
	MSG_ID_SNATCH_RIVAL_LIST,
	MSG_ID_SNATCH_TREASURE,
	MSG_ID_TREASURE_COMBINE,
	MSG_RESULT_SNATCH as RESULT,
} from "#msg/snatch";
import { type Account, beforeRecord, complete, withPlayer } from "../accounts";
import { draw } from "../chance";
import { clock } from "../clock";
import { did } from "../deeds";
import { fight } from "../fights/fight";
import { matchedTo, type Team, teamOf } from "../fights/teams";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { asPerson, madeUp, numberAtLevel, type Person, personOf } from "../people";
import { fromPlayers } from "../registry";
import { isOpenTo } from "../unlocks";
import { writeTo } from "./home";
import { dealCards } from "./snatch-cards";

/** Somebody whom the player was offered. */
interface Offer {
	uid: string;
	/** A value of `RIVAL_TYPE`. */
	type: number;
	/** How strong a made-up rival is beside the player. */
	share: number;
}

declare module "../accounts" {
	interface Account {
		/** The last list of rivals, and the piece that it was for. `isTaught`: the guide's pieces were given. */
		snatch: { chipId: number; offers: Offer[]; isTaught: boolean };
	}
}

complete((account) => {
	account.snatch ??= { chipId: 0, offers: [], isTaught: false };
});

const SURE = 10_000;
/** How often a win over a computer rival brings the piece, by the treasure's quality. Players lose it twice as often. */
const CHANCES: Readonly<Record<number, number>> = { 3: 4500, 4: 3000, 5: 1500, 6: 800 };
/** The guide leads to the first computer rival, who is the weakest. */
const SHARES = { players: [0.95, 0.85], computers: [0.4, 0.55, 0.7] };
/** Made-up rivals are drawn from so many behind the first of the player's level. */
const NEAR = 60;
const FOR_A_LEVEL = { coins: 40, exp: 2 };

const pieces = (...chipIds: number[]): string => chipIds.map((id) => `${ITEM_TYPE.TREASURE_PIECE},${id},1;`).join("");
const holds = ({ role }: Account, chipId: number): boolean =>
	role.roletreasurechip.some(({ treasureChipId }) => treasureChipId === chipId);
const hasTruce = ({ role }: Account): boolean => role.roleinfo.Freefighttime > clock.now();

// ---- the first treasure

const TAUGHT_PIECE = FIRST_TREASURE * 10 + 2;

beforeRecord((account) => {
	const isDue = isOpenTo(account, LEVELLIMIT_TYPE.TREASURE_LUEDUO);
	if (!isDue || account.snatch.isTaught || entries(account.role.roleinfo.label, ",").includes(SNATCH_GUIDE)) return;
	account.snatch.isTaught = true;
	grant(account, pieces(...chipsOf(FIRST_TREASURE).filter((id) => id !== TAUGHT_PIECE)));
	// The arena may have taken all of it, and the lesson does not come twice.
	account.role.roleinfo.vigor = Math.max(account.role.roleinfo.vigor, ROB_COST);
});

// ---- rivals

function chanceOf(account: Account, { type }: Offer, chipId: number): number {
	if (account.snatch.isTaught && chipId === TAUGHT_PIECE && !account.deeds.ever.snatch) return SURE;
	const chance = CHANCES[chipsOf(treasureOf(chipId)).length] ?? 0;
	return type === RIVAL_TYPE.PLAYER ? chance * 2 : chance;
}

/** A piece that he lacks, of a treasure that he has a page for. */
const isWanted = (account: Account, chipId: number): boolean =>
	!holds(account, chipId) &&
	withPlayer(account, () => TreasureManager.updateChipsData().flatMap(chipsOf).includes(chipId));

function offersFor(account: Account, chipId: number): Offer[] {
	// Whoever has not robbed yet is still at his lesson, and keeps its pieces.
	const isHolder = (other: Account): boolean =>
		other !== account && Boolean(other.deeds.ever.snatch) && holds(other, chipId) && !hasTruce(other);
	const holders = fromPlayers((other) => (isHolder(other) ? asPerson(other) : null));
	const first = numberAtLevel(account.role.roleinfo.level);
	const near = Array.from({ length: NEAR }, (_, at) => first + at);
	const people = [
		...draw(holders, SHARES.players.length, Math.random),
		...draw(near, SHARES.players.length + SHARES.computers.length, Math.random).map((n) => madeUp(n)),
	];
	return [...SHARES.players, ...SHARES.computers].map((share, at) => ({
		uid: people[at]?.uid ?? "",
		type: at < SHARES.players.length ? RIVAL_TYPE.PLAYER : RIVAL_TYPE.COMPUTER,
		share,
	}));
}

function entryOf(person: Person, Type: number, Pro: number): SnatchRival {
	const { uid: Uid, serverId: serverid, name: Rolename, level: Level, quality: Quality, leadKind } = person;
	const others = person.team().fighters.flatMap(({ kind }) => (TankNames.isLeadByTankId(kind) ? [] : kind));
	return { Type, Uid, serverid, Rolename, Level, Quality, Pro, tankId: [leadKind, ...others] };
}

handle(MSG_ID_SNATCH_RIVAL_LIST, (account, { treasureChipId: chipId = 0 }) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TREASURE_LUEDUO)) return REFUSED;
	if (!isWanted(account, chipId)) return RESULT.WRONG_CHIP;
	const offers = offersFor(account, chipId);
	Object.assign(account.snatch, { chipId, offers });
	const listed = (type: number): SnatchRival[] =>
		offers.flatMap((offer) => {
			const person = offer.type === type && personOf(offer.uid);
			return person ? entryOf(person, type, chanceOf(account, offer, chipId)) : [];
		});
	return { listA: listed(RIVAL_TYPE.PLAYER), listB: listed(RIVAL_TYPE.COMPUTER) };
});

// ---- robbing

const teamAgainst = (own: Team, rival: Person, { share }: Offer): Team =>
	rival.account ? rival.team() : matchedTo(own, rival.team(), share);

handle(MSG_ID_SNATCH_TREASURE, (account, { id, treasureChipId: chipId = 0 }) => {
	const { roleinfo } = account.role;
	const offer = account.snatch.offers.find(({ uid }) => uid === id);
	const rival = offer && personOf(offer.uid);
	if (!offer || !rival) return REFUSED;
	if (chipId !== account.snatch.chipId || !isWanted(account, chipId)) return RESULT.WRONG_CHIP;
	if (rival.account && hasTruce(rival.account)) return RESULT.TRUCE;
	if (rival.account && !holds(rival.account, chipId)) return RESULT.WRONG_CHIP;
	if (!spend(account, `${ITEM_TYPE.JINGLI},0,${ROB_COST};`)) return RESULT.NO_VIGOR;
	if (offer.type === RIVAL_TYPE.PLAYER) roleinfo.Freefighttime = 0;

	const own = teamOf(account);
	const { report, won } = fight(own, teamAgainst(own, rival, offer));
	const isFound = won && Math.random() * SURE < chanceOf(account, offer, chipId);
	if (isFound) grant(account, pieces(chipId));
	if (isFound && rival.account) {
		spend(rival.account, pieces(chipId));
		const treasure = DataManager.getBaseTreasureInfoById(treasureOf(chipId))?.TreasureName;
		writeTo(rival.account, `[${roleinfo.rolename}] snatched a fragment of your [${treasure}].`);
	}
	const itemList = won ? withPlayer(account, () => dealCards(Math.random)) : [];
	for (const card of itemList.slice(0, 1)) grant(account, `${card.type},${card.id},${card.num};`);
	const { level } = roleinfo;
	const [Money, Exp] = [level * FOR_A_LEVEL.coins, level * FOR_A_LEVEL.exp];
	grant(account, `${ITEM_TYPE.COIN},0,${Money};${ITEM_TYPE.EXP},0,${Exp};`);
	did(account, "snatch");
	const isUpgrade = Number(roleinfo.level > level);
	return {
		BattleOrder: report,
		Result: report.result,
		Exp,
		Money,
		isUpgrade,
		treasureChipId: isFound ? chipId : 0,
		itemList,
	};
});

handle(MSG_ID_TREASURE_COMBINE, (account, { treasureId = 0 }) => {
	if (!int(DataManager.getBaseTreasureInfoById(treasureId)?.TreasureQ)) return REFUSED;
	if (withPlayer(account, () => BagSizes.isFull("treasures"))) return RESULT.BAG_FULL;
	if (!spend(account, pieces(...chipsOf(treasureId)))) return RESULT.CHIPS_SHORT;
	grant(account, `${ITEM_TYPE.TREASURE},${treasureId},1;`);
	return {};
});
