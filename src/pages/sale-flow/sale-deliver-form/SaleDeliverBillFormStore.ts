/*
 * Loads a saved delivery, tracks what the user corrects and saves it without undoing the
 * corrections of others. The state at loading is kept as a starting point; on saving, the delivery
 * is requested again and just the user's own differences are put onto it. The waybill number lives
 * apart from this: originalLogisBillno mirrors the service, the form item holds the user's
 * version, and setLogisNoToSaleDeliver brings the two together after a save. setRouteParam has to
 * come before load, since the id and the read-only flag are taken from it.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BusEvents } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { mergeFields, mergeIdTexts, mergeRows, OwnChanges } from '@client/base/util/ownChanges';
import type { BillSaveResult } from '@client/contract/bills';
import type { CorrectedLine, DeliveryLine, DeliveryRecord } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { plainProfile } from '@/billing/billProfiles';
import { CoreBillFormStore, type MenuEntry } from '@/billing/CoreBillFormStore';
import {
  type BillFormItem,
  BillFormItemType,
  BillFormSectionType,
  itemText,
  sameValue,
} from '@/billing/items/billFormItem';
import {
  balanceFields,
  choiceItem,
  customerItem,
  dateItem,
  filesItem,
  remarkItem,
  textItem,
} from '@/billing/items/itemMakers';
import { readOnlyItems } from '@/billing/items/readOnlyItems';
import { correctedLine, loadDelivery, saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import type { BillLine } from '@/billing/lines/billLine';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { mayUseDelivery } from '@/pages/bill-detail-view/deliveries/deliveryRights';
import { isWaybillOf } from '@/pages/logistics/isWaybillOf';
import { LogisticsApi } from '@/pages/logistics/LogisticsApi';

export interface DeliverBillParams {
  /** The delivery. */
  pk: Id;
  /** Only shows the delivery. */
  disabled?: boolean;
  /**
   * Leaves the pictures out of the form. Their ids then read as '' both at the start and at
   * saving, so they never count as a change of the user.
   */
  hideFileIdItem?: boolean;
}

type LoadedDelivery = Omit<DeliveryRecord, 'details'> & { details: (DeliveryLine & BillLine)[] };

/** What can be corrected. */
interface Corrections {
  remark: string;
  fileid?: string;
  details?: CorrectedLine[];
}

/**
 * Pictures are merged as lists of ids and lines row by row, paired by pk, so that two users can
 * correct different lines of one delivery. The remark has no rule of its own here.
 */
const mergeCorrections = mergeFields<Corrections>({
  fileid: mergeIdTexts,
  details: mergeRows(({ pk }) => pk),
});

/** A saved delivery, whose quantities, remarks, pictures and waybill number can be corrected. */
@injectable()
export class SaleDeliverBillFormStore extends CoreBillFormStore<LoadedDelivery, BillSaveResult> {
  private routeParam: DeliverBillParams = { pk: '' };
  /**
   * Stays undefined until the first load, which mergedCorrections allows for.
   */
  private changes?: OwnChanges<Corrections>;
  /** The waybill number that the service holds. */
  @observable private originalLogisBillno = '';

  constructor(
    readonly api: SaleFlowApi,
    private readonly logisticsApi: LogisticsApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    makeObservable(this);
    this.configure({
      ...plainProfile,
      billType: BillType.Sale,
      title: i18n.t('someOneDetail', { name: i18n.t('_table.deliverList') }),
      // A delivery is about quantities, so money is withheld whatever rights the user has.
      moneyRight: () => false,
      emitChanged: () => saleDeliveryKind.event.emit(),
    });
  }

  /** Only the lines of the delivery can be corrected, while that layout also takes quantities of other sizes. */
  @override setSizeHeader() {}

  setRouteParam(params: DeliverBillParams) {
    this.routeParam = params;
    this.setID(params.pk);
  }

