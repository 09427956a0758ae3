/*
 * Fills one row of a hero list from a `RoleTank` and binds two taps to it. The list that holds the
 * row passes in an owner, which can thus note its place or close itself first. Details open as a
 * pop-up that is given the hero directly, while the growth screen is a layer of its own and finds
 * the hero's id in the shared `lineupArgs`.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhongliebiao_wujiang_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture } from "#kit";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs } from "#ui/lineup/args";
import { showCamp } from "#ui/widgets/hero-stage";
import { LayoutRow } from "#ui/widgets/layout-row";

/** Told before the row leads away. */
interface HeroRowOwner {
	/**
	 * Optional, as a list that has nothing to do before the details open can leave it out; the
	 * pop-up that lists heroes of one kind does so.
	 */
	looksAt?(hero: RoleTank): void;
	cultivates(hero: RoleTank): void;
}

/** One of the player's heroes: its head opens its details, its button the screen on which it grows. */
export class UI_TankPanel extends LayoutRow<RoleTank> {
	private readonly head = ItemCell.inBox(find(this.ui, "img_zlbwj_icon", Panel), true);

	constructor(private readonly owner: HeroRowOwner) {
		super(ui_zhongliebiao_wujiang_json);
		this.head.name = "icon";
		this.write("lb_zlbwj_shuxing3", STRID.TMM);
	}

	initData(hero: RoleTank): void {
		const { head, owner } = this;
		const quality = hero.getQuality();
		head.setIcon(hero.getIconSrc());
		head.setQuality(quality);
		head.setIsInTeam(hero.isSite());
		head.setIsInHelp(hero.isHelper());
		head.setIsViceHero(hero.isViceHero());
		this.write("lb_zlbwj_mingcheng", hero.getFullName()).color = UI_Tools.getColorWithQualityBlack(
			head.raised(quality),
		);
		this.write("lb_zlbwj_shuxingzhi1", `${STRID.DJM} ${hero.tankLevel}${STRID.JJJ1}`);
		this.write("lb_zlbwj_shuxingzhi3", `${hero.tankReformLevel}${STRID.JJJ1}`);
		this.write("lb_zlbwj_leixing", TankManager.getTankTypeText(int(hero.getBaseInfo()?.Tanktype)));
		showCamp(find(this.ui, "img_camp", Picture), hero.getCamp());

		// Both handlers are bound here and not in the constructor, because they hold the hero
		// being shown; a row filled with another hero needs new ones.
		UI_Tools.onClick(head, () => {
			owner.looksAt?.(hero);
			SceneManager.getTopLayer().showTankInfo(hero);
		});
		UI_Tools.onClick(find(this.ui, "btn_zlbwj_peiyang", Button), () => {
			// Asked at the tap and not when the row is filled, so the answer is current. A closed
			// feature shows its reason and returns before the owner is told, so an owner that
			// would close itself stays open. A missing limit counts as closed.
			const growth = TankManager.getTankStrengthenLimit(hero.id)?.levelUp;
			if (!growth?.isOpen) return UI_Tools.showTips(growth?.desc ?? "");
			owner.cultivates(hero);
			// The id must be in place before the layer is shown, since `showLayer` gets nothing
			// but the layer's id.
			lineupArgs.tankID = hero.id;
			SceneManager.showLayer(LAYER_ID.NEWTANSTRENGTHEN);
		});
	}
}
