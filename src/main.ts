import { Scene } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { PropsMainLayer } from "#ui/mall/props-main-layer";
import "#ui/mall/popups";
import { openWindow } from "#kit/draw/window";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";

await Promise.all([loadPack(), loadLetters()]);
await openWindow(document.body);
ports.showTips = UI_Tools.showTips;
DataManager.serverUrl = location.origin;
DataManager.uid = "1";
SceneManager.UpdateRoleBaseInfo("1", () => {
	const scene = new Scene();
	const page = new PropsMainLayer();
	scene.addChild(page);
	page.open();
	SceneManager.runScene(scene);
});
