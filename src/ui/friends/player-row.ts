import { find, Panel, Picture, parseColor } from "#kit";
import type { RoleFriendInfo } from "#model/friends/role-friend-info";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";

const ONLINE = { color: parseColor("#1f7a34"), lamp: "skin/seal-green" };
const AWAY = { color: parseColor("#805c28"), lamp: "skin/lamp-off" };

/** The layouts name their parts alike, but for a prefix and the text of who is online. */
interface Look {
	layout: string;
	prefix: string;
	state: string;
}

/** A face with a name, power and guild, and a lamp that burns while the player is online. */
export abstract class PlayerRow extends LayoutRow<RoleFriendInfo> {
	protected readonly head: ItemCell;

	constructor(private readonly look: Look) {
		super(look.layout);
		this.head = ItemCell.inBox(find(this.ui, `img_${look.prefix}_icon`, Panel), true);
	}

	protected showPlayer(player: RoleFriendInfo, guild = player.guidName): void {
		const { prefix, state } = this.look;
		const { color, lamp } = player.lastLog > 0 ? AWAY : ONLINE;
		this.head.setQuality(player.quality);
		this.head.setIcon(player.getIconSrc());
		this.write(`lb_${prefix}_mingcheng`, player.name).color = UI_Tools.getColorWithQualityBlack(
			this.head.raised(player.quality),
		);
		this.write(`lb_${prefix}_zhanli`, UI_Tools.getNumString(player.zhanli));
		this.write(`lb_${prefix}_juntuan`, guild);
		this.write(state, player.getLeaveStr()).color = color;
		find(this.ui, "img_lamp", Picture).file = lamp;
	}
}
