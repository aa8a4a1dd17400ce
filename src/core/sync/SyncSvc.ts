import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { isRefusal } from '@client/base/request/KWError';
import { RepeatedLoad } from '@client/base/request/RepeatedLoad';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Operation } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import type { CodedParam, Id } from '@client/contract/session';
import { shopOps } from '@client/contract/shops';
import { type BatchEntry, userDataOps } from '@client/contract/userData';
import { toError } from '@client/platform/crash-report/toError';
import { BizParamApi } from '@/core/api/BizParamApi';
import { DBSvc } from '@/core/database/DBSvc';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GOODS_TABLES } from '@/core/database/syncTables';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BizRoleParams, systemParamsOnlySuper } from '@/core/params/paramCodes';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { type ConfigMessage, type ReloadKind, readConfigMessages } from './configMessages';

export interface RemoteConfigChange {
  type: ReloadKind | 'all';
  codes?: string[];
}

/** Parameters that decide which styles and prices the server sends to this device. */
const GOODS_PARAMS = ['sales_dresstyle_byshop', 'dres_style_pricemode'];

interface BatchCall {
  request: BatchEntry;
  /** Takes the response, or sends its own request if there is none. */
  load(answer?: unknown): Promise<unknown>;
}

const batchCall = <Params extends object, Answer>(
  { id }: Operation<Params, Answer>,
  params: Params,
  load: (answer?: Answer) => Promise<unknown>,
): BatchCall => ({
  request: { ...params, apiKey: id },
  load: (answer) => load(answer as Answer | undefined),
});

/** Loads what every screen needs, and applies changes to the account set's configuration. */
@singleton()
export class SyncSvc {
  /** Set while accounts, price types and role parameters are being fetched. Never rejects. */
  fetching?: Promise<void>;
  /** The shop whose accounts, price types and role parameters have arrived. */
  private fetchedShop?: { id?: Id };
  /** The shop that the user has last chosen on this device. */
  chosenShopId?: Id;
  private readonly required = new RepeatedLoad(() => this.syncRequiredData(false));
  private readonly batch = new RepeatedLoad(() => this.batchSyncData());
  private isOver = false;

  constructor(
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly bizParamApi: BizParamApi,
    private readonly dbSyncSvc: DBSyncSvc,
    private readonly dbSvc: DBSvc,
  ) {
    const stopListening = onGlobalDataClear(() => {
      stopListening();
      this.isOver = true;
      this.required.stop();
      this.batch.stop();
    });
  }

  /**
   * Runs before the main screens open. `cached` lets a restored session start with the previous responses. In an open
   * session, a failed load is repeated until it succeeds.
   */
  async syncRequiredData(cached = true): Promise<unknown[]> {
    kwlog('syncRequiredData 同步');
    const loads: Promise<unknown>[] = [
      this.userStore.loadBasicParamData(cached),
      this.bizParamsStore.loadSensitiveFieldsParams(cached),
    ];
    if (!cached) {
      loads.push(this.permissionSvc.loadPermissionIds(), this.bizParamsStore.loadSystemParams(false));
    }
    const results = await Promise.all(loads).catch((error) => {
      // A restored session is open already, and later attempts may reach the service.
      if (this.userStore.launchState === AppLaunchState.AppLaunchStateLogIn && !this.isOver) {
        // The synchronisation repeats itself.
        if (!this.required.failure) this.dbSvc.startSync();
        this.required.noteFailure(error);
      }
      throw error;
    });
    this.required.stop();
    this.batchSyncData();
    this.dbSvc.startSync();
    kwlog(`${i18n.t('basicDataLoadedPrefix')}${JSON.stringify(results)}`);
    return results;
  }

