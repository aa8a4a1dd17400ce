/*
 * Lists, saves and toggles parcel statuses, which have nothing to edit but a name. Enabling and
 * disabling use two separate endpoints, picked by the current state of the entry.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PackageApi } from '@/pages/logistics/PackageApi';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type DictEntry, type EntryValues, isDisabled } from './EditableDictionary';

@injectable()
export class PackageStatusStore extends DictionaryStore {
  readonly emptyNameText = i18n.t('enterStatusName');

  constructor(private readonly api: PackageApi) {
    super(i18n.t('parcelStatus'), i18n.t('_dictionary.parcelStatuses'));
  }

  protected fetchEntries(filter: EntryFilter) {
    return this.api.fetchPackageStatusList({ pageNo: this.pageNo, pageSize: this.pageSize, ...filter });
  }

  async saveEntry({ id, name }: EntryValues) {
    // With id '7' this sends the name, pk 7 as a number and the edit action. Without an id it
    // sends the name alone, which adds a status.
    await this.api.updatePackageStatus({
      jsonparam: { name, ...(id && { pk: Number(id), action: 'edit' }) },
    });
  }

  async toggleEntry(status: DictEntry) {
    const params = { pk: status.id };
    await (isDisabled(status) ? this.api.enablePackageStatus(params) : this.api.disablePackageStatus(params));
  }
}
