import { BattleTools } from "#battle/battle-tools";
import { EffectStock } from "#battle/effect-stock";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { director, files } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { BATTLE_RESULT, BATTLE_TYPE, SIDES, TeamType } from "#model/battle/kinds";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { ScriptBattleManager } from "#model/story/script-battle-manager";
import { MSG_duplicate_battle, MSG_Invade_Battle, MSG_script_battle } from "#msg/chapters";
import { MSG_update_Story, MSG_user_roleInfo } from "#msg/role";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { portraitOf } from "./banners";
import { afterPrologueBattle } from "./cg-layer";
import { Field, LayerOrder } from "./field";
import { DIR_OLDER } from "./figures";
import { Panels, type StageTerms } from "./panels";
import { fetchScript, fetchWave } from "./requests";
import { DEBUG_BATTLE, effectIdOf, TestMenu } from "./test-menu";
import { type WaveOwner, Waves } from "./waves";

/** On whose ground every battle is fought that is no stage. */
const COMMON_STAGE = "600205";
/** From this quality on a stage has the boss's music. */
const BOSS_QUALITY = 3;
/** Seconds that a boss is given to fall. */
const BOSS_WAIT = 5;

const stageId = () => MSG_duplicate_battle.clientInfo.duplicateId;

/**
 * The older full-screen replay, seen from above: it lies over the game scene and plays the report that `DataManager`
 * holds, wave by wave. Only the older login's prologue opens it, by `openBattle`.
 */
export class BattleLayer extends TopBaseLayer implements WaveOwner {
	readonly field = this.addChild(new Field());
	private readonly stock = this.addChild(new EffectStock(this));
	private readonly panels: Panels;
	private readonly waves: Waves;
	private readonly stage = CityManager.getBaseDuplicateById(
		DataManager.battleType === BATTLE_TYPE.NORMAL ? stageId() : COMMON_STAGE,
	);
	private _chatOrig = false;

	constructor(terms: StageTerms) {
		super();
		this.panels = this.addChild(new Panels(terms, () => this.waves.skip()), LayerOrder.UI);
		this.waves = new Waves(this.field, this.panels, this);
		this.field.deadCallback = ({ _teamType }) => _teamType === TeamType.RED && this.panels.countDeath();
		if (DEBUG_BATTLE) this.panels.addChild(new TestMenu());
	}

	/** While the cover closes. */
	loading(): void {
		this.field.bgLayer.initBg(this.stage);
		this.panels.initMidUI();
		this.preloadSkillAnim();
		SceneManager.getTopLayer().closeBattleLoading(this);
	}

	private preloadSkillAnim(): void {
		this.stock.keepFile(`${DIR_OLDER}parts.csb`);
		for (const { roleId } of SIDES.flatMap((side) => DataManager.battleData.team[side]?.battleRole ?? [])) {
			const { NORMAL } = SKILL_TYPE;
			const bullet = DataManager.getBaseSkillConfigByIdAndType(effectIdOf(roleId, NORMAL), NORMAL)?.BulletName;
			if (files.exists(`${DIR_OLDER}${bullet}.json`)) this.stock.keepFile(`${DIR_OLDER}${bullet}.csb`);
			this.stock.keepPicture(portraitOf(roleId));
		}
	}

	protected override onEnter(): void {
		// The result screen finds its way back only from a fight.
		SceneManager.isFight = true;
		this._chatOrig = UI_Tools.setChatIconVisible(false);
		this.playBgm();
		this.panels.updateTimeScale();
		this.waves.BattleWaveBeginStory();
	}

	protected override onExit(): void {
		SceneManager.isFight = false;
		UI_Tools.setChatIconVisible(this._chatOrig);
		director.timeScale = 1;
		if (SceneManager.isGame) AudioManager.playBackgroundMusicByID(SOUND_ID.BG);
	}

	protected override onDestroy(): void {
		BattleTools.removeAllArmatureFile(this);
	}

	/** The cover has opened. */
	startBattle(): void {
		this.panels.updateJiansuImg();
	}

	private playBgm(): void {
		const { battleType } = DataManager;
		const isBossStage = battleType === BATTLE_TYPE.NORMAL && int(this.stage?.pinzhi) >= BOSS_QUALITY;
		const isBoss = isBossStage || battleType === BATTLE_TYPE.BOSS;
		AudioManager.playBackgroundMusicByID(isBoss ? SOUND_ID.BATTLE_BG_BOSS : SOUND_ID.BATTLE_BG_NORMAL);
	}

	// ---- after a wave

	waveResult(): void {
		const { battleType } = DataManager;
		if (battleType === BATTLE_TYPE.NORMAL) return this.afterStageWave();
		if (battleType === BATTLE_TYPE.SCRIPT && afterPrologueBattle(int(MSG_script_battle.clientInfo.duplicateId)))
			return this.panels.slowDown();
		// Every other fight's message has kept its record with the report.
		this.showResult(battleType === BATTLE_TYPE.INVADE ? { ...MSG_Invade_Battle.serverInfo } : DataManager.battleInfo);
	}

	private afterStageWave(): void {
		const { serverInfo } = MSG_duplicate_battle;
		const isClear = serverInfo.isclear === 1;
		if (!isClear && this.waves._curBattleNum < DataManager.battleNum) return this.waves.BattleWaveBeginStory();
		const isWon = isClear && serverInfo.result === BATTLE_RESULT.WON;
		if (!isWon || !ScriptBattleManager.getScriptBattleForId(stageId())) return this.showResult(serverInfo);
		const failed = (): void => {
			UI_Tools.showTips(STRID.WLCW);
			this.showResult(serverInfo);
		};
		fetchScript(
			stageId(),
			this.whileStanding(() => this.beginFollowUp()),
			this.whileStanding(failed),
		);
	}

	/** From here on the stage goes by the script's own id, under which no further script is found. */
	private beginFollowUp(): void {
		const id = `1${stageId()}`;
		ScriptBattleManager.playedIdList.push(id);
		MSG_update_Story.send();
		MSG_duplicate_battle.clientInfo.duplicateId = id;
		MSG_script_battle.clientInfo.duplicateId = id;
		this.waves._curBattleNum = 0;
		this.waves.BattleWaveBeginStory();
	}

	fetchWave(wave: number, arrived: () => void): void {
		const taken = (): void => {
			const { isclear, result, typeList } = MSG_duplicate_battle.serverInfo;
			if (isclear === 1 && result === BATTLE_RESULT.WON)
				SceneManager.UpdateRoleBaseInfoByTypelist(typeList, undefined, String(MSG_user_roleInfo.FLAG.CITY));
			arrived();
		};
		// A tip ends with its scene, so it comes after the way back.
		const failed = (): void => {
			SceneManager.BackGameScene();
			UI_Tools.showTips(STRID.WLCW);
		};
		fetchWave(stageId(), wave, this.whileStanding(taken), this.whileStanding(failed));
	}

	private whileStanding(act: () => void): () => void {
		return () => this.running && act();
	}

	private showResult(info: typeof DataManager.battleInfo): void {
		const { battleType } = DataManager;
		const open = (): void => SceneManager.getTopLayer().showBattleResultInfo(info, battleType);
		this.panels.slowDown();
		if (this.field._bossBattle) this.scheduleOnce(open, BOSS_WAIT);
		else open();
	}
}
