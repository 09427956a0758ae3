/*
 * Stands an animated figure on the stage that Showpiece provides, in place of that widget's own
 * picture. Each call of dress passes the uniform's quality to the showpiece and reloads the
 * figure.
 */
import { bigImage_shizhuang_dian_webp } from "#cfg/res";
import { pt } from "#kit";
import type { RoleUniform } from "#model/record/role-uniform";
import { qualityOf } from "#model/uniform/wardrobe";
import { PIECE, Showpiece } from "#ui/widgets/showpiece";
import { RoleAni } from "#utils/role-ani";

/** The lead on a dais, before a folding screen. */
export class FittingRoom extends Showpiece {
	private readonly figure = this.stand.addChild(new RoleAni());

	constructor() {
		super({
			painting: bigImage_shizhuang_dian_webp,
			life: "baowu_huopen",
			success: "dz_shizhuangqianhua",
			largest: 380,
		});
		this.picture.visible = false;
		this.figure.position = pt(0, -PIECE / 2);
	}

	dress(uniform: RoleUniform): void {
		this.present("", qualityOf(uniform.getBaseInfo()));
		this.figure.reload(uniform.getArmatureName());
		// Comes after the reload, so that the stand animation plays on the new armature.
		this.figure.playStandAni();
	}
}
