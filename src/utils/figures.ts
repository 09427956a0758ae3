/** Figures and particles that screens add in code, and what they put into a figure's bones. */
import { ROLE_SEX } from "#cfg/hero-kinds";
import { DIR_BATTLE, DIR_NEWUIANIM, DIR_UIANIMATION } from "#cfg/res";
import { switches } from "#cfg/switches";
import { Armature, files, type Node, Particles, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { followRecord } from "./follow-record";
import { RoleAni } from "./role-ani";

export const Figures = {
	createUIAnimation: (name: string): Armature => new Armature(`${DIR_UIANIMATION}${name}.csb`),
	createNewUIAnimation: (name: string): Armature => new Armature(`${DIR_NEWUIANIM}${name}.csb`),
	/** Battle effects stand in the folder itself or in one of their own. */
	createSceneEffectAnimation(name: string): Armature {
		const flat = `${DIR_BATTLE}${name}`;
		return new Armature(files.exists(`${flat}.json`) ? `${flat}.csb` : `${flat}/${name}.csb`);
	},
	createParticle: (file: string): Particles => new Particles(`${DIR_NEWUIANIM}${file}.plist`),

	changeBoneTexture: (figure: Armature, bone: string, file: string): void =>
		figure.bone(bone).replace(new Picture(file)),
	changeBoneDisplay: (figure: Armature, bone: string, display: Node): void => figure.bone(bone).replace(display),
	changeBoneDisplayWithArmature(bone: ReturnType<Armature["bone"]>, name: string): void {
		const folder = switches.IS_TEST_ANI ? "test/" : "res/roleani/";
		bone.replace(new Armature(`${folder}${name}/${name}.csb`));
	},

	getArmatureNameById: (id: number | string): string | undefined => DataManager.getArmatureInfoById(id)?.ani,
	/** Frames a second, as a figure plays them now. */
	getArmatureFps: (figure: Armature, scale = 1): number => (figure.pace / scale) * 60,
	/** The player's own figure, standing in the uniform that he wears; it changes when he does. */
	getMainRoleAni(shadow = false): RoleAni {
		const lead = new RoleAni("", shadow);
		const dress = followRecord(lead, () => {
			lead.reload(DataManager.roleBaseInfo.getMainTank()?.getArmatureName());
			lead.playStandAni();
		});
		dress();
		return lead;
	},
	/** The same on the patrol's map, where one of several figures shows him from before or from behind. */
	createWalkingLead(facing: string, side: "front" | "back" = "front"): Armature {
		const { sex } = DataManager.roleBaseInfo;
		const lead = Figures.createNewUIAnimation(sex === ROLE_SEX.MALE ? facing : `${facing}1`);
		const wear = (bone: string, picture: string): void => {
			const uniform = DataManager.roleBaseInfo.getMainTank()?.getArmatureName();
			const shown = lead.bone(bone).display;
			if (uniform && shown instanceof Picture) shown.file = `res/roleani/${uniform}/${picture}.webp`;
		};
		const dress = followRecord(lead, () => {
			wear("body", side);
			wear("behind", `${side}Behind`);
		});
		dress();
		return lead;
	},
	/** The shops and dice boards that ask for one keep their still picture. */
	createNPCAnimation(_image: Node): void {},

	/** 0: as it is, 1: the flash of a hit. */
	shaderArmature(figure: Armature, type: number): void {
		if (type === 0) figure.effect = "";
		if (type === 1) figure.effect = "sepia";
	},
};
