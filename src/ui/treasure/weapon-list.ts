/*
 * Lists the war banners, each with a drawer that leads to upgrading or rebirth, and offers
 * selling. The list is filled in two ways: afresh on a plain entry, or on a return with the drawer
 * of the banner last opened. Both ways out of a drawer store the banner's id in
 * `weaponIntensifyArgs`, and `cameBack` uses it up. Record changes redraw the rows in between, and
 * the empty notice is settled after each filling.
 */
import { WEAPON_TYPE_NAME } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_liebiao_junqi1_json, ui_liebiao_junqi2_json, ui_liebiao_junqi2_xiala_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID, textOf } from "#cfg/texts";
import { find, Panel } from "#kit";
import type { RoleWeapon } from "#model/record/role-weapon";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { GEAR_DETAIL } from "#ui/lineup/args";
import { FLAG as RECYCLE, toRecycleBin } from "#ui/recycle/args";
import { DrawerRow, Drawers } from "#ui/widgets/drawer-row";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { RowList } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { weaponIntensifyArgs } from "./args";
import { sellBanners } from "./sell-banners";

const SLOTS = [1, 2, 3, 4];

/** A banner with its four attributes; in its drawer the ways to upgrading and to rebirth. */
class UI_WeaponPanel extends DrawerRow<RoleWeapon> {
	/**
	 * The button is kept because `drawDrawer` switches its touch off and on.
	 */
	private readonly rebirth = this.onWay("chongsheng", (banner) => {
		weaponIntensifyArgs.id = banner.id;
		toRecycleBin(RECYCLE.WEAPONREBORN, banner);
	});

	constructor(drawers: Drawers<RoleWeapon>) {
		super(drawers, {
			row: ui_liebiao_junqi2_json,
			drawer: ui_liebiao_junqi2_xiala_json,
			detail: GEAR_DETAIL.ITEM_WEAPON,
		});
		this.onWay("qianghua", ({ id }) => {
			weaponIntensifyArgs.id = id;
			SceneManager.showLayer(LAYER_ID.WEAPONINTENSIFY);
		});
	}

	protected drawPiece(banner: RoleWeapon): void {
		const { name = "", type } = banner.getBaseInfo() ?? {};
		this.writeHeading(banner, name, textOf(WEAPON_TYPE_NAME[int(type)]), banner.weaponProductionLevel);
		const attributes = WeaponManager.getPropertyInfo(banner);
		for (const slot of SLOTS) {
			const one = attributes[slot - 1];
			// Empty words are written for a missing attribute, so a row drawn again keeps nothing
			// from before.
			this.write(`lb_attribute${slot}`, one ? `${textOf(one.typeStr)}: ${one.valueStr}` : "").keepsToOneLine = true;
		}
	}

	protected drawDrawer({ tankSeqId }: RoleWeapon): void {
		// An empty `tankSeqId` means unworn. A worn banner shows the reason in place of the way,
		// and its button takes no touch.
		this.showGate("chongsheng", tankSeqId ? { label: STRID.JQZBZBK } : null);
		this.rebirth.touchEnabled = !tankSeqId;
	}
}

/** All the player's war banners. */
export class WeaponList extends FullScreen {
	/**
	 * List and drawers need each other: the arrow function reads `this.drawers` when a row is
	 * made, by which time the next line has set it. Creating rows inside the RowList constructor
	 * would find it undefined.
	 */
	private readonly list: RowList<RoleWeapon> = new RowList(() => new UI_WeaponPanel(this.drawers));
	private readonly drawers = new Drawers(this.list);
	private readonly nothing = new NothingToShow();

	constructor() {
		super(ui_liebiao_junqi1_json);
		const area = find(this.ui, "slv_lbjq1_gundongqu", Panel);
		area.addChild(this.list).size = area.size;
		this.list.name = "list";
		this.nothing.standIn(area);
		this.nothing.reloadData(NothingToShow.TYPE.BANNER);
		this.onButton("btn_lbjq1_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_lbjq1_chushou", () => sellBanners());
		followRecord(this, () => {
			this.list.redraw(WeaponManager.getSortWeaponList());
			this.tellIfNone();
		});
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.WEAPON);
	}

	protected override onEnter(): void {
		if (SceneManager.isLastLayer) this.cameBack();
		else this.list.present(WeaponManager.getSortWeaponList());
		this.tellIfNone();
	}

	private cameBack(): void {
		// The flag is used up here; left set, the next plain entry would be taken for a return.
		SceneManager.isLastLayer = false;
		this.list.entries = WeaponManager.getSortWeaponList();
		this.list.reloadData();
		// Follows the reload, since the drawer is looked for among the new entries, and the id is
		// cleared after it.
		this.drawers.returnTo(weaponIntensifyArgs.id);
		weaponIntensifyArgs.id = "";
	}

	private tellIfNone(): void {
		// Goes by the list's entries, so it has to be called after they are filled.
		this.nothing.visible = this.list.entries.length === 0;
	}
}
