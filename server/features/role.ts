/** The player's role, and others who look at it. */
import { MSG_STATE_NO_USER } from "#cfg/constants";
import { ROLE_SEX } from "#cfg/hero-kinds";
import type { response1106, TankEntry } from "#cfg/messages.gen";
import { entries, table } from "#cfg/table";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { LONGEST_ROLE_NAME } from "#model/login/name-rules";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import {
	MSG_ID_CREATE_ROLE,
	MSG_ID_GET_PLAYER_INFO,
	MSG_ID_ROLE_CHANGENAME,
	MSG_ID_UPDATE_ACTIVITY_INFO,
	MSG_ID_UPDATE_STORY,
	MSG_ID_USER_ROLE_INFO,
	MSG_RESULT_NAME,
} from "#msg/role";
import { beginRole, type PlayerRecord, prepareRecord, recordOf } from "../accounts";
import { beginTutorial } from "../beginner";
import { weighHeroes } from "../fights/fight";
import { worthOf } from "../fights/teams";
import { gearOf } from "../gear";
import { payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";
import { madeUpNamed, type Person, personOf } from "../people";
import { hasRole, isNameTaken, playerOf } from "../registry";
import { regrow } from "../regrowth";
import { newHero } from "../things";
import { lineOf } from "../typed";
import { isOpenTo } from "../unlocks";

/** The game's own texts are cut at these, or read as markup. */
const FORBIDDEN = /(?!\u200c|\u200d)[\p{C},;:|#<>&"'\\]/u;
/**
 * Persian and Hindi phones put joiners that nobody sees between letters. Whatever else nobody sees would make a blank name, or
 * somebody else's: some of it counts as letters and marks.
 */
export const WORDS = /^(?!.*[^\P{DI}\u200c\u200d])[\p{L}\p{M}\p{Nd}]+(( |\u200c|\u200d)[\p{L}\p{M}\p{Nd}]+)*$/u;

/**
 * The checks run from cheap to dear and stop at the first that fails, so a name that breaks
 * several rules gets the code of the earliest. Both creating and renaming go through here, and
 * both must pass the same cleaned name that they later store.
 */
function faultOf(name: string): number {
	// Spreading the string counts code points, not UTF-16 units: a letter outside the basic plane
	// has a length of 2 but counts once here.
	if ([...name].length > LONGEST_ROLE_NAME) return MSG_RESULT_NAME.TOOLONG;
	if (FORBIDDEN.test(name)) return MSG_RESULT_NAME.FORBIDDEN;
	if (!WORDS.test(name)) return MSG_RESULT_NAME.SIGNS;
	// A name also counts as taken when a made-up person bears it, since players would see the two
	// side by side.
	return isNameTaken(name) || madeUpNamed(name) ? MSG_RESULT_NAME.TAKEN : MSG_RESULT_NAME.OK;
}

// Regrowth and the weighing of heroes change the account itself, so they must come before the
// record is prepared and read; otherwise the client would get the figures from before them.
handle(MSG_ID_USER_ROLE_INFO, (account, { flag }) => {
	regrow(account);
	// A new hero, a uniform or a better lead may make others stronger: no feature has to think of it.
	weighHeroes(account);
	// Clients choose by this one which chests and exploit rewards they show.
	account.role.rolevipinfo.Playerlevel = account.role.roleinfo.level;
	prepareRecord(account);
	return recordOf(account, flag);
});

handle(MSG_ID_CREATE_ROLE, (account, { roleName, Sex = ROLE_SEX.MALE }) => {
	// Both fields come from the client. The name is cleaned once by lineOf, and from here on only
	// that result is tested and stored.
	const [player, name] = [playerOf(account.uid), lineOf(roleName)];
	// A second role for the same account is refused here, before anything is written. A missing
	// sex has already become male by the default, while any value other than the two known ones is
	// refused.
	if (!player || hasRole(account.uid) || (Sex !== ROLE_SEX.MALE && Sex !== ROLE_SEX.FEMALE)) return REFUSED;
	const fault = faultOf(name);
	if (fault !== MSG_RESULT_NAME.OK) return fault;
	beginRole(account, name, Sex);
	beginTutorial(account.role);
	// The registry keeps a name of its own beside the one in the role. Both must change together,
	// because other features look the player up there.
	player.name = name;
	return {};
});

// Messages may overtake each other: a guide that was played stays so.
handle(MSG_ID_UPDATE_STORY, ({ role: { roleinfo } }, { label = "" }) => {
	// Joins what was stored with what has just come, so a message can add guides but not take one
	// away. With "3,5" stored and "4" sent, the list to look through is 3, 5 and 4.
	const played = entries(`${roleinfo.label},${label}`, ",");
	// Walking the table's ids instead of the joined list drops ids that the table doesn't know and
	// writes an id once however often it was sent. The result stands in the table's order, not in
	// the order of playing.
	roleinfo.label = table("Guide")
		.rows.ids.filter((id) => played.includes(id))
		.join(",");
	return {};
});

handle(MSG_ID_ROLE_CHANGENAME, (account, { changename }) => {
	const { roleinfo } = account.role;
	const [player, name] = [playerOf(account.uid), lineOf(changename)];
	// The name is judged before anything is paid, so a refused name costs neither the free change
	// nor ingots.
	const fault = faultOf(name);
	if (fault !== MSG_RESULT_NAME.OK) return fault;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.CHANGENAME)) return REFUSED;
	const price = VIPLimitManager.getVIPLimitValue(roleinfo.vipLevel, VIPLIMIT_TYPE.CHANGENAMECOST) ?? 0;
	// A free change is used up first and leaves the ingots alone. Only without one is the price
	// for the player's VIP level taken, and a failed payment leaves the old name in place.
	if (roleinfo.freeChangeName) roleinfo.freeChangeName = 0;
	else if (!payIngots(account, price)) return MSG_RESULT_NAME.DIAMONDNOTENOUGH;
	roleinfo.rolename = name;
	if (player) player.name = name;
	return {};
});

