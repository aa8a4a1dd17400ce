/*
 * Turns a purchase order into the cell that a list shows, with its delivery state as a tag and its
 * figures below. For an order of 10 pieces with 4 received, the quantity is followed by 4 received
 * and 6 to come, and either figure reads 0 when missing. The caller adds the actions.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { withPermissionValue } from '@client/base/util/appUtils';
import { BillState } from '@client/contract/bills';
import { type PurchaseOrderRow, ReceiptStatus } from '@client/contract/purchaseOrders';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BillRowContext } from '@/pages/sale-flow/sale-bill-list/saleBillRow';
import { figureStyle, shownMoney } from './rowFigures';

const { t } = i18n;

/** The list row of a purchase order, without actions. */
export function purchaseOrderRow(
  order: PurchaseOrderRow,
  { theme, bizParamsStore, userStore }: BillRowContext,
): TableListCellItem<PurchaseOrderRow> {
  const { colors } = theme;
  const grey = { color: colors.tertiaryInfoColor };
  const blue = { color: colors.navBlueColor };
  // Quantity and money share the colour of the total sum. A missing sum gives NaN, which is not
  // below zero, so both are then red.
  const titleValueStlye = figureStyle(order.totalsum, colors);
  // A disabled order gets one more tag and loses the text on received and outstanding pieces, as
  // nothing more is expected.
  const isDisabled = order.invalidflag === BillState.disabled;
  // The provider's name depends on a right of its own, separate from the money.
  const provider = withPermissionValue(order.provideridname, bizParamsStore.isSensitiveProvide());
  return {
    key: order.id,
    originData: order,
    header: {
      title: joinTexts([`#${order.billno}`, provider], '  '),
      subTitle: order.respstaffName,
      tags: [
        {
          title: order.deliveryflag,
          style: order.flag === ReceiptStatus.complete ? grey : { color: colors.redColor },
        },
        ...(isDisabled ? [{ title: t('voided'), style: grey }] : []),
      ],
    },
    contentItems: [
      {
        title: `${t('num')}:`,
        titleValue: order.totalnum,
        titleValueStlye,
        footerText: isDisabled
          ? ''
          : `(${t('receivedIntoStock')}:${order.purcost || 0},${t('orderToReceive')}:${order.diffnum || 0})`,
        footerTextStyle: blue,
        width: '100%',
      },
      {
        title: `${t('money')}:`,
        titleValue: shownMoney(order.totalsum, bizParamsStore),
        titleValueStlye,
        footerText: `(${t('prepay')}:${shownMoney(order.pricedec, bizParamsStore)})`,
        footerTextStyle: blue,
        isFigure: true,
      },
      { title: `${t('date')}:`, titleValue: order.prodate },
      ...(userStore.isMultiShop ? [{ title: `${t('shop')}:`, titleValue: order.invname }] : []),
    ],
  };
}
