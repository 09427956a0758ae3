/** What a higher VIP level would bring, and the way to the recharge. */

import { g_NormalColor } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tishi_chongzhi_json } from "#cfg/res";
import { accessor } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { type Color, find, RichText, rgb, TEXT_FACE, Text } from "#kit";
import { BagSizes } from "#model/bag/bag-sizes";
import { DataManager } from "#model/data-manager";
import { ORANGE_INK } from "#model/formats";
import { getItemListByStr } from "#model/items";
import { BREAK_STONE } from "#model/tank/break-through";
import { highestVip, VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { EXPAND_TYPE, GO_RECHARGE_TYPE } from "./args";

const GREY = rgb(30, 30, 30);
const RED = rgb(255, 0, 0);

type Run = readonly [words: string | number, color: Color];

/** What an offer says. There is none any more once a recharge has led past it. */
type Words = () => readonly Run[] | null;

const ofNextLevel =
	(runs: (nextLevel: number) => readonly Run[]): Words =>
	() => {
		const { vipLevel } = DataManager.roleBaseInfo;
		return vipLevel < highestVip() ? runs(vipLevel + 1) : null;
	};

abstract class RechargePrompt extends PopUpWindow {
	private words: Words = () => [];

	constructor() {
		super(ui_tishi_chongzhi_json, ["btn_cancel"]);
		followRecord(this, () => this.draw());
		this.onButton("btn_ok", () => {
			this.makeWay();
			SceneManager.getTopLayer().showVipRechargeLayer();
		});
	}

	protected say(words: Words): void {
		this.words = words;
		this.draw();
	}

	private draw(): void {
		const runs = this.words();
		if (!runs) return this.remove();
		find(this.ui, "rich_words", RichText).elements = runs.map(([words, color]) => ({
			text: String(words),
			color,
			font: { face: TEXT_FACE, size: 24, bold: color === ORANGE_INK || color === RED },
		}));
	}

	/** Closes what the recharge replaces. */
	protected makeWay(): void {
		this.remove();
	}
}

/** How much the hero bag or the treasure bag holds at the next VIP level. */
export class ConfirmationTopLayer extends RechargePrompt {
	/** `type`: a value of `EXPAND_TYPE`. */
	open(type: number): void {
		const isHeroes = type === EXPAND_TYPE.TANK;
		this.say(
			ofNextLevel((vipLevel) => [
				[STRID.ZGHYDD, GREY],
				[vipLevel, ORANGE_INK],
				[makeStr(STRID.JKLBGR, (isHeroes ? STRID.WJ : STRID.BW).toLowerCase()), GREY],
				[BagSizes.sizeOf(isHeroes ? "heroes" : "treasures", vipLevel), ORANGE_INK],
				[STRID.SFQWTS, GREY],
			]),
		);
	}
}

/** How many attempts at the guild raid the next VIP level may buy. */
export class TopArmyGroupBuyVip extends RechargePrompt {
	open(): void {
		this.say(
			ofNextLevel((vipLevel) => [
				[STRID.ZGHYDD, GREY],
				[vipLevel, ORANGE_INK],
				[STRID.JKJGMJ, GREY],
				[VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.JUNTUANFB) ?? 0, ORANGE_INK],
				[makeStr(STRID.CN, STRID.SFQWTS), GREY],
			]),
		);
	}

	/** It stays beneath the recharge. */
	protected override makeWay(): void {}
}

const stonesOfThePass = (): number =>
	accessor("Partner_boon")
		.all()
		.flatMap(({ reward }) => getItemListByStr(reward))
		.filter(({ type, id }) => type === ITEM_TYPE.ITEM && id === BREAK_STONE)
		.reduce((sum, { num = 0 }) => sum + num, 0);

/** The VIP level that an offer needs, and what it promises: words, the figure that matters, words. */
const OFFERS: Readonly<Record<number, { vipLevel: number; promise(): [string, string | number, string] }>> = {
	[GO_RECHARGE_TYPE.KAIFU]: { vipLevel: 1, promise: () => [STRID.GMKFJJ, `10 ${STRID.BEI}`, STRID.DYBFLT] },
	[GO_RECHARGE_TYPE.SHENJIANG]: { vipLevel: 3, promise: () => [STRID.GMJXJL, stonesOfThePass(), STRID.TPS] },
};

/** An offer that is sold only from some VIP level on. */
export class TopGoRecharge extends RechargePrompt {
	constructor() {
		super();
		Parts.caption(this.ui, "btn_cancel", STRID.QXIAO);
		find(this.ui, "lb_tap", Text).visible = true;
		UI_Tools.onClick(this, () => this.remove());
	}

	/** `type`: a value of `GO_RECHARGE_TYPE`. */
	open(type: number): void {
		const offer = OFFERS[type];
		if (!offer) return;
		const [before, figure, after] = offer.promise();
		this.say(() => [
			[STRID.DES1, g_NormalColor],
			[makeStr(STRID.VIPNJ, offer.vipLevel), RED],
			[STRID.DES2, g_NormalColor],
			[`${makeStr(STRID.VIPNJ, DataManager.roleBaseInfo.vipLevel)}.`, RED],
			[`\n${STRID.DES3}\n${before} `, g_NormalColor],
			[figure, ORANGE_INK],
			[` ${after}`, g_NormalColor],
		]);
	}

	protected override makeWay(): void {
		SceneManager.getTopLayer().removeAllLayers();
	}
}
