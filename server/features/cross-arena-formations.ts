/** A formation for each camp. No fight uses them, but their heroes count as placed. */
import type { CampFormation } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { heroesOn, isKindAmong, SET_FORMATION, SITE_KEYS } from "#model/cross-arena/formations";
import { CAMPS } from "#model/cross-arena/posts";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_CSA_CHANGE_MAGIC,
	MSG_ID_CSA_SET_FORMATION,
	MSG_ID_GET_CSA_FORMATION_INFO,
	MSG_RESULT_CSA,
} from "#msg/cross-arena";
import { type Account, type PlayerRecord, withPlayer } from "../accounts";
import { teamOf, worthOfTeam } from "../fights/teams";
import { handle, OK, REFUSED } from "../handlers";

/**
 * Keeps six sites of heroes and one tactic for each camp. The sites are in the player's record and
 * the tactics in `campTactics` on the account; `formationOf` joins the two and reckons their worth
 * for the replies. A request is checked before anything is stored, `place` then rewrites the list
 * of sites, and the reply is built from the changed account.
 */
declare module "../accounts" {
	interface Account {
		/** By camp: the sequence id of its tactic. */
		campTactics?: Record<number, string>;
	}
}

type Sites = PlayerRecord["campsitelist"][number];

/**
 * Stands in for a camp that has no entry yet. It is one shared object, so its fields are spread
 * into new ones and not written to.
 */
const EMPTY: Sites = { site1: "", site2: "", site3: "", site4: "", site5: "", site6: "" };

/** The record lists the camps in their order, from the first change on. */
const sitesOf = ({ role }: Account, camp: number): Sites => role.campsitelist[camp - 1] ?? EMPTY;

function place(account: Account, camp: number, change: Partial<Sites>): void {
	// All camps are written at once, so that position `camp - 1` holds from the first change on: a
	// first change in camp 3 gives camps 1 and 2 their empty entries too.
	account.role.campsitelist = CAMPS.map((one) => ({ ...sitesOf(account, one), ...(one === camp && change) }));
}

const isCamp = (camp: number): boolean => CAMPS.some((one) => one === camp);

function formationOf(account: Account, camp: number): CampFormation & { fighting: number } {
	const { uid, role, campTactics } = account;
	const [sites, tacticalFormationId = ""] = [sitesOf(account, camp), campTactics?.[camp]];
	// The team is reckoned from a copy that carries this camp's tactic as the current one. The
	// player's real `curTacticalId` stays as it is.
	const roleinfo = { ...role.roleinfo, curTacticalId: Number(tacticalFormationId) };
	const team = teamOf(
		{ ...account, role: { ...role, roleinfo } },
		SITE_KEYS.map((key) => sites[key]),
	);
	return { id: `${uid}-${camp}`, camp, uid, ...sites, tacticalFormationId, fighting: worthOfTeam(team) };
}

/** `OK`, or what speaks against this hero on this site. */
const verdictOn = (account: Account, heroId: string, camp: number, site: number): number =>
	withPlayer(account, () => {
		const hero = TankManager.getTankInfo(heroId);
		if (!hero) return REFUSED;
		if (hero.isLead()) return MSG_RESULT_CSA.LEAD_HERO;
		if (int(hero.getBaseInfo()?.Camp) !== camp) return MSG_RESULT_CSA.OTHER_CAMP;
		// The site to be filled is left out, so a hero may be replaced by one of the same kind.
		// For site 3 that is position 2.
		const others = heroesOn(sitesOf(account, camp)).flatMap((one, at) => (at !== site - 1 && one) || []);
		return isKindAmong(hero, others) ? MSG_RESULT_CSA.SAME_HERO : OK;
	});

handle(MSG_ID_GET_CSA_FORMATION_INFO, (account) => ({ campsitelist: CAMPS.map((camp) => formationOf(account, camp)) }));

handle(MSG_ID_CSA_SET_FORMATION, (account, { tankeSeqId = "", site = 0, site1 = 0, type = 0, camp = 0 }) => {
	// Requests count the sites from 1. A missing site becomes position -1, which has no key and is
	// refused below.
	const [key, other, sites] = [SITE_KEYS[site - 1], SITE_KEYS[site1 - 1], sitesOf(account, camp)];
	if (!key || !isCamp(camp)) return REFUSED;
	if (type === SET_FORMATION.SWAP) {
		if (!other) return REFUSED;
		// Both values come from `sites`, read before the change, so neither hero is lost. No
		// verdict is needed, since the two stay within the camp they were admitted to.
		place(account, camp, { [key]: sites[other], [other]: sites[key] });
	} else {
		const verdict = verdictOn(account, tankeSeqId, camp, site);
		if (verdict !== OK) return verdict;
		place(account, camp, { [key]: tankeSeqId });
	}
	// Here the worth travels beside the formation; the other two replies leave it inside.
	const { fighting, ...campsitelist } = formationOf(account, camp);
	return { campsitelist, fighting };
});

handle(MSG_ID_CSA_CHANGE_MAGIC, (account, { matrixSeqid = "", camp = 0 }) => {
	// A tactic must be among those the player owns before it is stored.
	if (!isCamp(camp) || !account.role.roletactical.some(({ Id }) => Id === matrixSeqid)) return REFUSED;
	account.campTactics = { ...account.campTactics, [camp]: matrixSeqid };
	return { campsitelist: formationOf(account, camp) };
});
