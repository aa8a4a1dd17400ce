import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { DictRow } from '@client/contract/goodsBaseData';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { addButton } from './addButton';
import { dictionaryParams } from './dictionaryParams';

@injectable()
export class UnitSelectStore extends EntitysSelectBaseStore<DictRow> {
  constructor(private readonly api: GoodsBaseDataApi) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      type: 'unit',
      title: i18n.t('selectTitle', { name: i18n.t('unit') }),
      searchConfig: { placeholder: `${i18n.t('searchUnits')}...` },
      navRightItems: [addButton('UnitEdit')],
      emptyHidden: true,
    });
  }

  protected async fetchPage(query: PickerQuery) {
    return (await this.api.getGoodsUnit(dictionaryParams(query))).dataList ?? [];
  }
}
