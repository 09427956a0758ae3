/*
 * Lists the game servers in two tables and hands the one tapped to whoever opened the layer. One
 * object feeds both tables and tells them apart by identity. Opening fills them at once from the
 * list at hand and sends a request; the login layer passes the newer list to `updateInfo`, which
 * fills them again. A tap goes from a half row through its cell to the layer, which calls `take`
 * and then closes.
 */
import { ChangeUIConfig, IS_CHANGEUI } from "#cfg/change-ui";
import { ui_denglu_xuanfu1_json, ui_denglu_xuanfu2_json } from "#cfg/res";
import { switches } from "#cfg/switches";
import {
	Button,
	find,
	Picture,
	type Size,
	size,
	type TableView,
	TableViewCell,
	type TableViewSource,
	Text,
	Widget,
} from "#kit";
import { Gain_Server_List, type GameServer, LOGIN_SERVER_STATE } from "#msg/login";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { loginLayer } from "./login-scene";
import { recentServers } from "./recent-servers";

/** `sendTag` of the requests from here. */
const BY_LIST = 2;

const CELL = size(600, 71);
const HALF = 295;

/**
 * The default `take`: sets the server that the enter button will use, and the name shown for it.
 * Without a login layer the choice has no effect.
 */
function chooseForLogin(server: GameServer): void {
	const layer = loginLayer();
	if (!layer) return;
	layer.curServerInfo = server;
	layer.updateLoginLayer();
}

/** The servers that the player knows, and all there are, two in a row. */
export class LoginChooseServer extends TopBaseLayer implements TableViewSource {
	private nearServerList: GameServer[][] = [];
	private allServerList: GameServer[][] = [];
	private take: (server: GameServer) => void = chooseForLogin;
	private readonly ui = this.addChild(UI_Tools.getUI(ui_denglu_xuanfu1_json));
	/**
	 * Both tables look up their place in `ui`, so they have to stay below it: fields are set in
	 * the order they are written.
	 */
	private readonly near = this.tableAt("slv_dlxf1_neirong1");
	private readonly all = this.tableAt("slv_dlxf1_neirong2");

	constructor() {
		super();
		UI_Tools.setCenterUIPos(this.ui);
		UI_Tools.onClick(find(this.ui, "btn_dlxf1_guanbi", Button), () => this.close());
	}

	private tableAt(name: string): TableView {
		const area = find(this.ui, name, Widget);
		area.visible = false;
		return UI_Tools.createTableView(area, this, true);
	}

	/** Shows what is known, and asks anew. `take` gets the server that the player chooses. */
	open(list: readonly GameServer[], take = chooseForLogin): void {
		this.take = take;
		this.updateInfo(list);
		// The tag decides where the reply goes: the login layer picks a default server only for
		// its own tag, and hands a list with this one to `updateInfo`.
		Gain_Server_List.clientInfo = { type: switches.LOGIN_SERVER_TYPE, sendTag: BY_LIST };
		Gain_Server_List.send();
	}

	updateInfo(list: readonly GameServer[]): void {
		// Both lists are replaced before either table reloads, because the tables read their rows
		// back through `rowsOf`.
		this.nearServerList = UI_Tools.getNewArray(recentServers.readWith(list));
		this.allServerList = UI_Tools.getNewArray(list);
		this.near.reloadData();
		this.all.reloadData();
	}

	// ---- the lists

	private rowsOf(table: TableView): GameServer[][] {
		return table === this.near ? this.nearServerList : this.allServerList;
	}
	numberOfCellsInTableView(table: TableView): number {
		return this.rowsOf(table).length;
	}
	tableCellSizeForIndex(): Size {
		return CELL;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		// A reused cell keeps the callback it was made with. That still works after another
		// `open`, since `pick` reads `take` only at the tap.
		const cell =
			(table.dequeueCell() as Cell_ChooseServer_UI | null) ?? new Cell_ChooseServer_UI((server) => this.pick(server));
		cell.initData(this.rowsOf(table)[index] ?? []);
		return cell;
	}

	/** One under maintenance, too: the enter button knows what to do. */
	private pick(server: GameServer): void {
		this.take(server);
		this.close();
	}
	private close(): void {
		SceneManager.getTopLayer().removeLoginChooseServerLayer();
	}
}

class Cell_ChooseServer_UI extends TableViewCell {
	private readonly halves: ServerHalf[];

	constructor(pick: (server: GameServer) => void) {
		super();
		this.halves = [0, HALF].map((x) => new ServerHalf(this, x, pick));
	}
	initData(servers: readonly GameServer[]): void {
		// A row with a single server has nothing at index 1, so its right half gets undefined and
		// hides.
		this.halves.forEach((half, i) => half.show(servers[i]));
	}
}

class ServerHalf {
	private readonly ui = UI_Tools.getUI(ui_denglu_xuanfu2_json);
	private server: GameServer | undefined;

	constructor(cell: Cell_ChooseServer_UI, x: number, pick: (server: GameServer) => void) {
		this.ui.x = x;
		// The list below has to feel the finger, too.
		this.ui.swallows = false;
		cell.addChild(this.ui);
		// The server is read at the tap, not when the half is built, so a reused cell reports what
		// it shows now.
		UI_Tools.onClick(this.ui, () => this.server && pick(this.server));
	}

	show(server: GameServer | undefined): void {
		this.server = server;
		this.ui.visible = server !== undefined;
		if (!server) return;
		find(this.ui, "lb_dlxf2_mingcheng", Text).text = server.serverName;
		this.setServerState(server.state);
	}

	private setServerState(state: number): void {
		const { NEW, HOT, CLOSE } = LOGIN_SERVER_STATE;
		// Each picture is switched on or off explicitly, since a reused cell still shows the state
		// of its former server.
		const seen = (name: string, is: boolean): void => {
			find(this.ui, name, Picture).visible = is;
		};
		seen("img_dlxf2_biaoqian1", state === NEW);
		seen("img_dlxf2_biaoqian2", state === HOT);
		seen("img_dlxf2_biaoqian3", state === CLOSE);
		seen("img_dlxf2_di1", state === NEW || state === HOT);
		seen("img_dlxf2_di2", state === CLOSE);
		if (!IS_CHANGEUI) return;
		const words = find(this.ui, "lb_dlxf2_mingcheng", Text);
		if (state === NEW || state === HOT) words.color = ChangeUIConfig.labelColor_serverName_normal;
		if (state === CLOSE) words.color = ChangeUIConfig.labelColor_serverName_close;
	}
}
