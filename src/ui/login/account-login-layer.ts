import { ui_zhanghao_denglu_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, listen, Text, vault } from "#kit";
import { DataManager } from "#model/data-manager";
import { isGMLogin } from "#model/debug-build";
import { NOBODY, STORED_ELSEWHERE, storedAccount } from "#model/login/stored-account";
import { MSG_auto_register, MSG_Chennel_Login, MSG_gm_login, MSG_RESULT_USER } from "#msg/login";
import type { ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { accountField } from "./account-fields";
import { tryName } from "./asked-name";
import type { LoginReply } from "./login-layer";

/** Seconds without a second request. */
const LOCK = 5;

/** Logs in with an account of the game's own, or makes a quick one. */
export class ZEPHLoginOfLogin extends TopBaseLayer {
	private callback: LoginReply = () => {};
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhanghao_denglu_json));
	private readonly account = accountField(this.ui, "tf_zhdl_zhanghao", STRID.DJSR);
	private readonly password = accountField(this.ui, "tf_zhdl_mima", STRID.DJSR);
	private readonly loginButton = find(this.ui, "btn_zhdl_denglu", Button);
	private readonly quickButton = find(this.ui, "btn_zhdl_kuaisudenglu", Button);
	private readonly registerButton = find(this.ui, "btn_zhdl_zhuce", Button);
	private readonly bindButton = find(this.ui, "btn_zhdl_bangding", Button);
	private readonly advice = find(this.ui, "lb_zhdl_shuoming", Text);
	private readonly welcome = this.advice.text;
	/** Whom the device has offered: nobody on a new one. */
	private known = NOBODY;
	/** The password that stands in its field without the player's doing. */
	private filledIn = "";

	constructor() {
		super();
		UI_Tools.setCenterUIPos(this.ui);
		this.account.onEdit((event) => event === "changed" && this.followAccount());
		this.password.onEdit((event) => {
			if (event === "changed") this.filledIn = "";
		});
		UI_Tools.onClick(this.loginButton, () => this.onLogin());
		UI_Tools.onClick(this.quickButton, () => this.onFastLogin());
		UI_Tools.onClick(this.registerButton, () => this.onRegister());
		UI_Tools.onClick(this.bindButton, () => this.onBinding());
		UI_Tools.onClick(find(this.ui, "btn_zhdl_guanbi", Button), () => this.close());
		listen(this, STORED_ELSEWHERE, () => this.onStoredElsewhere());
	}

	/** `account`: the number of the one that was to get a name. */
	open(callback: LoginReply, account = ""): void {
		this.callback = callback;
		this.initData(account);
	}
	protected override onEnter(): void {
		this.free();
	}

	/** With this account, or else the one that this device has used last. */
	private initData(account = ""): void {
		this.known = storedAccount.find(account) ?? storedAccount.get() ?? NOBODY;
		const { id, username } = this.known;
		this.account.text = username || id;
		this.password.text = "";
		this.loginButton.visible = Boolean(username || id);
		this.quickButton.visible = !this.loginButton.visible;
		this.followAccount();
	}

	/**
	 * "Play" would make a second account beside the one that another page has just made. But nobody's typing is lost, and
	 * whoever reads an account here logs in with that one.
	 */
	private onStoredElsewhere(): void {
		const { account, password, filledIn } = this;
		const { id, username } = this.known;
		const isUntouched = account.text === (username || id) && password.text === filledIn;
		if (!isUntouched || account.editing || password.editing) return;
		if (id === "" || storedAccount.get()?.id === id) this.initData();
	}

	/** Phone keyboards put a blank behind a word, and have wide digits; people write a number down in groups. */
	private get typed(): string {
		const number = this.account.text.normalize("NFKC").replace(/\s/g, "");
		return /^\d+$/.test(number) ? number : this.account.text.trim();
	}

	/**
	 * The account in the field is the one that gets a name, and that the buttons and the advice are about: several people
	 * may play on this device. A password that the player has typed stays.
	 */
	private followAccount(): void {
		const account = storedAccount.find(this.typed);
		const { id, username, password } = account ?? NOBODY;
		Object.assign(DataManager, { id: int(id) || 0, username, password });
		if (["", this.filledIn].includes(this.password.text)) this.password.text = this.filledIn = password;
		this.bindButton.visible = account !== null && !username;
		this.registerButton.visible = !this.bindButton.visible;

		const advice: string[] = [];
		if (!account) advice.push(vault.lasts ? this.welcome : STRID.LLQBJZH);
		else if (!username) advice.push(STRID.ZYLLQZD);
		const others = storedAccount.quickNumbers().filter((number) => number !== id);
		if (others.length > 0) advice.push(makeStr(STRID.OTHER_ACCOUNTS, others.join(", ")));
		this.advice.text = advice.join("\n");
		this.advice.visible = advice.length > 0;
	}

	// ---- taps

	private onLogin(): void {
		if (isGMLogin()) return MSG_gm_login.send(this.account.text, this.callback);
		if (!this.typed) return this.offerQuickAccount();
		this.logIn(this.loginButton);
	}

	private onFastLogin(): void {
		if (isGMLogin()) return MSG_gm_login.send(this.account.text, this.callback);
		if (this.typed) return this.logIn(this.quickButton);
		// Made by another page while somebody was typing here.
		if (storedAccount.quick()) return this.offerQuickAccount();
		this.makeAccount();
		this.lock(this.quickButton);
	}

	private logIn(button: Button): void {
		// Whoever has emptied the password's field again leaves it to the device.
		this.followAccount();
		const account = this.typed;
		if (!this.password.text) return UI_Tools.showTips(STRID.QSRMM);
		const quick = storedAccount.quick();
		if (!quick || quick.id === account) return this.send(button);
		this.ask(makeStr(STRID.YSFDL, account), () => {
			SceneManager.getTopLayer().removeZEPHLoginOfHintLayer();
			this.send(button);
		});
	}

	private send(button: Button): void {
		const account = this.typed;
		const { text: password } = this.password;
		const known = storedAccount.find(account);
		const heard: ReplyCallback<"1005"> = (reply, stateCode, msgId) => {
			this.callback(reply, stateCode, msgId);
			if (stateCode === MSG_RESULT_USER.OK || !this.running) return;
			this.free();
			// Nobody has mistyped anything: the server knows this account no more.
			const isQuick = known?.username === "" && known.password === password;
			if (isQuick && stateCode === MSG_RESULT_USER.ERROR) this.offerQuickAccount(known.id);
		};
		const logIn = (): void => MSG_Chennel_Login.send(account, password, heard);
		if (known?.asked) tryName(known.id, known.asked, heard, logIn);
		else logIn();
		this.lock(button);
	}

	private lock(button: Button): void {
		UI_Tools.setBtnEnabled(button, false);
		this.scheduleOnce(this.free, LOCK);
	}
	private readonly free = (): void => {
		this.unschedule(this.free);
		for (const button of [this.loginButton, this.quickButton]) UI_Tools.setBtnEnabled(button, true);
	};

	private offerQuickAccount(unknown?: string): void {
		this.ask(STRID.SFCJLS, this.onSure, unknown);
	}
	/** The device's quick account would give way: the question says how to return to it, unless the server knows it no more. */
	private ask(question: string, agreed: () => void, unknown?: string): void {
		const quick = storedAccount.quick();
		const leadsBack = quick !== null && quick.id !== unknown;
		const whole = leadsBack ? `${question}\n${makeStr(STRID.YZHLZ, quick.id)}` : question;
		SceneManager.getTopLayer().showZEPHLoginOfHintLayer(agreed, this, whole);
	}
	/** The player wants a quick account. */
	onSure(): void {
		SceneManager.getTopLayer().removeZEPHLoginOfHintLayer();
		this.makeAccount();
	}

	private onRegister(): void {
		SceneManager.getTopLayer().showZEPHLoginOfRegisterLayer(this.callback);
		this.close();
	}
	private onBinding(): void {
		SceneManager.getTopLayer().showZEPHLoginOfBindingLayer(this.callback);
		this.close();
	}
	private close(): void {
		SceneManager.getTopLayer().removeZEPHLoginOfLoginLayer();
	}

	// ---- a quick account

	private makeAccount(): void {
		MSG_auto_register.send(this.OnMsg);
	}
	private readonly OnMsg: ReplyCallback<"1002"> = (reply, stateCode) => {
		if (stateCode !== MSG_RESULT_USER.OK || !reply) return UI_Tools.showTips(STRID.ZCZHSB);
		MSG_auto_register.recv(reply);
		tellIfForgotten();
		const { id, password } = DataManager;
		MSG_Chennel_Login.send(id, password, this.callback);
		this.close();
	};
}

/** A phone is found to be full only once it has to keep something. */
function tellIfForgotten(): void {
	vault.settled().then(() =>
		director.post("an account that may not last", () => {
			if (!vault.lasts) UI_Tools.showTips(STRID.ACCOUNT_FORGOTTEN);
		}),
	);
}
