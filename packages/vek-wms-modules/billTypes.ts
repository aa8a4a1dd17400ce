import { i18n } from '@client/base/i18n/i18n';
import { MergeNewFlag, PickingBillType, ReserveFlagEnum } from '@client/contract/warehouse';

/** An option whose name follows the language. */
const option = <Id extends string | number>(id: Id, key: Parameters<typeof i18n.t>[0]) => ({
  id,
  get name() {
    return i18n.t(key);
  },
});

/** The types of picking bills. */
export const OPTIONS = [
  option(PickingBillType.Order, 'salesOrder'),
  option(PickingBillType.Transfer, 'transferOutPicking'),
  option(PickingBillType.ReturnFactory, 'returnToSupplier'),
  option(PickingBillType.Other, 'otherStockOut'),
];

/** Whether the picked goods are reserved. */
export const REVERSE_OPTIONS = [
  option(ReserveFlagEnum.Reserved, 'yesOption'),
  option(ReserveFlagEnum.Unreserved, 'noOption'),
];

/** Whether picking bills were merged. */
export const MergeOptions = [
  option(MergeNewFlag.merge, 'yesOption'),
  option(MergeNewFlag.notMerge, 'noOption'),
];

export const getBillTypeName = (billType: PickingBillType | string | undefined): string =>
  OPTIONS.find(({ id }) => id === Number(billType))?.name ?? '';
