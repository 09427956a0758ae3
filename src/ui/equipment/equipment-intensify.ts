/*
 * Runs the growth screen for one piece of equipment. A tab asks expect for the two callbacks of
 * its request; expect notes how the piece stands and locks the screen. A good reply refreshes the
 * record, after which grown compares the level with the former one, floats the gains and leaves
 * the unlocking to a timer. A failure draws and unlocks at once. The piece is found by its id at
 * each draw and noted in the shared args, from which the screen also takes the piece and tab to
 * open on.
 */
import type { Replies } from "#cfg/messages.gen";
import { ui_shangfenlie_qianghua_json } from "#cfg/res";
import { find, layOut, Panel, Picture, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { EquipManager, type Growth } from "#model/equipment/equip-manager";
import { goldTabGate } from "#model/equipment/gates";
import { hasGold } from "#model/equipment/gilding";
import { isStarOpen } from "#model/equipment/stars";
import { RoleEquip } from "#model/record/role-equip";
import { type ErrorCallback, MSG_STATE_OK, type MsgId, type ReplyCallback } from "#net/net";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { GAIN_COLOR, Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { Anvil } from "./anvil";
import { equipmentIntensifyArgs as args, FLAG, SKILL_LINE } from "./args";
import { GoldTab } from "./gold-tab";
import { countGains, type Standing, standingOf } from "./growth-gains";
import type { GrowthMessage } from "./growth-messages";
import { GROWTH_NAMES } from "./growth-names";
import type { Forge, GrowthTab } from "./growth-tab";
import { HeroBar } from "./hero-bar";
import { RefineTab } from "./refine-tab";
import { StarTab } from "./star-tab";
import { StrengthenTab } from "./strengthen-tab";

/** Seconds that the gains take to arrive; until then the piece stays, and takes no further request. */
const SHOW_TIME = 2.5;

/** One piece grows: the smithy, a tab for each way of growing, and the way from a request to its gains. */
export class EquipmentIntensify extends FullScreen implements Forge {
	/**
	 * Holds an empty piece until updateUI sets the first real one; from then on each draw replaces
	 * it with what the record holds.
	 */
	piece = new RoleEquip();

	private readonly stage = find(this.ui, "panel_stage", Panel);
	private readonly anvil = this.stage.addChild(new Anvil(), -1);
	private readonly skills = this.button("btn_sflqh_jineng");
	private readonly heroBar = new HeroBar(find(this.ui, "pl_sflqh_zhuangbei", Panel), (piece) => this.updateUI(piece));
	private readonly pages: Record<Growth, GrowthTab> = {
		[FLAG.INTENSIFY]: new StrengthenTab(this),
		[FLAG.REFINE]: new RefineTab(this),
		[FLAG.STAR]: new StarTab(this),
		[FLAG.GOLD]: new GoldTab(this),
	};
	private readonly tabs = new TabFrame<GrowthTab>(
		GROWTH_NAMES.map(([id, name]) => ({
			id,
			button: this.button(`btn_sflqh_${name}`),
			page: () => this.pages[id],
			// Only the gold tab can refuse a tap here, and allowsGold then also shows the reason.
			allows: () => id !== FLAG.GOLD || this.allowsGold(),
		})),
	);
	/** The tab whose gains are on their way. */
	private showing: GrowthTab | null = null;
	/**
	 * While the numbers of a tab are counting up, the screen reports itself busy, since a draw
	 * would write over them.
	 */
	private readonly redraw = followRecord(this, () => this.draw(), {
		isBusy: () => this.showing?.preview.isCounting === true,
	});

	constructor() {
		super(ui_shangfenlie_qianghua_json);
		find(this.ui, "panel_page", Panel).addChild(this.tabs);
		for (const [id] of GROWTH_NAMES) this.tabs.page(id);
		// Set only now, so tabChanged cannot run while the pages are being fetched and the piece
		// is still the empty one.
		this.tabs.onChange = (id) => this.tabChanged(id as Growth);
		UI_Tools.onClick(this.skills, () => this.godSkill());
		for (const back of [this.button("btn_sflqh_fanhui"), this.anvil.picture])
			UI_Tools.onClick(back, () => SceneManager.showLastLayer());
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.EQUIP);
	}

	protected override onEnter(): void {
		// Found anew by id, since the object in args may date from before a refresh. A piece that
		// is no longer there ends the visit.
		const piece = EquipManager.getEquipInfoById(args.info?.id ?? "");
		if (piece) this.updateUI(piece);
		else this.turnBack();
	}

	// ---- drawing

	/** Another piece. The tab stays, unless it is closed to this one. */
	private updateUI(piece: RoleEquip): void {
		// Has to come before tabs.show, because allowsGold and tabChanged both judge by
		// this.piece.
		this.piece = piece;
		// Strengthening and refining are never closed. With args on the gold tab and a piece for
		// which goldTabGate returns a gate, the strengthening tab is shown instead.
		const isClosed = args.type === FLAG.STAR ? !isStarOpen(piece) : args.type === FLAG.GOLD && goldTabGate(piece);
		this.tabs.show(isClosed ? FLAG.INTENSIFY : args.type);
		this.redraw();
		layOut(this.ui);
		// Comes after layOut, which can change the size of the stage that the anvil is fitted to.
		this.anvil.fit(this.stage.size);
	}

	private draw(): void {
		const piece = EquipManager.getEquipInfoById(this.piece.id);
		if (!piece) return this.turnBack();
		// The note in args is what the equipment list reads when the player returns, to find the
		// piece he was at.
		this.piece = args.info = piece;
		this.tabs.setLocked(FLAG.STAR, !isStarOpen(piece));
		find(this.ui, "img_sflqh_suo", Picture).visible = !isStarOpen(piece);
		this.button("btn_sflqh_lianjin").visible = hasGold(piece);
		const name = find(this.ui, "lb_tanke_mingcheng", Text);
		name.text = piece.getBaseInfo()?.EquipName ?? "";
		name.color = UI_Tools.getColorWithQuality(piece.getQuality());
		this.heroBar.show(piece);
		this.anvil.show(piece);
		// Draws the hidden pages too, so turning to another tab needs no draw of its own.
		for (const page of Object.values(this.pages)) page.draw(piece);
	}

	// ---- taps

	private allowsGold(): boolean {
		const gate = goldTabGate(this.piece);
		if (gate) UI_Tools.showTips(gate.tip);
		return !gate;
	}

	private tabChanged(id: Growth): void {
		args.type = id;
		// The skills button shows for pieces with gold, and there only in the refining and gold
		// tabs, the two for which godSkill has a skill line.
		this.skills.visible = hasGold(this.piece) && (id === FLAG.REFINE || id === FLAG.GOLD);
		this.stopAllAnimate();
	}

	private godSkill(): void {
		const { equipId, equipRefiningLevel, equipLianJinLevel } = this.piece;
		const host = SceneManager.getTopLayer();
		if (args.type === FLAG.GOLD) host.showGodClothingSkill(SKILL_LINE.EQUIP_GOLD, equipId, equipLianJinLevel);
		else host.showGodClothingSkill(SKILL_LINE.EQUIP_REFINE, equipId, equipRefiningLevel);
	}

	// ---- requests

	expect<Id extends MsgId>(tab: GrowthTab, message: GrowthMessage<Id>): [ReplyCallback<Id>, ErrorCallback] {
		// Taken before the request goes out, because grown needs the former level and strength
		// once the record has moved on.
		const before = standingOf(this.piece);
		const failed = (): void => {
			if (!this.alive) return;
			this.redraw();
			this.unlock();
		};
		const answered = onReply<Id>(
			(reply) => {
				message.recv?.(reply);
				// The fighting strength belongs to the hero who wears the piece. It is written
				// only if there is a wearer and the reply carries the field.
				const wearer = DataManager.roleBaseInfo.heroList.get(before.piece.tankSeqId);
				if (wearer && "tankfight" in reply) wearer.tankfight = Number(reply.tankfight);
				// The gains are read from the refreshed record, so grown has to wait for it. A bad
				// code or a closed screen leads to failed, which does nothing once the screen is
				// gone.
				SceneManager.UpdateRoleBaseInfo(
					message.flags.join(","),
					(_record, code) => (code === MSG_STATE_OK && this.alive ? this.grown(tab, message, before, reply) : failed()),
					failed,
				);
			},
			message.refusals,
			failed,
		);
		// From here until unlock the player can neither turn to another piece nor use this tab, so
		// the piece in before stays the one on show.
		this.heroBar.setHeadListEnable(false);
		tab.setEnabled(false);
		return [answered, failed];
	}

	private grown<Id extends MsgId>(
		tab: GrowthTab,
		message: GrowthMessage<Id>,
		before: Standing,
		reply: Partial<Replies[Id]>,
	): void {
		// Comes first, as it makes this.piece the refreshed one; the comparison of levels below
		// relies on that.
		this.redraw();
		if (!message.isSilent) AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
		const formerLevel = before.piece[message.level];
		// A request may add progress without reaching the next level. If the level was 3 and still
		// is, only the gathered text floats, if the message has one, and the screen is free at
		// once. From 3 to 4 the full show follows.
		if (this.piece[message.level] === formerLevel) {
			if (message.gathered) Gains.float([{ text: message.gathered, color: GAIN_COLOR }], before.fight, this.anvil.foot);
			return this.unlock();
		}
		this.showing = tab;
		this.anvil.strike();
		const lines = countGains(tab, before, this.piece, message.headlines(this.piece, formerLevel, reply));
		Gains.float(lines, before.fight, this.anvil.foot);
		this.scheduleOnce(this.unlock, SHOW_TIME);
	}

	/**
	 * Kept as an arrow function in a field, so that scheduling and unscheduling name the very same
	 * function and this stays bound.
	 */
	private readonly unlock = (): void => {
		// Drops a timer still waiting from the last show. Left alone after an early unlock, it
		// would go off during the next request and free the screen too soon.
		this.unschedule(this.unlock);
		this.heroBar.setHeadListEnable(true);
		for (const page of Object.values(this.pages)) page.setEnabled(true);
	};

	/** The player has turned elsewhere: what floats and counts ends, and the labels say what they were to come to. */
	private stopAllAnimate(): void {
		// showing outlasts the timed unlock and is cleared only below, so the first turn to
		// another tab after a show still passes here.
		if (!this.showing) return;
		Gains.stop(this.showing.preview.labels.flat());
		// Follows the stop, so that a count still running cannot write over the final values.
		this.showing.preview.show(this.showing.linesOf(this.piece));
		this.showing = null;
		this.anvil.stop();
		this.unlock();
	}
}
