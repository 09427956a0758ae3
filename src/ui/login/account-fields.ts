/** What the forms of the game's own accounts have in common. */
import { makeStr, STRID } from "#cfg/texts";
import { BLACK, EditBox, type Font, find, type Node, parseColor } from "#kit";
import { LONGEST_USER_NAME, SHORTEST_PASSWORD } from "#model/login/name-rules";
import { MSG_RESULT_USER } from "#msg/login";
import { UI_Tools } from "#ui/framework/ui-tools";

const SIZE = 34;
const LONGEST = 50;
const GREY = parseColor("#8a8076");

export function accountField(form: Node, name: string, placeholder: string): EditBox {
	const field = find(form, name, EditBox);
	const font: Font = { ...field.font, size: SIZE };
	const look = { font, textColor: BLACK, placeholderColor: GREY, placeholder };
	return Object.assign(field, look, { maxLength: LONGEST });
}

/** A name and a password, typed twice. */
export interface NewName {
	username: string;
	password: string;
	again: string;
}

/** Whether the form can be sent; if not, the player is told why. The other rules are the account service's. */
export function isComplete({ username, password, again }: NewName): boolean {
	const faults: [boolean, string][] = [
		[!username, STRID.ZHBNWK],
		[!password, STRID.MMBNWK],
		[!again, STRID.QDMMBN],
		[password !== again, STRID.MMBYZ],
	];
	const fault = faults.find(([is]) => is);
	if (fault) UI_Tools.showTips(fault[1]);
	return !fault;
}

/** Why the account service refused a name. */
export const NAME_REFUSALS: Readonly<Record<number, string>> = {
	[MSG_RESULT_USER.ERROR]: STRID.BDSB,
	[MSG_RESULT_USER.USERNAMELONG]: makeStr(STRID.YHMTCT, LONGEST_USER_NAME),
	[MSG_RESULT_USER.USERNAMEEXIST]: STRID.YHMYCT,
	[MSG_RESULT_USER.USERNAMEALLNUM]: STRID.YHMBNQ,
	[MSG_RESULT_USER.HAVEBINDING]: STRID.CZHYBD,
	[MSG_RESULT_USER.PASSWORDDISCORD]: STRID.MMBYZ,
	[MSG_RESULT_USER.PASSWORDNULL]: makeStr(STRID.MMBNWT, SHORTEST_PASSWORD),
	[MSG_RESULT_USER.USERNAMEHAVEHANZI]: STRID.YHMBNY,
};
