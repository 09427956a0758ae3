/** Every registered screen and pop-up by name, to be opened with its sample: for the all-screens run and for pictures. */

import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { Node } from "#kit";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { declaredExhibits, type Exhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { declaredScreens, defineScreen } from "#ui/framework/screens";
import { declaredPairs } from "#ui/framework/top-layer";

/** An empty screen, for the game scene to show between two exhibits. */
export const NOTHING = 0;
defineScreen(NOTHING as LayerId, Node);

const nameOf = (id: number): string => Object.entries(LAYER_ID).find(([, one]) => one === id)?.[0] ?? String(id);

const named = <Sample>(name: string, sample: Sample, more: Record<string, Sample> = {}): [string, Sample][] => [
	[name, sample],
	...Object.entries(more).map(([state, one]): [string, Sample] => [`${name}:${state}`, one]),
];

function screens(): Exhibit[] {
	return declaredScreens()
		.filter(([id]) => id !== NOTHING)
		.flatMap(([id, spec]) =>
			named(nameOf(id), spec.sample, spec.samples).map(([name, sample]) => ({
				name,
				open() {
					sample?.();
					SceneManager.showLayer(id);
				},
				close: () => SceneManager.showLayer(NOTHING),
			})),
		);
}

function popUps(): Exhibit[] {
	const host = SceneManager.getTopLayer() as unknown as Record<string, (...args: readonly unknown[]) => void>;
	return declaredPairs.flatMap(({ show, remove, sample, samples }) =>
		named(show.replace(/^show/, ""), sample, samples).map(([name, args]) => ({
			name,
			open: () => host[show]?.(...args()),
			close: () => host[remove]?.(),
		})),
	);
}

/** Of the features loaded so far. */
export const exhibits = (): Exhibit[] => [...screens(), ...popUps(), ...declaredExhibits];

/** The game scene with nothing in it, as every exhibit finds it. */
export function emptyStage(): void {
	// No offer pops up over the home screen by itself.
	Object.assign(PayGuideManager, { isGuided: true, isGuidedWealActivity: true });
	SceneManager.isFight = false;
	SceneManager.showScene(true);
	SceneManager.showLayer(NOTHING);
}
