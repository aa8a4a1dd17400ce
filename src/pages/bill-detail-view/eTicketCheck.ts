import { ServiceSlot } from '@client/base/container/ServiceSlot';

/** Checks for a pending electronic ticket code when the user returns to the client. */
export const eTicketCheck = new ServiceSlot<() => void>('handleEticketCode');
