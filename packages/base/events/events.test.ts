/*
 * Checks that the two emitters keep separate listeners under one shared event name, that only
 * `emitOnBoth` reaches both, and that removing a listener or an error in one leaves the others
 * working.
 */
import { DeviceEventEmitter } from './deviceEvents';
import { EventBus } from './EventBus';
import { emitOnBoth } from './emitOnBoth';
import type { RecordChanged } from './eventMaps';

const name = 'GoodsDidChangedEvent';

test('each emitter calls only its own listeners, until they unsubscribe', () => {
  const heard: string[] = [];
  const onBus = (change: RecordChanged) => heard.push(`bus ${change?.pk}`);
  EventBus.on(name, onBus);
  const subscription = DeviceEventEmitter.addListener(name, (change) => heard.push(`device ${change?.pk}`));

  EventBus.emit(name, { pk: 1 });
  DeviceEventEmitter.emit(name, { pk: 2 });
  emitOnBoth(name, { pk: 3 });
  EventBus.off(name, onBus);
  subscription.remove();
  emitOnBoth(name, { pk: 4 });
  // The 4 is absent because both listeners were gone by then; the 3 arrives twice, on the bus
  // first.
  expect(heard).toEqual(['bus 1', 'device 2', 'bus 3', 'device 3']);
});

test('two subscriptions with the same handler are removed separately', () => {
  const refresh = jest.fn();
  const first = DeviceEventEmitter.addListener(name, refresh);
  DeviceEventEmitter.addListener(name, refresh);
  EventBus.on(name, refresh).on(name, refresh).off(name, refresh);
  first.remove();
  // Removing again must not take away the second subscription, so one call remains on each
  // emitter: 2 in all.
  first.remove();
  emitOnBoth(name);
  expect(refresh).toHaveBeenCalledTimes(2);
});

test('a listener that throws or unsubscribes during an emit does not affect the others', () => {
  // The timers must be faked before the emit, because the listener's error is rethrown from a
  // timer that `runAllTimers` runs later.
  jest.useFakeTimers();
  const last = jest.fn();
  const leaving = () => EventBus.off(name, leaving);
  EventBus.on(name, leaving)
    .on(name, () => {
      throw new Error('list gone');
    })
    .on(name, last);
  expect(() => EventBus.emit(name)).not.toThrow();
  expect(last).toHaveBeenCalledTimes(1);
  // The error is rethrown as an uncaught error.
  expect(() => jest.runAllTimers()).toThrow('list gone');
  jest.useRealTimers();
});
