/** Paid draws, hero change and rebirth. They count for the question of profit alone: as sources they are prizes. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { WHIP } from "#model/horse-race/record";
import { XINGYUNZHI_MAX, ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { getHeroChangeList, REBIRTH_COST } from "#model/recycle/candidates";
import { changePricesOf, OFFERING_CAMPS } from "#model/recycle/hero-change";
import { SOUL_STONE, SoulDraws } from "#model/soul-gathering/soul-draws";
import { MSG_YINYUAN_TYPE, RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { TankManager } from "#model/tank/tank-manager";
import { accountOf, newId, withPlayer } from "../../../server/accounts";
import "../../../server/game";
import { kindsOffered } from "../../../server/features/recycle-change";
import { type Good, goodsOf } from "../../../server/goods";
import { handlers } from "../../../server/handlers";
import { newHero } from "../../../server/things";
import { currency, good, ingots, item, rows } from "./goods";
import type { Trade } from "./trades";

const { TANK, TANK_PIECE, LOTTERY_POINTS } = ITEM_TYPE;
const { ZHANJIANG_ONE, SHENJIANG_ONE, ZHENYING_ONE } = MSG_YINYUAN_TYPE;

const trade = (name: string, pays: Good[], gives: Good[]): Trade => ({ name, ways: [], pays, gives });
/** Every price against every outcome: what yields no profit with the best of luck yields none on average. */
const anyOf = (name: string, prices: Good[], outcomes: Good[][]): Trade[] =>
	prices.flatMap((price) => outcomes.map((gives) => trade(name, [price], gives)));
const heroes = (kinds: string[]): Good[][] => kinds.map((kind) => [good(TANK, kind)]);

const recruitment = rows("heromanor").flatMap(({ type, parnterarea, costvalue, lucktanks }) => {
	const areas = entries(parnterarea);
	const pool = (): Good[][] => heroes(ZhaoXianManager.getTankListByArea(areas));
	if (int(type) === ZHANJIANG_ONE) return anyOf("a common draw", [item(RECRUIT_TOKEN)], pool());
	// At half the price, as on the best days.
	if (int(type) === SHENJIANG_ONE)
		return anyOf("a senior draw", [item(SENIOR_RECRUIT_TOKEN), ingots(int(costvalue) / 2)], pool());
	if (int(type) !== ZHENYING_ONE) return [];
	const fragments = (kind: string): Good => good(TANK_PIECE, TankManager.getTankChipIdByTankId(kind) ?? 0, 5);
	const drawn = areas.map((kind) => [fragments(kind), currency(LOTTERY_POINTS, 10)]);
	return [
		...anyOf("a camp draw", [ingots(costvalue)], drawn),
		...anyOf("a lucky hero", [currency(LOTTERY_POINTS, XINGYUNZHI_MAX)], heroes(entries(lucktanks))),
	];
});

const souls = rows("soul").flatMap(({ soulquality, itempro, costrmb }) => {
	const pools = SoulDraws.getSoulRewardList(int(soulquality)).map(({ prizes }) => goodsOf(prizes));
	return anyOf("a soul draw", [item(SOUL_STONE, itempro), ingots(costrmb)], pools);
});

/** Races are no trade: the day has only so many. */
const horses = anyOf(
	"finding a horse",
	[item(WHIP), ingots(HorseRaceManager.findPrice(0) / 10)],
	rows("race_stable").map(({ horseid }) => [item(horseid)]),
);

/** Whoever may change, into anybody who can be offered to him. */
const changer = accountOf("who changes");
changer.role.roletank = rows("TankInfo").map(({ TankId }) => newHero(newId(changer), int(TankId)));
const changes = withPlayer(changer, () =>
	getHeroChangeList().flatMap((hero) =>
		OFFERING_CAMPS.flatMap((camp) => kindsOffered(hero, camp)).map((kind) =>
			trade("a change", [ingots(changePricesOf(hero).changeCost), good(TANK, hero.tankID)], [good(TANK, kind)]),
		),
	),
);

/** Growth comes back as it was paid, but for the copies of a hero and his awakened form: these turn into fragments. */
const rebirths = rows("TankInfo").flatMap(({ TankId, TankQuality, Camp }) => {
	const account = accountOf("who is reborn");
	const hero = { ...newHero(newId(account), int(TankId)), tankBreakthrough: 8 };
	account.role.roletank.push(hero);
	account.role.roleinfo.ingot = REBIRTH_COST;
	const reply = handlers.get(2083)?.({ uid: account.uid, tankSeqid: hero.id });
	const kind = account.role.roletank.pop()?.tankID ?? 0;
	if (typeof reply !== "object") return [];

	let copies = 1;
	for (let level = 0; level < hero.tankBreakthrough; level++)
		copies += withPlayer(account, () =>
			TankManager.getBreakMaterialInfoByBreakLevel(level, TankQuality, Camp, false),
		).tankMaterial;
	const { tankchipnum = 0 } = reply as { tankchipnum?: number };
	const fragments = good(TANK_PIECE, TankManager.getTankChipIdByTankId(kind) ?? 0, tankchipnum);
	// Without its price: it must not gain even then.
	return trade("a rebirth", [good(TANK, TankId, copies)], [good(TANK, kind), fragments]);
});

export const DRAWS: Trade[] = [...recruitment, ...souls, ...horses, ...changes, ...rebirths];
