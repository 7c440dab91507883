import { Button } from './button';
import { ComboBox } from './combo_box';
import { Component, maker } from './component';
import type { ChildDefinition } from './definition';
import { factory } from './factory';
import { Graph } from './graph';
import { Group } from './group';
import { List } from './list';
import { Loader } from './loader';
import type { UIObject } from './object';
import { packages } from './packages';
import { Picture } from './picture';
import { ProgressBar } from './progress_bar';
import { Slider } from './slider';
import { TextField } from './text_field';
import { TextInput } from './text_input';
import { Label } from './titled';

// Registers the classes for all kinds of children, so that components can create them without importing the classes.

factory.kinds
  .set('panel', Component)
  .set('component', Component)
  .set('button', Button)
  .set('label', Label)
  .set('progress', ProgressBar)
  .set('slider', Slider)
  .set('combo', ComboBox);

const plain = {
  picture: Picture,
  text: TextField,
  input: TextInput,
  graph: Graph,
  loader: Loader,
  list: List,
  group: Group,
} satisfies Record<Exclude<ChildDefinition['type'], 'component'>, new () => UIObject>;

maker.make = (definition) => {
  // A missing component is replaced by an empty one, so that the rest of the screen works.
  if (definition.type === 'component') return packages.createFromUrl(definition.address) ?? new Component();
  return new plain[definition.type]();
};
