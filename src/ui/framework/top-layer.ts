/**
 * The one host of all pop-ups. It moves along into whichever scene runs, above everything in it.
 *
 * A feature declares its pop-ups in its `popups.ts`, each with the names of its show and remove. The host's type grows
 * by them, so that a wrong argument does not compile:
 *
 *     const mall = { buyPropsLayer: pair("showBuyPropsLayer", "removeBuyPropsLayer", BuyPropsLayer, { sample }) };
 *     definePairs(mall);
 *     declare module "#ui/framework/top-layer" {
 *         interface TopLayer extends PairsOf<typeof mall> {}
 *     }
 */

import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { call, delay, isValid, listen, type Node, sequence, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { serverNow } from "#model/session";
import { afterPaying } from "#msg/recharge";
import { MSG_resume } from "#msg/resume";
import { MSG_user_roleInfo } from "#msg/role";
import { MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { ChangeLabels } from "#utils/change-labels";
import { ConnectingLayer } from "./connecting-layer";
import { Refresh } from "./refresh";
import { fitted, stillFits } from "./window-shape";

type Layer = new (...args: never[]) => Node;
/** What gets the arguments of the show: an operation of the pop-up, its constructor, or nobody. */
type Entry = string;

type ArgsOf<L extends Layer, E extends Entry> = E extends "constructor"
	? ConstructorParameters<L>
	: E extends keyof InstanceType<L>
		? InstanceType<L>[E] extends (...args: infer Args) => unknown
			? Args
			: never
		: [];

interface PairOptions<Args extends readonly unknown[], E extends Entry> {
	entry?: E;
	/** Built once and kept with its state. */
	retained?: boolean;
	/** It is on the host before its entry runs; others are filled first. */
	entersFirst?: boolean;
	/** It takes the place of the page whose gains may still float, and they would stand over it. */
	endsGains?: boolean;
	depth?: number;
	/** What the all-screens run and `npm run shot` open it with, on the filled account. */
	sample: () => readonly [...Args];
	/** Further ones by name, for its other states: "BuyPropsLayer:soldOut". */
	samples?: Record<string, () => readonly [...Args]>;
}

interface PairSpec<Show extends string, Remove extends string, L extends Layer, Args extends readonly unknown[]> {
	show: Show;
	remove: Remove;
	layer: L;
	options: PairOptions<Args, Entry>;
}

/**
 * Without a name for the remove ("") the pop-up takes itself off. One that is shown while it is up is opened anew and
 * comes to the top.
 */
export const pair = <
	Show extends string,
	Remove extends string,
	L extends Layer,
	const E extends Entry = "open",
	Args extends readonly unknown[] = ArgsOf<L, E>,
>(
	show: Show,
	remove: Remove,
	layer: L,
	options: PairOptions<NoInfer<Args>, E>,
): PairSpec<Show, Remove, L, Args> => ({ show, remove, layer, options });

type AnyPair = PairSpec<string, string, Layer, readonly unknown[]>;

/** The host's operations and references for a record of pairs; each reference reads null once its pop-up is gone. */
export type PairsOf<Pairs> = {
	[K in keyof Pairs as Pairs[K] extends { show: infer Show extends string } ? Show : never]: (
		...args: Pairs[K] extends PairSpec<string, string, Layer, infer Args> ? Args : never
	) => void;
} & {
	[K in keyof Pairs as Pairs[K] extends { remove: infer Remove extends string }
		? Exclude<Remove, "">
		: never]: () => void;
} & {
	[K in keyof Pairs]: Pairs[K] extends { layer: infer L extends Layer } ? InstanceType<L> | null : never;
};

/** Seconds after a question for vigor and the boss's rest that came to nothing. */
const RESUME_AGAIN = 5;
/** Milliseconds of the device's clock between two ticks, after which the record has to tell the time anew. */
const LEAP = 60_000;

/** Every declared pair, for whoever opens them all. */
export const declaredPairs: ({ show: string; remove: string } & Pick<
	PairOptions<readonly unknown[], Entry>,
	"sample" | "samples"
>)[] = [];

export class TopLayer extends Widget {
	static readonly TAG = 100001;
	/** Tags of pop-ups that features put on the host themselves. */
	static readonly TAG_FORMATION_LAYER = 1001;
	static readonly TAG_REBEL_INFO_LAYER = 1002;
	static readonly TAG_USER_FORMATION = 1003;
	static readonly TAG_USE_ITEM_LAYER = 1004;
	static readonly TAG_RECOMMEND_LAYER = 1005;
	static readonly TYPE = { TYPE_CHANGE_WEAPON: 1 } as const;

	/** Above every pop-up. */
	private static readonly BUSY_DEPTH = 100;

	readonly connectingLayer = new ConnectingLayer();
	/** The floating chat button; the chat puts it here. It is no pop-up, and stays for the whole run. */
	suspendChatWindow: (Node & { touchSuspend: Node }) | null = null;
	/** The five raids in a row are being shown; their pop-up says so itself. */
	showingFightFiveLayer = false;
	/** The device's clock at the last tick of the one-second timer, in milliseconds. */
	private lastTick = 0;

	constructor() {
		super();
		this.tag = TopLayer.TAG;
		this.retained = true;
		listen(this, RECORD_CAUGHT_UP, this.askResume);
		for (const prepare of onHostBuilt) prepare(this);
	}

	// ---- the one-second timer

	/** The scene manager has put the host into a scene: its timer runs once the server has answered. */
	protected override onEnter(): void {
		this.askResume();
	}
	protected override onExit(): void {
		this.unschedule(this.updateTime);
		this.unschedule(this.askResume);
		this.stopActions();
		this.awaitsPayment = false;
	}
	private readonly askResume = (): void => Refresh.SendResume(ITEM_TYPE.JINGLI, this.OnMsg, this.askResumeLater);
	/** Before the first login there is nobody to ask for. */
	private readonly askResumeLater = (): void => {
		if (this.running && DataManager.uid) this.scheduleOnce(this.askResume, RESUME_AGAIN);
	};
	private readonly OnMsg: ReplyCallback<"1104"> = (_reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK) return this.askResumeLater();
		this.lastTick = Date.now();
		this.schedule(this.updateTime, 1);
	};

	/** Asks for the next point of vigor when it is due; else counts the pause after a boss fight down. */
	readonly updateTime = (): void => {
		this.catchUp();
		const { vigor, Vigor_resume } = DataManager.roleBaseInfo;
		const most = int(DataManager.getBaseResumedateInfoById(ITEM_TYPE.JINGLI)?.zuida);
		if (most > vigor && Vigor_resume <= serverNow()) {
			Refresh.SendResume(ITEM_TYPE.JINGLI);
			return;
		}
		const pause = MSG_resume.serverInfo;
		if (pause.battletype !== 0 && pause.battlecdtime <= 0) {
			Refresh.SendResume(ITEM_TYPE.JINGLI);
			return;
		}
		pause.battlecdtime = Math.max(pause.battlecdtime, 0) - 1000;
	};

	/**
	 * A page that nobody looks at has no frames: the pause went on all the same, and an answer may have lain there unread that
	 * tells the time of its arrival. Or the device's clock has been set. Either way every wait seems too long or too short.
	 */
	private catchUp(): void {
		const now = Date.now();
		const missed = now - this.lastTick - 1000;
		this.lastTick = now;
		if (missed > 1000) MSG_resume.serverInfo.battlecdtime -= missed;
		if (Math.abs(missed) > LEAP)
			Refresh.UpdateRoleBaseInfo(`${MSG_user_roleInfo.FLAG.ROLE}`, undefined, undefined, true);
	}

	/** The looks for it end with the scene. */
	awaitsPayment = false;

	/** A payment takes a while to arrive: looks for it after 1, 3 and 6 seconds. */
	checkRecharge(): void {
		const { ROLE, ITEM } = MSG_user_roleInfo.FLAG;
		const heard: ReplyCallback<"1101"> = (_reply, stateCode) => {
			if (stateCode === MSG_STATE_OK) VipChongZhiManager.updateAfterRecharge();
		};
		const look = call(() => NET.inManner(afterPaying, () => Refresh.UpdateRoleBaseInfo(`${ROLE},${ITEM}`, heard)));
		const end = call(() => {
			this.awaitsPayment = false;
		});
		this.awaitsPayment = true;
		this.run(sequence(delay(1), look, delay(2), look, delay(3), look, end));
	}

	// ---- pop-ups

	get popUps(): Node[] {
		return this.children.filter((layer) => layer !== this.suspendChatWindow);
	}

	/** Takes a pop-up off; without one on the host nothing happens. */
	removeLayer(layer: Node | null | undefined): void {
		if (isValid(layer) && layer.parent === this) layer.remove();
	}

	/** Runs a show, and tells whether a pop-up has come of it. */
	opens(show: () => void): boolean {
		const before = this.children.length;
		show();
		return this.children.length > before;
	}

	/** Shows a rise in level that waits, unless a guide holds it back. Its pop-up chooses the next guide when it closes. */
	showsRise(isAfterFight = false): boolean {
		return DataManager.roleBaseInfo.needShowLevelUp && this.opens(() => this.showLevelUpLayer(!isAfterFight));
	}

	removeAllLayers(): void {
		const guides: readonly (Node | null)[] = [this.gameGuideLayer, this.guideDialogueLayer, this.guideHighlightLayer];
		for (const layer of this.popUps) if (!guides.includes(layer)) this.removeLayer(layer);
	}

	/** While the report of the time away is up, it opens the level-up pop-up itself when it closes. */
	get isShowGameReport(): boolean {
		return isValid(this.gameReport) && this.gameReport.parent === this;
	}

	/** Not counted: one `removeConnecting` ends any number of these. */
	showConnecting(): void {
		if (!this.connectingLayer.parent) this.addChild(this.connectingLayer, TopLayer.BUSY_DEPTH);
	}
	removeConnecting(): void {
		this.removeLayer(this.connectingLayer);
	}
	/** There is no label that would show it. */
	updateMemory(): void {}
}

/** Pop-ups that live as long as the host are built with it. */
export const onHostBuilt: ((host: TopLayer) => void)[] = [];

/** Operations with rules of their own. */
export function extendHost(operations: object & ThisType<TopLayer>): void {
	Object.defineProperties(TopLayer.prototype, Object.getOwnPropertyDescriptors(operations));
}

export function definePairs(pairs: Record<string, AnyPair>): void {
	for (const [field, one] of Object.entries(pairs)) define(field, one);
}

function define(field: string, { show, remove, layer: PopUp, options }: AnyPair): void {
	const { entry = "open", retained = false, entersFirst = false, depth = 0, sample, samples } = options;
	const takeOff = remove || `remove ${field}`;
	declaredPairs.push({ show, remove: takeOff, sample, samples });
	const held = new WeakMap<TopLayer, Node>();
	const current = (host: TopLayer): Node | null => {
		const layer = held.get(host);
		return isValid(layer) ? layer : null;
	};
	extendHost({
		get [field]() {
			return current(this as unknown as TopLayer);
		},
		[show](this: TopLayer, ...args: never[]) {
			if (entry === "constructor") current(this)?.destroy();
			let layer = stillFits(held.get(this)) ? current(this) : null;
			if (options.endsGains) ChangeLabels.removeChangeLable();
			if (!layer) {
				layer = fitted(new PopUp(...(entry === "constructor" ? args : [])));
				layer.retained = retained;
				held.set(this, layer);
			}
			const open = (layer as unknown as Record<string, unknown>)[entry];
			if (entersFirst) this.addChild(layer, depth);
			if (entry !== "constructor" && typeof open === "function") open.apply(layer, args);
			if (!entersFirst) this.addChild(layer, depth);
		},
		[takeOff](this: TopLayer) {
			this.removeLayer(current(this));
		},
	});
}
