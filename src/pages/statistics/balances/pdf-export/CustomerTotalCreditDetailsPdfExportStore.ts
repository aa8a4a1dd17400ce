/*
 * Builds the screen that exports a customer's statement from the shared partner screen, passing no
 * orders on, so the form offers the default ones by date, shop and style.
 */
import { injectable } from '@client/base/container/storeContainer';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { PartnerPdfExportStore } from './PartnerPdfExportStore';
import { partnerExportScreen } from './partnerExportScreen';

/** The export of a customer's statement. */
@injectable()
export class CustomerTotalCreditDetailsPdfExportStore extends PartnerPdfExportStore {
  constructor(dwxxDao: CustomerDao) {
    super(dwxxDao);
  }
}

export const CustomerTotalCreditDetailsPdfExportScreen = partnerExportScreen(
  CustomerTotalCreditDetailsPdfExportStore,
);
