import { bigImage_duanzao_tiejiangpu_webp } from "#cfg/res";
import type { RoleEquip } from "#model/record/role-equip";
import { Showpiece } from "#ui/widgets/showpiece";

/** The smithy, with the piece floating above the anvil. */
export class Anvil extends Showpiece {
	constructor() {
		super({ painting: bigImage_duanzao_tiejiangpu_webp, life: "duanzao_luhuo" });
	}

	show(piece: RoleEquip): void {
		this.present(piece.getFigureSrc(), piece.getQuality(), piece.equipLianJinLevel > 0);
	}
}
