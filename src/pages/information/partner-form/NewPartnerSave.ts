import { container } from '@client/base/container/storeContainer';
import { isRefusal } from '@client/base/request/KWError';
import type { PartnerKind } from '@client/contract/values';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao } from '@/core/database/dao/CustomerDao';

interface NewPartner {
  nameshort?: string;
  phone?: string;
}

/**
 * Finds the new partner again that was stored although its save got no response. Otherwise the retry would be refused,
 * because the name is in use.
 */
export class NewPartnerSave {
  private unanswered?: NewPartner;
  private storedId = '';

  constructor(
    private readonly kind: PartnerKind,
    private readonly syncSvc: DBSyncSvc,
  ) {}

  /** `request` adds the partner, or changes it if it gets an id. */
  async send<Response>(
    partner: NewPartner,
    request: (storedId: string) => Promise<Response>,
  ): Promise<Response> {
    // With another name and phone number, it is the next partner, which must not replace the stored one.
    const { nameshort, phone } = this.unanswered ?? partner;
    if (nameshort !== partner.nameshort && phone !== partner.phone) this.forget();
    this.storedId ||= await this.findStored();
    try {
      const response = await request(this.storedId);
      this.forget();
      return response;
    } catch (error) {
      if (!this.storedId && !isRefusal(error)) this.unanswered = partner;
      throw error;
    }
  }

  private forget() {
    this.unanswered = undefined;
    this.storedId = '';
  }

  /** Names are unique. With another phone number, it is the partner that a colleague has added meanwhile. */
  private async findStored(): Promise<string> {
    if (!this.unanswered) return '';
    const { nameshort = '', phone = '' } = this.unanswered;
    const name = nameshort.trim();
    await this.syncSvc.syncDataWithType('sc_dwxx');
    const found = await container.resolve(CustomerDao).getItems({ filterStr: name, isAll: true }, this.kind);
    const stored = found.find((partner) => partner.name === name && (partner.phone ?? '') === phone.trim());
    return stored ? String(stored.id) : '';
  }
}
