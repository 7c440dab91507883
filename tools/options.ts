import { type ParseArgsConfig, parseArgs } from 'node:util';

/** Prints a message and ends the command, without a stack trace. */
export function stop(message: string): never {
  console.error(message);
  process.exit(1);
}

/** Reads the options of a command, and ends it with a line of usage if one is unknown or incomplete. */
export function readOptions<Config extends ParseArgsConfig>(usage: string, config: Config): ReturnType<typeof parseArgs<Config>> {
  try {
    return parseArgs(config);
  } catch (error) {
    return stop(`${(error as Error).message}\nUsage: ${usage}`);
  }
}

/** Reads a whole number, and ends the command if the text is something else. */
export function wholeNumber(name: string, text: string, least = 1): number {
  const number = Number(text);
  if (!text || !Number.isInteger(number) || number < least) stop(`${name} must be a whole number of at least ${least}, not "${text}".`);
  return number;
}
