import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SampleLendingRecord } from '@client/contract/sampleLendings';
import { salesProfile } from '@/billing/billProfiles';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  choiceItem,
  customerItem,
  dateItem,
  remarkItem,
  staffItem,
  textItem,
} from '@/billing/items/itemMakers';
import { saleKind } from '@/billing/kinds/sale';
import { sampleLendingKind } from '@/billing/kinds/sampleLending';
import type { BillLine } from '@/billing/lines/billLine';
import { withCopiedNum } from '@/billing/lines/copyLines';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { isPendingBill, saved } from '@/billing/screen/billMenu';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { saleBillMenu } from '@/pages/sale-flow/sale-bill-form/saleBillMenu';
import { SampleClothingLendingApi } from '../SampleClothingLendingApi';

/** Goods that a customer borrows as samples, with the day on which they are due. */
@injectable()
export class SampleClothingLendingFormStore extends CustomerBillStore<SampleLendingRecord> {
  private readonly lendingApi = container.resolve(SampleClothingLendingApi);

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({
      ...salesProfile,
      billType: sampleLendingKind.type,
      title: i18n.t(sampleLendingKind.title),
      lineLimit: 200,
      chargesKey: undefined,
      defaultPayKey: undefined,
      keepsPayments: true,
      afterEdit: 'reload',
      // Intended: the lists of sales bills reload, too. The screen announces the lending itself.
      emitChanged: saleKind.event.emit,
    });
  }

  /** The shop or warehouse that delivers for the user's shop; that shop itself if it has none. */
  private get deliveringShop() {
    const { shopDetailsMessage, invid, invname } = this.usertStore.user ?? {};
    const { deliverInvid, show_deliverInvid } = shopDetailsMessage ?? {};
    return Number(deliverInvid) > 0
      ? { id: deliverInvid, name: show_deliverInvid }
      : { id: invid, name: invname };
  }

  protected buildItems(bill?: SampleLendingRecord) {
    const { t } = i18n;
    const choosesShop = this.bizParamStore.isOn('sales_remote_deliver_mode');
    const shop = { key: 'invid', title: t('deliveringShop'), placeholder: t('chooseDeliveringShop') };
    return [
      ...(choosesShop ? [choiceItem(bill, shop, this.deliveringShop)] : []),
      customerItem(bill, { isRequired: true }),
      staffItem(bill),
      dateItem(bill, { title: t('date') }),
      textItem(bill, {
        key: 'rentalScheduledDate',
        title: t('expectedReturnDate'),
        type: BillFormItemType.date,
        groupName: BillFormSectionType.accessary,
        placeholder: t('selectDate'),
      }),
      remarkItem(bill),
    ];
  }

  protected requestBill(pk: string) {
    return this.lendingApi.fetchLendingDetail({ doc_sign: 1, jsonparam: { pk } });
  }

  requestStored(pk: string) {
    return this.requestBill(pk);
  }

  protected requestBillSilently(pk: string) {
    return this.requestBill(pk);
  }

  protected async sendBill(extra: SaveExtra) {
    const { shopid = this.usertStore.user?.invid } = this.getModel();
    const body = billBody(this, { sendEmptyItems: true, requiredText: 'emptyFillInSuffix' });
    // The service keeps a lending pending unless it is told otherwise.
    const state = isPendingBill(this.getModel()) && { invalidflag: BillState.valid };
    const result = await this.lendingApi.saveLendingForm({
      jsonparam: { shopid, ...body, ...state, ...extra },
    });
    if (body.action === 'add') container.resolve(BuryingPointSvc).pointUMEvent('lendBillSave');
    return result;
  }

  protected get showsPoints(): boolean {
    return true;
  }

  get navRightItems(): MenuEntry[] {
    const mayVoid = this.isEdit && this.mayVoid;
    // A lending can only be copied into another kind of bill.
    const entries = saleBillMenu(this).filter(({ key }) => key !== 'copy');
    return [...entries, ...(mayVoid ? [saved('invalid', i18n.t('void'))] : [])];
  }

  /** A sale of a lending sells the samples that the customer keeps. If all are back, it may sell the same goods again. */
  getCopySaleData(targetRoute: string, isReturn = false): BillLine[] {
    const copies = super.getCopySaleData(targetRoute, isReturn);
    if (targetRoute !== 'SaleBillForm') return copies;
    const kept = copies
      .filter(({ restNum }) => numberOf(restNum) > 0)
      .map((line) => withCopiedNum(line, numberOf(line.restNum)));
    return kept.length ? kept : copies;
  }

  /** Intended: voiding a lending needs the right for sales bills, too. */
  get mayVoid(): boolean {
    return this.hasRight(permissionMap.sampleLending.disable) && this.hasRight(permissionMap.sale.disable);
  }

  voidBill() {
    return this.lendingApi.disbaleLendingBill({ pk: this.id });
  }
}
