import { Emitter, type EventHandler } from '@client/platform/Emitter';
import type { BusEvents } from './eventMaps';

class Bus extends Emitter<BusEvents> {
  on<Name extends keyof BusEvents>(name: Name, handler: EventHandler<BusEvents[Name]>): this {
    this.addListener(name, handler);
    return this;
  }

  off(name: keyof BusEvents, handler: EventHandler<never>): this {
    this.removeListener(name, handler);
    return this;
  }
}

/** The app's event bus. Its events do not reach `DeviceEventEmitter`. */
export const EventBus = new Bus();
