import type { RefusedWrites } from './types';

/** An installed app has no such limit. */
export const refusedWrites: RefusedWrites = { report() {}, once() {} };
