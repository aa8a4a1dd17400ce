import { container, injectable } from '@client/base/container/storeContainer';
import type { BillSaveResult } from '@client/contract/bills';
import { PrintType } from '@client/contract/printTypes';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { type BillProfile, salesProfile } from './billProfiles';
import { CoreBillFormStore } from './CoreBillFormStore';
import {
  chargesItem,
  customerItem,
  dateItem,
  discountItem,
  filesItem,
  payWayItems,
  remarkItem,
  staffItem,
} from './items/itemMakers';
import { PayKey } from './money/payWays';
import type { SaveExtra } from './save/BillSaver';
import { billBody } from './save/billBody';
import { successConfig } from './save/successConfig';

/** For tests and benchmarks: the least that a sales form supplies. */
@injectable()
export class TestBillStore extends CoreBillFormStore<SaleBillRecord, BillSaveResult> {
  constructor(
    readonly api: SaleFlowApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
  }

  /** A new, empty bill. */
  static open(profile: Partial<BillProfile> = {}): TestBillStore {
    const store = container.resolve(TestBillStore);
    store.configure({ ...salesProfile, ...profile });
    store.setModel(null);
    return store;
  }

  protected buildItems(bill?: SaleBillRecord) {
    return [
      customerItem(bill),
      staffItem(bill),
      discountItem(bill),
      chargesItem(),
      dateItem(bill),
      remarkItem(bill),
      filesItem(bill),
      ...payWayItems(bill, this.accountBanksSvc, { [PayKey.aggregate]: true }),
    ];
  }

  protected requestBill(pk: string) {
    return this.api.fetchSalesBillFormSilently({ doc_sign: 1, jsonparam: { pk } });
  }

  protected sendBill(extra: SaveExtra) {
    return this.api.saveSalesBillForm({ jsonparam: { ...billBody(this), ...extra } });
  }

  getSuccessConfig(result: BillSaveResult) {
    return successConfig(this, result, {
      title: 'Saved',
      amountTitles: ['Due', 'Paid'],
      partner: { title: 'Customer', key: 'customer' },
      takeLabel: 'Sale',
      printType: PrintType.Sale,
      billAgain: 'SaleBillForm',
    });
  }
}
