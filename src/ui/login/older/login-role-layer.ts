/*
 * Lets a new player pick one of two leads and a name, then creates the role and enters the game.
 * `ChooseSex` redraws both sides from `sides`, while `start` decides what the start button means
 * from two flags: create a role, ask whether one exists, or just enter. The flags outlive a failed
 * attempt, so that tapping again carries on where the last try stopped.
 */
import { ui_chuangjianjuese_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { type Armature, Button, director, find, Panel, Picture, pt, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_Chennel_Login } from "#msg/login";
import { MSG_create_role, MSG_RESULT_NAME } from "#msg/role";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { enterWithNewRole } from "./into-the-game";

/** As this screen numbers them; the server counts from 0. */
const MALE = 1;
const FEMALE = 2;
const LONGEST_NAME = 6;
/** Among so many random names one is short enough. */
const DRAWS = 30;
/** How far left of and below the middle of the chosen icon its mark stands. */
const roleWidth = 6;
const roleHeight = 8;

/**
 * Keyed by the state code of the creation reply. A code that is missing here is refused without a
 * tip.
 */
const REFUSALS: Readonly<Record<number, string>> = {
	[MSG_RESULT_NAME.ERROR]: STRID.CJJSSB,
	[MSG_RESULT_NAME.TOOLONG]: makeStr(STRID.YHMTC, LONGEST_NAME),
	[MSG_RESULT_NAME.FORBIDDEN]: STRID.RMHYBH,
	[MSG_RESULT_NAME.TAKEN]: STRID.YHMYCZ,
};

/** What belongs to one of the two. */
interface Side {
	panel: Panel;
	image: Picture;
	icon: Panel;
	glow: Picture;
	figure: Armature;
}

/** The older choice between the two leads: one name for both. Only the older login screens open it. */
export class LoginRoleLayer extends TopBaseLayer {
	private sex = MALE;
	/** The role exists, though its record may not have come. */
	private isCreated = false;
	/** A reply was lost: the role may exist, and then no second one would be granted. */
	private isUnsure = false;
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chuangjianjuese_json));
	private readonly nameBox = UI_Tools.createEditBox(find(this.ui, "tf_cjjs_shuru", Panel));
	/**
	 * Field initialisers run from top to bottom, and `sideOf` searches `this.ui`, so this must
	 * stay below `ui`.
	 */
	private readonly sides: Record<number, Side> = {
		[MALE]: this.sideOf(MALE, "nanzhujue", "xuanren_texiao2", pt(-7, 46)),
		[FEMALE]: this.sideOf(FEMALE, "nvzhujue", "xuanren_texiao1", pt(0, 0)),
	};
	private readonly flare = this.addChild(UI_Tools.createUIAnimation("jingtouguang"), 10);
	private readonly selection = UI_Tools.createUIAnimation("xuanren_anniu");

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		// One mark serves both icons. `ChooseSex` places it by either icon's own coordinates,
		// which fits only while both icons share this parent.
		this.sides[FEMALE]?.icon.parent?.addChild(this.selection, 2);
		this.nameBox.textColor = rgb(240, 240, 240);
		this.nameBox.maxLength = LONGEST_NAME;
		this.nameBox.holds = "name";
		const taps: Record<string, () => void> = {
			btn_cjjszjicon2_zhujue1: () => this.ChooseSex(MALE),
			btn_cjjszjicon2_zhujue2: () => this.ChooseSex(FEMALE),
			btn_cjjs_suiji: () => this.RandomName(this.sex),
			btn_cjjs_kaishi: () => this.start(),
		};
		for (const [name, act] of Object.entries(taps)) UI_Tools.onClick(find(this.ui, name, Button), act);
	}

	private sideOf(sex: number, figure: string, effect: string, shift: { x: number; y: number }): Side {
		const panel = find(this.ui, `pl_cjjs_zhujue${sex}`, Panel);
		const image = find(this.ui, `img_cjjszj${sex}_zhujue`, Picture);
		const made = UI_Tools.createUIAnimation(figure);
		made.position = pt(image.x + shift.x, image.y + shift.y);
		// A window 1280 high gives 1 - 0.05 = 0.95, one 960 high gives 0.75 - 0.05 = 0.7.
		made.scale = director.height / 1280 - 0.05;
		image.parent?.addChild(made);
		panel.addChild(UI_Tools.createUIAnimation(effect), 10).play(0);
		return {
			panel,
			image,
			icon: find(this.ui, `pl_cjjs_zhujueicon${sex}`, Panel),
			glow: find(this.ui, `img_cjjszjicon${sex}_guangdi`, Picture),
			figure: made,
		};
	}

	protected override onEnter(): void {
		// The still pictures only tell where the animated figures and the flare stand, so they
		// stay hidden.
		for (const { image } of Object.values(this.sides)) image.visible = false;
		this.ChooseSex(this.sex);
		this.RandomName(this.sex);
	}

	ChooseSex(sex: number): void {
		this.sex = sex;
		for (const [key, { panel, glow, icon, figure, image }] of Object.entries(this.sides)) {
			// `Object.entries` turns the numeric keys into strings, hence the conversion before
			// comparing.
			const chosen = Number(key) === sex;
			panel.visible = chosen;
			glow.visible = chosen;
			if (chosen) {
				// An icon at x 100 that is 80 wide puts the mark at 100 + 40 - 6 = 134.
				this.selection.position = pt(icon.x + icon.width / 2 - roleWidth, icon.y + icon.height / 2 - roleHeight);
				figure.play(0);
			} else {
				figure.pause();
				// `image` is the side that was not chosen here: choosing MALE puts the flare 60
				// left of the other picture, choosing FEMALE 60 right of it.
				this.flare.position = pt(image.x + (sex === MALE ? -60 : 60), director.height - 260);
			}
		}
		this.selection.play(0);
		this.flare.play(0);
	}

	RandomName(sex: number): void {
		// The screen's 1 and 2 become 0 and 1. If all draws are too long, the first one is taken
		// anyway.
		const names = Array.from({ length: DRAWS }, () => DataManager.getRandomName(sex - 1));
		this.nameBox.text = names.find(({ length }) => length <= LONGEST_NAME) ?? names[0] ?? "";
	}

	private start(): void {
		// The order matters: an existing role is only entered, and a doubtful one is looked up
		// first, so that creation is sent only when neither flag is set.
		if (this.isCreated) return enterWithNewRole();
		if (this.isUnsure) return this.lookForRole();
		// A longer name may have been cut off at a blank.
		const roleName = this.nameBox.text.trim();
		if (!roleName) return UI_Tools.showTips(STRID.YHMHMM);
		MSG_create_role.clientInfo = { roleName, sex: this.sex - 1 };
		MSG_create_role.send(this.onCreated, () => {
			this.isUnsure = true;
		});
	}

	/**
	 * Logs in again just to learn whether the role exists. A failed answer leaves `isUnsure` set,
	 * so the next tap asks once more.
	 */
	private lookForRole(): void {
		MSG_Chennel_Login.send(DataManager.id, DataManager.password, (reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK || !reply) return UI_Tools.showTips(STRID.WLCW);
			MSG_Chennel_Login.recv(reply);
			this.isUnsure = false;
			this.isCreated = MSG_Chennel_Login.serverInfo.isCreaterole !== 0;
			// The layer may have left while the answer was on its way. Otherwise `start` runs
			// again with the doubt gone, and either enters or sends the creation.
			if (this.running) this.start();
		});
	}

	private readonly onCreated: ReplyCallback<"1102"> = (_reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK) {
			const refusal = REFUSALS[stateCode];
			if (refusal) UI_Tools.showTips(refusal);
			return;
		}
		UI_Tools.showTips(STRID.CJJSCG);
		// Set before entering: if fetching the record fails, the next tap retries that and does
		// not create again.
		this.isCreated = true;
		enterWithNewRole();
	};
}
