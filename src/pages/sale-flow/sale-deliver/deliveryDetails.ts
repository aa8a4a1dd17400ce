import { groupBy } from '@client/base/util/groupBy';
import type { DeliveryBody, OrderDeliveryBody } from '@client/contract/saleDeliveries';
import type { OtherSku } from './OwedCounts';
import { isCharge, type OwedDetail } from './owedGroups';

export interface SentLine {
  detail: OwedDetail;
  num: number;
  /** What is sent if it isn't the line's own colour and size alone. */
  otherSkus?: readonly OtherSku[];
}

/** The colours and sizes that are sent for a line. */
export const sentSkusOf = ({ detail: { sku }, num, otherSkus }: SentLine) =>
  otherSkus ?? [{ colorId: sku.colorId, sizeId: sku.sizeId, chooseNum: num }];

/** The lines of a delivery: one for each colour and size that is sent. */
export const deliveryDetailsOf = (lines: readonly SentLine[]): DeliveryBody['details'] =>
  lines.flatMap((line) => {
    const { detail, num } = line;
    const detId = detail.sku.id;
    if (isCharge(detail)) return { detId, num };
    return sentSkusOf(line).map(({ colorId, sizeId, chooseNum }) => ({
      detId,
      styleId: detail.style.id,
      colorId,
      sizeId,
      num: chooseNum,
    }));
  });

/** The same lines by order. */
export const orderDetailsOf = (lines: readonly SentLine[]): OrderDeliveryBody['billList'] =>
  [...groupBy(lines, ({ detail }) => detail.bill.id)].map(([billId, ofBill]) => {
    const details = deliveryDetailsOf(ofBill);
    return {
      id: billId,
      ver: ofBill[0]!.detail.bill.ver,
      details: details.map(({ detId: id, num: deliverNum, ...sku }) => ({ ...sku, id, deliverNum })),
    };
  });
