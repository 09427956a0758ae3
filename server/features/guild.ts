/** Life in a guild: its members and applicants, its leader, its notices and news, and where it stands among the others. */
import type { GuildRankEntry } from "#cfg/messages.gen";
import { MSG_RESULT_ARMYGROUP as CODE, DECISION, NEWS_TYPE, NOTICE_LIMIT } from "#model/guild/kinds";
import { impeachmentTerms } from "#model/guild/members";
import {
	MSG_ID_ARMYGROUP_CHANGEINNERNOTICE,
	MSG_ID_ARMYGROUP_CHANGENOTICE,
	MSG_ID_ARMYGROUP_CHECKAPPLYLIST,
	MSG_ID_ARMYGROUP_DISSOLVE,
	MSG_ID_ARMYGROUP_ENTER,
	MSG_ID_ARMYGROUP_GETAPPLYLIST,
	MSG_ID_ARMYGROUP_GETNEWS,
	MSG_ID_ARMYGROUP_IMPEACH,
	MSG_ID_ARMYGROUP_LEAVE,
	MSG_ID_ARMYGROUP_OUT,
	MSG_ID_ARMYGROUP_TRANSFER,
	MSG_ID_RANK_GROUPDUP,
	MSG_ID_RANK_GROUPLEVEL,
} from "#msg/guild";
import { clock, WEEK } from "../clock";
import { payIngots } from "../goods";
import { type Person, personOf } from "../people";
import { timeAway } from "../presence";
import { lineOf } from "../typed";
import {
	admit,
	dropApplication,
	type Guild,
	hasApplied,
	hasRoom,
	MOST_APPLICATIONS,
	matesOf,
	memberOf,
	nameOf,
	placesOf,
	tell,
} from "./guild-record";
import { dissolve, guildOf, guilds, handleInGuild, mirror, recordsOf } from "./guilds";

const RANKED = 50;

/** `handleInGuild` for what only the leader may ask. */
const handleAsLeader: typeof handleInGuild = (id, answer) =>
	handleInGuild(id, (account, guild, request) =>
		guild.leader === account.uid ? answer(account, guild, request) : CODE.NO_RIGHT,
	);

// ---- who is there

/** When somebody left the game; 0 while he plays. */
function offlineSince(uid: string, awaySince?: number): number {
	// timeAway gives a length of time, from which the moment is worked out: two hours away at noon
	// gives 10:00. A known awaySince goes first, and a length of 0 stays 0.
	const away = timeAway(uid);
	return awaySince ?? (away && clock.now() - away);
}

function isLeaderAbsent(guild: Guild): boolean {
	// Without the test for 0, a leader who is playing would seem to have been away since 1970, far
	// longer than a week.
	const since = offlineSince(guild.leader, memberOf(guild, guild.leader)?.awaySince);
	return since > 0 && clock.now() - since >= WEEK;
}

const looksOf = ({ sex, fashionEquipId, quality }: Person) => ({ sex, fashionEquipId, playerQuality: quality });

handleInGuild(MSG_ID_ARMYGROUP_ENTER, (account, guild) => ({
	...recordsOf(account, guild),
	showImpeach: Number(isLeaderAbsent(guild)),
	roleInfoList: matesOf(guild).map(({ person, earned, offered, awaySince }) => ({
		...looksOf(person),
		roleGuidUid: person.uid,
		roleGuidServerId: person.serverId,
		roleName: person.name,
		Level: person.level,
		Fighting: person.fight,
		Contribution: earned,
		curContribution: offered,
		vipLevel: person.vipLevel,
		onlinetime: offlineSince(person.uid, awaySince),
	})),
}));

// ---- applicants

handleAsLeader(MSG_ID_ARMYGROUP_GETAPPLYLIST, (_account, { applications }) => ({
	maxNum: MOST_APPLICATIONS,
	applyList: applications
		.flatMap(({ uid }) => personOf(uid) ?? [])
		.map((person) => ({
			...looksOf(person),
			Uid: person.uid,
			Serverid: person.serverId,
			Rolename: person.name,
			level: person.level,
			fighting: person.fight,
			viplevel: person.vipLevel,
			onlinetime: offlineSince(person.uid),
		})),
}));

function tellPlayer(uid: string): void {
	// Somebody without an account has nothing to be told.
	const account = personOf(uid)?.account;
	if (account) mirror(account);
}

handleAsLeader(MSG_ID_ARMYGROUP_CHECKAPPLYLIST, (_account, guild, { applyUid = "", type }) => {
	if (!hasApplied(guild, applyUid)) return CODE.GONE;
	// He may have joined a guild since he applied. Then even an acceptance drops the application,
	// and the reply gives the reason.
	const isTaken = guildOf(applyUid) !== undefined;
	if (isTaken || type !== DECISION.ACCEPT) {
		dropApplication(guild, applyUid);
		return { type: isTaken ? CODE.HAVE_GUILD : DECISION.REFUSE };
	}
	// The application is kept here, so he can be accepted once a place is free. Refusing works in
	// a full guild too, as it is settled above.
	if (!hasRoom(guild)) return CODE.NO_ROOM;
	admit(guild, applyUid);
	tellPlayer(applyUid);
	return { type };
});

// ---- going

