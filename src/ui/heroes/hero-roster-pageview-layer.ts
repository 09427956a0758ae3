/*
 * Shows the pages of the camp held in `rosterPageArgs` and sends the requests that those pages
 * hand up through `RosterPageOwner`. `updateInfo` is the one place that builds pages; entry, a
 * changed record, replies, refusals and failed sends all end there. The open page is kept in
 * `rosterPageArgs.curPage`, which is written at each turn, so a rebuild returns to the page the
 * player was on.
 */
import { STRID } from "#cfg/texts";
import { PageView } from "#kit";
import { DataManager } from "#model/data-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { lockListWith } from "#model/heroes/roster-texts";
import { MSG_heroRoster_active, MSG_heroRoster_lock, MSG_RESULT_HEROROSTER } from "#msg/heroes";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { rosterPageArgs } from "./args";
import { RosterFrame } from "./roster-frame";
import { type RosterPageOwner, UI_HeroRosterCell } from "./roster-page";

const TURNS_AFTER = 250;

/**
 * The texts for refused requests by result code, shared by locking and activating.
 */
const REFUSALS: Record<number, string> = {
	[MSG_RESULT_HEROROSTER.ERROR]: STRID.SJYC,
	[MSG_RESULT_HEROROSTER.GOLDNOTENOUGH]: STRID.YBIBZT,
	[MSG_RESULT_HEROROSTER.NOTFINISHED]: STRID.RWWWC,
	[MSG_RESULT_HEROROSTER.NOSUCHTASK]: STRID.RWBCZ,
	[MSG_RESULT_HEROROSTER.LACKLEVEL]: STRID.DJIBZT,
};

/** The collection's pages of one camp, side by side. After every answer and failure they are built anew. */
export class HeroRosterPageviewLayer extends RosterFrame implements RosterPageOwner {
	private readonly pages = this.area.addChild(new PageView());

	constructor() {
		super();
		this.show("panel_buttons", false);
		this.show("img_hmc1_yeshu", true);
		this.pages.name = "pages";
		this.pages.size = this.area.size;
		this.pages.threshold = TURNS_AFTER;
		this.pages.onTurn((index) => this.updatePageNum(index));
		followRecord(this, () => this.updateInfo());
	}

	protected override onEnter(): void {
		// Unless `isLastLayer` is set the visit begins at the first page; otherwise the page left
		// before still stands in `curPage`.
		if (!SceneManager.isLastLayer) rosterPageArgs.curPage = 0;
		this.updateInfo();
	}

	private readonly updateInfo = (): void => {
		// A reply can arrive after the screen has gone, and then there is nothing left to fill.
		if (!this.alive) return;
		// Both are copied before the pages are removed, so the target of `turnTo` holds even if a
		// turn is reported in between and `updatePageNum` overwrites `curPage`.
		const { camp, curPage } = rosterPageArgs;
		this.pages.removeChildren();
		for (const page of HeroRosterManager.getHeroRosterPageByCamp(camp))
			this.pages.addChild(new UI_HeroRosterCell(page, this.area.size, this));
		this.pages.turnTo(curPage, 0);
	};

	/**
	 * `index` counts from 0: index 0 of 4 pages reads "1/4" and shows only the second arrow. With
	 * no pages both comparisons fail, so both arrows vanish and the empty notice takes the place
	 * of the count.
	 */
	private updatePageNum(index: number): void {
		const count = this.pages.items.length;
		rosterPageArgs.curPage = index;
		this.write("lb_hmc1_yeshu", count > 0 ? `${index + 1}/${count}` : "");
		this.show("img_hmc1_jiantou1", index > 0);
		this.show("img_hmc1_jiantou2", index + 1 < count);
		this.show("panel_count", count > 0);
		this.show("panel_empty", count === 0);
	}

	// ---- requests

	lock(pageId: string, isLocked: boolean): void {
		// The tapped check box may already show the new state. The rebuild after a refusal sets it
		// back to what `isPageLocked` says.
		const heard = onReply<"2482">(
			(reply) => {
				MSG_heroRoster_lock.recv(reply);
				this.updateInfo();
			},
			REFUSALS,
			this.updateInfo,
		);
		MSG_heroRoster_lock.send(lockListWith(pageId, isLocked), heard, this.updateInfo);
	}

	/**
	 * The button that asked has switched itself off, so each outcome must lead to a rebuild, which
	 * gives the player a fresh one.
	 */
	activate(taskId: string): void {
		const heard = onReply<"2481">(
			(reply) => {
				MSG_heroRoster_active.recv(reply);
				// Noted before the refresh, so that `Gains.float` is given the earlier value once
				// the pages are up to date.
				const before = DataManager.roleBaseInfo.fight;
				afterRefresh([], () => {
					this.updateInfo();
					Gains.float([], before);
				});
			},
			REFUSALS,
			this.updateInfo,
		);
		MSG_heroRoster_active.send(taskId, heard, this.updateInfo);
	}
}
