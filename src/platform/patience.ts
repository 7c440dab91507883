/**
 * Gives up on a host that never answers. Seconds count only while the game runs: a host may stop it for a day and come back with the
 * answer. It doesn't go by the game's own clock, which stands still while a host plays a video.
 */
export class Patience {
  private timer: ReturnType<typeof setInterval>;

  constructor(seconds: number, giveUp: () => void) {
    let left = seconds;
    this.timer = setInterval(() => {
      left -= 1;
      if (left > 0) return;
      this.end();
      giveUp();
    }, 1000);
  }

  end(): void {
    clearInterval(this.timer);
  }
}

/** The answer, or nothing when none has come after so many seconds. */
export function answered<Answer>(seconds: number, ask: (answer: (value: Answer) => void) => void): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const patience = new Patience(seconds, () => resolve(undefined));
    ask((value) => {
      patience.end();
      resolve(value);
    });
  });
}
