/*
 * Hands the binding page its company and a callback for the result.
 */
import type { Identity, PartnerCompany } from '@client/contract/partners';

export interface BindCustomerParams {
  isProvider: Identity;
  company: PartnerCompany;
  onBound(partner: Pick<PartnerCompany, 'partnerId' | 'partnerName'>): void;
}
