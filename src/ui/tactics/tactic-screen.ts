/*
 * Holds what the tactics list screens share: the tactic in use at the top and a list of rows below
 * it. A subclass supplies the rows and their entries; updateInfo fills both parts on entering and
 * whenever the followed record changes. Requests of a subclass pass through granted, so that
 * success and refusal alike end in a redraw.
 */
import { getIconPath, ui_zhenxing_qianghua1_json } from "#cfg/res";
import { find, Panel, Picture, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { type ListRow, RowList } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

/** A list below the tactic in use: of its sites, or of all tactics. */
export abstract class TacticScreen<Entry> extends PlaceScreen {
	/**
	 * The arrow function puts off newRow until a row is wanted. A subclass's newRow may read its
	 * own fields, which are set only after this constructor has ended.
	 */
	private readonly list = new RowList<Entry>(() => this.newRow());

	constructor(place: { title: string; helpId?: number }, rowHeight: number) {
		super({ ...place, layout: ui_zhenxing_qianghua1_json, topInfo: UI_TopInfoPanel.TYPE.DUP });
		const box = find(this.ui, "slv_zxqh1_gundongqu", Panel);
		Object.assign(box.addChild(this.list), { name: "list", anchor: pt(0, 0), size: box.size });
		this.list.heightOf = () => rowHeight;
		this.hideChatButton();
		followRecord(this, () => this.updateInfo(true));
	}

	protected abstract newRow(): ListRow<Entry>;
	protected abstract entries(): Entry[];

	protected override onEnter(): void {
		super.onEnter();
		this.updateInfo();
	}

	updateInfo(keepsPlace = false): void {
		// With no tactic in use the type is 0; if that has no row, icon and name are left empty.
		const row = DataManager.getBaseFormationTacticalInfoById(FormationStrengthenManager.inUse()?.type ?? 0);
		find(this.ui, "img_zxqh1_icon", Picture).file = row ? getIconPath(row.icon) : "";
		this.write("lb_zxqh1_mingcheng", row?.name ?? "").keepsToOneLine = true;
		this.list.present(this.entries(), keepsPlace);
	}

	/** Also frees the button that has asked. */
	protected readonly redraw = (): void => {
		// A reply can arrive after the player has left, and then nothing is drawn.
		if (this.running) this.updateInfo(true);
	};

	/** Reads these kinds anew and tells of the success, or tells the refusal; either way the list is drawn again. */
	protected granted(kinds: number[], tell: () => void, refusals: Record<number, string>): ReplyCallback {
		const read = (): void => {
			tell();
			this.redraw();
		};
		// Success is told only after the refresh, so that both the message and the list find the
		// new data. A refusal changes nothing and redraws without one.
		return onReply(() => afterRefresh(kinds, read), refusals, this.redraw);
	}
}
