import { groupBy } from '@client/base/util/groupBy';
import type { DeliveryBody, OrderDeliveryBody } from '@client/contract/saleDeliveries';
import type { OtherSku } from './OwedCounts';
import { isCharge, type OwedDetail } from './owedGroups';

interface SentLine {
  detail: OwedDetail;
  num: number;
}

type OtherSkus = Pick<Map<string, readonly OtherSku[]>, 'get'>;

/** The lines of a delivery: one for each colour and size that is sent. */
export const deliveryDetailsOf = (
  lines: readonly SentLine[],
  otherSkus: OtherSkus,
): DeliveryBody['details'] =>
  lines.flatMap(({ detail, num }) => {
    const { id: detId, colorId, sizeId } = detail.sku;
    if (isCharge(detail)) return { detId, num };
    const sent = otherSkus.get(detId) ?? [{ colorId, sizeId, chooseNum: num }];
    return sent
      .filter(({ chooseNum }) => chooseNum > 0)
      .map((sku) => ({
        detId,
        styleId: detail.style.id,
        colorId: sku.colorId,
        sizeId: sku.sizeId,
        num: sku.chooseNum,
      }));
  });

/** The same lines by order. */
export const orderDetailsOf = (
  lines: readonly SentLine[],
  otherSkus: OtherSkus,
): OrderDeliveryBody['billList'] =>
  [...groupBy(lines, ({ detail }) => detail.bill.id)].map(([billId, ofBill]) => {
    const details = deliveryDetailsOf(ofBill, otherSkus);
    return {
      id: billId,
      ver: ofBill[0]!.detail.bill.ver,
      details: details.map(({ detId: id, num: deliverNum, ...sku }) => ({ ...sku, id, deliverNum })),
    };
  });
