/** What the analytics hear of a recharge on the game's own channel. */
import { CHARGE_NUM } from "#cfg/channels";
import { STRID } from "#cfg/texts";
import { UmengTools } from "#model/host/umeng-tools";

export function reportTier(price: number): void {
	const amount = CHARGE_NUM[price] ?? `${price}${STRID.YYY2}`;
	if (!UmengTools.getLocalData("chongZhiRenShu", amount)) UmengTools.sendMessageTimes("P_pay", "充值人数", amount);
	UmengTools.sendMessageTimes("P_pay", "充值次数", amount);
}

export function reportMonthCard(isBig: boolean): void {
	UmengTools.sendMessageTimes("P_pay", "充值次数", isBig ? "2_50元大月卡" : "1_25元小月卡");
}

/** `city`: where in the campaign the player stands. */
export function reportPayer(city: string): void {
	if (!UmengTools.getLocalData("fuFeiRenShu", city)) UmengTools.sendMessageTimes("L_guanqia", "付费人数", city);
}
export function reportUnits(city: string, count: number): void {
	for (let i = 0; i < count; i++) UmengTools.sendMessageTimes("L_guanqia", "付费金额", city);
}
