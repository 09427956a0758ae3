/** The three lands through which the patrol leads. */
import { DIR_MAP } from "#cfg/res";
import { type Color, files } from "#kit";
import type { Grid } from "#model/idle/path-search";
import { gridOf } from "#model/idle/patrol-map";

export interface Land {
	/** The map that the hero walks, and the field of his fights. */
	map: string;
	field: string;
	/** The heroes are light: so much the field is darkened behind them. */
	shade: Color;
	/** What drifts over it. */
	weather: string;
	readonly grid: Grid;
}

const SHADES = { caodi: 0xaab0b4, huoshan: 0xffffff, xuedi: 0x989cb8 };

export const LANDS = Object.entries(SHADES).map(([name, shade], index): Land => {
	let grid: Grid | undefined;
	return {
		map: `${DIR_MAP}hero_map_${name}.webp`,
		field: `${DIR_MAP}zhandou_${name}.webp`,
		shade,
		weather: `${DIR_MAP}${name}.plist`,
		get grid() {
			grid ??= gridOf(files.read(`${DIR_MAP}map${index + 1}.tmx`) ?? "");
			return grid;
		},
	};
}) as [Land, Land, Land];
