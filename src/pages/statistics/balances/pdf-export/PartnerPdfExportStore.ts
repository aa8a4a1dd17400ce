/*
 * Adds the partner's name to the shared statement form, looked up by id through the dao.
 */
import type { CustomerDao } from '@/core/database/dao/CustomerDao';
import type { ExportOption } from './ExportForm';
import { PdfExportBaseStore } from './PdfExportBaseStore';

/** A statement export whose title names the partner. */
export abstract class PartnerPdfExportStore extends PdfExportBaseStore {
  constructor(
    private readonly dwxxDao: CustomerDao,
    orders?: () => readonly ExportOption[],
  ) {
    super(orders);
  }

  async loadDwxx(id: string): Promise<void> {
    const partner = await this.dwxxDao.getCustomerWithID(id);
    // An unknown partner leaves the info as it was; one without a name gets an empty name.
    if (partner) this.setDwxx({ name: partner.name ?? '' });
  }
}
