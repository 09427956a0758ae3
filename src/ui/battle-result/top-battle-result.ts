import { EffectStock } from "#battle/effect-stock";
import { BRC_Bottom, BRC_Lose, BRC_Win, RESULT_PLATE, type ResultCell } from "#battle/result-frame";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { BLACK, director, Fill, fadeIn, fadeTo, Node, Picture, pt, size, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { challengeKingArgs } from "#ui/cross-arena/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { cellsOf, verdictOf } from "./contents";
import type { CardEntry } from "./turn-over-poker";

const DARKNESS = 190;
const REVEAL_EVERY = 0.2;
/** Above and below the column; around the cells on their plate. */
const MARGIN = { top: 50, bottom: 84 };
const PADDING = 18;
const PLATE_WIDTH = 628;

interface WayBack {
	screen: LayerId;
	/** A victory first lets the player turn a card. */
	hasCards?: boolean;
	/** Of a screen that opens as it was left. */
	args?: { type: number };
}

/** Every other fight leads back to where it began. */
const WAYS_BACK: Partial<Record<number, WayBack>> = {
	[BATTLE_TYPE.ROB]: { screen: LAYER_ID.SNATCHTREASURE, hasCards: true },
	[BATTLE_TYPE.ARENA]: { screen: LAYER_ID.JUNBEIJINGSAI, hasCards: true },
	[BATTLE_TYPE.CROSSSERVERARENA]: { screen: LAYER_ID.CROSSSERVERARENA },
	[BATTLE_TYPE.CROSSSERVERARENA_CK]: { screen: LAYER_ID.CROSSSERVER_GUANWEI, args: challengeKingArgs },
};

/** The end of a full-screen fight: victory or defeat, what it has brought, and at a touch the way back. */
export class TopBattleResult extends Widget {
	private type = -1;
	private info = DataManager.battleInfo;
	/** Still to be revealed. */
	private _cellList: ResultCell[] = [];
	private isRevealed = false;
	private bottom: BRC_Bottom | null = null;

	constructor() {
		super();
		this.size = size(director.width, director.height);
		// The shortcuts of a defeat are its children, so they get their touches first.
		this.onTouch((phase) => phase === "began" && this.OnBtnClick());
	}

	open(): void {
		this.removeChildren();
		this.type = DataManager.battleType;
		this.info = DataManager.battleInfo;
		const isWon = this.info.result === BATTLE_RESULT.WON;
		// A raid counts by its damage, whoever is left standing.
		const isVictory = isWon || this.type === BATTLE_TYPE.GROUPRAID;
		AudioManager.playEffectByID(isVictory ? SOUND_ID.WIN : SOUND_ID.LOSE);

		this.darken();
		this.bottom = this.addChild(new BRC_Bottom(isWon));
		const banner = isVictory ? new BRC_Win(verdictOf(this.type, this.info)) : new BRC_Lose();
		const cells = cellsOf(this.type, isVictory, this.info);
		this.stack(banner, cells);
		this.drawAhead(cells);
		this._cellList = [banner, ...cells];
		this.isRevealed = false;
		this.schedule(this.StartCellAnim, REVEAL_EVERY);
	}

	/** Picture by picture, so that no cell makes the screen stumble when it is revealed. */
	private drawAhead(cells: readonly ResultCell[]): void {
		const stock = this.addChild(new EffectStock(this));
		for (const cell of cells) {
			stock.keepPicturesOf(cell);
			for (const file of cell.toCome) stock.keepPicture(file);
		}
	}

	private darken(): void {
		const veil = this.addChild(new Fill());
		veil.size = this.size;
		veil.color = BLACK;
		veil.opacity = 0;
		veil.run(fadeTo(0.3, DARKNESS));
	}

	/** One below the other, a little above the window's middle, and smaller where the window is too short for them. */
	private stack(banner: ResultCell, cells: readonly ResultCell[]): void {
		const column = this.addChild(new Node());
		let y = PADDING;
		for (const cell of cells.toReversed()) {
			column.addChild(cell).y = y;
			cell.visible = false;
			y += cell.height;
		}
		if (cells.length > 0) {
			const plate = column.addChild(new Picture(RESULT_PLATE), -1);
			plate.stretch(PLATE_WIDTH, y + PADDING);
			plate.position = pt(this.width / 2, plate.height / 2);
			plate.opacity = 0;
			plate.run(fadeIn(0.4));
		}
		column.addChild(banner, -2).y = y + PADDING * 2;
		column.size = size(this.width, banner.y + banner.height);
		const room = this.height - MARGIN.top - MARGIN.bottom;
		column.scale = Math.min(1, room / column.height);
		column.anchor = pt(0.5, 0);
		column.position = pt(this.width / 2, MARGIN.bottom + (room - column.height * column.scale) * 0.6);
	}

	private readonly StartCellAnim = (): void => {
		const cell = this._cellList.shift();
		if (cell) {
			cell.visible = true;
			cell.startAnim();
			return;
		}
		this.unschedule(this.StartCellAnim);
		this.isRevealed = true;
		this.bottom?.showHint();
	};

	// ---- the way back

	private OnBtnClick(): void {
		if (!this.isRevealed) return;
		this.remove();
		const host = SceneManager.getTopLayer();
		const { screen, hasCards, args } = WAYS_BACK[this.type] ?? {};
		const { result } = this.info;
		const rewardList = this.info.rewardList as CardEntry[] | undefined;
		if (hasCards && result === BATTLE_RESULT.WON && rewardList?.length)
			return host.showTurnOverPoker(rewardList, this.type);
		if (args) {
			SceneManager.isLastLayer = true;
			args.type = 1;
		}
		// The level-up pop-up leads back itself. While a guide holds it back, the game scene shows it later.
		if (!host.showsRise(true)) SceneManager.BackGameScene(screen);
	}
}
