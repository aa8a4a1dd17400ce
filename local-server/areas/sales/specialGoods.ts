/*
 * Lists and saves the kinds of special goods, which live in one table of the account set. A save
 * with a pk changes that row, and one without adds a row.
 */
import { specialGoodsOps } from '@client/contract/specialGoods';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { specialGoods } from '../../seed/specialGoods';

export const specialGoodsAnswers = [
  answer(specialGoodsOps.list, (_, { set }) => ({
    dataList: set
      .table(specialGoods)
      .all()
      .map((kind) => ({ ...kind, negativeVal: kind.negative })),
  })),
  answer(specialGoodsOps.save, ({ jsonparam: { pk, code = '', name, flag = 0, negative = 0 } }, call) => {
    requireRight(call);
    if (!name.trim()) throw new Refusal(['名称不能为空', 'The name must not be empty.']);
    const table = call.set.table(specialGoods);
    // Omitted values are written as defaults: a change that leaves out negative stores '0' over an
    // earlier '1'.
    const fields = { code, name, negative: String(negative), delflag: String(flag), optime: '' };
    const { id } = pk ? table.change(String(pk), fields) : table.add(fields);
    return { val: id, pk: id };
  }),
];
