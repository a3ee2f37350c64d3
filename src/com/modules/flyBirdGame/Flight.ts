/** The side of the bird, and the width of an obstacle. */
export const SIZE = 50;
const BIRD_X = 100;
export const GAP = 150;
const ENTRY_X = 600;
/** A tap at this height or above it hits the ceiling. */
const CEILING = 31;
const FALL = 2;
/** A tap replaces so many falls by rises. */
const RISES = 3;
const RISE = 10;
/** Ticks between two falls, two moves of the obstacles, and two new obstacles. */
const periods = { fall: 2, move: 3, obstacle: 690 };

/** Two pillars with a gap between them. */
export interface Obstacle {
  x: number;
  readonly gapTop: number;
  isPassed: boolean;
}

/** The rules of one run, advanced in ticks so that it plays alike at every frame rate. */
export class Flight {
  y = 50;
  score = 0;
  isOver = false;
  obstacles: Obstacle[] = [];
  readonly #floor: number;
  readonly #random: () => number;
  #ticks = 0;
  #risesLeft = 0;

  constructor(fieldHeight: number, random = Math.random) {
    this.#floor = fieldHeight - SIZE;
    this.#random = random;
  }

  get isRising(): boolean {
    return this.#risesLeft > 0;
  }

  tick(): void {
    if (this.isOver) return;
    const ticks = this.#ticks++;
    if (ticks % periods.fall === 0) this.#fall();
    if (ticks % periods.obstacle === 0) {
      this.obstacles.push({ x: ENTRY_X, gapTop: Math.round(100 + this.#random() * 300), isPassed: false });
    }
    if (ticks % periods.move === 0) this.#move();
  }

  lift(): void {
    if (this.isOver) return;
    if (this.y <= CEILING) this.#end(0);
    else if (this.y >= this.#floor) this.#end(this.#floor);
    else this.#risesLeft = RISES;
  }

  #fall(): void {
    if (this.isRising) {
      this.#risesLeft--;
      this.y -= RISE;
    } else if (this.y >= this.#floor) this.#end(this.#floor);
    else this.y += FALL;
  }

  #move(): void {
    this.obstacles = this.obstacles.filter((it) => it.x > -SIZE);
    for (const obstacle of this.obstacles) {
      const x = --obstacle.x;
      const isBeside = BIRD_X + SIZE >= x && BIRD_X < x + SIZE;
      if (isBeside && (this.y < obstacle.gapTop || this.y + SIZE > obstacle.gapTop + GAP)) this.#end(this.y);
      if (obstacle.isPassed || BIRD_X < x + SIZE) continue;
      obstacle.isPassed = true;
      this.score++;
    }
  }

  #end(y: number): void {
    this.y = y;
    this.isOver = true;
  }
}
