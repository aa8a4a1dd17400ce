/*
 * Records each opening in `opened` instead of showing a chat; while `isThere` is false, `open`
 * rejects and records nothing.
 */
import { UnavailableError } from '../unavailable';
import type { CustomerChat } from './types';

class CustomerChatSimulator implements CustomerChat {
  isThere = true;
  readonly opened: { title: string; appName: string }[] = [];

  async open(title: string, appName: string) {
    if (!this.isThere) throw new UnavailableError('customer-chat');
    this.opened.push({ title, appName });
  }
}

export const customerChat = new CustomerChatSimulator();
