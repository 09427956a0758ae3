/** The house style: skins and text styles, from res/theme.json. */
import { files } from "./files";
import type { Color } from "./geometry";

export interface TextStyle {
	face?: "title";
	size: number;
	color: string;
	bold?: boolean;
	outline?: { color: string; width: number };
	shadow?: boolean;
}

/** A ground that can be stretched to any size. */
export interface Skin {
	/** Top and bottom of a gradient. */
	fill: [string, string];
	edge?: string;
	edgeWidth?: number;
	/** A second, inner line. */
	rim?: string;
	/** A darker foot, as pressed buttons lack. */
	foot?: string;
	corner: number;
	shadow?: boolean;
}

export interface Theme {
	styles: Record<string, TextStyle>;
	skins: Record<string, Skin>;
}

export const THEME_FILE = "res/theme.json";
let theme: Theme | null = null;

export function getTheme(): Theme {
	if (!theme) {
		const text = files.read(THEME_FILE);
		if (text === null) throw new Error(`${THEME_FILE} is missing`);
		theme = JSON.parse(text) as Theme;
	}
	return theme;
}

export const parseColor = (text: string): Color => Number.parseInt(text.slice(1), 16);
export const cssColor = (color: Color): string => `#${color.toString(16).padStart(6, "0")}`;
