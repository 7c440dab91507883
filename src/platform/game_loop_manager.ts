import { stage } from '../engine/stage';

interface Style {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface ClubButton {
  style: Style;
  show(): void;
  hide(): void;
}

interface ClubHost {
  createGameClubButton?(options: { type: 'image'; image: string; style: Style }): ClubButton;
}

/** WeChat's button for the game's club. The host draws it over the game, and there is only one. */
export class GameLoopManager {
  private static made: GameLoopManager | undefined;

  /** Whether the button should show, also on hosts that have none. */
  showBtn = false;
  private button: ClubButton | undefined;

  static get inst(): GameLoopManager {
    GameLoopManager.made ??= new GameLoopManager();
    return GameLoopManager.made;
  }

  /** Shows the button over this part of the stage. */
  Show(x = 0, y = 0, w = 0, h = 0): void {
    const [across, down] = [stage.screenWidth / stage.width, stage.screenHeight / stage.height];
    const style = { left: x * across, top: y * down, width: w * across, height: h * down };
    this.showBtn = true;
    if (this.button) Object.assign(this.button.style, style);
    else this.button = (globalThis as { wx?: ClubHost }).wx?.createGameClubButton?.({ type: 'image', image: 'res/gameLoop.png', style });
    this.button?.show();
  }

  Hide(): void {
    this.showBtn = false;
    this.button?.hide();
  }
}
