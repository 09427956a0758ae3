/** Where the hero can walk on a map of the patrol. Points are map pixels from the lower left; tiles are column and row. */
import { type Point, pt } from "#kit";
import type { Grid } from "./path-search";

export const PATROLMAP_SIZE = 1024;
export const PATROL_TILE_WIDTH = 32;

const TILES = PATROLMAP_SIZE / PATROL_TILE_WIDTH;
/** So many tiles at every edge are scenery. */
const BORDER = Math.trunc(200 / PATROL_TILE_WIDTH);

export const centreOf = ({ x, y }: Point): Point => pt((x + 0.5) * PATROL_TILE_WIDTH, (y + 0.5) * PATROL_TILE_WIDTH);
export const tileAt = ({ x, y }: Point): Point =>
	pt(Math.trunc(x / PATROL_TILE_WIDTH), Math.trunc(y / PATROL_TILE_WIDTH));

/** The polygons of a tile map's object group "walls". The file measures downwards from its top. */
function readWalls(tileMap: string): Point[][] {
	const group = /<objectgroup[^>]*\sname="walls".*?<\/objectgroup>/s.exec(tileMap)?.[0] ?? "";
	return [...group.matchAll(/<object(\s[^>]*)>\s*<polygon points="([^"]*)"/g)].map(([, object = "", points = ""]) => {
		const [left = 0, top = 0] = [/\sx="([^"]*)"/, /\sy="([^"]*)"/].map((name) => Number(name.exec(object)?.[1] ?? 0));
		return points.split(" ").map((corner) => {
			const [across = 0, down = 0] = corner.split(",").map(Number);
			return pt(left + across, PATROLMAP_SIZE - top - down);
		});
	});
}

/** By the even-odd rule. */
function isInside({ x, y }: Point, polygon: readonly Point[]): boolean {
	const crossings = polygon.filter((to, i) => {
		const from = polygon.at(i - 1) as Point;
		return from.y > y !== to.y > y && x < from.x + ((to.x - from.x) * (y - from.y)) / (to.y - from.y);
	});
	return crossings.length % 2 === 1;
}

/** A tile is blocked when it lies in the border, or its centre in a wall. */
export function gridOf(tileMap: string): Grid {
	const walls = readWalls(tileMap);
	const isInner = (line: number): boolean => line >= BORDER && line < TILES - BORDER;
	const isOpen = (x: number, y: number): boolean =>
		isInner(x) && isInner(y) && !walls.some((wall) => isInside(centreOf({ x, y }), wall));
	return Array.from({ length: TILES }, (_, x) => Array.from({ length: TILES }, (_, y) => (isOpen(x, y) ? 1 : 0)));
}
