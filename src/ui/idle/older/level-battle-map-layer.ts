import { ROLE_SEX } from "#cfg/hero-kinds";
import { DIR_CITY, ui_rorad_rorad4_json } from "#cfg/res";
import { int } from "#cfg/table";
import { Button, clamp, find, moveTo, Node, Picture, pt, Text, Widget } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { IdleManager } from "#model/idle/idle-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const STAGES = [1, 2, 3, 4, 5];
/** The marker goes so far above the places. */
const ABOVE = 70;

/** How far the player has come in his city: five stages up to the boss, and his marker on the way to the next. */
export class LevelBattleMapLayer extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad4_json));
	private readonly headSp = find(this.ui, "pl_gjgj1_jindu", Widget).addChild(new Picture(), 11);

	constructor() {
		super();
		this.headSp.file = `${DIR_CITY}beijing_rorad_zhujuepai${DataManager.roleBaseInfo.sex === ROLE_SEX.MALE ? 2 : 1}.png`;
		UI_Tools.onClick(find(this.ui, "btn_gjgj1_jiangli", Button), () =>
			SceneManager.getTopLayer().showBestRewardLayer(),
		);
	}

	/** 0 is the start. */
	private place(stage: number): Picture {
		return find(this.ui, `img_gjgj1_icon${stage}`, Picture);
	}

	/** `fightTime`: seconds until the marker reaches the stage that is fought next. */
	updateMapInfo(fightTime: number): void {
		const player = DataManager.roleBaseInfo;
		const city = player.getEventCityById(player.guajicity);
		if (!city) return;
		const boss = DataManager.getBaseTankInfoById(city.baseInfo.bossid);
		const name = find(this.ui, "lb_gjgj1_boss", Text);
		name.text = boss?.Tankname ?? "";
		name.color = UI_Tools.getColorWithQuality(boss?.TankQuality ?? 0, true);
		// A stage that the city does not list counts as its first.
		const curIdx = city.isCross
			? STAGES.length
			: Math.max(1, IdleManager.getStageIds(city.cityId).indexOf(city.duplicateid) + 1);
		for (const stage of STAGES) {
			this.place(stage).effect = stage > curIdx ? "gray" : "";
			find(this.ui, `lb_gjgj1_yijisha${stage}`, Text).visible = stage < curIdx || city.isCross === 1;
		}
		this.updateHead(curIdx, int(CityManager.getBaseDuplicateById(city.duplicateid)?.beforeTime), fightTime);
	}

	private updateHead(curIdx: number, fullTime: number, runTime: number): void {
		const [from, to] = [this.place(curIdx - 1), this.place(curIdx)];
		const done = clamp(1 - runTime / fullTime || 0, 0, 1);
		this.headSp.stopActions();
		this.headSp.position = pt(from.x + (to.x - from.x) * done, from.y + (to.y - from.y) * done + ABOVE);
		this.headSp.run(moveTo(runTime, to.x, to.y + ABOVE));
	}
}
