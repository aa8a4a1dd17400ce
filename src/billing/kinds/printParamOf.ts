import { BillType } from '../BillType';
import type { BillKind } from './defineKind';

/** What a print of saved bills is asked for, by their ids, which are joined by ",". */
export const printParamOf = ({ type }: Pick<BillKind, 'type'>, pk: string) => ({
  pk,
  ...(type === BillType.SaleDeliver && { ids: pk, deliverHistory: true }),
});
