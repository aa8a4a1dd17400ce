/*
 * Builds the list row of a customer's payment and tells payments collected later from those made
 * with the bill. Parts without a value stay in the row but are marked as hidden, so the order of
 * the items is fixed. The source record travels along in `originData`.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { ServerBillType } from '@client/contract/bills';
import type { CollectionRow } from '@client/contract/customers';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { getPayWay } from './customerFigures';

/** Whether the payment was made later than its bill. */
export const isCollection = ({ type }: { type?: string }) => type === ServerBillType.collection;

/** The list row of what a customer paid with one bill. */
export function paymentRow<Row extends CollectionRow>(originData: Row): TableListCellItem<Row> {
  const { id, billno, prodate, shopname, actualpay } = originData;
  const { payDes } = getPayWay(originData);
  // The header is hidden only if both the bill number and the amount are missing. A payment of 50
  // without a bill number keeps its header, with an empty title.
  return {
    key: id,
    originData,
    header: { title: billno ? `#${billno}` : '', hidden: !billno && !actualpay },
    contentItems: [
      {
        title: `${i18n.t('realReceive')}:`,
        titleValue: container.resolve(BizParamsStore).moneyText(actualpay),
        isFigure: true,
        hide: !actualpay,
      },
      { title: `${i18n.t('date')}:`, titleValue: prodate, hide: !prodate },
      { title: `${i18n.t('shop')}:`, titleValue: shopname, hide: !shopname },
      { hideTitle: true, titleValue: punctuatePairs(payDes), width: '100%', hide: !payDes },
    ],
  };
}
