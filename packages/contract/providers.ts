import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type PageOrder,
  type PageResult,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { PurchaseOrderFilter, PurchaseOrderRow } from './purchaseOrders';

/** A row of the provider list. */
export interface ProviderRow {
  id: string;
  name: string;
  rem: string;
  phone: string;
  addr: string;
  /** Below 0: owed to the provider. */
  balance: string;
  createoptime: string;
  delflag: string;
}

export interface ProviderRecord extends ProviderRow {
  pk: string;
  nameshort: string;
  /** The name of its shop; empty for all shops. */
  show_invid: string;
  [field: string]: unknown;
}

export interface ProviderFilter extends NameFilter {
  id: string;
  /** A text in the name, phone number or note. */
  searchToken: string;
  addr: string;
  /** "0": those with a debt, "1": those with credit. */
  balanceType: string;
  search_sum: 0 | 1;
}

/** The purchases from one provider in a period. Without `shopId`, those of all shops. */
export interface PurchaseScope {
  dwId: string;
  startDate: string;
  endDate: string;
  shopId?: string;
}

/** The amounts are missing for a user who may not see purchase prices. */
export type PurchaseFigures = Partial<
  Record<'purchaseNum' | 'purchaseCount' | 'purchaseMoney' | 'backNum' | 'backMoney' | 'avgPrice', string>
>;

/** A style that was bought from a provider. */
export interface ProviderGoodsRow extends PurchaseFigures {
  styleId: string;
  code: string;
  name: string;
  fileid: string;
  /** Bought less returned. */
  actualNum: string;
  saleNum: string;
  /** The date of the last purchase. */
  main_optime: string;
}

export interface StylePurchases {
  sum: PurchaseFigures;
  bills: { id: string; billno: string; prodate: string; num: string; total?: string }[];
  skus: { colorId: string; color: string; size: string; num: string; total?: string }[];
}

/** A period of one provider in one shop, or in all when `shopId` is empty. */
interface Period {
  shopId: string;
  prodate1: string;
  prodate2: string;
}

export const providerOps = {
  list: byInterface<ListParams<ProviderFilter>, ListResult<ProviderRow>>(assumed('ql-1340')),
  load: byInterface<FormLoad, RecordResult<ProviderRecord>>(assumed('qf-1402')),
  save: byInterface<FormSave, SaveResult>(assumed('sf-1402')),
  disable: byInterface<{ pk: string }>(assumed('cs-1402-2')),
  enable: byInterface<{ pk: string }>(assumed('cs-1402-3')),

  /** The purchase orders whose goods have not all arrived. `search_list` 0 asks for their sums only. */
  ordersToReceive: byInterface<
    ListParams<PurchaseOrderFilter> & { search_list?: 0 },
    ListResult<PurchaseOrderRow>
  >(assumed('ql-13401')),
  classes: byInterface<
    Period & { dwId: string },
    ServerResult & { dataList?: { main_type: string; num: string }[] }
  >(assumed('cs-get-provider-class')),
  /** Pieces by season. */
  goodsSpread: byInterface<
    Period & { providerId: string },
    ServerResult & { dataList?: { name: string; num: string }[] }
  >(assumed('cs-get-provider-goods-spread')),
  purchaseFigures: byApiKey<{ doc_sign: 1; jsonParam: PurchaseScope }, ServerResult<PurchaseFigures>>(
    assumed('qv-vek-dwxxPurchaseAnalysis'),
  ),
  purchaseDetails: byApiKey<{ doc_sign: 1 } & PurchaseScope & PageOrder, PageResult<ProviderGoodsRow>>(
    assumed('qv-vek-findDwxxPurchaseDetails'),
  ),
  stylePurchases: byApiKey<PurchaseScope & { styleId: string }, ServerResult<StylePurchases>>(
    assumed('qv-vek-findDwxxStylePurchases'),
  ),
};
