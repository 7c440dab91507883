import { boardReports } from '../board';
import { enterFeature } from '../core/features';
import { BpassManager } from './bpass_manager';
import { Privileges } from './privileges';

export { clothOf, furnitureOf, groundOf, outfitOf } from './season_looks';
export { BpassManager, Privileges };

declare module '../core/features' {
  interface Features {
    bpass?: BpassManager;
  }
}

enterFeature('bpass', () => BpassManager.ins);
boardReports.on('merged', BpassManager, () => BpassManager.ins.addExp(1));
