/*
 * Hooks the recharge listeners to the top layer and loads its popups.
 */
import { onHostBuilt } from "#ui/framework/top-layer";
import { watchRecharges } from "./after-recharge";
import "./popups";

onHostBuilt.push(watchRecharges);
