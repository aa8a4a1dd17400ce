import {
  byApiKey,
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';

/** A row of the provider list. */
export interface ProviderRow {
  id: string;
  name: string;
  rem: string;
  phone: string;
  addr: string;
  /** Below 0: owed to the provider. */
  balance: string;
  delflag: string;
}

export interface ProviderRecord extends ProviderRow {
  pk: string;
  nameshort: string;
  [field: string]: unknown;
}

/** A period of one provider in one shop, or in all when `shopId` is empty. */
interface Period {
  shopId: string;
  prodate1: string;
  prodate2: string;
}

export const providerOps = {
  list: byInterface<ListParams<NameFilter>, ListResult<ProviderRow, { balance?: string }>>('ql-1340'),
  load: byInterface<FormLoad, RecordResult<ProviderRecord>>('qf-1402'),
  save: byInterface<FormSave, SaveResult>('sf-1402'),
  disable: byInterface<{ pk: string }>('cs-1402-2'),
  enable: byInterface<{ pk: string }>('cs-1402-3'),

  /** `diffnum`: goods still to come on purchase orders. */
  ordersToReceive: byInterface<
    { dwid: string; search_list: 0 },
    ListResult<Record<string, string>, { diffnum?: string }>
  >('ql-13401'),
  classes: byInterface<
    Period & { dwId: string },
    ServerResult & { dataList?: { main_type: string; num: string }[] }
  >('cs-get-provider-class'),
  goodsSpread: byInterface<
    Period & { providerId: string },
    ServerResult & { dataList?: Record<string, string>[] }
  >('cs-get-provider-goods-spread'),
  purchaseFigures: byApiKey<
    { doc_sign: 1; jsonParam: { dwId: string; startDate: string; endDate: string; shopId: string } },
    ServerResult<Record<string, string>>
  >('qv-vek-dwxxPurchaseAnalysis'),
  purchaseDetails: byApiKey<
    {
      doc_sign: 1;
      dwId: string;
      shopId: string;
      startDate: string;
      endDate: string;
      pageNo: number;
      pageSize: number;
      orderBy?: string;
      orderByDesc?: number;
    },
    ServerResult<{ rows: Record<string, string>[] }>
  >('qv-vek-findDwxxPurchaseDetails'),
};
