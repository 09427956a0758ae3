/** The lead's uniforms are worn, upgraded and remade. */
import { UNIFORM_REMAKE_INGOT_COST } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleUniform } from "#model/record/role-uniform";
import { TankManager } from "#model/tank/tank-manager";
import { isPlain, remakeReturn, silkOf, UNIFORMMAXLEVEL, UPGRADE_STEPS, upgradeCost } from "#model/uniform/wardrobe";
import {
	MSG_ID_CHANGE_UNIFORM,
	MSG_ID_REMAKE_UNIFORM,
	MSG_ID_UPGRADE_UNIFORM,
	MSG_RESULT_UNIFORM as RESULT,
} from "#msg/uniform";
import { type Account, withPlayer } from "../accounts";
import { grant, payIngots, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

/**
 * TankManager takes no account, so the lookup runs inside withPlayer. A message without an id asks
 * for uniform 0, and a null result is refused by all three handlers.
 */
const uniformOf = (account: Account, id = 0): RoleUniform | null =>
	withPlayer(account, () => TankManager.getUniformInfoById(id));

/**
 * The level is the new value itself, not a step to add. It goes into the role's own record, and
 * without an entry of this id nothing changes.
 */
function setLevel({ role }: Account, { uniformId }: RoleUniform, level: number): void {
	for (const entry of role.rolefashionequip) if (entry.fashionEquipId === uniformId) entry.EquipStrengthLevel = level;
}

handle(MSG_ID_UPGRADE_UNIFORM, (account, { fashionId, uplevel = 0 }) => {
	const uniform = uniformOf(account, fashionId);
	// The step comes from the client, so it must equal one of UPGRADE_STEPS. A missing one counts
	// as 0.
	if (!uniform || isPlain(uniform.getBaseInfo()) || !UPGRADE_STEPS.some((steps) => steps === uplevel)) return REFUSED;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.FASHION_QIANGHUA)) return RESULT.LEVEL_TOO_LOW;
	if (uniform.strengthLevel + uplevel > UNIFORMMAXLEVEL) return RESULT.TOP_LEVEL;
	const { costCoin, costItem } = upgradeCost(uniform, uplevel);
	// Coins are compared first so that the player learns what he lacks: once they suffice, a
	// failed spend is answered as a shortage of silk.
	if (account.role.roleinfo.coin < costCoin) return RESULT.COINS_SHORT;
	if (!spend(account, `${ITEM_TYPE.COIN},0,${costCoin};${ITEM_TYPE.ITEM},${silkOf(uniform)},${costItem};`))
		return RESULT.SILK_SHORT;
	setLevel(account, uniform, uniform.strengthLevel + uplevel);
	return {};
});

// The lead becomes the hero kind that the uniform shows: so everybody sees him, in every list and fight.
handle(MSG_ID_CHANGE_UNIFORM, (account, { fashionId }) => {
	const { roleinfo, roletank } = account.role;
	const uniform = uniformOf(account, fashionId);
	const lead = roletank.find(({ id }) => id === roleinfo.tankSeqid);
	if (!uniform || !lead) return REFUSED;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.FASHION)) return RESULT.LEVEL_TOO_LOW;
	// The worn id and the hero kind change together. The remake handler compares with this id to
	// keep the worn uniform from being remade.
	roleinfo.fashionEquipId = uniform.uniformId;
	lead.tankID = uniform.tankId;
	return {};
});

handle(MSG_ID_REMAKE_UNIFORM, (account, { fashionId }) => {
	const uniform = uniformOf(account, fashionId);
	// A remake ends at level 1, so a uniform that is still there has nothing to give back.
	if (!uniform || uniform.strengthLevel <= 1 || fashionId === account.role.roleinfo.fashionEquipId) return REFUSED;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.FASHION_CHONGZHU)) return RESULT.LEVEL_TOO_LOW;
	// Payment is the last check: after it nothing refuses, so ingots don't go without a return.
	if (!payIngots(account, UNIFORM_REMAKE_INGOT_COST)) return RESULT.INGOTS_SHORT;
	// The return is worked out from the uniform as it was found, before its record falls to level
	// 1.
	grant(account, rewardString(remakeReturn(uniform).map(({ type, id, num }) => ({ kind: type, id, count: num }))));
	setLevel(account, uniform, 1);
	return {};
});
