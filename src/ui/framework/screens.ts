/** Who builds which full screen. Features register theirs; the scene manager asks here and knows none of them. */
import type { LayerId } from "#cfg/layer-id";
import { isValid, Node, type Scene } from "#kit";

/** A full screen takes no constructor arguments: what it shows is set in its feature's `args.ts` before it opens. */
export type ScreenClass = new () => Node;

interface ScreenOptions {
	/** Built once and kept with its state for the whole run. */
	retained?: boolean;
	/** Runs right after the screen was built. */
	built?: (screen: Node) => void;
	/** Sets the arguments with which the all-screens run and `npm run shot` open it, on the filled account. */
	sample?: () => void;
	/** Further ones by name, for its other pages and states: "MALL:gifts". */
	samples?: Record<string, () => void>;
}

interface ScreenSpec extends ScreenOptions {
	screen: ScreenClass;
}

const specs = new Map<number, ScreenSpec>();

export function defineScreen(id: LayerId, screen: ScreenClass, options: ScreenOptions = {}): void {
	specs.set(id, { screen, ...options });
}

export const declaredScreens = (): readonly [id: number, spec: ScreenSpec][] => [...specs];

/** A new screen for the id; an id that nobody registered gives an empty one. */
export function buildScreen(id: number): Node {
	const spec = specs.get(id);
	const screen = spec ? new spec.screen() : new Node();
	screen.retained = spec?.retained ?? false;
	spec?.built?.(screen);
	return screen;
}

/** What the login scene has beyond a plain one. */
export interface LoginScene extends Scene {
	/** The next entry goes without the notice, which the player has just seen. */
	isHideLoginMenu?: boolean;
	/** Not there while a role is made. */
	loginLayer?: Node | null;
}

/** The scenes beside the game's own, each built by its feature. */
export const scenes: Partial<Record<"login" | "fight", ScreenClass>> = {};

/** What the idle screen offers beyond a plain one: it is moved out of sight and back instead of being rebuilt. */
export interface IdleScreen extends Node {
	/** Each time it is in sight again, the first time included. */
	myOnEnter(): void;
	/** Before `myOnEnter`, if it was only moved out of sight: what it shows may be out of date. */
	cameBack(): void;
}
export const isIdleScreen = (screen: Node | null | undefined): screen is IdleScreen =>
	isValid(screen) && "myOnEnter" in screen;
