/*
 * Builds the search, filter and sort rules that the lists of picking bills and of sent bills hand
 * to the paging code. Customers, receiving shops and providers are all found by the same owner id,
 * so their three filters differ in the bill type alone.
 */
import type { PickingFilter } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import { styleFilters } from '../../book/billRows';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { periodFilters } from '../../core/periodFilters';
import type { Selection } from '../../core/selectRows';

interface Row {
  id: string;
  billNo: string;
  billType: PickingBillType;
  bizOwnerId: string;
  bizOwnerName: string;
  shopId: string;
  /** The warehouse. */
  invId: string;
  optime: string;
}

/**
 * The type is tested too, because shops and partners share bizOwnerId and their ids may coincide.
 * `ids` is separated by commas, so '3,7' finds owner '7' but not owner '37'.
 */
const isSentTo = (type: PickingBillType) => (row: Row, ids: string) =>
  row.billType === type && ids.split(',').includes(row.bizOwnerId);

/** The filters that the lists of picking bills and of sent bills share. `dateField` is the one of their date range. */
export function pickingSelection<Listed extends Row>(
  set: AccountSet,
  dateField: keyof Listed & string,
): Selection<Listed> & {
  filters: Partial<Record<keyof PickingFilter, (row: Listed, value: string) => boolean>>;
} {
  return {
    search: { keyWord: ['billNo', 'bizOwnerName'] },
    fields: { shopIds: 'shopId' },
    filters: {
      customerIds: isSentTo(PickingBillType.Order),
      receiveShopIds: isSentTo(PickingBillType.Transfer),
      providerIds: isSentTo(PickingBillType.ReturnFactory),
      ...periodFilters(dateField),
      styleid: styleFilters(set).byId,
      // The asked id is resolved first, so a shop that sells from a warehouse finds the rows of
      // that warehouse.
      targetInvId: ({ invId }, id) => invId === stockShopOf(set, id),
    },
    // Newest id first, compared as numbers: as text, '9' would come before '10'.
    order: (a, b) => Number(b.id) - Number(a.id),
  };
}
