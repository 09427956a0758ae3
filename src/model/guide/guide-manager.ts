/** The scripted tutorial. Screens tell it where their buttons are and which was pressed. */
import { isValid, type Node } from "#kit";
import { pending } from "#model/pending";

/** What the manager needs of the overlay that plays a guide. */
export interface GuideOverlay {
	/** The control that the running step points at. */
	readonly target: Node | null;
	nextGuide(): void;
}

/** What stands before a key's parameter. */
const nameOf = (key: string): string => key.split("#", 1)[0] as string;
const keyOf = (name: string, parameter?: string | number): string => (parameter ? `${name}#${parameter}` : name);

export const GuideManager = {
	targetDict: new Map<string, Node>(),
	/** The running guide waits for a screen to say that it may go on. */
	isSpecial: false,
	/** The overlay, while a guide runs; the screens fill this in. */
	running: (): GuideOverlay | null => null,

	isGuiding: (): boolean => GuideManager.running() !== null,
	/** Starts a guide whose time has come. */
	checkPlayGuide: (): void => pending("GuideManager.checkPlayGuide", undefined),
	/** For a step that ends by a reply or an animation. */
	nextGuide: (): void => GuideManager.running()?.nextGuide(),

	/** `name`: a value of `GUIDE_BTN_NAME`. The last one registered counts. */
	registerTarget(node: Node | null, name: string, parameter?: string | number): void {
		if (node) GuideManager.targetDict.set(keyOf(name, parameter), node);
		else GuideManager.targetDict.delete(keyOf(name, parameter));
	},
	/** With all its parameters. */
	unregisterTarget(name: string): void {
		for (const key of GuideManager.targetDict.keys())
			if (nameOf(key) === nameOf(name)) GuideManager.targetDict.delete(key);
	},
	getTarget(name: string, parameter?: string | number): Node | null {
		const node = GuideManager.targetDict.get(keyOf(name, parameter));
		return isValid(node) ? node : null;
	},
	/** Advances the running guide when the pressed widget is the one it points at. */
	onBtnPressed(pressed: Node): void {
		if (GuideManager.running()?.target === pressed) GuideManager.nextGuide();
	},
};
