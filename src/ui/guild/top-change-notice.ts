/*
 * Lets the player edit one of two guild texts in the same window. `open` picks the title, record
 * field and message that belong together, fills the box from the guild record and binds the save
 * button. A successful reply closes the window, is taken into the record and redraws the command
 * center.
 */
import { ui_juntuan_zhihuibu_neibugonggao_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { EditBox, find } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP as CODE, NOTICE_LIMIT, NOTICE_TAG } from "#model/guild/kinds";
import { MSG_ArmyGroup_ChangeInnerNotice, MSG_ArmyGroup_ChangeNotice, type NoticeId } from "#msg/guild";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { onGuildReply } from "#utils/guild-replies";
import { commandCenterLayer } from "./army-group-command-center";

/**
 * `field` serves twice, as the key into `NOTICE_LIMIT` and as the key into the guild record, so it
 * must exist in both.
 */
const FOR_MEMBERS = { title: STRID.NBGG, field: "internalNotice", message: MSG_ArmyGroup_ChangeInnerNotice } as const;
const FOR_OTHERS = { title: STRID.LMXY, field: "Notice", message: MSG_ArmyGroup_ChangeNotice } as const;

const REFUSALS = { [CODE.NO_RIGHT]: STRID.WQX, [CODE.TOO_LONG]: STRID.WZTC, [CODE.FORBIDDEN]: STRID.HYBHFZ };

/** Edits the notice for members, or the declaration. After a refusal the text stays. */
export class TopChangeNotice extends PopUpWindow {
	private readonly box = find(this.ui, "tf_jtzhbnbgg_shuru", EditBox);

	constructor() {
		super(ui_juntuan_zhihuibu_neibugonggao_json, ["btn_jtzhbnbgg_guanbi", "btn_jtzhbnbgg_quxiao"]);
	}

	/** `type`: a value of `NOTICE_TAG`. */
	open(type: number): void {
		const { title, field, message } = type === NOTICE_TAG.GONGGAO ? FOR_MEMBERS : FOR_OTHERS;
		this.write("lb_jtzhbnbgg_biaoti", title);
		this.write("lb_jtzhbnbgg_zuiduoshuru", makeStr(STRID.ZDSRZ, NOTICE_LIMIT[field]));
		this.box.maxLength = NOTICE_LIMIT[field] - 1;
		this.box.text = DataManager.roleBaseInfo.guid?.[field] ?? "";
		// The reply is taken in before the info panel is updated, otherwise the panel would be
		// drawn from the old text.
		const saved = onGuildReply<NoticeId>((reply) => {
			this.remove();
			message.recv(reply);
			commandCenterLayer()?.updateInfoPanel();
		}, REFUSALS);
		this.onButton("btn_jtzhbnbgg_baocun", () => {
			// The text is read at the tap, so later edits count. Both messages carry it as
			// `Notice`, whatever `field` is called.
			message.clientInfo.Notice = this.box.text;
			message.send(saved);
		});
	}
}
