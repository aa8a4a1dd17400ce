import { singleton } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { logFailure } from '@client/base/log/logFailure';
import { isRefusal } from '@client/base/request/KWError';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { Submission } from '@client/base/request/Submission';
import type { CartEntry, ReplenishCartLine, ReplenishOrder } from '@client/contract/replenish';
import type { NumberChange } from '@client/vek-component/number-input/numberChange';
import { action, makeObservable, observable } from 'mobx';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { UserStore } from '@/core/session/UserStore';
import { ReplenishApi } from '../ReplenishApi';
import { type CartSection, cartSections, changeQuantity, changeSection } from './cartSections';

/**
 * The cart of goods to buy again or to return, with what the user enters before it is saved. That stays while the cart
 * is closed, because users add goods in between.
 */
@singleton()
export class ReplenishCartStore {
  /** Each shop has its own cart, and what the user has entered in it. */
  private readonly carts = observable.map<string, readonly CartSection[]>([], { deep: false });
  @observable private hasFailed = false;
  private readonly requests = new LatestRequest();
  private readonly submission = new Submission();

  constructor(
    private readonly api: ReplenishApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  private get shopId(): string {
    return String(this.userStore.user?.invid);
  }

  get sections(): readonly CartSection[] {
    return this.carts.get(this.shopId) ?? [];
  }

  private set sections(sections: readonly CartSection[]) {
    this.carts.set(this.shopId, sections);
  }

  /** Unset until the first load has ended. */
  get state(): 'loaded' | 'failed' | undefined {
    if (this.carts.has(this.shopId)) return 'loaded';
    return this.hasFailed ? 'failed' : undefined;
  }

  /** What the user has entered stays. A failure rejects, and leaves the cart as it was. */
  async load(): Promise<void> {
    const isNewest = this.requests.start();
    const { shopId } = this;
    try {
      const { data } = await this.api.fetchReplenishDetail();
      if (isNewest()) this.show(data?.rows ?? [], shopId);
    } catch (error) {
      if (isNewest()) this.setFailed(true);
      throw error;
    }
  }

  @action private show(rows: readonly ReplenishCartLine[], shopId: string) {
    this.carts.set(shopId, cartSections(rows, this.carts.get(shopId)));
    this.hasFailed = false;
  }

  @action private setFailed(hasFailed: boolean) {
    this.hasFailed = hasFailed;
  }

  @action changeSection(dwId: string, change: Partial<Pick<CartSection, 'isSelected' | 'rem'>>) {
    this.sections = changeSection(this.sections, dwId, change);
  }

  @action selectAll(isSelected: boolean) {
    this.sections = this.sections.map((section) => ({ ...section, isSelected }));
  }

  @action changeQuantity(detailId: string, change: NumberChange) {
    this.sections = changeQuantity(this.sections, detailId, change);
  }

  /** The quantity that the user has entered for a SKU since it was put into the cart. */
  enteredQuantity(matId: string): number | undefined {
    const line = this.sections.flatMap(({ data }) => data).find((one) => one.matId === matId);
    return line && line.orderNum !== line.loadedNum ? line.orderNum : undefined;
  }

  /** Puts these quantities into the cart, in place of the former ones. A SKU without a quantity leaves it. */
  async put(entries: readonly CartEntry[]): Promise<void> {
    const chosen = entries.filter(({ purePreNum }) => purePreNum !== 0);
    if (chosen.length) await this.api.addReplenishList({ jsonParam: chosen });
    if (chosen.length < entries.length) {
      const removed = entries.filter((entry) => !chosen.includes(entry)).map(({ matId }) => matId);
      const { data } = await this.api.fetchReplenishDetail();
      const held = data?.rows?.filter(({ matId }) => removed.includes(matId)) ?? [];
      for (const { detailId } of held) await this.api.deleteReplenishSku({ jsonParam: { detailId } });
    }
    this.forgetEntered(new Set(entries.map(({ matId }) => matId)));
    EventBus.emit(EventTypes.ReplenishCartDidChangedEvent);
  }

  @action private forgetEntered(matIds: ReadonlySet<string>) {
    this.sections = this.sections.map((section) => ({
      ...section,
      data: section.data.map((line) =>
        matIds.has(line.matId) ? { ...line, orderNum: line.loadedNum } : line,
      ),
    }));
  }

  async remove(detailId: string): Promise<void> {
    try {
      await this.api.deleteReplenishSku({ jsonParam: { detailId } });
    } catch (error) {
      // A colleague has changed the cart.
      if (isRefusal(error)) this.load().catch(logFailure('load the cart'));
      throw error;
    }
    EventBus.emit(EventTypes.ReplenishCartDidChangedEvent);
    await this.load();
  }

  /**
   * Makes the orders and the return notices. The cart must be loaded again afterwards. Resolves with false if an earlier
   * attempt has made them, whose response was lost.
   */
  async save(orders: ReplenishOrder[]): Promise<boolean> {
    const marks = orders.flatMap(({ details }) => details.map(({ detailId }) => detailId));
    const answer = await this.submission.send({ jsonParam: orders }, this.api.saveReplenishOrder, { marks });
    for (const { dwId } of orders) this.changeSection(dwId, { rem: '' });
    EventBus.emit(EventTypes.ReplenishCartDidChangedEvent);
    purchaseOrderKind.event.emit();
    return answer !== undefined;
  }
}
