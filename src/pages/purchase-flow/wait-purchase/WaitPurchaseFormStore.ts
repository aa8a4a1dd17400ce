/*
 * Holds a delivery that came ahead of its purchase bill and turns what the user counts into that
 * bill. `requestBill` loads the lines with a count of 0, `counter` keeps track of what is
 * received, and `sendBill` sends the counted lines with sums made from them. `openOf` is the
 * measure shared by these steps: delivered less already stocked in, with the sign of the delivery.
 * The differences, the limit on excess goods and the check of a draft rest on it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { sumField } from '@client/base/math/sumField';
import { passedWarning } from '@client/base/request/passedWarning';
import { isSameValue } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import type { BillSaveResult } from '@client/contract/bills';
import type { DeliveryAheadRecord } from '@client/contract/deliveriesAhead';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import { fieldText } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { LineCounter } from '@/billing/counting/LineCounter';
import { type DraftRecord, isUnanswered } from '@/billing/draft/draftRecord';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, providerItem, remarkItem } from '@/billing/items/itemMakers';
import { purchaseKind } from '@/billing/kinds/purchase';
import { type BillLine, getSKUKey } from '@/billing/lines/billLine';
import { linesOf } from '@/billing/lines/groups';
import { codeFields, withOpenCodes } from '@/billing/lines/lineCodes';
import { fromPlainLine } from '@/billing/lines/plainLine';
import { countedInBaseUnit } from '@/billing/lines/units';
import { type SumGroups, sumItem } from '@/billing/money/bottomSums';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import type { KeptInput } from '@/billing/save/keptInput';
import type { LeaveState } from '@/billing/screen/useLeaveGuard';
import { TransferApi } from '@/core/api/TransferApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/** The value of "pur_in_by_pre_in_allow_exceed" with which no more is received than was delivered. */
const NO_EXCESS = '2';

/**
 * Signs are left out, so -3 counted against -2 planned is a surplus just as 3 against 2 is. Equal
 * numbers are none.
 */
const isSurplus = ({ counted, planned }: { counted: number; planned: number }) =>
  Math.abs(counted) > Math.abs(planned);

/** What is still to be received of a line. It is below 0 for a return. */
function openOf({ num, puredpreindetPurednum }: BillLine): number {
  const [delivered, stockedIn] = [numberOf(num), numberOf(puredpreindetPurednum)];
  // The sizes are subtracted without signs and the sign is put back after: -3 delivered with -1
  // stocked in leaves -2. If more was stocked in than delivered, 0 is left, not a number of the
  // opposite sign.
  const open = decimalMath.minus(Math.abs(delivered), Math.abs(stockedIn));
  return open > 0 ? Math.sign(delivered) * open : 0;
}

type LoadedDelivery = Omit<DeliveryAheadRecord, 'details'> & { details: BillLine[]; balance?: string };

/** Receives goods that a provider has delivered ahead of the purchase bill: what is counted becomes that bill. */
@injectable()
export class WaitPurchaseFormStore extends CoreBillFormStore<
  LoadedDelivery,
  BillSaveResult & { val: string }
