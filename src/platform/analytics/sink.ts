import { MDebug } from '../../core/debug';
import { Global } from '../../core/global';
import { SDKManager } from '../sdk_manager';

/** Receives events: a name, and for most of them a step. */
export type Sink = (name: string, param?: { step: string }) => void;

interface AnalyticsClient {
  trackEvent(name: string, param?: object): void;
}

const onHosts = ['uma_wx', 'uma_qq', 'uma_tt'];
const inShells = ['uma_and', 'uma_ios'];

/** Returns the analytics of the build's host or native shell. Most builds have none. */
export function chooseSink(): Sink | undefined {
  const { opType } = Global.ins.cfg;
  if (inShells.includes(opType)) return toShell;
  if (!onHosts.includes(opType)) return undefined;
  const [clientName = '', hostName = ''] = opType.split('_');
  const host = (globalThis as Record<string, unknown>)[hostName] as Record<string, AnalyticsClient | undefined> | undefined;
  const client = host?.[clientName];
  return client && ((name, param) => (param ? client.trackEvent(name, param) : client.trackEvent(name)));
}

function toShell(name: string, param?: { step: string }): void {
  if (param) SDKManager.ins.umDotWithParams(name, param);
  else SDKManager.ins.umDot(name);
}

/** Wraps a sink so that its failures don't interrupt the game. */
export function withoutErrors(sink: Sink | undefined): Sink {
  return (name, param) => {
    MDebug.log(`event ${name} ${param?.step ?? ''}`);
    try {
      sink?.(name, param);
    } catch (error) {
      MDebug.error(`the analytics refused "${name}"`, error);
    }
  };
}
