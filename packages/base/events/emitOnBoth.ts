/*
 * Passes one event on to `EventBus` and then to `DeviceEventEmitter`, with the same name and
 * payload, so that listeners on the bus are called first.
 */
import type { Emitter, PayloadArgument } from '@client/platform/Emitter';
import { DeviceEventEmitter } from './deviceEvents';
import { EventBus } from './EventBus';
import type { SharedEvents } from './eventMaps';

const emitters: Pick<Emitter<SharedEvents>, 'emit'>[] = [EventBus, DeviceEventEmitter];

/** Emits an event that has listeners on both emitters. */
export function emitOnBoth<Name extends keyof SharedEvents>(
  name: Name,
  ...payload: PayloadArgument<SharedEvents[Name]>
): void {
  for (const emitter of emitters) emitter.emit(name, ...payload);
}
