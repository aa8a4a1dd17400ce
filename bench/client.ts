/*
 * Starts the client and adds a global that loads the timing functions on demand.
 */
import '../index';

Object.assign(globalThis, { loadSkuTimes: () => import('./skuTimes') });
