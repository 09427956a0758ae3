/*
 * Shows up to four things from a chest and claims it through `claimBox`. `open` stores the type
 * and id that the button later hands over, and the answer of `claimBox` decides whether the pop-up
 * closes at once or waits. While the layer is entered, its claim button is registered with the
 * guide under BOX_GET.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_fuben_baoxiangyulan_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemListByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { claimBox } from "./claim-box";

/** True: the chest can be claimed now; -1: it has been; false or 0: not yet. */
type ClaimState = boolean | 0 | -1;

/** What is in a reward chest, and the button that claims it. */
export class TopPreviewBox extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_fuben_baoxiangyulan_json));
	private readonly words = find(this.ui, "lb_fbbxyl_shuoming", Text);
	private readonly claim = find(this.ui, "btn_fbbxyl_lingqu", Button);
	/**
	 * `places` and `head` run in parallel: the same index gives a box and the cell inside it.
	 */
	private readonly places = [1, 2, 3, 4].map((place) => find(this.ui, `img_fbbxyl_jiangli${place}`, Panel));
	private readonly head = this.places.map((place) => ItemCell.inBox(place));
	private _boxType = -1;
	private _boxId = 0;

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		UI_Tools.onClick(find(this.ui, "btn_fbbxyl_guanbi", Button), () => this.close());
		UI_Tools.onClick(this.claim, () => this.queding());
		this.closeWhenCaughtUp();
	}

	protected override onEnter(): void {
		GuideManager.registerTarget(this.claim, GUIDE_BTN_NAME.BOX_GET);
		UI_Tools.popOut(this.ui);
	}
	protected override onExit(): void {
		GuideManager.unregisterTarget(GUIDE_BTN_NAME.BOX_GET);
	}

	/**
	 * A fifth thing and any after it are not shown, and boxes without a thing are hidden. The id
	 * may come as text, so "3" is stored as 3; an empty title gives way to STRID.JLBX.
	 */
	open(rewards: string, canReceive: ClaimState, type: number, id: RowId = 0, title = ""): void {
		this._boxType = type;
		this._boxId = int(id);
		this.words.text = title || STRID.JLBX;
		const items = getItemListByStr(rewards);
		this.places.forEach((place, i) => {
			const item = items[i];
			place.visible = item !== undefined;
			if (item) this.head[i]?.showItem(item).openDetailOnTap(item);
		});
		// The comparison with `true` is needed because -1 is truthy and would enable the button
		// for a chest already claimed.
		UI_Tools.setBtnEnabled(this.claim, canReceive === true);
	}

	private queding(): void {
		GuideManager.onBtnPressed(this.claim);
		// Once is enough, unless the claim fails while the pop-up is still there.
		this.claim.touchEnabled = false;
		// ARMYGROUP_SKY gets true, so the pop-up stays and a refusal unlocks the button through
		// this callback. JIFENTASK_BOX, for one, gets false and closes without waiting for the
		// reply.
		const stays = claimBox(this._boxType, this._boxId, () => {
			this.claim.touchEnabled = true;
		});
		if (!stays) this.close();
	}

	private close(): void {
		SceneManager.getTopLayer().removePreviewBoxInfo();
	}
}
