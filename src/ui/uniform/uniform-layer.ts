/*
 * Draws a full screen with a dressed figure, a strip of uniforms and four tabs, around one shared
 * choice, `selected`. A tap, a change of tab or a change in the player's record leads to
 * `reloadData`, which settles the choice against the strip and then draws the figure, the labels
 * and the open tab's page from it. The pages get this screen as their `Wardrobe`: they take the
 * chosen uniform from it, and `expect` gives them the reply handler that redraws and floats the
 * gains. Tabs that need an opened feature also need a second uniform.
 */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { DIR_ICON, ui_shizhuang1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, ListView, Node, Panel, Picture, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RoleUniform } from "#model/record/role-uniform";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankManager } from "#model/tank/tank-manager";
import { iconOf, isPlain, qualityOf, type UniformKind, uniformsInOrder } from "#model/uniform/wardrobe";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import type { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CellStrip } from "#ui/widgets/cell-strip";
import { TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { FittingRoom } from "./fitting-room";
import { HandbookPage } from "./handbook";
import { type Change, RemakePage, type UniformPage, UpgradePage, type Wardrobe, WearPage } from "./pages";

const [WEAR, UPGRADE, REMAKE, HANDBOOK] = [1, 2, 3, 4];
/** Each with the word by which the layout names its widgets, and the feature that opens it. */
const TABS: readonly (readonly [id: number, name: string, feature?: number])[] = [
	[WEAR, "shizhuang"],
	[UPGRADE, "qianghua", LEVELLIMIT_TYPE.FASHION_QIANGHUA],
	[REMAKE, "chongzhu", LEVELLIMIT_TYPE.FASHION_CHONGZHU],
	[HANDBOOK, "tujian"],
];
const PITCH = 138;
/** The frame of the chosen one reaches so far below its cell. */
const BELOW_FRAME = 8;

const { ROLE, TANK, ITEM, FASHION } = ROLE_FLAG;
/** The heroes come along: a suit that grows makes all of them stronger. */
const FLAGS: Record<Change, number[]> = {
	wear: [ROLE, TANK],
	upgrade: [ROLE, ITEM, FASHION, TANK],
	remake: [ROLE, ITEM, FASHION, TANK],
};

const player = () => DataManager.roleBaseInfo;
/**
 * The spread makes a new object, so a snapshot taken before a request still holds the old numbers
 * afterwards. Without a main tank it is an empty map.
 */
const leadAttributes = (): AttributeMap => ({ ...player().getMainTank()?.getAllAtrr() });

/** The lead's own look does not grow: it takes another uniform to use these tabs. */
const isUsable = (feature?: number): boolean =>
	feature === undefined || (isOpen(feature) && player().uniformList.length > 1);

/** Or else the player is told when it opens. */
function allows(feature?: number): boolean {
	// The tip speaks of the feature's lock alone, while the result also counts the player's
	// uniforms.
	const lock = feature === undefined ? null : FunctionOpenManager.getFunctionOpenInfo(feature);
	if (lock && !lock.isOpen) UI_Tools.showTips(lock.desc);
	return isUsable(feature);
}

/** The lead tries his uniforms on; they are worn, upgraded and remade, and looked up in the handbook. */
export class UniformLayer extends FullScreen implements Wardrobe {
	/** Always one that the player has. */
	private selected = int(player().roleUniformId);
	/**
	 * In the order of the strip: a cell's index is the index here, which is how a tap finds its
	 * uniform.
	 */
	private listed: UniformKind[] = [];

	private readonly stage = find(this.ui, "panel_stage", Panel);
	private readonly room = this.stage.addChild(new FittingRoom(), -1);
	private readonly strip = new CellStrip(find(this.ui, "slv_sz2xlb_xialiebiao", ListView), PITCH);
	/**
	 * Built once and kept, so changing tabs goes back to the same page objects. The tabs look them
	 * up through a function, by tab id.
	 */
	private readonly pages: Record<number, UniformPage> = {
		[WEAR]: new WearPage(this),
		[UPGRADE]: new UpgradePage(this),
		[REMAKE]: new RemakePage(this),
		[HANDBOOK]: new HandbookPage(this, (uniformId) => this.jumpToUpgrade(uniformId)),
	};
	private readonly tabs = new TabFrame<UniformPage>(
		TABS.map(([id, name, feature]) => ({
			id,
			button: this.button(`btn_shizhuang1_${name}`),
			page: () => this.pages[id] ?? null,
			allows: () => allows(feature),
		})),
	);

	/**
	 * Besides following the record, this is called by hand in `expect`, to draw the new state
	 * before the gains float over it.
	 */
	private readonly redraw = followRecord(this, () => this.reloadData());

	constructor() {
		super(ui_shizhuang1_json);
		find(this.ui, "panel_page", Panel).addChild(this.tabs);
		// The name from the table completes the names of both the button and the lock picture.
		// Tabs without a feature have no lock picture to look for.
		for (const [id, name, feature] of TABS) {
			this.tabs.page(id);
			this.button(`btn_shizhuang1_${name}`).bright = isUsable(feature);
			if (feature) find(this.ui, `img_lock_${name}`, Picture).visible = !isUsable(feature);
		}
		this.tabs.onChange = () => this.reloadData();
		this.room.fit(this.stage.size);
		this.onButton("btn_shizhuang1_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_shizhuang1_qhyulan", () =>
			SceneManager.getTopLayer().showUpgradePreviewLayer(this.getCurUniformRole()),
		);
		this.hideChatButton();
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
	}

	protected override onEnter(): void {
		// The visit begins on the wear tab, but `selected` is left as it was.
		this.tabs.show(WEAR);
	}

	getCurUniformRole(): RoleUniform {
		// An empty record stands in when nothing is found, so callers need no null check.
		return TankManager.getUniformInfoById(this.selected) ?? new RoleUniform();
	}

	// ---- drawing

	private reloadData(): void {
		const tab = this.tabs.current;
		// This has to come before the chosen uniform is read, because `drawList` may move
		// `selected`. The handbook leaves the strip as it was.
		if (tab !== HANDBOOK) this.drawList(tab !== WEAR);
		const uniform = this.getCurUniformRole();
		const kind = uniform.getBaseInfo();
		const name = find(this.ui, "lb_sz2zc_mingcheng", Text);
		name.text = kind?.name ?? "";
		name.color = UI_Tools.getColorWithQuality(qualityOf(kind));
		this.room.dress(uniform);
		find(this.ui, "pl_shizhuang2_zhanche", Node).visible = tab !== HANDBOOK;
		find(this.ui, "img_sz2zc_mingdi", Node).visible = !isPlain(kind);
		for (const part of ["btn_shizhuang1_qhyulan", "panel_silks"]) find(this.ui, part, Node).visible = tab === UPGRADE;
		// The labels count from 1: the high extract goes to `lb_shizhuang1_jinghua1_2`, the usual
		// one to `lb_shizhuang1_jinghua2_2`.
		[ITEM_IDS.UNIFORM_EXTRACT_HIGH, ITEM_IDS.UNIFORM_EXTRACT].forEach((silk, at) => {
			this.write(`lb_shizhuang1_jinghua${at + 1}_2`, UI_Tools.getNumString(player().getItemNumByItemId(silk)));
		});
		// Just the open tab's page is drawn; the others catch up when their tab is shown and this
		// runs again.
		this.pages[tab ?? WEAR]?.draw(uniform);
	}

	/** `isGrowing`: without the lead's own look, which then can't stay chosen either. */
	private drawList(isGrowing: boolean): void {
		const listed = uniformsInOrder().filter((kind) => !(isGrowing && isPlain(kind)));
		// Cells are made anew only when their number changes, say from 5 on the wear tab to 4
		// without the plain look. Otherwise they are reused, which works because `drawCell` sets
		// them afresh and a tap looks its uniform up in `listed` by index.
		if (listed.length !== this.listed.length) this.strip.fill(listed.length, (index) => this.touchUniform(index));
		this.listed = listed;
		// When the chosen one is not in the list, `findIndex` gives -1 and the first entry takes
		// its place. That happens when the plain look was chosen and a growing tab opens.
		const index = Math.max(
			0,
			listed.findIndex(({ id }) => int(id) === this.selected),
		);
		this.selected = int(listed[index]?.id);
		// There are as many cells as listed kinds, which is what the cast relies on.
		for (const [at, cell] of this.strip.cells.entries()) drawCell(cell, listed[at] as UniformKind);
		this.strip.choose(index, 0);
	}

	// ---- taps

	private touchUniform(index: number): void {
		const id = int(this.listed[index]?.id);
		// A uniform that is not owned shows where to get it and never becomes the chosen one.
		if (!TankManager.isHaveUniform(id)) return showPath(id);
		if (id === this.selected) return;
		this.selected = id;
		this.reloadData();
	}

	private jumpToUpgrade(uniformId: RowId): void {
		if (!TankManager.isHaveUniform(uniformId)) return showPath(uniformId);
		if (!allows(LEVELLIMIT_TYPE.FASHION_QIANGHUA)) return;
		// The choice is set before the tab is shown, so that the drawing which follows the change
		// of tab already uses it.
		this.selected = int(uniformId);
		this.tabs.show(UPGRADE);
	}

	// ---- requests

	expect(change: Change): ReplyCallback<"2007" | "2008" | "2009"> {
		// All three are read when the handler is made, so a page has to call this before the reply
		// can change the record. `uniformId` also pins down which uniform was meant, should the
		// player choose another one while waiting.
		const [{ uniformId }, before, { fight }] = [this.getCurUniformRole(), leadAttributes(), player()];
		const runAnimation = (): void => {
			this.redraw();
			const after = leadAttributes();
			// The level is read again after the refresh, so the text names the new one. The other
			// changes float attribute lines alone.
			const level =
				change === "upgrade" ? [{ text: makeStr(STRID.SZSJDJ, this.getCurUniformRole().strengthLevel) }] : [];
			this.room.strike();
			Gains.float([...level, ...Gains.attributeLines(before, after)], fight, this.room.foot);
		};
		return onReply(() => {
			// The worn uniform is written into the record here, before the redraw, which takes the
			// mark in the strip from it.
			if (change === "wear") player().roleUniformId = uniformId;
			// The new attributes are there only after the refresh. By then the screen may have
			// been closed, hence the look at `alive`.
			afterRefresh(FLAGS[change].join(","), () => this.alive && runAnimation());
		});
	}
}

const showPath = (uniformId: RowId): void =>
	SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.FASHION, uniformId);

