import { ui_shengji_tanke2_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { Button, find, Node, Picture, pt, Text, type TouchHandler, Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";

/** A place for something that is fed or taken apart: its figure or picture, its name, and a button that takes it back. */
export class TankItemLayout extends Widget {
	static readonly TYPE_ARMATURE = 0;
	static readonly TYPE_IMAGE = 1;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_shengji_tanke2_json));
	private readonly _name = find(this.ui, "lb_shengjitk2_mingcheng", Text);
	private readonly _roleAni = this.ui.addChild(new RoleAni());
	readonly imgIcon = this._roleAni.addChild(new Picture());
	/** Callers find this widget as its parent's parent. */
	readonly btnClose = find(this.ui, "btn_shengjitk2_quxiao", Button);

	constructor() {
		super();
		this.size = this.ui.size;
		this._roleAni.position = find(this.ui, "img_shengjitk2_tanke", Node).position;
		this._roleAni.scale = 0.65;
		this.imgIcon.anchorY = 0;
		this.imgIcon.position = pt(this._roleAni.width / 2, 0);
		this.imgIcon.visible = false;
	}

	/** It takes the taps on whatever stands here. */
	get figure(): Widget {
		return this._roleAni;
	}

	/** `src`: a picture's path, or the name of a hero's figure. */
	setIcon(src: string, type: number = TankItemLayout.TYPE_ARMATURE): void {
		const isImage = type === TankItemLayout.TYPE_IMAGE;
		this.imgIcon.visible = isImage;
		if (isImage) this.imgIcon.file = src;
		this._roleAni.reload(isImage ? "" : src);
		this._roleAni.playStandAni();
	}
	setIconScale(scale: number): void {
		this._roleAni.scale = scale;
	}
	setName(name: string, quality: RowId, isTank = true): void {
		this._name.text = name;
		this._name.color = UI_Tools.getColorWithQuality(quality, isTank);
	}

	addTouchEventOfIcon(selector: TouchHandler, target?: object): void {
		this._roleAni.onTouch(selector.bind(target));
	}
	addTouchEventOfClose(selector: TouchHandler, target?: object): void {
		this.btnClose.onTouch(selector.bind(target));
	}
}
