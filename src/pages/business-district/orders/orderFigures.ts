/*
 * Turns partner orders and their sums into the titled values of the list. `openFigures` ties each
 * list type to the one quantity that matters there, and both the row and the bottom bar look it
 * up, so they show the same figure. The type passed in must be the one the rows were loaded with.
 */
import type { Localization } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { ListType, type PartnerOrderRow, type PartnerOrderSums } from '@client/contract/partners';
import type { BottomItem } from '@/components/scroll-bottom-view/ScrollBottomView';
import type { ContentItem } from '@/components/table-list-cell/TableListCellItem';

type Translate = Localization['t'];

/** The quantity that a list is about. */
const openFigures: Partial<Record<ListType, { field: keyof PartnerOrderSums; title: TextKey }>> = {
  [ListType.WAITING_DELIVERY]: { field: 'unDeliverNum', title: 'toBeDelivered' },
  [ListType.WATING_STOCK_IN]: { field: 'preInNum', title: 'toBeStocked' },
  [ListType.HAS_STOCK_IN]: { field: 'puredNum', title: 'stockedIn' },
};

/**
 * A missing value, an empty one and exactly `0` become a dash. The comparison is by text, so
 * `0.00` is shown as it is.
 */
const shown = (value: string | undefined) => (!value || value === '0' ? '-' : value);

/** The facts of a row. `pureMoney` is as the user may see it. */
export function centerList(t: Translate, row: PartnerOrderRow, listType: ListType): ContentItem[] {
  // A type without a figure gives a row without facts instead of an error.
  const figure = openFigures[listType];
  if (!figure) return [];
  return [
    { title: t('date'), titleValue: shown(row.prodate) },
    { title: t('totalNum'), titleValue: shown(row.pureNum) },
    { title: t(figure.title), titleValue: shown(row[figure.field]), isFigure: true },
    { title: t('money'), titleValue: shown(row.pureMoney) },
  ];
}

/**
 * Both parts are optional, since the sums may not be there yet or may be left out of a response.
 */
export interface OrderListSums {
  total?: string;
  sum?: Partial<PartnerOrderSums>;
}

/** The sums over all pages. */
export function bottomTotal(t: Translate, { total, sum }: OrderListSums, listType: ListType): BottomItem[] {
  // Unlike the facts of a row, the sums are passed on without a dash for zero.
  const figure = openFigures[listType];
  if (!figure) return [];
  return [
    { title: t('totalNum'), titleValue: total },
    { title: t(figure.title), titleValue: sum?.[figure.field] },
  ];
}
