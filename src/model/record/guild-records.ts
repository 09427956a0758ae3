import type { GuildEntry, GuildMemberEntry } from "#cfg/messages.gen";

/** The player's place in the guild. */
export class RoleGuid {
	/** 0 member, 1 leader, 2 vice leader. */
	position = 0;
	contribution = 0;
	/** The offering made today, 1 to 3; 0 for none. */
	heaven = 0;
	/** The offering boxes that were claimed. */
	heavenBoxList: number[] = [];
	/** The raid's treasure boxes that were opened; each entry begins with its camp. */
	boxReward = "";

	read({ position = 0, contribution = 0, heaven = 0, heavenBoxList = [], boxReward = "" }: GuildMemberEntry): void {
		this.position = position;
		this.contribution = contribution;
		this.heaven = heaven;
		this.heavenBoxList = heavenBoxList;
		this.boxReward = boxReward;
	}
}

/** The player's guild. */
export class Guid {
	imageId = 0;
	guidName = "";
	/** The leader's name. */
	guidHead = "";
	Exp = 0;
	/** What the next level needs. */
	upgradeExp = 0;
	Level = 0;
	Members = 0;
	maxNum = 0;
	chapterId = 0;
	/** The raid's camps that have fallen: "1,0,0,1". */
	guidBox = "";
	/** What the guild list shows, and what members read. */
	Notice = "";
	internalNotice = "";
	heavenProgress = 0;
	weiBox = 0;
	ShuBox = 0;
	WuBox = 0;
	QunBox = 0;

	read(entry: GuildEntry): void {
		const { Upgrade = 0, ...rest } = entry;
		Object.assign(this, new Guid(), rest, { upgradeExp: Upgrade });
	}
}
