/** Every registered screen and pop-up by name, to be opened with its sample: for the all-screens run and for pictures. */
import { LAYER_ID } from "#cfg/layer-id";
import { SceneManager } from "#ui/framework/scene-manager";
import { declaredScreens } from "#ui/framework/screens";
import { declaredPairs } from "#ui/framework/top-layer";

export interface Exhibit {
	/** "MALL" for a screen, "BuyPropsLayer" for a pop-up. */
	name: string;
	open(): void;
	close(): void;
	/** Built once and only put aside when it is closed. */
	stays: boolean;
}

/** No screen has this id: the game scene then shows an empty one. */
const NOTHING = 0;

const nameOf = (id: number): string => Object.entries(LAYER_ID).find(([, one]) => one === id)?.[0] ?? String(id);

function screens(): Exhibit[] {
	return declaredScreens().map(([id, { sample }]) => ({
		name: nameOf(id),
		stays: id === LAYER_ID.FUBEN,
		open() {
			sample?.();
			SceneManager.showLayer(id);
		},
		close: () => SceneManager.showLayer(NOTHING),
	}));
}

function popUps(): Exhibit[] {
	const host = SceneManager.getTopLayer() as unknown as Record<string, (...args: readonly unknown[]) => void>;
	return declaredPairs.map(({ show, remove, sample }) => ({
		name: show.replace(/^show/, ""),
		stays: false,
		open: () => host[show]?.(...sample()),
		close: () => host[remove]?.(),
	}));
}

/** Of the features loaded so far. */
export const exhibits = (): Exhibit[] => [...screens(), ...popUps()];

/** The game scene with nothing in it, as every exhibit finds it. */
export function emptyStage(): void {
	SceneManager.showScene(true);
	SceneManager.showLayer(NOTHING);
}
