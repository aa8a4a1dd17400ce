import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { send } from '@client/base/request/send';
import type { DictRow } from '@client/contract/goodsBaseData';
import { goodsPropOps } from '@client/contract/goodsProps';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { dictionaryParams } from './dictionaryParams';

/** A dictionary of a goods property that is only picked from. */
abstract class GoodsDictionaryStore extends EntitysSelectBaseStore<DictRow> {
  constructor(
    private readonly list: 'designers' | 'washingNotes' | 'shippingSpaces',
    private readonly titleKey: TextKey,
  ) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t(this.titleKey) }),
      searchConfig: { placeholder: i18n.t('searchName') },
    });
  }

  protected async fetchPage(query: PickerQuery): Promise<DictRow[]> {
    return (await send(goodsPropOps[this.list], dictionaryParams(query))).dataList ?? [];
  }
}

@injectable()
export class GoodsDesignerListStore extends GoodsDictionaryStore {
  constructor() {
    super('designers', '_goods.designer');
  }
}

@injectable()
export class GoodsWashingListStore extends GoodsDictionaryStore {
  constructor() {
    super('washingNotes', '_goodsForm.washing');
  }
}

@injectable()
export class ShippingSpaceListStore extends GoodsDictionaryStore {
  constructor() {
    super('shippingSpaces', '_goods.storagePosition');
  }

  reset(): void {
    super.reset();
    // "Manage locations" of the warehouse's home opens the list by itself.
    if (!this.routeParam.completeHanlder)
      this.configure({ title: i18n.t('selectTitle', { name: i18n.t('location') }) });
  }
}
