import { Emitter } from '@client/platform/Emitter';
import type { DeviceEvents } from './eventMaps';

/** The emitter for device and session events. Its events do not reach `EventBus`. */
export const DeviceEventEmitter = new Emitter<DeviceEvents>();
