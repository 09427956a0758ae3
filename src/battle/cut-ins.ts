/** Before a skill lands, its hero and its name sweep across the middle of the window. */
import type { RowId } from "#cfg/table";
import { type Armature, type Color, director, Node, pt, Text, TITLE_FACE } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { sideOf, TeamType } from "#model/battle/kinds";
import { getImageInfoById } from "#model/tables/hero-image";
import { RoleAni } from "#utils/role-ani";
import { BattleTools } from "./battle-tools";
import { playOnce } from "./timing";

/** A hero of this kind for a bone; nobody when the tables don't know it. */
export function heroFigure(kind: RowId | undefined): RoleAni {
	const figure = new RoleAni(getImageInfoById(kind ?? "")?.armature);
	figure.playStandAni();
	return figure;
}

abstract class CutIn extends Node {
	protected readonly anim: Armature;

	/** `callback` runs once, at the end. */
	constructor(effect: string, callback: () => void, speed: number) {
		super();
		this.anim = this.addChild(BattleTools.createEffect(effect, this));
		this.anim.position = pt(director.width / 2, director.height / 2);
		this.anim.speed = speed;
		playOnce(this.anim, () => {
			this.remove();
			callback();
		});
	}

	protected write(bone: string, skillName: string, color: Color, width: number): Text {
		const name = new Text(skillName);
		name.font = { face: TITLE_FACE, size: 48, bold: true };
		name.color = color;
		name.align = "center";
		name.setOutline(0x1c0a04, 3);
		name.setBox(width);
		this.anim.bone(bone).replace(name);
		return name;
	}

	protected override onDestroy(): void {
		BattleTools.removeAllArmatureFile(this);
	}
}

const BAND_COLOR = { [TeamType.RED]: 0xf0962e, [TeamType.BLUE]: 0xb0408c };

/** For one hero's skill. The enemy's comes from the other side, in another colour. */
export class FightAnimLayer extends CutIn {
	constructor(report: BattleData, teamType: number, site: number, skillName: string, callback: () => void, speed = 1) {
		super("Poke_texie", callback, speed);
		const side = sideOf(teamType);
		const facing = side === TeamType.RED ? 1 : -1;
		this.anim.scaleX = facing;
		this.anim.color = BAND_COLOR[side];
		this.anim.bone("Layer4").replace(heroFigure(report.getBattleRoleFromSite(side, site)?.roleId));
		this.write("Layer5", skillName, 0xffffff, 340).scaleX = facing;
	}
}

/** For the skill of two hero kinds together. */
export class FightAnimSuperLayer extends CutIn {
	constructor(skillName: string, first: RowId | undefined, second: RowId | undefined, callback: () => void, speed = 1) {
		super("Poke_heti_texie", callback, speed);
		this.anim.bone("Layer9").replace(heroFigure(first));
		this.anim.bone("Layer20").replace(heroFigure(second));
		this.write("Layer11", skillName, 0xffdf5f, 660);
	}
}