function release(guild: Guild, uid: string): void {
	// An application from before he came must not draw him into the next guild.
	for (const other of guilds()) dropApplication(other, uid);
	guild.members = guild.members.filter((member) => member.uid !== uid);
	tell(guild, NEWS_TYPE.LEFT, [nameOf(uid)]);
	tellPlayer(uid);
}

handleAsLeader(MSG_ID_ARMYGROUP_OUT, (_account, guild, { guidUid = "" }) => {
	// Expelling the leader would leave guild.leader naming somebody who is no member.
	if (guidUid === guild.leader) return CODE.NO_RIGHT;
	if (!memberOf(guild, guidUid)) return CODE.GONE;
	release(guild, guidUid);
	return {};
});

handleInGuild(MSG_ID_ARMYGROUP_LEAVE, (account, guild) => {
	if (guild.leader === account.uid) return CODE.LEADER_STAYS;
	// Leaving by choice is timed here; expulsion goes through release as well, which sets no
	// leftAt itself.
	account.guild.leftAt = clock.now();
	release(guild, account.uid);
	return {};
});

handleAsLeader(MSG_ID_ARMYGROUP_DISSOLVE, (account, guild) => {
	// The leader can't expel those who are gone, as he doesn't see them.
	if (matesOf(guild).length > 1) return CODE.HAS_MEMBERS;
	// The leader goes like any other member before the guild does, so his applications elsewhere
	// are dropped too.
	release(guild, account.uid);
	dissolve(guild);
	return {};
});

// ---- a new leader

handleAsLeader(MSG_ID_ARMYGROUP_TRANSFER, (_account, guild, { guidUid = "" }) => {
	if (!memberOf(guild, guidUid)) return CODE.GONE;
	// handleAsLeader compares with this field at each request, so the old leader loses his rights
	// at once. He stays a member.
	guild.leader = guidUid;
	return {};
});

handleInGuild(MSG_ID_ARMYGROUP_IMPEACH, (account, guild) => {
	const [{ uid, role }, terms] = [account, impeachmentTerms()];
	if (guild.leader === uid) return CODE.IS_LEADER;
	// Missing terms are answered like a VIP level that is too low.
	if (!terms || role.roleinfo.vipLevel < terms.vipLevel) return CODE.VIP_TOO_LOW;
	if (!isLeaderAbsent(guild)) return CODE.NO_RIGHT;
	// Paid after all the other tests, so that a refused impeachment costs nothing.
	if (!payIngots(account, terms.price)) return CODE.NO_INGOTS;
	// Must stand before the change of leader: the news names the old one, and afterwards both
	// names would be the new one's.
	tell(guild, NEWS_TYPE.IMPEACHED, [uid, guild.leader, nameOf(uid), nameOf(guild.leader)]);
	guild.leader = uid;
	return {};
});

// ---- notices and news

for (const [id, field] of [
	[MSG_ID_ARMYGROUP_CHANGENOTICE, "Notice"],
	[MSG_ID_ARMYGROUP_CHANGEINNERNOTICE, "internalNotice"],
] as const)
	handleAsLeader(id, (_account, guild, { Notice: typed }) => {
		// The boxes that show it have room for its letters, not for lines of its own.
		const Notice = lineOf(typed);
		// Spread into code points, so that a simple emoji, two units long in a string, counts as
		// one letter.
		if ([...Notice].length > NOTICE_LIMIT[field]) return CODE.TOO_LONG;
		if (/\p{Cc}/u.test(Notice)) return CODE.FORBIDDEN;
		// Both requests carry their text as Notice; field decides which of the guild's two notices
		// it becomes.
		guild[field] = Notice;
		return { Notice };
	});

/**
 * In this machine's time zone and without a year, as in 5 Mar, 14:07.
 */
const MOMENT = new Intl.DateTimeFormat("en-GB", { day: "numeric", month: "short", hour: "2-digit", minute: "2-digit" });

// Size is the number of entries to skip: of 12 with a Size of 10 the last two are sent, and from
// 12 on none. A negative one would make slice count from the end, so it becomes 0.
handleInGuild(MSG_ID_ARMYGROUP_GETNEWS, (_account, { news }, { Size = 0 }) => ({
	guidDynamicList: news
		.slice(Math.max(0, Size))
		.map(({ type, values, time }) => ({ Type: type, Desc: values, Dynametime: MOMENT.format(time) })),
}));

// ---- rankings

const rankEntryOf = (guild: Guild): GuildRankEntry => ({
	guidname: guild.name,
	guidhead: nameOf(guild.leader),
	imageid: guild.emblem,
	level: guild.level,
	member: guild.members.length,
	membernum: placesOf(guild),
});

/**
 * Equal scores go by level and then by experience, the higher first. Where the score is the level
 * itself, experience alone breaks the tie. A guild below the first 50 is missing, even if it is
 * the one that asks.
 */
const bestBy = (scoreOf: (guild: Guild) => number): Guild[] =>
	guilds()
		.sort((one, other) => scoreOf(other) - scoreOf(one) || other.level - one.level || other.exp - one.exp)
		.slice(0, RANKED);

handleInGuild(MSG_ID_RANK_GROUPLEVEL, () => ({ role: bestBy(({ level }) => level).map(rankEntryOf) }));
handleInGuild(MSG_ID_RANK_GROUPDUP, () => ({
	role: bestBy(({ chapterId }) => chapterId).map((guild) => ({ ...rankEntryOf(guild), chapterid: guild.chapterId })),
}));
