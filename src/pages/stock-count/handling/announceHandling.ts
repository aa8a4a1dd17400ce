import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { stockTakeKind } from '@/billing/kinds/stockTake';

/** Tells the handling records, the counts and the pages with stock figures that a handling was made or deleted. */
export function announceHandling(): void {
  EventBus.emit(EventTypes.InventoryHandleListDataDidChangeEvent);
  stockTakeKind.event.emit();
}
