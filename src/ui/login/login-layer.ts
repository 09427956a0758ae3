import { GAME_CHANNEL } from "#cfg/channels";
import { ui_denglu_jinruyouxi_json } from "#cfg/res";
import { switches } from "#cfg/switches";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { BLACK, Button, director, find, listen, Node, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { isGMLogin } from "#model/debug-build";
import { GameSdk, SDK_LOGIN_ANSWERED } from "#model/host/game-sdk";
import { storedAccount } from "#model/login/stored-account";
import { ports } from "#model/ports";
import {
	Gain_Server_List,
	Gain_Server_Notice,
	type GameServer,
	LOGIN_SERVER_STATE,
	MSG_auto_register,
	MSG_Chennel_Login,
	MSG_gm_login,
	MSG_ID_GET_PAY_SWITCH,
	MSG_ID_GM_LOGIN,
	MSG_ID_SERVER_GONGGAO,
	MSG_ID_SERVER_LIST,
	MSG_RESULT_BANNED,
	Msg_get_pay_switch,
} from "#msg/login";
import { isMsg, MSG_STATE_OK, type ReplyCallback } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager, REQUEST_LOST } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { startFlags } from "#update/flags";
import { takeLoginArt } from "#update/login-art";
import { countStep } from "#update/steps";
import { enterGame } from "./enter-game";
import type { LoginScene } from "./login-scene";
import { recentServers } from "./recent-servers";

/** Who asked for the servers: `sendTag` of the request. */
const BY_LOGIN = 1;
/** Seconds without a second login. */
const LOCK = 5;
/** How often the pay switch is asked for; without an answer the game goes on as it was built. */
const MOST_ASKED = 4;

/** Hears the reply to a login, whoever sent it. */
export type LoginReply = ReplyCallback<"1001" | "1005">;

/** The notice, the server, and the way into the game. */
export class LoginLayer extends Node {
	curServerInfo: GameServer | null = null;
	/** The enter button waits for a new list: its server was closed in the last one. */
	isLoginAgain = false;
	/** 1: players have accounts of the game's own; 0: the host's channel has logged them in. */
	IS_ZEPH_LOGIN = 1;
	private listAsked = false;
	private switchAsked = 0;
	/** The first entry of a run: the iOS host has been asked for its login already. */
	private readonly isFirst = startFlags.isStarting;
	/** The host's login may be through before the pay switch has answered. */
	private hostAnswered = DataManager.isSdkLogin && ports.system === "ios";

	private readonly loginPanel = UI_Tools.getUI(ui_denglu_jinruyouxi_json);
	private readonly btn_dljryx_jinru = find(this.loginPanel, "btn_dljryx_jinru", Button);
	private readonly lb_dljryx_jinru = find(this.loginPanel, "lb_dljryx_jinru", Text);
	private readonly btn_dljryx_fuwuqi = find(this.loginPanel, "btn_dljryx_fuwuqi", Button);
	private readonly lb_dljryx_fuwuqi = find(this.loginPanel, "lb_dljryx_fuwuqi", Text);
	/** The licensed edition's own two ways to log in. */
	private readonly btn_dljryx_denglu1 = find(this.loginPanel, "btn_dljryx_denglu1", Button);
	private readonly btn_dljryx_denglu2 = find(this.loginPanel, "btn_dljryx_denglu2", Button);
	private readonly btn_dljryx_tuichu = find(this.loginPanel, "btn_dljryx_tuichu", Button);
	private readonly lb_gameVersion = UI_Tools.createLabel(20);

	constructor(private readonly scene: LoginScene) {
		super();
		this.addChild(takeLoginArt());
		this.addChild(this.loginPanel, 3);
		UI_Tools.onClick(this.btn_dljryx_jinru, () => this.onStartGame());
		UI_Tools.onClick(this.btn_dljryx_fuwuqi, () => this.onChooseServer());
		for (const button of [this.btn_dljryx_denglu1, this.btn_dljryx_denglu2])
			UI_Tools.onClick(button, ({ tag }) => this.onLogin(tag));
		UI_Tools.onClick(this.btn_dljryx_tuichu, () => this.onLogout());
		for (const label of [this.lb_dljryx_jinru, this.lb_dljryx_fuwuqi]) label.setOutline(BLACK, 3);
		this.lb_gameVersion.position = pt(director.width - 100, director.height - 30);
		this.addChild(this.lb_gameVersion, 10);

		listen(this, REQUEST_LOST, (message) => this.onLost(message));
		listen(this, SDK_LOGIN_ANSWERED, (isIn) => {
			this.hostAnswered = true;
			this.letEnter(true);
			if (isIn && DataManager.channel === GAME_CHANNEL.RUZADUR) this.switchUI(true);
		});
	}

	protected override onEnter(): void {
		NetManager.Register(this);
		// The iOS host names the channel with its login, and not before.
		if (!this.hostAnswered) DataManager.channel = GameSdk.getChannelName();
		this.askPaySwitch();
	}
	protected override onExit(): void {
		NetManager.UnRegister(this);
	}

