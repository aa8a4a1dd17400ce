/*
 * Stands in for the push service in tests. Listeners subscribe through an emitter, and a test
 * triggers them with `emit`, or with `deliver`, which wraps a message as a JSON payload event.
 * Nothing connects: `initPush` only records the URL.
 */
import { Emitter, type PayloadArgument } from '../Emitter';
import type { PushClient, PushEvents, PushService } from './types';

/** A push service that a test controls. */
class PushSimulator implements PushService {
  private readonly emitter = new Emitter<PushEvents>();
  serverUrl?: string;
  clientId = 'device-1';
  vendor?: PushClient;

  initPush(serverUrl: string) {
    this.serverUrl = serverUrl;
  }

  getClientId = async () => this.clientId;
  startVendorPush = async () => this.vendor;

  addListener<Name extends keyof PushEvents>(name: Name, listener: (event: PushEvents[Name]) => void) {
    return this.emitter.addListener(name, listener);
  }

  emit<Name extends keyof PushEvents>(name: Name, ...event: PayloadArgument<PushEvents[Name]>) {
    this.emitter.emit(name, ...event);
  }

  /** Delivers a message as the phone does. */
  deliver(message: object, { offLine = false } = {}) {
    // Spreading `false` adds nothing, so `userInfo` exists only on an offline message. `deliver({
    // a: 1 })` emits just the type and the payload `{"a":1}`.
    this.emit('receiveRemoteNotification', {
      type: 'payload',
      payload: JSON.stringify(message),
      ...(offLine && { userInfo: { offLine: 'YES' } }),
    });
  }
}

export const push = new PushSimulator();
