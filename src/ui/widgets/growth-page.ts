/**
 * What the lineup's pages share: the hero panel, the way from a request to the page drawn anew, and the gains.
 *
 * A page's layout is a live column with a growing panel "panel_hero". The hero panel fills it; what the layout has in
 * that panel lies over the hero.
 */

import type { Replies } from "#cfg/messages.gen";
import { type Button, find, isShown, layOut, Panel, type Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankManager } from "#model/tank/tank-manager";
import type { MsgId, ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type LineupHost, type LineupPage, lineupArgs } from "#ui/lineup/args";
import { type AttributeLabels, type GainLine, Gains, MAIN_ATTRIBUTES, type MainAttribute } from "#utils/gains";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { HeroPanel, type HeroPanelLook } from "./hero-panel";

/** How a hero and his player stood before a change. */
export interface Standing {
	totals: AttributeMap;
	tankfight: number;
	fight: number;
}

const standingOf = (hero: RoleTank): Standing => ({
	totals: hero.getAllAtrr(),
	tankfight: hero.tankfight,
	fight: DataManager.roleBaseInfo.fight,
});

/** What a page does with the answers to one of its messages. */
interface Growth<Id extends MsgId> {
	/** Tips by result code; any other refusal is told in the server's words. */
	refusals: Readonly<Record<number, string>>;
	/** The parts of the record that a success changes. */
	flags: readonly number[];
	/** Hears of a success before the record is read anew. */
	accepted?(reply: Partial<Replies[Id]>): void;
	/** The record is fresh and the page drawn anew. Left out when the player has turned elsewhere meanwhile. */
	grown?(before: Standing, hero: RoleTank): void;
	/** In place of drawing the page at once: it calls `then` when its show is over. */
	celebrate?(then: () => void, hero: RoleTank): void;
}

export abstract class GrowthPage extends Widget implements LineupPage {
	protected readonly ui: Widget;
	protected readonly heroPanel: HeroPanel;
	private readonly frees: (() => void)[] = [];
	private readonly counting = new Set<Text>();
	private isCelebrating = false;

	constructor(layout: string, look?: HeroPanelLook) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.heroPanel = find(this.ui, "panel_hero", Panel).addChild(new HeroPanel(() => this.host, look), -1);
	}

	get host(): LineupHost {
		return this.parent?.parent as LineupHost;
	}
	/** The hero shown, as the record has him now. */
	get tankInfo(): RoleTank | null {
		return TankManager.getTankInfo(lineupArgs.tankID);
	}

	/** A show is on that ends with a drawing of its own, or labels count up. */
	get isBusy(): boolean {
		return this.isCelebrating || Gains.areCounting(this.counting);
	}

	// ---- drawing

	/** Everything but the hero panel. */
	protected abstract draw(hero: RoleTank): void;

	open(): void {
		this.unlock();
		this.UpdateInfo();
		this.heroPanel.startIdling();
	}

	UpdateInfo(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		this.heroPanel.show(hero);
		this.draw(hero);
		this.host.updateFight();
		// At once: gains and guides ask where the widgets stand.
		this.ui.size = this.size;
		layOut(this.ui);
	}

	/** Gives a text of the layout its words. */
	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}

	// ---- requests

	/** These take no taps until the answer or the failure, two seconds at most. */
	protected lock(...buttons: Button[]): void {
		this.frees.push(...buttons.map(UI_Tools.holdButton));
	}
	private unlock(): void {
		for (const free of this.frees.splice(0)) free();
	}

	/** The callback for a message about the hero shown. */
	protected hear<Id extends MsgId>(growth: Growth<Id>): ReplyCallback<Id> {
		const { tankID } = lineupArgs;
		const accepted = (reply: Partial<Replies[Id]>): void => {
			this.unlock();
			const hero = TankManager.getTankInfo(tankID);
			const before = hero && standingOf(hero);
			growth.accepted?.(reply);
			afterRefresh(growth.flags.join(","), () => this.refreshed(growth, tankID, before));
		};
		return onReply(accepted, growth.refusals, this.errorCallback);
	}

	/** A request came to nothing. */
	protected readonly errorCallback = (): void => {
		this.unlock();
		if (!isShown(this)) return;
		this.stopLabelAnimation();
		this.UpdateInfo();
	};

	private refreshed<Id extends MsgId>(growth: Growth<Id>, tankID: string, before: Standing | null): void {
		if (!this.running) return;
		const hero = this.tankInfo;
		if (!before || hero?.id !== tankID || !isShown(this)) return this.host.redraw();
		const arrive = (): void => {
			this.isCelebrating = false;
			this.stopCounting();
			this.host.redraw();
			growth.grown?.(before, hero);
		};
		this.isCelebrating = true;
		if (growth.celebrate) growth.celebrate(arrive, hero);
		else arrive();
	}

	// ---- gains

	/** Floats the headlines and what the attributes gained; their labels and the hero's fight value count up. */
	protected showGains(
		before: Standing,
		headlines: readonly GainLine[],
		labels?: AttributeLabels,
		ids: readonly MainAttribute[] = MAIN_ATTRIBUTES,
	): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const totals = hero.getAllAtrr();
		Gains.float([...headlines, ...Gains.attributeLines(before.totals, totals, labels, ids)], before.fight);
		if (labels) for (const id of ids) this.count(labels[id], before.totals[id] ?? 0, totals[id] ?? 0);
		this.count(this.host.lb_zrs2zr_zhanli, before.tankfight, hero.tankfight);
	}

	protected count(label: Text, from: number, to: number, template?: string): void {
		if (from === to) return;
		this.counting.add(label);
		Gains.count(label, from, to, { template });
	}
	private stopCounting(): void {
		if (this.counting.size > 0) Gains.stop(this.counting);
		this.counting.clear();
	}

	stopLabelAnimation(): void {
		this.isCelebrating = false;
		this.stopCounting();
	}

	protected override onExit(): void {
		this.stopLabelAnimation();
	}
}
