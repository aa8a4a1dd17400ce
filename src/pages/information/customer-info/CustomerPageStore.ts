/*
 * Holds the state behind a customer page and loads it. loadCustomer fetches the record and, once
 * it is accepted, starts loading the child units it lists, while the score and the field view load
 * alongside. The record, score and child units each have their own LatestRequest, so a newer load
 * of one does not cancel another. The figures live in a CustomerSituation, which reads the id and
 * the stores back from this object. The id has to be set before anything is loaded.
 */
import { toast } from '@client/base/dialogs/toast';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { CustomerRecord } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { showLatest } from '@/components/shop-period/showLatest';
import type { CustomerApi } from '@/core/api/CustomerApi';
import type { UserApi } from '@/core/api/UserApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import { loadFieldView } from '@/core/session/loadFieldView';
import type { UserStore } from '@/core/session/UserStore';
import { CustomerSituation, type SituationOptions } from './CustomerSituation';
import { type InfoRow, infoRowsOf } from './customerInfoRows';

export interface ChildUnit {
  id: string;
  title: string;
  /** The balance. */
  value: string;
}

/**
 * The number of child units requested at once. A longer list is fetched in rounds of this size.
 */
const CHUNK_SIZE = 15;

/** What both layouts of the customer page show: the record, points, child units and figures. */
export abstract class CustomerPageStore {
  /**
   * Read when a request is built, so changing it does not reload anything by itself.
   */
  id = '';
  readonly situation: CustomerSituation;
  @observable.ref customerItem?: CustomerRecord;
  @observable score?: string;
  @observable.ref childDwxx: readonly ChildUnit[] = [];
  private readonly requests = {
    record: new LatestRequest(),
    score: new LatestRequest(),
    children: new LatestRequest(),
  };

  constructor(
    readonly api: CustomerApi,
    readonly userStore: UserStore,
    private readonly userApi: UserApi,
    readonly bizParamsStore: BizParamsStore,
    readonly permissionSvc: PermissionSvc,
    options: SituationOptions,
  ) {
    // The situation keeps this object as its host and uses userStore and bizParamsStore at once.
    // Parameter properties are already assigned here, so both are available.
    this.situation = new CustomerSituation(this, options);
    makeObservable(this);
  }

  may({ id }: { id: string }): boolean {
    return this.permissionSvc.hasPermission(id);
  }

  get showScore(): boolean {
    return this.bizParamsStore.isOn('usescore');
  }

  hasBlancePermission(): boolean {
    return this.bizParamsStore.hasCustomerBalance();
  }

  /**
   * Uses || rather than ??, so an empty balance also shows as '0', as does a record that has not
   * loaded.
   */
  getLastBalance(): string {
    return this.customerItem?.lastbalance || '0';
  }

  @computed get customerInfoRows(): InfoRow[] {
    const seesPhone = this.bizParamsStore.seesCustomerPhones();
    return this.customerItem ? infoRowsOf(this.customerItem, this.userStore, seesPhone) : [];
  }

  /** Rejects only if the record has never loaded. A failed reload is reported, and the old record stays. */
  async loadCustomer(): Promise<void> {
    // Not awaited: a failure here is logged and neither delays nor fails the record.
    loadFieldView(this.userStore, this.userApi, 'altimo_customer_prop').catch((error) =>
      kwlog(`field view: ${error}`),
    );
    if (this.showScore) this.loadScore().catch((error) => kwlog(`loadScore: ${error}`));
    await showLatest(
      this.requests.record,
      this.api.getCustomerMessage({ pk: this.id, action: 'edit' }),
      (customer) => {
        this.customerItem = customer;
        this.loadChildDwxxByChunk(customer.childDwxx).catch((error) => kwlog(`child units: ${error}`));
      },
    ).catch((error: Error) => {
      if (!this.customerItem) throw error;
      toast.show(error.message);
    });
  }

  /** Alerts its own failures. */
  async loadSituation(): Promise<void> {
    if (this.may(permissionMap.basicMessage.customer.consumption))
      await this.situation.customSituationRefresh();
  }

  loadScore(): Promise<void> {
    const request = this.api.fetchCustomerBalanceAndScore({
      dwid: this.id,
      shopid: this.userStore.user?.invid,
    });
    // A missing score becomes '0', while an undefined field means that no score has arrived yet.
    return showLatest(this.requests.score, request, ({ score }) => {
      this.score = score ?? '0';
    });
  }

  /** `ids` is a text such as "[12,13]". After a failure the chunks that have arrived stay. */
  async loadChildDwxxByChunk(ids = ''): Promise<void> {
    // Starting a new request makes the check of an earlier call false, so two overlapping loads
    // cannot mix their units.
    const isNewest = this.requests.children.start();
    // Cuts off the brackets: "[12,13]" gives ['12', '13']. "[]" has length 2 and gives an empty
    // list, as does an empty text.
    const waiting = ids.length > 2 ? ids.slice(1, -1).split(',') : [];
    let units: ChildUnit[] = [];
    // The body runs once even without ids, which clears the units of the previous record. splice
    // shortens the list, so 32 ids go out as 15, 15 and 2.
    do {
      const chunk = await Promise.all(
        waiting.splice(0, CHUNK_SIZE).map((pk) => this.loadChildDwxxData(pk.trim())),
      );
      // Must come after the await and before the assignment, since a newer load may have started
      // meanwhile.
      if (!isNewest()) return;
      units = [...units, ...chunk];
      runInAction(() => {
        this.childDwxx = units;
      });
    } while (waiting.length);
  }

  private async loadChildDwxxData(pk: string): Promise<ChildUnit> {
    const { nameshort = '', lastbalance = '' } = await this.api.getCustomerMessage({ pk, action: 'edit' });
    return { id: pk, title: nameshort, value: lastbalance };
  }
}
