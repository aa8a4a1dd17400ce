import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import type { BusEvents, DeviceEvents, RecordChanged, SharedEvents } from '@client/base/events/eventMaps';
import type { EventHandler, EventSubscription } from '@client/platform/Emitter';

/** Announces that bills of one kind have changed. `pk` is absent where the sender does not know it. */
export interface ChangeEvent {
  name: string;
  emit(change?: RecordChanged): void;
  addListener(handler: EventHandler<RecordChanged>): EventSubscription;
}

type NamesWith<Payload, Events> = {
  [Name in keyof Events]: [Payload] extends [Events[Name]] ? Name : never;
}[keyof Events];

export const deviceEvent = (name: NamesWith<RecordChanged, DeviceEvents>): ChangeEvent => ({
  name,
  emit: (change) => DeviceEventEmitter.emit(name, change),
  addListener: (handler) => DeviceEventEmitter.addListener(name, handler),
});

/** An event of `EventBus`. It never names the bill. */
export const busEvent = (name: NamesWith<undefined, BusEvents>): ChangeEvent => ({
  name,
  emit: () => EventBus.emit(name),
  addListener: (handler) => EventBus.addListener(name, () => handler(undefined)),
});

/** An event that is sent on both emitters. */
export const sharedEvent = (name: keyof SharedEvents): ChangeEvent => ({
  name,
  emit: (change) => emitOnBoth(name, change),
  addListener: (handler) => DeviceEventEmitter.addListener(name, handler),
});
