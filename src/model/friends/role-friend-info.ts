import type { PlayerEntry } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";

/** What another player is to this one; 0 is neither. */
export const FRIEND_TYPE = { FRIEND: 1, BLACKLISTED: 2 } as const;

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Another player, as lists and pop-ups show him. */
export class RoleFriendInfo {
	uid = "";
	serverId = "";
	name = "";
	level = 0;
	vip = 0;
	sex = 0;
	quality = 0;
	uniformId = 0;
	zhanli = 0;
	guidName = "";
	/** Seconds since he left; 0 while he is online. */
	lastLog = 0;
	/** A value of `FRIEND_TYPE`. */
	type = 0;
	isFriend = false;
	/** He was given vigor today. */
	isSendVigor = false;
	/** 1: vigor from him waits to be collected. */
	canGetVirgo = 0;
	/** He was asked for his friendship from the list in which this record stands. */
	isSendApply = false;

	/** For screens whose replies name a player in fields of their own. */
	static of(known: Partial<RoleFriendInfo>): RoleFriendInfo {
		return Object.assign(new RoleFriendInfo(), known);
	}
	static readAll(entries: readonly PlayerEntry[] = []): RoleFriendInfo[] {
		return entries.map((entry) => new RoleFriendInfo().read(entry));
	}

	read(entry: PlayerEntry): this {
		if (entry.type) {
			this.type = entry.type;
			this.isFriend = entry.type === FRIEND_TYPE.FRIEND;
			this.isSendVigor = entry.Handsel === 1;
			this.canGetVirgo = entry.Receive ?? 0;
		}
		this.uid = entry.friendUid ?? "";
		this.serverId = entry.serverId ?? "";
		this.name = entry.RoleName ?? "";
		this.level = entry.Level ?? 0;
		this.vip = entry.vipLevel ?? 0;
		this.sex = entry.Sex ?? 0;
		this.quality = entry.Quality ?? 0;
		this.uniformId = entry.fashionEquipId ?? 0;
		this.zhanli = entry.Fighting ?? 0;
		this.guidName = entry.guidName || STRID.WJT;
		this.lastLog = (entry.leaveTime ?? 0) / 1000;
		return this;
	}

	getIconSrc(): string {
		return DataManager.getIconSrcByUniformIdAndSex(this.uniformId, this.sex) ?? "";
	}

	getLeaveStr(): string {
		const { lastLog } = this;
		if (lastLog <= 0) return STRID.DQZX;
		if (lastLog < HOUR) return makeStr(STRID.LXFZ, Math.trunc(lastLog / MINUTE));
		if (lastLog < DAY) return makeStr(STRID.LXXS, Math.trunc(lastLog / HOUR));
		return makeStr(STRID.LXT, Math.trunc(lastLog / DAY));
	}
}

/** What is enough to show a player and to talk to him: a `RoleFriendInfo` has it, and so has a chat message. */
export interface PlayerSummary
	extends Pick<RoleFriendInfo, "uid" | "serverId" | "name" | "level" | "zhanli" | "guidName" | "quality"> {
	getIconSrc(): string | null;
}
