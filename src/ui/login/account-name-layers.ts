/** Two ways to an account with a name: a new one, or the quick account that this device has. */
import { ui_zhanghao_bangding_json, ui_zhanghao_zhuce_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { DataManager } from "#model/data-manager";
import { SHORTEST_PASSWORD } from "#model/login/name-rules";
import { type AskedName, storedAccount } from "#model/login/stored-account";
import { MSG_auto_binding, MSG_auto_register, MSG_RESULT_USER } from "#msg/login";
import type { ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { accountField, isComplete, NAME_REFUSALS, type NewName } from "./account-fields";
import { tryName } from "./asked-name";
import type { LoginReply } from "./login-layer";

/** Names of the form's widgets: three fields and two buttons. */
interface Form {
	layout: string;
	username: string;
	password: string;
	again: string;
	send: string;
	back: string;
}

abstract class NameLayer extends TopBaseLayer {
	protected callback: LoginReply = () => {};

	constructor(form: Form) {
		super();
		const ui = this.addChild(UI_Tools.getUI(form.layout));
		UI_Tools.setCenterUIPos(ui);
		const username = accountField(ui, form.username, STRID.DJSR);
		const password = accountField(ui, form.password, makeStr(STRID.ZSLWZF, SHORTEST_PASSWORD));
		const again = accountField(ui, form.again, STRID.DJSR);
		UI_Tools.onClick(find(ui, form.send, Button), () => {
			const typed = { username: username.text.trim(), password: password.text, again: again.text };
			if (isComplete(typed)) this.send(typed);
		});
		UI_Tools.onClick(find(ui, form.back, Button), () => this.onReturn());
	}

	open(callback: LoginReply): void {
		this.callback = callback;
	}

	/** The form is filled in. */
	protected abstract send(typed: NewName): void;
	protected abstract close(): void;

	protected nameAccount(id: RowId, typed: NewName): void {
		const { username, password, again } = typed;
		const refused = (why: string | undefined): void => {
			storedAccount.noteAsked(id);
			if (why) UI_Tools.showTips(why);
		};
		const heard: ReplyCallback<"1003"> = (reply, stateCode) => {
			const why = NAME_REFUSALS[stateCode];
			if (stateCode === MSG_RESULT_USER.OK) this.named(id, typed, reply?.username);
			// Perhaps it is this very name, from a request whose reply was lost.
			else if (stateCode === MSG_RESULT_USER.HAVEBINDING) this.lookForName(id, typed, () => refused(why));
			else refused(why);
		};
		storedAccount.noteAsked(id, { username, password });
		MSG_auto_binding.send(id, username, password, again, heard, () => this.lookForName(id, typed));
	}

	/** Nobody has heard whether the account has got this name. */
	protected lookForName(id: RowId, name: AskedName, isNot = (): void => {}): void {
		tryName(id, name, (reply) => this.named(id, name, reply?.username), isNot);
	}
	/** `told`: the name as the server writes it. Some send nothing back. */
	private named(id: RowId, { username, password }: AskedName, told?: string): void {
		MSG_auto_binding.recv({ id: int(id), username: told || username, userPwd: password });
		this.onReturn();
	}

	/** Back to the login, which knows the new name by then. Without one it shows the same account again. */
	private onReturn(): void {
		SceneManager.getTopLayer().showZEPHLoginOfLoginLayer(this.callback, String(DataManager.id));
		this.close();
	}
}

export class ZEPHLoginOfRegister extends NameLayer {
	/** The quick account that gets the name. A refused name leaves it for the next try, and the device's own untouched. */
	private id = 0;

	constructor() {
		super({
			layout: ui_zhanghao_zhuce_json,
			username: "tf_zhzc_zhanghao",
			password: "tf_zhzc_mima",
			again: "tf_zhzc_qurenmima",
			send: "btn_zhzc_zhuce",
			back: "btn_zhzc_fanhui",
		});
	}

	protected override send(typed: NewName): void {
		if (this.id) return this.nameAccount(this.id, typed);
		const heard: ReplyCallback<"1002"> = (reply, stateCode) => {
			if (stateCode !== MSG_RESULT_USER.OK || !reply?.id) return UI_Tools.showTips(STRID.ZCZHSB);
			this.id = reply.id;
			this.nameAccount(this.id, typed);
		};
		MSG_auto_register.send(heard);
	}
	protected override close(): void {
		SceneManager.getTopLayer().removeZEPHLoginOfRegisterLayer();
	}
}

export class ZEPHLoginOfBinding extends NameLayer {
	constructor() {
		super({
			layout: ui_zhanghao_bangding_json,
			username: "tf_zhbd_zhanghao",
			password: "tf_zhbd_mima",
			again: "tf_zhbd_quedingmima",
			send: "btn_zhbd_bangding",
			back: "btn_zhbd_fanhui",
		});
	}

	protected override send(typed: NewName): void {
		const { id } = DataManager;
		const asked = storedAccount.find(String(id))?.asked;
		if (asked) this.lookForName(id, asked, () => this.nameAccount(id, typed));
		else this.nameAccount(id, typed);
	}
	protected override close(): void {
		SceneManager.getTopLayer().removeZEPHLoginOfBindingLayer();
	}
}
