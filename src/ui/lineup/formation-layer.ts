import { LAYER_ID } from "#cfg/layer-id";
import { ui_tanchukuang_buzhen_json } from "#cfg/res.gen";
import { STRID } from "#cfg/texts";
import { curves, ease, find, hits, listen, moveTo, Panel, type Point, rgb, type Touch, type TouchPhase } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { formationByPlace, formationPlace, PLACES } from "#model/lineup/order";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_adjust_formation } from "#msg/lineup";
import { MSG_STATE_OK } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor, showHead } from "#ui/widgets/owned-cells";
import { Gains } from "#utils/gains";
import { LINEUP_CHANGED } from "./args";
import { type LineupCallback, type LineupChange, OnMsg } from "./replies";

const CLOSED = rgb(255, 96, 72);
const SPRING = 0.2;
const DEPTH = { place: 1, head: 2, held: 3 };

/** The six battle positions. A head that is dragged onto another open one goes there, and its hero comes here. */
export class FormationLayer extends PopUpWindow {
	private readonly field = find(this.ui, "panel_field", Panel);
	private readonly slots = PLACES.map((index) => find(this.ui, `img_tckbz_icon${index + 1}`, Panel));
	private readonly places = this.slots.map((slot) => this.cellOn(slot, DEPTH.place));
	private readonly heads = this.slots.map((slot) => this.cellOn(slot, DEPTH.head));
	/** As drawn: between a drop and the server's word it is ahead of the record. */
	private heroes: (RoleTank | null)[] = [];
	/** The one finger that drags; others move nothing meanwhile. */
	private dragger: Touch | null = null;

	constructor() {
		super(ui_tanchukuang_buzhen_json, ["btn_tckbz_guanbi"]);
		const tactics = this.onButton("btn_tckbz_qianghua", () => this.onFormationStrengthen());
		tactics.visible = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TACTICAL).isShow;
		UI_Tools.showRedDotAction(tactics, TankManager.isTacticalShowRedDot());
		this.heads.forEach((head, index) => {
			head.name = `head${index}`;
			head.onTouch((phase, _head, touch) => this.drag(index, phase, touch));
		});
		const embers = this.field.addChild(UI_Tools.createNewUIAnimation("huoyan"));
		embers.position = { x: this.field.width / 2, y: 480 };
		embers.play("huoyanlizi", { loop: true });
		listen(this, LINEUP_CHANGED, (change) => {
			this.reloadData();
			Gains.float([], (change as LineupChange).fight);
		});
		this.reloadData();
	}

	private cellOn(slot: Panel, depth: number): ItemCell {
		const cell = this.field.addChild(ItemCell.inBox(slot), depth);
		cell.position = slot.position;
		return cell;
	}

	// ---- draw

	private reloadData(heroes = formationByPlace()): void {
		this.heroes = heroes;
		for (const index of PLACES) {
			const hero = heroes[index];
			const { isOpen, openLevel } = formationPlace(index);
			const [place, head] = [this.places[index] as ItemCell, this.heads[index] as ItemCell];
			showHead(place, null);
			place.setOpenLevel(openLevel, !isOpen);
			showHead(head, hero);
			head.visible = Boolean(hero);
			head.stopActions();
			head.position = place.position;
			const name = this.write(`lb_tckbz_mingcheng${index + 1}`, hero?.getFullName() ?? (isOpen ? "" : STRID.WKF));
			name.color = hero ? heroColor(hero) : CLOSED;
			find(this.ui, `panel_name${index + 1}`, Panel).visible = name.text !== "";
		}
	}

	// ---- taps

	private drag(index: number, phase: TouchPhase, touch: Touch): void {
		if (phase === "began") this.dragger ??= touch;
		if (touch !== this.dragger) return;
		const head = this.heads[index] as ItemCell;
		const isHeld = phase === "began" || phase === "moved";
		if (!isHeld) this.dragger = null;
		const target = this.targetAt(touch.point, index);
		head.depth = isHeld ? DEPTH.held : DEPTH.head;
		head.stopActions();
		this.places.forEach((place, i) => place.setHighlight(isHeld && i === target));
		if (phase === "moved") head.position = this.field.toLocal(touch.point);
		if (isHeld) return;
		if (phase === "ended" && target !== -1) return this.move(index, target);
		const { x, y } = this.slots[index] as Panel;
		head.run(ease(curves.backOut, moveTo(SPRING, x, y)));
	}

	private targetAt(point: Point, from: number): number {
		return this.slots.findIndex((slot, i) => i !== from && formationPlace(i).isOpen && hits(slot, point));
	}

	private move(from: number, to: number): void {
		const [hero = null, other = null] = [this.heroes[from], this.heroes[to]];
		if (!hero) return;
		MSG_adjust_formation.send(hero.id, to, MSG_adjust_formation.FLAG.ADJUST, this.OnMsg, this.restore);
		this.reloadData(this.heroes.with(from, other).with(to, hero));
	}

	private onFormationStrengthen(): void {
		const { isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TACTICAL);
		if (!isOpen) return UI_Tools.showTips(desc);
		if (formationByPlace().includes(null)) return UI_Tools.showTips(STRID.LMWJQB);
		SceneManager.showLayer(LAYER_ID.FORMATIONSTRENGTHEN);
		if (SceneManager.getCurLayerId() === LAYER_ID.FORMATIONSTRENGTHEN) SceneManager.getTopLayer().removeAllLayers();
	}

	// ---- replies

	private readonly OnMsg: LineupCallback = (reply, stateCode, msgId) => {
		if (stateCode !== MSG_STATE_OK) this.restore();
		OnMsg(reply, stateCode, msgId);
	};
	private readonly restore = (): void => {
		if (this.alive) this.reloadData();
	};
}
