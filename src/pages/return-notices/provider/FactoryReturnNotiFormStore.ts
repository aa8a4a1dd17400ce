/*
 * Keeps the state of one notice to a provider and connects the shared bill form with the service.
 * On loading, requestBill turns the service's lines into form lines; on saving, sendBill turns
 * them back through noticeBody. stockOut goes through saveAndStockOut and then tells the purchase
 * lists, since the returned goods are booked as a purchase with negative quantities. Whether the
 * notice is still open decides what can be edited.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { type ReturnNoticeRecord, ReturnNoticeState } from '@client/contract/returnNotices';
import { BillType } from '@/billing/BillType';
import { purchaseProfile } from '@/billing/billProfiles';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { dateItem, providerItem, remarkItem } from '@/billing/items/itemMakers';
import { purchaseKind } from '@/billing/kinds/purchase';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billMenu, saved } from '@/billing/screen/billMenu';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { type NoticeLine, noticeBody, noticeLine, stockOutBody } from '../noticeLines';
import { isChangeable, type ReturnNoticeForm, saveAndStockOut } from '../ReturnNoticeForm';
import { FactoryReturnNotiApi } from './FactoryReturnNotiApi';

const ACTIVITY_ID = 28 as const;

type LoadedNotice = Omit<ReturnNoticeRecord, 'details'> & { details: NoticeLine[] };

/** Announces goods that go back to a provider, and returns them as announced. */
@injectable()
export class FactoryReturnNotiFormStore extends ProviderBillStore<LoadedNotice> implements ReturnNoticeForm {
  readonly isChainBill = false;

  constructor(
    private readonly api: FactoryReturnNotiApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    // The profile of purchases comes first, so the keys after it win, also those set to undefined.
    // partnerKey has to match the key of the provider item in buildItems and of the picker on the
    // page. Changes go out as the event of transfers, to which the list by line listens.
    this.configure({
      ...purchaseProfile,
      billType: BillType.FactoryReturnNoti,
      moneyRight: purchaseKind.moneyRight,
      title: i18n.t('providerReturnNotice'),
      requiresPackSize: true,
      pageState: undefined,
      partnerKey: 'dwId',
      chargesKey: undefined,
      defaultPayKey: undefined,
      keepsPayments: true,
      keepsCodes: true,
      emitChanged: transferOutKind.event.emit,
    });
  }

  /**
   * A new notice has no state yet and can be edited; a saved one stays editable while its flag is
   * open, so not after it was completed or voided.
   */
  get formEditable(): boolean {
    return !this.isEdit || this.getModel().flag === ReturnNoticeState.open;
  }
  get hasSaveAuth(): boolean {
    return this.hasRight(permissionMap.purchaseOrder.addFromList);
  }
  get hasStockOutAuth(): boolean {
    return this.hasRight(permissionMap.returnNotice.stockOut);
  }
  protected get canSeeBalance(): boolean {
    return false;
  }

  protected buildItems(notice?: LoadedNotice) {
    const { t } = i18n;
    // The three items are locked together once the notice can't be changed.
    const common = { groupName: BillFormSectionType.basic, disabled: !isChangeable(this) };
    return [
      providerItem(notice, {
        ...common,
        key: 'dwId',
        title: t('supplier'),
        isRequired: true,
        placeholder: t('selectSupplier'),
      }),
      dateItem(notice, { ...common, title: t('date'), placeholder: t('chooseDate') }),
      remarkItem(notice, { ...common, type: BillFormItemType.input, needCopy: true }),
    ];
  }

  /**
   * A notice that comes without details gets an empty list, so the form has lines to work on in
   * either case.
   */
  protected async requestBill(pk: string): Promise<LoadedNotice> {
    const notice = await this.api.fetchFactoryReturnNotiForm({ doc_sign: 1, jsonparam: { pk } });
    return { ...notice, details: (notice.details ?? []).map(noticeLine) };
  }

  /**
   * Gives callers outside the class the stored notice in the same shape that the form loads, as
   * requestBill is protected.
   */
  requestStored(pk: string) {
    return this.requestBill(pk);
  }

  /**
   * A new notice has no stored bill, so shopid falls back to the shop of the user and invid to
   * shopid. If a user of shop 1 saves a notice stored with shopid 2 and no invid, both are sent as
   * 2.
   */
  protected async sendBill(extra: SaveExtra): Promise<BillSaveResult> {
    // The goods of a saved notice are in the shop that has announced them.
    const { shopid = this.usertStore.user?.invid ?? '', invid = shopid } = this.storedBill ?? {};
    // noticeBody throws before the request if a line has the quantity 0. extra comes last, so its
    // values replace equal keys.
    const jsonparam = { actid: ACTIVITY_ID, shopid, invid, ...noticeBody(this), ...extra };
    // The service names the id key, while the saving code expects it as pk.
    const { key, ...result } = await this.api.saveFactoryReturnNotiForm({ jsonparam });
    return { ...result, pk: key };
  }

  async stockOut(): Promise<void> {
    // The body is built inside the callback, so it reads the form when the stock-out is sent, not
    // when the button is pressed. A failure rejects here, and the purchase event below is not
    // emitted.
    await saveAndStockOut(this, () => this.api.stockOut({ jsonparam: stockOutBody(this) }));
    purchaseKind.event.emit();
  }

  cancelBill(notice: { pk: string }) {
    return this.api.cencelFactoryReturnNoti(notice);
  }

  get navRightItems(): MenuEntry[] {
    return billMenu([isChangeable(this) && saved('cancel', i18n.t('voidBill'))], this.getModel());
  }
}
