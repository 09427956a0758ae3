/** The first scene: it asks for a newer version of the game's data, fetches it and loads the game. */
import {
	ui_denglu_gengxin_json,
	ui_denglu_loading_json,
	ui_tishi_wangluoshezhi_json,
	uiTextures_beijing_sxnr_tishitiao_png,
} from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	Bar,
	Button,
	type Content,
	delay,
	director,
	fadeOut,
	find,
	folder,
	guarded,
	isValid,
	loadLayout,
	log,
	Node,
	Picture,
	pt,
	readLayoutsAhead,
	removeSelf,
	Scene,
	sequence,
	Text,
	Widget,
} from "#kit";
import { GameVersion } from "#model/game-version";
import { ports } from "#model/ports";
import { addressOf } from "#net/address-of";
import { type Answer, exchange } from "#net/exchange";
import { settings } from "#net/settings";
import { features } from "#ui/features";
import { AssetsManager, type UpdateNews } from "./assets-manager";
import { downloadPanel, MIB } from "./download-panel";
import { page, startFlags } from "./flags";
import { NEW_MANIFEST } from "./installed";
import { InstallerCheck } from "./installer-check";
import { takeLoginArt } from "./login-art";
import { countStep } from "./steps";

const VERSION_PATH = "/zeph_qv_version/getversionInfo";
/** Seconds in which the first picture is seen. */
const MOMENT = 0.05;
/** Seconds before the version is asked for, and until the question counts as lost. */
const PAUSE = 0.5;
const PATIENCE = 5;
/** After the first attempt. */
const MORE_ATTEMPTS = 3;
const MOST_DOWNLOADS = 3;

const KIB = 1024;
/** Smaller updates come without a word. */
const WORTH_TELLING = 512 * KIB;

/** How the names of the layouts begin that the game's own beginning needs. */
const NEXT_LAYOUTS = ["denglu", "zhenrong"];
const MODULES_A_FRAME = 30;
/** Seconds without another part of the game, after which the player may begin anew. */
const LOADING_PATIENCE = 20;
const TIP_DEPTH = 10_000;

export class UpdateScene extends Scene {
	protected override onEnter(): void {
		startFlags.isStarting = true;
		this.addChild(new UpdateLayer());
	}
	protected override onExit(): void {
		startFlags.isStarting = false;
	}
}

export class UpdateLayer extends Node {
	/** Off: the game loads at once. */
	isNeed = true;
	/** Failed questions for the version in a row. */
	timeoutCount = 0;
	/** Downloads of what had failed before. */
	failCount = 0;
	/** From the moment when the game loads; nothing stops it any more. */
	isEnterGame = false;
	_curInfo = { size: 0, version: "" };
	private manifest = "";
	assetsManager: AssetsManager | null = null;
	private readonly fetched = new Map<string, Content>();
	/** Stands while nobody can be reached. */
	goSetLayer: Widget | null = null;
	readonly installer: InstallerCheck = this.addChild(new InstallerCheck(this));
	private readonly loadingPanel: Widget;
	private readonly lb_dlgx_neirong: Text;
	private readonly lb_dlgx_jindu: Text;
	private readonly updateBar: Bar;
	private readonly moduleBar: Bar;
	/** Counts the questions for the version, so that only the last one can fail. */
	private asked = 0;
	/** There once the game has loaded. */
	private begin = (): void => {};
	private readonly parts = [
		...features,
		async (): Promise<void> => {
			this.begin = (await import("./begin-game")).beginGame;
		},
		// Their code reads tables as soon as it runs.
	].map((load) => () => page.loadData().then(load));
	private modules = [...this.parts];
	private loading = 0;
	private lost = 0;

	constructor() {
		super();
		startFlags.IS_UPDATE = ports.system === "windows" ? 0 : 1;
		this.addChild(takeLoginArt());
		const status = this.addChild(loadLayout(ui_denglu_loading_json), 3);
		find(status, "lb_dlloading_neirong", Text).text = "Checking for updates ...";
		this.moduleBar = find(status, "bar_dlloading", Bar);
		this.moduleBar.visible = false;
		this.loadingPanel = this.addChild(loadLayout(ui_denglu_gengxin_json), 3);
		this.lb_dlgx_neirong = find(this.loadingPanel, "lb_dlgx_neirong", Text);
		this.lb_dlgx_jindu = find(this.loadingPanel, "lb_dlgx_jindu", Text);
		this.updateBar = find(this.loadingPanel, "bar_dlgx", Bar);
	}

