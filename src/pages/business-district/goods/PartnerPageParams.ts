import type { Identity } from '@client/contract/partners';

/** The partner whose goods a page shows. */
export interface PartnerPageParams {
  isProvider: Identity;
  /** The own customer or provider that stands for the company. */
  partnerId: string;
  /** Called after a change of the links. */
  onRefresh(): void;
}
