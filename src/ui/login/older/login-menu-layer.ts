/*
 * Offers three ways into the older login: register, reuse the stored account, or type one into a
 * form laid over the menu. They meet in `logIn`, which sends the request only when an address has
 * been noted. The answer does not return to the sender: the menu listens through `NetManager`
 * while it is entered, and `onmessage` leads on to the game or to somebody new's beginning.
 */
import { bigImage_denglu_tian_webp, ui_denglu_denglu_json, ui_denglu_zhudenglu_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, director, EditBox, find, Node, Picture, pt, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { storedAccount } from "#model/login/stored-account";
import { MSG_auto_register } from "#msg/login";
import { MSG_ID_LOGIN, MSG_Login } from "#msg/login-legacy";
import { isMsg, MSG_STATE_OK } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { enterWithoutRole, enterWithRole } from "./into-the-game";

/** The older login goes to the server that the start screen has noted. */
function logIn(): void {
	// The start screen's `savePlayer` writes "ip" before it opens this menu. Without it nothing is
	// sent and the player gets a tip.
	if (storage.get("ip")) MSG_Login.send();
	else UI_Tools.showTips(STRID.MYXF);
}

/** Register, log in quickly, or with an account. Only the older start screen opens it. */
export class TopLoginMenuLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_denglu_zhudenglu_json), 1);

	constructor() {
		super();
		const splash = this.addChild(new Picture(bigImage_denglu_tian_webp), 0);
		splash.position = pt(director.width / 2, director.height / 2);
		splash.opacity = 100;
		UI_Tools.setUICenter(this.ui);
		UI_Tools.onClick(find(this.ui, "btn_zdl_zhuce", Button), () => this.register());
		UI_Tools.onClick(find(this.ui, "btn_zdl_kuaisudenglu", Button), () => this.logInQuickly());
		UI_Tools.onClick(find(this.ui, "btn_zdl_denglu", Button), () => this.addChild(new LoginSonLayer(), 2));
	}

	/**
	 * Registered from entering to leaving, since `onmessage` is the one place here where the login
	 * reply is taken.
	 */
	protected override onEnter(): void {
		NetManager.Register(this);
	}
	protected override onExit(): void {
		NetManager.UnRegister(this);
	}

	private register(): void {
		MSG_auto_register.send((reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK || !reply) return;
			MSG_auto_register.recv(reply);
			logIn();
		});
	}
	/**
	 * A device without a stored id gets a new account instead, by the same path as the register
	 * button.
	 */
	private logInQuickly(): void {
		const known = storedAccount.get();
		if (!known?.id) return this.register();
		Object.assign(DataManager, { id: known.id, password: known.password });
		logIn();
	}

	onmessage(reply: Net_Client): void {
		// Other messages and failed logins end here without a tip.
		if (!isMsg(reply.getMsgID(), MSG_ID_LOGIN) || Number(reply.getMsgState()) !== MSG_STATE_OK) return;
		MSG_Login.recv(reply);
		// 0 means that the account has no role yet. The callback runs only where the role screen
		// opens; on the way through the prologue this menu is not removed by it.
		if (MSG_Login.serverInfo.isCreaterole === 0) enterWithoutRole(() => this.remove());
		else enterWithRole();
	}
}

/** The form for account and password. The menu below hears the reply. */
class LoginSonLayer extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_denglu_denglu_json), 2);
	private readonly account = find(this.ui, "tf_dl_yonghuming", EditBox);
	private readonly password = find(this.ui, "tf_dl_mima", EditBox);

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		// The fields are filled only when both halves are stored; half an account leaves the form
		// blank.
		const { id = "", password = "" } = storedAccount.get() ?? {};
		if (id && password) {
			this.account.text = id;
			this.password.text = password;
		}
		find(this.ui, "btn_dl_fanhui", Button).onTap(() => this.remove());
		find(this.ui, "btn_dl_denglu", Button).onTap(() => this.send());
	}

	private send(): void {
		const [id, password] = [this.account.text, this.password.text];
		if (!id || !password) return UI_Tools.showTips(STRID.YHMHMM);
		Object.assign(DataManager, { id, password });
		// Stored before the server has answered, so the form offers this pair again whatever the
		// reply says.
		storedAccount.set({ id, username: "", password });
		logIn();
	}
}
