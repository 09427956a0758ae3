/*
 * Ties the hero pass screen to its layer id when imported.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { TankUpgradeRewardsLayer } from "./tank-upgrade-rewards-layer";

defineScreen(LAYER_ID.TANK_UPGRADE_REWARDS, TankUpgradeRewardsLayer);
