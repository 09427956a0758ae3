/** The signs that hover over the buildings of the hall. */
import { type Node, type Point, pt } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

export const ArmyGroupState = {
	ARMYGROUPSTATE_KESHOUHUO: 0,
	ARMYGROUPSTATE_JIANGLI: 1,
	ARMYGROUPSTATE_JIANSHE: 2,
	ARMYGROUPSTATE_SHENGQING: 3,
	ARMYGROUPSTATE_YISHUAXIN: 4,
	ARMYGROUPSTATE_GONGDA: 5,
} as const;
export type Badge = (typeof ArmyGroupState)[keyof typeof ArmyGroupState];

const NAME = "stateAction";
const DEPTH = 100;
/** Below the building's upper edge. */
const SUNK = 50;

/** A building has one at most, and keeps the first. They are told apart by their buildings' tags. */
export function playArmyGroupStateAction(building: Node, badge: Badge, position?: Point): void {
	const { parent, tag, x, y, height, anchorY } = building;
	if (!parent || parent.children.some((one) => one.name === NAME && one.tag === tag)) return;
	const isAttack = badge === ArmyGroupState.ARMYGROUPSTATE_GONGDA;
	const sign = parent.addChild(
		UI_Tools.createNewUIAnimation(isAttack ? "dz_lingdixunluo" : "dz_keshouhuo"),
		DEPTH,
		tag,
	);
	sign.name = NAME;
	sign.position = position ?? pt(x, y + height * (1 - anchorY) - SUNK);
	sign.play(isAttack ? 0 : badge);
}
