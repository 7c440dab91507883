export { boardReports, EnumSellRecord } from './index';
export { managers } from './managers';