	/** On iOS it decides which servers are listed; elsewhere nobody asks. */
	private askPaySwitch(): void {
		const version = ports.system === "ios" ? ports.askHost(HOST_CLASS.TOOLS, "getCurVersion") : "";
		if (version && this.switchAsked++ < MOST_ASKED) Msg_get_pay_switch.send(version);
		else this.loadInfo();
	}

	loadInfo(): void {
		const isOwn = ports.system !== "ios" && DataManager.channel === GAME_CHANNEL.ZEPH;
		this.IS_ZEPH_LOGIN = isOwn ? 1 : 0;
		switches.LOGIN_SERVER_TYPE = isOwn ? 0 : 2;
		if (ports.system === "ios" && !switches.IS_OPEN_ACTIVITY) switches.LOGIN_SERVER_TYPE = 3;

		if (!this.scene.isHideLoginMenu) {
			this.letEnter(this.hostAnswered || DataManager.channel === GAME_CHANNEL.ZEPH);
			this.showNotice();
		}
		this.scene.isHideLoginMenu = false;
		if (DataManager.channel === GAME_CHANNEL.RUZADUR) this.switchUI(DataManager.isSdkLogin);
		this.scheduleOnce(() => {
			Gain_Server_Notice.clientInfo.type = switches.LOGIN_SERVER_TYPE;
			Gain_Server_Notice.send();
			this.askServers();
		});
		this.lb_gameVersion.text = makeStr(STRID.KBB, UI_Tools.getGameVersion());
	}

	/** It comes first: the player closes it, and then sees the way in. */
	private showNotice(): void {
		this.waitNoLonger();
		SceneManager.getTopLayer().showLoginNoticeLayer();
		this.loginPanel.visible = false;
	}
	showLoginLayer(): void {
		this.loginPanel.visible = true;
	}

