import { int } from "#cfg/table";
import type { TextId } from "#cfg/texts";
import { pt } from "#kit";
import { BuffIconType as B, type HitNumKind, HitNumType, LINE, sideOf, TeamType } from "#model/battle/kinds";
import {
	type BattleAction,
	type BattleTarget,
	type BuffSection,
	buffsOf,
	hitOf,
	type StatusList,
} from "#model/battle/order";
import { FieldGround } from "./field-ground";
import { buffWord, hitNumber, wordsOfHit } from "./hit-numbers";
import type { NewFightHead } from "./new-fight-head";
import { after } from "./timing";

/** An attacker stands so far from its target. */
const REACH = 135;
const MIDDLE_LANE = 2;

/** The front place of the middle lane when a target is in it, else of the first one's, whether anybody stands there or not. */
function siteToFace({ hurtRoleList }: BattleAction): number {
	const lanes = hurtRoleList.map(({ site }) => (site > LINE ? site - LINE : site));
	return lanes.includes(MIDDLE_LANE) ? MIDDLE_LANE : (lanes[0] ?? 0);
}

/** What both replays show of an order: runs and strikes, hits and heals, buffs. A site without a hero is no target. */
export class Battlefield extends FieldGround {
	/** Hears of every change of a hero's life. */
	onLife: () => void = () => {};

	/** The unit of a site that takes part in the fight. */
	fighterAt(teamType: number, site: number): NewFightHead | null {
		const unit = this.getBattleRole(teamType, site);
		return unit?.visible && !unit.dead ? unit : null;
	}

	// ---- the hero who acts

	/** `strikes` hears when the hero has run up and begins its strike. */
	NormalAttackBegin(hero: NewFightHead, action: BattleAction, strikes: () => void): void {
		const { attackTeamType, attackSite, hurtTeamType, allDamage } = action;
		const home = this.getPosBySite(attackTeamType, attackSite) ?? hero.position;
		const target = this.getPosBySite(hurtTeamType, siteToFace(action)) ?? home;
		const stand = pt(target.x + (sideOf(hurtTeamType) === TeamType.RED ? REACH : -REACH) * this.zoom, target.y);
		this.highlight(hero);
		hero.Attack(stand, home, () => {
			const effect = allDamage > 0 ? "poke_Healing" : int(hero.getArmatureInfo()?.atkEffect) === 1 ? "daoguang_A" : "";
			if (effect) after(hero, hero.hitDelay, () => this.ShowAnimationBySite(attackTeamType, attackSite, effect));
			strikes();
		});
	}

	/** For combined skills too. */
	NormalSkillBegin(hero: NewFightHead, { hurtTeamType, hurtRoleList }: BattleAction): void {
		this.highlight(hero);
		this.showMask(
			hero,
			hurtRoleList.flatMap(({ site }) => this.fighterAt(hurtTeamType, site) ?? []),
		);
	}

	// ---- hits

	/** What an action does to one of its targets. */
	showHit(teamType: number, target: BattleTarget, isSkill: boolean): void {
		const unit = this.fighterAt(teamType, target.site);
		if (!unit) return;
		const { isDodged, isCritical, isPlain } = hitOf(target.state);
		const { damage } = target;
		if (isDodged) {
			unit.Dodge();
			this.showBuffIcon(B.STATUS_SHANBI, unit);
		} else if (damage > 0) {
			this.changeLife(unit, damage, isCritical ? HitNumType.BAOJI_HUIFU : HitNumType.HUIFU);
			// A healing skill has brought its own effect.
			if (!isSkill) this.ShowAnimationBySite(teamType, target.site, "poke_Healing");
		} else {
			const words = wordsOfHit(target.state);
			this.changeLife(unit, damage, isPlain ? HitNumType.MINGZHONG : HitNumType.BAOJI_SHANGHAI, words);
			if (!isSkill) this.ShowAnimationBySite(teamType, target.site, "shoujiA");
			if (isSkill || isCritical) this.shake(isCritical ? 9 : 5);
		}
		this.gain(unit, target.newStateList, 1);
		unit.removeBuff(typesOf(target.existStateList));
		unit.setAngry(target.angel);
	}

	/** A change of life that is no hit. Without a kind no number shows it. */
	TakeDamage(teamType: number, site: number, amount: number, kind: HitNumKind | null): void {
		const unit = this.fighterAt(teamType, site);
		if (unit) this.changeLife(unit, amount, kind);
	}

	private changeLife(unit: NewFightHead, amount: number, kind: HitNumKind | null, words?: readonly TextId[]): void {
		unit.takeDamage(amount);
		this.onLife();
		const number = kind && hitNumber(amount, kind, this.style.speed, words);
		const width = Math.max(0, ...(number?.children ?? []).map((part) => part.width * part.scale));
		if (number) this.float(number, unit, amount > 0 ? -50 : -30, width / 2 + 10);
	}

	// ---- buffs

	executeBeforeOrder(section: BuffSection): void {
		this.showSection(section, 0);
	}
	executeAfterOrder(section: BuffSection): void {
		this.showSection(section, 1);
	}
	private showSection({ teamType, AddList, oldList }: BuffSection, firstSlot: number): void {
		for (const { tankSite, statusList } of AddList)
			this.gain(this.fighterAt(teamType, tankSite), statusList, firstSlot);
		for (const { tankSite, statusList } of oldList) this.fighterAt(teamType, tankSite)?.removeBuff(typesOf(statusList));
	}

	private gain(unit: NewFightHead | null, buffs: StatusList, firstSlot: number): void {
		if (!unit || unit.dead) return;
		for (const { type, value, slot } of buffsOf(buffs)) {
			if (!this.style.silentBuffs.includes(type)) this.showBuffIcon(type, unit, firstSlot + slot);
			this.showBuffAnimation(unit, type, value);
		}
	}
	private showBuffIcon(type: number, unit: NewFightHead, slot = 0): void {
		const word = buffWord(type, slot, this.style.speed);
		if (word) this.float(word, unit, -56, word.width * 0.6);
	}
	/** What a buff does at once. */
	private showBuffAnimation(unit: NewFightHead, type: number, value: number): void {
		if (type === B.STATUS_UPANGER) unit.changeAnger(value);
		else if (type === B.STATUS_REDUCEANGER) unit.changeAnger(-value);
		else if (type === B.STATUS_UPHP) this.changeLife(unit, value, HitNumType.HUIFU);
		else unit.addBuffByType(type);
	}
}

const typesOf = (list: StatusList): number[] => buffsOf(list).map(({ type }) => type);
