import { injectable } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { DictType } from '@client/contract/goodsBaseData';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { refreshAfterSave } from '../saveAndRefresh';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type DictEntry, type EntryValues, isDisabled } from './EditableDictionary';

@injectable()
export class BrandEditStore extends DictionaryStore {
  constructor(
    private readonly api: GoodsBaseDataApi,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    super(i18n.t('brand'), i18n.t('_dictionary.brands'));
  }

  protected fetchEntries(filter: EntryFilter) {
    return this.api.queryDictList({ typeid: DictType.brand, ...this.paging, ...filter });
  }

  /** Saving a disabled brand also enables it. */
  saveEntry(values: EntryValues) {
    return this.editBrand(values, 0);
  }

  toggleEntry(brand: DictEntry) {
    return this.editBrand(brand, isDisabled(brand) ? 0 : 1);
  }

  private async editBrand({ id, name }: EntryValues, delflag: 0 | 1) {
    const { pk } = await this.api.saveDictFull({
      jsonparam: { id, name, action: id ? 'edit' : 'add', delflag, typeid: DictType.brand },
    });
    await refreshAfterSave(() => this.dbSyncSvc.syncDataWithTypes(['sc_dict_brand']));
    DeviceEventEmitter.emit(EventTypes.brandDidChangedEvent, { pk });
  }
}
