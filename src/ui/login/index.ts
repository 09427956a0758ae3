import { scenes } from "#ui/framework/screens";
import { LoginScene } from "./login-scene";
import "./popups";

scenes.login = LoginScene;
