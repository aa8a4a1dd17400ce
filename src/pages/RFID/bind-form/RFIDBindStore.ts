/*
 * Holds the form for binding tags to a SKU and sends the binding. The tags come from the route and
 * must be set before `setup`, which builds three read-only items from them and the current user.
 * The goods arrive later through `setMatItem`. Both the request and the purchase line are derived
 * from the same goods and tags, so they agree on colour, size and count.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable, override } from 'mobx';
import type { BillLine } from '@/billing/lines/billLine';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { FormItemType } from '@/components/form-edit/formItem';
import { DocSvc } from '@/core/documents/DocSvc';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import { UserStore } from '@/core/session/UserStore';
import { type ChosenSkus, handleMatData, purchaseLine } from '../boundGoods';

/** Binds a given list of tags to one SKU. */
@injectable()
export class RFIDBindStore extends FormEditStore {
  /**
   * Not observable: changing it later doesn't refresh the form, which is built in `setup`.
   */
  routeParams: { scanData: readonly string[] } = { scanData: [] };
  /** Its first colour and size are the SKU. */
  @observable.ref matItem?: ChosenSkus = undefined;

  constructor(
    readonly api: RFIDApi,
    docSvc: DocSvc,
    readonly userStore: UserStore,
  ) {
    super(docSvc);
    // MobX needs this call in the class that declares the decorated members.
    makeObservable(this);
  }

  setRouteParams(routeParams: RFIDBindStore['routeParams']): void {
    this.routeParams = routeParams;
  }

  @action setMatItem(matItem: ChosenSkus): void {
    this.matItem = matItem;
  }

  /**
   * Shared by the form and the request, so what is shown is what is sent. Without a user, both ids
   * are empty strings.
   */
  private get fields() {
    const { user } = this.userStore;
    return { num: this.routeParams.scanData.length, deliver: user?.id ?? '', invid: user?.invid ?? '' };
  }

  /**
   * Undefined until goods are chosen. The count is set to the number of tags: with three tags
   * read, `num` is 3 and `epcIds` holds those three.
   */
  private get row() {
    const { scanData } = this.routeParams;
    const [first] = this.matItem ? handleMatData(this.matItem) : [];
    return first && { ...first, num: scanData.length, epcIds: scanData };
  }

  @override setup(): void {
    super.setup();
    const { t } = i18n;
    const { user } = this.userStore;
    const { num, deliver, invid } = this.fields;
    // `value` is the text on screen, such as the shop's name, while `paramValue` carries the id.
    const items = [
      { key: 'num', title: t('num'), value: String(num), paramValue: num },
      {
        key: 'deliver',
        title: t('clerk'),
        value: user?.name ?? '',
        paramValue: deliver,
        placeholder: t('selectSalesperson'),
      },
      {
        key: 'invid',
        title: t('shop'),
        value: user?.invname ?? '',
        paramValue: invid,
        placeholder: t('selectOne', { name: t('shop') }),
      },
    ];
    this.addItems(
      items.map((item) => ({ ...item, type: FormItemType.input, disabled: true, groupName: '1' })),
    );
  }

  /** Tags that were read would have to be read again. */
  override get hasChanges(): boolean {
    return this.routeParams.scanData.length > 0;
  }

  /**
   * Throws before any request when no SKU can be derived; the caller shows the failure and keeps
   * the form.
   */
  @override async save(): Promise<unknown> {
    const { matItem, row } = this;
    if (!matItem || !row) throw new Error(i18n.t('chooseGoodsToLink'));
    const { colorId, sizeId, epcIds: rfidList } = row;
    return this.api.bindRFID({
      jsonParam: { styleId: matItem.id, colorId, sizeId, rfidList, ...this.fields },
    });
  }

  /** The purchase line of the bound tags. */
  getSkus(): BillLine[] {
    // Empty while no goods are chosen, otherwise exactly one line.
    const { matItem, row } = this;
    return matItem && row ? [purchaseLine(matItem, row)] : [];
  }
}
