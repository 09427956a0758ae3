import { type Armature, clamp, Node, Particles, Picture, type Point, pt, type Size } from "#kit";
import { DataManager } from "#model/data-manager";
import { randomFreeCell } from "#model/idle/path-search";
import { centreOf, PATROLMAP_SIZE, tileAt } from "#model/idle/patrol-map";
import {
	freeTileNear,
	getRandomEvent,
	PATROL_ACTION_DELAY,
	PATROL_SPEED,
	type PatrolEvent,
	planWalk,
	walkBudget,
} from "#model/idle/patrol-plan";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LANDS, type Land } from "./lands";
import { PathMarks } from "./path-marks";
import { EVENT_TYPE, PatrolEvents } from "./patrol-events";
import { PatrolHead } from "./patrol-head";

export const AutoPatrolState = {
	MOVE: 0,
	/** He stands while what he has found plays out. */
	EVENT: 1,
	/** He walks up to the enemy. */
	READY_FIGHT: 2,
	FIGHT: 3,
	/** He stands for a moment before a new path. */
	CHANGE_DIR: 4,
	/** He stands until he is told to walk. */
	STAND: 5,
	NEW_DAY: 6,
} as const;
type State = (typeof AutoPatrolState)[keyof typeof AutoPatrolState];
const { MOVE, EVENT, READY_FIGHT, FIGHT, CHANGE_DIR, STAND, NEW_DAY } = AutoPatrolState;

/** Seconds. */
const APPROACH = 2.5;
const BANNER = 1.5;
const WALK_ON = 5;
/** Something is found only so long after the last find, and with so much time left. */
const BETWEEN_EVENTS = 5;
const FOR_AN_EVENT = 8;
/** He stops so many tiles before the enemy, or before what he finds; into a portal he steps. */
const BEFORE_ENEMY = 3;
const BEFORE_EVENT = 2;
/** He stands so far below the window's middle, as far as that leaves room under him. */
const LOWER = 80;
const LOWEST = 155;
/** His opacity while the eye belongs to something else. */
const DIMMED = 100;

/** The hero's walk between two fights, seen through a window that follows him. */
export class AutoPatrolLayer extends Node {
	private readonly _bg = this.addChild(new Node());
	private readonly ground = this._bg.addChild(new Picture());
	private readonly marks = this._bg.addChild(new PathMarks(), 1);
	private readonly events = this._bg.addChild(new PatrolEvents(() => this.playTransition()), 2);
	readonly _myHero = this._bg.addChild(new PatrolHead(), 5);
	private weather: Particles | null = null;
	/** From the warning until the fight is over. */
	private bossAnim: Armature | null = null;

	land: Land = LANDS[0];
	curState: State = STAND;
	/** Seconds left on the countdown, and since the last find. */
	private _patrolTime = 1000;
	private _lastEventTime = 0;
	/** The points of the map that he has still to reach. */
	private _path: Point[] = [];
	/** What waits at their end. */
	private _curEvent: PatrolEvent | undefined;
	/** The way to the enemy has been laid. */
	private _isWaitBoss = false;
	/** What ends a state that lasts for a while. */
	private ending: (() => void) | null = null;

	constructor(window: Size) {
		super();
		this.size = window;
		this.ground.anchor = pt(0, 0);
		this.ground.stretch(PATROLMAP_SIZE, PATROLMAP_SIZE);
		this.switchMap(LANDS[0]);
		this.setEventState(MOVE);
		this.updating = true;
	}

	protected override onEnter(): void {
		this.showName();
	}

	showName(): void {
		const { rolename, quality } = DataManager.roleBaseInfo;
		this._myHero.setHeroName(rolename, UI_Tools.getColorWithQuality(quality, true));
	}

	// ---- the map

	/** Puts the hero somewhere in a land; without one, in any of the three. */
	switchMap(land = LANDS[Math.floor(Math.random() * LANDS.length)] as Land): void {
		this.land = land;
		this.ground.file = land.map;
		this.weather?.remove();
		this.weather = this._bg.addChild(new Particles(land.weather), 6);
		this.weather.position = pt(PATROLMAP_SIZE / 2, PATROLMAP_SIZE / 2);
		this.forgetPath();
		this._myHero.position = this.getRandomPosOnMap();
		this.centerHero();
	}

	private getRandomPosOnMap(): Point {
		const tile = randomFreeCell(this.land.grid);
		return tile ? centreOf(tile) : pt(PATROLMAP_SIZE / 2, PATROLMAP_SIZE / 2);
	}

	private centerHero(): void {
		const { width, height } = this;
		this._bg.x = clamp(width / 2 - this._myHero.x, width - PATROLMAP_SIZE, 0);
		this._bg.y = clamp(Math.max(height / 2 - LOWER, LOWEST) - this._myHero.y, height - PATROLMAP_SIZE, 0);
	}

	/** A figure over the window that goes when it has played. */
	private playOnce(name: string, x: number, y: number): Armature {
		const figure = this.addChild(UI_Tools.createNewUIAnimation(name), 10);
		figure.position = pt(x, y);
		figure.onMovement = (event) => event === "complete" && figure.remove();
		figure.play(0);
		return figure;
	}

