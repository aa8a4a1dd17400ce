/*
 * Specialises the general logistics list for the bill centre by fixing its bill type to sales and
 * its bottom line to one figure, the agency sum.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import type { LogisticsBill } from '@client/contract/logistics';
import { LogisticsBillListStore } from '@/pages/logistics/waybill-list/LogisticsBillListStore';

/** The bills that logistics companies carry, with what they collect from the customers. */
@injectable()
export class BillCenterLogisListStore extends LogisticsBillListStore {
  protected readonly billType = ServerBillType.sale;

  /**
   * An answer without `agencySum` is shown as the money text of '0', not as a gap.
   */
  protected getBottomItems({ agencySum = '0' }: Partial<LogisticsBill>) {
    const { t } = this.localContext();
    return [{ title: t('agencyPay'), titleValue: this.bizParamsStore.moneyText(agencySum) }];
  }
}
