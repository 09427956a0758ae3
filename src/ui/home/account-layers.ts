/** The overseas edition's accounts. They are the host's: its answer closes the form. */
import { ui_shezhi_zhanghao_json, ui_shezhi_zhuce_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, EditBox, find } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/**
 * Each tag needs a form in FORMS; its Record type makes a tag without one a type error.
 */
export const BIND_TAG = { REGISTER: 1, RESET_PASSWORD: 2, SWITCH_ACC: 3 } as const;
type BindTag = (typeof BIND_TAG)[keyof typeof BIND_TAG];

interface Form {
	title: string;
	/** What each field asks for. All but an e-mail are passwords. */
	fields: readonly string[];
	/**
	 * In a form with two fields, again arrives equal to password.
	 */
	send(first: string, password: string, again: string): void;
}

/**
 * The send functions are stored and later called without their object, so none of them may rely on
 * this.
 */
const FORMS: Record<BindTag, Form> = {
	[BIND_TAG.REGISTER]: {
		title: STRID.ZHBDYX,
		fields: [STRID.ZHYX, STRID.ZHDMM, STRID.ZHQRMM],
		send(email, password, again) {
			GameSdk.bindAccount(email, password, again);
			// The address is kept here because the account window writes it into its status line
			// once isBinding is 1.
			DataManager.bindAccount = email;
		},
	},
	[BIND_TAG.RESET_PASSWORD]: {
		title: STRID.ZHXGMM,
		fields: [STRID.ZHJMM, STRID.ZHXMM, STRID.ZHQRMM],
		send: GameSdk.changePwd,
	},
	[BIND_TAG.SWITCH_ACC]: { title: STRID.ZHQH, fields: [STRID.ZHYX, STRID.ZHDMM], send: GameSdk.AccountLogin },
};

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export class TopAccountLayer extends PopUpWindow {
	constructor() {
		super(ui_shezhi_zhanghao_json);
		const ways = {
			btn_zh_bangding: BIND_TAG.REGISTER,
			btn_zh_mima: BIND_TAG.RESET_PASSWORD,
			btn_zh_qiehuan: BIND_TAG.SWITCH_ACC,
		};
		for (const [name, type] of Object.entries(ways))
			this.onButton(name, () => {
				// The menu goes before the chosen form opens, so the two are not stacked.
				this.remove();
				SceneManager.getTopLayer().showRegisterLayer(type);
			});
	}

	open(): void {
		// Binding is possible only while no account is bound, and changing the password only once
		// one is.
		const isBound = DataManager.isBinding === 1;
		this.write("lb_zh_zhuangtai", isBound ? makeStr(STRID.YBDYX, DataManager.bindAccount) : STRID.WBDYX);
		UI_Tools.setBtnEnabled(find(this.ui, "btn_zh_bangding", Button), !isBound);
		UI_Tools.setBtnEnabled(find(this.ui, "btn_zh_mima", Button), isBound);
	}
}

export class TopRegisterLayer extends PopUpWindow {
	private readonly form: Form;
	private readonly boxes = [1, 2, 3].map((at) => find(this.ui, `tf_zc_${at}`, EditBox));

	constructor(type: BindTag) {
		super(ui_shezhi_zhuce_json);
		this.form = FORMS[type];
		this.write("lb_title", this.form.title);
		// The layout has three boxes for each form. With two fields, as for switching accounts,
		// the third finds no text and is hidden.
		this.boxes.forEach((box, at) => {
			const placeholder = this.form.fields[at] ?? "";
			const password = placeholder !== STRID.ZHYX;
			Object.assign(box, { placeholder, visible: placeholder !== "", password });
		});
		this.onButton("btn_zc_queding", () => this.confirm());
	}

	private confirm(): void {
		const { fields, send } = this.form;
		// The slice leaves out the hidden box. With two fields again is undefined and takes the
		// value of password, so the comparison below passes; the default works because password is
		// assigned before it.
		const [first = "", password = "", again = password] = this.boxes.slice(0, fields.length).map(({ text }) => text);
		// The mail test below applies only when the first field asks for an e-mail; when changing
		// the password, the first field holds the old one.
		if (!first || !password || password !== again) UI_Tools.showTips("Account or Password error");
		else if (fields[0] === STRID.ZHYX && !EMAIL.test(first)) UI_Tools.showTips("Invalid mail");
		else send(first, password, again);
	}
}
