import { LAYER_ID } from "#cfg/layer-id";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleWeapon } from "#model/record/role-weapon";
import { SceneManager } from "#ui/framework/scene-manager";

/** The tabs of the recycle bin. */
export const FLAG = {
	TANKBREAKDOWN: 0,
	EQUIPMENTBREAKDOWN: 1,
	TANKREBORN: 2,
	TREASUREREBORN: 3,
	TANKCHANGE: 4,
	WEAPONREBORN: 5,
} as const;

/** Where the recycle bin opens. */
export const recycleBinArgs = {
	/** A value of `FLAG`. */
	type: FLAG.TANKBREAKDOWN as number,
	/** A war banner that lies ready when its tab is next shown. */
	passInfo: null as RoleWeapon | null,
};

/** From another screen or a pop-up, to one of its tabs. Who is not far enough is told so, and stays. */
export function toRecycleBin(type: number, passInfo: RoleWeapon | null = null): void {
	if (isOpen(LEVELLIMIT_TYPE.RECYCLE)) {
		Object.assign(recycleBinArgs, { type, passInfo });
		SceneManager.getTopLayer().removeAllLayers();
	}
	FunctionOpenManager.goTo(LEVELLIMIT_TYPE.RECYCLE, LAYER_ID.RECYCLEBIN);
}
