/** Access to the host or native shell, and analytics. */
import './analytics/bi_manager';
import './analytics/op_manager';
import './analytics/wx_scene';

export { GameLoopManager } from './game_loop_manager';
export { SDKManager } from './sdk_manager';
export { UserEventManager } from './user_event_manager';
