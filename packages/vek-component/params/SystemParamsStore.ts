/*
 * Keeps the account's parameters in an observable map and offers them as typed getters.
 * Constructing the store starts a load, and a remote configuration event starts another; a failed
 * load is repeated with growing pauses until one succeeds or the global data is cleared. The
 * getters read the map on each access, so MobX observers follow a reload.
 */
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { send } from '@client/base/request/send';
import { paramOps } from '@client/contract/params';
import type { SystemParam } from '@client/contract/session';
import { observable, runInAction } from 'mobx';
import { GlobalData } from '../provider/GlobalData';

/**
 * All codes go out in one request, joined by commas. `Code` derives from this list, so a getter
 * can't ask for a code that isn't requested.
 */
const CODES = [
  'sales_secondsale_check',
  'sales_showOriginPrice',
  'wms_deliver_verify_step',
  'sales_deliver_separate_mode',
  'wms_mode',
  'wms_picking_smart_mode',
  'delver_mode7_allow_over_deliver',
  'dres_location_mode',
  'sc_one2MoreDispatch',
  'sc_print_config_unlimited',
  'wms_has_send_scan_verify',
  'wms_picking_print_package',
] as const;

type Code = (typeof CODES)[number];

const FIRST_RETRY_MS = 5_000;
const LAST_RETRY_MS = 60_000;

export const fetchSystemParams = (params: { codes: string }) => send(paramOps.system, params);

/** Whether the kit runs in the standalone warehouse app. */
export const isZandroStandaloneApp = (): boolean => GlobalData.provider?.appName === 'zandro';

/** The account's switches that the kit's pages use. All are off until they have loaded. */
@singleton()
export class SystemParamsStore {
  /**
   * With `deep: false` the records themselves aren't observable: observers notice a record being
   * replaced through `set`, not a change to one of its fields.
   */
  readonly systemParamMap = observable.map<string, SystemParam>({}, { deep: false });

  /**
   * Ends the retries. The timer's handle isn't kept, so a pending one still fires and has to find
   * this flag set.
   */
  private isOver = false;

  constructor() {
    const reload = () => void this.loadUntilThere(FIRST_RETRY_MS);
    EventBus.on(EventTypes.REMOTE_CONFIG_CHANGED, reload);
    const forget = onGlobalDataClear(() => {
      this.isOver = true;
      EventBus.off(EventTypes.REMOTE_CONFIG_CHANGED, reload);
      forget();
    });
    this.loadUntilThere(FIRST_RETRY_MS);
  }

  /**
   * The pause doubles up to the limit: 5, 10, 20, 40, then 60 seconds for every further attempt.
   * It never rejects for a failed load, which is why callers may ignore the promise.
   */
  private async loadUntilThere(pause: number): Promise<void> {
    if (this.isOver) return;
    try {
      await this.loadSpecialSystemParams();
    } catch (error) {
      GlobalData.provider?.kwlog?.(`SystemParamsStore: ${(error as Error).message}`);
      setTimeout(() => this.loadUntilThere(Math.min(2 * pause, LAST_RETRY_MS)), pause);
    }
  }

  /**
   * Makes one attempt and rejects on failure, leaving retries to `loadUntilThere`. Parameters that
   * the reply leaves out keep their earlier values.
   */
  async loadSpecialSystemParams() {
    const reply = await fetchSystemParams({ codes: CODES.join(',') });
    // Code after an `await` runs outside any action, so the writes need their own; it also makes
    // observers react once to the whole batch.
    runInAction(() => {
      for (const param of reply.dataList ?? []) if (param.name) this.systemParamMap.set(param.name, param);
    });
    return reply;
  }

  /** The parameter's record, or an empty object for an unknown code. */
  hasSystemParamPermission(code: string): Partial<SystemParam> {
    return this.systemParamMap.get(code) ?? {};
  }

  private valueOf(code: Code) {
    return this.hasSystemParamPermission(code).val;
  }

  /**
   * Compares with the exact string `1`, so a missing parameter, `0` and `true` are all off.
   */
  private isOn(code: Code): boolean {
    return this.valueOf(code) === '1';
  }

  /**
   * Money is shown unless the user's record explicitly says `false`, so also when there is no
   * user.
   */
  get isShowMoney(): boolean {
    return GlobalData.provider?.userInfo?.isShowMoney !== false;
  }

  get checkSecondFlag() {
    return this.isOn('sales_secondsale_check');
  }

  get showOriginPrice() {
    return this.isOn('sales_showOriginPrice') && this.isShowMoney;
  }

  get wmsDeliverVerifyStep() {
    return this.isOn('wms_deliver_verify_step') ? 'verifyAfterStock' : 'verifyBeforeStock';
  }

  get useSaleSeparate() {
    return this.isOn('sales_deliver_separate_mode');
  }

  get isWmsMode() {
    return this.isOn('wms_mode');
  }

  get isWmsPickingSmartMode() {
    return this.isOn('wms_picking_smart_mode');
  }

  get canSuperDeliver() {
    return this.isOn('delver_mode7_allow_over_deliver');
  }

  /** NaN while the parameter is missing. */
  get locationMode() {
    return Number(this.valueOf('dres_location_mode'));
  }

  get isScOne2MoreDispatch() {
    return this.isOn('sc_one2MoreDispatch');
  }

  /**
   * Unlike the switches, this hands out the raw value, undefined while the parameter is missing.
   */
  get printConfigUnlimited() {
    return this.valueOf('sc_print_config_unlimited');
  }

  get hasSendScanVerifyEnabled() {
    return this.isOn('wms_has_send_scan_verify');
  }

  get isSupportPrintPickPackage() {
    return this.isOn('wms_picking_print_package');
  }
}
