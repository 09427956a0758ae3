/** The scripted tutorial: which guide comes next. Screens tell it where their buttons are and which was pressed. */
import { LAYER_ID } from "#cfg/layer-id";
import { accessor, int, type RowId } from "#cfg/table";
import { isValid, type Node, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { isPlayGuide } from "#model/debug-build";
import { FunctionOpenManager } from "#model/function-open-manager";
import { accountNow } from "#model/per-account";
import { playedLists } from "#model/record/played-lists";
import { type Guide, isLearnt, isSet, isTimely } from "./lessons";

/** What the manager needs of the overlay that plays a guide. */
export interface GuideOverlay {
	readonly guideId: number;
	/** The control that the running step points at. */
	readonly target: Node | null;
	/** Its name, known before a screen has registered it. */
	readonly targetName?: string;
	nextGuide(): void;
	/** Ends the guide, marked or not, and chooses the next one. */
	guideFinish(): void;
}

/** What it asks of the screens. */
interface GuideScreens {
	/** Acts once the game scene shows a screen; never during a fight or a login. */
	whenScreenStands(act: () => void): void;
	/** The id of the screen that the player sees; null while he is on one of its further pages. */
	place(): number | null;
	/** What was won is still being told. */
	isTelling(): boolean;
	/** `isThere`: the player stands at the guide's place already. */
	play(guide: Guide, isThere?: boolean): void;
	jumpLayer(name: string): void;
	/** The list of played guides has grown. */
	save(): void;
}

const NO_SCREENS: GuideScreens = {
	whenScreenStands() {},
	place: () => null,
	isTelling: () => false,
	play() {},
	jumpLayer() {},
	save() {},
};
const FROM_THE_START = "start";
/** Milliseconds that the player has to himself after a guide, unless he comes to the next one's place. */
const REST = 5 * 60_000;
/** When the last guide ended, and whose it was. It outlives a reload: phones give pages in the background up. */
const GUIDED = "guidedUntil";

/** What stands before a key's parameter. */
const nameOf = (key: string): string => key.split("#", 1)[0] as string;
const keyOf = (name: string, parameter?: string | number): string => (parameter ? `${name}#${parameter}` : name);

export const GuideManager = {
	playedIdList: playedLists.GuideManager,
	targetDict: new Map<string, Node>(),
	/** The running guide waits for a screen to say that it may go on. */
	isSpecial: false,
	/** The overlay, while a guide runs. The screens fill both in. */
	running: (): GuideOverlay | null => null,
	screens: NO_SCREENS,

	/** The lowest id first. */
	baseGuideInfo: (): Guide[] => DataManager.getBaseGuideInfoById.all(),
	getBaseGuideStepById: accessor("GuideStep"),

	// ---- the choice

	isPlayed: (guideId: RowId): boolean => playedLists.GuideManager.includes(String(guideId)),
	markPlayed(guideId: RowId): void {
		if (GuideManager.isPlayed(guideId)) return;
		playedLists.GuideManager.push(String(guideId));
		GuideManager.screens.save();
	},

	isLevelRequirement: ({ guideLvRequire: level }: Guide): boolean =>
		level === FROM_THE_START || (isSet(level) && DataManager.roleBaseInfo.level >= int(level)),
	isGuideRequirement: ({ guideGuideRequire: id }: Guide): boolean => isSet(id) && GuideManager.isPlayed(id),
	/** The choice does not ask this. */
	isCityRequirement({ guideInstanceRequire: place }: Guide): boolean {
		const [cityId = "", stageId = ""] = place.split(";");
		return place === FROM_THE_START || (isSet(place) && Boolean(FunctionOpenManager.isCityPassed(cityId, stageId)));
	},
	/** Marks a guide whose lesson the player has learnt by himself. */
	isGuidePlayedEx(guide: Guide): boolean {
		if (!isLearnt(guide)) return false;
		GuideManager.markPlayed(guide.guideId);
		return true;
	},

	/** Starts the first guide whose time has come. */
	checkPlayGuide: (): void => chooseFrom(isWelcome),
	/** The player has come to a screen by himself: its guide may begin there. */
	checkPlace: (): void => chooseFrom(isThere),
	/** The player looks on: a guide that has left him a while may begin. */
	checkWaiting: (): void => chooseFrom((guide) => isSet(guide.guidePlace) && isWelcome(guide)),
	/** `name`: a value of `GUIDE_SCENE_NAME`. */
	jumpLayer: (name: string): void => GuideManager.screens.jumpLayer(name),

	// ---- the running guide

	isGuiding: (): boolean => GuideManager.running() !== null,
	/** A guide is over, however it has ended. */
	beginRest(): void {
		storage.set(GUIDED, `${Date.now()} ${accountNow()}`);
	},
	endRest: (): void => storage.remove(GUIDED),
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

function isRested(): boolean {
	const [until, ...player] = (storage.get(GUIDED) ?? "").split(" ");
	return player.join(" ") !== accountNow() || Math.abs(Date.now() - Number(until)) >= REST;
}

const isAt = (screen: number): boolean => GuideManager.screens.place() === screen;
const isThere = ({ guidePlace }: Guide): boolean => isAt(LAYER_ID[guidePlace as keyof typeof LAYER_ID]);

/**
 * A guide with a place of its own fetches the player there from the patrol, when it has left him a while. One that goes on
 * where another has ended fetches nobody: it begins there, right after the fight. One that is learnt is only marked.
 */
function isWelcome(guide: Guide): boolean {
	if (!isSet(guide.guidePlace) || isLearnt(guide)) return true;
	if (isSet(guide.guideGuideRequire)) return isThere(guide);
	return isRested() && (isThere(guide) || isAt(LAYER_ID.FUBEN));
}

const isDue = (guide: Guide): boolean =>
	!GuideManager.isPlayed(guide.guideId) &&
	(GuideManager.isLevelRequirement(guide) || GuideManager.isGuideRequirement(guide)) &&
	isTimely(guide);

function chooseFrom(isAllowed: (guide: Guide) => boolean): void {
	const choose = (): void => {
		if (GuideManager.isGuiding()) return;
		// The new level comes after them, and what it opens is taught after that.
		if (DataManager.roleBaseInfo.needShowLevelUp && GuideManager.screens.isTelling()) return;
		const guide = GuideManager.baseGuideInfo().find((one) => isAllowed(one) && isDue(one));
		if (!guide) return;
		// A guide that is marked may be what an earlier one waits for.
		if (GuideManager.isGuidePlayedEx(guide)) choose();
		else GuideManager.screens.play(guide, isThere(guide));
	};
	if (isPlayGuide()) GuideManager.screens.whenScreenStands(choose);
}
