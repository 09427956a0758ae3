/** The guild's house in the yard: where a tap on it leads, and what its dot goes by. */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { forgetGuild } from "#model/guild/per-guild";
import { MSG_ArmyGroup_Enter } from "#msg/guild";
import { MSG_ArmyGroup_EnterRaid } from "#msg/guild-raid";
import { NET, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const feature = () => FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.JUNTUAN);

const onRaid: ReplyCallback<"6921"> = (reply, stateCode) => {
	if (stateCode === CODE.OK) MSG_ArmyGroup_EnterRaid.recv(reply ?? {});
	if (stateCode === CODE.NO_GUILD) forgetGuild();
	DataManager.roleBaseInfo.showRedPoint();
};

const onEntered: ReplyCallback<"6901"> = (reply, stateCode) => {
	const [isMember, hasNone] = [stateCode === CODE.OK, stateCode === CODE.NO_GUILD];
	if (isMember) MSG_ArmyGroup_Enter.recv(reply ?? {});
	if (hasNone) forgetGuild();
	ArmyGroupManage.checkCanGetRewards();
	DataManager.roleBaseInfo.showRedPoint();
	if (MSG_ArmyGroup_Enter.upDataName === "upDataRedDot") {
		if (isMember) NET.quietly(() => MSG_ArmyGroup_EnterRaid.send(onRaid));
	} else if (isMember || hasNone) SceneManager.showLayer(isMember ? LAYER_ID.ARMYGROUP : LAYER_ID.ARMYGROUPLIST);
	else UI_Tools.showTips(STRID.JRLMSB);
};

export const GuildHouse = {
	/** Who has no guild could have one. */
	hasDot: (): boolean => !DataManager.roleBaseInfo.guid || ArmyGroupManage.isMainShowRedDot(),

	enter(): void {
		if (!feature().isOpen) return UI_Tools.showTips(feature().desc);
		NET.asQuestion(() => MSG_ArmyGroup_Enter.send("enterGroup", onEntered));
	},

	askForDot(): void {
		if (!feature().isOpen) return;
		NET.quietly(() => MSG_ArmyGroup_Enter.send("upDataRedDot", onEntered));
		ArmyGroupManage.checkIfRefreshTimeLimitShop();
	},
};
