/*
 * Lets the player choose one of two leads and a name, has the server create the role, and goes
 * into the game. What the start button does depends on two flags that the replies set: fetch the
 * record of a role that is there, log in to find out whether there is one, or create it. So a
 * request whose outcome is unknown is not simply repeated. A refusal with a reason leaves the
 * player here to try another name; a login that the server does not know leads back to the login
 * scene.
 */
import { GAME_CHANNEL } from "#cfg/channels";
import { MSG_STATE_NO_USER } from "#cfg/constants";
import { ROLE_SEX } from "#cfg/hero-kinds";
import {
	ui_chuangjianjuese1_json,
	ui_chuangjianjuese2_1_json,
	ui_chuangjianjuese2_2_json,
	ui_chuangjianjuese3_json,
	ui_chuangjianjuese4_json,
} from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { Button, DESIGN_HEIGHT, director, find, Node, Panel, Picture, pt, storage, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { LONGEST_ROLE_NAME } from "#model/login/name-rules";
import { ports } from "#model/ports";
import { MSG_Chennel_Login } from "#msg/login";
import { MSG_create_role, MSG_RESULT_NAME } from "#msg/role";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { countStep } from "#update/steps";
import { RoleAni } from "#utils/role-ani";
import { enterGame } from "./enter-game";

/** The hero that stands for the player: a row of `TankInfo`. */
const LEADS = {
	[ROLE_SEX.MALE]: { hero: 83000, movement: "nanzhujue", title: STRID.MHFS },
	[ROLE_SEX.FEMALE]: { hero: 84000, movement: "nvzhujue", title: STRID.HYSS },
} as const;
type Sex = keyof typeof LEADS;

/**
 * Tips for the refusals that have a reason to show. A code that is not listed here is passed over
 * without a tip.
 */
const REFUSALS: Readonly<Record<number, string>> = {
	[MSG_RESULT_NAME.ERROR]: STRID.CJJSSB,
	[MSG_RESULT_NAME.TOOLONG]: makeStr(STRID.YHMTC, LONGEST_ROLE_NAME),
	[MSG_RESULT_NAME.FORBIDDEN]: STRID.RMHYBH,
	[MSG_RESULT_NAME.TAKEN]: STRID.YHMYCZ,
	[MSG_RESULT_NAME.SIGNS]: STRID.YHMBNB,
};

/** Seconds without a second request. */
const LOCK = 1;
/** What the channels call a new role. */
const CREATED = 3;

/** Who does the player want to be? */
export class LoginCreateRoleLayer extends Node {
	private curSex: Sex = ROLE_SEX.MALE;
	/** The name offered last, for each sex. */
	private readonly names = { [ROLE_SEX.MALE]: "", [ROLE_SEX.FEMALE]: "" };
	/** The role is there; only its record has not come yet. */
	private created = false;
	/** The last request got no answer, or a refusal without a reason: the role may be there, or the login gone. */
	private unsure = false;

	/**
	 * Has to be built before the fields below, which look up their widgets in it.
	 */
	private readonly middle = this.part(ui_chuangjianjuese2_1_json, 1);
	private readonly area = find(this.middle, "slv_cjjs21_juese", Panel);
	private readonly start = find(this.middle, "btn_cjjs21_kaishi", Button);
	private readonly buttons = {
		[ROLE_SEX.MALE]: find(this.middle, "btn_cjjs21_juese2", Button),
		[ROLE_SEX.FEMALE]: find(this.middle, "btn_cjjs21_juese1", Button),
	};
	private readonly nameBox = UI_Tools.createEditBox(find(this.middle, "tx_cjjs21_mingcheng", Panel));
	/**
	 * Filled on the first `onEnter` and kept from then on; `choose` only switches which one is
	 * visible.
	 */
	private readonly figures: Partial<Record<Sex, Widget>> = {};
	private readonly flash = UI_Tools.createNewUIAnimation("qiehuan");

	constructor() {
		super();
		// Half of what the screen has beyond the design height: on a screen 200 higher, the two
		// parts that use it move by 100.
		const shift = (director.height - DESIGN_HEIGHT) / 2;
		this.part(ui_chuangjianjuese4_json, 0).y = shift;
		this.middle.y = shift;
		this.part(ui_chuangjianjuese1_json, 2).y = director.height;
		this.part(ui_chuangjianjuese3_json, 2);
		this.nameBox.name = "edit_cjjs21_mingcheng";
		this.nameBox.holds = "name";
		UI_Tools.setEnableOutline(find(this.middle, "lb_cjjs21_tishi", Text));

		this.flash.position = pt(this.area.width / 2, this.area.y);
		this.flash.visible = false;
		this.flash.onMovement = (event) => {
			if (event === "complete") this.flash.visible = false;
		};
		// Two above the area, because the figures take the depth in between: the flash plays over
		// the change from one to the other.
		this.area.parent?.addChild(this.flash, this.area.depth + 2);

		UI_Tools.onClick(this.buttons[ROLE_SEX.MALE], () => this.sexButtonTouched(ROLE_SEX.MALE));
		UI_Tools.onClick(this.buttons[ROLE_SEX.FEMALE], () => this.sexButtonTouched(ROLE_SEX.FEMALE));
		UI_Tools.onClick(find(this.middle, "btn_cjjs21_suiji", Button), () => this.randomNameTouched());
		UI_Tools.onClick(this.start, () => this.startGameTouched());
	}

	private part(layout: string, depth: number): Widget {
		return this.addChild(UI_Tools.getUI(layout), depth);
	}

	protected override onEnter(): void {
		countStep("L_liucun_5_selectrole", "登陆_选择角色", STRID.DLXZJS);
		UI_Tools.setBtnEnabled(this.start, true);
		for (const sex of [ROLE_SEX.MALE, ROLE_SEX.FEMALE]) {
			// Names are drawn anew at each entry, while a figure that exists is kept.
			this.names[sex] = DataManager.getRandomName(sex);
			this.figures[sex] ??= this.figureOf(sex);
		}
		// Comes last, since it shows the names and figures that the loop has just prepared.
		this.choose(ROLE_SEX.MALE);
	}

	/**
	 * Builds the panel of one lead. The layout's pictures serve as marks: the animated figure
	 * takes position, scale and depth from the first, the companion its place from the second,
	 * shifted by 100.
	 */
	private figureOf(sex: Sex): Widget {
		const { hero, movement, title } = LEADS[sex];
		const panel = UI_Tools.getUI(ui_chuangjianjuese2_2_json);
		panel.position = this.area.position;
		this.area.parent?.addChild(panel, this.area.depth + 1);

		const stand = find(panel, "img_cjjs22_juese", Picture);
		const armature = DataManager.getBaseTankInfoById(hero)?.animation ?? "";
		const figure = new RoleAni(UI_Tools.getArmatureNameById(armature));
		figure.position = stand.position;
		figure.scale = stand.scale;
		panel.addChild(figure, stand.depth);
		figure.playStandAni();

		const companion = find(panel, "img_cjjs22_juese1", Picture);
		companion.visible = false;
		// One animation serves both sexes; the movement from `LEADS` tells which part of it is
		// played.
		const beside = UI_Tools.createNewUIAnimation("nanzhujue");
		beside.position = pt(companion.x, companion.y - 100);
		panel.addChild(beside, companion.depth);
		beside.play(movement, { loop: true });

		find(panel, "lb_cjjs22_mingcheng", Text).text = title;
		return panel;
	}

	// ---- taps

	private choose(sex: Sex): void {
		this.curSex = sex;
		// Brings back the name last offered for this sex. What the player typed is not kept in
		// `names`, so a tap on a sex button replaces it.
		this.nameBox.text = this.names[sex];
		for (const one of [ROLE_SEX.MALE, ROLE_SEX.FEMALE]) {
			const figure = this.figures[one];
			if (figure) figure.visible = one === sex;
			find(this.buttons[one], "img_cjjs21_xuanzhong", Picture).visible = one === sex;
		}
	}

	private sexButtonTouched(sex: Sex): void {
		this.choose(sex);
		this.flash.visible = true;
		this.flash.play(0);
	}

	private randomNameTouched(): void {
		this.names[this.curSex] = DataManager.getRandomName(this.curSex);
		this.nameBox.text = this.names[this.curSex];
	}

	/**
	 * The button comes back after `LOCK` seconds whether or not a reply has come. `created` is
	 * asked first, for once the role is known to be there, only its record may be requested.
	 */
	private startGameTouched(): void {
		UI_Tools.setBtnEnabled(this.start, false);
		this.scheduleOnce(() => UI_Tools.setBtnEnabled(this.start, true), LOCK);
		if (this.created) this.fetchRole();
		else if (this.unsure) this.lookForRole();
		else this.create();
	}

	private create(): void {
		storage.set("guideInfo", "");
		// The name is taken from the box, so it may be one that the player typed and `names` does
		// not hold.
		MSG_create_role.clientInfo = { roleName: this.nameBox.text, sex: this.curSex };
		MSG_create_role.send(this.OnMsg, () => {
			this.unsure = true;
		});
	}

	/** A login tells whether there is one. */
	private lookForRole(): void {
		MSG_Chennel_Login.send(DataManager.id, DataManager.password, (reply, stateCode) => {
			if (!this.alive) return;
			if (stateCode !== MSG_STATE_OK || !reply) return logInAnew();
			// Has to run before `serverInfo` is read, which it fills from the reply.
			MSG_Chennel_Login.recv(reply);
			// The login has settled the question either way. A `create` that follows may raise the
			// flag again if its own answer is lost.
			this.unsure = false;
			if (MSG_Chennel_Login.serverInfo.isCreaterole === 0) this.create();
			else this.onCreated();
		});
	}

	// ---- replies

	private readonly OnMsg: ReplyCallback<"1102"> = (_reply, stateCode) => {
		// The player has gone to log in as somebody else.
		if (!this.alive) return;
		if (stateCode === MSG_STATE_NO_USER) return logInAnew();
		if (stateCode !== MSG_STATE_OK) {
			// Only the general error leaves the outcome open. After another refusal the next tap
			// sends a new request to create, with whatever name is in the box then.
			this.unsure = stateCode === MSG_RESULT_NAME.ERROR;
			const refusal = REFUSALS[stateCode];
			if (refusal) UI_Tools.showTips(refusal);
			return;
		}
		this.onCreated();
	};

	/**
	 * The flag is set before the record is asked for: should that fail, the next tap fetches only,
	 * and the step is not counted a second time.
	 */
	private onCreated(): void {
		this.created = true;
		countStep("L_liucun_6_createrole", "登陆_创建成功角色");
		this.fetchRole();
	}
	private fetchRole(): void {
		// The reports wait for the game scene, so a failed fetch sends none. By then the record
		// has been read, too, and `tellHost` can take the role name from it.
		enterGame(() => {
			GameSdk.sdkSubmitPlayerData(CREATED);
			tellHost();
		});
	}
}

/** The server knows this login no more: the way to another one begins at the login scene. */
function logInAnew(): void {
	SceneManager.showLogin(true);
	UI_Tools.showTips(STRID.DLZTGQ);
}

/** The host's own statistics count new players. */
function tellHost(): void {
	const { uid, channel, roleBaseInfo } = DataManager;
	// One channel goes by the role name, the others by `uid`. This choice matters on Android only;
	// iOS gets `uid` in any case.
	const account = channel === GAME_CHANNEL.VESHKA ? roleBaseInfo.rolename : uid;
	if (ports.system === "android") ports.callHost(HOST_CLASS.NATIVE, "nativeRegisterWithAccountID", account);
	if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "RegistSuccess", uid);
}
