/*
 * Holds the owed lines of one customer or one style, and turns the chosen quantities into
 * deliveries or wait-list entries. `setParam` decides which of the two it is, and `load` fetches
 * the lines for it, so `setParam` has to be called first. The lines feed `groups`, which `choice`
 * reads to keep track of checks and quantities; typing, filling and scanning all write to
 * `choice`. `save` and `saveToWaitDeliver` read from it, and announce the change so that other
 * pages can refresh.
 */
import { injectable } from '@client/base/container/storeContainer';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { Submission } from '@client/base/request/Submission';
import { groupBy } from '@client/base/util/groupBy';
import { DeliverType } from '@client/contract/DeliverType';
import type { PassedWarning } from '@client/contract/operation';
import { OwedGrouping, type OwedLine } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { DeliveryBody } from '@client/contract/saleDeliveries';
import { countOnto } from '@client/vek-component/counting/countOnto';
import { LineChoice, type LineGroup } from '@client/vek-component/line-choice/LineChoice';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { joinSkuKey } from '@/billing/lines/billLine';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import type { Customer } from '@/core/database/entities/Customer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { DeliverDetailParams } from './deliverParams';
import { deliverySuccess } from './deliverySuccess';
import { fetchOwedAddress } from './fetchOwedAddress';

/** The first line of a style or customer, with all its lines. */
export interface OwedPart extends OwedLine {
  lines: readonly OwedLine[];
}

/** What one customer is owed, by style; or what is owed of one style, by customer. */
@injectable()
export class SaleDeliverDetailStore {
  @observable.ref param: DeliverDetailParams = { disType: OwedGrouping.customer };
  @observable.ref lines: readonly OwedLine[] = [];
  @observable hasLoaded = false;
  /**
   * First filled from the name in the params, with no address, then replaced by the stored
   * customer if one is found. Its address is the fallback for a delivery.
   */
  @observable.ref dwxx?: Pick<Customer, 'id' | 'name' | 'addr'>;
  /** The customer's balance; a debt is negative. Missing for users without the right to it, and until it is loaded. */
  @observable balance?: number = undefined;
  /**
   * `undefined` means untouched. An empty text is a note that the user has cleared, and it counts
   * as a change.
   */
  @observable private typedRemark?: string = undefined;
  private readonly requests = new LatestRequest();
  private readonly submission = new Submission();

  /**
   * `choice` gets functions instead of values, so it reads the lines and the scan mode when it
   * needs them; at construction `lines` is still empty.
   */
  readonly choice = new LineChoice<OwedLine, OwedPart>(() => this.groups, {
    idOf: ({ detId }) => detId,
    // A line that owes 5 starts at 5, or at 0 when pieces are scanned. The upper limit is 5 in
    // both cases.
    startOf: ({ restNum }) => (this.openScanDistribute ? 0 : numberOf(restNum)),
    limitsOf: ({ restNum }) => ({ highest: numberOf(restNum) }),
    startsChecked: true,
  });

  constructor(
    readonly api: SaleFlowApi,
    readonly permissionSvc: PermissionSvc,
    readonly customerDao: CustomerDao,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly scanDataSvc: ScanDataSvc,
  ) {
    // MobX needs this call for the decorators above to take effect.
    makeObservable(this);
  }

  get isOfCustomer(): boolean {
    // `Number` lets a grouping that arrives as text match as well.
    return Number(this.param.disType) === OwedGrouping.customer;
  }

  /** Quantities start at 0 and are counted by scanning. */
  get openScanDistribute(): boolean {
    return this.userStore.isPDA;
  }

