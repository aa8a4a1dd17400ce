/*
 * Builds the screen that exports a provider's statement from the shared partner screen, with a
 * shorter list of orders.
 */
import { injectable } from '@client/base/container/storeContainer';
import { StatementOrder } from '@client/contract/statements';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { orderOptions } from './ExportForm';
import { PartnerPdfExportStore } from './PartnerPdfExportStore';
import { partnerExportScreen } from './partnerExportScreen';

/** The export of a provider's statement, which has no order by shop. */
@injectable()
export class ProviderTotalCreditDetailsPdfExportStore extends PartnerPdfExportStore {
  constructor(dwxxDao: CustomerDao) {
    // Passed as a function, because each reset asks for fresh, unchecked options. It runs inside
    // `super`, so it must not use `this`.
    super(dwxxDao, () => orderOptions().filter(({ key }) => key !== StatementOrder.shop));
  }
}

export const ProviderTotalCreditDetailsPdfExportScreen = partnerExportScreen(
  ProviderTotalCreditDetailsPdfExportStore,
);
