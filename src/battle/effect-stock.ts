import { figureFiles, Node, Picture } from "#kit";
import { BattleTools, effectFile } from "./battle-tools";

/**
 * Keeps the pictures of effects on the scene, unseen. An effect is over before a picture would have loaded, and what no
 * node shows is dropped every few seconds. They come one a frame, or a few, since each has to be drawn or fetched.
 */
export class EffectStock extends Node {
	private readonly kept = new Set<string>();
	private readonly waiting: string[] = [];

	constructor(
		private readonly user: object,
		private readonly perFrame = 1,
	) {
		super();
	}

	keep(effect: string): void {
		this.keepFile(effectFile(effect));
	}
	keepFile(path: string): void {
		BattleTools.addArmatureFileInfo(path, this.user);
		for (const { show } of figureFiles.load(path).plan.bones) for (const file of show) this.keepPicture(file);
	}
	/** What a branch shows or will show. */
	keepPicturesOf(node: Node): void {
		const paint = node.paint();
		if (paint?.kind === "picture" || paint?.kind === "bar") this.keepPicture(paint.file);
		for (const child of node.children) this.keepPicturesOf(child);
	}
	/** Whether all that is kept has been drawn. */
	get isReady(): boolean {
		return this.waiting.length === 0;
	}
	keepPicture(file: string): void {
		if (file.endsWith(".plist") || this.kept.has(file)) return;
		this.kept.add(file);
		this.waiting.push(file);
		this.updating = true;
	}

	protected override update(): void {
		for (const file of this.waiting.splice(0, this.perFrame)) this.addChild(new Picture(file)).opacity = 0;
		this.updating = !this.isReady;
	}
}