handle(MSG_ID_GET_PLAYER_INFO, (_account, { viewuid = "" }) => {
	const person = personOf(viewuid);
	if (!person) return MSG_STATE_NO_USER;
	// A real player has an account and is shown from his stored role; a made-up person has none,
	// so his view is put together from his description.
	return person.account ? viewOf(person.account.role) : madeUpView(person);
});

function madeUpView(person: Person): response1106 {
	const { name, sex, quality, fashionEquipId, leadKind, level, team } = person;
	// Each fighter starts as a new hero and is then overwritten with the person's level and his
	// own breakthrough. The fields after the spread must stay after it, or the values of a new
	// hero would win.
	const tankinfos = team().fighters.map(({ kind, site, breakLevel, attributes }) => ({
		...newHero(String(site), kind),
		tankLevel: level,
		tankBreakthrough: breakLevel,
		tankfight: worthOf(attributes),
	}));
	return {
		roleName: name,
		Sex: sex,
		playerQuality: quality,
		tankeSeqId: tankinfos.find(({ tankID }) => tankID === leadKind)?.id ?? "",
		fashionEquipId,
		Tankid: leadKind,
		EquipStrengthLevel: 1,
		tankinfos,
		...gearOf(
			person,
			tankinfos.map(({ id }) => id),
		),
	};
}

function viewOf(role: PlayerRecord): response1106 {
	const { rolename, Sex, Quality, tankSeqid, fashionEquipId } = role.roleinfo;
	const heroes = lineupOf(role);
	// Gear names its wearer by the hero's own id, not by his kind, so two heroes of one kind would
	// still keep their gear apart.
	const isWorn = (wearer: string): boolean => heroes.some(({ id }) => id === wearer);
	const uniform = role.rolefashionequip.find((one) => one.fashionEquipId === fashionEquipId);
	// Only what the lineup wears is shown; gear in the bag or on heroes outside it stays private.
	// If the lead isn't in the lineup his kind is told as 0, and so is the strength of a uniform
	// that isn't owned.
	return {
		roleName: rolename,
		Sex,
		playerQuality: Quality,
		tankeSeqId: tankSeqid,
		fashionEquipId,
		Tankid: heroes.find(({ id }) => id === tankSeqid)?.tankID ?? 0,
		EquipStrengthLevel: uniform?.EquipStrengthLevel ?? 0,
		tankinfos: heroes,
		equipinfos: role.roleequip.filter((equip) => isWorn(equip.tankSeqId)),
		treasureinfos: role.roletreasure.filter((treasure) => isWorn(treasure.tankSeqid)),
	};
}

function lineupOf({ rolematrix, roletank }: PlayerRecord): Required<TankEntry>[] {
	const { Site1, Site2, Site3, Site4, Site5, Site6 } = rolematrix;
	// The order of the six places is kept, but a place whose id matches no owned hero gives an
	// empty list, which flatMap drops. With heroes in places 1, 2 and 5 the result has three
	// entries and no gaps.
	return [Site1, Site2, Site3, Site4, Site5, Site6].flatMap((id) => roletank.find((hero) => hero.id === id) ?? []);
}

/** More events than a player can have looked at. */
const MOST_SEEN = 200;

handle(MSG_ID_UPDATE_ACTIVITY_INFO, ({ role: { roleinfo } }, { activitypoint = "" }) => {
	// Anything but one to nine digits is thrown away, and the set removes repeats while keeping
	// the order of first appearance.
	const ids = new Set(activitypoint.split(",").filter((id) => /^\d{1,9}$/.test(id)));
	// The list sent replaces the stored one, unlike the guides above. Of 230 different ids the
	// first 30 are dropped and the last 200 stay, which bounds what a client can make the record
	// hold.
	roleinfo.activitypoint = [...ids].slice(-MOST_SEEN).join(",");
	return { activitypoint: roleinfo.activitypoint };
});