  async onRemoteConfigChanged({ type, codes = [] }: RemoteConfigChange): Promise<void> {
    const concerns = (kind: ReloadKind) => type === kind || type === 'all';
    try {
      await Promise.all([
        concerns('permission') && this.permissionSvc.loadPermissionIds(false),
        concerns('sysparam') &&
          (codes.length
            ? this.bizParamsStore.loadSpecialSystemParams(codes)
            : this.bizParamsStore.loadSystemParams(false)),
      ]);
    } catch (error) {
      kwlog(`onRemoteConfigChanged error: ${error}`);
      throw error;
    }
    EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type, codes });
  }

  /** Handles a batch of push messages. */
  async onSysParamsUpdate(messages: readonly ConfigMessage[]): Promise<void> {
    try {
      if (!Array.isArray(messages)) return;
      const { kinds, codes, sensitiveCodes } = readConfigMessages(messages, this.userRoles());
      if (!kinds.size) return;
      const shopId = this.userStore.user?.invid;
      await Promise.all([...kinds].map((kind) => this.reload(kind, sensitiveCodes)));
      // The batch brings the accounts and price types, which are no part of the basic parameters. A user who was moved
      // needs the new shop's accounts, address and payment codes.
      const { invid, invname: name = '' } = this.userStore.user ?? {};
      const isMoved = invid !== shopId;
      if (kinds.has('basedata') || isMoved) this.batchSyncData();
      // Moved by a colleague or on another device, while a bill may be open here.
      if (isMoved && !sameId(invid, this.chosenShopId)) {
        this.chosenShopId = undefined;
        alertHelper.alert(i18n.t('movedToShop', { name }));
      }
      const isReshaped = GOODS_PARAMS.some((code) => codes.includes(code));
      if (isReshaped || isMoved) this.syncGoods(isReshaped);
      if (isMoved && !kinds.has('sysparam')) {
        // A warehouse has other parameters than a shop.
        kinds.add('sysparam');
        await this.reload('sysparam', sensitiveCodes);
      }
      const type = kinds.size === 1 ? [...kinds][0] : 'all';
      EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type, codes });
    } catch (error) {
      kwlog(`onSysParamsUpdate error: ${error}`);
    }
  }

  async refreshRoleParams(codes: readonly string[]): Promise<void> {
    try {
      const { dataList } = await this.bizParamApi.fetchRolesParams({ codes: codes.join(',') });
      for (const { code, val } of withValues(dataList)) this.bizParamsStore.updateRoleParam(code, val);
    } catch (error) {
      kwlog(`refreshRoleParams error: ${error}`);
    }
  }

  /** Refreshes all sensitive fields if `codes` is empty. */
  async refreshSensitiveFields(codes: readonly string[]): Promise<void> {
    try {
      if (!codes.length) {
        await this.bizParamsStore.loadSensitiveFieldsParams(false);
        return;
      }
      const { dataList } = await this.bizParamApi.fetchSensitiveFieldsPatch({ codes: codes.join(',') });
      for (const { code, val } of withValues(dataList)) this.bizParamsStore.updateSensitiveField(code, val);
    } catch (error) {
      kwlog(`refreshSensitiveFields error: ${error}`);
    }
  }

  /**
   * For what depends on the rights and accounts of the user's shop. Undefined if they are there. Otherwise a failed load is
   * repeated at once, and rejects if it fails again.
   */
  awaitShopData(): Promise<void> | undefined {
    return this.isFetchingShop || this.shopDataFailure ? this.completeShopData() : undefined;
  }

  /** False while the data of the user's shop are only fetched again. */
  private get isFetchingShop(): boolean {
    const { fetching, fetchedShop, userStore } = this;
    return Boolean(fetching) && !(fetchedShop && sameId(fetchedShop.id, userStore.user?.invid));
  }

  private get shopDataFailure(): Error | undefined {
    return this.required.failure ?? (this.userStore.hasAccounts ? undefined : this.batch.failure);
  }

  private async completeShopData(): Promise<void> {
    await this.fetching;
    if (this.required.failure) await this.syncRequiredData(false);
    else if (this.shopDataFailure) this.batchSyncData();
    await this.fetching;
    if (this.shopDataFailure) throw this.shopDataFailure;
  }

  /** Fetches in one request what the screens need soon. A failure is repeated until it succeeds. */
  batchSyncData(): Promise<void> {
    const fetching = this.fetchBatch().finally(() => {
      if (this.fetching === fetching) this.fetching = undefined;
    });
    this.fetching = fetching;
    return fetching;
  }

  private async fetchBatch(): Promise<void> {
    const entries = this.batchEntries();
    const shopId = this.userStore.user?.invid;
    try {
      const { data } = await this.bizParamApi.batchRequestApi(
        'group-params-apis',
        entries.map(({ request }) => request),
      );
      kwlog(`batchSyncData data=${JSON.stringify(data?.rows)}`);
      // The user has been moved to another shop, whose data is being fetched.
      if (!sameId(shopId, this.userStore.user?.invid)) return;
      await Promise.all(
        entries.map(({ request, load }, index) =>
          load(data?.rows[index]?.data).catch((error) => {
            kwlog(`${request.apiKey} error: ${error}`);
            if (!isRefusal(error)) throw error;
          }),
        ),
      );
      this.fetchedShop = { id: shopId };
      this.batch.stop();
    } catch (error) {
      kwlog(`batchSyncData error: ${error instanceof Error ? error.message : error}`);
      if (!this.isOver) this.batch.noteFailure(toError(error));
    }
  }

  delay(ms = 1000): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, ms));
  }

  private batchEntries(): BatchCall[] {
    const { userStore, bizParamsStore } = this;
    const invid = String(userStore.user?.invid ?? '');
    return [
      batchCall(userDataOps.priceTypes, { curpageno: 1, pagesize: 999 }, (answer) =>
        userStore.loadPriceTypeItems(answer),
      ),
      batchCall(userDataOps.accounts, { invid }, (answer) => userStore.loadAccounts(answer)),
      batchCall(paramOps.role, { codes: BizRoleParams.join(',') }, (answer) =>
        bizParamsStore.loadRolesParams(answer),
      ),
      batchCall(userDataOps.selfViews, { jsonparam: { menuCode: 'altimo_goods_prop' } }, (answer) =>
        userStore.getSelfView(answer?.listSelfView),
      ),
      batchCall(shopOps.load, { pk: invid, doc_sign: 1 }, (answer) => userStore.loadUserShopMessage(answer)),
      batchCall(paramOps.system, { codes: systemParamsOnlySuper.join(',') }, (answer) =>
        bizParamsStore.loadSystemParamsOnlySuper(answer),
      ),
    ];
  }

  private userRoles(): string[] {
    const { roleIds, roleid } = this.userStore.user ?? {};
    return String([roleIds, roleid].find(isIdSet) ?? '')
      .split(',')
      .map((role) => role.trim())
      .filter(Boolean);
  }

  private reload(kind: ReloadKind, sensitiveCodes: readonly string[]): Promise<unknown> {
    switch (kind) {
      case 'sysparam':
        return Promise.all([
          this.bizParamsStore.loadSystemParams(false),
          this.bizParamsStore.loadSystemParamsOnlySuper(),
        ]);
      case 'permission':
        return this.permissionSvc.loadPermissionIds(false);
      case 'basedata':
        return Promise.all([this.userStore.loadBasicParamData(false), this.userStore.loadCustomerProps()]);
      case 'roleparam':
        return this.bizParamsStore.loadRolesParams();
      case 'sensitive':
        return this.refreshSensitiveFields(sensitiveCodes);
    }
  }

  private syncGoods(clear: boolean): void {
    this.dbSyncSvc
      .syncDataWithTypes(GOODS_TABLES, clear)
      .catch((error: Error) => kwlog(`syncDresStyleTables error: ${error.message}`));
  }
}

const withValues = (entries: readonly CodedParam[] = []) =>
  entries.flatMap(({ code, val }) => (code && val !== undefined ? [{ code, val }] : []));
