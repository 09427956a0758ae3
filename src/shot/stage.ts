/** The pages of src/look. */
export const LOOKS = ["cells", "mall", "hero", "figures"];

/** What the page with the pictures lets scripts/shot.ts do. */
export interface Stage {
	/** Everything that can be shown, the look pages last. */
	names(): Promise<string[]>;
	/** Shows one alone; says whether there is something of this name. */
	open(name: string): Promise<boolean>;
	pass(seconds: number): Promise<void>;
	/** Says whether a widget of this name is in sight. */
	tap(name: string): boolean;
}
