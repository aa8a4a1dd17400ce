/*
 * Answers requests for the dictionaries around goods, customers and logistics: brands, colours,
 * sizes, units, package statuses, logistics companies, labelling standards and more. Saves mostly
 * end in `saveNamed`, which checks the right, merges the sent fields with the stored or blank row
 * and refuses empty or repeated names. Price types go through `savePriceType` instead. Requests
 * that name a dictionary by type are resolved by `dictionaryOf`, and the answers for discounts and
 * categories are spread into the same list.
 */
import { customerOps } from '@client/contract/customers';
import { departmentOps } from '@client/contract/departments';
import {
  type DictSave,
  DictType,
  execStandardOps,
  goodsBaseDataOps,
  safetyClassOps,
} from '@client/contract/goodsBaseData';
import { logisCompanyOps } from '@client/contract/logisCompanies';
import { packageStatusOps } from '@client/contract/packageTracking';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { TableDefinition } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { pushBaseDataChange } from '../../core/pushRoleChange';
import { Refusal } from '../../core/Refusal';
import type { Right } from '../../core/rights';
import { listOf, pageOf } from '../../core/selectRows';
import {
  brands,
  colorEntries,
  colorGroups,
  execStandards,
  type NamedEntry,
  safetyClasses,
  sizeEntries,
  sizeGroups,
  units,
} from '../../seed/dictionaries';
import { type LogisticsCompany, logisticsCompanies, packageStatuses } from '../../seed/logistics';
import { customerCategories } from '../../seed/partners';
import { areaTree, departmentTree } from '../../seed/trees';
import { brandDiscountAnswers } from './brandDiscounts';
import { categoryAnswers } from './categories';
import { saveNamed } from './saveNamed';
import { savePriceType } from './savePriceType';

const { color, size } = permissionMap.goodsProperty;

const byName = { search: { name: ['name'] } } as const;

/**
 * Colours and sizes share their rights with their groups. Brands name no right of their own, so
 * `saveNamed` passes an undefined one to `requireRight`.
 */
const byType: Record<
  string,
  { table: TableDefinition<NamedEntry>; rights?: Record<DictSave['jsonparam']['action'], Right> }
> = {
  [DictType.brand]: { table: brands },
  [DictType.color]: { table: colorEntries, rights: color },
  [DictType.colorGroup]: { table: colorGroups, rights: color },
  [DictType.size]: { table: sizeEntries, rights: size },
  [DictType.sizeGroup]: { table: sizeGroups, rights: size },
};

function dictionaryOf(typeid: unknown) {
  const dictionary = byType[String(typeid)];
  // Reached for price types as well when they are listed here, since they have no entry in
  // `byType`.
  if (!dictionary) throw new Refusal(`No dictionary of type ${typeid}`);
  return dictionary;
}

/**
 * The id is a separate argument because the two operations that use this function send it under
 * different keys, `id` and `pk`.
 */
function saveDict(jsonparam: DictSave['jsonparam'], id: unknown, call: Call) {
  // `typeid`, `action` and `skipMsgIds` steer the request and must not be stored as fields of the
  // entry.
  const { typeid, action, parenttypeid, skipMsgIds: _, ...fields } = jsonparam;
  if (action === 'edit' && !id) throw new Refusal('The id of the entry is missing');
  // Has to come before `dictionaryOf`, which would refuse this type. Here `parenttypeid` is not a
  // sort order but a switch, reduced to 1 or 0.
  if (String(typeid) === DictType.priceType) {
    return savePriceType(call, {
      id: jsonparam.id,
      name: fields.name,
      parenttypeid: Number(parenttypeid) ? 1 : 0,
    });
  }
  const { table, rights } = dictionaryOf(typeid);
  const order = String(parenttypeid ?? '');
  // The empty text passes and means that no order was sent; `12` passes, `-1` and `1.5` are
  // refused.
  if (!/^\d*$/.test(order)) throw new Refusal(['排序号必须是整数', 'The sort order must be a whole number']);
  // Without an order number a new entry comes last.
  const defaults = { parenttypeid: String(call.set.table(table).all().length + 1), num: '0' };
  // An empty order is turned into undefined, which `saveNamed` drops: a changed entry then keeps
  // its order, and a new one takes the default, `8` if the table has 7 entries. An id sent with
  // any action other than `edit` is ignored, so a new entry is added.
  return saveNamed<NamedEntry>(call, table, {
    id: action === 'edit' ? String(id) : undefined,
    fields: { ...fields, parenttypeid: order || undefined },
    right: rights?.[action],
    defaults: defaults as object,
  });
}

