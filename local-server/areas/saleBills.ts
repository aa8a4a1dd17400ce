/*
 * Answers requests to list sale bills, with totals but without their lines, and to disable a bill,
 * which also moves the stock of its lines.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { listOf } from '../core/selectRows';
import { moveStock, saleBills } from '../seed/trade';

export const saleBillAnswers = [
  answer(saleBillOps.list, (params, { set }) => {
    const { dataList, ...rest } = listOf(set.table(saleBills).all(), params, {
      search: { billNoOrClientName: ['billno', 'dwname'], rem: ['rem'] },
      fields: { shopid: 'maininvid' },
      sums: ['totalnum', 'totalmoney', 'actualpay'],
      order: (a, b) => b.id.localeCompare(a.id),
    });
    return { ...rest, dataList: dataList.map(({ details: _, ...row }) => row) };
  }),
  answer(saleBillOps.disable, ({ pk }, { set }) => {
    const bill = set.table(saleBills).get(pk);
    // This check must stay ahead of the stock movements: a second request for the same bill ends
    // here, so its lines move stock once.
    if (bill.invalidflag === '1') throw new Refusal('单据已禁用');
    set.table(saleBills).change(pk, { invalidflag: '1', invalidname: '已禁用' });
    for (const { skuId, num } of bill.details) moveStock(set, bill.maininvid, skuId, Number(num));
    return {};
  }),
];
