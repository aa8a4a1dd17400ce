/*
 * Typed operations for the base data that goods refer to: dictionary entries, units, classes,
 * categories, extra prices, brand discounts and two labelling lists. Each operation binds an
 * interface id to its parameter and result types through the helpers of `./operation`. The lists
 * and the dictionary saves share `DictRow` and `DictSave`, so a change to either type reaches
 * several operations at once.
 */
import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { Id, NamedId } from './session';

/** Values of `typeid`. */
export const DictType = {
  priceType: '402',
  color: '601',
  sizeGroup: '604',
  size: '605',
  brand: '606',
  colorGroup: '631',
} as const;

export interface DictRow extends NamedId {
  sid: Id;
  /** 1: disabled. */
  delflag?: Id;
}

/**
 * The entry itself travels in `jsonparam`; the fields beside it belong to the request. The inner
 * `action` is required even when the outer one is set.
 */
export interface DictSave {
  jsonparam: {
    typeid?: Id;
    id?: Id;
    name?: string;
    action: 'add' | 'edit';
    delflag?: Id;
    /**
     * Accepts further fields unchecked, so a misspelled optional name such as `delFlag` still
     * compiles.
     */
    [field: string]: unknown;
  };
  /** Sends the entry to another interface, as sizes need. */
  interfaceid?: string;
  action?: 'add' | 'edit';
  epid?: Id;
  skipMsgIds?: string;
  checkInvNum?: '1';
}

/**
 * Nested through `items` and keyed by `code`, where `CategoryNode` uses `children` and an id.
 * `items` can be absent, so a recursive walk must allow for undefined.
 */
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

/**
 * No field is optional, so a changed `rate` has to be sent with the rest of its row.
 */
export interface ExtPriceType {
  parenttypeid: Id;
  name: string;
  priceValueField: string;
  rate: Id;
  additional: Id;
  mantissa: string;
}

/** Factors on the tag price by price type; `discount0` is that of the purchase price. Assumed fields: `discount2` to `discount5`. */
export type BrandDiscountRow = { id: Id; brandsid: Id; brand?: string; optime?: string } & Partial<
  Record<`discount${number}`, Id>
>;

/**
 * `saveUnit` is typed for the name alone; a unit's state changes through `enableUnit` and
 * `disableUnit`, while a dictionary entry carries `delflag` in its save.
 */
export const goodsBaseDataOps = {
  saveDict: byInterface<DictSave, SaveResult & { sid?: Id }>('cs-save-dict-full'),
  /** Takes the id of an existing size as `pk`. */
  saveSize: byInterface<DictSave, SaveResult & { sid?: Id }>('sf-15131'),
  dictList: byInterface<
    { typeid: Id; curpageno?: number; pagesize?: number; delflag?: 0; name?: string },
    ListResult<DictRow>
  >('cs-dict-list'),

  stdClassTree: byApiKey<{ includeSubs?: boolean }, ServerResult<{ options?: StdClassNode[] }>>(
    'qv-config-spuStdClass-tree',
  ),
  /** `codes` are joined by ",", parents before their children. */
  copyStdClass: byInterface<{ codes: string }>('cs-copyStdClass'),
  saveStdClass: byInterface<
    FormSave<{ name: string; parentid: string; showorder: string; delflag: 0 | 1 }>,
    SaveResult
  >('sf-1509'),
  usedClasses: byInterface<object, RecordResult<{ usedmatcls?: NamedId[] }>>('cs-getUsedMatClass'),
  categoryTree: byNewInterface<{ code?: string }, ListResult<CategoryNode>>('qd-tree'),

  units: byInterface<ListParams<NameFilter>, ListResult<DictRow>>('ql-1515'),
  saveUnit: byInterface<FormSave<{ name: string }>, SaveResult>('sf-1515'),
  enableUnit: byInterface<{ pk: string }>('cs-1515-3'),
  disableUnit: byInterface<{ pk: string }>('cs-1515-2'),

  saveExtPrices: byInterface<{ typeList: ExtPriceType[] }>('cs-batchSaveExtPrices'),

  brandDiscounts: byInterface<ListParams<NameFilter>, ListResult<BrandDiscountRow>>('ql-15142'),
  saveBrandDiscount: byInterface<FormSave<Partial<BrandDiscountRow>>, SaveResult>('sf-15142'),
  loadBrandDiscount: byInterface<FormLoad, RecordResult<Partial<BrandDiscountRow>>>('qf-15142'),
};

/**
 * The three ids are plain strings, so swapped arguments compile: keep the order list, load, save,
 * as in "ql-", "qf-", "sf-".
 */
const labellingOps = (list: string, load: string, save: string) => ({
  list: byInterface<ListParams<NameFilter>, ListResult<DictRow>>(list),
  load: byInterface<FormLoad, RecordResult<DictRow>>(load),
  save: byInterface<FormSave<{ name: string }>, SaveResult>(save),
});

export const execStandardOps = labellingOps(
  assumed('ql-execStandard'),
  assumed('qf-execStandard'),
  assumed('sf-execStandard'),
);
/**
 * Has the same types as `execStandardOps`, so the compiler won't notice a row of one list being
 * saved through the other.
 */
export const safetyClassOps = labellingOps(
  assumed('ql-safetyClass'),
  assumed('qf-safetyClass'),
  assumed('sf-safetyClass'),
);
