/*
 * Draws one place of a lineup, with an animated figure and a plate of name, level and morale.
 * Three entry points cover the player's own hero, a known rival and an unscouted one. The first
 * two bring their data into one common shape for `showHero`; the masked one goes straight to the
 * shared drawing steps. A panel can be switched between these looks, so each draw sets again what
 * another may have changed.
 */
import { getIconPath, ui_tianzhan_kfz_zhenrong1_2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { BLACK, type Color, find, Node, Panel, pt, rgb, size, Text, WHITE, Widget } from "#kit";
import { SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import type { RivalHero } from "#model/hegemony/rivals";
import type { RoleTank } from "#model/record/role-tank";
import { imageOf } from "#model/tables/hero-image";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";

export const UNKNOWN = "???";
const MASKED_COLOR = rgb(255, 96, 0);
/** Whose shadow stands for any hero who has not been scouted. */
const ANYBODY = "nanzhujue";
const LARGEST_FIGURE = 0.8;
/** A figure stands behind the plate, and may reach a little into the row above. */
const BELOW_FIGURE = 44;

/**
 * What `showHero` needs, whether the hero comes from the player's record or from a rival's data.
 */
interface Shown {
	kind: number;
	name: string;
	quality: number;
	icon: string;
	level: number;
	morale: number;
}

/** One site of a lineup, the player's or a rival's: the hero on the ground, and his plate. */
export class UI_CrossServerHegemony_HeroPanel extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tianzhan_kfz_zhenrong1_2_json));
	private readonly figure = find(this.ui, "panel_feet", Panel).addChild(new RoleAni("", true));
	private readonly itemHero = ItemCell.inBox(find(this.ui, "img_kfzzr1_2_icon1", Panel), true);

	/** One in each of the boxes that are called `prefix` and a site. */
	static inBoxes(root: Node, prefix: string): UI_CrossServerHegemony_HeroPanel[] {
		// Panels are built through here, as the constructor is private. A box must exist for each
		// entry of `SITES`, named by the prefix and the site.
		return SITES.map((site) => new UI_CrossServerHegemony_HeroPanel(find(root, prefix + site, Panel), site));
	}

	private constructor(
		box: Node,
		readonly site: number,
	) {
		super();
		this.name = `hero${site}`;
		this.anchor = pt(0, 0);
		this.size = size(box.width, box.height);
		// The figure shrinks to fit its box but never exceeds 0.8. With a figure 200 high, a box
		// of 164 gives (164 - 44) / 200 = 0.6, while a box of 244 would give 1 and is held at 0.8.
		this.figure.scale = Math.min(LARGEST_FIGURE, (box.height - BELOW_FIGURE) / this.figure.height);
		find(this.ui, "lb_kfzzr1_2_mingcheng", Text).keepsToOneLine = true;
		Parts.write(this.ui, "alb_kfzzr1_2_zhenwei", site);
		box.addChild(this);
	}

	showOwn(hero: RoleTank | undefined): void {
		this.visible = hero !== undefined;
		if (!hero) return;
		const { tankID: kind, tankLevel: level, tankdamping: morale } = hero;
		this.showHero({
			kind,
			level,
			morale,
			name: hero.getFullName(),
			quality: hero.getQuality(),
			icon: hero.getIconSrc(),
		});
		// Has to follow `showHero`, because `stand` hides this part at every draw. It then appears
		// for heroes other than the lead, who cannot be exchanged.
		this.part("img_kfzzr1_2_genghuan").visible = !hero.isLead();
	}

	/** A lead has his player's name and quality. */
	showRival(hero: RivalHero | null | undefined, playerName: string, playerQuality: number): void {
		const row = hero ? DataManager.getBaseTankInfoById(hero.kind) : undefined;
		// No hero at the site and a hero whose kind has no table row are treated alike: the panel
		// disappears.
		this.visible = Boolean(row);
		if (!hero || !row) return;
		const isLead = TankManager.isLeadByTankId(hero.kind);
		const name = TankManager.getHeroFullName(isLead ? playerName : row.Tankname, hero.breakLevel, isLead);
		const quality = isLead ? playerQuality : int(row.TankQuality);
		// The spread brings kind, level and morale; the fields after it win over any of the same
		// name in the rival's data.
		this.showHero({ ...hero, name, quality, icon: getIconPath(row.TankHeadportrait) });
	}

	showMasked(): void {
		this.visible = true;
		this.stand(ANYBODY, true);
		// The morale text is passed complete, so the unknown mark carries no percent sign.
		this.writePlate(UNKNOWN, MASKED_COLOR, UNKNOWN, UNKNOWN);
	}

	private showHero({ kind, name, quality, icon, level, morale }: Shown): void {
		const row = DataManager.getBaseTankInfoById(kind);
		// A kind without a row gives an empty armature name, and the plate is still written.
		this.stand(row ? imageOf(row).armature : "", false);
		this.itemHero.setIcon(icon);
		this.itemHero.setQuality(quality);
		this.writePlate(name, UI_Tools.getColorWithQuality(quality, true), level, `${morale}%`);
	}

	private stand(armature: string | undefined, isMasked: boolean): void {
		this.figure.reload(armature);
		this.figure.playStandAni();
		const body = this.figure.getArmature();
		// Black turns the figure into a shadow. White must be set in the other case, since the
		// same figure may have been masked before.
		if (body) body.color = isMasked ? BLACK : WHITE;
		this.part("img_kfzzr1_2_icon1").visible = !isMasked;
		this.part("img_kfzzr1_2_icon2").visible = isMasked;
		this.part("img_kfzzr1_2_genghuan").visible = false;
	}

	private writePlate(name: string, color: Color, level: number | string, morale: string): void {
		// The color is set together with the name at each call, so the masked color does not stay
		// on a hero who has since been scouted.
		Parts.write(this.ui, "lb_kfzzr1_2_mingcheng", name).color = color;
		Parts.write(this.ui, "lb_kfzzr1_2_dengji", level);
		Parts.write(this.ui, "lb_kfzzr1_2_shiqi", morale);
	}

	private part(name: string): Node {
		return find(this.ui, name, Node);
	}
}
