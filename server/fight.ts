/** What heroes are worth in a fight: their attributes as the client shows them, in one number. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { type Account, withPlayer } from "./accounts";

const { ATTACK, HP, DEF1, DEF2 } = ATTRI_TYPE;
/** So much life counts like a point of attack or defence. */
const LIFE = 10;

function fightOf(hero: RoleTank): number {
	const { [ATTACK]: attack = 0, [HP]: life = 0, [DEF1]: physical = 0, [DEF2]: magic = 0 } = hero.getAllAtrr();
	return Math.trunc(attack + life / LIFE + physical + magic);
}

/** Works out the fight values anew: one hero's growth may help the others. The player's own is the formation's. */
export function weighHeroes(account: Account): void {
	const { roletank, roleinfo } = account.role;
	withPlayer(account, () => {
		const player = DataManager.roleBaseInfo;
		const fights = new Map(player.tankList.map((hero) => [hero.id, fightOf(hero)]));
		for (const hero of roletank) hero.tankfight = fights.get(hero.id) ?? 0;
		roleinfo.fight = player.getFormationTankList().reduce((sum, { id }) => sum + (fights.get(id) ?? 0), 0);
	});
}
