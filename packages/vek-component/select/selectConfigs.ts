/*
 * Describes the lists that the select page can offer: which operation to call, where the rows are
 * in the response, and how paging and search text are named in the request. `preset` supplies the
 * defaults for a paged server search, while `names` and `dictionary` fill in what several lists
 * have in common. `SelectPageStore` reads the resulting objects when it builds a request and turns
 * records into entries.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { type CodeName, codeListOps } from '@client/contract/codeLists';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { DictType, goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { locationOps } from '@client/contract/locations';
import type { Operation } from '@client/contract/operation';
import { staffOps } from '@client/contract/staff';
import type { SelectConfig } from './SelectConfig';

type Request = Pick<Operation, 'path' | 'idField' | 'id'>;

/**
 * `filterKey` names a parameter that is itself an object, into which the store copies the search
 * text as well. A search for 'Ann' among staff thus sends `name` at the top level and again inside
 * `jsonparam`, next to its `delflag`.
 */
const apiOf = ({ path, idField, id }: Request, params: object, filterKey?: string): SelectConfig['api'] => ({
  url: path,
  params: { [idField]: id, ...params },
  filterKey,
});

const IN_USE = { delflag: 0 };

/** Goods and bills refer to a dictionary entry by its `sid`, or by its `id` if it has none. */
const bySid: SelectConfig['dataMap'] = {
  listKey: ['dataList'],
  // The result is laid over the record, so the other fields survive. `{ id: '1', sid: '11' }` gets
  // the id '11', and `{ id: '2' }` keeps '2'.
  toEntity: ({ sid, id }) => ({ id: sid ?? id }),
};

/** A paged list that the server searches. Its texts are getters, so they follow the language. */
function preset(titleKey: TextKey, placeholderKey: TextKey, config: SelectConfig, paramsKey = 'name') {
  // The order matters: `config` replaces the default `dataMap` or `pagination` as a whole, not
  // field by field, and the getters come last, so a title or search config in `config` has no
  // effect.
  return {
    dataMap: { listKey: ['dataList'] },
    pagination: { pageKey: 'curpageno', pageSizeKey: 'pagesize' },
    ...config,
    // Spreading a preset runs its getters and copies plain values. A copy therefore keeps the
    // language of the moment it was made, so make it when the page opens, not at module load.
    get title() {
      return i18n.t(titleKey);
    },
    get searchConfig(): NonNullable<SelectConfig['searchConfig']> {
      return { placeholder: i18n.t(placeholderKey), searchType: 'backend', paramsKey };
    },
  } satisfies SelectConfig;
}

/**
 * Sets no `pagination`, so the defaults of `preset` apply.
 */
const dictionary = (typeid: string): SelectConfig => ({
  api: apiOf(goodsBaseDataOps.dictList, { typeid, ...IN_USE }),
  dataMap: bySid,
});

/** One of the service's lists of names. */
const names = (titleKey: TextKey, placeholderKey: TextKey, codeName: CodeName) =>
  preset(
    titleKey,
    placeholderKey,
    {
      api: apiOf(codeListOps.names, { codeName }),
      dataMap: { listKey: ['data', 'rows'] },
      pagination: { pageKey: 'pageNo', pageSizeKey: 'pageSize' },
    },
    'text',
  );

export const SHOP_SELECT_CONFIG = names('shopField', 'searchShops', 'invcode');

export const STAFF_SELECT_CONFIG = preset('staffField', 'searchStaff', {
  api: apiOf(staffOps.list, { ...IN_USE, jsonparam: IN_USE }, 'jsonparam'),
});

/**
 * The search text goes out as `codeorname`, both at the top level and inside `jsonparam`, where it
 * joins `flag`.
 */
export const STYLE_SELECT_CONFIG = preset(
  'styleNo',
  'searchStyleToSelect',
  {
    api: apiOf(goodsOps.list, { jsonparam: { flag: '0' } }, 'jsonparam'),
    dataMap: {
      listKey: ['dataList'],
      // Only the name is replaced; the record's own id stays. Code 'A1' with the name 'Coat' reads
      // 'A1 Coat', and without a name the trim leaves 'A1'.
      toEntity: ({ code, name }) => ({ name: `${code} ${name ?? ''}`.trim() }),
    },
  },
  'codeorname',
);

export const BRAND_SELECT_CONFIG = preset('brandField', 'brandSearchPlaceholder', dictionary(DictType.brand));

export const PROVIDER_SELECT_CONFIG = names('supplier', 'providerSearchPlaceholder', 'dwxxcode1');

export const COLOR_SELECT_CONFIG = preset('colorField', 'searchColors', dictionary(DictType.color));

export const SIZE_SELECT_CONFIG = preset('sizeField', 'searchSizes', dictionary(DictType.size));

/**
 * Uses an operation of its own instead of the dictionary list, but its entries follow the same
 * `sid` rule.
 */
export const CUSTOMER_TYPE_SELECT_CONFIG = preset('customerCategory', 'customerCategorySearchPlaceholder', {
  api: apiOf(customerOps.categories, IN_USE),
  dataMap: bySid,
});

export const CUSTOMER_SELECT_CONFIG = names('customerField', 'searchCustomers', 'dwxxCustomCode');

/** The locations of the user's own warehouse. */
export const LOCATION_SELECT_CONFIG = preset('location', '_select.locationSearch', {
  api: apiOf(locationOps.list, { jsonParam: {} }, 'jsonParam'),
  dataMap: { listKey: ['data', 'rows'] },
  pagination: { pageKey: 'pageNo', pageSizeKey: 'pageSize' },
});
