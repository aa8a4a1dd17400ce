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
  option(PickingBillType.Order, 'GLnlUA'),
  option(PickingBillType.Transfer, 'D4lfMg'),
  option(PickingBillType.ReturnFactory, 'k1Z5lQ'),
  option(PickingBillType.Other, 'TRj5cg'),
];

/** Whether the picked goods are reserved. */
export const REVERSE_OPTIONS = [
  option(ReserveFlagEnum.Reserved, 'KqCRXg'),
  option(ReserveFlagEnum.Unreserved, 'I1HQWQ'),
];

/** Whether picking bills were merged. */
export const MergeOptions = [option(MergeNewFlag.merge, 'KqCRXg'), option(MergeNewFlag.notMerge, 'I1HQWQ')];

export const getBillTypeName = (billType: PickingBillType | string | undefined): string =>
  OPTIONS.find(({ id }) => id === Number(billType))?.name ?? '';
