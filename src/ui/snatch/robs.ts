/** From a rob's request to what the player sees of it: the fight, or the results of five in a row. */
import { ROLE_FLAG } from "#cfg/role-flag";
import type { Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { type Booty, hasFound, ROB_COST, ROBS_IN_A_RUN } from "#model/snatch/robbing";
import { MSG_snatch_treasure } from "#msg/snatch";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { chooseRivalArgs } from "./args";
import { ROB_REFUSALS } from "./refusals";

/** Seconds between two robs of a run. */
const PAUSE = 0.2;

/** Sends the rob that the message object holds. `failed` hears the code of a refusal, and none when no answer came. */
function rob(done: (booty: Booty) => void, failed: (code?: number) => void): void {
	MSG_snatch_treasure.send(
		onReply<"1602">(
			(reply) => {
				MSG_snatch_treasure.recv(reply);
				DataManager.roleBaseInfo.vigor -= ROB_COST;
				const { exp, money, isUpgrade, treasureChipId, rewardList } = MSG_snatch_treasure.serverInfo;
				done({ exp, money, isUpgrade, treasureChipId, reward: rewardList[0] });
			},
			ROB_REFUSALS,
			failed,
		),
		(why) => why !== "abort" && failed(),
	);
}

/** What these robs have changed of the record. A new level has raised the lead on trust: the heroes are read anew. */
function flagsOf(booties: readonly Booty[]): string {
	const kinds = new Set(booties.flatMap(({ reward }) => reward?.type ?? []));
	const heroes = booties.some(({ isUpgrade }) => isUpgrade === 1) ? [ROLE_FLAG.TANK] : [];
	return DataManager.updateInfoByList([...kinds], [ROLE_FLAG.TREASURE_CHIP, ...heroes].join(","));
}

export const robOnce = (failed: (code?: number) => void): void =>
	rob((booty) => beginFight({ refresh: flagsOf([booty]) }), failed);

/** The same rob up to five times, one request at a time. However it ends, the record is refreshed. */
export class RobFiveRun {
	private readonly fiveRewards: Booty[] = [];
	private state: "robbing" | "pausing" | "refreshing" | "over" = "robbing";
	/** The player has closed the results. */
	private isClosed = false;

	/** `leave`: the run is over, and its results are closed. */
	constructor(
		private readonly screen: Node,
		private readonly leave: () => void,
	) {
		this.next();
	}

	/** The rob that is on its way still counts; none follows. */
	close(): void {
		this.isClosed = true;
		if (this.state === "pausing") this.end();
		else if (this.state === "over") this.leave();
	}

	private readonly next = (): void => {
		this.state = "robbing";
		rob(
			(booty) => this.robbed(booty),
			() => this.end(),
		);
	};

	private robbed(booty: Booty): void {
		this.fiveRewards.push(booty);
		if (!this.isClosed) SceneManager.getTopLayer().showRobFive(this.fiveRewards, () => this.close());
		chooseRivalArgs.haveChip = hasFound(booty, MSG_snatch_treasure.clientInfo.treasureChipId);
		const isSpent = this.fiveRewards.length >= ROBS_IN_A_RUN || DataManager.roleBaseInfo.vigor < ROB_COST;
		if (isSpent || chooseRivalArgs.haveChip || this.isClosed) return this.end();
		this.state = "pausing";
		this.screen.scheduleOnce(this.next, PAUSE);
	}

	private end(): void {
		this.state = "refreshing";
		this.screen.unschedule(this.next);
		afterRefresh(flagsOf(this.fiveRewards), () => {
			this.state = "over";
			const { robFive } = SceneManager.getTopLayer();
			if (robFive) UI_Tools.setBtnEnabled(robFive.finish, true);
			else this.leave();
		});
	}
}
