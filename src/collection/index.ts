import { enterFeature } from '../core/features';
import { HandbookManager } from './handbook_manager';
import { ClothMallManager } from './mall/cloth_mall_manager';

export { ClothMallManager, HandbookManager };

enterFeature('handbook', () => HandbookManager.ins);
enterFeature('clothMall', () => ClothMallManager.ins);
