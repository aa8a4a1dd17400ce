/*
 * Supplies the history list with pages of edit records, turns each record's changes into labelled
 * rows, and undoes an edit. The base class holds the items, which are keyed by record id.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PropertyEditRecord } from '@client/contract/goods';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { propertyOrder } from '../items/itemTable';

/** The past edits of several styles at once, newest first. */
@injectable()
export class GoodsPropertyEditHistoryStore extends PageTableBaseStore<PropertyEditRecord> {
  constructor(
    private readonly api: GoodsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.title = i18n.t('changeHistory');
    this.updateSearchConfig({ hidden: true });
  }

  protected requestPage() {
    return this.api.fetchPropertyEditHistory(this.getCommonParam());
  }

  getItemFormModel(originData: PropertyEditRecord): TableListCellItem<PropertyEditRecord> {
    return { key: originData.id, originData };
  }

  /** The changed properties that the user may see. */
  changesOf({ changes }: PropertyEditRecord) {
    // The order comes from propertyOrder, not from the record, and a change to a property not
    // listed there is dropped. The provider appears only to users with the right to see it.
    return propertyOrder
      .filter(({ key }) => key !== 'dwid' || this.bizParamsStore.isSensitiveProvide())
      .flatMap(({ key, label }) => (changes[key] ? [{ key, label: i18n.t(label), ...changes[key] }] : []));
  }

  async revoke(record: PropertyEditRecord): Promise<void> {
    await this.api.revokePropertyEdit({ pk: record.id });
    // Reached only if the request succeeded. The copy keeps its id and therefore replaces the same
    // row, without loading the page again.
    this.updateItemPropsForItem(this.getItemFormModel({ ...record, revoked: true }));
  }
}
