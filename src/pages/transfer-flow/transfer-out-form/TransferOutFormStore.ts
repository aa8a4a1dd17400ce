/*
 * Holds the form of a transfer between two shops: it builds the fields, loads and saves the bill,
 * and offers its menu. The fields 'shopid' for the sender and 'invidref' for the receiver are the
 * shared state that the getters, the save and setOutShop work on. The sender should be changed
 * through setOutShop, since writing the field directly skips the adjustment of the receiver.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { ShopEntry } from '@client/contract/session';
import type { TransferOutRecord } from '@client/contract/transfers';
import { StorageType } from '@client/contract/values';
import { stockProfile } from '@/billing/billProfiles';
import { CoreBillFormStore, type MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, dateItem, remarkItem, shopItem, staffItem } from '@/billing/items/itemMakers';
import { withCodes } from '@/billing/lines/lineCodes';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { billMenu, saved } from '@/billing/screen/billMenu';
import { permittedTargets, STOCK_COPY_TARGETS } from '@/billing/screen/copyAs';
import { withSelvoFlag } from '@/billing/selvoUtils';
import { TransferOutApi } from '@/core/api/TransferOutApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/** A transfer to another shop. The user's own shop sends or receives it. */
@injectable()
export class TransferOutFormStore extends CoreBillFormStore<TransferOutRecord, BillSaveResult> {
  constructor(
    private readonly api: TransferOutApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    this.configure({ ...stockProfile, title: i18n.t('_billing.transferOut'), requiresPackSize: true });
  }

  protected buildItems(bill?: TransferOutRecord) {
    const { t } = i18n;
    // The sending shop is hidden only when both flags are false. The field is still built then, so
    // outShopId can go on reading it.
    const { hasOpenSepStore, horizontalMode } = this.usertStore;
    const placeholder = t('selectTransferShop');
    const groupName = BillFormSectionType.basic;
    return [
      shopItem(bill, {
        key: 'shopid',
        shownSource: 'shop_name',
        title: t('_billing.transOutShop'),
        isRequired: true,
        hidden: !hasOpenSepStore && !horizontalMode,
        placeholder,
      }),
      choiceItem(bill, { key: 'invidref', title: t('receivingShop'), isRequired: true, placeholder }),
      staffItem(bill),
      dateItem(bill, { title: t('date'), groupName, placeholder: t('chooseDate') }),
      remarkItem(bill, { type: BillFormItemType.input, needCopy: true, groupName }),
    ];
  }

  protected requestBill(pk: string) {
    return this.api.fetchTransferOutForm({ doc_sign: 1, jsonparam: { pk } });
  }

  protected sendBill(extra: SaveExtra) {
    // withCodes is applied to each line for the body, so that the codes of single pieces go along
    // with the quantities.
    const body = billBody(this, { totals: ['totalnum', 'totalsum'], mapLine: withCodes });
    // Later spreads win: the sender replaces any shopid in the body, and extra can replace both.
    const jsonparam = { ...body, shopid: this.outShopId, ...extra };
    return this.api.saveTransferOutForm({ jsonparam: withSelvoFlag(jsonparam, this.selvoInfo, this.skus) });
  }

  get navRightItems(): MenuEntry[] {
    const { t } = i18n;
    // A missing right puts false in the menu list instead of an entry. Copying also needs at least
    // one permitted target and is not offered in WMS mode.
    const mayPrint = this.hasRight(permissionMap.transferOut.printer);
    const mayCopy = !this.appStore.isWms && permittedTargets(STOCK_COPY_TARGETS).length > 0;
    return billMenu(
      [mayPrint && saved('print', t('print')), mayCopy && saved('copyAs', t('copyas'))],
      this.getModel(),
    );
  }

  get outShopId(): string {
    // Gives an empty string while no sender is set, and turns a numeric id into text.
    return String(this.items.get('shopid')?.paramValue ?? '');
  }

  isOwnShop(id: unknown): boolean {
    // The id is made text first, so 1 and '1' are treated alike, and null or undefined becomes an
    // empty string.
    return sameId(String(id ?? ''), this.usertStore.user?.invid);
  }

  /** Whether the goods stay in the user's shop, or move between it and a separate store. */
  get staysInShop(): boolean {
    const inShopId = this.items.get('invidref')?.paramValue;
    // Picks the side that is not the user's shop. With own shop '1', both '1' to '9001' and '9001'
    // to '1' give '9001'; '1' to '1' gives '1' itself.
    const otherId = this.isOwnShop(this.outShopId) ? inShopId : this.outShopId;
    const other = this.usertStore.basicDictModel.inv?.find(({ id }) => sameId(id, otherId));
    // A shop missing from the list has no typeid; Number(undefined) is NaN, which equals nothing,
    // so the result is false unless it is the own shop.
    return this.isOwnShop(otherId) || Number(other?.typeid) === StorageType.defective_storage;
  }

  /** One of the two shops must be the user's, so this may change the receiving shop. */
  setOutShop({ id, name }: Pick<ShopEntry, 'id' | 'name'>) {
    const { invid = '', invname = '' } = this.usertStore.user ?? {};
    if (!this.isOwnShop(id)) {
      // Another shop sends, so the user's shop becomes the receiver whatever was chosen before.
      // With own shop '1', choosing '2' as sender turns a receiver '2' into '1'.
      this.updateFormItemPropsForKey('invidref', { value: invname, paramValue: invid });
    } else if (this.isOwnShop(this.items.get('invidref')?.paramValue)) {
      // The own shop would send to itself, so the receiver is emptied and must be chosen again. A
      // receiver other than the own shop is kept.
      this.updateFormItemPropsForKey('invidref', { value: '', paramValue: '' });
    }
    // The checks above use the id passed in, because outShopId still gives the previous sender
    // until this line.
    this.updateFormItemPropsForKey('shopid', { value: name, paramValue: id });
  }
}
