/** The guild's house in the yard: where a tap on it leads, and what its dot goes by. */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { forgetGuild } from "#model/guild/per-guild";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { WAR_STATE_CHANGED, warRecord } from "#model/guild-war/record";
import { MSG_ArmyGroup_Enter } from "#msg/guild";
import { MSG_ArmyGroup_EnterRaid } from "#msg/guild-raid";
import { MSG_Get_ArmyGroup_Fight_State } from "#msg/guild-war";
import { NET, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const { JUNTUAN } = LEVELLIMIT_TYPE;

/**
 * An OK stores the raid and NO_GUILD drops the guild's data; another code changes neither. The
 * dots are counted again in each case.
 */
const onRaid: ReplyCallback<"6921"> = (reply, stateCode) => {
	if (stateCode === CODE.OK) MSG_ArmyGroup_EnterRaid.recv(reply ?? {});
	if (stateCode === CODE.NO_GUILD) forgetGuild();
	DataManager.roleBaseInfo.showRedPoint();
};

/**
 * An answer without a state counts as CANT. The state is stored before it is announced, because
 * the home screen reads it on hearing the news to decide whether the war button shows.
 */
function keepWarState(whichState: number = JTZ_STATE.CANT): void {
	warRecord().whichState = whichState;
	announce(WAR_STATE_CHANGED);
	DataManager.roleBaseInfo.showRedPoint();
}

const onWarState: ReplyCallback<"6931"> = (reply, stateCode) => {
	// A failed answer leaves the last known state as it was.
	if (stateCode === CODE.OK) keepWarState(reply?.whichState);
};

/**
 * Hears the answer both to a tap on the house and to the silent question for the dot. Either way
 * the membership is brought up to date first; then upDataName tells which of the two it was.
 */
const onEntered: ReplyCallback<"6901"> = (reply, stateCode) => {
	const [isMember, hasNone] = [stateCode === CODE.OK, stateCode === CODE.NO_GUILD];
	if (isMember) MSG_ArmyGroup_Enter.recv(reply ?? {});
	if (hasNone) forgetGuild();
	ArmyGroupManage.checkCanGetRewards();
	DataManager.roleBaseInfo.showRedPoint();
	if (MSG_ArmyGroup_Enter.upDataName === "upDataRedDot") {
		// Without an OK no war state is asked for, so the war button is taken away.
		if (!isMember) return keepWarState(JTZ_STATE.CANT);
		// A member's dot also depends on the raid and the war, so both are asked about silently,
		// and each answer updates the dots by itself.
		NET.quietly(() => MSG_ArmyGroup_EnterRaid.send(onRaid));
		NET.quietly(() => MSG_Get_ArmyGroup_Fight_State.send(onWarState));
	} else if (isMember || hasNone) SceneManager.showLayer(isMember ? LAYER_ID.ARMYGROUP : LAYER_ID.ARMYGROUPLIST);
	else UI_Tools.showTips(STRID.JRLMSB);
};

/**
 * The functions are handed to the button tables without their object, so they name GuildHouse
 * instead of using this.
 */
export const GuildHouse = {
	/** Who has no guild could have one. */
	hasDot: (): boolean => !DataManager.roleBaseInfo.guid || ArmyGroupManage.isMainShowRedDot() || GuildHouse.isAtWar(),
	/** The war has something for the player: its button is on the home screen. */
	isAtWar: (): boolean => warRecord().whichState !== JTZ_STATE.CANT,

	enter(): void {
		// Which screen opens is settled in onEntered: the guild's own for a member, the list of
		// guilds for a player who has none.
		FunctionOpenManager.ifOpen(JUNTUAN, () => NET.asQuestion(() => MSG_ArmyGroup_Enter.send("enterGroup", onEntered)));
	},

	askForDot(): void {
		// While the feature is closed nothing is asked, and the dot stays as it was.
		if (!isOpen(JUNTUAN)) return;
		NET.quietly(() => MSG_ArmyGroup_Enter.send("upDataRedDot", onEntered));
		ArmyGroupManage.checkIfRefreshTimeLimitShop();
	},
};
