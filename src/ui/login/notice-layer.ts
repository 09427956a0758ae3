import { ui_denglu_gonggao_json } from "#cfg/res";
import { Button, find, Text } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { countStep } from "#update/steps";
import { loginLayer } from "./login-scene";

/** What the game's makers have to tell before the login. It can be closed once the text has come, or won't come. */
export class TopLoginNoticeLayer extends TopBaseLayer {
	noticeData = "";
	isCanClose = false;
	private readonly Panel = this.addChild(UI_Tools.getUI(ui_denglu_gonggao_json));
	private readonly lb_dlgg_neirong = find(this.Panel, "lb_dlgg_neirong", Text);
	private readonly btn_dlgg_guanbi = find(this.Panel, "btn_dlgg_guanbi", Button);

	constructor() {
		super();
		UI_Tools.setCenterUIPos(this.Panel);
		UI_Tools.setEnableOutline(find(this.Panel, "lb_dlgg_biaoti", Text));
		UI_Tools.onClick(this.btn_dlgg_guanbi, () => this.onClose());
	}

	/** `text`: where it is known already. */
	open(text = ""): void {
		if (text) this.take(text);
		else this.updateInfo();
	}

	take(text: string): void {
		this.noticeData = text;
		this.isCanClose = true;
		this.updateInfo();
	}

	updateInfo(): void {
		this.lb_dlgg_neirong.text = this.noticeData;
		this.btn_dlgg_guanbi.bright = this.isCanClose;
	}

	/** Whoever took the notice away: the player can go on. */
	protected override onExit(): void {
		loginLayer()?.showLoginLayer();
	}

	private onClose(): void {
		if (!this.isCanClose) return;
		SceneManager.getTopLayer().removeLoginNoticeLayer();
		countStep("L_liucun_3_notice", "登陆_关闭公告");
		loginLayer()?.askChannel();
	}
}
