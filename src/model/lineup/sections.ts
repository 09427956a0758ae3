/** What a detail pop-up tells, box by box, without pictures. */
import type { TextId } from "#cfg/texts";
import type { NamedValue } from "#model/details/item-details";

export interface Line {
	text: string;
	/** In force for the hero or the piece. */
	lit?: boolean;
	/** Path of a small picture before it. */
	badge?: string;
}

/** One of several things that belong together: of a suit, of a combined skill. */
export interface Member {
	name: string;
	icon: string;
	quality: number;
	isHero?: boolean;
	present: boolean;
	/** Below its name. */
	note?: string;
}

/** A titled box. What it has stands in this order, from the top. */
export interface Section<Action = never> {
	title: TextId;
	/** In place of the title: a hero's name. */
	caption?: { text: string; quality: number };
	heading?: { text: string; quality: number };
	stars?: number;
	members?: Member[];
	/** In two columns, unless a button takes the right one. */
	values?: NamedValue[];
	lines?: Line[];
	button?: { label: TextId; action: Action; isGuided?: boolean };
}
