/*
 * Loads one system parameter with its possible values, and saves a new value for it.
 * `loadDefaultValue` has to come first, since the other methods work on the code it stores. A
 * caller then asks `loadQuestion` if a warning is due and calls `changeParamValue`. After a save
 * the local state, the shared BizParamsStore and an event carry the new value to the rest of the
 * client.
 */
import { injectable } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import {
  acceptsValue,
  type OfferedParamCode,
  offeredParams,
  type ParamRule,
  unsetValueOf,
} from '@client/contract/offeredParams';
import type { ParamDetail, ParamOption } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { PositionApi } from '@/core/api/PositionApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ParamEditType } from '@/core/params/ParamSettingStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { announceGoodsChange } from '@/pages/goods-flow/form/announceGoodsChange';
import { editTypeOf, valueNamesOf } from './paramTree';

export interface ParamValue extends ParamOption {
  checked: boolean;
}

const { t } = i18n;

/** The server may prefix a value's name with a part that ends in a comma. */
const withoutPrefix = (name: string) => name.slice(name.indexOf(',') + 1);

/**
 * Returns the text to show, or undefined if the value is acceptable. Choices are not checked here,
 * because the list already limits what can be picked.
 */
function refusalOf(rule: ParamRule, value: string): string | undefined {
  if (rule.kind === 'choice' || acceptsValue(rule, value)) return undefined;
  return rule.kind === 'number'
    ? t('_settings.wholeNumber', { min: rule.min, max: rule.max })
    : t('_settings.shortText', { max: rule.max });
}

/** Reads, offers and saves one system parameter. */
@injectable()
export class ParamValueStore {
  /** Set by `loadDefaultValue`. */
  code!: OfferedParamCode;
  /**
   * Only a new array is noticed, so updates replace the list and do not edit its entries.
   */
  @observable.ref paramsValues: ParamValue[] = [];
  /** The current record of a parameter with a typed value. */
  @observable.ref paramItem?: ParamDetail;
  /**
   * The raw text of the field. It is trimmed for comparing and saving, but not while the user
   * types.
   */
  @observable typedText = '';

  constructor(
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly settingApi: PositionApi,
    private readonly saleApi: SaleFlowApi,
  ) {
    makeObservable(this);
  }

  get editType(): ParamEditType {
    return editTypeOf(this.code);
  }

  get hasChanges(): boolean {
    // Typing " 12 " over a saved "12" is no change. For a parameter chosen from a list both sides
    // are empty, so the answer is false.
    return this.typedText.trim() !== (this.paramItem?.sid ?? '');
  }

  @action setTypedText(text: string): void {
    this.typedText = text;
  }

  async loadDefaultValue(code: OfferedParamCode): Promise<void> {
    this.code = code;
    const current = await this.settingApi.fecthCurrentValue({ code });
    // Needs the id from the first answer, so the two requests cannot run side by side.
    const { dataList = [] } = await this.settingApi.fecthParamValueList({ id: current.id });
    // A missing or empty value becomes the default for an unset parameter. The number 0 becomes
    // '0', which is not an empty string and is therefore kept.
    const value = String(current.sid ?? '') || unsetValueOf(code);
    // One value can name several options: '1,3' ticks both '1' and '3'.
    const chosen = value.split(',');
    // Only values that this client implements are offered.
    const supportValueNames = valueNamesOf(code);
    // Ids become strings so that they match the parts of the split value. If the parameter has no
    // table of names, every value from the server is offered.
    const values = dataList
      .map(({ sid, name }) => ({ sid: String(sid), name }))
      .filter(({ sid }) => !supportValueNames || sid in supportValueNames);
    // One action, so that observers do not see the new text beside the old list.
    runInAction(() => {
      if (this.editType === ParamEditType.ParamEditTypeInput) {
        // Holds the default where the server had no value, so an untouched field does not count as
        // changed.
        this.paramItem = { ...current, sid: value };
        this.typedText = value;
      }
      this.paramsValues = values.map(({ sid, name }) => ({
        sid,
        name: supportValueNames?.[sid] ?? withoutPrefix(name),
        checked: chosen.includes(sid),
      }));
    });
  }

  /** What to ask before the value is saved, if anything. */
  async loadQuestion(sid: string): Promise<string | undefined> {
    // Only this parameter, and only a value other than '1', can lead to a question. In all other
    // cases no request is made.
    const hidesOwedGoods = this.code === 'sales_deliver_separate_mode' && sid !== '1';
    if (!hidesOwedGoods || !this.bizParamsStore.getUseSaleSeparate()) return undefined;
    // Only the total is used, so a page with a single row is enough. A remaining number of 3 gives
    // the question with 3 in it, and 0 gives none.
    const { data } = await this.saleApi.fetchSaleDeliverSumByGroup({ pageNo: 1, pageSize: 1 });
    const num = numberOf(data?.sum?.restNum);
    return num > 0 ? t('_settings.hidesOwedGoods', { num }) : undefined;
  }

  /** Saves the value and announces it to the whole client. */
  async changeParamValue({ sid }: Pick<ParamOption, 'sid'>): Promise<void> {
    // Taken before the request, so the save, the shared store and the event all use the same code
    // even if another parameter is loaded meanwhile.
    const { code } = this;
    // Both checks come before the request, so a refused value changes nothing on the server or
    // here.
    if (!this.permissionSvc.hasPermission(permissionMap.settings.systemParams.id))
      throw new Error(t('hasNoPermission'));
    const refusal = refusalOf(offeredParams[code], sid);
    if (refusal) throw new Error(refusal);

    await this.settingApi.saveParamValue({ code, val: sid });
    runInAction(() => {
      // Makes the saved text the new basis for `hasChanges`. Parameters chosen from a list have no
      // record to update.
      if (this.paramItem) this.paramItem = { ...this.paramItem, sid };
      this.paramsValues = this.paramsValues.map((value) => ({ ...value, checked: value.sid === sid }));
      // Updated before the event is sent, so that listeners reading the shared store find the new
      // value.
      this.bizParamsStore.syncSystemParamMap(code, { name: code, val: sid });
    });
    DeviceEventEmitter.emit(EventTypes.SYS_PARAMS_CHANGED, { code, data: sid });
  }

  async reComputedGoodsPrice(): Promise<void> {
    await this.settingApi.computeGoodsPrice();
    // Reached only if the computation succeeded, since a rejection leaves the method before this.
    await announceGoodsChange();
  }
}
