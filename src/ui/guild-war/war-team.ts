/*
 * Draws the six places of the war team and lets the player rearrange them by dragging. `draw`
 * keeps the slots it is given, fills the seats and writes the team's heroes into the shared war
 * record. A touch picks up a head, moves it and ends either in a call of `swap` with two sites or
 * in a fresh drawing that puts the head back. After a swap the owner has to call `draw` with the
 * new slots, since nothing is exchanged here.
 */
import type { WarSlot } from "#cfg/messages.gen";
import { find, hits, type Node, type Point, pt, Text, type Touch, type TouchPhase, Widget } from "#kit";
import { SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { warRecord } from "#model/guild-war/record";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showHero, showMember } from "./faces";

/**
 * A site with the widgets that belong to it. `box` stays in place and takes the hits; `head` is
 * what moves.
 */
interface Seat {
	site: number;
	box: Widget;
	head: ItemCell;
	name: Text;
}

/** The six slots of the player's war team. A head that is dragged onto another slot asks for a swap. */
export class WarTeam {
	private readonly seats: Seat[];
	/**
	 * The slots last drawn, so that `draw()` without an argument can undo a drag.
	 */
	private slots: readonly WarSlot[] = [];
	private dragged: Seat | undefined;

	constructor(
		ui: Node,
		private readonly swap: (site: number, other: number) => void,
	) {
		this.seats = SITES.map((site) => {
			const box = find(ui, `img_jtjtzbz1_juese${site}`, Widget);
			return { site, box, head: ItemCell.inBox(box, true), name: find(ui, `lb_jtjtzbz1_mingcheng${site}`, Text) };
		});
		find(ui, "pl_jtjtzbz1_zhenxing", Widget).onTouch((phase, _panel, touch) => this.follow(phase, touch));
		// Runs with no slots yet, so the seats start empty and the record's list is cleared.
		this.draw();
	}

	draw(slots = this.slots): void {
		this.slots = slots;
		// Sites count from 1, the slots from 0: site 3 shows `slots[2]`. A slot that is missing is
		// drawn as empty.
		for (const seat of this.seats) this.drawSeat(seat, slots[seat.site - 1] ?? {});
		// Empty slots and the player's own figure are left out. `isMyTank` is false for a hero who
		// belongs to somebody else.
		warRecord().formationTankInfoList = slots.flatMap(({ tankOwnerUUid, tankUUid: id = "", tankId = 0 }) =>
			tankOwnerUUid && id !== DataManager.roleBaseInfo.tankSeqid
				? { id, tankId, isMyTank: tankOwnerUUid === DataManager.uid }
				: [],
		);
	}

	private drawSeat({ box, head, name }: Seat, { tankOwnerUUid, tankUUid, tankId = 0 }: WarSlot): void {
		const { tankSeqid, rolename, sex, quality, roleUniformId } = DataManager.roleBaseInfo;
		const { mainTank, ownTankList, rentTankList } = warRecord().rentList;
		// Depth and position are what a drag changes, so each drawing resets them.
		box.depth = 0;
		head.position = pt(box.width / 2, box.height / 2);
		head.visible = name.visible = Boolean(tankOwnerUUid);
		if (!tankOwnerUUid) return;
		// This slot is the player himself. The war's own data on his look and quality go first,
		// and his role data fill the gaps.
		if (tankUUid === tankSeqid) {
			const { fashionEquipId = roleUniformId, playerQuality = quality } = mainTank ?? {};
			return showMember(head, name, { name: rolename, sex, fashionEquipId, quality: playerQuality });
		}
		// The slot does not tell the breakthrough, so it is looked up in the owner's list. If the
		// hero is not found there, `showHero` uses 0.
		const list = tankOwnerUUid === DataManager.uid ? ownTankList : rentTankList;
		const [words, shown] = showHero(
			head,
			tankId,
			list?.find(({ tankSeqId }) => tankSeqId === tankUUid)?.tankBreak,
			true,
		);
		name.keepsToOneLine = true;
		name.text = words;
		name.color = UI_Tools.getColorWithQuality(shown);
	}

	/**
	 * Tests the fixed boxes, so where a dragged head hangs makes no difference.
	 */
	private seatAt(point: Point): Seat | undefined {
		return this.seats.find(({ box }) => hits(box, point));
	}

	/**
	 * A touch that begins outside the seats leaves `dragged` undefined, and its later phases are
	 * ignored.
	 */
	private follow(phase: TouchPhase, { point }: Touch): void {
		if (phase === "began") this.dragged = this.seatAt(point);
		const { dragged } = this;
		if (!dragged) return;
		// Lifts the box above its neighbours, or the head would slide beneath them.
		dragged.box.depth = 1;
		if (phase === "moved") dragged.head.position = dragged.box.toLocal(point);
		if (phase === "began" || phase === "moved") return;
		// Cleared before the swap or the drawing, so the drag is over whatever these do.
		this.dragged = undefined;
		// Only a regular end can find a target; a cancelled touch gives false and the head goes
		// back.
		const target = phase === "ended" && this.seatAt(point);
		if (target && target !== dragged) this.swap(dragged.site, target.site);
		else this.draw();
	}
}
