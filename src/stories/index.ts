export { ScriptPlayer, scriptState } from './script_player';