	protected override onEnter(): void {
		this.loadingPanel.visible = false;
		this.scheduleOnce(() => this.prepareGame(), MOMENT);
		countStep("L_liucun_first", "启动初始界面");
		if (startFlags.IS_UPDATE === 1) this.scheduleOnce(this.sendUpdateMsg, PAUSE);
		else this.loadGame();
	}
	protected override onExit(): void {
		this.assetsManager?.release();
	}

	// ---- which version is there

	readonly sendUpdateMsg = (): void => {
		if (!this.isNeed) return this.loadGame();
		const asked = ++this.asked;
		const lost = (): void => {
			if (asked === this.asked) this.updateTimeOut();
		};
		const query = `gameId=${encodeURIComponent(settings.GAME_ID)}&version=${encodeURIComponent(GameVersion.getGameVersion())}`;
		exchange(
			{
				what: "the version",
				method: "POST",
				// It stands beside the parameter service.
				url: addressOf(settings.PARAMETER_HOST, `${VERSION_PATH}?${query}`),
				timeout: PATIENCE * 1000,
			},
			(answer) => (answer.body ? this.takeVersion(answer) : lost()),
			lost,
		);
		this.scheduleOnce(this.updateTimeOut, PATIENCE);
	};

	/** The last question has failed, whoever noticed it first. */
	private readonly updateTimeOut = (): void => {
		this.stopAsking();
		if (this.timeoutCount === MORE_ATTEMPTS) return this.GoSetNet();
		this.timeoutCount++;
		this.sendUpdateMsg();
	};
	private stopAsking(): void {
		this.asked++;
		this.unschedule(this.updateTimeOut);
		this.unschedule(this.sendUpdateMsg);
	}

	/** What can't be used is a failed attempt: its time runs out, and the next one follows. */
	private takeVersion({ status, body }: Answer): void {
		if (!this.running || this.isEnterGame || this.assetsManager) return;
		const text = status === 200 && body ? new TextDecoder().decode(body) : "";
		if (!this.writeManifestFile(text)) return this.showTips(STRID.GXCWQC);
		this.stopAsking();
		this.goSetLayer?.remove();
		if (this._curInfo.size < WORTH_TELLING) this.startUpdate();
		else this.updateWithUI();
	}

	/** Notes the answer; says whether it is a manifest. */
	writeManifestFile(text: string): boolean {
		try {
			const { size = 0, version } = JSON.parse(text);
			if (typeof version !== "string") throw new Error("it has no version");
			this._curInfo = { size: Number(size) || 0, version };
			this.manifest = text;
		} catch (cause) {
			log.warn(`the answer of the version service can't be used: ${(cause as Error).message}`);
			return false;
		}
		return folder.write(NEW_MANIFEST, text);
	}

	/** Nobody can be reached: the player says when to try again. */
	GoSetNet(): void {
		if (isValid(this.goSetLayer) && this.goSetLayer.parent) return;
		const prompt = loadLayout(ui_tishi_wangluoshezhi_json);
		prompt.anchor = pt(0.5, 0.5);
		prompt.position = pt(director.width / 2, director.height / 2);
		const button = find(prompt, "btn_tswlsz_shezhi", Button);
		if (button.caption) button.caption.text = STRID.CSHI;
		button.onTap(() => this.OnGoSetBtnClick());
		this.goSetLayer = this.addChild(prompt, 100);
	}
	private OnGoSetBtnClick(): void {
		// What a page could not load once, it never asks for again.
		if (this.isEnterGame) return page.tryAgain(() => this.showTips(STRID.WLCW));
		this.goSetLayer?.remove();
		this.timeoutCount = 0;
		this.failCount = 0;
		this.assetsManager?.release();
		this.assetsManager = null;
		this.loadingPanel.visible = false;
		this.scheduleOnce(this.sendUpdateMsg, PAUSE);
	}

	/** Nobody calls these two: a question that the background cuts off fails and is asked again like any other. */
	game_on_hide(): void {
		this.stopAsking();
	}
	game_on_show(): void {
		this.goSetLayer?.remove();
		this.timeoutCount = 0;
		this.scheduleOnce(this.sendUpdateMsg, PAUSE);
	}

	// ---- the update