	/** The player has closed the notice: where the channel logs him in, it does so now. */
	askChannel(): void {
		if (ports.system === "ios") {
			if (!this.isFirst && !DataManager.isSdkLogin) this.askHost();
			// A tap asks again, should the player have closed the host's window.
			this.letEnter(true);
		} else if (DataManager.channel !== GAME_CHANNEL.ZEPH) this.askHost();
	}
	private askHost(): void {
		if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "showLoginGameWindow");
		else GameSdk.sdkLogin();
	}
	private letEnter(may: boolean): void {
		UI_Tools.setBtnEnabled(this.btn_dljryx_jinru, may);
	}

	// ---- the servers

	private askServers(): void {
		this.listAsked = true;
		Gain_Server_List.clientInfo = { type: switches.LOGIN_SERVER_TYPE, sendTag: BY_LOGIN };
		Gain_Server_List.send();
	}

	/** The server entered last, if there still is one; else the first that is open. */
	setDefaultServerInfo(): void {
		const { arr } = Gain_Server_List.serverInfo;
		const known = recentServers.matchWith(arr);
		if (known) {
			this.curServerInfo = known;
			return;
		}
		this.curServerInfo = arr.find(({ state }) => state !== LOGIN_SERVER_STATE.CLOSE) ?? this.curServerInfo;
		if (!this.curServerInfo || !switches.IS_OPEN_ACTIVITY) this.curServerInfo = arr[0] ?? null;
	}

	updateLoginLayer(): void {
		if (this.curServerInfo) this.lb_dljryx_fuwuqi.text = this.curServerInfo.serverName;
	}

	private onChooseServer(): void {
		this.waitNoLonger();
		SceneManager.getTopLayer().showLoginChooseServerLayer(Gain_Server_List.serverInfo.arr);
	}

	// ---- what the login service tells

	onmessage(reply: Net_Client): void {
		const id = reply.getMsgID();
		if (isMsg(id, MSG_ID_SERVER_GONGGAO)) this.tellNotice(String(reply.getMsgState()));
		if (isMsg(id, MSG_ID_SERVER_LIST)) this.takeServers(reply);
		if (isMsg(id, MSG_ID_GET_PAY_SWITCH)) this.takePaySwitch(reply);
	}

	private tellNotice(text: string): void {
		SceneManager.getTopLayer().loginNoticeLayer?.take(text);
	}

	private takePaySwitch(reply: Net_Client): void {
		if (int(reply.getMsgState()) !== MSG_STATE_OK) return this.askPaySwitch();
		Msg_get_pay_switch.recv(reply);
		switches.IS_OPEN_ACTIVITY = Msg_get_pay_switch.serverInfo.SG_ACTIVITY_OPEN;
		this.loadInfo();
	}

	private takeServers(reply: Net_Client): void {
		Gain_Server_List.recv(reply);
		this.listAsked = false;
		if (Gain_Server_List.clientInfo.sendTag !== BY_LOGIN) {
			SceneManager.getTopLayer().loginChooseServerLayer?.updateInfo(Gain_Server_List.serverInfo.arr);
			return;
		}
		this.setDefaultServerInfo();
		this.updateLoginLayer();
		if (this.isLoginAgain) this.enterAfterAll();
	}

	/** The closed server's new list has come, will not come, or is no longer of interest. */
	private waitNoLonger(): void {
		if (this.isLoginAgain) this.letEnter(true);
		this.isLoginAgain = false;
	}

	private enterAfterAll(): void {
		this.waitNoLonger();
		if (!this.curServerInfo) UI_Tools.showTips(STRID.ZZHQFW);
		else if (this.curServerInfo.state === LOGIN_SERVER_STATE.CLOSE && !switches.IS_GM_LOGIN)
			UI_Tools.showTips(STRID.FWQZZW);
		else this.succeedStartGame();
	}

	/** The login service can't be reached. The player has been told, and goes on with what there is. */
	private onLost(message: unknown): void {
		if (message === Msg_get_pay_switch) this.loadInfo();
		if (message === Gain_Server_Notice) this.tellNotice(STRID.WLCW);
		if (message !== Gain_Server_List) return;
		this.listAsked = false;
		this.waitNoLonger();
	}

	// ---- logging in

	/** A tap that comes before the servers is remembered. */
	private onStartGame(): void {
		if (!this.curServerInfo) UI_Tools.showTips(STRID.ZZHQFW);
		else if (this.curServerInfo.state !== LOGIN_SERVER_STATE.CLOSE || isGMLogin()) return this.succeedStartGame();
		this.isLoginAgain = true;
		this.letEnter(false);
		// The list of servers may have asked meanwhile: whose answer comes is decided by who asked last.
		if (this.listAsked) Gain_Server_List.clientInfo.sendTag = BY_LOGIN;
		else this.askServers();
	}

	succeedStartGame(): void {
		this.saveServer();
		if (this.IS_ZEPH_LOGIN) return SceneManager.getTopLayer().showZEPHLoginOfLoginLayer(this.OnMsg);
		// The player has broken the channel's login off: it comes again.
		if (ports.system !== "other" && !DataManager.isSdkLogin) return this.askHost();
		this.loginServer();
		this.letEnter(false);
		this.scheduleOnce(this.unlock, LOCK);
	}
	private readonly unlock = (): void => {
		this.unschedule(this.unlock);
		this.letEnter(true);
	};

	saveServer(): void {
		if (this.curServerInfo) recentServers.enter(this.curServerInfo);
	}

	/** With the token of the host's login; on iOS, with the account on the device. */
	loginServer(): void {
		const { channel, username, password } = DataManager;
		// The host may also have logged in an account of the game's own.
		if (channel === GAME_CHANNEL.ZEPH && username) return MSG_Chennel_Login.send(username, password, this.OnMsg);
		if (ports.system === "ios") {
			const known = startFlags.NEW_USER_FLAG ? null : storedAccount.get();
			if (!known?.id) return MSG_auto_register.send(this.onAccount);
			DataManager.id = known.id;
			DataManager.password = known.password;
		}
		MSG_Chennel_Login.send(DataManager.id, DataManager.password, this.OnMsg);
	}

	private readonly onAccount: ReplyCallback<"1002"> = (reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK || !reply) return UI_Tools.showTips(STRID.ZCZHSB);
		MSG_auto_register.recv(reply);
		MSG_Chennel_Login.send(DataManager.id, DataManager.password, this.OnMsg);
	};

	readonly OnMsg: LoginReply = (reply, stateCode, msgId) => {
		// An earlier reply has led on already.
		if (!this.alive) return;
		const isMaster = isMsg(msgId, MSG_ID_GM_LOGIN);
		if (stateCode !== MSG_STATE_OK || !reply) {
			const isBanned = stateCode === MSG_RESULT_BANNED && !isMaster;
			// The channel's token is no good any more: the next tap asks for another one.
			if (!this.IS_ZEPH_LOGIN) {
				DataManager.isSdkLogin = false;
				this.unlock();
			}
			return UI_Tools.showTips(isBanned ? STRID.GZHYBT : STRID.ZHHMMB);
		}
		const message = isMaster ? MSG_gm_login : MSG_Chennel_Login;
		message.recv(reply);
		if (!isMaster) countStep("L_liucun_4_game", "登陆_点击登录游戏", STRID.DLDJDL);
		if (message.serverInfo.isCreaterole === 0) this.scene.showCreateRoleLayer();
		else enterGame();
		SceneManager.getTopLayer().removeZEPHLoginOfLoginLayer();
	};

	// ---- the licensed edition

	switchUI(isShow: boolean): void {
		for (const button of [this.btn_dljryx_denglu1, this.btn_dljryx_denglu2]) button.visible = !isShow;
		for (const button of [this.btn_dljryx_fuwuqi, this.btn_dljryx_jinru, this.btn_dljryx_tuichu])
			button.visible = isShow;
	}
	private onLogin(kind: number): void {
		ports.callHost(HOST_CLASS.NATIVE, "login", String(kind));
	}
	private onLogout(): void {
		ports.callHost(HOST_CLASS.NATIVE, "nativeSdkLogout");
		DataManager.isSdkLogin = false;
		this.switchUI(false);
	}
}
