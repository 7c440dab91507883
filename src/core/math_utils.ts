export { getArrDifference, makeArrayReverse } from './lists';
export { calculateWeight, makeRandom } from './random';
