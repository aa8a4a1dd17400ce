import { i18n } from '@client/base/i18n/i18n';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { findGroup } from '../lines/groups';
import type { StyleRow } from '../lines/listRows';
import type { GoodsRowOptions } from '../widgets/goods/SkuListCell';
import type { GoodsEntry } from './useGoodsEntry';

/** The goods rows of a form on which every style and line can be changed. */
export function enteredRows(store: CoreBillFormStore, entry: GoodsEntry): GoodsRowOptions {
  const groupOf = (row: StyleRow) => findGroup(store.spus, row.mat_propdres_styleid) ?? row;
  return {
    canEditPrice: entry.canEditPrice,
    onPressItem: (row) => entry.gotoSelectMatDetail(groupOf(row)),
    onPressOneDetailItem: entry.editLine,
    styleItems: (row) => [
      { key: 'modify', text: i18n.t('edit'), onPress: () => entry.goSelMatDetailToModify(groupOf(row)) },
    ],
  };
}
