/*
 * Adds two things to the list of `LocatedGoodsStore`: the fields a user may search by, and the
 * request for one page.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { goodsPositionOps } from '@client/contract/goodsPositions';
import { makeObservable } from 'mobx';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { LocatedGoodsStore } from './LocatedGoodsStore';
import { goodsSearchFields, providerCodeField, type SearchField } from './searchFields';

/** The goods of the user's shop, found by their texts only. */
@injectable()
export class SimpleSearchGoodsByGoodsStore extends LocatedGoodsStore {
  constructor(private readonly sensitiveStore: SensitiveStore) {
    super();
    makeObservable(this);
  }

  get searchFields(): SearchField[] {
    const fields = goodsSearchFields();
    // The provider code is offered only to users who may see it, and comes last, so the other
    // fields keep their places.
    return this.sensitiveStore.canUseMatCodeOffer ? [...fields, providerCodeField()] : fields;
  }

  /**
   * The chosen field names the request key, so one text filter is sent at a time:
   * `locationLikeName` with the text A-01 gives `{ searchType: 1, locationLikeName: 'A-01' }`.
   */
  protected requestGoods(pageNo: number) {
    return send(goodsPositionOps.search, {
      jsonParam: { searchType: 1, [this.searchField.key]: this.searchKey },
      pageNo,
      pageSize: this.pageSize,
    });
  }
}
