/*
 * Draws the list of places a hero can be sent to and carries out what is tapped in its cells. The
 * screen is both the table's data source and the cells' PlaceActions, so taps come back here as
 * dispatch, speedUp or collect. Each reply is first read into its message and then announced with
 * tellDispatchesChanged, and the listener set in the constructor redraws the list and the free
 * count from the model.
 */
import { MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { ui_dianjiangtai_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import {
	clamp,
	find,
	layOut,
	listen,
	Panel,
	pt,
	type Size,
	TableView,
	type TableViewCell,
	type TableViewSource,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import {
	BTN_STATE,
	freeDispatches,
	getSpeedUpNeedMoney,
	type Place,
	returnOf,
	stateOf,
} from "#model/roll-call/dian-jiang-tai";
import { serverNow } from "#model/session";
import {
	MSG_Get_dianjiangtai_list,
	MSG_get_dianjiang_rewards,
	MSG_RESULT_DIANJIANG,
	MSG_speedUp_dianjiang,
} from "#msg/roll-call";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { DISPATCHES_CHANGED, tellDispatchesChanged } from "./news";
import { type PlaceActions, UI_DianJiangPanel } from "./place-cell";

/** The stand gives way to the list on short phones. */
const SCENE = { share: 0.36, least: 250, most: 440 };

/**
 * Refusal codes of a speed-up and the text for each, handed to onReply together with the handler.
 */
const SPEED_UP_REFUSALS = { [MSG_STATE_LOSE_INGOT]: STRID.YBAOBZ, [MSG_RESULT_DIANJIANG.NOT_OUT]: STRID.BNJSGY };

/** The roll-call stand: the hero of each passed city can be sent out for his own fragments. */
export class DianJiangTai extends PlaceScreen implements TableViewSource, PlaceActions {
	static readonly BTN_STATE = BTN_STATE;

	private readonly table = find(this.ui, "list", TableView);
	/**
	 * Cells get their places from this list and hand the same objects back, which lets dispatch()
	 * find them by identity.
	 */
	private readonly places = DataManager.getBaseDianJiangTaiInfoList();
	private readonly ask = keepAsking(this, () =>
		MSG_Get_dianjiangtai_list.send(
			onReply((reply) => {
				// The reply is read before the news goes out, because the listeners redraw at once
				// from what the model holds.
				MSG_Get_dianjiangtai_list.recv(reply);
				tellDispatchesChanged();
			}),
		),
	);

	constructor() {
		super({ layout: ui_dianjiangtai_json, title: STRID.DJTAI });
		const scene = find(this.ui, "panel_scene", Panel);
		// The scene takes 36% of the height within limits: 1000 gives 360, 600 would give 216 and
		// is raised to 250, 1300 would give 468 and is cut to 440. The new spec is followed by
		// layOut() before the stand is filled.
		scene.spec = { ...scene.spec, size: [null, clamp(this.ui.height * SCENE.share, SCENE.least, SCENE.most)] };
		layOut(this.ui);
		const stand = find(scene, "panel_stand", Panel);
		stand.addChild(UI_Tools.createNewUIAnimation("dianjiangtai")).play(0);
		stand.addChild(UI_Tools.getMainRoleAni()).scale = 0.5;
		this.table.dataSource = this;
		listen(this, DISPATCHES_CHANGED, () => this.reloadTableView());
		this.ask.whenCaughtUp();
	}

	protected override onEnter(): void {
		super.onEnter();
		this.table.reloadData();
		this.showReturned();
		this.setLabelString();
	}

	/** Whoever is back is in sight, however far down his city lies: the red dot has led here for him. */
	private showReturned(): void {
		const { table, places } = this;
		const index = places.findIndex((place) => stateOf(place) === BTN_STATE.CANGET);
		// Index 0 needs no scrolling and -1 means that nobody is back, so both leave the offset
		// alone. Index 3 moves it by 3 × 222 = 666 from the far offset, and within() is applied to
		// the sum.
		if (index > 0) table.offset = table.within(pt(0, table.farOffset.y + UI_DianJiangPanel.SIZE.height * index));
	}

	private reloadTableView(): void {
		this.table.refresh();
		this.setLabelString();
	}

	private setLabelString(): void {
		this.write("lb_free", freeDispatches());
	}

	// ---- the list

	numberOfCellsInTableView(): number {
		return this.places.length;
	}
	tableCellSizeForIndex(): Size {
		return UI_DianJiangPanel.SIZE;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		// A cell taken from the queue may have shown another place, so initData() has to set
		// everything that differs between places.
		const cell = (table.dequeueCell() as UI_DianJiangPanel | null) ?? new UI_DianJiangPanel(this);
		cell.initData(this.places[index] as Place, index === 0);
		return cell;
	}

	// ---- taps

	dispatch(place: Place): void {
		// The window counts places from 1 and subtracts it again in its open().
		SceneManager.getTopLayer().showTopChooseDianJiangTai(this.places.indexOf(place) + 1);
	}

	/**
	 * The price is worked out from the seconds the cell was showing and stays fixed while the
	 * question stands. On confirmation it is worked out again: if it has risen, the player is
	 * asked anew with the new price, otherwise the request goes out.
	 */
	speedUp(place: Place, seconds: number): void {
		const host = SceneManager.getTopLayer();
		const price = getSpeedUpNeedMoney(place, seconds);
		const confirmed = (): void => {
			// This has to come before the possible second question, which uses the same hint layer
			// and would otherwise be removed in place of the first.
			host.removeSystemHintLayer();
			// Another phone may have sent him out anew while the question stood.
			const left = Math.trunc(((returnOf(place.cityid) ?? 0) - serverNow()) / 1000);
			if (getSpeedUpNeedMoney(place, left) > price) return this.speedUp(place, left);
			MSG_speedUp_dianjiang.send(place.cityid, onSpedUp);
		};
		host.showSystemHintLayer(confirmed, null, makeStr(STRID.SFHFZS, price));
	}

	collect(place: Place): void {
		MSG_get_dianjiang_rewards.send(place.cityid, onCollected);
	}
}

// ---- replies

const onSpedUp = onReply<"4603">((reply) => {
	MSG_speedUp_dianjiang.recv(reply);
	UmengTools.sendMessageTimes("F_function", "type", "13_加速点将次数");
	UI_Tools.showTips(STRID.JSCG);
	tellDispatchesChanged();
}, SPEED_UP_REFUSALS);

/**
 * The order matters: recv() comes before the reward window, whose open() reads
 * serverInfo.rewardList.
 */
const onCollected = onReply<"4605">((reply) => {
	MSG_get_dianjiang_rewards.recv(reply);
	tellDispatchesChanged();
	SceneManager.getTopLayer().showDianJiangReward();
	afterRefresh(MSG_get_dianjiang_rewards.serverInfo.rewardTypeList);
});
