import { tweens } from '../../engine/clock';
import { Picture } from '../../toolkit';

const [time, rise] = [1800, 180];

/** Lets a copy of a cloud rise and fade out. The caller hides the cloud itself. */
export function liftFog(cloud: Picture): void {
  const fog = new Picture();
  fog.icon = cloud.icon;
  fog.touchable = false;
  fog.setSize(cloud.width, cloud.height);
  fog.setPosition(cloud.x, cloud.y);
  cloud.parent?.addChild(fog);
  tweens.to(fog, { alpha: 0, y: cloud.y - rise }, time, { ease: 'quadInOut', onComplete: () => fog.dispose() });
}
