/*
 * Registers the growth pages with the lineup screen, by window id. The bare import of the pop-ups
 * is needed for its side effect, which defines those that the pages open.
 */
import { definePage } from "#ui/framework/pages";
import { TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { TankBreakLayer } from "./tank-break-layer";
import { TankCultivateLayer } from "./tank-cultivate-layer";
import { TankDestinyLayer } from "./tank-destiny-layer";
import { TankLevelUpLayer } from "./tank-level-up-layer";
import "./popups";

definePage("lineup", TANKOPENWINDOW_ID.LEVELUP, TankLevelUpLayer);
definePage("lineup", TANKOPENWINDOW_ID.BREAK, TankBreakLayer);
definePage("lineup", TANKOPENWINDOW_ID.CULTIVATE, TankCultivateLayer);
definePage("lineup", TANKOPENWINDOW_ID.DESTINY, TankDestinyLayer);
