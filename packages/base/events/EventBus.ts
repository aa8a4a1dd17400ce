import { Emitter, type EventHandler } from './Emitter';

class Bus extends Emitter {
  on<Payload = undefined>(name: string, handler: EventHandler<Payload>): this {
    this.addListener(name, handler);
    return this;
  }

  off(name: string, handler: EventHandler<never>): this {
    this.removeListener(name, handler);
    return this;
  }
}

/** The client's own event channel. What goes out here is not heard on `DeviceEventEmitter`. */
export const EventBus = new Bus();
