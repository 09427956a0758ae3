/** The timed steps of a row of `SkillConfig`: shares of the damage, sounds, and the targets' reactions. */
import { wordsOfHit } from "#battle/hit-numbers";
import { type ConfigRow, int, num } from "#cfg/table";
import { AudioManager, type SoundId } from "#model/audio-manager";
import { BuffIconType, HitNumType } from "#model/battle/kinds";
import { hitOf } from "#model/battle/order";
import { TREMOR } from "./field";
import { beatBack, beatShake, showHurt } from "./hurt";
import { convertSkillConfigStr, type TimedStep } from "./rules";
import { type Turn, targetsOf } from "./turn";

export type SkillConfig = ConfigRow<"SkillConfig">;

/** Values of `ShockScreen`. */
const SHAKES = { AT_DAMAGE: 1, AT_HITS: 2 };
/** A value of `StrikeAction`; any other shakes the target. */
const KNOCKS_BACK = 1;
/** Without a step of its own an attack still has to land, or its order would never end. */
const ALL_AT_ONCE: TimedStep = { time: 0.3, per: "100" };

/** The last damage step that is listed applies the outcome. `effectName` plays on the targets at each hit step. */
export function SkillConfigHandle(
	turn: Turn,
	config: SkillConfig | null,
	effectName = config?.StrikeEffects ?? "",
): void {
	const { field } = turn;
	const shakeIf = (kind: number): void => {
		if (int(config?.ShockScreen) === kind) field.showShakeEffect(1, TREMOR);
	};
	field.counters.begin();
	const listed = convertSkillConfigStr(config?.ConfigStr);
	const damageSteps = listed.length > 0 ? listed : [ALL_AT_ONCE];
	for (const step of damageSteps)
		field.later(step.time, () => {
			shakeIf(SHAKES.AT_DAMAGE);
			SkillConfigCallback(turn, num(step.per) || 0);
			if (step === damageSteps.at(-1)) showHurt(turn);
		});
	const hitSteps = convertSkillConfigStr(config?.heart);
	for (const { time, per } of [...convertSkillConfigStr(config?.fire), ...hitSteps])
		field.later(time, () => AudioManager.playEffectByID(per as SoundId));
	for (const { time } of hitSteps)
		field.later(time, () => {
			shakeIf(SHAKES.AT_HITS);
			EffectConfigCallback(turn, effectName, int(config?.StrikeAction) === KNOCKS_BACK);
		});
}

function SkillConfigCallback(turn: Turn, percent: number): void {
	const { counters, effectLayer } = turn.field;
	for (const [role, { state, damage }] of targetsOf(turn)) {
		counters.countHit();
		const { isDodged, isCritical, isPlain } = hitOf(state);
		if (isDodged) continue;
		const share = Math.trunc((damage * percent) / 100);
		if (share > 0) effectLayer.showHitNum(role, share, isCritical ? HitNumType.BAOJI_HUIFU : HitNumType.HUIFU);
		else
			effectLayer.showHitNum(
				role,
				share,
				isPlain ? HitNumType.MINGZHONG : HitNumType.BAOJI_SHANGHAI,
				wordsOfHit(state),
			);
	}
}

function EffectConfigCallback(turn: Turn, effectName: string, knocksBack: boolean): void {
	const { field } = turn;
	const { hurtTeamType } = turn.action;
	for (const [role, { site, state, damage }] of targetsOf(turn)) {
		if (hitOf(state).isDodged)
			field.effectLayer.showBuffIcon(BuffIconType.STATUS_SHANBI, field.getRolePos(hurtTeamType, site));
		else if (damage >= 0) continue;
		else if (knocksBack && !role._isBoss) beatBack(role);
		else beatShake(role);
		field.createEffect(hurtTeamType, site, effectName);
	}
}