  /**
   * The balance needs the shop and the customer of the loaded bill, hence the order. It is fetched
   * just for accounts that keep customer balances, and is shown on the customer item.
   */
  async load(): Promise<void> {
    const { shopid, dwid } = await this.loadForm();
    if (!this.bizParamStore.hasCustomerBalance()) return;
    const { balance } = await this.api.fetchCustomerBalanceAndScore({ shopid, dwid });
    this.updateFormItemPropsForKey('dwid', balanceFields(balance));
  }

  protected buildItems(bill?: LoadedDelivery): BillFormItem[] {
    const { t } = i18n;
    const { disabled: isReadOnly, hideFileIdItem } = this.routeParam;
    const fixed = { disabled: true };
    // Items with `fixed` belong to the underlying bill and stay disabled even for users who may
    // edit. The waybill number, the remark and the pictures remain open to them.
    const items = [
      customerItem(bill, fixed),
      choiceItem(bill, { key: 'deliver', title: t('clerk'), ...fixed }),
      textItem(bill, {
        key: 'addr',
        title: t('addr'),
        placeholder: '',
        groupName: BillFormSectionType.accessary,
        ...fixed,
      }),
      textItem(bill, {
        key: 'logistics',
        source: 'logis_billno',
        title: t('deliveryWaybillNo'),
        placeholder: t('enterOrScanWaybillNo'),
        type: BillFormItemType.choose,
        groupName: BillFormSectionType.accessary,
      }),
      dateItem(bill, fixed),
      remarkItem(bill),
      ...(hideFileIdItem ? [] : [filesItem(bill)]),
    ];
    return isReadOnly ? readOnlyItems(items) : items;
  }

  protected requestBill(pk: string): Promise<LoadedDelivery> {
    return loadDelivery({ jsonparam: { pk }, doc_sign: 1 });
  }

  /**
   * A missing number becomes '', the same as an empty item, so a delivery without a waybill does
   * not look changed right after loading.
   */
  protected afterLoad({ logis_billno = '' }: LoadedDelivery) {
    this.originalLogisBillno = logis_billno;
    this.startChanges();
  }

  /**
   * What was just sent becomes the new starting point. Without this step a second save would send
   * the earlier corrections again and could overwrite what others have stored since.
   */
  protected afterSaved() {
    this.startChanges();
  }

  private startChanges() {
    this.changes = new OwnChanges(this.corrections, mergeCorrections);
  }

  /**
   * Used for the starting point and for the state at saving, so both have the same shape and
   * differ only where the user has changed something.
   */
  private get corrections(): Corrections {
    const itemValue = (key: string) => String(this.fromItemsMap.get(key)?.paramValue ?? '');
    return {
      remark: itemValue('remark'),
      fileid: itemValue('fileid'),
      details: this.skuDetails.map(correctedLine),
    };
  }

  /** Loads the delivery again, and sends it with what the user has changed: a save replaces all lines. */
  protected async sendBill({ skipMsgIds }: SaveExtra): Promise<BillSaveResult> {
    const { pk = '' } = this.getModel();
    // Merging comes first, so a failed reload stops the save before anything is sent. The pictures
    // then go by a request of their own, and the form follows once that has succeeded.
    const { remark, fileid = '', details = [] } = await this.mergedCorrections(String(pk));
    await this.api.updateSaleDeliverBillImage({ pk, fileid, typeid: 1 });
    return this.api.updateSaleDeliverBillForm({
      jsonParam: { pk, remark, details, hashkey: this.hashkey, skipMsgIds },
    });
  }

  private async mergedCorrections(pk: string): Promise<Corrections> {
    // Read before the request, so what is typed while the delivery loads again is not part of this
    // save.
    const { corrections, changes } = this;
    const { remark, fileid = '', details } = await this.requestBill(pk);
    const stored = { remark, fileid: String(fileid), details: details.map(correctedLine) };
    // Suppose a line was loaded with 5 by two users and one has stored 1. The other, who left it
    // at 5, has no change there, so the stored 1 stays; had they set 3, that would be their own
    // change. Without a starting point the form is sent as it is.
    return changes?.putOn(stored, corrections) ?? corrections;
  }

