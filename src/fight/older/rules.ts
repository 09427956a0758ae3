/** What the older replay works out before it shows anything. */
import { entries, num } from "#cfg/table";
import { director, type Node, type Point, pt } from "#kit";
import { BATTLE_TYPE, LINE, type Side, TeamType } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The middle of the front line. */
export const MIDDLE_SITE = 2;

/** The player's side stands below; the other one is its mirror. In a tall window the middle column steps forward. */
export function sitePositions(side: Side): Point[] {
	const step = UI_Tools.isSmallScreen() ? 0 : 51;
	const below = [356, 145].flatMap((y) => [pt(160, y), pt(360, y + step), pt(560, y)]);
	return side === TeamType.RED ? below : below.map(({ x, y }) => pt(x, director.height - y));
}

export const shifted = ({ x, y }: Point, dx: number, dy: number): Point => pt(x + dx, y + dy);
export const centre = (): Point => pt(director.width / 2, director.height / 2);
export const distance = (from: Point, to: Point): number => Math.hypot(to.x - from.x, to.y - from.y);
/** 1 where this side stands above the other, else -1. */
export const towards = (teamType: number): number => (teamType === TeamType.BLUE ? 1 : -1);

/** The rotation that turns a role into a direction; one of the upper side is turned by half a turn already. */
export const getFaceR = (role: Node, angle: number): number => (role.scale === -1 ? angle + 90 : angle - 90);
export const rotationOf = (role: Node, from: Point, to: Point): number =>
	getFaceR(role, UI_Tools.getAngelWithPoint(from, to));

/** Of sorted sites: the front of a column of targets, else the middle. */
export function siteToFace(sites: readonly number[]): number {
	if (sites.length > LINE) return MIDDLE_SITE;
	return (sites.length === 1 ? sites[0] : sites.find((site) => sites.includes(site + LINE))) ?? MIDDLE_SITE;
}

export interface TimedStep {
	/** Seconds from the start of the playback. */
	time: number;
	/** A percentage of the damage, or a sound's id. */
	per: string;
}

/** "0.2,30;0.5,70" */
export const convertSkillConfigStr = (list: string | undefined): TimedStep[] =>
	entries(list).map((entry) => {
		const [time, per = ""] = entry.split(",");
		return { time: num(time) || 0, per };
	});

const ALL_STARS = 3;
const REBEL_SKIP = { level: 55, vipLevel: 5 };
const SKIPPED_AT_ONCE: readonly number[] = [
	BATTLE_TYPE.ARENA,
	BATTLE_TYPE.ROB,
	BATTLE_TYPE.EXPEDITION,
	BATTLE_TYPE.GROUPRAID,
];

/** Whether a wave may be skipped from its beginning. `stars`: those that the player holds on the stage. */
export function offersSkip(type: number, stars: number, { level, vipLevel }: typeof REBEL_SKIP): boolean {
	if (type === BATTLE_TYPE.NORMAL || type === BATTLE_TYPE.BOSS) return stars >= ALL_STARS;
	if (type === BATTLE_TYPE.REBEL) return level >= REBEL_SKIP.level || vipLevel >= REBEL_SKIP.vipLevel;
	return SKIPPED_AT_ONCE.includes(type);
}
