import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { passedWarning } from '@client/base/request/passedWarning';
import type { BillRecord } from '@client/contract/bills';
import { action, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import { fieldText } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { countedSums } from '@/billing/counting/countedSums';
import { LineCounter } from '@/billing/counting/LineCounter';
import { checkedLines } from '@/billing/counting/sentLines';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { type BillFormItem, BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, dateItem, remarkItem, textItem } from '@/billing/items/itemMakers';
import { transferInKind } from '@/billing/kinds/transferIn';
import { transferOutKind } from '@/billing/kinds/transferOut';
import type { BillLine } from '@/billing/lines/billLine';
import type { SumGroups } from '@/billing/money/bottomSums';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import type { KeptInput } from '@/billing/save/keptInput';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { TransferApi } from '@/core/api/TransferApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import type { CheckGoodsParams } from './CheckGoodsParams';

const CHECKED = '1';

/** A delivery has a customer, and a transfer its two shops. */
interface CheckedBill extends BillRecord {
  dwid?: string;
  invid?: string;
  invidref?: string;
  /** `CHECKED` once a check was saved. */
  invdisflag?: string;
}

/** A check is sent without a key. Whether the last one was stored shows in the counts of the loaded bill. */
const withoutSaves = (draft: DraftRecord): DraftRecord => ({ ...draft, sent: undefined });

/** Counts the goods of a saved delivery or transfer against the bill. */
@injectable()
export class CheckGoodsFormStore extends CoreBillFormStore<CheckedBill> {
  @observable type: CheckGoodsParams['type'] = 'delivery';
  readonly counter: LineCounter;

  constructor(
    private readonly transferApi: TransferApi,
    private readonly saleApi: SaleFlowApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    makeObservable(this);
    this.configure({
      ...stockProfile,
      billType: BillType.checkGoods,
      prices: 'transfer',
      title: i18n.t('goodsCheck'),
      quickBill: false,
      countsPieces: true,
      keepsInput: true,
      // Goods are counted in pieces, so the rows show no prices.
      moneyRight: () => false,
      emitChanged: (change) => {
        transferOutKind.event.emit(change);
        if (this.type === 'transferIn') transferInKind.event.emit(change);
      },
    });
    this.counter = new LineCounter(this, {
      scanInterval: 2.2,
      confirmsMisfits: () => this.usertStore.checkGoodsConfirm,
    });
  }

  @action setType(type: CheckGoodsParams['type']) {
    this.type = type;
  }

  /** The bill has a check already, which the next one replaces. */
  get isChecked(): boolean {
    return this.type !== 'transferIn' && this.getModel().invdisflag === CHECKED;
  }

  /** The bill was loaded with the counts of a check, which may all be corrected to 0. */
  get hasStoredCounts(): boolean {
    const { details = [] } = this.getModel();
    return this.type !== 'transferIn' && details.some(({ recvnum }) => numberOf(recvnum) !== 0);
  }

  get bottomSumItems(): SumGroups {
    return countedSums(this, this.counter);
  }

  protected buildItems(bill?: CheckedBill): BillFormItem[] {
    const { t } = i18n;
    const isReceipt = this.type === 'transferIn';
    const shown = { disabled: true, groupName: BillFormSectionType.basic };
    const partner = {
      delivery: { key: 'dwid', title: t('customer') },
      transferOut: { key: 'invidref', title: t('transferCheckReceivingShop') },
      transferIn: { key: 'invid', title: t('sendingShop'), shownSource: 'shop_name' },
    }[this.type];
    return [
      textItem(bill, { key: 'billno', title: t('billNoField'), ...shown }),
      choiceItem(bill, { ...partner, ...shown, arrowHidden: true }),
      // The goods are received today, whenever they were sent.
      dateItem(isReceipt ? undefined : bill, { title: t('date'), ...shown, disabled: !isReceipt }),
      remarkItem(bill, {
        ...shown,
        type: BillFormItemType.input,
        needCopy: true,
        disabled: !isReceipt,
        hidden: !isReceipt && !bill?.remark,
      }),
    ];
  }

  protected async requestBill(pk: string): Promise<CheckedBill> {
    // The service may leave the id out.
    return { ...(await this.requestChecked(pk)), pk };
  }

  private requestChecked(pk: string): Promise<CheckedBill> {
    const query = { jsonparam: { pk } };
    if (this.type === 'transferIn') return this.transferApi.fetchUnPurInForm(query);
    if (this.type === 'transferOut') return this.transferApi.getTransferOutDetail(query);
    return this.bizParamStore.isSeparateMode
      ? this.saleApi.pickingGoodsDetailOweMode(query)
      : this.transferApi.checkGoodsDetailOrderMode(query);
  }

  protected toLine(line: BillLine): BillLine {
    return this.type === 'transferIn' ? { ...line, billid: line.pk } : line;
  }

  get realtimeCacheKey(): string {
    return [super.realtimeCacheKey, this.type].join('-');
  }

  /**
   * The counts fit a bill that was corrected since, too. They must not replace a later check: on a checked bill only the
   * correction of that same check fits.
   */
  fitsBill(draft: DraftRecord): boolean {
    if (!this.isChecked) return true;
    const wasChecked = fieldText(draft.storedAttempt, 'invdisflag') === CHECKED;
    return wasChecked && super.fitsBill(withoutSaves(draft));
  }

  resume(draft: DraftRecord): void {
    // A correction may have set a count to 0, which `takeCounts` leaves as it was loaded.
    if (this.isChecked) super.resume(withoutSaves(draft));
    else this.resumeCounts(draft);
  }

  private resumeCounts({ spu, formData }: DraftRecord): void {
    this.draft.takeBack();
    this.counter.takeCounts((spu || []).flatMap(({ details }) => details));
    const isKept = ([key]: [string, BillFormItem]) => key === 'remark' && !this.items.get(key)?.disabled;
    this.items.restore([...(formData || [])].filter(isKept));
  }

  /**
   * Only the receipt of a transfer is sent with a key. A corrected check starts again from the stored counts: those that were
   * set to 0 can't be told from those that nobody has entered.
   */
  protected get keptInput(): KeptInput {
    const isCounted = this.type === 'transferIn' || !(this.mayBeStored || this.isChecked);
    return { head: true, counter: isCounted ? this.counter : undefined };
  }

  protected sendBill(extra: SaveExtra): Promise<unknown> {
    const { invid, invidref } = this.getModel();
    const { user } = this.usertStore;
    const isReceipt = this.type === 'transferIn';
    const body = {
      ...billBody(this, {
        totals: [],
        lines: isReceipt
          ? this.counter.toSent(this.skuDetails)
          : checkedLines(this.skuDetails, this.counter.fields),
        loadedAs: isReceipt ? 'billid' : 'pk',
      }),
      enableSkip: 0 as const,
      ...extra,
      ...passedWarning(extra.skipMsgIds),
      shopid: user?.invid ?? '',
      pk: this.id,
    };
    if (isReceipt) {
      const receipt = { invid: invidref, invidref: invid, deliver: user?.id, billid: this.id };
      return this.transferApi.saveTransferInForm({ jsonparam: { ...body, ...receipt, action: 'add' } });
    }
    const jsonparam = { ...body, action: 'edit' as const };
    if (this.type === 'transferOut') return this.transferApi.transferCheckGoods({ jsonparam });
    return this.bizParamStore.isSeparateMode
      ? this.saleApi.saveCheckGoodsFormOweMode({ jsonparam })
      : this.saleApi.saveCheckGoodsFormOrderMode({ jsonparam });
  }

  getSuccessConfig(result: unknown): BillSuccessConfig {
    return { pk: fieldText(result, 'val') || fieldText(result, 'pk') };
  }
}
