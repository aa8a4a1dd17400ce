import { UnavailableError } from '../unavailable';
import type { CustomerChat } from './types';

/** No build includes the support chat's SDK yet. */
export const customerChat: CustomerChat = {
  async open() {
    throw new UnavailableError('customer-chat');
  },
};
