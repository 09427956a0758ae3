/*
 * Lists a hero's fates by name and, below them, a row for each partner they ask for. reloadData
 * flattens the fates into fateCellList, which the table then reads through the source and delegate
 * methods of this same widget. A tap on a row opens the ways to get that partner. A change of the
 * record refreshes the table but leaves the list as it is.
 */
import { TANK_TYPE_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import {
	getIconPath,
	ui_tiaozhan_jxld_lueduoxiangqing5_1_json,
	ui_tiaozhan_jxld_lueduoxiangqing5_2_json,
} from "#cfg/res";
import { entries, int, type RowId } from "#cfg/table";
import { textOf } from "#cfg/texts";
import {
	Button,
	find,
	Panel,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewDelegate,
	type TableViewSource,
	Text,
	Widget,
} from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { fatesOf } from "#model/details/item-details";
import { getItemByIdAndType } from "#model/items";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";

const ROW = size(588, 153);
/**
 * The layout numbers its fate labels from 1. A seventh fate would have no label, though its
 * partners would still be listed.
 */
const LABELS = [1, 2, 3, 4, 5, 6];

/** Someone or something that a fate asks for. */
interface Partner {
	type: ItemType;
	id: number;
	/** The fate's. */
	name: string;
	/**
	 * Also the fate's, so all partners of one fate carry the same words.
	 */
	desc: string;
}

/** Fates name their partners by id alone. */
function kindOf(id: number): ItemType {
	// The higher bound has to be tested first, since 110011 is above 80000 too. 80003 is then a
	// hero and 40001 a treasure; 110000 itself still counts as a hero.
	if (id > 110_000) return ITEM_TYPE.EQUIP;
	return id > 80_000 ? ITEM_TYPE.TANK : ITEM_TYPE.TREASURE;
}

/** The fates of a hero kind, and what each of them asks for. */
export class FateDetail extends Widget implements TableViewSource, TableViewDelegate {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing5_1_json));
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tzjxldldxq5_1_icon", Panel), true);
	private readonly title = find(this.ui, "lb_tzjxldldxq5_1_mingcheng", Text);
	private readonly kind = find(this.ui, "lb_tzjxldldxq5_1_leixing", Text);
	private readonly fates = LABELS.map((place) => find(this.ui, `lb_tzjxldldxq5_1_yuanfen${place}`, Text));
	private readonly table = find(this.ui, "slv_tzjxldldxq5_1_tujing", TableView);
	/**
	 * Empty until reloadData finds a hero. A row's index in the table is its index here.
	 */
	private fateCellList: Partner[] = [];

	constructor() {
		super();
		this.table.dataSource = this;
		this.table.delegate = this;
		// Owning a hero changes the marks on the rows, not which partners there are, so the list
		// isn't built again.
		followRecord(this, () => this.table.refresh());
	}

	/** `quality`: the lead's, who has no fates of its own. */
	reloadData(id: RowId, isLead = false, quality: RowId = 0): void {
		const hero = DataManager.getBaseTankInfoById(id);
		this.ui.visible = Boolean(hero);
		// An unknown hero only hides the page; the texts and the list stay as they were.
		if (!hero) return;
		this.title.text = hero.Tankname;
		this.title.color = UI_Tools.getColorWithQuality(hero.TankQuality, true);
		this.kind.text = textOf(TANK_TYPE_NAME[int(hero.Tanktype)]);
		this.cell.setIcon(getIconPath(hero.TankHeadportrait));
		this.cell.setQuality(isLead ? quality : hero.TankQuality);
		const fates = fatesOf(hero, { isLead, quality });
		// Goes over the labels and not the fates, so spare ones are blanked: with four fates,
		// labels 5 and 6 become empty.
		this.fates.forEach((label, place) => {
			label.text = fates[place]?.FateName ?? "";
		});
		// Two fates asking for two partners and one give three rows. A partner named by both fates
		// gets a row under each.
		this.fateCellList = fates.flatMap((fate) =>
			entries(fate?.FateCondition).map((partner) => ({
				type: kindOf(int(partner)),
				id: int(partner),
				name: fate?.FateName ?? "",
				desc: fate?.Fatedesc ?? "",
			})),
		);
		// Has to follow the new list, from which the table takes its number of rows.
		this.table.reloadData();
	}

	// ---- the list

	numberOfCellsInTableView(): number {
		return this.fateCellList.length;
	}
	tableCellSizeForIndex(): Size {
		return ROW;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const cell = (table.dequeueCell() as UI_FatePanel | null) ?? new UI_FatePanel();
		cell.initData(this.fateCellList[index] as Partner);
		return cell;
	}
	/**
	 * The cell's index leads back to the partner, so rows needn't keep what they show.
	 */
	tableCellTouched(_table: TableView, { index }: TableViewCell): void {
		const { type, id } = this.fateCellList[index] as Partner;
		SceneManager.getTopLayer().showPathDetailIndependent(type, id);
	}
}

/**
 * One partner with its fate. The table reuses these rows, so initData sets every part again, even
 * when the item is unknown.
 */
class UI_FatePanel extends TableViewCell {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing5_2_json));
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tzjxldldxq2_2_icon", Panel));
	private readonly title = find(this.ui, "lb_tzjxldldxq5_2_mingcheng", Text);
	private readonly words = find(this.ui, "lb_tzjxldldxq5_2_shuoming", Text);

	constructor() {
		super();
		const button = find(this.ui, "btn_tzjxldldxq5_2_huoqu", Button);
		// The tap itself is the row's.
		button.swallows = false;
		// Only the sound is played here, once as the touch begins; opening the ways is left to
		// tableCellTouched.
		button.onTouch((phase) => phase === "began" && AudioManager.playEffectByID(SOUND_ID.CLICK_BTN));
	}

	initData({ type, id, name, desc }: Partner): void {
		const item = getItemByIdAndType(type, id);
		const quality = item?.quality ?? 0;
		const isHero = type === ITEM_TYPE.TANK;
		this.cell.isTank = isHero;
		this.cell.setIcon(item?.img ?? "");
		this.cell.setQuality(quality);
		// Equipment and treasures pass false, which also clears the mark a reused row may still
		// have from a hero.
		this.cell.showAlreadyHave(isHero && TankManager.getHaveTankNum(id) > 0);
		this.title.text = item?.name ?? "";
		this.title.color = UI_Tools.getColorWithQualityBlack(this.cell.raised(quality));
		this.words.text = `[${name}] ${desc}`;
	}
}
