import { i18n } from '@client/base/i18n/i18n';
import type { Theme } from '@client/base/theme/theme';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import { CHAIN_SHOP } from '@client/contract/returnNotices';
import { BillType } from '@/billing/BillType';
import { optionalText, type ReportField } from '@/components/report/reportFields';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import { mayOpen } from './noticeList';

/** The sales bill that took the goods of a notice back. A press on its number opens it. */
export const backBill = (): ReportField => ({
  ...optionalText('returnBill'),
  show: (billNo) => (billNo ? `#${billNo}` : ''),
  colorOf: (_, colors) => colors.navBlueColor,
  opens: ({ backBillId: id }: { backBillId?: string }) =>
    isIdSet(id) && mayOpen(permissionMap.sale.detail)
      ? { screen: 'NewBillDetail', payLoad: { id, billType: BillType.Sale } }
      : undefined,
});

/** The tag of notices that came from a chain shop. */
export const sourceTags = ({ source }: { source: string }, colors: Theme['colors']): CellTag[] =>
  source === CHAIN_SHOP ? [{ title: i18n.t('chainShop'), style: { color: colors.orangeColor } }] : [];