	/** Not in use: updates begin without asking. */
	showDownloadLayer(): void {
		this.addChild(
			downloadPanel(this._curInfo.size, () => this.startDownload()),
			100,
		);
	}
	startDownload(): void {
		this.updateWithUI();
	}

	private updateWithUI(): void {
		this.loadingPanel.visible = true;
		this.showProgress(0);
		countStep("L_liucun_2_update", "登陆-点击更新");
		this.startUpdate();
	}

	private startUpdate(): void {
		// Without a version nobody knows what is out of date.
		if (!GameVersion.getGameVersion()) return this.giveUp(STRID.GXSBQD);
		this.assetsManager = new AssetsManager(this.manifest, this.fetched, (news, percent) =>
			this.onUpdate(news, percent),
		);
		this.assetsManager.update();
	}

	private onUpdate(news: UpdateNews, percent: number): void {
		if (news === "progress") return this.showProgress(percent);
		if (news === "up to date" || news === "finished") {
			countStep("L_liucun_7_updatesucces", "登陆—更新成功");
			if (news === "finished") folder.settled().then(() => director.post("a finished update", () => this.beginAnew()));
			else this.loadGame();
			return;
		}
		if (news === "failed" && this.failCount < MOST_DOWNLOADS) {
			this.failCount++;
			this.assetsManager?.downloadFailedAssets();
			return;
		}
		this.giveUp(STRID.GXSBQS);
	}
	private giveUp(why: string): void {
		this.showTips(why);
		this.GoSetNet();
	}

	/** This scene was drawn with the former files, and much of them is remembered. */
	private beginAnew(): void {
		if (!page.restart(true)) this.loadGame();
	}

	/** Of an update of 2 MiB, 45 % are "0.90/2.00MB". */
	showProgress(percent: number): void {
		const whole = Math.trunc(percent);
		const { size } = this._curInfo;
		const [unit, name] = size > MIB ? [MIB, "MB"] : [KIB, "KB"];
		const amount = `${((whole / 100) * (size / unit)).toFixed(2)}/${(size / unit).toFixed(2)}${name}`;
		this.lb_dlgx_jindu.text = `${whole}%`;
		this.lb_dlgx_neirong.text = `Resource update ... (${amount})`;
		this.updateBar.percent = whole;
	}

	// ---- the game

	/** While the version is not yet known. What fails here fails again when the game loads. */
	private prepareGame(): void {
		const readLayouts = (): void => {
			for (const name of NEXT_LAYOUTS) readLayoutsAhead(`res/ui/${name}`);
		};
		page.loadData().then(readLayouts, () => {});
		if (page.mayRunAhead) for (const load of this.parts) load().catch(() => {});
	}

	loadGame(): void {
		if (this.isEnterGame) return;
		this.isEnterGame = true;
		this.moduleBar.visible = true;
		this.schedule(this.loadJsUpdate);
		this.scheduleOnce(this.loadTimeOut, LOADING_PATIENCE);
	}
	/** What still arrives leads on all the same. */
	private readonly loadTimeOut = (): void => this.GoSetNet();

	private readonly loadJsUpdate = (): void => {
		for (const load of this.modules.splice(0, MODULES_A_FRAME)) {
			this.loading++;
			load()
				.catch((cause) => {
					this.lost++;
					log.error("a part of the game could not be loaded", cause);
				})
				.finally(() => {
					this.loading--;
					this.scheduleOnce(this.loadTimeOut, LOADING_PATIENCE);
				});
		}
		this.moduleBar.percent = 100 - ((this.modules.length + this.loading) / this.parts.length) * 100;
		if (this.modules.length > 0 || this.loading > 0) return;
		this.unschedule(this.loadJsUpdate);
		if (this.lost > 0 || !guarded("the game can't begin", this.begin)) this.GoSetNet();
	};

	// ---- a line of its own: the game's is not there yet

	showTips(text: string): void {
		const tip = new Widget();
		const words = new Text(text, 22);
		const ground = new Picture(uiTextures_beijing_sxnr_tishitiao_png);
		ground.stretch(Math.max(400, words.width + 60), 60);
		tip.addChild(ground);
		tip.addChild(words);
		tip.position = pt(director.width / 2, director.height / 2 + 100);
		tip.run(sequence(delay(1), fadeOut(0.5), removeSelf()));
		director.scene?.addChild(tip, TIP_DEPTH);
	}
}
