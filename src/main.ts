import {
	bigImage_denglu_biaoti_webp,
	bigImage_denglu_lu_webp,
	bigImage_denglu_shan_webp,
	bigImage_denglu_tian_webp,
} from "#cfg/res.gen";
import { browser } from "#host/browser";
import { director, log } from "#kit";
import { openWindow } from "#kit/draw/window";
import { openEditBoxes } from "#kit/web/edit-box";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";
import { reloadIfReachable, watchPage } from "#kit/web/page";
import { openSound } from "#kit/web/sound";
import { openStorage } from "#kit/web/storage";
import { useHost } from "#model/host/phone-host";
import { loadSettings } from "#net/settings";
import { page } from "#update/flags";
import { dropOldUpdate } from "#update/installed";
import { UpdateScene } from "#update/update-scene";

/** They come along with everything else, so that the first scene is whole when it appears. */
const FIRST_PICTURES = [
	bigImage_denglu_tian_webp,
	bigImage_denglu_shan_webp,
	bigImage_denglu_lu_webp,
	bigImage_denglu_biaoti_webp,
];

/** The page's own sign that something is on its way, until the game draws for itself. */
const sign = document.getElementById("loading") as HTMLElement;

function showProgress(bytes: number, total: number): void {
	if (total > 0) sign.style.setProperty("--part", String(bytes / total));
}

/** After an update `once`: a browser that keeps nothing would fetch the same one again and again. */
function restart(once = false): boolean {
	const [visit] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[];
	if (once && visit?.type === "reload") return false;
	location.reload();
	return true;
}

/** The features come while the first scene asks for the version; they run only when it says so. */
function fetchAhead(): void {
	const links = document.getElementById("ahead");
	if (links instanceof HTMLTemplateElement) document.head.append(links.content);
}

async function start(): Promise<void> {
	for (const path of FIRST_PICTURES) new Image().src = path;
	await Promise.all([
		openWindow(document.body),
		loadPack("pack.json", showProgress),
		loadLetters(),
		openStorage(),
		loadSettings(),
	]);
	dropOldUpdate();
	useHost(browser);
	page.restart = restart;
	page.tryAgain = reloadIfReachable;
	openEditBoxes(document.body);
	openSound();
	watchPage();
	director.run(new UpdateScene());
	sign.remove();
	fetchAhead();
	// For the browser's tests, and for looking around by hand.
	dispatchEvent(new CustomEvent("running", { detail: director }));
}

start().catch((cause) => {
	log.error("the client can't start", cause);
	sign.className = "failed";
});
