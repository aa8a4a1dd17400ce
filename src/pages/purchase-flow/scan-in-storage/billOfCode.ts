import { stringUtil } from '@client/vek-component/util/stringUtil';

type BillCode = Record<'epid' | 'billid' | 'sn', string> & { type?: string };

const isBill = (query: Partial<BillCode>): query is BillCode =>
  Boolean(query.epid && query.billid && query.sn);

/** The company's bill that a scanned link names, if it does. */
export function billOfCode(code: string): BillCode | undefined {
  const query = stringUtil.getDictFormURL(code);
  return isBill(query) ? query : undefined;
}
