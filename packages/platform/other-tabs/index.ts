import type { OtherTabs } from './types';

/** An installed app runs only once. */
export const otherTabs: OtherTabs = {
  send() {},
  subscribe: () => () => {},
  ownKey: (key) => key,
  takeOver: async () => true,
};
