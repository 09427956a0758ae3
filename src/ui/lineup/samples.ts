/** The states in which the all-screens run and the camera find the lineup. */
import { DataManager } from "#model/data-manager";
import { type GearKind, type Piece, wornBy } from "#model/lineup/gear";
import { lineupHeroes } from "#model/lineup/order";
import { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { RoleTreasure } from "#model/record/role-treasure";
import { RoleWeapon } from "#model/record/role-weapon";
import { lineupArgs, REINFORCEMENTS, TANKOPENWINDOW_ID } from "./args";

const { LEVELUP, LEGENDARY, VICEHERO } = TANKOPENWINDOW_ID;
/** The lead, unless another hero has more to show. */
const BEST: Readonly<Record<number, number>> = { [LEGENDARY]: 1, [VICEHERO]: 2 };
const POOREST = 5;

const at = (pageId: number, heroIdx: number) => () => Object.assign(lineupArgs, { pageId, heroIdx });

/** "ZHENRONG:break" shows a page with the strongest hero who has it, "ZHENRONG:breakPoor" with the poorest. */
export const hubSamples = {
	sample: at(LEVELUP, 0),
	samples: Object.fromEntries([
		...Object.entries(TANKOPENWINDOW_ID).flatMap(([name, id]) => [
			[name.toLowerCase(), at(id, BEST[id] ?? 0)],
			[`${name.toLowerCase()}Poor`, at(id, POOREST)],
		]),
		["reinforcements", at(LEVELUP, REINFORCEMENTS)],
	]),
};

export const singleHeroSamples = {
	sample(): void {
		const spare = DataManager.roleBaseInfo.tankList.find((hero) => !hero.isShieldHero());
		lineupArgs.tankID = (spare ?? lineupHeroes()[0])?.id ?? "";
	},
};

// ---- for pop-ups; a new player has only his lead

export const someHero = (heroIdx: number): RoleTank => lineupHeroes()[heroIdx] ?? (lineupHeroes()[0] as RoleTank);

const NEW_PIECES: Record<GearKind, () => Piece> = {
	equipment: () => Object.assign(new RoleEquip(), { equipId: 110001, equipStrengthLevel: 1 }),
	treasure: () => Object.assign(new RoleTreasure(), { treasureId: 40001, treasureStrengthLevel: 1 }),
	banner: () => Object.assign(new RoleWeapon(), { weaponProductionId: 130013 }),
};
export const somePiece = (kind: GearKind): Piece => wornBy(someHero(0), kind)[0] ?? NEW_PIECES[kind]();

/** The Oath of the Peach Garden. */
export const someFate = (): string => "800111";
