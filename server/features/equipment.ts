/** Equipment grows. What it takes is worked out by the client's own rules; here it is paid for. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { EquipEntry, StarMaterial } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { goldStep, hasGold, isFullyGilded } from "#model/equipment/gilding";
import {
	affordableRefineLevels,
	isFullyRefined,
	REFINE_STONES,
	refinedBy,
	refineExpUpTo,
	spendingOfStones,
	stoneExp,
} from "#model/equipment/refining";
import { FED_ITS_LIKE, hasStars, MAX_STARS, pristinePieces, starsFor } from "#model/equipment/stars";
import { strengthenCap, strengthenCost } from "#model/equipment/strengthening";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RoleEquip } from "#model/record/role-equip";
import {
	MSG_ID_EQUIP_AUTO_REFINE,
	MSG_ID_EQUIP_GOLD,
	MSG_ID_EQUIP_INTENSIFY,
	MSG_ID_EQUIP_REFINE,
	MSG_ID_EQUIP_UPSTAR,
	MSG_RESULT_EQUIP,
	MSG_RESULT_GOLD,
	MSG_RESULT_REFINE,
	MSG_RESULT_UPSTAR,
	STRENGTHEN,
} from "#msg/equipment";
import { type Account, withPlayer } from "../accounts";
import { did } from "../deeds";
import { weighHeroes } from "../fights/fight";
import { type Good, rewardString, spend } from "../goods";
import { type Answer, handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

type Piece = Required<EquipEntry>;

const pieceOf = ({ role }: Account, seqId: string | undefined): Piece | undefined =>
	role.roleequip.find(({ id }) => id === seqId);

/** The piece as the client's rules know it, for those of them that don't look at its owner. */
function known(piece: Piece): RoleEquip {
	const record = new RoleEquip();
	record.read(piece);
	return record;
}

/** After a piece has grown: what its wearer is worth now. */
function weigh(account: Account, piece: Piece): { tankfight: number } {
	weighHeroes(account);
	return { tankfight: account.role.roletank.find(({ id }) => id === piece.tankSeqId)?.tankfight ?? 0 };
}

// ---- strengthening

/** One level; with the luck of a VIP two or three. */
function levelsGained(vipLevel: number): number {
	const { qianghuaA = 0, qianghaoB = 0 } = DataManager.getBaseVipLimitInfoById(vipLevel) ?? {};
	const roll = Math.random() * 100;
	return roll < int(qianghaoB) ? 3 : roll < int(qianghuaA) ? 2 : 1;
}

export const capOf = (account: Account, piece: Piece): number => withPlayer(account, () => strengthenCap(known(piece)));

/** Strengthens so many times at most, as long as there are coins and levels. The heroes are not weighed anew. */
export function strengthen(account: Account, piece: Piece, times: number, cap = capOf(account, piece)) {
	const record = known(piece);
	const done = { strengtime: 0, crittime: 0, uplevel: 0, isAtCap: piece.equipStrengthLevel >= cap };
	const pay = (): boolean => spend(account, `${ITEM_TYPE.COIN},0,${strengthenCost(record, piece.equipStrengthLevel)};`);
	while (done.strengtime < times && piece.equipStrengthLevel < cap && pay()) {
		const levels = Math.min(levelsGained(account.role.roleinfo.vipLevel), cap - piece.equipStrengthLevel);
		piece.equipStrengthLevel += levels;
		done.strengtime++;
		done.crittime += levels > 1 ? 1 : 0;
		done.uplevel += levels;
	}
	did(account, "equipStrengthen", done.strengtime);
	return done;
}

handle(MSG_ID_EQUIP_INTENSIFY, (account, { equipSeqId, time }) => {
	const piece = pieceOf(account, equipSeqId);
	if (!piece || !isOpenTo(account, LEVELLIMIT_TYPE.EQUI_QIANGHUA)) return REFUSED;
	const { isAtCap, ...done } = strengthen(account, piece, time === STRENGTHEN.FIVE_TIMES ? 5 : 1);
	if (isAtCap) return MSG_RESULT_EQUIP.MAXLEVEL;
	return done.strengtime > 0 ? { ...done, ...weigh(account, piece) } : MSG_RESULT_EQUIP.GOLDNOTENOUGH;
});

// ---- refining

const items = (id: RowId, count: number): Good => ({ kind: ITEM_TYPE.ITEM, id: int(id), count });
const expOf = (stones: readonly Good[]): number => stones.reduce((sum, { id, count }) => sum + stoneExp(id) * count, 0);
/** Of the player's stones, those that make up this experience; all of them when they don't. */
const stonesUpTo = (exp: number): Good[] => spendingOfStones(exp).map(({ stone, used }) => items(stone, used));

/** `choose`: the stones that go into the piece; none when the player has too few. */
function refine(account: Account, seqId: string | undefined, choose: (piece: RoleEquip) => Good[]): Answer<"2003"> {
	const piece = pieceOf(account, seqId);
	if (!piece || !isOpenTo(account, LEVELLIMIT_TYPE.EQUI_JINGLIAN)) return REFUSED;
	const record = known(piece);
	if (isFullyRefined(record)) return MSG_RESULT_REFINE.MAXLEVEL;
	const stones = withPlayer(account, () => choose(record));
	if (stones.length === 0 || !spend(account, rewardString(stones))) return MSG_RESULT_REFINE.STONENOTENOUGH;
	const { level, exp } = refinedBy(record, expOf(stones));
	did(account, "equipRefine", Math.max(1, level - piece.equipRefiningLevel));
	piece.equipRefiningLevel = level;
	piece.equipexp = exp;
	return { refinelevel: level, exp, ...weigh(account, piece) };
}

