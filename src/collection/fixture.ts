/** Registers the tables of this folder first, because the fixture below loads all tables. */
import '../engine/node';
import './index';

export { begin } from '../items/fixture';
