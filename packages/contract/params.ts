import { assumed } from './assumed';
import type { TicketInfo } from './customers';
import { byApiKey, byInterface, type ListResult, type RecordResult } from './operation';
import type { CodedParam, PriceType, SystemParam } from './session';

export interface ParamOption {
  sid: string;
  name: string;
}

export interface ParamDetail {
  id: string;
  name: string;
  val: string;
  /** The current value; several are joined by ",". */
  sid: string;
  valList: ParamOption[];
}

interface Codes {
  /** Joined by ",". */
  codes: string;
}

export const paramOps = {
  /** The values for the users of `shopId`, by default the user's own shop. */
  system: byInterface<Codes & { shopId?: string }, ListResult<SystemParam>>('cs-getParamValList'),
  /** The same parameters by their code, for the refresh of a single one. */
  systemByCode: byInterface<{ code: string }, RecordResult<{ dataList: Record<string, SystemParam> }>>(
    assumed('cs-getParamVal'),
  ),
  saveBatch: byInterface<{ jsonparam: { paramSettingList: CodedParam[] } }>(assumed('cs-saveParamEditBatch')),
  save: byInterface<{ code: string; val: string }>('cs-param'),
  detail: byInterface<{ code: string }, RecordResult<ParamDetail>>('cs-sysParamDetail'),
  options: byInterface<{ id: string }, ListResult<ParamOption>>('ql-11602'),

  role: byInterface<Codes, ListResult<CodedParam>>('cs-getroleparam-batch'),
  sensitiveFields: byInterface<Codes, ListResult<CodedParam>>(assumed('cs-getRoleColumnConfig-batch')),

  savePriceTypes: byInterface<{ typeList: Partial<PriceType>[] }>(assumed('cs-savePriceTypes')),

  /** `type` "1" a sales bill, "2" a sale order; `ebUserShopId` comes when the customer's chat account is bound. */
  billTicket: byApiKey<{ billid: string; type: '1' | '2' }, RecordResult<TicketInfo>>(
    assumed('qv-ticket-getBillETicket'),
    { numbers: { flag: 1 } },
  ),
  unbindTicket: byApiKey<{ ebUserShopId: string }>(assumed('qv-ticket-cancelBillETicketBind')),

  recomputePrices: byApiKey('qv-vek-initPriceByPriceDec'),
};
