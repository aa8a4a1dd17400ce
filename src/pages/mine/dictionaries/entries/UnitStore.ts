/*
 * Lists and edits units of measure, and tells the rest of the app when one changes. Every save or
 * toggle first waits for the server, then reloads the basic parameters, and then emits the change
 * event with the unit's pk.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { UserStore } from '@/core/session/UserStore';
import { refreshAfterSave } from '../saveAndRefresh';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type DictEntry, type EntryValues, isDisabled } from './EditableDictionary';

@injectable()
export class UnitStore extends DictionaryStore {
  constructor(
    private readonly api: GoodsBaseDataApi,
    private readonly userStore: UserStore,
  ) {
    super(i18n.t('unit'), i18n.t('_dictionary.units'));
  }

  protected fetchEntries(filter: EntryFilter) {
    return this.api.getGoodsUnit({ ...this.paging, ...filter });
  }

  async saveEntry({ id, name }: EntryValues) {
    // The pk is taken from the answer, since a new unit has no id of its own yet.
    const { pk } = await this.api.editUnit({ ...(id && { pk: String(id) }), jsonparam: { name } });
    await this.announce(pk);
  }

  async toggleEntry(unit: DictEntry) {
    const params = { pk: String(unit.id) };
    await (isDisabled(unit) ? this.api.enableUnit(params) : this.api.disableUnit(params));
    await this.announce(unit.id);
  }

  /** Bills read the names of units from the basic parameters. */
  private announce(pk?: Id) {
    // The event goes out even if the reload fails, because the unit is already stored by then. The
    // NotRefreshedError still reaches runSave, which counts it as a stored change.
    return refreshAfterSave(() => this.userStore.loadBasicParamData()).finally(() =>
      EventBus.emit(EventTypes.UnitDidChangeEvent, { pk }),
    );
  }
}