  // Logistics

  get logisticsNumber(): string {
    return itemText(this.fromItemsMap.get('logistics'));
  }

  get isLogisticsNumberChanged(): boolean {
    // Compares with the service's number and not with the loaded form, so it turns false as soon
    // as setLogisNoToSaleDeliver has finished.
    return this.logisticsNumber !== this.originalLogisBillno;
  }

  get navRightItems(): MenuEntry[] {
    const { t } = i18n;
    // A waybill can be made just while the service holds no number. A number typed but not stored
    // does not remove the entry, as originalLogisBillno is asked and not the form.
    return [
      ...(mayUseDelivery('print') ? [{ key: 'print', title: t('print') }] : []),
      ...(this.originalLogisBillno ? [] : [{ key: 'logistics', title: t('_table.FillLogis') }]),
      { key: 'share', title: t('share') },
    ];
  }

  /** Replaces the number that the service holds by the one of the form. */
  async setLogisNoToSaleDeliver(): Promise<void> {
    const { pk = '' } = this.getModel();
    // Read once before the first wait, so that the number sent, the one subscribed to and the one
    // remembered are the same even if the form changes meanwhile.
    const number = this.logisticsNumber;
    // The old number is cancelled before a new one is set. A failure here is logged and does not
    // keep the new number from being stored.
    await this.api
      .cacelLogisNoOfSaleDeliver({ pk })
      .catch((error) => kwlog(`物流单取消错误 ${JSON.stringify(toError(error).message)}`));
    // An emptied item ends with the cancellation: there is nothing to set or to subscribe to.
    if (number) {
      await this.api.setLogisNoToSaleDeliver({ pk, jsonparam: { 'logis.billno': number, action: 'edit' } });
      void this.subscribeLogis(number);
    }
    // Reached only if storing has not failed; otherwise isLogisticsNumberChanged stays true and
    // the next save tries again. An action is needed because the code after an await runs outside
    // the one before it.
    runInAction(() => {
      this.originalLogisBillno = number;
    });
  }

  /** Asks the company of the number for its tracking messages. Never rejects. */
  async subscribeLogis(number: string): Promise<void> {
    const { pk = '' } = this.getModel();
    try {
      const { data } = await this.logisticsApi.getLogisInfoByNumber({ logisNo: number });
      // Without a known company there is nobody to ask for tracking, so the number stays stored
      // without a subscription.
      if (!isIdSet(data?.id) || !data.name) return;
      const { id: providerId, name: company } = data;
      await this.logisticsApi.subscribeLogisTrack({ billId: pk, number, company, providerId });
    } catch (error) {
      kwlog(`subscribeLogis: ${error}`);
    }
  }

  /** Takes the outcome of the waybill page, which the service has stored already. */
  @action setBizOrderId(result: BusEvents['LogisticsBillingSuccessed']) {
    if (!isWaybillOf(result, [this.id])) return;
    const { isCancel, logisticsBillCode = '' } = result;
    // Has to be read before the item changes, because the update below alters the hash itself.
    const wasUnchanged = this.getFormHash() === this.formHash;
    this.originalLogisBillno = isCancel ? '' : logisticsBillCode;
    // After a cancellation the item is emptied and hidden; a new waybill shows it again with its
    // number.
    this.updateFormItemPropsForKey('logistics', {
      ...sameValue(this.originalLogisBillno),
      hidden: Boolean(isCancel),
    });
    // The service already has this number, so an otherwise unchanged form must not ask about
    // unsaved changes. If the user had changed something before, the old hash stays and those
    // changes still count as unsaved.
    if (wasUnchanged) this.formHash = this.getFormHash();
  }
}
