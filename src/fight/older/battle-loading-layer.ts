import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import type { Node } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { whenOver } from "./figures";
import { centre } from "./rules";

const BATTLE_DEPTH = 10;

export interface LoadedBattle extends Node {
	startBattle(): void;
}

/** Takes the game's frame out of sight. The way back from a battle builds it anew. */
export function hideGameFrame(): void {
	SceneManager.gameLayer?.showTab(false);
	SceneManager.SetTopInfoInvisible();
}

/** A gate that closes over the current screen, and opens on the battle once that has loaded. */
export class BattleLoadingLayer extends TopBaseLayer {
	private readonly anim = this.addChild(UI_Tools.createUIAnimation("tankeUI_guochangdonghua"));
	private canOpen = false;
	/** Loaded, and not yet on the scene. */
	private waiting: LoadedBattle | null = null;
	/** Null once it is given back. */
	private _chatOrig: boolean | null = null;

	constructor() {
		super();
		this.anim.position = centre();
		this.anim.rotation = -90;
	}

	open(): void {
		this.canOpen = false;
		this.anim.play(switches.LOW_PHONE ? "guochang3" : "guochang1");
		whenOver(this.anim, () => {
			this.canOpen = true;
			this.check();
		});
	}

	loadingComplete(battle: LoadedBattle): void {
		this.waiting?.destroy();
		this.waiting = battle;
		this.check();
	}

	protected override onEnter(): void {
		this._chatOrig = UI_Tools.setChatIconVisible(false);
	}
	/** Another scene may come before the battle does. */
	protected override onExit(): void {
		this.restoreChat();
		this.waiting?.destroy();
		this.waiting = null;
	}
	private restoreChat(): void {
		if (this._chatOrig !== null) UI_Tools.setChatIconVisible(this._chatOrig);
		this._chatOrig = null;
	}

	/** The idle screen would go on out of sight, at the battle's speed; and pop-ups would lie over the field. */
	private clearScene(): void {
		for (const screen of [SceneManager.getCurLayer(), SceneManager.layers[LAYER_ID.FUBEN]]) screen?.remove();
		for (const popUp of SceneManager.getTopLayer().popUps) if (popUp !== this) popUp.remove();
	}

	private check(): void {
		const battle = this.waiting;
		if (!this.canOpen || !battle) return;
		this.waiting = null;
		this.restoreChat();
		this.clearScene();
		hideGameFrame();
		SceneManager.gameScene?.addChild(battle, BATTLE_DEPTH);
		this.anim.play(switches.LOW_PHONE ? "guochang4" : "guochang2");
		whenOver(this.anim, () => {
			battle.startBattle();
			this.remove();
		});
	}
}
