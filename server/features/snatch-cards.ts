/** What lies on the three cards after a won rob. Here better treasures begin, and what they grow by comes from. */
import { TREASURE_TYPE } from "#cfg/hero-kinds";
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import type { SnatchCard } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { BagSizes } from "#model/bag/bag-sizes";
import { DataManager } from "#model/data-manager";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { TankManager } from "#model/tank/tank-manager";
import { JINGLIANSHI_ID } from "#model/treasure/growth";
import { chipsOf, TreasureManager } from "#model/treasure/treasure-manager";
import { type Chance, draw } from "../chance";

const CARDS = 3;
const COINS_A_LEVEL = 100;
const [SILVER_RUYI, GOLDEN_RUYI, JADE_RUYI] = [40017, 40018, 40023];
const [CRIMSON_BANNER_BOX, HEAVENLY_BANNER_BOX] = [72260, 72261];

/** A card for this player; null when it would be of no use to him. */
type Prize = (chance: Chance) => Required<SnatchCard> | null;

const coins: Prize = () => ({ type: ITEM_TYPE.COIN, id: 0, num: DataManager.roleBaseInfo.level * COINS_A_LEVEL });
const item =
	(id: number, num: number): Prize =>
	() => ({ type: ITEM_TYPE.ITEM, id, num });
const food =
	(id: number): Prize =>
	() =>
		BagSizes.isFull("treasures") ? null : { type: ITEM_TYPE.TREASURE, id, num: 1 };
const uniform =
	(id: number): Prize =>
	() =>
		TankManager.isHaveUniform(id) ? null : { type: ITEM_TYPE.FASHION, id, num: 1 };

/** A piece of a treasure that he has none of: with it he can snatch the others. Food is not worth that, and comes whole. */
const firstPiece =
	(quality: number): Prize =>
	(chance) => {
		const begun = TreasureManager.updateChipsData();
		const kinds = DataManager.getBaseTreasureInfoById
			.all()
			.filter(({ TreasureT }) => int(TreasureT) <= TREASURE_TYPE.DEFENSE)
			.filter(({ TreasureID, TreasureQ }) => int(TreasureQ) === quality && !begun.includes(int(TreasureID)));
		const [id] = draw(
			kinds.flatMap(({ TreasureID }) => chipsOf(int(TreasureID))),
			1,
			chance,
		);
		return id ? { type: ITEM_TYPE.TREASURE_PIECE, id, num: 1 } : null;
	};

const DECK: readonly (readonly [fromLevel: number, weight: number, prize: Prize])[] = [
	[1, 30, coins],
	[1, 20, food(SILVER_RUYI)],
	[1, 12, firstPiece(TANKQUALITY_ID.PURPLE)],
	[20, 15, item(int(ITEM_IDS.UNIFORM_EXTRACT), 3)],
	[20, 15, uniform(2)],
	[25, 6, firstPiece(TANKQUALITY_ID.ORANGE)],
	[28, 25, item(JINGLIANSHI_ID, 5)],
	[30, 6, food(GOLDEN_RUYI)],
	[45, 1.5, uniform(4)],
	[50, 3, firstPiece(TANKQUALITY_ID.RED)],
	[60, 1.5, food(JADE_RUYI)],
	[60, 1, item(CRIMSON_BANNER_BOX, 1)],
	[70, 0.3, uniform(7)],
	[75, 0.25, item(HEAVENLY_BANNER_BOX, 1)],
];

/** Three different ones, the one that he wins first. A rule: it reads the player whom `withPlayer` has seated. */
export function dealCards(chance: Chance): Required<SnatchCard>[] {
	const left = DECK.filter(([fromLevel]) => fromLevel <= DataManager.roleBaseInfo.level).flatMap(
		([, weight, prize]) => {
			const card = prize(chance);
			// Sorted by this key, each card comes first as often as its weight says.
			return card ? { card, key: chance() ** (1 / weight) } : [];
		},
	);
	const cards = left.sort((one, other) => other.key - one.key).map(({ card }) => card);
	return Array.from({ length: CARDS }).flatMap((_, at) => cards[at] ?? coins(chance) ?? []);
}
