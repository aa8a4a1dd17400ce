/*
 * Writes the link that a scan of a supplier's bill would yield, using a real sale from the
 * seller's book.
 */
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import type { ServiceState } from '../../core/ServiceState';
import { partnerIdOf } from '../partners/linkedCompanies';

/** The code on a bill that the sample company 7002 has written for 7001. */
export function sampleBillCode(service: ServiceState): string {
  const seller = service.accountSet('7002');
  const customerId = partnerIdOf(seller, '7001');
  // Takes the first valid sale to that customer with at least two lines.
  const bill = bookOf(seller)
    .validBills(saleKind)
    .find(({ partnerId, lines }) => partnerId === customerId && lines.length > 1);
  const { epid, sn } = seller.profile;
  return `https://example.com/bill?epid=${epid}&billid=${bill?.id}&sn=${sn}&type=1`;
}
