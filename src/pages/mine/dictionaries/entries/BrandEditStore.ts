/*
 * Lists brands from the server, and saves, enables and disables them. Both kinds of change first
 * sync the local brand table where an older list could mislead, then send the brand through one
 * shared request. After that the local table is refreshed and the change is announced, so
 * listeners that read the database find the new state.
 */
import { injectable } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { DictType } from '@client/contract/goodsBaseData';
import type { Id } from '@client/contract/session';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BrandDao } from '@/core/database/dao/BrandDao';
import { refreshAfterSave } from '../saveAndRefresh';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type DictEntry, type EntryValues, isDisabled } from './EditableDictionary';

@injectable()
export class BrandEditStore extends DictionaryStore {
  constructor(
    private readonly api: GoodsBaseDataApi,
    private readonly dbSyncSvc: DBSyncSvc,
    private readonly brandDao: BrandDao,
  ) {
    super(i18n.t('brand'), i18n.t('_dictionary.brands'));
  }

  protected fetchEntries(filter: EntryFilter) {
    // The filter is spread last, so its fields win over those of the paging.
    return this.api.queryDictList({ typeid: DictType.brand, ...this.paging, ...filter });
  }

  /** Saving a disabled brand also enables it, unless it was disabled after it was opened. */
  async saveEntry(values: EntryValues) {
    // A new brand has no id and a disabled one is to be enabled, so neither needs the lookup and
    // both are saved with delflag 0. For a brand opened as enabled, the stored state decides: if
    // it was disabled meanwhile, it stays so.
    const stored = values.id && !isDisabled(values) ? await this.loadStored(values.id) : undefined;
    await this.editBrand(values, stored?.delflag ? 1 : 0);
  }

  /** The list may show an older name. */
  async toggleEntry(brand: DictEntry) {
    // The request always carries a name, so sending the one from an old list would undo a rename.
    // The listed name is used if the brand is not stored locally. The direction follows the list,
    // as that is the state the user saw.
    const { name } = (await this.loadStored(brand.id)) ?? brand;
    await this.editBrand({ id: brand.id, name }, isDisabled(brand) ? 0 : 1);
  }

  /**
   * Syncs first, because the local row may be older than a change made elsewhere.
   */
  private async loadStored(id: Id) {
    await this.dbSyncSvc.syncDataWithType('sc_dict_brand');
    return this.brandDao.getBrandWithId(id);
  }

  private async editBrand({ id, name }: EntryValues, delflag: 0 | 1) {
    // The id alone decides between adding and editing. The returned pk identifies the brand in
    // both cases.
    const { pk } = await this.api.saveDictFull({
      jsonparam: { id, name, action: id ? 'edit' : 'add', delflag, typeid: DictType.brand },
    });
    await refreshAfterSave(() => this.dbSyncSvc.syncDataWithTypes(['sc_dict_brand']));
    // Sent after the refresh has been awaited; emitted earlier, it would make listeners read the
    // old brand table.
    DeviceEventEmitter.emit(EventTypes.brandDidChangedEvent, { pk });
  }
}
