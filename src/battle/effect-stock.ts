import { figureFiles, Node, Picture } from "#kit";
import { BattleTools, effectFile } from "./battle-tools";

/**
 * Keeps the pictures of effects on the scene, unseen. An effect is over before a picture would have loaded, and what no
 * node shows is dropped every few seconds.
 */
export class EffectStock extends Node {
	private readonly kept = new Set<string>();

	constructor(private readonly user: object) {
		super();
	}

	keep(effect: string): void {
		BattleTools.addArmatureFileInfo(effectFile(effect), this.user);
		for (const { show } of figureFiles.load(effectFile(effect)).plan.bones)
			for (const file of show) {
				if (file.endsWith(".plist") || this.kept.has(file)) continue;
				this.kept.add(file);
				this.addChild(new Picture(file)).opacity = 0;
			}
	}
}
