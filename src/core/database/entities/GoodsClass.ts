import { integer, key, optionalInteger, optionalText, tableOf, text } from './table';

/** Goods categories, a tree; the top classes have the `parentid` "0". */
export class GoodsClass extends tableOf('goods_class', {
  id: key,
  epid: text,
  name: text,
  namepy: optionalText,
  parentid: text,
  /** Larger values sort first. */
  showorder: optionalInteger,
  delflag: integer,
}) {
  /** Attached by the queries of `GoodsClassDao`. */
  parent?: GoodsClass;
}