  get mayDeliver(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.sendGoods.send.id);
  }

  @computed get groups(): LineGroup<OwedLine, OwedPart>[] {
    // Groups by what the page itself doesn't fix. Lines of styles A, B, A on a customer's page
    // give two groups, A with two lines and B with one.
    const parts = groupBy(this.lines, ({ styleId, dwId }) => (this.isOfCustomer ? styleId : dwId));
    return [...parts].map(([id, lines]) => ({ id, head: { ...lines[0]!, lines }, lines }));
  }

  /**
   * Everything up to the first `await` runs at once, including the assignment of `param`; the
   * screen relies on this when it starts `load` in the same step. A name in the params shows
   * before the lookup ends.
   */
  async setParam(param: DeliverDetailParams): Promise<void> {
    const { dwId = '', dwName } = param;
    runInAction(() => {
      this.param = param;
      if (dwName) this.dwxx = { id: String(dwId), name: dwName, addr: '' };
    });
    // "0" stands for no customer.
    if (!this.isOfCustomer || String(dwId).length < 2) return;
    const query = { dwid: dwId, shopid: this.userStore.user?.invid };
    // Without the right to balances the request isn't made at all. If either lookup fails, the
    // method rejects and the name from the params stays.
    const [customer, figures] = await Promise.all([
      this.customerDao.getCustomerWithID(dwId),
      this.bizParamsStore.hasCustomerBalance() ? this.api.fetchCustomerBalanceAndScore(query) : undefined,
    ]);
    runInAction(() => {
      if (customer) this.dwxx = { ...customer, name: dwName ?? customer.name };
      // Stays `undefined` without figures, which keeps "not known" apart from a balance of 0.
      this.balance = figures && numberOf(figures.balance);
    });
  }

  async load(): Promise<void> {
    const isNewest = this.requests.start();
    const { data } = await this.api.fetchSaleDeliverDetail({ doc_sign: 1, jsonParam: { ...this.param } });
    // Loads can overlap, for instance when a stock change comes in during a slow one. An older
    // response that arrives late is dropped here, so it can't replace newer lines.
    if (!isNewest()) return;
    runInAction(() => {
      this.lines = data?.rows ?? [];
      this.hasLoaded = true;
    });
  }

  /** The note of a customer's delivery. By default, those of the sales bills. */
  get saleBillRemark(): string {
    // Empty notes are dropped and equal ones merged: "By bus", "By bus" and "Fragile" give "By
    // bus,Fragile". The `??` below keeps a cleared note empty, where `||` would bring the default
    // back.
    const remarks = this.lines.map(({ salesBillRemark }) => salesBillRemark).filter(Boolean);
    return this.typedRemark ?? [...new Set(remarks)].join();
  }

  @action setRemark(text: string): void {
    this.typedRemark = text;
  }

  get hasChanges(): boolean {
    return this.choice.hasChanges || this.typedRemark !== undefined;
  }

  /** Fills in all that is owed: of one line, or of every line. */
  @action fill(line?: OwedLine): void {
    // Without a line it takes all lines of the page, checked or not. The quantity is set, not
    // added, so filling twice changes nothing more.
    for (const each of line ? [line] : this.lines) this.choice.setQuantity(each, numberOf(each.restNum));
  }

  /** Counts a scanned piece on the first line of its SKU with room, and returns that line. */
  async handleBarCode(code: string): Promise<OwedLine> {
    const found = await this.scanDataSvc.loadStyleResultByCode(code);
    if (!found) throw new Error(i18n.t('noDeliveryGoodsForCode'));
    // Read after the lookup, and with no `await` from here to `setQuantity`. Two quick scans
    // therefore can't both take the last free place on a line.
    const counted = this.lines.map((line) => ({
      key: joinSkuKey(line.styleId, line.colorId, line.sizeId),
      planned: numberOf(line.restNum),
      counted: this.choice.quantityOf(line),
    }));
    const result = countOnto(counted, joinSkuKey(found.styleid, found.colorid, found.sizeid));
    if (result.outcome !== 'counted') {
      throw new Error(i18n.t(result.outcome === 'full' ? '_deliver.moreThanOwed' : '_deliver.notOwed'));
    }
    // `counted` was mapped from `lines` one to one, so the index fits both.
    const line = this.lines[result.index]!;
    this.choice.setQuantity(line, decimalMath.plus(this.choice.quantityOf(line), 1));
    return line;
  }

  /** One delivery per customer, or per sales bill on the page of a style. */
  private get entries(): DeliveryBody[] {
    const entries = new Map<string, DeliveryBody>();
    for (const { line, quantity: num } of this.choice.chosen) {
      const { dwId, billId, detId, styleId, colorId, sizeId, salesBillRemark, salesDetailRemark } = line;
      // On a customer's page one entry spans several bills. Its own `billId` is then that of the
      // first chosen line, while each detail keeps its own.
      const key = this.isOfCustomer ? dwId : billId;
      const deliverRemark = this.isOfCustomer ? this.saleBillRemark : salesBillRemark || salesDetailRemark;
      const entry = entries.get(key) ?? { dwId, billId, deliverRemark, details: [] };
      entry.details.push({ billId, detId, styleId, colorId, sizeId, num });
      entries.set(key, entry);
    }
    // Drops deliveries in which nothing is sent. In one that remains, chosen lines with quantity 0
    // stay among the details.
    return [...entries.values()].filter(({ details }) => details.some(({ num }) => Number(num) > 0));
  }

  /** Resolves with nothing if an earlier attempt was stored, whose response was lost. */
  async save(passed: PassedWarning = {}): Promise<BillSuccessConfig | undefined> {
    // `entries` is worked out anew on each reading, so it is kept here: after the reset below it
    // would no longer describe what was sent.
    const { entries } = this;
    // Skips lines at 0, which may belong to another bill and would lead to the wrong address.
    const sent = this.choice.chosen.find(({ quantity }) => quantity > 0)?.line;
    // Several deliveries can have different addresses, so a bill's address is fetched for a single
    // one only.
    const addr = entries.length === 1 && sent ? await fetchOwedAddress(this.api, sent.billId) : undefined;
    const result = await this.submission.send(
      { jsonParam: entries, ...passed },
      this.api.saveSaleDeliverDetail,
      { marks: this.choice.chosen.map(({ line }) => line.detId) },
    );
    // Runs only if `send` didn't throw, so a failed save keeps quantities and note for another
    // try. It also runs without a result, as the goods are stored then too.
    runInAction(() => {
      this.choice.reset();
      this.typedRemark = undefined;
    });
    // Two bills of one customer give a single `dwId` and both bill ids, joined by a comma.
    const joined = (ids: readonly unknown[]) => [...new Set(ids)].join();
    emitOnBoth('SaleDeliverBillDidChangedEvent', {
      dwId: joined(entries.map(({ dwId }) => dwId)),
      billId: joined(entries.map(({ billId }) => billId)),
    });
    const customers = entries.map(({ dwId }) => ({
      dwId,
      dwName: sent?.dwName,
      addr: addr || this.dwxx?.addr,
    }));
    return (
      result && deliverySuccess({ result, deliverType: DeliverType.Sale, customers, again: 'SaleDeliver' })
    );
  }

  /** Puts the chosen lines on the wait-deliver list. */
  async saveToWaitDeliver(): Promise<void> {
    const chosen = this.choice.chosen.filter(({ quantity }) => quantity > 0);
    // Just the typed note is sent, not the default made from the sales bills; it is `undefined` if
    // nothing was typed.
    const deliverRemark = this.typedRemark;
    await this.api.saveToWaitDeliver({
      jsonParam: chosen.map(({ line: { detId }, quantity: disNum }) => ({ detId, disNum, deliverRemark })),
    });
    emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
  }
}
