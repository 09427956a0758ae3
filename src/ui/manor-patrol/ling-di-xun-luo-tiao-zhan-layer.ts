/*
 * Shows the boss who guards the chosen manor and lets the player challenge him. The hero and texts
 * are written once, in the constructor, from the manor's data, while updateInfo only swaps two
 * panels by what the server's record says. A tap on the button sends the manor's id, and the
 * granted reply comes back through onmessage, which hands report and rewards to the fight.
 */
import { ui_tiaozhan_ldxl_tiaozhan3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node } from "#kit";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { getItemsOf, getTypeListByStr } from "#model/items";
import { ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import {
	MSG_ID_MANORPATROL_CHALLENGE,
	MSG_manorPatrol_challenge,
	MSG_RESULT_MANORPATROL as RESULT,
} from "#msg/manor-patrol";
import type { Net_Client } from "#net/net-client";
import { beginFight } from "#ui/framework/begin-fight";
import { manorPatrolArgs } from "./args";
import { ManorScreen } from "./manor-screen";
import { showNamed } from "./reward-boxes";

const TEN_THOUSAND = 10_000;
const REFUSALS = { [RESULT.ERROR]: STRID.TZZDYC, [RESULT.HAVECHALLENGE]: STRID.GZDYTZ };

/**
 * Cut off, not rounded: 9999 stays "9999", while 129999 puts 12 into the text.
 */
const inWords = (power: number): string =>
	power < TEN_THOUSAND ? String(power) : makeStr(STRID.NW, Math.trunc(power / TEN_THOUSAND));

/** The boss who holds a manor. */
export class LingDiXunLuoTiaoZhanLayer extends ManorScreen {
	constructor() {
		super(ui_tiaozhan_ldxl_tiaozhan3_json);
		this.onButton("btn_tzldxltz3_tiaozhan", () => this.onChallenge());
		if (!this.manor) return;
		const { bossId, bossDes, cityDes, fighting, killReward } = this.manor;
		this.showHero(bossId, "lb_tzldxlksxl2_mingcheng1");
		this.write("lb_tzldxlksxl2_xushu", bossDes);
		this.write("lb_tzldxltz3_shuoming", cityDes);
		this.write("lb_tzldxltz3_zhanli", inWords(fighting));
		showNamed(this.ui, "img_tzldxltz3_jiangli", 3, getItemsOf(...killReward));
	}

	protected updateInfo(): void {
		// Only the presence of an entry counts here, not whether it names a hero.
		const isTaken = ManorPatrolManager.getManorInfoFromServer(manorPatrolArgs.manorId) !== undefined;
		find(this.ui, "panel_taken", Node).visible = isTaken;
		find(this.ui, "panel_speech", Node).visible = !isTaken;
	}

	private onChallenge(): void {
		MSG_manorPatrol_challenge.clientInfo = { manorId: manorPatrolArgs.manorId };
		MSG_manorPatrol_challenge.send();
	}

	override onmessage(reply: Net_Client): void {
		// Other messages and refusals end here. isGranted has then shown the tip for a listed
		// refusal, and for HAVECHALLENGE has also cast doubt on the record.
		if (!this.isGranted(reply, MSG_ID_MANORPATROL_CHALLENGE, REFUSALS)) return;
		const report = MSG_manorPatrol_challenge.recv(reply);
		const info = MSG_manorPatrol_challenge.serverInfo;
		beginFight({ fight: { type: BATTLE_TYPE.MANORPATROL, report, info }, refresh: getTypeListByStr(info.rewards) });
	}
}
