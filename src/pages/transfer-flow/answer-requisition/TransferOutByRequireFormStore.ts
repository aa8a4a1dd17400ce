import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { BillSaveResult } from '@client/contract/bills';
import type { ProposedTransfer } from '@client/contract/requisitions';
import { LocationModel } from '@client/contract/warehouse';
import { stockProfile } from '@/billing/billProfiles';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { countedSums } from '@/billing/counting/countedSums';
import { LineCounter } from '@/billing/counting/LineCounter';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, dateItem, remarkItem, textItem } from '@/billing/items/itemMakers';
import type { BillLine } from '@/billing/lines/billLine';
import { withOpenCodes } from '@/billing/lines/lineCodes';
import { countedInBaseUnit } from '@/billing/lines/units';
import type { SumGroups } from '@/billing/money/bottomSums';
import { lineAmount } from '@/billing/money/lineAmount';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import type { LeaveState } from '@/billing/screen/useLeaveGuard';
import { TransferApi } from '@/core/api/TransferApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

const LOCATED_BY_LINE = [LocationModel.color, LocationModel.sku].map(String);

/** Answers a requisition with a transfer of the counted goods. `id` and the model's `pk` are the requisition's. */
@injectable()
export class TransferOutByRequireFormStore extends CoreBillFormStore<ProposedTransfer, BillSaveResult> {
  readonly counter: LineCounter;
  /** The number of the requisition, which the proposed transfer lacks. Set it before the form loads. */
  billno = '';

  constructor(
    private readonly api: TransferApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    this.configure({
      ...stockProfile,
      title: i18n.t('_billing.transferOut'),
      quickBill: false,
      countsPieces: true,
      keepsInput: true,
      // The rows would show the amounts of what is proposed, not of what is sent.
      moneyRight: () => false,
    });
    this.counter = new LineCounter(this, { confirmsMisfits: () => this.usertStore.checkGoodsConfirm });
  }

  get isEdit(): boolean {
    return false;
  }

  getAutoBackEnable(): LeaveState {
    const canBack = !this.formModel || this.getFormHash() === this.formHash;
    return { canBack, title: i18n.t('leaveUnsavedBill'), isCreate: false };
  }

  get bottomSumItems(): SumGroups {
    return countedSums(this, this.counter, decimalMath.plus(0, ...this.sentLines.map(({ total }) => total)));
  }

  /** Whether the storage locations stand at the lines, at their styles, or nowhere. */
  get locationsAt(): 'line' | 'style' | undefined {
    if (!this.appStore.isWms) return undefined;
    return LOCATED_BY_LINE.includes(String(this.bizParamStore.locationMode())) ? 'line' : 'style';
  }

  protected buildItems(bill?: ProposedTransfer) {
    const { t } = i18n;
    const groupName = BillFormSectionType.basic;
    const fixed = { disabled: true, groupName };
    return [
      textItem(bill, { key: 'billno', title: t('billNoField'), ...fixed }),
      choiceItem(bill, {
        key: 'invidref',
        title: t('transferCheckReceivingShop'),
        arrowHidden: true,
        ...fixed,
      }),
      dateItem(bill, { title: t('requestDate'), groupName }),
      remarkItem(bill, { type: BillFormItemType.input, needCopy: true, groupName }),
    ];
  }

  protected async requestBill(pk: string) {
    const { billno } = this;
    const proposed = await this.api.fetchTransterByRequireGoodsDetail({ jsonparam: { pk, action: 'add' } });
    return billno ? { ...proposed, billno } : proposed;
  }

  requestStored(pk: string) {
    return this.api.getTransferOutDetail({ jsonparam: { pk } });
  }

  protected toLine({ locationNames, ...line }: BillLine): BillLine {
    return { ...withOpenCodes(line), locationNames: locationNames ? JSON.parse(String(locationNames)) : [] };
  }

  protected get keptInput() {
    return { head: true, counter: this.counter };
  }

  /** The goods that were counted, in that quantity and at its amount. */
  private get sentLines() {
    const { skuPriceRound } = this.sysSetting;
    return this.counter
      .toSent(this.skus)
      .map((line) => countedInBaseUnit({ ...line, num: numberOf(line.recvnum) }))
      .filter(({ num }) => num !== 0)
      .map((line) => ({ ...line, total: lineAmount(line, skuPriceRound) }));
  }

  protected sendBill(extra: SaveExtra) {
    return this.api.saveTranferOutFormByRequireGoods({
      jsonparam: {
        ...billBody(this, { loadedAs: 'billid', totals: [], lines: this.sentLines }),
        billid: this.id,
        shopid: this.usertStore.user?.invid,
        ...extra,
      },
    });
  }
}
