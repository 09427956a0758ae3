import { LAYER_ID } from "#cfg/layer-id";
import { getIconPath, ui_tiaozhan_ldxl_tianjiawujiang1_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { clamp, find, Panel, Picture, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import { manorPatrolArgs } from "./args";
import { PatrolScreen } from "./patrol-screen";

/** The stage's height at which manor and figure have their own size. */
const USUAL_STAGE = 520;

const chosenManor = () => ManorPatrolManager.getManorInfoById(manorPatrolArgs.manorId);

/** A screen of the manor that the map has chosen. Its layout keeps `panel_stage` for the view of it. */
export abstract class ManorScreen extends PatrolScreen {
	protected readonly manor = chosenManor();
	protected readonly stage: Widget;
	protected readonly figure = new RoleAni("", true);

	constructor(layout: string) {
		super(layout, chosenManor()?.cityName ?? "");
		const box = find(this.ui, "panel_stage", Panel);
		this.stage = box.addChild(UI_Tools.getUI(ui_tiaozhan_ldxl_tianjiawujiang1_json), -1);
		const [house, spot] = [
			find(this.stage, "img_tzldxltjwj1_diming", Picture),
			find(this.stage, "panel_figure", Panel),
		];
		house.file = this.manor ? getIconPath(this.manor.cityImg) : "";
		house.stretch(400, 300);
		house.scale = spot.scale = clamp(box.height / USUAL_STAGE, 0.65, 1.15);
		house.y *= Math.min(house.scale, 1);
		spot.addChild(this.figure);
	}

	/** Stands a hero before the manor, and writes his name into these texts. */
	protected showHero(kindId: RowId, ...labels: string[]): void {
		const kind = DataManager.getBaseTankInfoById(kindId);
		if (!kind) return;
		standHero(this.figure, kind);
		for (const label of labels)
			this.write(label, kind.Tankname).color = UI_Tools.getColorWithQuality(kind.TankQuality, true);
	}

	protected override onBack(): void {
		SceneManager.showLayer(LAYER_ID.LINGDIXUNLUO, true);
	}
}
