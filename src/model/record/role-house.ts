import type { HouseEntry } from "#cfg/messages.gen";

/** A patrol in the player's territory. Times are milliseconds of the server's clock. */
export class RoleHouse {
	houseId = 0;
	/** The sequence id of the hero on patrol; "" for none. */
	tankId = "";
	/** The patrol way. */
	guardId = 0;
	Finishtime = 0;
	/** When the next income arrives. */
	Incometime = 0;
	/** What has come in: "time,kind,id,count;" for each. */
	Rwards = "";

	read(entry: HouseEntry): void {
		const { houseId = 0, tankSeqId = "", guardId = 0, Finishtime = 0, Incometime = 0, Rwards = "" } = entry;
		this.houseId = houseId;
		this.tankId = tankSeqId;
		this.guardId = guardId;
		this.Finishtime = Finishtime;
		this.Incometime = Incometime;
		this.Rwards = Rwards;
	}
}
