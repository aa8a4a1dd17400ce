/*
 * Turns a sale order into its list row: a header with state tags, then quantity, amount, dates and
 * perhaps the shop. It only reads the order and the given context, and the caller adds the swipe
 * actions.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { BillState } from '@client/contract/bills';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BillRowContext } from '../sale-bill-list/saleBillRow';

const { t } = i18n;

/** The list row of a sale order, without actions. */
export function saleOrderRow(
  order: SaleOrderRow,
  { theme, bizParamsStore, userStore }: BillRowContext,
): TableListCellItem<SaleOrderRow> {
  const { colors } = theme;
  // A voided order loses its note on delivery progress and gets one more tag. That tag is added
  // last, and the list's test reads it from the end.
  const isDisabled = order.invalidflag === BillState.disabled;
  const blue = { color: colors.navBlueColor };
  const grey = { color: colors.tertiaryInfoColor };
  const red = { color: colors.redColor };

  // With num 10 and nothing delivered, the quantity's note reads (Delivered:0,To deliver:10), as a
  // missing quantity counts as 0. The deposit is noted only above zero: '300' gives a note, while
  // '0' or undefined gives an empty text. The shop appears only for users with several shops.
  return {
    key: order.id,
    originData: order,
    header: {
      title: joinTexts([`#${order.billno}`, order.dwname], '  '),
      subTitle: order.deliver,
      tags: [
        order.printflag === '1'
          ? { title: t('hasPrint'), style: blue }
          : { title: t('noPrint'), style: grey },
        { title: order.flag, style: red },
        ...(order.auditflag === '1' ? [{ title: t('_billCenter.approved'), style: blue }] : []),
        ...(isDisabled ? [{ title: t('voided'), style: grey }] : []),
      ],
    },
    contentItems: [
      {
        title: `${t('num')}:`,
        titleValue: order.num,
        footerText: isDisabled
          ? ''
          : `(${t('_statistics.hasDeliver')}:${order.recvnum || 0},${t('orderToDeliver')}:${order.diffnum || 0})`,
        footerTextStyle: blue,
        width: '100%',
      },
      {
        title: `${t('money')}:`,
        titleValue: bizParamsStore.moneyText(order.totalsum),
        titleValueStlye: red,
        footerText:
          Number(order.paysum) > 0 ? `(${t('prepay')}:${bizParamsStore.moneyText(order.paysum)})` : '',
        footerTextStyle: blue,
        isFigure: true,
      },
      { title: `${t('date')}:`, titleValue: order.prodate },
      { title: `${t('opTime')}:`, titleValue: order.optime },
      ...(userStore.isMultiShop ? [{ title: `${t('shop')}:`, titleValue: order.invname }] : []),
    ],
  };
}
