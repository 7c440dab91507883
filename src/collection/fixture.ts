/** Tables load with the first fixture, so that the collection's own have to be known before. */
import '../engine/node';
import './index';

export { begin } from '../items/fixture';
