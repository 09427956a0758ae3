/** A hero and his fragments look one quality better than their tables say, wherever they are shown. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { Formats } from "./formats";
import type { ItemRecord } from "./items";

export const isHeroOrFragment = (type: ItemType): boolean => type === ITEM_TYPE.TANK || type === ITEM_TYPE.TANK_PIECE;

export const shownQuality = ({ type, quality }: ItemRecord): number => Formats.raised(quality, isHeroOrFragment(type));
