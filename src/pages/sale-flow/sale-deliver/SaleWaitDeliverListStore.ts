/*
 * Holds the goods that are set aside for delivery, with what the user has chosen and typed, and
 * sends deliveries and removals. `load` fills `items`, `groups` is derived from them, and `choice`
 * keeps checks and quantities on top of these groups. `pageMode` decides throughout between sales
 * bills and orders, which have separate requests and line fields. Saving reads the choice and the
 * remarks, sends them, and clears them once the request has succeeded. `setUp` has to come before
 * `load`, since it fixes the mode.
 */
import { injectable } from '@client/base/container/storeContainer';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { Submission } from '@client/base/request/Submission';
import { isIdSet } from '@client/base/util/isIdSet';
import { DeliverType } from '@client/contract/DeliverType';
import type { PassedWarning } from '@client/contract/operation';
import type { WaitDeliverGroup, WaitDeliverLine } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { DeliveryBody } from '@client/contract/saleDeliveries';
import { LineChoice, type LineGroup } from '@client/vek-component/line-choice/LineChoice';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { saleKind } from '@/billing/kinds/sale';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { deliverySuccess } from './deliverySuccess';
import { fetchOwedAddress } from './fetchOwedAddress';
import { SaleWaitDeliverListFilterStore } from './SaleWaitDeliverListFilterStore';

/**
 * The list is requested as a single page, so this has to stay above any real number of groups.
 */
const ALL_ROWS = 999_999;

type WaitingGroup = LineGroup<WaitDeliverLine, WaitDeliverGroup>;

/**
 * Either field may carry the lines. An empty `detailList` still wins over `spuDets`, because `??`
 * skips null and undefined alone.
 */
export const linesIn = ({ detailList, spuDets }: WaitDeliverGroup) => detailList ?? spuDets ?? [];
/**
 * One customer can have several groups, so the shop and `deliverInvId` are part of the id, with
 * `invId` in place of the latter if it is not set. The typed remarks are stored under this id and
 * so survive a reload.
 */
const idOf = ({ dwId, shopId, deliverInvId, invId }: WaitDeliverGroup) =>
  [dwId, shopId, isIdSet(deliverInvId) ? deliverInvId : invId].join('_');

/**
 * Drops empty values and repeats and keeps the order of first appearance: "By bus", "", "By bus",
 * "Fragile" becomes "By bus,Fragile".
 */
const joined = (values: readonly (string | undefined)[]) => [...new Set(values.filter(Boolean))].join();

/** The goods that are set aside for delivery, by customer. */
@injectable()
export class SaleWaitDeliverListStore {
  /**
   * MobX tracks the replacement of the list, not changes inside it, so it has to be assigned anew.
   * The lines stay plain objects, which the lookup by identity in `deleteLines` relies on.
   */
  @observable.ref items: readonly WaitDeliverGroup[] = [];
  @observable hasLoaded = false;
  /** Defaults to the company's delivery mode. */
  @observable deliverType?: DeliverType;
  /** Opened from the page that delivers owed goods, where one customer gets one delivery. */
  isFormNewOwe = false;
  /** The remarks that the user has typed, by group. */
  private readonly remarks = observable.map<string, string>();
  /**
   * Tells `load` whether a newer request has started in the meantime.
   */
  private readonly requests = new LatestRequest();
  private readonly submission = new Submission();

  /**
   * The groups are passed as a function, so the choice reads the current ones after each load.
   */
  readonly choice = new LineChoice<WaitDeliverLine, WaitDeliverGroup>(() => this.groups, {
    // Several colours and sizes can be set aside for one owed line.
    idOf: ({ detId, matId, colorId, sizeId }) => [detId, matId, colorId, sizeId].join('_'),
    startOf: ({ disNum }) => numberOf(disNum),
    // With `restNum` 5, the quantities 1 to 5 are accepted. 0 is refused as too low, which the
    // page takes as a wish to remove the line.
    limitsOf: ({ restNum }) => ({ lowest: 1, highest: numberOf(restNum) }),
    startsChecked: true,
  });

  constructor(
    readonly api: SaleFlowApi,
    readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
    readonly filterStore: SaleWaitDeliverListFilterStore,
  ) {
    makeObservable(this);
  }

