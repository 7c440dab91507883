export { CharacterConfig, type CharacterRow } from './character_config';
export { Figure } from './figure';
export { Model } from './model';
export { ModelManager } from './model_manager';
export { Portrait, placeInHolder } from './portrait';
export { RoleManager } from './role_manager';
export { SuitConfig, type SuitRow } from './suit_config';
export { WardrobeManager } from './wardrobe_manager';
export { defaultCloth } from './wardrobe_record';
