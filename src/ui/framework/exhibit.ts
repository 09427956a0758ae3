/** Something that the all-screens run opens and closes, and that `npm run shot` takes a picture of. */
export interface Exhibit {
	/** "MALL" for a screen, "BuyPropsLayer" for a pop-up. */
	name: string;
	open(): void;
	close(): void;
}

export const declaredExhibits: Exhibit[] = [];

/** For what is neither a screen nor a pair: a fight, a pop-up that its opener builds, a widget. */
export const defineExhibit = (exhibit: Exhibit): void => void declaredExhibits.push(exhibit);
