import { byApiKey, type PageResult } from './operation';
import type { PartnerName } from './pickingBills';

/** Shops, providers, customers, and the shops with the location of each for returned goods. */
export type CodeName = 'invcode' | 'dwxxcode1' | 'dwxxCustomCode' | 'invCodeWithWmsParam';

export interface CodeRow extends PartnerName {
  /** Only with "invCodeWithWmsParam": the location for goods that customers return. */
  saleBackDefaultLocatId?: string;
  saleBackDefaultLocatName?: string;
}

interface CodeFilter {
  codeName: CodeName;
  /** A part of the name. The local service also finds a shop by its code, and a partner by phone number. */
  text?: string;
}

export const codeListOps = {
  /** The names that a picker offers. Without `pageSize`, all of them. */
  names: byApiKey<
    CodeFilter & { pageNo?: number; pageSize?: number; jsonParam?: CodeFilter },
    PageResult<CodeRow>
  >('qd-code-new'),
};
