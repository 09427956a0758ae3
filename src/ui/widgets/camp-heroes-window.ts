/** Hero kinds camp by camp, in groups of one quality: the atlas, and the preview of a draw. */
import { CAMP_ID } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath, ui_tujian1_json, ui_tujian2_json } from "#cfg/res";
import { Button, find, layOut, Panel, type Point, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { writeHeroQuality } from "./hero-stage";
import { ListRow, RowList } from "./row-list";
import { lightTab } from "./tab-frame";

export interface HeroGroup {
	quality: number;
	/** Those that the player lacks are grey. */
	tankList: readonly { tankId: string; isHave: boolean }[];
	/** Stands at the right of the title. */
	count?: string;
}

const CAMPS = Object.values(CAMP_ID);
const IN_LINE = 4;
const PITCH = pt(148, 150);
const TITLE_AND_GAP = 62;

/**
 * Nine heroes fill three lines of four: 62 + 150 * 3 = 512. An empty group keeps 62 for its title.
 * The list and the row both use this function, so the reserved space and the drawn height agree.
 */
const heightOf = ({ tankList }: HeroGroup): number => TITLE_AND_GAP + PITCH.y * Math.ceil(tankList.length / IN_LINE);

export abstract class CampHeroesWindow extends PopUpWindow {
	private readonly list = new RowList<HeroGroup>(() => new UI_TankAtlasCell());
	/** Where the player left the list of each camp. */
	private readonly offsetArr = new Map<number, Point>();
	private curPage = 0;

	/** Draws what the window says about a camp besides its list, and gives the groups for that. */
	protected abstract turnTo(camp: number): readonly HeroGroup[];

	constructor(hasProgress: boolean) {
		super(ui_tujian1_json, ["btn_tujian1_guanbi", "btn_tujian1_guanbi2"]);
		find(this.ui, "panel_progress", Panel).visible = hasProgress;
		// Runs after the progress panel is shown or hidden, and before the area's size is copied
		// to the list.
		layOut(this.ui);
		const area = find(this.ui, "slv_tujian1_tujian", Panel);
		this.list.name = "groups";
		this.list.size = area.size;
		this.list.heightOf = heightOf;
		area.addChild(this.list);
		for (const camp of CAMPS) UI_Tools.onClick(this.tabOf(camp), () => camp !== this.curPage && this.showCamp(camp));
	}

	private tabOf(camp: number): Button {
		return find(this.ui, `btn_tujian1_zhenying${camp}`, Button);
	}

	/**
	 * Switches camp: lights its tab, fetches its groups through turnTo and refills the list. The
	 * constructor doesn't call it, so the list has no groups until a subclass does.
	 */
	protected showCamp(camp: number): void {
		// Has to come before curPage and the entries change: the offset belongs to the camp being
		// left.
		if (camp !== this.curPage) this.offsetArr.set(this.curPage, this.list.offset);
		this.curPage = camp;
		for (const one of CAMPS) lightTab(this.tabOf(one), one === camp);
		this.list.entries = this.turnTo(camp);
		this.list.reloadData();
		// Set after the reload, on the new entries. A camp without a stored offset keeps the one
		// that the list has by then.
		this.list.offset = this.offsetArr.get(camp) ?? this.list.offset;
	}
}

class UI_TankAtlasCell extends ListRow<HeroGroup> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tujian2_json));
	/**
	 * Grows as needed and is reused by later groups, so a shorter group leaves spare icons, which
	 * initData hides first.
	 */
	private readonly itemArr: ItemCell[] = [];

	initData(group: HeroGroup): void {
		// The icons are placed down from this height, so it is set before them.
		this.ui.height = heightOf(group);
		layOut(this.ui);
		writeHeroQuality(find(this.ui, "lb_tujian2_zhanchepinzhi", Text), group.quality);
		find(this.ui, "lb_tujian2_shuliang", Text).text = group.count ?? "";
		for (const icon of this.itemArr) icon.visible = false;
		group.tankList.forEach(({ tankId, isHave }, i) => {
			const kind = DataManager.getBaseTankInfoById(tankId);
			// An unknown id leaves its place empty; the heroes after it keep their positions.
			if (!kind) return;
			this.itemArr[i] ??= this.newIcon();
			const icon = this.itemArr[i];
			icon.name = `hero${tankId}`;
			icon.visible = true;
			// With five heroes the height is 362, so the fifth (i = 4) starts the second line at x
			// = 87, y = 362 - 100 - 150 = 112.
			icon.position = pt(87 + PITCH.x * (i % IN_LINE), this.ui.height - 100 - PITCH.y * Math.floor(i / IN_LINE));
			icon.setIcon(getIconPath(kind.TankHeadportrait));
			icon.setIconGray(!isHave);
			icon.icon.opacity = isHave ? 255 : 110;
			icon.setQuality(isHave ? kind.TankQuality : 0);
			icon.setName(kind.Tankname, isHave ? kind.TankQuality : -1);
			icon.nameLabel?.setBox(130, 60);
			UI_Tools.onClick(icon, () => SceneManager.getTopLayer().showDetailByIdAndType(tankId, ITEM_TYPE.TANK));
		});
	}

	private newIcon(): ItemCell {
		const icon = this.addChild(new ItemCell(true));
		icon.scale = 1.12;
		icon.swallows = false;
		return icon;
	}
}
