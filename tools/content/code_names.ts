import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, projectFolder } from './step';

/** Finds names in the code that don't exist, such as a text `lang_receive` or a picture of the house `magic/mfs-cl00-0`. */
export function unknownNames(texts: ReadonlySet<string>, looks: ReadonlySet<string>): Problem[] {
  const files = readdirSync(join(projectFolder, 'src'), { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.ts$/.test(file),
  );
  return files.flatMap((file) => {
    const path = `src/${file.replaceAll('\\', '/')}`;
    return namesIn(readFileSync(join(projectFolder, path), 'utf8'), texts, looks).map(
      ({ line, reason }) => new Problem(path, `line ${line}`, reason),
    );
  });
}

export function namesIn(code: string, texts: ReadonlySet<string>, looks: ReadonlySet<string>): { line: number; reason: string }[] {
  const rooms = new Set([...looks].map((look) => look.split('/')[0]));
  return code.split('\n').flatMap((text, index) =>
    [...text.matchAll(/'(?:(lang_\w+)|([\w-]+)\/[\w-]+)'/g)].flatMap(([quoted, key, room]) => {
      const name = quoted.slice(1, -1);
      // Texts of the loading screen have a prefix in the text files.
      const isKnown = key ? texts.has(key) || texts.has(`loading.${key}`) : !rooms.has(room) || looks.has(name);
      const missing = key ? `text ${name} in content/texts` : `picture ${name} in content/art/rendered/house`;
      return isKnown ? [] : { line: index + 1, reason: `there is no ${missing}` };
    }),
  );
}
