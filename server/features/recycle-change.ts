/** A precious hero becomes another one, and keeps all his growth. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { getHeroChangeList } from "#model/recycle/candidates";
import { changePricesOf, OFFERING_CAMPS, refreshesLeft } from "#model/recycle/hero-change";
import {
	MSG_ID_HEROCHANGE_CHANGE,
	MSG_ID_HEROCHANGE_GET,
	MSG_ID_HEROCHANGE_REFRESH,
	MSG_RESULT_HEROCHANGE,
} from "#msg/recycle";
import { type Account, complete, everyDay, withPlayer } from "../accounts";
import { draw } from "../chance";
import { weighHeroes } from "../fights/fight";
import { payIngots } from "../goods";
import { handle } from "../handlers";
import { isOpenTo } from "../unlocks";

declare module "../accounts" {
	interface Account {
		/** Hero kinds, by the hero to whom they were offered. Were they not kept, picking him again would be a free refresh. */
		changeOffers: Record<string, number[]>;
	}
}

const { ERROR, DIAMONDNOTENOUGH } = MSG_RESULT_HEROCHANGE;

complete((account) => {
	account.changeOffers ??= {};
});
everyDay(({ role }) => {
	role.roleinfo.partnerRefresh = 0;
});

/** Nobody, as long as the recycle bin is closed to the player. */
const changeable = (account: Account, seqId: string | undefined): RoleTank | undefined =>
	isOpenTo(account, LEVELLIMIT_TYPE.RECYCLE)
		? withPlayer(account, () => getHeroChangeList().find(({ id }) => id === seqId))
		: undefined;

/** Of a camp, of his quality and of another kind. */
export const kindsOffered = (hero: RoleTank, camp: number): number[] =>
	DataManager.getBaseTankInfoById
		.all()
		.filter(({ Camp, TankQuality }) => int(Camp) === camp && int(TankQuality) === hero.getQuality())
		.map(({ TankId }) => int(TankId))
		.filter((kind) => kind !== hero.tankID);

/** One of each camp; whoever is on offer now only where his camp has nobody else. */
function drawOffers(hero: RoleTank, former: readonly number[] = []): number[] {
	return OFFERING_CAMPS.flatMap((camp) => {
		const kinds = kindsOffered(hero, camp);
		const fresh = kinds.filter((kind) => !former.includes(kind));
		return draw(fresh.length > 0 ? fresh : kinds, 1, Math.random);
	});
}

function offer(account: Account, { id }: RoleTank, kinds: number[]): { changeIds: string } {
	account.changeOffers[id] = kinds;
	return { changeIds: kinds.join(",") };
}

handle(MSG_ID_HEROCHANGE_GET, (account, { tankseqid }) => {
	const hero = changeable(account, tankseqid);
	return hero ? offer(account, hero, account.changeOffers[hero.id] ?? drawOffers(hero)) : ERROR;
});

handle(MSG_ID_HEROCHANGE_REFRESH, (account, { tankseqid }) => {
	const hero = changeable(account, tankseqid);
	if (!hero || withPlayer(account, refreshesLeft) <= 0) return ERROR;
	if (!payIngots(account, changePricesOf(hero).refreshCost)) return DIAMONDNOTENOUGH;
	account.role.roleinfo.partnerRefresh++;
	return offer(account, hero, drawOffers(hero, account.changeOffers[hero.id]));
});

handle(MSG_ID_HEROCHANGE_CHANGE, (account, { tankseqid, chooseid = 0 }) => {
	const hero = changeable(account, tankseqid);
	const entry = account.role.roletank.find(({ id }) => id === tankseqid);
	if (!hero || !entry || !account.changeOffers[hero.id]?.includes(chooseid)) return ERROR;
	if (!payIngots(account, changePricesOf(hero).changeCost)) return DIAMONDNOTENOUGH;
	entry.tankID = chooseid;
	// His vice heroes stood for the fates of his former kind.
	entry.tankvicestr = "";
	delete account.changeOffers[hero.id];
	weighHeroes(account);
	return {};
});
