import { exhibitNode } from "#ui/framework/exhibit-node";
import { scenes } from "#ui/framework/screens";
import { downloadPanel, MIB } from "#update/download-panel";
import { LoginScene } from "./login-scene";
import "./popups";

scenes.login = LoginScene;

exhibitNode("DownloadPanel", () => downloadPanel(2.4 * MIB, () => {}));