/**
 * Builds the handler for both directions: `1` disables an entry, `0` enables it. The row itself
 * stays in the table.
 */
const setDisabled =
  (table: TableDefinition<NamedEntry>, delflag: string) =>
  ({ pk }: { pk: Id }, call: Call) => {
    // Only the flag is sent, and the rest comes from the stored row. The name is still compared
    // with all entries, disabled ones included.
    saveNamed(call, table, { id: pk, fields: { delflag } });
    return {};
  };

/**
 * Both labelling dictionaries have operations of the same shape, so one function makes the answers
 * for either.
 */
const labellingAnswers = (ops: typeof execStandardOps, table: TableDefinition<NamedEntry>) => [
  answer(ops.list, (params, { set }) => listOf(set.table(table).all(), params, byName)),
  answer(ops.load, ({ pk }, { set }) => set.table(table).get(pk)),
  answer(ops.save, ({ pk, jsonparam }, call) => saveNamed(call, table, { id: pk, fields: jsonparam })),
];

/**
 * The client knows the company's name as `nameshort`. Saving turns it back into `name`, which the
 * check for unique names needs; the list is searched after the renaming, hence by `nameshort`.
 */
const companyRow = ({ name, ...company }: LogisticsCompany) => ({ ...company, nameshort: name });

export const dictionaryAnswers = [
  answer(goodsBaseDataOps.dictList, (params, { set }) =>
    listOf(set.table(dictionaryOf(params.typeid).table).all(), params, { ...byName, ignores: ['typeid'] }),
  ),
  answer(goodsBaseDataOps.saveDict, ({ jsonparam }, call) => saveDict(jsonparam, jsonparam.id, call)),
  answer(goodsBaseDataOps.saveSize, ({ jsonparam }, call) => saveDict(jsonparam, jsonparam['pk'], call)),
  answer(goodsBaseDataOps.saveExtPrices, ({ typeList }, call) => {
    for (const type of typeList) savePriceType(call, type);
    return {};
  }),

  answer(goodsBaseDataOps.units, (params, { set }) => listOf(set.table(units).all(), params, byName)),
  answer(goodsBaseDataOps.saveUnit, ({ pk, jsonparam }, call) => {
    const saved = saveNamed(call, units, { id: pk, fields: jsonparam });
    // Sent after the save, so a refused unit announces no change.
    pushBaseDataChange(call);
    return saved;
  }),
  answer(goodsBaseDataOps.disableUnit, setDisabled(units, '1')),
  answer(goodsBaseDataOps.enableUnit, setDisabled(units, '0')),

  answer(packageStatusOps.list, (params, { set }) =>
    pageOf(set.table(packageStatuses).all(), params, byName),
  ),
  answer(packageStatusOps.save, ({ jsonparam }, call) =>
    saveNamed(call, packageStatuses, { id: jsonparam.pk, fields: jsonparam }),
  ),
  answer(packageStatusOps.disable, setDisabled(packageStatuses, '1')),
  answer(packageStatusOps.enable, setDisabled(packageStatuses, '0')),

  answer(customerOps.saveCategory, ({ pk, jsonparam }, call) =>
    saveNamed(call, customerCategories, {
      id: pk,
      fields: jsonparam,
      right: permissionMap.customerProperty.customerCategory,
      defaults: { extra1: '0' },
    }),
  ),

  answer(logisCompanyOps.list, (params, { set }) =>
    listOf(set.table(logisticsCompanies).all().map(companyRow), params, { search: { name: ['nameshort'] } }),
  ),
  answer(logisCompanyOps.load, ({ pk }, { set }) => companyRow(set.table(logisticsCompanies).get(pk))),
  answer(logisCompanyOps.save, ({ pk, jsonparam: { nameshort: name, ...fields } }, call) =>
    saveNamed(call, logisticsCompanies, { id: pk, fields: { ...fields, name } }),
  ),

  ...labellingAnswers(execStandardOps, execStandards),
  ...labellingAnswers(safetyClassOps, safetyClasses),
  ...brandDiscountAnswers,
  ...categoryAnswers,

  answer(goodsBaseDataOps.categoryTree, (_, { set }) => ({ dataList: areaTree(set) })),
  answer(departmentOps.tree, (_, { set }) => ({ data: { rows: departmentTree(set) } })),
];
