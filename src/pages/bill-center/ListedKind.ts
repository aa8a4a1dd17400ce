import type { BillKind } from '@/billing/kinds/defineKind';

/** What a list needs of its kind of bill. */
export type ListedKind = BillKind & Required<Pick<BillKind, 'detail' | 'event' | 'printType' | 'rights'>>;
