/** The lead's uniforms: which there are, and what keeps one from being upgraded or remade. */
import { UNIFORM_REMAKE_INGOT_COST } from "#cfg/constants";
import { ROLE_SEX } from "#cfg/hero-kinds";
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { Thing } from "#model/items";
import type { RoleUniform } from "#model/record/role-uniform";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { TankManager } from "#model/tank/tank-manager";
import type { UniformStrengthenCost } from "#model/tank/uniforms";

export type UniformKind = ConfigRow<"fashion_equip_value">;

export const UNIFORMMAXLEVEL = 200;
/** The levels that one request may bring. */
export const UPGRADE_STEPS = [1, 5] as const;

const typeOf = (kind: UniformKind | null): number => int(kind?.type ?? 0);

/** The lead's own look: it gives nothing, and does not grow. */
export const isPlain = (kind: UniformKind | null): boolean => typeOf(kind) === 0;
export const isWorn = ({ uniformId }: RoleUniform): boolean =>
	uniformId === int(DataManager.roleBaseInfo.roleUniformId);
export const qualityOf = (kind: UniformKind | null): number => typeOf(kind) || DataManager.roleBaseInfo.quality;
export const iconOf = (kind: UniformKind): string =>
	getIconPath(DataManager.roleBaseInfo.sex === ROLE_SEX.MALE ? kind.tubiao : kind.tubiaonv);

/** The lead's own look, those that the player has, then the others. */
export function uniformsInOrder(): UniformKind[] {
	const group = (kind: UniformKind): number => (isPlain(kind) ? 0 : TankManager.isHaveUniform(kind.id) ? 1 : 2);
	return DataManager.getBaseUniformInfoById.all().toSorted((a, b) => group(a) - group(b) || int(a.id) - int(b.id));
}

/** The one that it has just reached, or else the one that comes next. */
export const nextTalent = (uniform: RoleUniform): ConfigRow<"fashion_equip_skill"> | undefined =>
	uniform.getTalentInfoList().find(({ level }) => int(level) >= uniform.strengthLevel);

// ---- upgrading

/** The item that its levels cost. */
export const silkOf = (uniform: RoleUniform): number =>
	int(typeOf(uniform.getBaseInfo()) === TANKQUALITY_ID.RED ? ITEM_IDS.UNIFORM_EXTRACT_HIGH : ITEM_IDS.UNIFORM_EXTRACT);

export const upgradeCost = (uniform: RoleUniform, steps: number): UniformStrengthenCost =>
	TankManager.getCostInfoOfUniformStrengthen(typeOf(uniform.getBaseInfo()), uniform.strengthLevel, steps);

/** What the player reads instead; null when nothing stands in the way. */
export function upgradeRefusal(uniform: RoleUniform, steps: number): string | null {
	const player = DataManager.roleBaseInfo;
	const { costCoin, costItem } = upgradeCost(uniform, steps);
	if (uniform.strengthLevel >= UNIFORMMAXLEVEL) return STRID.PFDJYD;
	if (uniform.strengthLevel + steps > UNIFORMMAXLEVEL) return makeStr(STRID.QHNCCSBZ, steps);
	if (player.getItemNumByItemId(silkOf(uniform)) < costItem)
		return `${DataManager.getBaseItemInfoById(silkOf(uniform))?.itemName} ${STRID.BZT}`;
	return player.coin < costCoin ? `${STRID.YB} ${STRID.BZT}` : null;
}

// ---- remaking

export function remakeRefusal(uniform: RoleUniform): string | null {
	if (uniform.strengthLevel <= 1) return STRID.SZDJDY;
	if (isWorn(uniform)) return STRID.ZBZDSZ;
	return DataManager.roleBaseInfo.ingot < UNIFORM_REMAKE_INGOT_COST ? STRID.YBAOBZ : null;
}

/** What its levels have cost, and the uniform itself. */
export function remakeReturn(uniform: RoleUniform): Thing[] {
	const { coin, stone } = uniform.getRemakeReturn();
	return [
		{ type: ITEM_TYPE.COIN, id: 0, num: coin },
		{ type: ITEM_TYPE.ITEM, id: silkOf(uniform), num: stone },
		{ type: ITEM_TYPE.FASHION, id: uniform.uniformId, num: 1 },
	];
}
