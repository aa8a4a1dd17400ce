/*
 * Lets one picker store work for two dictionaries of goods labels, which differ only in their
 * request operations and title. The same store feeds the selection list through fetchPage and the
 * shared edit page through loadEntry and saveEntry.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { send } from '@client/base/request/send';
import { type DictRow, execStandardOps, safetyClassOps } from '@client/contract/goodsBaseData';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { dictionaryParams } from '@/pages/pickers/dictionaryParams';
import type { EditableDictionary, EntryValues } from '../entries/EditableDictionary';

/** A dictionary for the labels of goods, which is managed and picked from on the same page. */
export abstract class LabellingStore extends EntitysSelectBaseStore<DictRow> implements EditableDictionary {
  constructor(
    private readonly operations: typeof execStandardOps,
    private readonly titleKey: TextKey,
  ) {
    super();
    // Has to come after super(), because operations and titleKey are assigned to the instance only
    // once the base constructor has returned.
    this.reset();
  }

  reset(): void {
    // Leaves emptyHidden out, since setEmptyHidden configures that separately.
    this.configure({ title: i18n.t(this.titleKey), searchConfig: { placeholder: i18n.t('searchName') } });
  }

  setEmptyHidden(emptyHidden: boolean): void {
    this.configure({ emptyHidden });
  }

  protected async fetchPage(query: PickerQuery) {
    // An answer without a dataList counts as an empty page.
    return (await send(this.operations.list, dictionaryParams(query))).dataList ?? [];
  }

  loadEntry(pk: string) {
    return send(this.operations.load, { pk });
  }

  async saveEntry({ id, name }: EntryValues) {
    // The pk is sent only for an existing entry; without it the save adds a new one.
    await send(this.operations.save, { ...(id && { pk: String(id) }), jsonparam: { name } });
  }
}

@injectable()
export class GoodsExecStandardListStore extends LabellingStore {
  constructor() {
    super(execStandardOps, '_goods.execstdid');
  }
}

@injectable()
export class GoodsSafeClassListStore extends LabellingStore {
  constructor() {
    super(safetyClassOps, '_goods.safetycatid');
  }
}
