/** The figures of fights: which there are, and their files, which stay loaded for as long as somebody uses them. */
import { DIR_BATTLE, DIR_NEWROLE } from "#cfg/res";
import { Armature, figureFiles } from "#kit";
import { effectNames } from "./effect-names";

/** Soldiers by type: a hero's `battleimage`. */
// biome-ignore format: one line
export const g_RoleAnimFile = ["", "daobing", "qishi", "gongjian", "junshi", "daoshi", "madao", "nvgong", "nvshan", "pangzi", "qiangbing"] as const;

/** A fireball, thunder, flying swords, a heal, a death. */
export const SKILL_ANIM_NAME = ["", "huoqiu", "J_04", "J_05", "J_06", "poke_Dead"] as const;

/** Who uses each file. */
const users = new Map<string, Set<object>>();
const soldiers = new Map<number, Armature[]>();

export const effectFile = (name: string): string => `${DIR_BATTLE}${name}/${name}.csb`;

export const BattleTools = {
	...effectNames,

	get armFileList(): string[] {
		return [...users.keys()];
	},

	/** A figure that lies in the battle folder itself. Without a user its file stays loaded. */
	createAnimation(name: string, user?: object): Armature {
		const path = `${DIR_BATTLE}${name}.csb`;
		return user ? borrow(path, user) : new Armature(path);
	},

	addArmatureFileInfo(path: string, user: object): void {
		figureFiles.load(path);
		users.set(path, (users.get(path) ?? new Set()).add(user));
	},
	/** The user needs none of its files any more; those that nobody else does are unloaded. */
	removeAllArmatureFile(user: object): void {
		for (const [path, those] of users) {
			those.delete(user);
			if (those.size > 0) continue;
			users.delete(path);
			figureFiles.unload(path);
		}
	},

	/** A figure with a folder of its own. */
	createEffect: (name: string, user: object): Armature => borrow(effectFile(name), user),

	getRoleAnimByType(type: number, user: object): Armature {
		return borrow(`${DIR_NEWROLE}${g_RoleAnimFile[type] || g_RoleAnimFile[1]}.csb`, user);
	},
	/** A soldier that stands nowhere, as it last was; a new one when all are taken. */
	getRoleCacheByType(type: number): Armature {
		const pool = soldiers.get(type) ?? [];
		const free = pool.find((soldier) => !soldier.parent);
		if (free) return free;
		const soldier = BattleTools.getRoleAnimByType(type, soldiers);
		soldier.retained = true;
		soldiers.set(type, [...pool, soldier]);
		return soldier;
	},
};

function borrow(path: string, user: object): Armature {
	BattleTools.addArmatureFileInfo(path, user);
	return new Armature(path);
}
