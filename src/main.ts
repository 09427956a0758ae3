import { LAYER_ID } from "#cfg/layer-id";
import { director } from "#kit";
import { openWindow } from "#kit/draw/window";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";
import { watchPage } from "#kit/web/page";
import { openSound } from "#kit/web/sound";
import { openStorage } from "#kit/web/storage";
import { DataManager } from "#model/data-manager";
import { features } from "#ui/features";
import { SceneManager } from "#ui/framework/scene-manager";

await Promise.all([loadPack(), loadLetters(), openStorage(), ...features.map((load) => load())]);
await openWindow(document.body);
openSound();
watchPage();

// For the browser's tests, and for looking around by hand.
dispatchEvent(new CustomEvent("running", { detail: director }));

// Until there is a login, everybody is the same player and comes for the mall.
DataManager.serverUrl = location.origin;
DataManager.uid = "1";
SceneManager.UpdateRoleBaseInfo("1", () => {
	SceneManager.showScene(true);
	SceneManager.showLayer(LAYER_ID.MALL);
});
