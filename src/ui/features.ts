/**
 * Every feature's front door, in the order in which the first scene loads them. Loading one registers its screens and
 * pop-ups; nothing else needs to know it.
 */
export const features: readonly (() => Promise<unknown>)[] = [
	() => import("./login"),
	() => import("./home"),
	() => import("./lineup"),
	() => import("./growth"),
	() => import("./awakening"),
	() => import("./idle"),
	() => import("./mall"),
	() => import("./bag"),
	() => import("./shops"),
	() => import("./recruit"),
	() => import("./prompts"),
	() => import("./heroes"),
	() => import("./equipment"),
	() => import("#fight/index"),
	() => import("./battle-result"),
	() => import("./rewards"),
	() => import("./details"),
	() => import("./help"),
	() => import("./level-up"),
	() => import("./campaign"),
	() => import("./daily-dungeon"),
	() => import("./roll-call"),
	() => import("./territory"),
	() => import("./tasks"),
	() => import("./guide"),
	() => import("./story"),
	() => import("./debug"),
	() => import("./recharge"),
];
