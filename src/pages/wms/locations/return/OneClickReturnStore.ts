/*
 * Loads the stock of one location, splits it into a group for each provider and saves a purchase
 * return for every group that isn't done. loadAllGoods must run first: it fills the raw lines, the
 * shop and, through buildGroups, the price maps that the later bills are built from. Groups are
 * immutable values, and status, bill id and hash key are written back through change. The phase
 * tells the view what is running and keeps generateAll and printAll from running twice at once.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isStoredAlready } from '@client/base/request/Submission';
import { PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { purchaseKind } from '@/billing/kinds/purchase';
import { newHashKey } from '@/billing/save/BillSaver';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsSkuPriceDao } from '@/core/database/dao/GoodsSkuPriceDao';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { PrintNavigation } from '@/core/print/printRequest';
import { UserStore } from '@/core/session/UserStore';
import {
  buildPurchaseReturnJsonparam,
  filterPositiveStock,
  type GoodsLine,
  groupGoodsByProvider,
  hasPendingProvider,
  type ReturnGroup,
  selectGroupsToGenerate,
} from './returnGroups';

/**
 * Serves as the page size of the one query and as the threshold for the overflow flag, so both
 * must stay the same value.
 */
const MOST_LINES = 9999;

/**
 * Joins ids to a map key, such as '5_2_9'. Numbers and strings give the same key, and a missing id
 * leaves an empty part, as in '5__9'.
 */
const skuKey = (...ids: (Id | undefined)[]) => ids.join('_');

/** Sends the goods that customers have returned back to their providers, with one purchase return for each. */
@injectable()
export class OneClickReturnStore {
  /**
   * Tracked by reference only, so a change must assign a new array. Mutating a group in place
   * would not update the view.
   */
  @observable.ref groups: readonly ReturnGroup[] = [];
  @observable phase: 'idle' | 'loading' | 'confirming' | 'generating' | 'printing' | 'done' = 'idle';
  @observable.ref progress = { cur: 0, total: 0 };
  /** The location holds more goods than were loaded. */
  @observable overflow = false;
  rawGoods: readonly GoodsLine[] = [];
  private shopid: Id = '';
  /**
   * Both price maps are refilled by buildGroups and read by purPriceOf. Their keys are strings,
   * because ids can come as numbers or strings.
   */
  private stylePrices = new Map<string, { purprice?: Id; usesSkuPrices: boolean }>();
  private skuPrices = new Map<string, Id | undefined>();

  constructor(
    private readonly purchaseApi: PurchaseFlowApi,
    private readonly invLocatApi: InvLocatApi,
    private readonly printSvc: PrintSvc,
    private readonly bizParams: BizParamsStore,
    private readonly userStore: UserStore,
    private readonly goodsDao: GoodsDao,
    private readonly skuPriceDao: GoodsSkuPriceDao,
    private readonly sensitiveStore: SensitiveStore,
    private readonly customerDao: CustomerDao,
  ) {
    // Activates the observable and action decorators; without this call MobX 6 doesn't track the
    // fields.
    makeObservable(this);
  }

  get isBusy(): boolean {
    return this.phase === 'generating' || this.phase === 'printing';
  }

  @action private enter(phase: OneClickReturnStore['phase']) {
    this.phase = phase;
  }

  /** Loads the goods of a location and groups them. Rejects if the query fails. */
  async loadAllGoods(locatId: Id, invId: Id): Promise<readonly GoodsLine[]> {
    // Old groups are dropped before the request, so goods of the previous location can't be shown
    // or returned while the new ones load.
    runInAction(() => {
      this.phase = 'loading';
      this.overflow = false;
      this.groups = [];
    });
    this.rawGoods = [];
    // The same id selects the stock in the query and becomes the shop of the bills.
    this.shopid = invId;
    try {
      const { data } = await this.invLocatApi.getJobGoodsByLoc(
        { pageNo: 1, pageSize: MOST_LINES, jsonParam: { locatId, invId, hasInvStock: 1 } },
        'SALE_BACK_RETURN',
      );
      const rows = data?.rows ?? [];
      runInAction(() => {
        // Counted before the filter, which could push the number below the limit and hide that the
        // page was full. Exactly 9999 rows also count as overflow, since a full page can't tell
        // whether more follow.
        this.overflow = rows.length >= MOST_LINES;
      });
      this.rawGoods = filterPositiveStock(rows);
      await this.buildGroups();
      return this.rawGoods;
    } catch (error) {
      this.enter('idle');
      throw error;
    }
  }

  /**
   * Styles without a known provider end up in the pending group. The price maps are filled before
   * the groups are published, so bills can be built as soon as the phase is "confirming".
   */
  async buildGroups(): Promise<void> {
    const styleIds = [...new Set(this.rawGoods.map(({ styleid }) => String(styleid)))];
    const [styles, prices] = await Promise.all([
      this.goodsDao.getGoodsWithIDs(styleIds),
      this.skuPriceDao.getSkusPriceWithIDs(styleIds),
    ]);
    const providers = new Map(styles.map(({ id, dwid }) => [String(id), dwid]));
    this.stylePrices = new Map(
      styles.map(({ id, purprice, skuPriceFlag }) => [
        String(id),
        { purprice, usesSkuPrices: String(skuPriceFlag) === '1' },
      ]),
    );
    this.skuPrices = new Map(
      prices.map(({ styleId, colorid, sizeid, purPrice }) => [skuKey(styleId, colorid, sizeid), purPrice]),
    );
    const groups = groupGoodsByProvider(this.rawGoods, (id) => providers.get(String(id)));
    const named = await Promise.all(
      groups.map(async (group) => {
        // The name is just for display, so a failed lookup is swallowed and leaves the group with
        // its id. Goods without a provider skip the lookup.
        const provider =
          group.dwid && (await this.customerDao.getCustomerWithID(group.dwid).catch(() => undefined));
        return provider ? { ...group, dwname: provider.name } : group;
      }),
    );
    runInAction(() => {
      this.groups = named;
      this.phase = 'confirming';
    });
  }

