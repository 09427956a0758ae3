/*
 * Leads from the notice to a chosen server and on into the game. Entering asks for the notice and
 * the server list; closing the notice picks a server, shows the logo and, where the channel needs
 * it, starts the SDK login. `start` then notes the server's address and sends the channel login,
 * whose reply decides between the game, the prologue or role screen, and an automatic role. With
 * `SCRIPT_LOGIN` the arriving list closes the notice by itself.
 */
import { GAME_CHANNEL } from "#cfg/channels";
import { ROLE_SEX } from "#cfg/hero-kinds";
import { ui_denglu_gonggao_jiu_json, ui_denglu_jinruyouxi_jiu_json } from "#cfg/res";
import { switches } from "#cfg/switches";
import { STRID } from "#cfg/texts";
import { Button, director, find, Picture, pt, rgb, storage, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { storedAccount } from "#model/login/stored-account";
import { ports } from "#model/ports";
import {
	Gain_Server_List,
	Gain_Server_Notice,
	type GameServer,
	LOGIN_SERVER_STATE,
	MSG_Chennel_Login,
	MSG_ID_SERVER_GONGGAO,
	MSG_ID_SERVER_LIST,
} from "#msg/login";
import { MSG_create_role } from "#msg/role";
import { addressOf } from "#net/address-of";
import { GAME_PATH } from "#net/addresses";
import { isMsg, MSG_STATE_OK, type ReplyCallback } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { countStep } from "#update/steps";
import { recentServers } from "../recent-servers";
import { enterWithoutRole, enterWithRole } from "./into-the-game";
import { TopLoginMenuLayer } from "./login-menu-layer";

const CLOSED = rgb(120, 120, 120);
const OPEN = rgb(23, 218, 255);
/** Seconds between two flashes of the logo's star. */
const SHINE = 4;

/** The older start screen: notice, logo, chosen server. No screen opens it. */
export class LoginStartLayer extends TopBaseLayer {
	/**
	 * Empty until the list reply arrives; `initServer` and the server chooser read it.
	 */
	serverArray: GameServer[] = [];
	/** The chosen one. */
	recentServer: GameServer | null = null;
	/** 0 until a list tells. */
	serverState = 0;
	loginUiLayer: TopLoginMenuLayer | null = null;

	private readonly notice = this.addChild(UI_Tools.getUI(ui_denglu_gonggao_jiu_json), 10);
	/**
	 * It lies far above the notice at depth 10, so the two are never meant to be seen together:
	 * `onEnter` hides the panel and `playLogoAnim` swaps them.
	 */
	private readonly panel = this.addChild(UI_Tools.getUI(ui_denglu_jinruyouxi_jiu_json), 1000);
	private readonly serverName = find(this.panel, "textfield_mingcheng", Text);
	private readonly logo = UI_Tools.createUIAnimation("logo");
	private readonly star = UI_Tools.createUIAnimation("logo_xing");

	constructor() {
		super();
		// The skies are as high as the tallest window, and keep to the middle of any.
		UI_Tools.setUICenter(this.notice);
		find(this.panel, "img_denglu", Picture).y = director.height / 2;
		for (const figure of [this.logo, this.star]) {
			figure.position = pt(director.width / 2, director.height * 0.8);
			// The panel brings its own sky along.
			this.addChild(figure, this.panel.depth + 1);
		}
		// Any movement event but the start sets the star going, so it waits until the logo has
		// played.
		this.logo.onMovement = (event) => event !== "start" && this.shine();
		const taps: [Widget, string, () => void][] = [
			[this.notice, "button_zhidaole", () => this.closeNotice()],
			[this.panel, "button_xuanfu", () => this.chooseServer()],
			[this.panel, "button_kaishiyouxi", () => this.start()],
			[this.panel, "button_qiehuanzhanghao", () => this.switchAccount()],
		];
		for (const [root, name, act] of taps) UI_Tools.onClick(find(root, name, Button), act);
	}

	protected override onEnter(): void {
		NetManager.Register(this);
		UI_Tools.setUIVisible(find(this.panel, "button_qiehuanzhanghao", Button), ports.system === "windows");
		for (const node of [this.logo, this.star, this.panel]) node.visible = false;
		this.showLogin("");
		this.notice.visible = true;
		this.updating = true;
		// Both requests wait a tenth of a second after entering. A scripted login skips the notice
		// request, and the list alone moves it on.
		this.scheduleOnce(() => {
			Gain_Server_Notice.clientInfo.type = switches.LOGIN_SERVER_TYPE;
			Gain_Server_List.clientInfo.type = switches.LOGIN_SERVER_TYPE;
			if (!switches.SCRIPT_LOGIN) Gain_Server_Notice.send();
			Gain_Server_List.send();
		}, 0.1);
	}
	protected override onExit(): void {
		NetManager.UnRegister(this);
	}
	/**
	 * Nothing in this class sets `isSdkLogin`, so it is polled here to turn the mark once the SDK
	 * login is through.
	 */
	protected override update(): void {
		if (DataManager.isSdkLogin) this.showLogin("img_yidenglu");
	}

	/** How far the login is: one of three marks, or none. */
	private showLogin(mark: string): void {
		// The marks exclude each other, and a name that matches none of them hides all three.
		for (const name of ["img_zhanghaodenglu", "img_yidenglu", "img_dengluzhong"])
			find(this.panel, name, Picture).visible = name === mark;
	}

	// ---- the notice and the servers

	onmessage(reply: Net_Client): void {
		const id = reply.getMsgID();
		// This message carries its text where others carry a state code, so it is shown and not
		// compared.
		if (isMsg(id, MSG_ID_SERVER_GONGGAO)) find(this.notice, "label_gonggao", Text).text = String(reply.getMsgState());
		if (isMsg(id, MSG_ID_SERVER_LIST)) this.takeServers(reply);
	}

	private takeServers(reply: Net_Client): void {
		Gain_Server_List.recv(reply);
		this.serverArray = Gain_Server_List.serverInfo.arr;
		if (ports.system === "windows" || GameSdk.isLocalChannel()) this.showLogin("img_yidenglu");
		// Only the server entered last matters here, and the stored list has it first.
		const [known] = recentServers.read();
		const listed = this.serverArray.find(({ serverId }) => serverId === known?.serverId);
		// Must come before `initServer`, which gives a known server the state held in
		// `serverState`. A server noted with state 1 but listed now with 3 is thus opened with 3.
		if (listed) this.judgeState(listed.state);
		if (switches.SCRIPT_LOGIN) this.closeNotice();
	}

	private closeNotice(): void {
		// If the list is still out and no server is known, nothing gets chosen, and `start` later
		// answers with a tip.
		this.initServer();
		this.playLogoAnim();
		countStep("L_liucun_3_notice", "登陆_关闭公告", STRID.DLGBGG);
		const needsHost = !DataManager.isSdkLogin && DataManager.channel !== GAME_CHANNEL.ZEPH;
		// Without an SDK login the mark depends only on whether an account id is stored on the
		// device.
		if (!needsHost) return this.showLogin(storedAccount.get()?.id ? "img_yidenglu" : "img_zhanghaodenglu");
		this.scheduleOnce(GameSdk.sdkLogin);
		this.showLogin("img_dengluzhong");
	}

	/** The server entered last, even if the list has forgotten it; else the first one. */
	initServer(): void {
		const [known] = recentServers.read();
		const server = known ?? this.serverArray[0];
		// The copy takes the fresh state while the stored entry keeps its own. A known server that
		// the list lacks keeps the state held so far, 0 at first.
		if (server) this.open({ ...server, state: known ? this.serverState : server.state });
	}

	open(server: GameServer): void {
		this.recentServer = server;
		this.serverName.text = server.serverName;
		this.judgeState(server.state);
	}

	judgeState(state: number): void {
		// `start` reads this field, not the server's own `state`, to turn the player away from a
		// closed server.
		this.serverState = state;
		if (state === LOGIN_SERVER_STATE.NEW) find(this.panel, "img_xinfu", Picture).visible = true;
		else if (state === LOGIN_SERVER_STATE.HOT) find(this.panel, "img_huobao", Picture).visible = true;
		else this.serverName.color = state === LOGIN_SERVER_STATE.CLOSE ? CLOSED : OPEN;
	}

	private chooseServer(): void {
		// The chooser hands its pick back to `open`, which replaces name, state and chosen server
		// together.
		SceneManager.getTopLayer().showLoginChooseServerLayer(this.serverArray, (server) => this.open(server));
	}

	// ---- the logo

	playLogoAnim(): void {
		this.notice.visible = false;
		this.panel.visible = true;
		// The panel shows at once, the logo half a second later and only one time through.
		this.scheduleOnce(() => {
			this.logo.visible = true;
			this.logo.play(0, { loop: false });
		}, 0.5);
	}
	private shine(): void {
		this.star.visible = true;
		const play = (): void => this.star.play(0, { loop: false });
		// The first flash comes at once, the schedule brings the later ones.
		play();
		this.schedule(play, SHINE);
	}

	// ---- into the game

	/** The older login asks the server at the noted address. */
	savePlayer(): void {
		// Without a chosen server the stored address stays as it was.
		const server = this.recentServer;
		if (!server) return;
		// Has to come first: `enter` writes the `serverUrl` that the next line reads from
		// `DataManager`.
		recentServers.enter(server);
		const { serverUrl } = DataManager;
		// A server without an address of its own is noted under the whole server URL.
		storage.set("ip", server.ip || serverUrl);
		storage.set("port", String(server.port));
		storage.set("url", addressOf(serverUrl, GAME_PATH));
	}

	private start(): void {
		// Saved ahead of the checks, so even a server that turns out closed moves to the front of
		// the recent ones.
		this.savePlayer();
		if (!this.recentServer) return UI_Tools.showTips(STRID.MYXF);
		if (this.serverState === LOGIN_SERVER_STATE.CLOSE) return UI_Tools.showTips(STRID.FWQZZW);
		// This tap only opens the SDK login. The channel login goes out with a later tap, once
		// `isSdkLogin` is set.
		if (!DataManager.isSdkLogin && DataManager.channel !== GAME_CHANNEL.ZEPH) return GameSdk.sdkLogin();
		MSG_Chennel_Login.send(DataManager.id, DataManager.password, this.OnMsg);
		countStep("L_liucun_4_game", "登陆_点击登录游戏", STRID.DLDJDL);
	}

	/**
	 * An arrow field keeps `this` when it is handed over as a bare callback.
	 */
	private readonly OnMsg: ReplyCallback<"1005"> = (reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK || !reply) return;
		MSG_Chennel_Login.recv(reply);
		if (MSG_Chennel_Login.serverInfo.isCreaterole !== 0) enterWithRole();
		else if (switches.SCRIPT_LOGIN) this.RandomCreateRole();
		else enterWithoutRole(() => this.remove());
	};

	RandomCreateRole(): void {
		// These values go to the name lists and the server unchanged, whereas `LoginRoleLayer`
		// numbers from 1 and subtracts.
		const sex = UI_Tools.random(ROLE_SEX.MALE, ROLE_SEX.FEMALE);
		MSG_create_role.clientInfo = { roleName: DataManager.getRandomName(sex), sex };
		MSG_create_role.send((_reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK) return;
			enterWithRole();
			UI_Tools.showTips(STRID.CJJSCG);
		});
	}

	private switchAccount(): void {
		// The menu's login refuses to send without the stored address, so it is noted before
		// switching.
		this.savePlayer();
		this.loginUiLayer ??= new TopLoginMenuLayer();
		// Added before this layer leaves, while `parent` still points to the place where the menu
		// belongs. The same menu is used again on a later switch.
		this.parent?.addChild(this.loginUiLayer);
		this.remove();
	}
}
