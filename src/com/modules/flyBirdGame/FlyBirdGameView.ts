import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { FlyBirdGameModuleUI } from "@generated/ui/flyBirdGame/FlyBirdGameModuleUI.ts";
import { FlyBirdObstacleUI } from "@generated/ui/flyBirdGame/FlyBirdObstacleUI.ts";
import { Flight, type Obstacle } from "./Flight.ts";

/** Milliseconds of a tick: the bird falls once in about every frame, and three to four taps a second hold it up. */
const TICK = 8;

/** Shows a run, and passes the player's taps on to it. */
export class FlyBirdGameView extends FlyBirdGameModuleUI {
  /** The present or last run; null before the first. */
  flight: Flight | null = null;
  readonly #pillars = new Map<Obstacle, FlyBirdObstacleUI>();

  constructor() {
    super();
    this.onTap([this.Begin, this.Again], this.#start);
    this.listen(this.Bg, "mousedown", () => this.flight?.lift());
    this.listen(this, "undisplay", this.#prepare);
    this.#prepare();
  }

  #prepare(): void {
    this.off(this.#tick);
    this.flight = null;
    this.#draw();
  }

  #start(): void {
    this.flight = new Flight(this.Bg.height);
    this.every(TICK, this.#tick);
    this.#tick();
  }

  #tick(): void {
    this.flight?.tick();
    if (this.flight?.isOver) this.off(this.#tick);
    this.#draw();
  }

  #draw(): void {
    const { flight } = this;
    this.StartFrame.visible = !flight;
    this.EndFrame.visible = Boolean(flight?.isOver);
    this.Subject.visible = Boolean(flight);
    this.CurrentMark.text = flight ? text("common_currentmark") + flight.score : "";
    this.#drawObstacles(flight?.obstacles ?? []);
    if (!flight) return;
    this.Subject.y = flight.y;
    this.Subject.skin = GameConfig.getImagePath("FlyBirdGame", flight.isRising ? "bird_beat" : "bird");
    this.Mark.text = text("common_mark") + flight.score;
  }

  #drawObstacles(obstacles: readonly Obstacle[]): void {
    for (const [obstacle, pillars] of this.#pillars) {
      if (obstacles.includes(obstacle)) continue;
      pillars.destroy();
      this.#pillars.delete(obstacle);
    }
    for (const obstacle of obstacles) {
      const pillars = this.#pillars.get(obstacle) ?? this.Obstacles.addChild(new FlyBirdObstacleUI());
      this.#pillars.set(obstacle, pillars);
      pillars.pos(obstacle.x, obstacle.gapTop);
    }
  }
}
