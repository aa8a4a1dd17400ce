import type { ListType } from '@client/contract/partners';

export interface WaitingStoreDetailParams {
  listType: ListType;
  id: string;
  billNo: string;
  /** Shown until the bill has loaded. The key is spelled so. */
  showConent: { providerName: string; opTime: string };
}