	private playTransition(): void {
		this.playOnce("chuansongguochang", this.width / 2, this.height / 2).onFrame("qiehuan", () => {
			if (this.curState !== EVENT) return;
			this.switchMap();
			this._myHero.playShowAnim();
		});
	}

	// ---- states

	/** `time`: seconds until the next fight. A hero who has stood waiting for the last one walks on after a while. */
	setPatrolTime(time: number): void {
		this._patrolTime = time;
		this.scheduleOnce(() => this.curState === STAND && !this.bossAnim && this.setEventState(MOVE), WALK_ON);
	}

	setEventState(state: State): void {
		const before = this.curState;
		if (state === before) return;
		this.curState = state;
		if (this.ending) this.unschedule(this.ending);
		if (state === MOVE || state === READY_FIGHT) this._myHero.playRunAni();
		else this._myHero.playStandAni();
		this._myHero.setHeroOpacity(state === EVENT || state === FIGHT ? DIMMED : 255);

		switch (state) {
			case MOVE:
				this.bossAnim?.remove();
				this.bossAnim = null;
				this._isWaitBoss = false;
				return;
			case EVENT:
				return this.playEvent();
			case READY_FIGHT:
				// The enemy comes first, whatever he was about to do.
				if (!this._isWaitBoss) this.forgetPath();
				return;
			case FIGHT:
				return this.forgetPath();
			case CHANGE_DIR:
				return this.endAfter(PATROL_ACTION_DELAY, before);
			case NEW_DAY:
				this.playOnce("ciri", this.width - 120, 150);
				return this.endAfter(BANNER, before, () => this.marks.unmark());
		}
	}

	private endAfter(seconds: number, next: State, tidy?: () => void): void {
		this.ending = () => {
			tidy?.();
			this.setEventState(next);
		};
		this.scheduleOnce(this.ending, seconds);
	}

	private playEvent(): void {
		const event = this._curEvent;
		this._curEvent = undefined;
		this._lastEventTime = 0;
		if (event) this.events.disposeEvent(event, this._myHero.position);
		this.endAfter(Number(event?.costTime ?? 0), MOVE, () => this.events.clear());
	}

	// ---- walking

	protected override update(dt: number): void {
		this._patrolTime -= dt;
		this._lastEventTime += dt;
		if (this.curState !== MOVE && this.curState !== READY_FIGHT) return;
		const [target] = this._path;
		if (target) this.walk(target, dt * PATROL_SPEED);
		else this.getPath();
		this.centerHero();
	}

	private walk(target: Point, step: number): void {
		const hero = this._myHero;
		const from = hero.position;
		const part = step / Math.hypot(target.x - from.x, target.y - from.y);
		if (part >= 1) this._path.shift();
		hero.position = part >= 1 ? target : pt(from.x + (target.x - from.x) * part, from.y + (target.y - from.y) * part);
		hero.updateDirection(UI_Tools.getDirectionBetweenDots(target, from));
		if (this.marks.pass(hero)) this.setEventState(NEW_DAY);
	}

	/** He has come to the end of a path. */
	private getPath(): void {
		const isApproach = this.curState === READY_FIGHT;
		if (isApproach ? this._isWaitBoss : this._patrolTime < 1) return this.setEventState(STAND);
		if (this._curEvent) return this.setEventState(EVENT);

		const way = this.planWay(isApproach ? APPROACH : walkBudget(this._patrolTime));
		const end = way.at(-1);
		if (!end) return this.setEventState(STAND);
		this.marks.lay(way, !isApproach);
		this._path = way;
		if (isApproach) {
			this.showEnemy(end);
			this._path = way.slice(0, -BEFORE_ENEMY);
		} else if (this._lastEventTime > BETWEEN_EVENTS && this._patrolTime > FOR_AN_EVENT) {
			this._curEvent = getRandomEvent();
			if (this._curEvent) this.events.showEventObject(this._curEvent, end);
			if (Number(this._curEvent?.id) !== EVENT_TYPE.PORTAL) this._path = way.slice(0, -BEFORE_EVENT);
		}
		this.setEventState(CHANGE_DIR);
	}

	private planWay(budget: number): Point[] {
		const { grid } = this.land;
		const hero = this._myHero;
		if (!freeTileNear(grid, tileAt(hero))) hero.position = this.getRandomPosOnMap();
		const start = freeTileNear(grid, tileAt(hero));
		return start ? planWalk(grid, start, budget).map(centreOf) : [];
	}

	private showEnemy(place: Point): void {
		const enemy = this._bg.addChild(UI_Tools.createNewUIAnimation("guai"), place.y < this._myHero.y ? 5 : 2);
		enemy.position = place;
		enemy.scale = 0.85;
		if (place.x < this._myHero.x) enemy.scaleX *= -1;
		enemy.onMovement = (event) => event === "complete" && enemy.play(0);
		enemy.play(1);
		this.bossAnim = enemy;
		this._isWaitBoss = true;
	}

	private forgetPath(): void {
		this._path = [];
		this._curEvent = undefined;
		this.marks.clear();
		this.events.clear();
	}
}
