import { DeviceEventEmitter } from './deviceEvents';
import { EventBus } from './EventBus';
import type { EventType } from './EventTypes';

/** For events with listeners on both channels: `GoodsDidChangedEvent` and `SaleDeliverBillDidChangedEvent`. */
export function emitOnBoth(name: EventType, payload?: unknown) {
  EventBus.emit(name, payload);
  DeviceEventEmitter.emit(name, payload);
}