  /**
   * Finds the group by its skus array, the one part that survives every change; the group object
   * itself is replaced each time, so comparing objects would miss a group captured earlier. After
   * a reload the arrays are new, and a late change to an old group alters nothing. Callers must go
   * on with the returned group.
   */
  @action private change(group: ReturnGroup, changes: Partial<ReturnGroup>): ReturnGroup {
    const changed = { ...group, ...changes };
    this.groups = this.groups.map((one) => (one.skus === group.skus ? changed : one));
    return changed;
  }

  /** Lets the user choose the provider of a group, which stays a group of its own. */
  assignProvider(group: ReturnGroup, navigate: OpenRoute): void {
    if (!this.sensitiveStore.is_styleproviderid) {
      toast.show(i18n.t('noPermissionToChoose'));
      return;
    }
    navigate('ProviderSelect', {
      completeHanlder: ([provider]) => {
        // The picker also offers a row without a provider.
        if (provider?.id)
          this.change(group, { dwid: String(provider.id), dwname: provider.title, status: 'idle' });
      },
    });
  }

  /**
   * An arrow property, because it is handed to the bill builder as a bare function and still needs
   * "this". The price of the sku wins if both the parameter and the style allow it. A missing or
   * zero sku price falls back to the style: 0 with a style price of 12.5 gives 12.5.
   */
  private readonly purPriceOf = ({ styleid, colorid, sizeid }: GoodsLine) => {
    const style = this.stylePrices.get(String(styleid));
    const ofSku =
      this.bizParams.isOn('sc_enableSkuPrice') && style?.usesSkuPrices
        ? this.skuPrices.get(skuKey(styleid, colorid, sizeid))
        : undefined;
    return Number(ofSku) ? ofSku : style?.purprice;
  };

  /** Saves the bill of one group. Rejects if that fails. */
  async generateOne(unsaved: ReturnGroup): Promise<void> {
    // The key is stored in the group before the request leaves. If the save fails, the next
    // attempt finds it there and sends the same key again, which lets the service recognise a bill
    // it has already stored.
    const hashkey = unsaved.hashkey ?? newHashKey(this.userStore.getUserIdentifier());
    const group = this.change(unsaved, { hashkey });
    const jsonparam = buildPurchaseReturnJsonparam(group, {
      shopid: this.shopid,
      hasPriceRight: this.bizParams.isSensitivePurprice(),
      round: this.bizParams.getPriceRound(),
      purPriceOf: this.purPriceOf,
    });
    try {
      const { pk } = await this.purchaseApi.savePurchaseBillForm({ jsonparam });
      this.change(group, { status: 'done', pk: pk ? String(pk) : undefined, errMsg: undefined });
    } catch (error) {
      // An earlier attempt got through although its response was lost. That counts as success, and
      // the bill's id is taken from the error, or left undefined if it isn't there.
      if (isStoredAlready(error)) {
        const pk = String(error.extErrorInfo?.['pk'] ?? '') || undefined;
        this.change(group, { status: 'done', pk, errMsg: undefined });
        return;
      }
      const { message } = error as Error;
      this.change(group, { status: 'fail', errMsg: message || i18n.t('serverBusy') });
      throw error;
    }
  }

  /** Saves the bills that are not saved yet, one after another. A failed one does not stop the others. */
  async generateAll(): Promise<void> {
    if (this.phase === 'generating') return;
    if (hasPendingProvider(this.groups)) {
      toast.show(i18n.t('pleaseFillProviderFirst'));
      return;
    }
    // The selection is taken once, before the loop. Its objects grow stale as groups change, which
    // does no harm because change matches them by their skus.
    const groups = selectGroupsToGenerate(this.groups);
    if (!groups.length) {
      this.enter('done');
      return;
    }
    this.enter('generating');
    for (const [cur, group] of groups.entries()) {
      // Counts finished groups, so three groups show 0, 1 and 2 of 3 while saving, and 3 of 3 at
      // the end.
      this.showProgress(cur, groups.length);
      // The group shows its failure.
      await this.generateOne(group).catch(() => {});
    }
    this.showProgress(groups.length, groups.length);
    this.enter('confirming');
    // One event after the whole run instead of one for each bill. Groups that were done in an
    // earlier run count as well.
    if (this.groups.some(({ status }) => status === 'done')) purchaseKind.event.emit();
  }

  @action private showProgress(cur: number, total: number) {
    this.progress = { cur, total };
  }

  /** Prints the saved bills together. */
  async printAll(navigation: PrintNavigation): Promise<void> {
    if (this.phase === 'printing') return;
    this.enter('printing');
    // Gives a comma-separated list such as '11,12'. Done groups without a known bill id are left
    // out, and an empty list skips the print call.
    const pk = this.groups.flatMap((group) => (group.status === 'done' && group.pk ? group.pk : [])).join();
    try {
      if (pk) await this.printSvc.printBillReal({ printType: PrintType.Purchase, param: { pk } }, navigation);
    } catch (error) {
      kwlog(`printing purchase returns failed: ${error}`);
    } finally {
      this.enter('done');
    }
  }
}
