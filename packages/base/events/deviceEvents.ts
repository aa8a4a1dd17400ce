import { Emitter } from './Emitter';
import type { DeviceEvents } from './eventMaps';

/** The channel of device and session events. What goes out here is not heard on `EventBus`. */
export const DeviceEventEmitter = new Emitter<DeviceEvents>();
