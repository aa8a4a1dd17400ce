import type { Amount } from '@/billing/lines/billLine';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { AgencyPayData } from './SaleBillFormStore';

export interface SaleBillFormParams extends BillFormParams {
  /** The lines come from the owed-goods editor. */
  oweEdit?: boolean;
  /** The bill takes returned goods only. */
  isOnlyReturnGoods?: boolean;
  /** The bill is started from `customerItem`. */
  billAgainWithCustomer?: boolean;
}

export interface AgencyEditParams {
  data: AgencyPayData & { totalsum: Amount };
  completeHandler(result: AgencyPayData): void;
  /** The page was left without a result. */
  editCompletedHandler?(): void;
}
