import { expect, test } from 'vitest';
import type { ComponentDefinition, ComponentKind } from '../../src/toolkit/definition';
import type { Problem } from '../content/step';
import { addViewClasses, type ViewClasses } from './classes';
import { type ShippedPackage, writeBinder, writeViews } from './views';

function shipped(name: string, components: Record<string, [kind: ComponentKind, coded: boolean, uses?: string]>): ShippedPackage {
  const definitions = Object.entries(components).map(([component, [kind, , address]]): [string, ComponentDefinition] => {
    const child = { type: 'component', name: 'btn_close', x: 0, y: 0, width: 1, height: 1, address: address ?? '' } as const;
    return [component, { id: component.toLowerCase(), kind, size: [1, 1], children: address ? [child] : [] }];
  });
  const viewed = new Map(Object.entries(components).map(([component, [kind, coded]]) => [component, { kind, coded }]));
  return { folder: name, id: 'abcd1234', name, viewed, components: Object.fromEntries(definitions) };
}

const common = shipped('Common', { Close: ['button', true] });
const shop = shipped('Shop', {
  Close: ['button', false],
  OwnPanel: ['panel', true, 'ui://Shop/Close'],
  OtherPanel: ['panel', true, 'ui://Common/Close'],
});
const packages = new Map([common, shop].map((it) => [it.name, it]));

test('gives a child the class of its own package, hand-written if there is one', () => {
  const problems: Problem[] = [];
  const classes: ViewClasses = new Map();
  const code =
    "import { MORE, UI_Close as View } from '@views/Common';\n\nexport class Close extends View {}\nexport class Other extends Base {}\n";
  addViewClasses(classes, 'src/ui/close.ts', code, problems);
  expect([...classes]).toEqual([['Common/Close', { name: 'Close', module: 'src/ui/close' }]]);

  const views = writeViews(shop, packages, classes);
  expect(views).toContain("import type { Close } from '../../src/ui/close';");
  expect(views).toMatch(/class UI_Close extends Button /);
  expect(views).toMatch(/class UI_OwnPanel extends MPanel [^}]*}[^}]*m_btn_close: UI_Close;/);
  expect(views).toMatch(/class UI_OtherPanel extends MPanel [^}]*}[^}]*m_btn_close: Close;/);
  expect(writeBinder(common, classes)).toContain('factory.setExtension(UI_Close.URL, Close);');
  expect(writeBinder(shop, classes)).toContain('factory.setExtension(UI_Close.URL, UI_Close);');
  expect(problems).toEqual([]);
});

test('accepts one class for each component, which must be exported', () => {
  const problems: Problem[] = [];
  const classes: ViewClasses = new Map([['Shop/OwnPanel', { name: 'OwnPanel', module: 'src/shop/own_panel' }]]);
  const code =
    "import {\n  UI_Close,\n  UI_OwnPanel,\n} from '@views/Shop';\nclass Close extends UI_Close {}\nexport class Again extends growing(UI_OwnPanel) {}\n";
  addViewClasses(classes, 'src/shop/again.ts', code, problems);
  expect(problems.map((it) => it.message)).toEqual([
    'src/shop/again.ts, Close: must be exported, so that the toolkit can build it',
    'src/shop/again.ts, Again: src/shop/own_panel.ts already has the class for Shop/OwnPanel. A component can only have one.',
  ]);
});
