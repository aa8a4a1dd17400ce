import { ServiceSlot } from '@client/base/container/ServiceSlot';

/** Looks, when the user comes back to the client, whether an electronic ticket's code waits to be handled. */
export const eTicketCheck = new ServiceSlot<() => void>('handleEticketCode');
