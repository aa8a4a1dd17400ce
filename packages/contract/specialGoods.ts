import { assumed } from './assumed';
import { byInterface, type ListResult, type SaveResult } from './operation';
import type { Id } from './session';

/** A kind of other charge, such as freight or a rebate. */
export interface SpecialGoods {
  id: string;
  code: string;
  name: string;
  /** "1": it subtracts from the bill total. */
  negative: string;
  /** `negative` in the form that a save sends. */
  negativeVal: string;
  /** "0" while it is in use. */
  delflag: string;
  optime: string;
  /** On the points discount: the amount that one point is worth. */
  ratio?: string;
}

/** The `code` of the kind that is paid for with the customer's points. */
export const POINTS_DISCOUNT = 'score';

export interface SpecialGoodsBody {
  action: 'add' | 'edit';
  /** With "edit". */
  pk?: Id;
  typeid: 9;
  code?: string;
  name: string;
  /** The new `delflag`. */
  flag?: number;
  negative?: Id;
}

export const specialGoodsOps = {
  /** Every kind, also those that are switched off. */
  list: byInterface<object, ListResult<SpecialGoods>>(assumed('ql-15115')),
  save: byInterface<{ jsonparam: SpecialGoodsBody }, SaveResult>(assumed('sf-15115')),
};
