import { browser } from "#host/browser";
import { director, log, painting } from "#kit";
import { openWindow } from "#kit/draw/window";
import { openEditBoxes } from "#kit/web/edit-box";
import { loadLetters } from "#kit/web/letters";
import { answerAt, untilItComes } from "#kit/web/line";
import { loadPack } from "#kit/web/pack";
import { reloadIfReachable, watchPage } from "#kit/web/page";
import { readAhead } from "#kit/web/picture-files";
import { openStorage } from "#kit/web/storage";
import { useHost } from "#model/host/phone-host";
import { loadSettings } from "#net/settings";
import { page } from "#update/flags";
import { dropOldUpdate } from "#update/installed";
import { UpdateScene } from "#update/update-scene";
import { FIRST_PICTURES } from "./first-files";

/** Milliseconds for which the first scene waits for its pictures. */
const PATIENCE = 2000;

/** The page itself has begun to read them. */
const { firstPictures } = globalThis as { firstPictures?: Record<string, Promise<ImageBitmap | null>> };

/** The page's own sign that something is on its way, until the game draws for itself. */
const sign = document.getElementById("loading") as HTMLElement;

/** After an update `once`: a browser that keeps nothing would fetch the same one again and again. */
function restart(once = false): boolean {
	if (once && !isFirstVisit()) return false;
	location.reload();
	return true;
}
function isFirstVisit(): boolean {
	const [visit] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[];
	return visit?.type !== "reload";
}

/** The game comes while the first scene asks for the version. */
function fetchAhead(): void {
	const links = document.getElementById("ahead");
	if (links instanceof HTMLTemplateElement) document.head.append(links.content);
	// The first scene hears of a failure.
	loadData().catch(() => {});
}

let data: Promise<void> | null = null;
function loadData(): Promise<void> {
	data ??= loadPack("pack.json");
	return data;
}

async function start(): Promise<void> {
	for (const path of FIRST_PICTURES) readAhead(path, firstPictures?.[path]);
	await Promise.all([
		openWindow(document.body),
		loadPack("first.json", answerAt),
		loadLetters(),
		openStorage(),
		loadSettings(answerAt),
	]);
	dropOldUpdate();
	useHost(globalThis.phoneHost ?? browser);
	page.loadData = loadData;
	page.restart = restart;
	page.mayRunAhead = isFirstVisit();
	page.tryAgain = reloadIfReachable;
	openEditBoxes(document.body);
	watchPage();
	painting.waitForFiles(PATIENCE);
	const first = new UpdateScene();
	director.run(first);
	// The log tells why. A fault that leaves something to see must not cover the game.
	if (first.children.length === 0) throw new Error("the first scene is empty");
	// For the browser's tests, and for looking around by hand.
	dispatchEvent(new CustomEvent("running", { detail: director }));
	await firstPicture();
	sign.remove();
	fetchAhead();
	openSound();
}

async function firstPicture(): Promise<void> {
	do await new Promise(requestAnimationFrame);
	while (painting.count === 0);
}

/** Nothing is to be heard before the first picture. */
function openSound(): void {
	const silent = (cause: unknown): null => {
		log.warn(`no sound yet: ${cause}`);
		return null;
	};
	untilItComes(() => import("#kit/web/sound").catch(silent)).then((speaker) => speaker.openSound());
}

start().catch((cause) => {
	log.error("the client can't start", cause);
	sign.className = "failed";
});
