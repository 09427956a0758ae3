/** Of a pause of so many seconds since then, by the device's clock. Once that has been set back, nobody waits. */
export function secondsLeft(since: number, pause: number): number {
	const passed = (Date.now() - since) / 1000;
	return passed < 0 ? 0 : Math.max(0, Math.ceil(pause - passed));
}
