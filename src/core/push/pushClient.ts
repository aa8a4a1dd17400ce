import { ServiceSlot } from '@client/base/container/ServiceSlot';

/** Receives the messages that the service pushes to this device. */
export const pushClient = new ServiceSlot<{ start(): void }>('MessageSvc');
