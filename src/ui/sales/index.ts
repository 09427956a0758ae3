/*
 * Registers the three sales screens under their layer ids. The group-buying screen and the shop
 * are marked as retained.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { NewShopLayer } from "./new-shop-layer";
import { FlashSales, NewGrouponLayer } from "./tiered-sales";

defineScreen(LAYER_ID.FLASHSALE, FlashSales);
defineScreen(LAYER_ID.NEWGROUPON, NewGrouponLayer, { retained: true });
defineScreen(LAYER_ID.NEWSHOP, NewShopLayer, { retained: true });
