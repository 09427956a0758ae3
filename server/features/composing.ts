/** Equipment and runes out of their fragments, awake items out of lesser ones. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { composeAwakeItem } from "#model/tank/awakening";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_SYNTHESIS_AWAKE_EQUIP,
	MSG_ID_SYNTHESIS_AWAKE_ONEKEY,
	MSG_ID_SYNTHESIS_EQUIP,
	MSG_RESULT_SYNTHESIS,
} from "#msg/equipment";
import { type Account, withPlayer } from "../accounts";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";

/**
 * Turns each request to make something into a swap of goods: the parts are written as one string
 * of `kind,id,count;` entries and spent together, then a single piece of the product is granted.
 * Success answers with an empty object, failure with a code. Fragments go straight to `exchange`,
 * while awake items pass through `makeAwakeItem`, which puts the coins among the parts.
 */
const { COIN, AWAKE_ITEM, EQUIP, EQUIP_PIECE, RUNE, RUNE_PIECE } = ITEM_TYPE;

/** Gives one thing for its parts, or refuses with the code. */
function exchange(account: Account, parts: string, kind: number, id: RowId, refusal: number): number | object {
	// The product is granted after the payment has gone through, so a refused payment ends here
	// without it.
	if (!spend(account, parts)) return refusal;
	grant(account, `${kind},${id},1;`);
	return {};
}

handle(MSG_ID_SYNTHESIS_EQUIP, (account, { equipchipid = 0 }) => {
	const chip = DataManager.getBaseEquipChipById(equipchipid);
	return chip
		? exchange(account, `${EQUIP_PIECE},${chip.chipid},${chip.neednum};`, EQUIP, chip.equipid, REFUSED)
		: REFUSED;
});

interface Recipe {
	coin: number;
	used: readonly { materialId: string; materialNum: number }[];
}

function makeAwakeItem(account: Account, id: RowId, { coin, used }: Recipe): number | object {
	// Coins are looked at apart from the materials because the codes differ: too few coins answer
	// `REFUSED`, a payment that fails later answers `ITEMNOTENOUGH`.
	if (account.role.roleinfo.coin < coin) return REFUSED;
	const parts = used.map(({ materialId, materialNum }) => `${AWAKE_ITEM},${materialId},${materialNum};`).join("");
	return exchange(account, `${parts}${COIN},0,${coin};`, AWAKE_ITEM, id, MSG_RESULT_SYNTHESIS.ITEMNOTENOUGH);
}

/** The id is that of one of the player's stacks of rune fragments, or else the kind of an awake item. */
handle(MSG_ID_SYNTHESIS_AWAKE_EQUIP, (account, { runechipid = "" }) => {
	// The stack only leads to the kind of fragment; price and product come from that kind's row.
	// When no stack has this id, the same string is tried as an awake item.
	const stack = account.role.rolerunechip.find(({ Id }) => Id === runechipid);
	const chip = stack && DataManager.getBaseRuneChipInfoById(stack.runeChipId);
	if (chip) return exchange(account, `${RUNE_PIECE},${chip.id},${chip.needchip};`, RUNE, chip.runeid, REFUSED);
	const item = TankManager.getBaseAwakeItemInfo(runechipid);
	// An item without materials is refused, or it could be had for its coins alone.
	return item?.material.length
		? makeAwakeItem(account, item.itemid, { coin: item.coin, used: item.material })
		: REFUSED;
});

handle(MSG_ID_SYNTHESIS_AWAKE_ONEKEY, (account, { awakeEquipid = 0 }) => {
	const plan = withPlayer(account, () => composeAwakeItem(awakeEquipid));
	if (!plan) return REFUSED;
	// The plan serves as the recipe, so its own `coin` and `used` are what is paid.
	return plan.isPossible ? makeAwakeItem(account, awakeEquipid, plan) : MSG_RESULT_SYNTHESIS.ITEMNOTENOUGH;
});
