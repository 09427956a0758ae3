/*
 * Plays the rounds of the guild war one after another. `ask` fetches a round, `open` sets up both
 * sides, `playWaves` works through the duels, and `showWinInfo` tells the outcome and then asks
 * for the next round or leaves for the hall. The steps are chained by timers through `after`, so
 * their lengths must fit the animations. The hosts in `sides` are shared by duels, walls and life
 * bars, and `isPlaying` keeps a repeated request from restarting a round under way.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { response6940 } from "#cfg/messages.gen";
import { ui_juntuan_juntuanzhan_zhandou4_json } from "#cfg/res";
import { Bar, call, delay, find, hide, pt, sequence, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ROUND_RESULT, WAR_ROUNDS } from "#model/guild-war/kinds";
import { type Duel, Host, resultFor, wavesOf } from "#model/guild-war/round";
import { MSG_Get_ArmyGroup_Fight_Battle_Info } from "#msg/guild-war";
import { MSG_STATE_OK } from "#net/net";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showEmblem } from "#ui/widgets/guild-emblem";
import { keepAsking } from "#utils/keep-asking";
import { HOLD, moveDownTime, moveUpTime, Wall } from "./wall";

/**
 * Any field of the reply may be missing, so `open` has to cope with an empty object.
 */
type Round = Partial<response6940>;

/** Seconds. */
const TIME = { meeting: 1.5, firstWalk: 1.7, step: 0.6, afterWave: 1, afterResult: 2.3, bye: 1, afterBye: 1.6 };
/**
 * The length of one lunge: up, hold and down. Waits for duels are multiples of it, so a change to
 * the timing in `Wall` must reach this sum, or life bars and later waves fall out of step.
 */
const EXCHANGE = moveUpTime + HOLD + moveDownTime;
/** A hit's figure is its share times one of these. */
const FACTORS = [1, 1, 1, 1.1, 1.1, 1.1, 1.2, 1.2, 1.2, 1.3];

const toHall = (): void => SceneManager.showLayer(LAYER_ID.ARMYGROUP);

/** Plays the day's three rounds back, always from the first, and ends in the hall. Guild A stands above, guild B below. */
export class ArmyGroupFightBattle extends FullScreen {
	private readonly meeting = find(this.ui, "panel_meeting", Widget);
	private readonly vs = find(this.ui, "img_jtjtzzd3_zuobiao", Widget).addChild(UI_Tools.createNewUIAnimation("vs"));
	/** `n` is what the names of its widgets end in. */
	private readonly sides = [
		{ n: 1, wall: new Wall(1), host: new Host() },
		{ n: 2, wall: new Wall(-1), host: new Host() },
	];
	private round = 1;
	private isPlaying = false;

	constructor() {
		super(ui_juntuan_juntuanzhan_zhandou4_json);
		const field = find(this.ui, "pl_jtjtzzd4_icon", Widget);
		this.hideChatButton();
		for (const { n, wall } of this.sides) {
			field.addChild(wall).position = pt(field.width / 2, field.height / 2);
			// Both sides stay hidden until `open` knows who takes part.
			wall.visible = find(this.ui, `panel_guild${n}`, Widget).visible = false;
		}
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		// The window for picking the war team may still be open when the countdown brings the
		// player here.
		SceneManager.getTopLayer().removeArmyGroupFightRentTankLayer();
		this.ask();
	}

	protected override onExit(): void {
		SceneManager.getTopLayer().removeArmyGroupFightResult();
	}

	/** A record that catches up does not begin a round anew. */
	private readonly ask = keepAsking(
		this,
		() => {
			if (this.isPlaying) return;
			// Any state but OK ends the playback and leads to the hall, rather than leaving an
			// empty field.
			MSG_Get_ArmyGroup_Fight_Battle_Info.send(this.round, (reply, stateCode) =>
				stateCode === MSG_STATE_OK ? this.open(reply ?? {}) : toHall(),
			);
		},
		{ gaveUp: toHall },
	);

	private after(seconds: number, act: () => void): void {
		// The wait is an action run on this screen, like the one that hides the meeting panel.
		this.run(sequence(delay(seconds), call(act)));
	}

	// ---- a round

