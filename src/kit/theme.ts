/** The house style: skins and text styles, from res/theme.json. Colours are written as in CSS, with alpha if need be. */
import { files } from "./files";
import type { Color } from "./geometry";
import { told } from "./log";

interface TextStyle {
	face?: "title";
	size: number;
	color: string;
	bold?: boolean;
	outline?: { color: string; width: number };
	/** A soft dark edge below the letters, for texts on pictures. */
	shadow?: boolean;
}

/** A ground that can be stretched to any size. */
export interface Skin {
	/** Another skin that this one changes. */
	like?: string;
	/** Colours from top to bottom; none for a mere frame. */
	fill?: string[];
	/** Light that falls on it from above. Such a skin is stretched as a whole, not in slices. */
	glow?: string;
	edge?: string;
	edgeWidth?: number;
	/** A second, inner line. */
	rim?: string;
	/** A darker foot, as pressed buttons lack. */
	foot?: string;
	/** Shade inside the upper edge, for what is let into its ground: troughs, input fields. */
	sunk?: boolean;
	/** A line along one side alone, for bars that span the window. */
	topLine?: string;
	bottomLine?: string;
	corner?: number;
	shadow?: boolean;
	/** As drawn. What is taller or wider keeps the corners, and the middle carries the rest of the gradient. */
	size?: [number, number];
}

interface Theme {
	styles: Record<string, TextStyle>;
	skins: Record<string, Skin>;
}

const THEME_FILE = "res/theme.json";
let theme: Theme | null = null;

export function getTheme(): Theme {
	if (!theme) {
		const text = files.read(THEME_FILE);
		if (text === null) throw new Error(`${THEME_FILE} is missing`);
		theme = told(THEME_FILE, () => JSON.parse(text) as Theme);
		const { skins } = theme;
		for (const [name, skin] of Object.entries(skins)) if (skin.like) skins[name] = { ...skins[skin.like], ...skin };
	}
	return theme;
}

export const parseColor = (text: string): Color => Number.parseInt(text.slice(1, 7), 16);
export const cssColor = (color: Color): string => `#${color.toString(16).padStart(6, "0")}`;
