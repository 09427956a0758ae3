import { markers } from "#cfg/switches";
import { director, isValid, Scene } from "#kit";
import { LoginCreateRoleLayer } from "./create-role-layer";
import { LoginLayer } from "./login-layer";

/** Where the player chooses a server and logs in, or makes a role. */
export class LoginScene extends Scene {
	/** The next entry goes without the notice, which the player has just seen. */
	isHideLoginMenu = false;
	loginLayer: LoginLayer | null = this.addChild(new LoginLayer(this));
	createRoleLayer: LoginCreateRoleLayer | null = null;

	constructor() {
		super();
		markers.g_FirstEnterGame = true;
	}

	showCreateRoleLayer(): void {
		this.loginLayer?.remove();
		this.loginLayer = null;
		this.createRoleLayer = this.addChild(new LoginCreateRoleLayer());
	}
}

/** The login scene's own layer, as long as both are there. */
export function loginLayer(): LoginLayer | null {
	const layer = director.scene instanceof LoginScene ? director.scene.loginLayer : null;
	return isValid(layer) ? layer : null;
}
