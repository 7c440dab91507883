import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createCanvas, GlobalFonts } from '@napi-rs/canvas';
import subsetFont from 'subset-font';
import { expect, it } from 'vitest';
import { projectFolder } from './step';
import { joinFonts } from './true_type';

const metrics = { weight: 700, ascent: 0.89, descent: 0.3 };

function font(file: string, text: string): Promise<Buffer> {
  const source = readFileSync(join(projectFolder, 'node_modules/@fontsource', file));
  return subsetFont(source, text, { targetFormat: 'truetype', noHinting: true });
}

function drawn(family: string, text: string): Buffer {
  const context = createCanvas(300, 80).getContext('2d');
  context.font = `40px ${family}`;
  context.fillText(text, 10, 50);
  return Buffer.from(context.getImageData(0, 0, 300, 80).data);
}

it('draws the letters of joined fonts as before, including letters that are composed of other glyphs', async () => {
  const latin = await font('baloo-2/files/baloo-2-latin-700-normal.woff2', 'aéñ5');
  const thai = await font('mitr/files/mitr-thai-500-normal.woff2', 'ที่ป้ำ');
  GlobalFonts.register(joinFonts([latin], { family: 'latin alone', ...metrics }));
  GlobalFonts.register(joinFonts([thai], { family: 'thai alone', ...metrics }));
  GlobalFonts.register(joinFonts([thai, latin], { family: 'both', ...metrics }));
  expect(drawn('both', 'aéñ5').equals(drawn('latin alone', 'aéñ5'))).toBe(true);
  expect(drawn('both', 'ที่ป้ำ').equals(drawn('thai alone', 'ที่ป้ำ'))).toBe(true);
  expect(drawn('both', 'aéñ5').equals(drawn('both', 'aen5'))).toBe(false);
});
