/*
 * Shows one VIP level's privileges and gifts at a time, above them the player's own progress.
 * Entering starts at the player's level; the arrows then move vip_rank, from which both the page
 * and the missing amount are worked out. VipProgress.show writes that amount for the player's next
 * level, so a page of another level has to overwrite it afterwards.
 */
import { ui_chongzhi_vip1_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, pt, rgb, ScrollView, size, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { expOf, fitIntoWindow, VipProgress } from "./vip-progress";

/**
 * Pages run from 0 to this level, and each of them needs a row in the VIP table, because the page
 * reads its row without a check.
 */
const HIGHEST = 12;
const GIFTS = [1, 2, 3, 4, 5];
const VIP_LEFT_BIANJU = 20;
const ORANGE = rgb(255, 107, 0);

/** What each VIP level grants, a page for each. */
export class VipLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chongzhi_vip1_json));
	private readonly progress = new VipProgress(this.ui);
	private readonly last = find(this.ui, "btn_last", Button);
	private readonly next = find(this.ui, "btn_next", Button);
	private readonly scroll = find(this.ui, "slv_desc", ScrollView);
	private readonly desc = this.scroll.addChild(UI_Tools.createLabel(25));
	private readonly libao = GIFTS.map((place) => {
		const icon = find(this.ui, "panel_items", Panel).addChild(new ItemCell());
		// Places count from 1, so the icons stand at x = 85, 195 and so on up to 525.
		icon.position = pt(110 * place - 25, 105);
		return icon;
	});
	/** The level whose page is shown. */
	private vip_rank = 0;

	constructor() {
		super();
		fitIntoWindow(this.ui);
		this.desc.color = ORANGE;
		// Anchored at its top left corner, the text grows downwards from the position that
		// initVipPrerogative gives it.
		this.desc.anchor = pt(0, 1);
		this.desc.setBox(this.scroll.width - 2 * VIP_LEFT_BIANJU);
		const host = SceneManager.getTopLayer();
		const close = find(this.ui, "btn_close", Button).onTap(() => host.removeVipLayer());
		close.zoom = 0;
		this.last.onTap(() => this.turn(-1, this.last, this.next));
		this.next.onTap(() => this.turn(1, this.next, this.last));
		find(this.ui, "btn_recharge", Button).onTap(() => {
			host.removeVipLayer();
			host.showVipRechargeLayer();
		});
		followRecord(this, () => {
			this.progress.show("vip");
			// On the page of the player's own level, show has already written the right amount.
			if (this.vip_rank !== DataManager.roleBaseInfo.vipLevel) this.changeVIPExp();
		});
	}

	protected override onEnter(): void {
		this.progress.show("vip");
		this.vip_rank = DataManager.roleBaseInfo.vipLevel;
		this.initVipPrerogative();
	}

	private initVipPrerogative(): void {
		const row = DataManager.getBaseVipLimitInfoById(this.vip_rank) as ConfigRow<"zeph_vip">;
		find(this.ui, "lb_page", Text).text = makeStr(STRID.HYFL, this.vip_rank);
		find(this.ui, "lb_gift", Text).text = makeStr(STRID.DDHYKZ, this.vip_rank);
		this.desc.text = row.desc.replaceAll("/n", "\n");
		// Measured after the text is set, since the label's height follows from it. A text of 300
		// in a view of 400 still hangs from 400, at the top, instead of sinking to the bottom.
		const height = Math.max(this.desc.height, this.scroll.height);
		this.desc.position = pt(VIP_LEFT_BIANJU, height);
		this.scroll.innerSize = size(this.scroll.width, height + 20);
		this.scroll.scrollTo({ vertical: 0 });
		const gifts = getItemListByStr(row.baoxiang);
		// Icons without a gift are hidden; gifts beyond the fifth are not shown.
		this.libao.forEach((icon, i) => {
			const gift = gifts[i];
			icon.visible = gift !== undefined;
			if (gift) icon.showItem(gift);
		});
	}

	// ---- taps

	/** At the end of the range an arrow goes dead, until the other one is pressed. */
	private turn(by: number, arrow: Button, other: Button): void {
		const rank = this.vip_rank + by;
		// The arrow goes dead on the press that would leave the range, not on reaching the last
		// page: at 12, one more press leaves the page as it is.
		if (rank < 0 || rank > HIGHEST) {
			arrow.touchEnabled = false;
			return;
		}
		other.touchEnabled = true;
		this.vip_rank = rank;
		this.initVipPrerogative();
		this.changeVIPExp();
	}

	/** What is missing to the page's level, or to the player's next one if the page is below that. */
	private changeVIPExp(): void {
		const { vipLevel, vipexp } = DataManager.roleBaseInfo;
		if (expOf(vipLevel) === 0) return this.progress.showMissing(0, vipLevel);
		// A level is reached with the total that leads out of the one before. A player at level 3
		// sees expOf(5) - vipexp on page 6, but expOf(3) - vipexp on page 2, where the target is
		// 4.
		const target = Math.max(this.vip_rank, vipLevel + 1);
		this.progress.showMissing(expOf(target - 1) - vipexp, target);
	}
}
