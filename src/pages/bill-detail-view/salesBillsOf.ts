import type { SalesBillInfo } from '@client/contract/saleDeliveries';
import { parseList } from './parseList';

/** The sales bills that a delivery serves, from the text that the server sends. */
export function salesBillsOf(
  text: string | undefined,
  known: readonly SalesBillInfo[] = [],
): readonly SalesBillInfo[] {
  try {
    return text ? parseList<SalesBillInfo>(text) : known;
  } catch {
    return known;
  }
}
