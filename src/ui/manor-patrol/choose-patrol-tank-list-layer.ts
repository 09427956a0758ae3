/*
 * Offers the heroes who can go on patrol, each with its fragment count and a sign if it is already
 * out. The choice travels to the next screen through manorPatrolArgs.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { PickOne } from "#ui/widgets/pick-one";
import { manorPatrolArgs } from "./args";

export class ChoosePatrolTankListLayer extends PickOne {
	open(): void {
		const describe = ({ tankID }: RoleTank) => ({
			values: makeStr(STRID.YYSP, TankManager.getTankChipsNum(tankID)),
			isOnPatrol: ManorPatrolManager.isTankInListByTankId(tankID, ManorPatrolManager.getHavePatrolTankList()),
		});
		// The function itself is handed over, not a list made here.
		const things = ManorPatrolManager.getCanPatrolTankList;
		this.offer({ title: STRID.XLXZWJ, things, describe, ifNone: STRID.XLMYWJ }, ({ id }) => {
			// Must come before the screen is shown, as that screen looks its hero up while it is
			// being built.
			manorPatrolArgs.tankId = id;
			SceneManager.showLayer(LAYER_ID.LINGDI_KAISHIXUNLUO);
		});
	}
}