handle(MSG_ID_EQUIP_REFINE, (account, { equipSeqId, itemid = "", itemnum = 0 }) => {
	if (itemnum < 1 || !REFINE_STONES.some((stone) => stone === int(itemid))) return REFUSED;
	return refine(account, equipSeqId, () => [items(itemid, itemnum)]);
});

handle(MSG_ID_EQUIP_AUTO_REFINE, (account, { equipSeqId, uplevel = 0 }) => {
	if (uplevel < 1) return REFUSED;
	return refine(account, equipSeqId, (piece) => {
		if (uplevel > affordableRefineLevels(piece)) return [];
		return stonesUpTo(refineExpUpTo(piece, piece.equipRefiningLevel + uplevel));
	});
});

// ---- stars

/** The materials by their kinds; null when one of them is nothing that this piece can be fed with. */
function fodder(account: Account, piece: Piece, materials: readonly StarMaterial[]): Good[] | null {
	const { fitting, spare } = withPlayer(account, () => ({
		fitting: EquipManager.getStarUpgradeMaterialsAll(piece.equipId, piece.stars),
		spare: new Map(pristinePieces(piece.id).map(({ id, equipId }) => [id, equipId])),
	}));
	const goods = materials.map(({ materialType: kind = 0, materialId = "", materialNum = 0 }): Good => {
		if (kind !== ITEM_TYPE.EQUIP) return { kind, id: int(materialId), count: materialNum };
		const id = spare.get(materialId) ?? 0;
		// A piece that is named twice is there but once.
		spare.delete(materialId);
		return { kind, id, count: 1 };
	});
	const fits = ({ kind, id, count }: Good): boolean =>
		count > 0 && fitting.some((one) => one.type === kind && one.id === id);
	return goods.every(fits) ? goods : null;
}

const starExpOf = ({ kind, id }: Good): number => DataManager.getItemWorthStarExpByTypeAndId(kind, id) ?? 0;
const starExpIn = (goods: readonly Good[]): number => goods.reduce((sum, one) => sum + starExpOf(one) * one.count, 0);

/** Lesser things feed a piece up to the step from which it wants its like; only the last of them may reach over it. */
function overfeeds(piece: Piece, goods: readonly Good[]): boolean {
	const step = EquipManager.getStarUpgradeExp(known(piece).getQuality(), FED_ITS_LIKE - 1);
	return (
		piece.stars < FED_ITS_LIKE && piece.equipStarExp + starExpIn(goods) - Math.max(0, ...goods.map(starExpOf)) >= step
	);
}

handle(MSG_ID_EQUIP_UPSTAR, (account, { equipId, equipMaterial = [] }) => {
	const piece = pieceOf(account, equipId);
	if (!piece) return MSG_RESULT_UPSTAR.NOEQUIP;
	const record = known(piece);
	if (!hasStars(record)) return MSG_RESULT_UPSTAR.QUALITYNOTENOUGH;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TANKAWAKEN)) return MSG_RESULT_UPSTAR.LEVELNOTENOUGH;
	if (piece.stars >= MAX_STARS) return MSG_RESULT_UPSTAR.MAXLEVEL;
	const goods = fodder(account, piece, equipMaterial);
	if (!goods || overfeeds(piece, goods)) return MSG_RESULT_UPSTAR.WRONGMATERIAL;
	const stacked = goods.filter(({ kind }) => kind !== ITEM_TYPE.EQUIP);
	if (goods.length === 0 || !spend(account, rewardString(stacked))) return MSG_RESULT_UPSTAR.NOMATERIAL;
	const eaten = equipMaterial.filter((one) => one.materialType === ITEM_TYPE.EQUIP).map((one) => one.materialId);
	account.role.roleequip = account.role.roleequip.filter(({ id }) => !eaten.includes(id));
	piece.equipStarExp += starExpIn(goods);
	piece.stars = starsFor(record.getQuality(), piece.equipStarExp);
	return weigh(account, piece);
});

// ---- gold

/** A level takes its price, and refine stones for the experience that it lacks. */
handle(MSG_ID_EQUIP_GOLD, (account, { equipSeqid }) => {
	const piece = pieceOf(account, equipSeqid);
	if (!piece) return MSG_RESULT_GOLD.NOEQUIP;
	const record = known(piece);
	if (!hasGold(record)) return MSG_RESULT_GOLD.QUALITYNOTENOUGH;
	if (!isFullyRefined(record)) return MSG_RESULT_GOLD.REFINENOTENOUGH;
	if (isFullyGilded(record)) return MSG_RESULT_GOLD.MAXLEVEL;
	const { exp, cost } = goldStep(record);
	const stones = withPlayer(account, () => stonesUpTo(exp - piece.equipLianJinExp));
	const left = piece.equipLianJinExp + expOf(stones) - exp;
	if (left < 0) return MSG_RESULT_GOLD.STONENOTENOUGH;
	if (!spend(account, rewardString(stones) + cost)) return MSG_RESULT_GOLD.MATERIALNOTENOUGH;
	piece.equipLianJinLevel++;
	piece.equipLianJinExp = left;
	return weigh(account, piece);
});
