import { container } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { isPartnerId } from '../goods/billKinds';
import { skuQuantityOf } from '../goods/returnCheck';
import { SelectMatsApi } from '../goods/SelectMatsApi';
import { type BillLine, getSKUKey, joinSkuKey } from './billLine';

export interface MarkedForm {
  readonly skus: readonly BillLine[];
  readonly customerItemValue: string;
  updateLines(change: (line: BillLine) => BillLine): void;
}

/**
 * Sets `repFlag` "1" on the lines that the customer has bought before. `saved` names the bill being edited, which
 * does not count. Without a customer all marks go. Rejects when the request fails.
 */
export async function markSecondSales(form: MarkedForm, saved: { pk?: Id; billno?: Id } = {}): Promise<void> {
  const { customerItemValue: dwid, skus } = form;
  const marks = new Map(skus.map((line) => [getSKUKey(line), '0']));
  if (isPartnerId(dwid) && skus.length) {
    const details = skus.map((line) => ({ ...skuQuantityOf(line), ...(line.pk && { detId: line.pk }) }));
    const { dataList = [] } = await container.resolve(SelectMatsApi).fetchSecondSaleData({
      jsonparam: { ...(saved.pk && { pk: saved.pk, billno: saved.billno }), dwid, details },
    });
    kwlog(`kwlog:fetchSecondSaleData:${JSON.stringify(dataList)}`);
    if (dwid !== form.customerItemValue) return;
    for (const { styleid, colorid, sizeid, val } of dataList) {
      if (String(val) === '1') marks.set(joinSkuKey(styleid, colorid, sizeid), '1');
    }
  }
  // A line that was added meanwhile has a request of its own.
  form.updateLines((line) => ({ ...line, repFlag: marks.get(getSKUKey(line)) ?? line.repFlag }));
}
