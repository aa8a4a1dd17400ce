import { openChannel } from '../browser/openChannel';
import { ownKey, takeOver } from './tabKeys';
import type { OtherTabs, TabMessage } from './types';

export const otherTabs: OtherTabs = {
  ...openChannel<TabMessage>('client-tabs'),
  ownKey,
  takeOver,
};
