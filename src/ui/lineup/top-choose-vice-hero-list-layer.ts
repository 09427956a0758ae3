import type { RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { partnerNames } from "#model/lineup/hero-details";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_tank_viceHero } from "#msg/lineup";
import type { ReplyCallback } from "#net/net";
import { ChoiceScreen } from "#ui/widgets/choice-screen";
import type { Offer } from "#ui/widgets/offer-row";
import { VICEHERO_TYPE } from "./args";

/** Which partner of a fate shall be its vice hero? Whoever opened the list hears the reply, and closes it. */
export class TopChooseViceHeroListLayer extends ChoiceScreen {
	/** `selfInfo`: for `CHANGE`, the hero who is placed now. He stands first, and can be removed. */
	open(
		mainHeroId: string,
		type: number,
		fateId: RowId,
		callback: ReplyCallback<"2030">,
		selfInfo: RoleTank | null = null,
	): void {
		const offer = (hero: RoleTank, caption: string, placed: string): Offer => ({
			thing: hero,
			values: makeStr(STRID.ZRFJPF, TankManager.getViceHeroScore(hero)),
			remark: TankManager.getViceHeroFateDescByFateIdAndStage(fateId, TankManager.getViceHeroFateStage(hero.id)),
			caption,
			take: () => MSG_tank_viceHero.send(mainHeroId, fateId, placed, callback),
		});
		const offers = (): Offer[] => [
			...(type === VICEHERO_TYPE.CHANGE && selfInfo ? [offer(selfInfo, STRID.ZRXX, "")] : []),
			...TankManager.getCanAddViceHeroList(fateId).map((hero) => offer(hero, STRID.ZRSZ, hero.id)),
		];

		const fate = DataManager.getBaseRelationshipById(fateId);
		this.setUp(STRID.ZRXZFJ);
		this.present(offers, `${STRID.ZRMYHX}\n${makeStr(STRID.ZRFJHB, fate ? partnerNames(fate) : "")}`);
	}
}
