/** "Where to get it" against what the local server gives. */

import { expect, test } from "vitest";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { whereToGet } from "#model/details/get-path";
import { cities } from "#model/tables/cities";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { TankManager } from "#model/tank/tank-manager";
import { DAILY_TASK } from "#msg/tasks";
import { openingLevelOf } from "#ui/level-up/features";
import { accountOf, withPlayer } from "../server/accounts";
import { did } from "../server/deeds";
import { handlers } from "../server/handlers";
import "../server/game";
import { stockOf } from "../server/features/shops-rotating";
import { type Good, goodsOf } from "../server/goods";

const { TANK_PIECE, EQUIP_PIECE, AWAKE_ITEM, RUNE_PIECE, ITEM } = ITEM_TYPE;
const unpacked = (good: Good): Good[] =>
	good.kind === ITEM
		? [good, ...goodsOf(DataManager.getBaseItemInfoById(good.id)?.reward.replace(/^0$/, "") ?? "")]
		: [good];

/** By jump. */
const GIVEN: Record<string, Good[]> = {
	1: cities.getCityList().flatMap((city) => goodsOf(city.probabilitygoods)),
	3: cities.getBaseDailyDuplicateById.all().flatMap(({ reward }) => goodsOf(reward)),
	22: DataManager.getBaseHeroManorInfoById
		.all()
		.filter(({ type }) => int(type) === MSG_YINYUAN_TYPE.ZHENYING_ONE)
		.flatMap(({ parnterarea }) => entries(parnterarea))
		.map((kind) => ({ kind: TANK_PIECE, id: int(DataManager.getBaseTankInfoById(kind)?.chip), count: 1 })),
	24: DataManager.getBaseTaskInfoById.all().flatMap(({ rewards }) => goodsOf(rewards).flatMap(unpacked)),
	26: stockOf(1).map(([good]) => good),
	48: DataManager.getBaseDianJiangTaiInfoById.all().flatMap(({ guareward }) => goodsOf(guareward)),
};

test.each<[string, ItemType, string[]]>([
	["hero fragments", TANK_PIECE, DataManager.getBaseTankChipById.all().map(({ tchipid }) => tchipid)],
	["equipment fragments", EQUIP_PIECE, DataManager.getBaseEquipChipById.all().map(({ chipid }) => chipid)],
	["awakening items", AWAKE_ITEM, DataManager.getBaseAwakeEquipById.all().map(({ itemid }) => itemid)],
	["rune fragments", RUNE_PIECE, DataManager.getBaseRuneChipInfoById.all().map(({ id }) => id)],
	["the pills of both awakenings", ITEM, ["70009", "70199"]],
])("%s name just the places that give them", (_, type, ids) => {
	const wrong = ids.flatMap((id) => {
		const named = whereToGet(type, id).ways.map((way) => way?.[0]);
		const gives = (jump: string) => GIVEN[jump]?.some((good) => good.kind === type && good.id === int(id));
		return Object.keys(GIVEN).flatMap((jump) => (gives(jump) === named.includes(jump) ? [] : `${id} at ${jump}`));
	});
	expect(wrong).toEqual([]);
});

test("a level-up tells of what is new or still to come, every place in the lineup among it", () => {
	const toldAt = (level: number): number[] => {
		const { kaifangA = 0, kaifangB = 0, kaifangC = 0 } = DataManager.getBaseLevelUpById(level - 1) ?? {};
		return [kaifangA, kaifangB, kaifangC].map(openingLevelOf);
	};
	const levels = Array.from({ length: 44 }, (_, i) => i + 2);
	expect(levels.filter((level) => toldAt(level).some((opens) => opens < level))).toEqual([]);
	expect([3, 8, 15, 25].filter((level) => !toldAt(level).includes(level))).toEqual([]);
});

test("a day's bundle holds all that the first step of awakening asks for", () => {
	const account = accountOf("awakener");
	const { role, uid } = account;
	Object.assign(role.roleinfo, { level: 50, coin: 20_000 });
	Object.assign(role.roletank[0] ?? {}, { tankLevel: 50 });
	did(account, "idleFight", 10);
	handlers.get(1902)?.({ uid, tasktype: DAILY_TASK, taskid: 4200 });
	handlers.get(1504)?.({ uid, itemid: 72420, itemnum: 1 });
	expect(withPlayer(account, () => TankManager.isCanOneKeyAwake(role.roleinfo.tankSeqid))).not.toBe(false);
});
