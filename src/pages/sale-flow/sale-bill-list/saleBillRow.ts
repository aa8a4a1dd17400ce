/*
 * Turns a sales bill into the row that the list shows: a header with tags, then figures with notes
 * on what is still owed or paid. The figures arrive as text and are converted only for comparing,
 * while amounts of money are formatted by bizParamsStore. A voided bill gets an extra tag and
 * loses both notes.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { Theme } from '@client/base/theme/theme';
import { BillState } from '@client/contract/bills';
import type { SaleBillRow } from '@client/contract/saleBills';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

/**
 * Names just the parts of the list store that a row needs, so any object with these three can be
 * passed.
 */
export interface BillRowContext {
  theme: Theme;
  bizParamsStore: BizParamsStore;
  userStore: UserStore;
}

/** The list row of a sales bill, without actions. */
export function saleBillRow(
  originData: SaleBillRow,
  { theme, bizParamsStore, userStore }: BillRowContext,
): TableListCellItem<SaleBillRow> {
  const { colors } = theme;
  const { id, billno, dwname, opname, totalnum, totalmoney, printflag, invalidflag } = originData;
  // Only '1' counts as printed; any other value, or none, gets the tag for a bill not yet printed.
  const isPrinted = printflag === '1';
  const isDisabled = invalidflag === BillState.disabled;
  // Only figures below zero, such as '-3', turn green. Zero, an empty text and a text that is no
  // number all fail the comparison and stay red.
  const figureColor = (figure: string) => ({
    color: Number(figure) < 0 ? colors.greenColor : colors.redColor,
  });
  const footerTextStyle = { color: colors.navBlueColor };

  // The change time falls back to the time of creation when it is empty, not only when it is
  // missing. The shop's line appears only for users with several shops.
  return {
    key: id,
    originData,
    header: {
      title: joinTexts([`#${billno}`, dwname], '  '),
      subTitle: opname,
      tags: [
        {
          title: t(isPrinted ? 'hasPrint' : 'noPrint'),
          style: { color: isPrinted ? colors.navBlueColor : colors.tertiaryInfoColor },
        },
        { title: originData.modifyShowName, style: { color: colors.defaultTagColor } },
        ...(isDisabled ? [{ title: originData.invalidname, style: { color: colors.redColor } }] : []),
      ],
    },
    contentItems: [
      {
        title: `${t('num')}:`,
        titleValue: totalnum,
        titleValueStlye: figureColor(totalnum),
        // A voided bill owes no goods, and nothing is open on it.
        footerText: isDisabled ? '' : owedNote(originData, bizParamsStore),
        footerTextStyle,
      },
      {
        title: `${t('money')}:`,
        titleValue: bizParamsStore.moneyText(totalmoney),
        titleValueStlye: figureColor(totalmoney),
        footerText: isDisabled ? '' : paidNote(originData, bizParamsStore),
        footerTextStyle,
        isFigure: true,
      },
      { title: `${t('date')}:`, titleValue: originData.prodate },
      { title: `${t('opTime')}:`, titleValue: originData.updateoptime || originData.optime },
      ...(userStore.isMultiShop ? [{ title: `${t('shop')}:`, titleValue: originData.maininvname }] : []),
    ],
  };
}

/**
 * With separate delivery in use, a restNum of '3' on a bill of '10' gives a note ending in 3. An
 * empty, missing or zero quantity counts as nothing owed, since Number makes it 0 or NaN.
 */
function owedNote({ totalnum, restNum }: SaleBillRow, bizParamsStore: BizParamsStore): string {
  if (!bizParamsStore.getUseSaleSeparate() || !Number(restNum) || !Number(totalnum)) return '';
  return `(${t('owedGoodsPrefix')}${restNum})`;
}

/**
 * Received money is named first, whatever the flag: '20' of '50' gives "(Received:¥20)". With '0'
 * received, a total of '50' reads "(Unpaid)" unless flag is '1', which covers bills settled
 * without money. A total of '0' gives no note.
 */
function paidNote({ actualpay, totalmoney, flag }: SaleBillRow, bizParamsStore: BizParamsStore): string {
  if (Number(actualpay)) return `(${t('paymentReceivedOnSale')}:${bizParamsStore.moneyText(actualpay)})`;
  return Number(totalmoney) && flag !== '1' ? `(${t('unpaid')})` : '';
}
