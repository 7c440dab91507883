import { log as engineLog } from '../engine/log';

const blue = 'color: #0066ff;';

/** Writes all log messages of the game to the host's console. */
export class MDebug {
  static log(message: unknown, ...details: unknown[]): void {
    console.log(`--【 log 】 ${message}`, ...details);
  }

  static warn(message: unknown, ...details: unknown[]): void {
    console.warn(`--【 warn 】 ${message}`, ...details);
  }

  static error(message: unknown, ...details: unknown[]): void {
    console.error(`--【 error 】 ${message}`, ...details);
  }

  /** Logs calls into the platform adapters. */
  static logBlue(message: unknown, ...details: unknown[]): void {
    console.log(`%c--【 log 】 ${message}`, blue, ...details);
  }

  /** Logs the reasons for decisions about the board or an offer. */
  static logLight(message: unknown): void {
    console.log(`--【 logLight 】 ${message}`);
  }
}

engineLog.warn = (message, ...details) => MDebug.warn(message, ...details);
engineLog.error = (message, ...details) => MDebug.error(message, ...details);
