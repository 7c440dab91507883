import { boardReports } from '../board';
import { enterFeature } from '../core/features';
import { BpassManager } from './bpass_manager';
import { Privileges } from './privileges';

export { clothOf, furnitureOf, groundOf, outfitOf } from './season_looks';
export { BpassManager, Privileges };

enterFeature('bpass', () => BpassManager.ins);
boardReports.on('merged', BpassManager, () => BpassManager.ins.addExp(1));