const MARK = "mark";

/** With a mark on the one that is worn, and on those that are still to be got. */
function drawCell(cell: ItemCell, kind: UniformKind): void {
	// Three cases: the worn one gets a small mark near the corner, one that is owned but not worn
	// gets none, and one still to be got has a picture stretched over the whole cell.
	const isOwned = TankManager.isHaveUniform(kind.id);
	cell.name = `uniform${kind.id}`;
	cell.setQuality(qualityOf(kind));
	cell.setIcon(iconOf(kind));
	cell.setName(kind.name, qualityOf(kind));
	// 132 wide, 6 less than the pitch, so that the names of neighbours do not touch.
	cell.nameLabel?.setBox(PITCH - 6, 60);
	if (cell.nameLabel) cell.nameLabel.y = -BELOW_FRAME;
	// Cells are reused, so an old mark has to go before it is decided whether there is a new one.
	// Otherwise marks would pile up, or stay on a uniform that has been taken off.
	cell.byName(MARK)?.remove();
	if (isOwned && int(kind.id) !== int(player().roleUniformId)) return;
	const mark = new Picture(`${DIR_ICON}${isOwned ? "zbz" : "go_get"}.png`);
	mark.name = MARK;
	if (!isOwned) mark.stretch(cell.width, cell.height);
	cell.setProps(mark, 6, isOwned ? pt(cell.width - 14, cell.height - 12) : pt(cell.width / 2, cell.height / 2));
}
