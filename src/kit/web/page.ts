/** What the browser's page means for the game: looked away from, looked at again, a way to other pages. */
import { director } from "../director";
import { announce } from "../events";
import { beforeDraw } from "../frame";
import { links } from "../links";
import { sound } from "../sound";

/** Milliseconds: only a machine that sleeps lets so many pass between two frames that are seen. */
const ASLEEP = 60_000;

/** The browser itself gives a hidden page hardly any frames; here it also falls silent, and the game is told. */
export function watchPage(): void {
	const turn = (): void => {
		if (document.hidden) sound.pause();
		else sound.resume();
	};
	const tell = (news: string): void => director.post(news, () => announce(news));
	let seenAt = Date.now();
	turn();
	document.addEventListener("visibilitychange", () => {
		turn();
		seenAt = Date.now();
		tell(document.hidden ? "game_on_hide" : "game_on_show");
	});
	// A laptop that falls asleep need not hide its pages. The clock that frames come with may sleep, too.
	beforeDraw.push(() => {
		const away = Date.now() - seenAt;
		seenAt += away;
		if (away > ASLEEP && !document.hidden) for (const news of ["game_on_hide", "game_on_show"]) tell(news);
	});
	// A phone stops the sound when its headphones are unplugged, though the page stays in sight.
	document.addEventListener("pointerup", () => sound.resume());
	links.show = showPage;
}

const PATIENCE = 5000;

/**
 * The browser may have kept a café's login page in place of a script, and a mere reload would take it again. WebKit does so
 * with one that came only in part, and lists none that has failed: the page's links name them.
 */
async function renewScripts(): Promise<void> {
	// What has died would keep its connections, and a browser opens few to one server.
	stop();
	const links = document.querySelectorAll<HTMLLinkElement>("link[rel=modulepreload]");
	await Promise.allSettled(Array.from(links, ({ href }) => fetch(href, { cache: "no-cache" })));
}

/** Loads the page again if its server answers. */
export function reloadIfReachable(stillDown: () => void = () => {}): void {
	const down = (): void => director.post("a server that is still down", stillDown);
	fetch(location.href, { method: "HEAD", cache: "no-store", signal: AbortSignal.timeout(PATIENCE) }).then(
		({ ok }) => (ok ? renewScripts().then(() => location.reload()) : down()),
		down,
	);
}

/** A browser that opens no new page between two taps, as after a server's reply, opens it with the next tap. */
function showPage(address: string): void {
	const open = (): boolean => {
		const page = window.open("", "_blank");
		if (!page) return false;
		// The other page gets no hold on this one.
		page.opener = null;
		page.location.href = address;
		return true;
	};
	if (!open()) window.addEventListener("pointerup", open, { once: true });
}