  get sendGoodsPermission(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.sendGoods.send.id);
  }

  get pageMode(): DeliverType {
    const { isSeparateMode } = this.bizParamsStore;
    return this.deliverType ?? (isSeparateMode ? DeliverType.Sale : DeliverType.SaleOrder);
  }

  get isOrder(): boolean {
    return this.pageMode === DeliverType.SaleOrder;
  }

  /**
   * The lines are passed on as the same objects, so a line from `choice` can be found again in
   * `items`.
   */
  @computed get groups(): WaitingGroup[] {
    return this.items.map((head) => ({ id: idOf(head), head, lines: linesIn(head) }));
  }

  @action setUp({
    deliverType,
    isFromNewOwe = false,
  }: {
    deliverType?: DeliverType;
    isFromNewOwe?: boolean;
  }) {
    // Leaving out the type resets it to undefined, and `pageMode` then follows the company
    // parameter again.
    this.deliverType = deliverType;
    this.isFormNewOwe = isFromNewOwe;
  }

  async load(): Promise<void> {
    const isNewest = this.requests.start();
    // The chosen method is called detached from `api`, so it must not depend on its `this`.
    const fetchList = this.isOrder ? this.api.fetchWaitDeliverOrderList : this.api.fetchWaitDeliverList;
    const { data } = await fetchList({
      jsonParam: { pageNo: 1, pageSize: ALL_ROWS, ...this.filterStore.getFilterParam() },
    });
    // Without this test, a slow answer to an earlier filter could overwrite the list of a later
    // one.
    if (!isNewest()) return;
    runInAction(() => {
      this.items = data?.rows ?? [];
      this.hasLoaded = true;
    });
  }

  isChecked(group: WaitDeliverGroup): boolean {
    // Everything but a mark of `false` counts, so a group need not be checked in full.
    return this.choice.markOf(linesIn(group)) !== false;
  }

  /** An owed line counts once, also if several colours or sizes go out for it. */
  sumsOf(group: WaitDeliverGroup): { sold: number; owed: number } {
    // The map keeps one line per `detId`. Two sizes of an owed line with `totalNum` 5 add 5 to the
    // sum, not 10.
    const lines = [...new Map(linesIn(group).map((line) => [line.detId, line])).values()];
    return { sold: sumField(lines, 'totalNum'), owed: sumField(lines, 'restNum') };
  }

  /** The typed remark. By default, sales bills bring those of the goods that will be delivered. */
  remarkOf(group: WaitDeliverGroup): string {
    const typed = this.remarks.get(idOf(group));
    // An emptied field is stored as an empty text and counts as typed, so the default does not
    // come back.
    if (typed !== undefined) return typed;
    if (this.isOrder) return group.deliverRemark ?? '';
    const lines = linesIn(group);
    const checked = lines.filter((line) => this.choice.isChecked(line));
    // With nothing checked, the remarks of all lines are shown rather than none.
    return joined((checked.length ? checked : lines).map(({ salesBillRemark }) => salesBillRemark));
  }

  /**
   * Changes the remark of the group.
   * Intended: with orders, all checked groups get the remark.
   */
  @action updataRem(group: WaitDeliverGroup, text: string): void {
    const groups = this.isOrder ? this.items.filter((each) => this.isChecked(each)) : [group];
    for (const each of groups) this.remarks.set(idOf(each), text);
  }

  get hasChanges(): boolean {
    // A typed remark counts as a change even if it equals the default.
    return this.choice.hasChanges || this.remarks.size > 0;
  }

  /** Delivers what is checked. Resolves with nothing if an earlier attempt was stored, whose response was lost. */
  async save(passed: PassedWarning = {}): Promise<BillSuccessConfig | undefined> {
    const { isOrder } = this;
    // The address depends on the choice, so it has to be found before `forgetDelivered` resets it.
    const addr = await this.loadAddress();
    const { result, customers: sent } = await (isOrder
      ? this.deliverOrders(passed)
      : this.deliverSales(passed));
    // This is reached only if the request succeeded. After an error, the choice and the remarks
    // are still there for another attempt.
    this.forgetDelivered();
    emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
    // Delivering orders creates sales bills, so listeners of the sales kind are told as well.
    if (isOrder) saleKind.event?.emit();
    const again = this.isFormNewOwe ? 'SaleDeliverNewOwe' : 'SaleDeliver';
    const customers = sent.map((one) => ({ ...one, addr }));
    return result && deliverySuccess({ result, deliverType: this.pageMode, customers, again });
  }

  /** The address of the bill that owes the goods, if they all go to one customer. */
  private async loadAddress(): Promise<string | undefined> {
    const [first] = this.choice.chosen;
    const customers = this.items.filter((group) => this.isChecked(group)).map(({ dwId }) => dwId);
    if (!first || new Set(customers).size > 1) return undefined;
    const { mainIds, billId } = first.line;
    // `mainIds` may list several bills separated by commas, and the first one decides: "12,15"
    // gives "12".
    return fetchOwedAddress(this.api, (mainIds ?? billId).split(',')[0]!);
  }

  @action private forgetDelivered() {
    // The remarks have to go first, because `isChecked` reads the choice, and lines start out
    // checked again after the reset.
    for (const group of this.items) if (this.isChecked(group)) this.remarks.delete(idOf(group));
    this.choice.reset();
  }

  private get marks() {
    // Both kinds of delivery pass the ids of their chosen owed lines to the submission in this
    // form.
    return { marks: this.choice.chosen.map(({ line }) => line.detId) };
  }

  private async deliverOrders(passed: PassedWarning) {
    const mainList = this.items.flatMap((group) => {
      const lines = this.choice
        .chosenOf(linesIn(group))
        .map(({ line, quantity }) => ({ ...line, disNum: String(quantity) }));
      // A group without chosen lines is left out of the request altogether.
      if (!lines.length) return [];
      const marks = { checked: true, isExpand: true };
      // The chosen lines replace both line fields. Otherwise the spread group would bring its
      // unchecked lines along in one of them.
      return [{ ...group, ...marks, spuDets: lines, detailList: lines, deliverRemark: this.remarkOf(group) }];
    });
    const fields = { jsonParam: { mainList }, ...passed };
    const result = await this.submission.send(fields, this.api.saveDistributionToSalesBill, this.marks);
    return { result, customers: mainList };
  }

  /** One delivery per customer or per sales bill, and per delivering shop. */
  private async deliverSales(passed: PassedWarning) {
    const entries = new Map<string, DeliveryBody & { dwName: string; remarks: string[] }>();
    for (const group of this.items) {
      const typed = this.remarks.get(idOf(group));
      for (const { line, quantity } of this.choice.chosenOf(linesIn(group))) {
        // This comes before an entry is created, so a bill whose quantities are all 0 makes no
        // empty delivery.
        if (quantity <= 0) continue;
        const { dwId, billId, detId, styleId, colorId, sizeId, deliverInvId = '' } = line;
        // Bills 11 and 12 of customer 7 get the keys "11_" and "12_" and thus two deliveries.
        // Opened from the page for owed goods, both get "7_" and share one. A `deliverInvId` after
        // the underscore splits them further.
        const key = `${this.isFormNewOwe ? dwId : billId}_${deliverInvId}`;
        const entry = entries.get(key) ?? {
          dwId,
          dwName: group.dwName,
          deliverInvId,
          remarks: [],
          details: [],
        };
        // A typed remark is added once per line, and `joined` reduces the repeats to one below.
        entry.remarks.push(typed ?? line.salesBillRemark);
        entry.details.push({ billId, detId, styleId, colorId, sizeId, num: quantity });
        entries.set(key, entry);
      }
    }
    // The collected remarks are taken out of the entry and sent as one text. The entries also
    // serve as the customers of the result, which is why they carry `dwName`.
    const jsonParam = [...entries.values()].map(({ remarks, ...entry }) => ({
      ...entry,
      deliverRemark: joined(remarks),
    }));
    const result = await this.submission.send(
      { jsonParam, ...passed },
      this.api.saveSaleDeliverDetail,
      this.marks,
    );
    return { result, customers: jsonParam };
  }

  /** Takes lines off the list. */
  async deleteLines(lines: readonly WaitDeliverLine[]): Promise<void> {
    const [first] = lines;
    // Without lines there is nothing to send, and no event is emitted.
    if (!first) return;
    if (this.isOrder) {
      // The lines of an order may lack the customer and the shop, which their group names.
      const { dwId, shopId } = this.items.find((group) => linesIn(group).includes(first))!;
      // `joined` also removes repeats, so two lines of the same order name it once in `mainIds`.
      await this.api.deleteSaleOrderWaitDeliverList({
        jsonParam: {
          mainIds: joined(lines.map(({ mainIds }) => mainIds)),
          matids: joined(lines.map(({ matId }) => matId)),
          invid: shopId,
          pk: dwId,
        },
      });
    } else await this.deleteSaleLines(lines);
    // The choice forgets the deleted lines once the server has accepted the request, and keeps
    // them if it fails.
    this.choice.reset(lines);
    emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
  }

  /** A deletion takes all colours and sizes of an owed line off the list. What stays of it is set aside anew instead. */
  private async deleteSaleLines(lines: readonly WaitDeliverLine[]): Promise<void> {
    // This is the id of a line, with colour and size, and it hides the function of the same name
    // above, which is for groups.
    const { idOf } = this.choice.rules;
    const removed = new Set(lines.map(idOf));
    const detIds = new Set(lines.map(({ detId }) => detId));
    const rest = this.choice.lines.filter((line) => detIds.has(line.detId) && !removed.has(idOf(line)));
    // An owed line with a rest must not be deleted, or the rest would go with it. In the example,
    // 5 leaves the set and M alone is set aside again, which drops S.
    for (const { detId } of rest) detIds.delete(detId);
    if (rest.length) {
      // The quantity sent is the loaded `disNum`. One that the user has typed but not delivered is
      // held by `choice` and not stored by this.
      await this.api.saveToWaitDeliver({
        jsonParam: rest.map(({ detId, colorId, sizeId, disNum, deliverInvId }) => ({
          ...{ detId, colorId, sizeId, disNum },
          ...(isIdSet(deliverInvId) && { deliverInvId }),
        })),
      });
    }
    // No request is made if each affected owed line had a rest, since the set is empty then.
    if (detIds.size) await this.api.deleteSaleWaitDeliverList({ detIds: [...detIds].join() });
  }
}
