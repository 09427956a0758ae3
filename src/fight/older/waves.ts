import { int, type RowId } from "#cfg/table";
import type { Armature } from "#kit";
import { BATTLE_RESULT, BATTLE_TYPE, SIDES, TeamType } from "#model/battle/kinds";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { type Story, StoryManager } from "#model/story/story-manager";
import { MSG_duplicate_battle, MSG_script_battle } from "#msg/chapters";
import { SceneManager } from "#ui/framework/scene-manager";
import { ArenaBattleStartLayer } from "./arena-battle-start-layer";
import { SCROLL } from "./backdrop";
import type { Field } from "./field";
import { createBattleTeam, createPosAnim, HelpRoleEnterScene } from "./muster";
import type { Panels } from "./panels";
import { Rounds } from "./rounds";
import { centre } from "./rules";

/** A script with a higher id follows a stage, and ends as that does. */
const FOLLOWS_A_STAGE = 1000;

/** Only stages and scripts have stories. */
function getStoryDupId(): RowId | undefined {
	if (DataManager.battleType === BATTLE_TYPE.NORMAL) return MSG_duplicate_battle.clientInfo.duplicateId;
	return DataManager.battleType === BATTLE_TYPE.SCRIPT ? MSG_script_battle.clientInfo.duplicateId : undefined;
}

/** Whether the player's hero begins alone, and is reinforced. */
function isHelpRole(): boolean {
	const { battleType } = DataManager;
	const stage = CityManager.getBaseDuplicateById(MSG_duplicate_battle.clientInfo.duplicateId);
	if (battleType === BATTLE_TYPE.SCRIPT) return int(MSG_script_battle.script?.animation) === 1;
	return battleType === BATTLE_TYPE.NORMAL && int(stage?.animation) === 1;
}

/** What the waves need of the battle that they belong to. */
export interface WaveOwner {
	/** Calls back once the report of this wave is the one in hand. */
	fetchWave(wave: number, arrived: () => void): void;
	waveResult(): void;
}

/** A wave from the story before it to the story after it. */
export class Waves {
	/** The number of the wave on the field; 0 before the first. */
	_curBattleNum = 0;
	private isOn = false;
	/** Counts the ends of waves: what was begun before one leads to nothing after it. */
	private ends = 0;
	private posAnimList: Armature[] = [];

	constructor(
		private readonly field: Field,
		private readonly panels: Panels,
		private readonly owner: WaveOwner,
	) {}

	/** For what does not end with the field's clock. */
	private unlessOver(act: () => void): () => void {
		const { ends } = this;
		return () => {
			if (ends === this.ends && this.field.running) act();
		};
	}

	private tell(storyOf: (stageId: RowId) => Story | null, then: () => void): void {
		const stageId = getStoryDupId();
		const story = stageId === undefined ? null : storyOf(stageId);
		if (story) SceneManager.getTopLayer().showGameStoryInfo(story, this.unlessOver(then));
		else then();
	}

	// ---- the beginning

	BattleWaveBeginStory(): void {
		const wave = this._curBattleNum + 1;
		const arrived = this.unlessOver(() => this.field.later(0.5, () => this.initBattle()));
		this.tell(
			(stageId) => StoryManager.getWaveBeginStory(stageId, wave),
			() => (wave === 1 ? this.initBattle() : this.owner.fetchWave(wave, arrived)),
		);
	}

	private initBattle(): void {
		const { field } = this;
		field.RemoveAllRole();
		this.isOn = true;
		this.panels.showWave(++this._curBattleNum);
		if (this._curBattleNum > 1) return this.marchOn();

		const _haveHelpRole = isHelpRole();
		const isScript = DataManager.battleType === BATTLE_TYPE.SCRIPT;
		if (isScript && int(MSG_script_battle.clientInfo.duplicateId) > FOLLOWS_A_STAGE)
			DataManager.battleType = BATTLE_TYPE.NORMAL;
		this.posAnimList = createPosAnim(field);
		for (const side of SIDES) createBattleTeam(field, side, _haveHelpRole ? "led" : "running", true);
		if (_haveHelpRole) field.later(0.4, () => this.BattleHelpBeginStory());
		else this.createVSAnim();
	}

	private marchOn(): void {
		const { field } = this;
		createBattleTeam(field, TeamType.RED, "standing", false);
		createBattleTeam(field, TeamType.BLUE, "running", false);
		field.bgLayer.MoveBg();
		field.later(SCROLL.seconds, () => this.startRound());
	}

	private BattleHelpBeginStory(): void {
		this.tell(StoryManager.getHelpBeginStory, () => {
			HelpRoleEnterScene(this.field);
			this.field.later(1.1, () => this.tell(StoryManager.getHelpEndStory, () => this.createVSAnim()));
		});
	}

	private createVSAnim(): void {
		const done = this.unlessOver(() => this.startRound());
		this.field.later(0.3, () => {
			if (DataManager.battleType === BATTLE_TYPE.ARENA) ArenaBattleStartLayer.show(done);
			else this.field.showAnimationWithPos(centre(), "kaishizhandou_VS", TeamType.BLUE, { scale: 1.5, done });
		});
	}

	private startRound(): void {
		this.removeMarks();
		new Rounds(this.field, this.panels, () => this.BattleWaveEndStory()).startRound();
	}
	private removeMarks(): void {
		for (const mark of this.posAnimList.splice(0)) mark.remove();
	}

	// ---- the end

	skip(): void {
		if (!this.isOn) return;
		this.field.RemoveAllRole();
		this.field.bgLayer.stopBursts();
		this.removeMarks();
		ArenaBattleStartLayer.instance?.remove();
		this.BattleWaveEndStory();
	}

	private BattleWaveEndStory(): void {
		this.isOn = false;
		this.ends++;
		this.panels.showSkip(false);
		const isWon =
			DataManager.battleType === BATTLE_TYPE.SCRIPT || MSG_duplicate_battle.serverInfo.result === BATTLE_RESULT.WON;
		this.tell(
			(stageId) => (isWon ? StoryManager.getWaveEndStory(stageId, this._curBattleNum) : null),
			() => this.owner.waveResult(),
		);
	}
}
