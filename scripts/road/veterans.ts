/** What a grown army does: bundles are opened, heroes awaken, fates are lit from the rear, banners and uniforms rise. */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import { GIFTBAGOPEN_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { TankManager } from "#model/tank/tank-manager";
import { goodsOf } from "../../server/goods";
import type { Habit, Wayfarer } from "../wayfarer";

const REAR = [1, 2, 3, 4, 5, 6];

/** Of a choice he takes each gift in turn. */
function unpack(player: Wayfarer): void {
	// The loop walks a copy, so answers that change roleitem while he unpacks can't disturb it.
	for (const { itemId: itemid, itemNum } of [...player.role.roleitem]) {
		const { reward = "", itemType } = DataManager.getBaseItemInfoById(itemid) ?? {};
		const gifts = goodsOf(reward);
		// Items without gifts are left alone, which also keeps the remainder below from dividing
		// by zero.
		if (gifts.length === 0) continue;
		const isChoice = int(itemType) === GIFTBAGOPEN_TYPE.CHOOSE;
		// The running count of used items picks the gift: with three gifts and a count of 7, 7 % 3
		// = 1 takes the second. A choice is opened singly, so that a later one can take another
		// gift.
		const valueid = String(gifts[(player.account.deeds.ever.itemUse ?? 0) % gifts.length]?.id);
		player.ask("1504", { itemid, valueid, itemnum: isChoice ? 1 : itemNum });
	}
}

function lightFates(player: Wayfarer): void {
	const fates = player.sees(() =>
		player.army.flatMap(({ id }) => TankManager.getHeroPersonFateList(id).map((fate) => ({ ...fate, hero: id }))),
	);
	const partners = fates.flatMap(({ FateCondition }) => entries(FateCondition).map(int));
	const wanted = player.role.roletank.filter(({ tankID }) => partners.includes(tankID));
	const places: Record<string, unknown> = player.role.rolematrix;
	// Only empty sites that his level has opened remain; site 3 is checked against HELP_POS1 + 2.
	// For each of them the wanted heroes are offered in turn until one is accepted.
	for (const site of REAR.filter(
		(one) => !places[`helpSite${one}`] && player.mayUse(LEVELLIMIT_TYPE.HELP_POS1 + one - 1),
	))
		wanted.some(({ id: tankSeqId }) => player.ask("2028", { tankSeqId, site }));
}

function placeViceHeroes(player: Wayfarer): void {
	const offers = player.sees(() =>
		player.army.flatMap(({ id: maintankid }) =>
			TankManager.getHeroPersonFateList(maintankid).map(({ FateId }) => {
				// Only the first candidate is offered; a fate without one gets an empty id and is
				// skipped below.
				const [best] = TankManager.getCanAddViceHeroList(FateId);
				return { maintankid, fateid: int(FateId), vicetankid: best?.id ?? "" };
			}),
		),
	);
	for (const offer of offers) if (offer.vicetankid) player.ask("2030", offer);
}

function raiseBanners(player: Wayfarer): void {
	for (const banner of player.role.roleweaponproduction) {
		const order = { weaponProductionSeqId: banner.id };
		// A banner without a bearer is offered to the army in order, and the first hero accepted
		// ends the search. Its own 2400 has to wait for a later visit.
		if (banner.tankSeqId) player.ask("2400", order);
		else player.army.some(({ id }) => player.ask("2401", { ...order, tankSeqId: id, state: int(LOAD_FLAG.EQUIP) }));
	}
}

function tailor(player: Wayfarer): void {
	const fashionId = Math.max(...player.role.rolefashionequip.map(({ fashionEquipId }) => fashionEquipId));
	player.ask("2008", { fashionId });
	player.insist("2007", { fashionId, uplevel: 1 });
}

/** In turn, until the pills end. */
function cultivate(player: Wayfarer): void {
	// A hero counts as served only if both requests succeed; the second is not sent when the first
	// is refused.
	const tries = (tankSeqId: string) =>
		player.ask("2022", { tankSeqId, state: 1, time: 1 }) && player.ask("2026", { tankSeqId });
	// filter, unlike some, gives every hero a turn in each round. The rounds end with the first in
	// which nobody succeeds.
	while (player.army.filter(({ id }) => tries(id)).length > 0);
}

export const habit: Habit = {
	grow(player) {
		unpack(player);
		for (const { id: tankSeqId } of player.army) player.insist("2024", { tankSeqId });
		tailor(player);
	},
	leave(player) {
		cultivate(player);
		lightFates(player);
		placeViceHeroes(player);
		raiseBanners(player);
	},
};
