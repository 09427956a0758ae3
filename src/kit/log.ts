/** Where the client writes what went wrong. Tests read it; nothing secret goes in. */

type LogLevel = "info" | "warn" | "error";
interface LogLine {
	level: LogLevel;
	text: string;
	/** How often it came in a row. */
	times: number;
}

const KEPT = 500;
const lines: LogLine[] = [];

export const log = {
	/** The latest lines, oldest first. */
	lines: lines as readonly LogLine[],
	/** Also write to the console; tests switch it off. */
	echo: true,

	info(text: string): void {
		write("info", text);
	},
	warn(text: string): void {
		write("warn", text);
	},
	/** `cause` is what was thrown, if anything was. */
	error(text: string, cause?: unknown): void {
		write("error", cause === undefined ? text : `${text}: ${describe(cause)}`);
	},
	errors(): string[] {
		return lines.filter((line) => line.level === "error").map((line) => line.text);
	},
	clear(): void {
		lines.length = 0;
	},
};

/** In Safari and Firefox the stack lacks what went wrong. */
function describe(cause: unknown): string {
	if (!(cause instanceof Error)) return String(cause);
	const { stack = "" } = cause;
	return stack.includes(cause.message) ? stack || String(cause) : `${cause}\n${stack}`.trim();
}

function write(level: LogLevel, text: string): void {
	const last = lines.at(-1);
	// What goes wrong in every frame is told once.
	if (last?.level === level && last.text === text) {
		last.times++;
		return;
	}
	lines.push({ level, text, times: 1 });
	if (lines.length > KEPT) lines.splice(0, lines.length - KEPT);
	if (log.echo) console[level](text);
}

/** Says of a fault where it happened, from the outside in. */
export function told<T>(where: string, run: () => T): T {
	try {
		return run();
	} catch (cause) {
		throw new Error(`${where}: ${(cause as Error).message}`, { cause });
	}
}

/** Runs a piece of the game that must not take the rest down with it. Says whether it went well. */
export function guarded(what: string, run: () => void): boolean {
	try {
		run();
		return true;
	} catch (cause) {
		log.error(what, cause);
		return false;
	}
}
