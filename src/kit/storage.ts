/**
 * What outlives the program. All of it is read into memory before the first scene: from then on reading and writing are
 * plain calls, and a shelf (the browser's database, in tests memory) is brought up to date behind them.
 */
import { log } from "./log";

/** A lasting place for values under texts. */
export interface Shelf<T> {
	read(): Promise<Map<string, T>>;
	/** Carries out all changes or none of them; null takes a value away. */
	write(changes: ReadonlyMap<string, T | null>): Promise<void>;
	/** Calls back whenever somebody else may have written, where there is anybody else. */
	watch?(changed: () => void): void;
}

/**
 * Values under texts, in memory and on a shelf. What is changed in one go, without waiting in between, is also written
 * in one go: a crash leaves all of it or nothing. Goes follow each other in order.
 *
 * A shelf that is full or forbidden is told in the log, and the game goes on with what is in memory.
 */
export class Kept<T> {
	private values = new Map<string, T>();
	private shelf: Shelf<T> | null = null;
	/** The changes of the present go; null between two of them. */
	private go: Map<string, T | null> | null = null;
	private lastWrite: Promise<void> = Promise.resolve();
	/** Something could not be written, and is only here. */
	private isAhead = false;
	/** Runs when all has been read anew, as somebody else may have changed something. */
	changedElsewhere = (): void => {};

	/** `what` names it in the log. */
	constructor(private readonly what: string) {}

	async open(shelf: Shelf<T>): Promise<void> {
		try {
			this.values = await shelf.read();
			this.shelf = shelf;
			shelf.watch?.(() => this.readAnew(shelf).catch((cause) => log.warn(`${this.what} can't be read anew: ${cause}`)));
		} catch (cause) {
			log.warn(`${this.what} can't be read, and will be forgotten at the end: ${cause}`);
		}
	}

	/** false: what is set now will be forgotten at the end. */
	get lasts(): boolean {
		return this.shelf !== null && !this.isAhead;
	}

	get(key: string): T | null {
		return this.values.get(key) ?? null;
	}
	set(key: string, value: T): void {
		this.values.set(key, value);
		this.write(key, value);
	}
	remove(key: string): void {
		if (this.values.delete(key)) this.write(key, null);
	}
	keys(): string[] {
		return [...this.values.keys()];
	}
	/** Resolves once everything up to now is on the shelf, or told in the log. */
	settled(): Promise<void> {
		return this.lastWrite;
	}

	private async readAnew(shelf: Shelf<T>): Promise<void> {
		const write = this.lastWrite;
		await write;
		const values = await shelf.read();
		// What was set meanwhile is newer.
		if (write !== this.lastWrite) return this.readAnew(shelf);
		if (this.isAhead) return;
		this.values = values;
		this.changedElsewhere();
	}

	private write(key: string, value: T | null): void {
		const { shelf } = this;
		if (!shelf) return;
		if (!this.go) {
			const go = new Map<string, T | null>();
			this.go = go;
			queueMicrotask(() => {
				this.go = null;
			});
			this.lastWrite = this.lastWrite
				.then(() => shelf.write(go))
				.catch((cause) => {
					this.isAhead = true;
					log.warn(`${this.what} can't be written (${[...go.keys()].join(", ")}): ${cause}`);
				});
		}
		this.go.set(key, value);
	}
}

/** A shelf that lasts as long as the program. */
export class MemoryShelf<T> implements Shelf<T> {
	readonly values = new Map<string, T>();

	async read(): Promise<Map<string, T>> {
		return new Map(this.values);
	}
	async write(changes: ReadonlyMap<string, T | null>): Promise<void> {
		for (const [key, value] of changes)
			if (value === null) this.values.delete(key);
			else this.values.set(key, value);
	}
}

/** The device's settings. Nothing secret: they lie open. */
export const storage = new Kept<string>("the settings");

/** A list among them, kept as JSON. Where there is none, or only something damaged, it is empty. */
export function keptList<Item>(key: string): Item[] {
	try {
		const list: unknown = JSON.parse(storage.get(key) ?? "[]");
		return Array.isArray(list) ? list : [];
	} catch {
		return [];
	}
}

/** What is for the player alone, first of all his credentials. The browser's shelf encrypts it. */
export const vault = new Kept<string>("the stored account");
