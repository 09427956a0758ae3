/*
 * Plays the opening animation of an arena duel, with both duellists hung on its bones, then takes
 * itself off and calls back. One layer is kept for all duels: `initData` fills the two forms, and
 * the static `show` puts the layer on top and picks the animation by the team in the fight's
 * message. `show` fills in no duellist, so `initData` has to come first. The message should be
 * there by then too, since without one the player counts as first.
 */
import { getIconPath, ui_fuben_zhandouxianshou_json } from "#cfg/res";
import { find, Node, Panel, pt, Text } from "#kit";
import type { ArenaRole } from "#model/arena/ladder";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_arena_fight } from "#msg/arena";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { whenOver } from "./figures";
import { centre } from "./rules";

/** One duellist: head, name and fight value. The second form is the first one's mirror. */
class ArenaBattleStartUI extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_fuben_zhandouxianshou_json));
	private readonly headIcon = new ItemCell(true);

	constructor(private readonly form: 1 | 2) {
		super();
		this.ui.anchor = pt(0.5, 0.5);
		find(this.ui, `pl_fbzd_xianshou${form}`, Panel).visible = true;
		const place = find(this.ui, `img_fbzdxs${form}_juese`, Panel);
		// The icon takes over position, scale and depth of the panel in the design and becomes its
		// sibling, so moving that panel moves the head as well.
		Object.assign(this.headIcon, { anchor: pt(0.5, 0.5), position: place.position, scale: place.scale });
		place.parent?.addChild(this.headIcon, place.depth);
	}

	/** Without an opponent: the player. */
	initData(opponent?: ArenaRole): void {
		const player = DataManager.roleBaseInfo;
		const { rolename, quality } = opponent ?? player;
		// `kind` is looked up only for an opponent and `lead` only for the player, so the icon
		// comes from one of them, or is empty if that lookup finds nothing.
		const kind = opponent && DataManager.getBaseTankInfoById(opponent.tankid);
		const lead = opponent ? undefined : TankManager.getTankInfo(player.tankSeqid);
		this.headIcon.setIcon(kind ? getIconPath(kind.TankHeadportrait) : (lead?.getIconSrc() ?? ""));
		// An opponent's head shows the quality of his tank, but his name is coloured by his own.
		// The player has no `kind`, so both go by his.
		this.headIcon.setQuality(kind?.TankQuality ?? quality);
		const nameLabel = find(this.ui, `lb_fbzdxs${this.form}_mingcheng`, Text);
		nameLabel.text = rolename;
		nameLabel.color = UI_Tools.getColorWithQuality(quality, true);
		Parts.write(this.ui, `alb_fbzdxs${this.form}_zhanli`, String(opponent?.fighting ?? player.fight));
	}
}

/** Opens a duel of the arena, and shows who strikes first. */
export class ArenaBattleStartLayer extends Node {
	static instance: ArenaBattleStartLayer | null = null;
	static getInstance(): ArenaBattleStartLayer {
		ArenaBattleStartLayer.instance ??= new ArenaBattleStartLayer();
		return ArenaBattleStartLayer.instance;
	}
	static show(callback: () => void): void {
		SceneManager.getTopLayer().addChild(ArenaBattleStartLayer.getInstance()).show(callback);
	}

	private readonly anim = this.addChild(UI_Tools.createUIAnimation("dz_jingjichang"));
	private readonly redUI = new ArenaBattleStartUI(1);
	private readonly blueUI = new ArenaBattleStartUI(2);

	constructor() {
		super();
		// Each showing ends with the layer's removal, while `instance` goes on pointing to it for
		// the next duel, so it must outlast that.
		this.retained = true;
		this.anim.position = centre();
		this.anim.bone("Layer5").replace(this.redUI);
		this.anim.bone("Layer7").replace(this.blueUI);
	}

	initData(opponent: ArenaRole): void {
		this.redUI.initData(opponent);
		this.blueUI.initData();
	}

	private show(callback: () => void): void {
		const isPlayerFirst = (MSG_arena_fight.serverInfo?.Team ?? 0) === 0;
		this.anim.play(isPlayerFirst ? 1 : 0);
		whenOver(this.anim, () => {
			// Goes before the callback, which may then open another screen, or this layer again,
			// without finding it still in place.
			this.remove();
			callback();
		});
	}
}
