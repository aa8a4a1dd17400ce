/*
 * Feeds the dictionary list with the custom properties of one owner and changes them on the
 * server. The owner decides which entries are fetched and which permissions apply, so `setOwner`
 * has to run before the first fetch. Data types are loaded along with a page, since the tags show
 * their names. Switching an entry on or off fetches its detail first and then goes through the
 * same save as an edit.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { CustomProp } from '@client/contract/session';
import { runInAction } from 'mobx';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { DictionaryStore, type EntryFilter } from '../../dictionaries/entries/DictionaryStore';
import { type EntryValues, isDisabled } from '../../dictionaries/entries/EditableDictionary';
import { PropOwner } from '../propOwner';
import { hasOptions, optionsToSend, type PropOption } from './propOptions';

/** The custom properties of goods or of customers. */
@injectable()
export class CustomPropListStore extends DictionaryStore<CustomProp> {
  parentid: PropOwner = PropOwner.goods;

  constructor(
    private readonly userStore: UserStore,
    private readonly api: GoodsPropsApi,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super(i18n.t('_properties.custom'));
  }

  get canAdd(): boolean {
    return this.permissionSvc.hasPermission(this.rights.add.id);
  }

  get canEdit(): boolean {
    return this.permissionSvc.hasPermission(this.rights.edit.id);
  }

  /**
   * A getter, so that the rights follow `parentid` when it changes. Any owner other than goods
   * falls under the customer rights.
   */
  private get rights() {
    return this.parentid === PropOwner.goods
      ? permissionMap.goodsManage
      : permissionMap.basicMessage.customer;
  }

  setOwner(parentid: PropOwner): void {
    this.parentid = parentid;
    // The button's state is a stored value, not a derived one, so it has to be set again for each
    // owner.
    runInAction(() => {
      this.fastAddBtnHidden = !this.canAdd;
    });
  }

  protected async fetchEntries(filter: EntryFilter) {
    const { userStore } = this;
    // The page waits for the data types, so that `tagsOf` can find their names. They are requested
    // only while none are held, and their result is not part of the returned page.
    const [page] = await Promise.all([
      this.api.fetchCustomPropList({ ...this.paging, ...filter, parentid: this.parentid }),
      userStore.customPropDataTypeOptions.length || userStore.loadCustomPropDataTypeOptions(),
    ]);
    return page;
  }

  protected tagsOf({ parenttypeid }: CustomProp): CellTag[] {
    // A type that is not in the options gives no tag.
    const type = this.userStore.customPropDataTypeOptions.find(({ value }) => value === String(parenttypeid));
    return type ? [{ title: type.name }] : [];
  }

  /** Changes a stored property. */
  async saveEntry(prop: EntryValues<CustomProp> & { children?: Partial<PropOption>[] }): Promise<void> {
    if (!this.canEdit) throw new Error(i18n.t('noOperationPermission'));
    const { id, name, parentid, parenttypeid, delflag, children } = prop;
    // When no `children` are given, the field is left out instead of being sent as an empty list.
    await this.api.saveCustomProp({
      jsonparam: {
        ...{ id, pk: String(id), name, parentid, parenttypeid, delflag },
        ...(children && hasOptions(parenttypeid) && { children: optionsToSend(children) }),
      },
    });
    await this.userStore.loadCustomerProps();
  }

  /** The list has no options, and may show an older name. */
  async toggleEntry(prop: CustomProp): Promise<void> {
    // The detail supplies all options for the save, and its name wins over the one in the list,
    // which serves only when the detail has none.
    const { name = prop.name, children } = await this.api.fetchCustomPropDetail({ pk: String(prop.id) });
    // A disabled entry gets '0' and becomes enabled, any other gets '1'.
    await this.saveEntry({ ...prop, name, children, delflag: isDisabled(prop) ? '0' : '1' });
  }
}