> {
  readonly counter: LineCounter;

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
      billType: BillType.checkGoods,
      prices: 'transfer',
      title: i18n.t('purchasesToReceive'),
      quickBill: false,
      countsPieces: true,
      keepsInput: true,
      // Goods are counted in pieces, so the rows show no prices.
      moneyRight: () => false,
      // Receiving creates a purchase bill, so the event is that of purchase bills, not one of
      // deliveries.
      emitChanged: () => purchaseKind.event.emit(),
    });
    // With `openOf`, the counter plans what is left of a line instead of the delivered `num`,
    // which doesn't shrink after a partial receipt.
    this.counter = new LineCounter(this, { scanInterval: 2.2, openOf });
  }

  protected buildItems(delivery?: LoadedDelivery) {
    const { t } = i18n;
    const { basic, secondary } = BillFormSectionType;
    return [
      providerItem(delivery, { groupName: secondary }),
      choiceItem(delivery, { key: 'invid', title: t('purchaseReceivingShop'), groupName: secondary }),
      remarkItem(delivery, { type: BillFormItemType.input, needCopy: true, groupName: basic }),
    ];
  }

  protected async requestBill(pk: string): Promise<LoadedDelivery> {
    // Missing `details` become an empty list, so a delivery without lines still gives a valid
    // record.
    const { details: delivery = [], ...head } = await this.api.getWaitPurchaseDetail({ jsonparam: { pk } });
    const details = delivery.map((delivered) => {
      const { show_styleid: code, mat_propdres_style_name: name, price } = delivered;
      const line = fromPlainLine(delivered, { code, name });
      // A loaded line starts at a count of 0; earlier counts come back only through `keptInput`.
      // `realprice` takes the delivered price, with which `receivedLines` later computes the
      // totals.
      return { ...withOpenCodes(line, openOf(line)), realprice: price, recvnum: 0 };
    });
    return { ...head, details };
  }

  /** `num` stays the same when goods are stocked in. Counts don't fit after that: they may be what was booked. */
  fitsBill(draft: DraftRecord): boolean {
    const open = (lines: readonly BillLine[]) => lines.map(openOf);
    // Open quantities reveal a receipt that `num` would hide: 3 delivered with 2 stocked in leaves
    // 1, which no longer fits a draft made at 3. A draft whose save is unanswered skips this
    // comparison, as that save may itself have changed the numbers. `super.fitsBill` must agree in
    // either case.
    const isSame = isSameValue(open(linesOf(draft.spu || [])), open(this.skus));
    return (isSame || isUnanswered(draft.sent)) && super.fitsBill(draft);
  }

  protected get keptInput(): KeptInput {
    const { counter, mayBeStored } = this;
    // Lines from which goods were received since are filtered out before the counter takes over
    // the counts, so they restart at 0 while the others keep theirs.
    const takeCounts = (replaced: readonly BillLine[]) => counter.takeCounts(replaced.filter(this.isAsOpen));
    // When the last save may have been booked, no counts are kept, or the same goods could be
    // received twice.
    return { head: true, counter: mayBeStored ? undefined : { fields: counter.fields, takeCounts } };
  }

  /**
   * Nobody has stocked in goods of the line since it was loaded. They may be those that were counted on it. The service may
   * send lines without ids.
   */
  private isAsOpen = (former: BillLine): boolean =>
    this.skus
      .filter((line) => sameId(line.pk, former.pk) && getSKUKey(line) === getSKUKey(former))
      .every((line) => numberOf(line.puredpreindetPurednum) === numberOf(former.puredpreindetPurednum));

  getAutoBackEnable(): LeaveState {
    const leaving = super.getAutoBackEnable();
    // Counts alone are enough to hold the user back, whatever the base class finds.
    return { ...leaving, canBack: leaving.canBack && !this.counter.hasCounts };
  }

  get bottomSumItems(): SumGroups {
    const { t } = i18n;
    const received = { ...sumItem(t('checkedQuantity'), this.counter.totalReceiveNum), isMain: true };
    return [[], [received, sumItem(t('totalNum'), this.totalnum)]];
  }

  /** One line of text for each SKU whose count differs from what is still to be received. */
  preCheckSaveData(): string {
    const { t } = i18n;
    return this.skus
      .map((line) => {
        // Below 0 if less was counted than is left: 1 of 3 gives -2. For a return the signs turn
        // round: an uncounted -1 gives 0 − (-1) = 1.
        const difference = decimalMath.minus(this.counter.countsOf(line).counted, openOf(line));
        if (!difference) return '';
        const names = [
          line.show_mat_propdres_styleid,
          line.show_mat_propdres_colorid,
          line.show_mat_propdres_sizeid,
        ];
        return `${names.join(' ')}${t('differencePrefix')}${difference}${t('numUnit')}\n`;
      })
      .join('');
  }

  private get isCapped(): boolean {
    // Any value other than this one lets the excess through.
    return this.bizParamStore.value('pur_in_by_pre_in_allow_exceed') === NO_EXCESS;
  }

  /** More was counted of some goods than is received. */
  get dropsSurplus(): boolean {
    return this.isCapped && this.skus.some((line) => isSurplus(this.counter.countsOf(line)));
  }

  /** Returns are counted below 0. */
  private get receivedLines(): BillLine[] {
    // With the cap, 5 counted of 3 become 3, and -2 of a return of -1 become -1. Smaller counts
    // stay as they are.
    const receivedOf = (line: BillLine) => {
      const counts = this.counter.countsOf(line);
      return this.isCapped && isSurplus(counts) ? counts.planned : counts.counted;
    };
    return this.counter.toSent(this.skus, receivedOf).flatMap((line) => {
      const num = receivedOf(line);
      const total = decimalMath.times(num, numberOf(line.realprice));
      // A line that comes to 0 is left out of the bill. In the others, `num` changes its meaning
      // from delivered to received, while `recvnum` keeps the number counted.
      return num ? countedInBaseUnit({ ...line, ...codeFields(line), num, total }) : [];
    });
  }

  protected sendBill(extra: SaveExtra) {
    // The record's own sums are those of the whole delivery.
    const { details: _lines, totalsum: _sum, balance: _, ...delivery } = this.getModel();
    // Computed once, so that the lines and both totals sent rest on the same numbers.
    const lines = this.receivedLines;
    // Later entries win, so the order matters. The bill's body replaces values of the loaded
    // record, `enableSkip` starts at 0 and becomes 1 when a warning is passed over, and `extra`
    // can't replace `action`, `pk` or the totals, which come last. The money keeps at least two
    // decimals: a price rounding of 0 still gives 2, one of 3 gives 3.
    return this.api.saveWaitPurchaseList({
      jsonparam: {
        ...delivery,
        ...billBody(this, { lines, totals: [], sendHashKey: false }),
        enableSkip: 0,
        ...extra,
        ...passedWarning(extra.skipMsgIds),
        action: 'add',
        pk: this.id,
        totalnum: sumField(lines, 'num'),
        totalmoney: numberUtil.toFixed(
          sumField(lines, 'total'),
          Math.max(2, this.bizParamStore.getPriceRound()),
        ),
      },
    });
  }

  /**
   * This `pk` is that of the new purchase bill, which the answer carries in `val`, not that of the
   * delivery.
   */
  getSuccessConfig(result: unknown): BillSuccessConfig {
    return { pk: fieldText(result, 'val') };
  }
}
