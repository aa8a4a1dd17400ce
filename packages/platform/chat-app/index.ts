import type { ChatApp } from './types';

/** No build of the client carries the chat app's library yet. */
export const chatApp: ChatApp = {
  isInstalled: async () => false,
  authorise: async () => ({ code: -1, message: 'the chat app is not available on this device' }),
};
