import { permissionMap } from '@client/contract/permissions';
import { saleBillOps } from '@client/contract/saleBills';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { answer } from '../../core/answer';
import { requireRight } from '../../core/rights';

export const saleBillAnswers = [
  answer(saleBillOps.disable, ({ pk }, call) => {
    requireRight(call, permissionMap.sale.disable);
    const book = bookOf(call.set);
    book.disable(book.get(pk, saleKind).id);
    return {};
  }),
];
