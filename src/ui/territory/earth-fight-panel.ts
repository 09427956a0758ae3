/*
 * Draws one place of the map and opens the window that fits its holder. initData may be called
 * again and again with newer records; it keeps the latest for the tap handler and resets the touch
 * state, the clock and the plate that an earlier record left. Of the four plates one is shown at a
 * time.
 */
import type { territoryInfo } from "#cfg/messages.gen";
import { getIconPath, ui_lingdi_dian_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { curves, ease, find, forever, moveBy, Panel, Picture, pt, rgb, sequence, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { Territories } from "#model/territory/territories";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Filter } from "#utils/filter";
import { TickingLabel } from "#utils/ticking-label";

const FLAG = { OWN: rgb(255, 200, 60), RIVAL: rgb(214, 58, 44) };
const PLATES = ["panel_holder", "panel_free", "panel_locked", "panel_reward"] as const;

/** One place of the map: not open yet, held by its garrison, by another player, or by this one. */
export class EarthFightPanel extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_lingdi_dian_json));
	private readonly picture = find(this.ui, "img_land", Picture);
	private readonly flag = find(this.ui, "img_flag", Picture);
	private readonly heldTime = new TickingLabel(find(this.ui, "lb_held", Text), (time) => makeStr(STRID.ZLSJ, time));
	private info: territoryInfo | undefined;

	/** `place`: 1 to 5. */
	constructor(private readonly place: number) {
		super();
		this.name = `territory${place}`;
		this.size = this.ui.size;
		this.anchor = pt(0.5, 0.5);
		UI_Tools.onClick(this, () => this.OnEarthClick());
		// Stays untouchable until initData brings a record.
		this.touchEnabled = false;
		const hop = (way: number) => ease(curves.sineInOut, moveBy(0.6, 0, way));
		// Up by 10 in 0.6 seconds and down by 10 in the next 0.6, so each round ends where it
		// began and the chest does not drift.
		find(this.ui, "img_chest", Picture).run(forever(sequence(hop(10), hop(-10))));
	}

	/** Without a record the place is not open. */
	initData(info: territoryInfo | undefined): void {
		this.info = info;
		this.touchEnabled = info !== undefined;
		// The place may have lost its holder since the last record, and the old count must not run
		// on.
		this.heldTime.stop();
		// A record names its territory. Without one, the first territory listed for this place
		// supplies the picture and the text on when it opens.
		const row = info
			? DataManager.getBaseEarthInfoById(info.territoryid ?? 0)
			: DataManager.getTerritoryListInfoById(this.place)[0];
		this.picture.file = row ? getIconPath(row.territorypicture) : "";
		// ownuid tells a player's holding from a garrison's; it decides the flag here and the
		// plate below.
		this.flag.visible = Boolean(info?.ownuid);
		if (!info) {
			Filter.grayScale(this.picture);
			find(this.ui, "lb_locked", Text).text = makeStr(STRID.TGHKQ, row?.opendescription ?? "");
			return this.showPlate("panel_locked");
		}
		// Undoes the grey that an earlier call without a record may have put on the picture.
		Filter.defaultShader(this.picture);
		find(this.ui, "lb_name", Text).text = row?.territoryname ?? "";
		if (info.ownuid) this.showHolder(info);
		else this.showPlate("panel_free");
	}

	private showHolder(info: territoryInfo): void {
		const name = find(this.ui, "lb_holder", Text);
		name.text = info.ownname ?? "";
		name.color = UI_Tools.getColorWithQuality(info.ownquality ?? 0, true);
		// owntime arrives as text; an empty or unreadable one counts from 0.
		this.heldTime.countUp(Number(info.owntime) || 0);
		const isOwn = Territories.isOwn(info);
		this.flag.color = isOwn ? FLAG.OWN : FLAG.RIVAL;
		// The reward plate needs both: a rival's territory shows its holder even if iscanreward is
		// set.
		this.showPlate(isOwn && info.iscanreward ? "panel_reward" : "panel_holder");
	}

	private showPlate(shown: (typeof PLATES)[number]): void {
		for (const name of PLATES) find(this.ui, name, Panel).visible = name === shown;
	}

	/**
	 * An arrow field, because it is handed over as a bare callback and must keep its this. The
	 * reward window may call it after the map has gone, hence the alive check.
	 */
	readonly HideRewardIcon = (): void => {
		if (this.alive) this.showPlate("panel_holder");
	};

	private OnEarthClick(): void {
		const { info, place } = this;
		const host = SceneManager.getTopLayer();
		GuideManager.onBtnPressed(this);
		if (!info) return;
		// The own territory is tested first: it has an ownuid too, and would otherwise open the
		// window for robbing another player.
		if (Territories.isOwn(info)) host.showEarthFightRewardLayer(info, this.HideRewardIcon);
		else if (info.ownuid) host.showEarthFightQiangDuo(info, place);
		else host.showEarthFightZhanLing(info, place);
	}
}
