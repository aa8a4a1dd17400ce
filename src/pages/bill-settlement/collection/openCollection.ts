import { saleKind } from '@/billing/kinds/sale';
import type { Navigation } from '@/core/navigation/Navigation';

/** Opens a payment from a list of several bills' payments. The lists load again when it was disabled there. */
export const openCollection = (navigation: Pick<Navigation, 'navigate'>, id: string): void =>
  navigation.navigate('CollectionRecordDetail', { id, completHandle: () => saleKind.event.emit() });
