import { enterFeature } from '../core/features';
import { HandbookManager } from './handbook_manager';
import { ClothMallManager } from './mall/cloth_mall_manager';

export { ClothMallManager, HandbookManager };

declare module '../core/features' {
  interface Features {
    handbook?: HandbookManager;
    clothMall?: ClothMallManager;
  }
}

enterFeature('handbook', () => HandbookManager.ins);
enterFeature('clothMall', () => ClothMallManager.ins);
