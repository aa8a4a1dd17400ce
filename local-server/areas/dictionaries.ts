/*
 * Answers requests for units, dictionary lists, the category tree and the department tree, and
 * saves dictionary entries. Brands are the one dictionary it reads and writes by type;
 * `dictionaryOf` refuses the others for both listing and saving.
 */
import { departmentOps } from '@client/contract/departments';
import { DictType, goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import { searchKey } from '../core/searchKey';
import { listOf } from '../core/selectRows';
import { brands } from '../seed/dictionaries';
import { areaTree, departmentTree } from '../seed/trees';
import { dictionaries } from '../seed/userData';

function dictionaryOf(typeid: unknown) {
  if (String(typeid) !== DictType.brand) throw new Refusal(`No dictionary of type ${typeid}`);
  return brands;
}

export const dictionaryAnswers = [
  answer(goodsBaseDataOps.units, (params, { set }) => {
    // Each unit is copied and marked as not deleted, which leaves the source list unchanged.
    const units = dictionaries(set).sql_style_unit.map((unit) => ({ ...unit, delflag: '0' }));
    return listOf(units, params, { search: { name: ['name'] } });
  }),
  answer(goodsBaseDataOps.dictList, (params, { set }) =>
    listOf(set.table(dictionaryOf(params.typeid)).all(), params, { ignores: ['typeid'] }),
  ),
  answer(
    goodsBaseDataOps.saveDict,
    ({ jsonparam: { typeid, action, id, name = '', delflag = 0 } }, { set, session }) => {
      requireRight({ set, session });
      const table = set.table(dictionaryOf(typeid));
      // Undefined for a new entry, so the check below compares it with every entry; an edited one
      // may keep its own name.
      const ownId = action === 'edit' ? String(id) : undefined;
      if (!name.trim()) throw new Refusal(['名称不能为空', 'The name must not be empty']);
      if (table.all().some((entry) => entry.name === name && entry.id !== ownId)) {
        throw new Refusal(['该名称已存在', 'This name already exists']);
      }
      const fields = { name, namepy: searchKey(name), delflag: String(delflag) };
      const saved = ownId
        ? table.change(ownId, fields)
        : table.add({ ...fields, sid: '', epid: set.profile.epid, optime: '' });
      // The id of a new entry is known only after it is added, so an entry with an empty `sid`
      // gets its id as `sid` in a second step. An existing `sid` is kept.
      const { sid } = saved.sid ? saved : table.change(saved.id, { sid: saved.id });
      return { val: saved.id, pk: saved.id, sid };
    },
  ),
  answer(goodsBaseDataOps.categoryTree, (_, { set }) => ({ dataList: areaTree(set) })),
  answer(departmentOps.tree, (_, { set }) => ({ data: { rows: departmentTree(set) } })),
];
