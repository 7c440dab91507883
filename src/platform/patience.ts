/**
 * Calls `giveUp` when a host doesn't answer in time. Counts only the seconds in which the game runs, because a host may stop the game for a
 * day and come back with the answer. Doesn't use the game's own clock, which is paused while a host plays a video.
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

/** Returns the answer, or nothing if none comes within this time. */
export function answerWithin<Answer>(seconds: number, ask: (answer: (value: Answer) => void) => void): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const patience = new Patience(seconds, () => resolve(undefined));
    ask((value) => {
      patience.end();
      resolve(value);
    });
  });
}
