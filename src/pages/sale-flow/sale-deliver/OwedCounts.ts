import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { transferToGBK } from '@client/base/util/appUtils';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { OwedBill, OwedSku } from '@client/contract/owedGoods';
import type { Id } from '@client/contract/session';
import { countOnto } from '@client/vek-component/counting/countOnto';
import { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable } from 'mobx';
import { getSKUKey, joinSkuKey } from '@/billing/lines/billLine';
import type { TagLine } from '@/billing/rfid/RFIDResultProps';
import type { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import type { UserStore } from '@/core/session/UserStore';
import { claimReads, type FailedRead, type TagRead } from './claimReads';
import { isCharge, type OwedDetail, type OwedGroup, type OwedHead } from './owedGroups';

/** A colour and size that is sent for an owed line. */
export interface OtherSku {
  colorId: Id;
  sizeId: Id;
  colorName: string;
  sizeName: string;
  chooseNum: number;
}

export type OwedRead = FailedRead<TagRead & { line: TagLine }>;

/** What fills in the quantities. */
type Fill = 'owed' | 'stock' | 'nothing';

const skuKeyOf = ({ style, sku }: OwedDetail) => joinSkuKey(style.id, sku.colorId, sku.sizeId);

/** The quantity that waits for delivery already, or all that is owed. */
const plannedNum = ({ disNum, owingNum }: OwedSku) => numberOf(disNum) || numberOf(owingNum);

/** The owed lines that are chosen for delivery, with quantities that are typed, filled in or counted by scanning. */
export abstract class OwedCounts {
  abstract readonly groups: readonly OwedGroup[];
  /** The lines of all bills that are listed, or were when the user has checked some of them. */
  protected abstract readonly allLines: readonly OwedDetail[];
  /** The shop that delivers all lines. Without one, each bill's own does. */
  abstract readonly deliveShop?: { id: string };

  /** What was filled in last. It also applies to bills that load later, until a quantity is typed. */
  @observable private fill?: Fill = undefined;
  /** The lines that were listed then. Scanned pieces are added to their quantity. */
  private readonly filledIds = observable.set<string>();
  /** The stock that was shared out, by line. */
  protected readonly stockShares = observable.map<string, number>();
  /** What was chosen for a line if it isn't its own colour and size alone. */
  private readonly otherSkus = observable.map<string, readonly OtherSku[]>([], { deep: false });
  /** The tags that were counted on a line. */
  private readonly uniCodes = new Map<string, readonly string[]>();

  readonly choice = new LineChoice<OwedDetail, OwedHead>(() => this.groups, {
    idOf: ({ sku }) => sku.id,
    unlisted: () => this.allLines,
    startOf: (detail) => this.startOf(detail),
    limitsOf: (detail) => ({ highest: this.limitOf(detail) }),
    canCheck: ({ bill }) => !this.isLockedByOthers(bill),
  });

  constructor(
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly scanDataSvc: ScanDataSvc,
    readonly goodsDao: GoodsDao,
  ) {
    makeObservable(this);
  }

  /** A line may take more than it owes. */
  get canOverSend(): boolean {
    return !this.bizParamsStore.getUseSaleSeparate() && this.bizParamsStore.canSuperDeliver();
  }

  isLocked({ lockFlag }: OwedBill): boolean {
    return Number(lockFlag) === 1;
  }

  isLockedByOthers(bill: OwedBill): boolean {
    return this.isLocked(bill) && !sameId(bill.lockInvDisOpId, this.userStore.user?.id);
  }

  private startOf(detail: OwedDetail): number {
    const { id, owingNum } = detail.sku;
    const owed = numberOf(owingNum);
    if (isCharge(detail)) return owed;
    const { isPDA, RFIDBill, isWmsAutoFillOwe } = this.userStore;
    // Where pieces are counted by scanning, bills that load later start with none.
    if (!isWmsAutoFillOwe && (isPDA || RFIDBill) && !this.filledIds.has(id)) return 0;
    if (this.fill === 'owed') return owed;
    return this.fill ? Math.min(owed, this.stockShares.get(id) ?? 0) : plannedNum(detail.sku);
  }

  /** The quantity of a line that is sent as other colours and sizes is changed there. */
  private limitOf({ sku }: OwedDetail): number {
    const highest = this.canOverSend ? Number.POSITIVE_INFINITY : numberOf(sku.owingNum);
    const others = this.otherSkus.get(sku.id);
    return others
      ? Math.min(highest, decimalMath.plus(0, ...others.map(({ chooseNum }) => chooseNum)))
      : highest;
  }

  /** What is sent for the line if it isn't its own colour and size alone: as many pieces as the line shows. */
  otherSkusOf(line: OwedDetail): readonly OtherSku[] | undefined {
    let rest = this.choice.quantityOf(line);
    return this.otherSkus.get(line.sku.id)?.flatMap((sku) => {
      const chooseNum = Math.min(sku.chooseNum, rest);
      rest = decimalMath.minus(rest, chooseNum);
      return chooseNum > 0 ? { ...sku, chooseNum } : [];
    });
  }

  private get goodsLines(): OwedDetail[] {
    return this.choice.lines.filter((line) => !isCharge(line));
  }

  /** What scanned pieces are added to. The quantity that a line starts with is not counted yet. */
  private countedOf(line: OwedDetail): number {
    return this.filledIds.has(line.sku.id) ? this.choice.quantityOf(line) : this.choice.enteredOf(line);
  }

  /** The scanned pieces that the line can still take. */
  private roomOf(line: OwedDetail): number {
    if (this.otherSkus.has(line.sku.id)) return 0;
    return Math.max(0, decimalMath.minus(this.limitOf(line), this.countedOf(line)));
  }

  /** Sends the line as the given colours and sizes, among which may be its own. */
  @action setOtherSkus(line: OwedDetail, sent: readonly OtherSku[]): void {
    const { id, colorId, sizeId } = line.sku;
    const hasOthers = sent.some((sku) => !sameId(sku.colorId, colorId) || !sameId(sku.sizeId, sizeId));
    if (hasOthers) this.otherSkus.set(id, sent);
    else this.otherSkus.delete(id);
    this.choice.setQuantity(line, decimalMath.plus(0, ...sent.map(({ chooseNum }) => chooseNum)));
    this.choice.check([line], sent.length > 0);
  }

  @action private fillIn(fill: Fill): void {
    // The quantities of checked lines that a search hides stay.
    for (const line of this.choice.hidden) this.choice.setQuantity(line, this.choice.quantityOf(line));
    for (const { sku } of this.goodsLines) {
      this.otherSkus.delete(sku.id);
      this.uniCodes.delete(sku.id);
    }
    this.choice.resetQuantities(this.goodsLines);
    this.fill = fill;
    this.filledIds.replace(this.goodsLines.map(({ sku }) => sku.id));
    this.stockShares.clear();
    this.shareStock();
  }

  updateCountBySale(): void {
    this.fillIn('owed');
  }

  updateCountByStock(): void {
    this.fillIn('stock');
  }

  clearCount(): void {
    this.fillIn('nothing');
  }

  /**
   * Shares the stock of each shop out over the lines, starting with the oldest bill, if that is what was filled in. Checked
   * lines come first, so that they keep their share when older bills load, and so do those of earlier searches.
   */
  @action protected shareStock(): void {
    if (this.fill !== 'stock') return;
    const keyOf = ({ bill, sku }: OwedDetail) =>
      `${[this.deliveShop?.id, bill.deliverInvId].find(isIdSet) ?? bill.invId}_${sku.matId}`;
    const hidden = this.choice.hidden.filter((line) => !isCharge(line));
    const isKept = (line: OwedDetail) =>
      hidden.includes(line) || (this.choice.isChecked(line) && this.stockShares.has(line.sku.id));
    const lines = [...hidden, ...this.goodsLines];
    const rest = new Map(lines.map((line) => [keyOf(line), numberOf(line.sku.invNum)]));
    const startOf = ({ bill }: OwedDetail) => bill.createoptime || bill.proDate;
    const byAge = lines.sort((a, b) => startOf(a).localeCompare(startOf(b)));
    const kept = new Set(byAge.filter(isKept));
    for (const line of new Set([...kept, ...byAge])) {
      const { id, owingNum } = line.sku;
      const inStock = rest.get(keyOf(line)) ?? 0;
      const wanted = (kept.has(line) ? this.stockShares.get(id) : undefined) ?? owingNum;
      this.stockShares.set(id, Math.max(0, Math.min(inStock, numberOf(wanted))));
      rest.set(keyOf(line), decimalMath.minus(inStock, this.choice.quantityOf(line)));
    }
  }

  @action private addTo(line: OwedDetail, num: number): void {
    this.choice.setQuantity(line, decimalMath.plus(this.countedOf(line), num));
    this.choice.check([line], true);
    this.choice.setOpen({ id: line.bill.id }, true);
    this.choice.setOpen({ id: `${line.bill.id}_${line.style.id}` }, true);
  }

  /** Counts one piece of the scanned goods on the first line with room. */
  async handleGoodsCodeScan({ code }: { code: string }): Promise<void> {
    try {
      await this.countScanned(transferToGBK(code).trim());
    } catch (error) {
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      toast.show((error as Error).message);
    }
  }

  private async countScanned(code: string): Promise<void> {
    const found = await this.scanDataSvc.loadStyleResultByCode(code);
    if (!found) throw new Error(punctuate`${i18n.t('noGoodsForCode')}：${code}`);
    const lines = this.goodsLines;
    const result = countOnto(
      lines.map((line) => ({ key: skuKeyOf(line), planned: this.roomOf(line), counted: 0 })),
      joinSkuKey(found.styleid, found.colorid, found.sizeid),
    );
    if (result.outcome === 'counted') {
      this.addTo(lines[result.index]!, 1);
      scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
      return;
    }
    const style = await this.goodsDao.getGoodsWithID(found.styleid);
    const goods = [style?.code, found.color?.name, found.size?.name].filter(Boolean).join(' ');
    const isFull = result.outcome === 'full';
    scanSound.playSound(isFull ? scanSound.OVER_COUNT_FILE : scanSound.ADD_MAT_FAILURE_FILE);
    toast.show(punctuate`${i18n.t(isFull ? '_deliver.moreThanOwed' : '_deliver.notOwed')}：${goods}`);
  }

  /** Counts the tags of an RFID read that no line has yet, and returns those that found no room. */
  @action handleRfidScan(tags: readonly TagLine[]): OwedRead[] {
    const lines = this.goodsLines;
    const held = new Set(
      this.allLines.flatMap((line) =>
        this.choice.quantityOf(line) > 0 ? (this.uniCodes.get(line.sku.id) ?? []) : [],
      ),
    );
    const reads = tags
      .map((line) => ({
        line,
        key: getSKUKey(line),
        codes: (line.bindRfidList ?? []).filter((tag) => !held.has(tag)),
      }))
      .filter(({ codes }) => codes.length > 0);
    const rooms = lines.map((line) => ({ id: line.sku.id, key: skuKeyOf(line), room: this.roomOf(line) }));
    const { claims, failed } = claimReads(rooms, reads);
    const lineById = new Map(lines.map((line) => [line.sku.id, line]));
    for (const { id, num, codes } of claims) {
      this.uniCodes.set(id, [...(this.uniCodes.get(id) ?? []), ...codes]);
      this.addTo(lineById.get(id)!, num);
    }
    return failed;
  }

  /** Forgets what was entered for lines that have been sent. */
  @action protected forget(lines: readonly OwedDetail[]): void {
    this.choice.reset(lines);
    for (const { sku } of lines) {
      this.otherSkus.delete(sku.id);
      this.uniCodes.delete(sku.id);
      this.stockShares.delete(sku.id);
      this.filledIds.delete(sku.id);
    }
  }
}
