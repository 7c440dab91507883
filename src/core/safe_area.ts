export interface Size {
  readonly width: number;
  readonly height: number;
}

/** The part of a screen that is free of notches and bars, in the screen's own units. */
export interface SafeArea {
  top: number;
  left: number;
  right: number;
  bottom: number;
  width: number;
  height: number;
}

export interface StageRectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Converts the six numbers of a native shell: insets at the top, bottom, left and right, then the screen's width and height. */
export function safeAreaOfShell(answer: readonly (string | number)[]): { safeArea: SafeArea; screen: Size } {
  const [top = 0, bottom = 0, left = 0, right = 0, width = 0, height = 0] = answer.map(Number);
  return {
    safeArea: { top, left, bottom: height - bottom, right: width - right, width: width - right - left, height: height - top - bottom },
    screen: { width, height },
  };
}

/** Converts the safe area to units of the stage. Returns the whole stage if the screen has no safe area. */
export function fitSafeArea(design: Size, stage: Size, screen: Size, safeArea?: SafeArea): StageRectangle {
  if (!safeArea?.width || !safeArea.height) return { x: 0, y: 0, width: stage.width, height: stage.height };
  const designIsWider = design.width / design.height >= screen.width / screen.height;
  const scale = designIsWider ? design.width / safeArea.width : design.height / safeArea.height;
  return { x: scale * safeArea.left, y: scale * safeArea.top, width: scale * safeArea.width, height: scale * safeArea.height };
}
