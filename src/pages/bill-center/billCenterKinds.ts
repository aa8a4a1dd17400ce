import type { BillCenterKind } from './BillCenterKind';
import { saleCenterKind } from './sale/saleCenterKind';

/** In the order in which the page's title offers them. Add a new kind here. */
export const billCenterKinds: readonly BillCenterKind[] = [saleCenterKind];
