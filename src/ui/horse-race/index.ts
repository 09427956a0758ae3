/*
 * Registers the screens and pop-ups of the horse race with the framework. Screens are tied to
 * layer ids, and pop-ups to pairs of show and remove names that become methods of the top layer.
 * Most entries also carry a sample, which fills the shared record or supplies the arguments of
 * open, so that they can be shown without the steps that normally come first.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { HorseRaceManager, type RaceResult } from "#model/horse-race/horse-race-manager";
import { CHOOSE_TYPE, horseRace } from "#model/horse-race/record";
import { MSG_horseRace_chooseRace, MSG_horseRace_info } from "#msg/horse-race";
import { getServerNameByServerId } from "#msg/server-names";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { horseRaceArgs } from "./args";
import { HorseRaceChooseHorseLayer } from "./horse-race-choose-horse-layer";
import { HorseRaceMainLayer } from "./horse-race-main-layer";
import { HorseRaceMyStableLayer } from "./horse-race-my-stable-layer";
import { HorseRaceStartGameLayer } from "./horse-race-start-game-layer";
import { HorseRaceTotalPayLayer } from "./horse-race-total-pay-layer";
import { TopHorseRaceGameResultsLayer, TopHorseRaceGetHorsesLayer } from "./outcome-pop-ups";
import { TopHorseRaceFindHorseLayer } from "./top-horse-race-find-horse-layer";
import { TopHorseRaceRankListLayer } from "./top-horse-race-rank-list-layer";

/** What the hub and the choice of a horse would have left behind. */
function sample(): void {
	// Times are texts of milliseconds. The end lies four days ahead, since 86,400,000 milliseconds
	// make a day.
	const times = { starttime: String(Date.now()), endtime: String(Date.now() + 4 * 86_400_000) };
	// Four figures a kind, in the order of VALUES on the stable screen, which divides by 100: 250
	// reads +2.5.
	const stable = { stablepurple: "500;250;0;700", stableorange: "200;0;300;0" };
	MSG_horseRace_info.recv({ ...times, ...stable, raceleftnum: 8, horseleftnum: 5, totalpay: 360, totalreward: "60" });
	// Three rivals, each closed by a semicolon. Together with the player they fill the four lanes.
	MSG_horseRace_chooseRace.recv({ enemystr: "2,Ma Dai,83000,3;3,Lady Zhurong,84000,4;4,Gongsun Zan,83000,5;" });
	// Written after both messages are stored, so that neither can replace it.
	horseRace().horseId = 70286;
	horseRaceArgs.chooseType = CHOOSE_TYPE.ADD;
}

function sampleResult(): RaceResult {
	// Must come first, as the line-up below is read from the record that it fills.
	sample();
	// Three rewards for a pop-up with four slots, so the sample also shows that the unused slot is
	// hidden.
	const reply = { racerank: 2, racetime: "31.40", racereward: "34,0,236;4,70280,1;4,72400,4;", isdouble: 2 };
	return HorseRaceManager.getHorseRaceResultInfo(reply, HorseRaceManager.getRacePlayerList(getServerNameByServerId));
}

// The hub is the one screen here without a sample.
defineScreen(LAYER_ID.HORSERACEMAINLAYER, HorseRaceMainLayer, { retained: true });
defineScreen(LAYER_ID.HORSERACETOTALPAYLAYER, HorseRaceTotalPayLayer, { retained: true, sample });
defineScreen(LAYER_ID.HORSERACEMYSTABLELAYER, HorseRaceMyStableLayer, { retained: true, sample });
defineScreen(LAYER_ID.HORSERACECHOOSEHORSELAYER, HorseRaceChooseHorseLayer, { retained: true, sample });
defineScreen(LAYER_ID.HORSERACESTARTGAMELAYER, HorseRaceStartGameLayer, { retained: true, sample });

const race = {
	topHorseRaceFindHorseLayer: pair(
		"showTopHorseRaceFindHorseLayer",
		"removeTopHorseRaceFindHorseLayer",
		TopHorseRaceFindHorseLayer,
		{
			// Fills the record, then returns the arguments of open, which takes none.
			sample() {
				sample();
				return [];
			},
		},
	),
	topHorseRaceGetHorsesLayer: pair(
		"showTopHorseRaceGetHorsesLayer",
		"removeTopHorseRaceGetHorsesLayer",
		TopHorseRaceGetHorsesLayer,
		{
			// The outer array holds the arguments, the inner one the horses. The first horse is
			// repeated at the end, because the pop-up takes the last one and puts it somewhere
			// among the others.
			sample: () => [
				[...HorseRaceManager.getFindHorsePreviewList(), ...HorseRaceManager.getFindHorsePreviewList().slice(0, 1)],
			],
		},
	),
	topHorseRaceGameResultsLayer: pair(
		"showTopHorseRaceGameResultsLayer",
		"removeTopHorseRaceGameResultsLayer",
		TopHorseRaceGameResultsLayer,
		{
			// A function, so the record is filled only when the sample is asked for, not when this
			// module loads.
			sample: () => [sampleResult()],
		},
	),
	topHorseRaceRankListLayer: pair(
		"showTopHorseRaceRankListLayer",
		"removeTopHorseRaceRankListLayer",
		TopHorseRaceRankListLayer,
		{
			sample: () => [],
		},
	),
};
// Makes the methods at run time. The declaration below gives them their types, so a new pair needs
// only an entry in race.
definePairs(race);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof race> {}
}
