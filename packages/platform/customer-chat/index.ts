import { UnavailableError } from '../unavailable';
import type { CustomerChat } from './types';

/** No build of the client carries the support chat's library yet. */
export const customerChat: CustomerChat = {
  async open() {
    throw new UnavailableError('customer-chat');
  },
};
