/** The guild raid: its chapter, fights, ranking, boxes, rewards and bought attempts. */
import type { RaidBox, RaidDamage } from "#cfg/messages.gen";
import { announce } from "#kit";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { campEntry, RAID_CHANGED, raidRecord } from "#model/guild-raid/record";
import { nextClose } from "#model/guild-raid/rules";
import { serverNow } from "#model/session";
import { whole } from "#net/schema";
import { guildMessage, question, type Reply } from "./guild-request";
import { request } from "./player-request";

export const MSG_ID_ARMYGROUP_ENTERRAID = "6921";
export const MSG_ID_ARMYGROUP_RAIDBATTLE = "6922";
export const MSG_ID_ARMYGROUP_ROLEDAMAGERANK = "6923";
export const MSG_ID_ARMYGROUP_GETCHAPTERBOX = "6924";
export const MSG_ID_ARMYGROUP_RECEIVEBOX = "6925";
export const MSG_ID_ARMYGROUP_RECEIVECHAPTER = "6926";
export const MSG_ID_ARMYGROUP_BUYBATTLENUM = "6927";

export const MSG_ArmyGroup_EnterRaid = {
	send: request(MSG_ID_ARMYGROUP_ENTERRAID),

	get serverInfo() {
		return raidRecord();
	},
	recv(reply: Reply<"6921">): void {
		// `whole` makes the partial reply complete enough for its lists to be used below without
		// checks.
		const { chapterList, duplicateList, killEnemyList, killEnemyStrLength, ...chapter } = whole(
			MSG_ID_ARMYGROUP_ENTERRAID,
			reply,
		);
		// Names shift here: the reply's `chapterList` becomes `passChapterList`, sorted by chapter
		// id, while its `duplicateList` takes over the name `chapterList`. Two of the counts are
		// list lengths, but `chapterKillerNum` is the server's own number. The record is filled in
		// place, not exchanged.
		Object.assign(raidRecord(), {
			...chapter,
			passChapterList: chapterList.toSorted((one, other) => one.passChapterId - other.passChapterId),
			Size: chapterList.length,
			chapterList: duplicateList,
			chapterDuplicateNum: duplicateList.length,
			killerList: killEnemyList,
			chapterKillerNum: killEnemyStrLength,
			holdsUntil: nextClose(serverNow()),
		});
		// Comes after the record is filled, so a listener that reads it at once finds the new
		// chapter.
		announce(RAID_CHANGED);
	},
};

export const MSG_ArmyGroup_RaidBattle = Object.assign(guildMessage(MSG_ID_ARMYGROUP_RAIDBATTLE, { duplicateType: 0 }), {
	serverInfo: {},

	/** A raid counts by its damage, so it is always won. */
	recv(reply: Reply<"6922">): void {
		// The report is taken out so that `serverInfo` holds only the outcome; the report goes to
		// `keepFight` by itself.
		const { BattleReport, ...outcome } = whole(MSG_ID_ARMYGROUP_RAIDBATTLE, reply);
		const { duplicateType, curHp, allHp } = outcome;
		this.serverInfo = { ...outcome, result: BATTLE_RESULT.WON };
		keepFight({ type: BATTLE_TYPE.GROUPRAID, report: BattleReport, info: this.serverInfo });
		const camp = campEntry(duplicateType);
		// Without an entry for this camp there is no earlier health to compare with, so the raid's
		// total stays as it is. The fight has been kept by then.
		if (!camp) return;
		// The total falls by what the camp lost since its last known health: with 500 before and
		// 420 now, a total of 2000 becomes 1920. This must precede the next line, which overwrites
		// the 500 and would make the difference 0.
		raidRecord().curHp -= camp.tempCurHp - curHp;
		Object.assign(camp, { tempCurHp: curHp, tempAllHp: allHp });
	},
});

export type Raider = Required<RaidDamage> & { rank: number };

/** By exchanges, which decide the order of equals: 5, 5, 7 that arrive as A, B, C end as C, B, A. */
function ranked(entries: readonly Required<RaidDamage>[]): Raider[] {
	// The swaps work on a copy, as the list of the reply is read-only.
	const list = [...entries];
	for (let place = 0; place < list.length; place++)
		for (let later = place + 1; later < list.length; later++) {
			const [one, other] = [list[place], list[later]];
			// Only a strictly greater damage swaps. With 5, 5, 7 the first place passes over B,
			// then trades A for C, giving C, B, A; the second place leaves B and A alone. A stable
			// sort would give C, A, B instead.
			if (one && other && other.maxHurt > one.maxHurt) [list[place], list[later]] = [other, one];
		}
	// Ranks are plain places from 1, so equals don't share one: the two with 5 become 2 and 3.
	return list.map((entry, place) => ({ ...entry, rank: place + 1 }));
}

export const MSG_ArmyGroup_RoleDamageRank = question(MSG_ID_ARMYGROUP_ROLEDAMAGERANK, {}, ({ roleGuidList }) => ({
	roleList: ranked(roleGuidList),
	Num: roleGuidList.length,
}));

export type Box = Required<RaidBox>;

/**
 * `countryData` is read by position: wei 0, shu 1, wu 2, Qun 3. Reordering the list would give the
 * camps each other's boxes.
 */
export const MSG_ArmyGroup_GetChapterBox = question(
	MSG_ID_ARMYGROUP_GETCHAPTERBOX,
	{ Type: 0 },
	({ weiBoxs, shuBoxs, wuBoxs, QunBox, boxRewardType, boxList }) => ({
		countryData: [weiBoxs, shuBoxs, wuBoxs, QunBox],
		boxRewardType,
		boxList,
		Size: boxList.length,
	}),
);

/**
 * Both `type` and `Index` must be set in `clientInfo` before `send`; values of an earlier request
 * stay there until they are overwritten.
 */
export const MSG_ArmyGroup_ReceiveBox = question(MSG_ID_ARMYGROUP_RECEIVEBOX, { type: 0, Index: 0 }, (reply) => reply);

/**
 * A `guildMessage` and not a `question`, so the reply isn't stored here; the caller learns of it
 * through the callback.
 */
export const MSG_ArmyGroup_ReceiveChapter = guildMessage(MSG_ID_ARMYGROUP_RECEIVECHAPTER, { chapterID: 0 });

/** Here `Guiddare` counts the attempts bought today. */
export const MSG_ArmyGroup_BuyBattleNum = question(MSG_ID_ARMYGROUP_BUYBATTLENUM, {}, (reply) => reply);
