/** The four lanes, and the race on them. It is the same for every result but for the order at the finish. */
import {
	type Action,
	type Armature,
	call,
	curves,
	delay,
	ease,
	find,
	hide,
	moveBy,
	type Node,
	Panel,
	pt,
	scaleTo,
	sequence,
	show,
	size,
} from "#kit";
import type { RacePlace, RacePlayer } from "#model/horse-race/horse-race-manager";
import { PLACES } from "#model/horse-race/record";
import { ItemCell } from "#ui/framework/item-cell";
import { Parts } from "#utils/parts";
import { GAIT, runnerOf } from "./runner";

/** Seconds from the signal. */
const GAITS = [
	[1.25, GAIT.REAR],
	[1.75, GAIT.CANTER],
	[2.35, GAIT.GALLOP],
	[2.45, GAIT.FINISH],
] as const;
/**
 * The signal is over when the first gait begins, at 1.25 seconds.
 */
const [[SIGNAL_ENDS]] = GAITS;
/**
 * The riders leave their places here, between the canter at 1.75 and the gallop at 2.35.
 */
const OFF = 2.15;
/**
 * First place takes 0.3 seconds and fourth 0.6. The winner thus arrives at 2.45, just when the
 * finishing gait begins.
 */
const runningTime = (place: number): number => 0.3 + 0.1 * (place - 1);
/**
 * The arrival of the last place: 2.15 and 0.6 make 2.75 seconds.
 */
export const RACE_TIME = OFF + runningTime(PLACES.length);

/**
 * The riders start at x 190 and run 420 points, to 610.
 */
const [START, WAY] = [190, 420];
/** A lane of this height has room for a rider at his full size. */
const RIDER_HEIGHT = 215;
const LARGEST = 0.66;
const SEALS = ["skin/seal-gold", "skin/seal-blue", "skin/seal-red", "skin/tag"];

const after = (seconds: number, ...actions: Action[]): Action => sequence(delay(seconds), ...actions);

/**
 * An empty player name gives an empty text without the server, which the results also use to leave
 * out the time.
 */
export const runnerName = ({ serverName, playerName }: Pick<RacePlayer, "serverName" | "playerName">): string =>
	playerName && `${serverName}  ${playerName}`;

class Lane {
	private readonly head: ItemCell;
	private readonly runner: Armature;
	private readonly seal: Panel;

	constructor(
		private readonly ui: Panel,
		lane: number,
	) {
		this.head = ItemCell.inBox(find(ui, "panel_icon", Panel), true);
		this.seal = find(ui, "panel_seal", Panel);
		this.runner = ui.addChild(runnerOf(lane));
		this.runner.name = "runner";
		// A low lane shrinks its rider: a height of 107.5 gives 0.5. From about 142 upwards the
		// limit of 0.66 holds.
		this.runner.scale = Math.min(LARGEST, ui.height / RIDER_HEIGHT);
	}

	/** Without a player it stays empty. */
	lineUp(player: RacePlayer | undefined): void {
		// Besides hiding an empty lane, the runner's visibility is what race goes by to skip it.
		this.head.visible = this.runner.visible = player !== undefined;
		this.head.setIcon(player?.headIcon ?? "");
		this.head.setQuality(player?.headQuality ?? 0);
		Parts.write(this.ui, "lb_name", player ? runnerName(player) : "");
		this.seal.visible = false;
		// What is left of an earlier race must stop before the rider is put back, or it would go
		// on moving him.
		this.runner.stopActions();
		this.runner.position = pt(START, 8);
		this.runner.play(GAIT.STAND);
	}

	race(place: number): void {
		const { runner } = this;
		if (!runner.visible) return;
		const arrive = call(() => this.award(place));
		// Each gait waits in an action of its own, beside the movement below, so all times count
		// from the signal and don't add up.
		for (const [time, gait] of GAITS)
			runner.run(
				after(
					time,
					call(() => runner.play(gait)),
				),
			);
		// The movement is relative, so lineUp must have put the rider at START before each race.
		// The seal follows once he has arrived.
		runner.run(after(OFF, moveBy(runningTime(place), WAY, 0), arrive));
	}

	private award(place: number): void {
		Parts.write(this.seal, "lb_place", place);
		// Gold, blue and red for the first three places, and the plain tag for the fourth.
		this.seal.ground = SEALS[place - 1] ?? "";
		this.seal.visible = true;
		// The seal appears at double size and shrinks to its own within 0.15 seconds, as if
		// stamped.
		this.seal.scale = 2;
		this.seal.run(ease(curves.backOut, scaleTo(0.15, 1)));
	}
}

export class Lanes {
	private readonly lanes: Lane[];
	private readonly banner = new Panel();
	private readonly signal = this.banner.addChild(runnerOf(1));

	constructor(box: Node) {
		this.lanes = PLACES.map((lane) => new Lane(find(box, `pl_smsm3gn1_saidao${lane}`, Panel), lane));
		this.banner.name = "pl_smsm3gn1_di";
		this.banner.ground = "skin/plaque";
		this.banner.size = size(320, 104);
		this.banner.anchor = pt(0.5, 0.5);
		// The anchor is in the middle, so this is the centre of the banner, a little to the right
		// of the middle of the box.
		this.banner.position = pt(box.width * 0.62, box.height / 2);
		this.signal.position = pt(this.banner.width / 2, this.banner.height / 2);
		box.addChild(this.banner);
	}

	lineUp(players: readonly RacePlayer[]): void {
		// Lanes beyond the end of the list get undefined and stay empty.
		for (const [i, lane] of this.lanes.entries()) lane.lineUp(players[i]);
		this.banner.stopActions();
		this.banner.visible = false;
	}

	race(places: readonly RacePlace[]): void {
		// Shown at once and hidden when the signal ends. lineUp stops this action, so an old one
		// can't hide a later banner.
		this.banner.run(sequence(show(), after(SIGNAL_ENDS, hide())));
		this.signal.play(GAIT.SIGNAL);
		// Lanes count from 1 and the array from 0. A lane that doesn't exist is passed over.
		for (const { lane, rank } of places) this.lanes[lane - 1]?.race(rank);
	}
}
