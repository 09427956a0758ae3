/** The way from a choice to its result: most things have a preview, which the returns pop-up shows and confirms. */
import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { getItemsOf, type ItemRecord } from "#model/items";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import {
	type Confirmed,
	EXPERIENCE_TREASURES,
	MSG_RESULT_REBORN_WEAPON,
	MSG_reborn_treasure_list,
	MSG_reborn_weapon,
	type Previewed,
	type RecycleMessage,
} from "#msg/recycle";
import { type MsgId, NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { freeing, onReply } from "#utils/replies";

/** The server has carried it out. `kinds`: of what has changed. `gains`: what flies up at the end. */
export type Granted = (kinds: readonly number[], gains: string | readonly ItemRecord[]) => void;
/** `free`: unlocks the button that was pressed. */
type Way<T> = (chosen: readonly T[], granted: Granted, free: () => void) => void;

interface TwoSteps<T, Args, Preview extends MsgId, Confirmation extends MsgId> {
	preview: RecycleMessage<Preview, Args, Previewed>;
	confirmation: RecycleMessage<Confirmation, Args, Confirmed>;
	argsOf(chosen: readonly T[]): Args;
	title: string;
	/** In ingots. */
	cost?: number;
	refusals: Readonly<Record<number, string>>;
	/** The kinds that change though the reward text doesn't name them. */
	changes: readonly number[];
	/** Returns that the preview counts in fields of their own. */
	more?(chosen: readonly T[]): ItemRecord[];
}

export function inTwoSteps<T, Args, Preview extends MsgId, Confirmation extends MsgId>(
	steps: TwoSteps<T, Args, Preview, Confirmation>,
): Way<T> {
	const { preview, confirmation, title, cost = 0, refusals, changes } = steps;
	return (chosen, granted, free) => {
		const onConfirmed = onReply<Confirmation>((reply) => {
			confirmation.recv(reply);
			granted([...confirmation.serverInfo.rewardsTypeList, ...changes], preview.serverInfo.rewardsStrToShow);
		}, refusals);
		const confirm = (freeConfirm: () => void): void => {
			confirmation.clientInfo = preview.clientInfo;
			confirmation.send(...freeing(onConfirmed, freeConfirm));
		};
		const onPreviewed = onReply<Preview>((reply) => {
			preview.recv(reply);
			const returns = [...preview.serverInfo.rewardsList, ...(steps.more?.(chosen) ?? [])];
			SceneManager.getTopLayer().showRecycleRewardsLayer(returns, { title, cost, confirm });
		}, refusals);
		preview.clientInfo = steps.argsOf(chosen);
		NET.asQuestion(() => preview.send(...freeing(onPreviewed, free)));
	};
}

export function treasuresReturned([treasure]: readonly RoleTreasure[]): ItemRecord[] {
	const kinds = { ...EXPERIENCE_TREASURES, treasurenum: treasure?.treasureId ?? 0 };
	const things = (["silverynum", "goldnum", "treasurenum", "supernum"] as const).map((field) => ({
		type: ITEM_TYPE.TREASURE,
		id: kinds[field],
		num: MSG_reborn_treasure_list.serverInfo[field],
	}));
	return getItemsOf(...things.filter(({ num }) => num > 0));
}

const BANNER_REFUSALS = {
	[MSG_RESULT_REBORN_WEAPON.NO_STONES]: STRID.DJUBZT,
	[MSG_RESULT_REBORN_WEAPON.WORN]: STRID.JQCDZ,
	[MSG_RESULT_REBORN_WEAPON.NOT_UPGRADED]: STRID.JQWJS,
};

export const bannerAtOnce: Way<RoleWeapon> = ([banner], granted, free) => {
	const onReborn = onReply<"2404">((reply) => {
		MSG_reborn_weapon.recv(reply);
		const { rewardsTypeList, rewardsList } = MSG_reborn_weapon.serverInfo;
		granted([...rewardsTypeList, ITEM_TYPE.ITEM, ITEM_TYPE.WEAPON], rewardsList);
	}, BANNER_REFUSALS);
	MSG_reborn_weapon.clientInfo = { id: banner?.id ?? "" };
	MSG_reborn_weapon.send(...freeing(onReborn, free));
};
