export { NewStoreManager } from './new_store_manager';
