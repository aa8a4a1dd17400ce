import { container } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { skuQuantityOf } from '../goods/returnCheck';
import { SelectMatsApi } from '../goods/SelectMatsApi';
import { type BillLine, getSKUKey, joinSkuKey } from './billLine';

export interface MarkedForm {
  readonly skus: readonly BillLine[];
  readonly customerItemValue: string;
  updateLines(change: (line: BillLine) => BillLine): void;
}

/** A saved bill, which does not count as an earlier sale. */
type OwnBill = { pk?: Id; billno?: Id };

/** The keys (`getSKUKey`) of the lines that the customer has bought before. */
export async function fetchSecondSales(
  dwid: Id,
  lines: readonly BillLine[],
  saved: OwnBill,
): Promise<Set<string>> {
  const details = lines.map((line) => ({ ...skuQuantityOf(line), ...(line.pk && { detId: line.pk }) }));
  const { dataList = [] } = await container.resolve(SelectMatsApi).fetchSecondSaleData({
    jsonparam: { ...(saved.pk && { pk: saved.pk, billno: saved.billno }), dwid, details },
  });
  kwlog(`kwlog:fetchSecondSaleData:${JSON.stringify(dataList)}`);
  const repeated = dataList.filter(({ val }) => String(val) === '1');
  return new Set(repeated.map(({ styleid, colorid, sizeid }) => joinSkuKey(styleid, colorid, sizeid)));
}

/**
 * Sets `repFlag` "1" on the lines that the customer has bought before. Without a customer all marks go. Rejects
 * when the request fails.
 */
export async function markSecondSales(form: MarkedForm, saved: OwnBill = {}): Promise<void> {
  const { customerItemValue: dwid, skus } = form;
  const marks = new Map(skus.map((line) => [getSKUKey(line), '0']));
  if (isIdSet(dwid) && skus.length) {
    const repeated = await fetchSecondSales(dwid, skus, saved);
    if (dwid !== form.customerItemValue) return;
    for (const key of repeated) marks.set(key, '1');
  }
  // A line that was added meanwhile has a request of its own.
  form.updateLines((line) => ({ ...line, repFlag: marks.get(getSKUKey(line)) ?? line.repFlag }));
}
