/**
 * Fetches an update: tables, layouts, pictures and sounds, never code. Its manifest lists them:
 *
 *     { "version": "1.0.1", "size": 73519, "folder": "updates/1.0.1",
 *       "files": { "res/ui/shangneirong.json": { "size": 2210, "sha256": "9f86d0…" } } }
 *
 * The files lie below `folder`, where the client itself came from: beside the page, be that a server's or an app's. Each
 * is checked, and all are put in place at once.
 */
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex } from "@noble/hashes/utils.js";
import { res_project_manifest_json } from "#cfg/res";
import { type Content, files, log } from "#kit";
import { GameVersion, MANIFEST } from "#model/game-version";
import { exchange } from "#net/exchange";
import { settings } from "#net/settings";
import { isNewer } from "./installed";

export type UpdateNews = "progress" | "up to date" | "finished" | "failed" | "unreadable manifest";

interface Asset {
	size: number;
	sha256: string;
}

/** Milliseconds for one file. */
const PATIENCE = 60_000;
const AT_A_TIME = 4;

/** Folders and file names without a way out of where they belong, of the kinds that hold no code. */
const DATA = /^(?:src\/cfg|proto|icons|res(?:\/[\w-]+)*)\/[\w-]+(?:\.[\w-]+)*\.(?:json|tsv|tmx|svg|png|jpg|webp|mp3)$/;
const FOLDER = /^[\w-]+(?:\/[\w-]+(?:\.[\w-]+)*)*$/;
const TEXT = /\.(?:json|tsv|tmx|svg)$/;

export class AssetsManager {
	private folder = "";
	private assets = new Map<string, Asset>();
	private waiting: string[] = [];
	private underWay = 0;
	private released = false;

	/**
	 * `manifest`: the update's. `fetched`: what has arrived, by hash, also of an earlier attempt that was given up.
	 * The listener hears of everything that happens, with the percentage that has arrived.
	 */
	constructor(
		private readonly manifest: string,
		private readonly fetched: Map<string, Content>,
		private readonly hear: (news: UpdateNews, percent: number) => void,
	) {}

	update(): void {
		try {
			const { version, folder = "", files: listed = {} } = JSON.parse(this.manifest);
			if (!isNewer(String(version), GameVersion.getGameVersion())) return this.hear("up to date", 100);
			const assets = new Map(Object.entries(listed as Record<string, Asset>));
			const stray = [...assets].find(([path, asset]) => !DATA.test(path) || typeof asset?.sha256 !== "string");
			if (stray) throw new Error(`it has a file at ${JSON.stringify(stray[0])}`);
			if (assets.size > 0 && !FOLDER.test(folder)) throw new Error(`its files lie in ${JSON.stringify(folder)}`);
			// It goes on telling which version the client itself is.
			assets.delete(res_project_manifest_json);
			this.folder = folder;
			this.assets = assets;
		} catch (cause) {
			log.error("the manifest of an update", cause);
			return this.hear("unreadable manifest", 0);
		}
		this.downloadFailedAssets();
	}

	/** Goes on with what has not arrived yet. */
	downloadFailedAssets(): void {
		this.waiting = this.missing();
		for (let i = 0; i < AT_A_TIME; i++) this.next();
		if (this.underWay === 0) this.finish();
	}

	/** Nobody wants to hear of it any more. */
	release(): void {
		this.released = true;
	}

	private missing(): string[] {
		return [...this.assets].filter(([, { sha256 }]) => !this.fetched.has(sha256)).map(([path]) => path);
	}

	private next(): void {
		const path = this.waiting.shift();
		if (path === undefined) return;
		this.underWay++;
		const url = `${settings.origin}/${this.folder}/${path}`;
		exchange(
			{ what: path, method: "GET", url, timeout: PATIENCE },
			({ status, body }) => this.arrived(path, status === 200 ? body : null),
			() => this.arrived(path, null),
		);
	}

	private arrived(path: string, body: Uint8Array | null): void {
		if (this.released) return;
		this.underWay--;
		const hash = body ? bytesToHex(sha256(body)) : "";
		if (body && hash === this.assets.get(path)?.sha256) {
			this.fetched.set(hash, TEXT.test(path) ? new TextDecoder().decode(body) : Uint8Array.from(body));
			this.hear("progress", this.percent());
		} else log.warn(`"${path}" of the update did not arrive as it should`);
		this.next();
		if (this.underWay === 0) this.finish();
	}

	private percent(): number {
		const sum = (paths: Iterable<string>): number =>
			[...paths].reduce((all, path) => all + (this.assets.get(path)?.size ?? 0), 0);
		return (1 - sum(this.missing()) / (sum(this.assets.keys()) || 1)) * 100;
	}

	private finish(): void {
		const update = new Map<string, Content>([[MANIFEST, this.manifest]]);
		for (const [path, { sha256 }] of this.assets) update.set(path, this.fetched.get(sha256) as Content);
		const isLaid = this.missing().length === 0 && files.lay(update);
		this.hear(isLaid ? "finished" : "failed", this.percent());
	}
}