	private open(round: Round): void {
		const isBye = round.newsPaperResult === ROUND_RESULT.BYE;
		const guilds = [
			{ name: round.guildNameA, emblem: round.guildImageA, host: new Host(round.reportMemberAList) },
			{ name: round.guildNameB, emblem: round.guildImageB, host: new Host(round.reportMemberBList) },
		] as const;
		this.isPlaying = true;
		for (const side of this.sides) {
			const { n, wall } = side;
			const { name = "", emblem, host } = guilds[n === 1 ? 0 : 1];
			// The very same host objects go to `wavesOf` below. `playOneBattle` finds a fighter's
			// side by comparing them, so a copy here would leave it without a wall.
			side.host = host;
			// In a bye a guild without members is hidden altogether; in a fought round both sides
			// are shown.
			wall.visible = find(this.ui, `panel_guild${n}`, Widget).visible = !isBye || host.members.length > 0;
			for (const label of [`lb_jtjtzzd${n}_mingcheng`, `lb_jtjtzzd3_mingcheng${n}`]) {
				find(this.ui, label, Text).keepsToOneLine = true;
				this.write(label, name);
			}
			for (const picture of [`img_jtjtzzd${n}_icon`, `img_jtjtzzd3_icon${n}`]) showEmblem(this.ui, picture, emblem);
		}
		this.drawWalls();
		this.changeBlood();
		// A bye has no duels to play, so it goes straight to the outcome after a short wait.
		if (isBye) return this.after(TIME.bye, () => this.showWinInfo(round, TIME.afterBye));
		this.showMeeting();
		const waves = wavesOf(round, guilds[0].host, guilds[1].host);
		// The walk starts at 1.7 seconds, just after the meeting panel is hidden at 1.5.
		this.after(TIME.firstWalk, () => this.playWaves(waves, () => this.showWinInfo(round, TIME.afterResult)));
	}

	private showMeeting(): void {
		this.meeting.visible = true;
		UI_Tools.flyInLeft(find(this.ui, "pl_jtjtzzd3_1", Widget));
		UI_Tools.flyInRight(find(this.ui, "pl_jtjtzzd3_2", Widget));
		this.vs.play(0);
		this.meeting.run(sequence(delay(TIME.meeting), hide()));
	}

	private showWinInfo(round: Round, pause: number): void {
		const host = SceneManager.getTopLayer();
		// The result overlay reads its verdict from `battleInfo` when it is built, so this has to
		// come before it is shown.
		DataManager.battleInfo = { result: resultFor(DataManager.roleBaseInfo.guid?.guidName ?? "", round) };
		this.drawWalls();
		host.removeArmyGroupFightResult();
		host.showArmyGroupFightResult("round");
		this.after(pause, () => {
			// Cleared before `ask`, which would otherwise return at once and leave the playback
			// standing.
			this.isPlaying = false;
			// The comparison uses the number before it is raised. With three rounds, 1 and 2 lead
			// to another request, and 3 leads to the hall.
			if (this.round++ < WAR_ROUNDS) this.ask();
			else toHall();
		});
	}

	// ---- waves and duels

	/** The duels of a wave begin together, when the last of their fighters has walked to the front. */
	private playWaves([wave, ...later]: Duel[][], done: () => void): void {
		// When the waves are used up, `done` hands control back to `open`, which shows the
		// outcome.
		if (!wave) return done();
		const fighters = wave.flatMap((duel) => duel.fighters);
		const walk = (steps: number): void => {
			for (const { host, member } of fighters) host.stepForward(member);
			this.drawWalls();
			// Repeats until the steps are used up: a distance of 3 means three steps with 0.6
			// seconds between them, and the duels begin right after the last.
			if (steps > 1) return this.after(TIME.step, () => walk(steps - 1));
			for (const duel of wave) this.playOneBattle(duel);
			// The next wave waits for the longest duel: with duels of 2 and 5 exchanges it starts
			// after 5 of them plus one second.
			const longest = Math.max(...wave.map(({ totalRound }) => totalRound)) * EXCHANGE;
			this.after(longest + TIME.afterWave, () => this.playWaves(later, done));
		};
		// The greatest distance is read once, before anybody moves, so the steps taken can't
		// shorten the count.
		walk(Math.max(...fighters.map(({ member }) => member.battlePositionY)));
	}

	private playOneBattle({ fighters, totalRound }: Duel): void {
		for (const { host, member, finalHp } of fighters) {
			const line = this.sides.find((side) => side.host === host)?.wall.lines[member.battlePositionX];
			let hits = 0;
			line?.lunge(totalRound, () => {
				// `hits` belongs to one fighter and reaches the host as 1 on the first hit. The
				// host also gets the total and the final life, which it needs to work out each
				// share.
				const share = host.hit(member, ++hits, totalRound, finalHp);
				// The random factor changes only the figure shown, not what the host counted: a
				// share of 100 appears as 100, 110, 120 or 130. The fraction is cut off.
				line.showHit(member, Math.trunc(share * (FACTORS[Math.floor(Math.random() * FACTORS.length)] ?? 1)));
			});
		}
		// The life bars move once, at the end of the duel, and not with each hit.
		this.after(totalRound * EXCHANGE, () => this.changeBlood());
	}

	// ---- draw

	private drawWalls(): void {
		for (const { wall, host } of this.sides) wall.draw(host);
	}

	private changeBlood(): void {
		for (const { n, host } of this.sides) {
			// Avoids a division by zero for a side without life; its label and bar stay as they
			// were.
			if (host.totalHp <= 0) continue;
			this.write(`lb_jtjtzzd${n}_xuezhi`, `${host.leftHp}/${host.totalHp}`);
			find(this.ui, `pb_jtjtzzd${n}_xuetiao`, Bar).percent = (host.leftHp * 100) / host.totalHp;
		}
	}
}
