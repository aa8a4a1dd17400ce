import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { withPermissionValue } from '@client/base/util/appUtils';
import type { PrintType } from '@client/contract/printTypes';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { BillType } from '../BillType';
import { fieldText } from '../billRecord';
import { type BillFormItem, itemText } from '../items/billFormItem';
import { balanceTitle } from '../money/bottomSums';
import { PayKey } from '../money/payWays';
import type { StoredResult } from './BillSubmission';
import type { BillSuccessConfig, SuccessButton } from './BillSuccessConfig';

/** The form as it was saved: the config is built before the form is reset. */
export interface SuccessSource {
  readonly billType: BillType;
  readonly isEdit: boolean;
  /** The edited bill was a pending one, which the save has made valid. */
  readonly isFromPending: boolean;
  readonly hasMoneyRight: boolean;
  readonly totalsum: number;
  readonly amountDue: number;
  readonly finpayBalance: number;
  /** What the partner's balance pays. */
  readonly paidByBalance?: number;
  /** With later payments. */
  readonly receivedSum: number;
  readonly paywayTotalDesc: string;
  /** See `BillPayment`. */
  readonly offsetByOthers?: number;
  readonly totalnum: number;
  readonly totalPositiveNum: number;
  readonly totalNegativeNum: number;
  readonly partnerItem?: BillFormItem;
  readonly fromItemsMap: { get(key: string): BillFormItem | undefined };
  readonly bizParamStore: Pick<BizParamsStore, 'moneyText' | 'isShowMoney'>;
}

/** Texts are translated. */
export interface SuccessOptions {
  title: string;
  /** Labels of what was due, or of the total of an order, and of the amount paid. */
  amountTitles: [due: string, paid: string];
  /** Nothing is due yet: the total stands in place of the amount due, and what is paid is a deposit. */
  isOrder?: boolean;
  /** The partner's row. `subValue` is its balance text. Absent on a bill with several partners. */
  partner?: { title: string; key?: string; subValue?: string };
  /** Label of the taken quantity. */
  takeLabel: string;
  /** Without it there is no print button. */
  printType?: PrintType;
  /** Route of the form; a new bill gets a button that opens it for the next one. */
  billAgain?: RouteName;
  /** A bill that was saved before gets that button, too. */
  alwaysBillAgain?: boolean;
}

/** The part of the success page that all bills share. A form spreads its own fields over it. */
export function successConfig(
  form: SuccessSource,
  result: unknown,
  options: SuccessOptions,
): BillSuccessConfig {
  const { title, amountTitles, isOrder, partner, takeLabel, printType, billAgain, alwaysBillAgain } = options;
  const showsMoney = form.hasMoneyRight && form.bizParamStore.isShowMoney();
  const masked = (text: string) => withPermissionValue(text, showsMoney);
  const money = (amount: number) => masked(form.bizParamStore.moneyText(amount));
  const billNo = fieldText(result, 'billno');
  const numberRows = billNo ? [{ title: i18n.t('savedBillNo'), value: billNo }] : [];
  const left = decimalMath.plus(form.finpayBalance, form.paidByBalance);
  const { offsetByOthers = 0 } = form;
  // A bill on which nothing was due, because later bills have offset it.
  const offset =
    !isOrder && offsetByOthers > 0 && punctuate`${i18n.t('_collect.otherwise')}：${money(offsetByOthers)}`;
  const payment = form.paywayTotalDesc ? masked(form.paywayTotalDesc) : offset;
  const quantities = [
    form.totalPositiveNum > 0 && punctuate`${takeLabel}：${form.totalPositiveNum}`,
    form.totalNegativeNum < 0 && punctuate`${i18n.t('goodsReturn')}：${-form.totalNegativeNum}`,
  ];
  // Goods that are no longer owed were neither taken nor returned.
  const numText = quantities.filter(Boolean).join(' ') || String(form.totalnum || '');

  const bottomItems: SuccessButton[] = [{ type: 'backRoot', title: i18n.t('_billing.backHome') }];
  if (printType !== undefined) bottomItems.unshift({ type: 'print', title: i18n.t('print'), printType });
  if (billAgain && (alwaysBillAgain || !form.isEdit || form.isFromPending)) {
    bottomItems.push({
      type: 'billAgain',
      title: i18n.t('_billing.billAgain'),
      screen: billAgain,
      payload: { id: '' },
      isImportant: true,
    });
  }

  const [partnerName] = itemText(form.partnerItem).split(',');
  const config: BillSuccessConfig = {
    billType: form.billType,
    printType,
    pk: fieldText(result, 'pk'),
    billNo,
    dwid: String(form.partnerItem?.paramValue ?? ''),
    title,
    isAggregatePay: numberOf(form.fromItemsMap.get(PayKey.aggregate)?.value) !== 0,
    subTitles: [
      { title: amountTitles[0], value: money(isOrder ? form.totalsum : form.amountDue) },
      { title: amountTitles[1], value: money(form.receivedSum) },
      ...(left && showsMoney && !isOrder
        ? [{ title: balanceTitle(left), value: money(Math.abs(left)) }]
        : []),
    ],
    items: [
      ...numberRows,
      ...(partner && partnerName
        ? [
            {
              ...partner,
              value: partnerName,
              subValue: partner.subValue ? `(${partner.subValue})` : '',
              numberOfLine: 1,
            },
          ]
        : []),
      ...(payment ? [{ title: i18n.t('payType'), value: payment }] : []),
      // A payment without goods has no quantity.
      ...(numText ? [{ title: i18n.t('num'), value: numText }] : []),
      { title: i18n.t('businessDate'), value: itemText(form.fromItemsMap.get('prodate')) },
    ],
    bottomItems,
  };
  return (result as StoredResult).isOutdated ? { ...config, subTitles: [], items: numberRows } : config;
}
