/** What the browser's page means for the game: looked away from, looked at again, a way to other pages. */
import { director } from "../director";
import { announce } from "../events";
import { links } from "../links";
import { sound } from "../sound";

/** The browser itself gives a hidden page no frames; here it also falls silent, and the game is told. */
export function watchPage(): void {
	const turn = (): void => {
		if (document.hidden) sound.pause();
		else sound.resume();
	};
	turn();
	document.addEventListener("visibilitychange", () => {
		turn();
		const news = document.hidden ? "game_on_hide" : "game_on_show";
		director.post(news, () => announce(news));
	});
	links.show = showPage;
}

const PATIENCE = 5000;

/** Loads the page again if its server answers. */
export function reloadIfReachable(stillDown: () => void = () => {}): void {
	const down = (): void => director.post("a server that is still down", stillDown);
	fetch(location.href, { method: "HEAD", cache: "no-store", signal: AbortSignal.timeout(PATIENCE) }).then(
		({ ok }) => (ok ? location.reload() : down()),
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
