/** A row for each kind of sale: what is offered, how it is sent, what is said and refreshed afterwards. */
import { ITEM_TYPE } from "#cfg/item-type";
import {
	Aguaji_zhenrong_icon_tiaozhan_weiming_png,
	Aguaji_zhenrong_icon_zhenrong_jinbi_png,
	item_god_pill_png,
	shangneirong_junhun_png,
} from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { MSG_sell_equip, MSG_sell_equip_chip, MSG_sell_rune, MSG_sell_treasure } from "#msg/sell";
import { MSG_weapon_sell } from "#msg/treasure";
import { type ChoiceLook, SELL_TYPE } from "#ui/widgets/choice-list";
import { itemType, type SaleKind, SELL_CONFIRM, type SellConfirmKind } from "./args";
import { bannerOffer, equipChipOffer, equipOffer, type Offer, runeChipOffer, runeOffer, treasureOffer } from "./offers";

/** Each message has its own name for what the sale brought. */
type SaleCallback = (
	reply: { reward?: number; mkzNum?: number; itemnum?: number } | undefined,
	stateCode: number,
	msgId: number,
) => void;

/**
 * One row drives a whole sale: offers fills the list, send passes on the chosen entries as one
 * string, and the remaining fields serve the answer.
 */
export interface Sale {
	look: ChoiceLook;
	warning: SellConfirmKind;
	offers(): Offer[];
	send(list: string, callback: SaleCallback): void;
	/** "#1" is what it brought. */
	sold: string;
	/**
	 * Optional, as the two rune rows have no text of their own for a failure.
	 */
	failed?: string;
	/** The parts of the record that are read anew, and the currency that is added up here because they lack it. */
	flags: readonly number[];
	/**
	 * Set only for equipment and its chips, whose flags name neither ROLE nor ITEM.
	 */
	purse?: "coin" | "walmart";
}

const COINS = Aguaji_zhenrong_icon_zhenrong_jinbi_png;
/**
 * Spread into both rune looks, so runes and rune chips share currency picture and action word.
 */
const DECOMPOSING = { currency: item_god_pill_png, action: STRID.FJ };

/**
 * Runes and rune chips go out through the same message, so each row gets its own sender that
 * remembers the type.
 */
const sellRunes =
	(type: typeof MSG_sell_rune.clientInfo.type): Sale["send"] =>
	(list, callback) => {
		// Written at each send and not once when the table is built: both rows share this
		// clientInfo, and the later row's type would otherwise hold for both.
		MSG_sell_rune.clientInfo.type = type;
		MSG_sell_rune.send(list, callback);
	};

/**
 * The Record type makes the compiler demand a row for each SaleKind. The offers are functions, so
 * the player's lists are read when a sale asks for them and not when this module loads.
 */
export const SALES: Record<SaleKind, Sale> = {
	[itemType.EQUIPSELL]: {
		look: { title: STRID.XZZB, sale: SELL_TYPE.EQUIP, currency: COINS },
		warning: SELL_CONFIRM.EQUIP,
		// map also hands over the index and the array, so a second parameter added to equipOffer
		// would receive a number.
		offers: () => EquipManager.equipOnSellList.map(equipOffer),
		send: MSG_sell_equip.send,
		sold: STRID.SZCSCG,
		failed: STRID.SZCSSB,
		flags: [ROLE_FLAG.EQUIP],
		purse: "coin",
	},
	[itemType.EQUIPCHIPSELL]: {
		look: { title: STRID.XZSP, sale: SELL_TYPE.EQUIPCHIP, currency: Aguaji_zhenrong_icon_tiaozhan_weiming_png },
		warning: SELL_CONFIRM.EQUIPCHIP,
		// These come from a sorting method of the manager, and the order it returns is the order
		// of the offers.
		offers: () => EquipManager.sortEquipByChipIdToSell().map(equipChipOffer),
		send: MSG_sell_equip_chip.send,
		sold: STRID.SZSPCS,
		failed: STRID.SZSPSB,
		flags: [ROLE_FLAG.EQUIP_CHIP],
		purse: "walmart",
	},
	[itemType.TREASURESELL]: {
		look: { title: STRID.XZSC, sale: SELL_TYPE.TREASURE, currency: COINS },
		warning: SELL_CONFIRM.TREASURE,
		// ROLE is among the flags and no purse is set, so nothing is added up locally for this
		// sale.
		offers: () => TreasureManager.getUnequipedTreasureList().map(treasureOffer),
		send: MSG_sell_treasure.send,
		sold: STRID.BWCSCG,
		failed: STRID.BWCSSB,
		flags: [ROLE_FLAG.TREASURE, ROLE_FLAG.ROLE],
	},
	[itemType.WEAPONSELL]: {
		look: { title: STRID.XZJQ, sale: SELL_TYPE.WEAPON, currency: shangneirong_junhun_png },
		warning: SELL_CONFIRM.WEAPON,
		// Weapons are turned into offers by bannerOffer, the one converter here that is not named
		// after its goods.
		offers: () => WeaponManager.getSortunequipedWeaponList().map(bannerOffer),
		send: MSG_weapon_sell.send,
		sold: STRID.JQCSCG,
		failed: STRID.JQCSSB,
		flags: [ROLE_FLAG.WEAPON, ROLE_FLAG.ROLE],
	},
	[itemType.RUNESELL]: {
		look: { title: STRID.XZFS, sale: SELL_TYPE.RUNE, ...DECOMPOSING },
		warning: SELL_CONFIRM.RUNE,
		// Read from the role's record at each call, so a list replaced by a refresh is picked up.
		offers: () => DataManager.roleBaseInfo.runeList.map(runeOffer),
		send: sellRunes(ITEM_TYPE.RUNE),
		sold: STRID.GXHDJJ,
		flags: [ROLE_FLAG.RUNE, ROLE_FLAG.ITEM],
	},
	[itemType.RUNECHIPSELL]: {
		look: { title: STRID.XZSP, sale: SELL_TYPE.RUNECHIP, ...DECOMPOSING },
		warning: SELL_CONFIRM.RUNECHIP,
		// Same message as for whole runes, but with the type RUNE_PIECE, and RUNE_CHIP is
		// refreshed instead of RUNE.
		offers: () => DataManager.roleBaseInfo.runeChipList.map(runeChipOffer),
		send: sellRunes(ITEM_TYPE.RUNE_PIECE),
		sold: STRID.GXHDJJ,
		flags: [ROLE_FLAG.RUNE_CHIP, ROLE_FLAG.ITEM],
	},
};
