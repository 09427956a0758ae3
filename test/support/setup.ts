/** Every test file starts with the project's own files, a quiet log, and on the same day; every test with luck of its own. */
import { beforeEach } from "vitest";
import { WebSocket } from "ws";
import { loadFlex, log } from "#kit";
import { luck, seeded } from "../../server/chance";
import { useDisk } from "../../src/kit/disk";

log.echo = false;
useDisk();
await loadFlex();
// Node has none of its own before version 22.
Object.assign(globalThis, { WebSocket });

/** A Monday morning where the servers stand, and the first day of the calendar's two weeks. */
const TEST_DATE = Date.parse("2026-01-05T10:00+08:00");

// Prices and drops depend on the day. Time stands, for client and server alike, until a test lets it pass: so everybody
// sees the same, however long his machine takes.
Date.now = () => TEST_DATE;
globalThis.Date = new Proxy(Date, {
	construct: (real, given, target) => Reflect.construct(real, given.length > 0 ? given : [real.now()], target),
});

// A newcomer's only blow misses one time in twenty-five: whoever meets that, meets it at every run.
beforeEach(({ task }) => {
	luck.roll = Math.random = seeded(task.name);
});
