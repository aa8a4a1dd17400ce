/*
 * Connects browsers to the push service, identified by the device's unique id.
 */
import { deviceInfo } from '../device';
import { PushConnection } from './PushConnection';
import type { PushService } from './types';

export const push: PushService = new PushConnection(() => deviceInfo.uniqueId);
