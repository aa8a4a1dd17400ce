/*
 * Turns a purchase bill into the cell that a list shows, with its number and provider as the
 * title, tags for its state, and its figures below. The caller's context supplies the colours, the
 * parameters for money and rights, and whether there are several shops, in which case the shop is
 * shown too. Count and money are coloured each by its own sign, so a bill of -2 pieces for -40 has
 * both in green. Actions are left to the caller.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { withPermissionValue } from '@client/base/util/appUtils';
import { BillState } from '@client/contract/bills';
import type { PurchaseBillRow } from '@client/contract/purchaseBills';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BillRowContext } from '@/pages/sale-flow/sale-bill-list/saleBillRow';
import { figureStyle, shownMoney } from './rowFigures';

const { t } = i18n;

/** The list row of a purchase bill, without actions. */
export function purchaseBillRow(
  bill: PurchaseBillRow,
  { theme, bizParamsStore, userStore }: BillRowContext,
): TableListCellItem<PurchaseBillRow> {
  const { colors } = theme;
  // The flag is text: only '1' counts as printed, and a missing flag reads as not printed.
  const isPrinted = bill.printflag === '1';
  return {
    key: bill.id,
    originData: bill,
    header: {
      title: joinTexts(
        [`#${bill.billno}`, withPermissionValue(bill.dwname, bizParamsStore.isSensitivePurprice())],
        '  ',
      ),
      subTitle: bill.opname,
      tags: [
        {
          title: t(isPrinted ? 'hasPrint' : 'noPrint'),
          style: { color: isPrinted ? colors.navBlueColor : colors.tertiaryInfoColor },
        },
        { title: bill.modifyShowName, style: { color: colors.redColor } },
        ...(bill.invalidflag === BillState.disabled
          ? [{ title: t('voided'), style: { color: colors.tertiaryInfoColor } }]
          : []),
      ],
    },
    contentItems: [
      {
        title: `${t('num')}:`,
        titleValue: bill.totalnum,
        titleValueStlye: figureStyle(bill.totalnum, colors),
      },
      {
        title: `${t('money')}:`,
        titleValue: shownMoney(bill.totalmoney, bizParamsStore),
        titleValueStlye: figureStyle(bill.totalmoney, colors),
        footerText: `(${t('actuallyPay')}:${shownMoney(bill.paysum, bizParamsStore)})`,
        footerTextStyle: { color: colors.navBlueColor },
        isFigure: true,
      },
      { title: `${t('date')}:`, titleValue: bill.prodate },
      ...(userStore.isMultiShop ? [{ title: `${t('shop')}:`, titleValue: bill.shopname }] : []),
    ],
  };
}
