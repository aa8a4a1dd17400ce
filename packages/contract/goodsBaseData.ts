import {
  byApiKey,
  byInterface,
  byNewInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { Id, NamedId } from './session';

/** Values of `typeid`. */
export const DictType = { priceType: '402', brand: '606' } as const;

export interface DictRow extends NamedId {
  sid: Id;
  /** 1: disabled. */
  delflag?: Id;
}

export interface DictSave {
  jsonparam: {
    typeid?: Id;
    id?: Id;
    name?: string;
    action: 'add' | 'edit';
    delflag?: Id;
    [field: string]: unknown;
  };
  /** Sends the entry to another interface, as sizes need. */
  interfaceid?: string;
  action?: 'add' | 'edit';
  epid?: Id;
  skipMsgIds?: string;
  checkInvNum?: '1';
}

export interface StdClassNode {
  code: string;
  parentCode?: string;
  value: string;
  items?: StdClassNode[];
}

export interface CategoryNode extends NamedId {
  parentid?: Id;
  children?: CategoryNode[];
}

export interface ExtPriceType {
  parenttypeid: Id;
  name: string;
  priceValueField: string;
  rate: Id;
  additional: Id;
  mantissa: string;
}

/** Factors on the tag price by price type; `discount0` is that of the purchase price. */
export type BrandDiscountRow = { id: Id; brandsid: Id } & Partial<Record<`discount${number}`, Id>>;

export const goodsBaseDataOps = {
  saveDict: byInterface<DictSave, SaveResult & { sid?: Id }>('cs-save-dict-full'),
  dictList: byInterface<
    { typeid: Id; curpageno?: number; pagesize?: number; delflag?: 0 },
    ListResult<DictRow>
  >('cs-dict-list'),

  stdClassTree: byApiKey<{ includeSubs?: boolean }, ServerResult<{ options?: StdClassNode[] }>>(
    'qv-config-spuStdClass-tree',
  ),
  copyStdClass: byInterface<{ codes: string }>('cs-copyStdClass'),
  saveStdClass: byInterface<FormSave, SaveResult>('sf-1509'),
  usedClasses: byInterface<object, RecordResult<{ usedmatcls?: NamedId[] }>>('cs-getUsedMatClass'),
  categoryTree: byNewInterface<{ code?: string }, ListResult<CategoryNode>>('qd-tree'),

  units: byInterface<ListParams, ListResult<DictRow>>('ql-1515'),
  saveUnit: byInterface<FormSave<{ name: string }>, SaveResult>('sf-1515'),
  enableUnit: byInterface<{ pk: string }>('cs-1515-3'),
  disableUnit: byInterface<{ pk: string }>('cs-1515-2'),

  saveExtPrices: byInterface<{ typeList: ExtPriceType[] }>('cs-batchSaveExtPrices'),

  brandDiscounts: byInterface<ListParams, ListResult<BrandDiscountRow>>('ql-15142'),
  saveBrandDiscount: byInterface<FormSave<Partial<BrandDiscountRow>>, SaveResult>('sf-15142'),
  loadBrandDiscount: byInterface<FormLoad, RecordResult<Partial<BrandDiscountRow>>>('qf-15142'),
};
