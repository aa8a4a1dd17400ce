import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { formatPhone } from '@client/base/util/appUtils';
import { sameId } from '@client/base/util/sameId';
import { unsetValueOf } from '@client/contract/offeredParams';
import { permissionMap } from '@client/contract/permissions';
import type { CodedParam, Id, PriceType, SystemParam } from '@client/contract/session';
import { AuthType } from '@client/contract/values';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BizParamApi } from '@/core/api/BizParamApi';
import { AppStore } from '@/core/app/AppStore';
import { CacheSvc } from '@/core/session/CacheSvc';
import { UserStore } from '@/core/session/UserStore';
import { catalogues, type HomeFunction, type OfferedParam } from './catalogues';
import { PermissionSvc } from './PermissionSvc';
import {
  BizRoleParams,
  BizSensitiveFields,
  BizSystemParams,
  BizVavuzoParams,
  type RoleParamCode,
  type SystemParamCode,
  showColorSizeParams,
  systemParamsOnlySuper,
} from './paramCodes';
import { getTermByIndustry } from './term';

interface ParamList {
  dataList?: SystemParam[];
}

interface CodedList {
  dataList?: CodedParam[];
}

export const HIDDEN_MONEY = '***';
const MAX_PRICE_DIGITS = 4;

/** New on-shelf bills wait for their audit. */
export const isLocatOnNeedConfirm = (entry?: SystemParam) => entry?.val === '1';

/** The shop may use only some of the shelving methods. */
export const isLocatOnModeLimited = (entry?: SystemParam) => entry?.val === '1';

/** The account set's parameters, the role's parameters and rights, and the rules that follow from them. */
@singleton()
export class BizParamsStore {
  readonly systemParamMap = observable.map<string, SystemParam>(undefined, { deep: false });
  readonly systemParamOnlySuperMap = observable.map<string, SystemParam>(undefined, { deep: false });
  readonly roleParamMap = observable.map<string, CodedParam>(undefined, { deep: false });
  readonly sensitiveFieldsMap = observable.map<string, CodedParam>(undefined, { deep: false });
  /** False once a load of the system parameters has failed. */
  @observable loadSystemSuccess = true;
  @observable.ref printerNumLimitParams?: SystemParam;

  constructor(
    readonly api: BizParamApi,
    readonly userStore: UserStore,
    readonly appStore: AppStore,
    private readonly cacheSvc: CacheSvc,
    readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  // Loading and changing

  async loadSystemParams(cached = false): Promise<ParamList> {
    const codes = this.appStore.isVavUzo ? [...BizSystemParams, ...BizVavuzoParams] : BizSystemParams;
    try {
      const result = await this.cacheSvc.fetchSystemParams(
        { codes: codes.join(',') },
        this.onGetSystemParams,
        !cached,
      );
      this.onGetSystemParams(result);
      return result;
    } catch (error) {
      runInAction(() => {
        this.loadSystemSuccess = false;
      });
      kwlog(`error--loadSystemSuccess-----${error}`);
      throw error;
    }
  }

  @action.bound onGetSystemParams({ dataList = [] }: ParamList) {
    for (const entry of dataList) if (entry.name) this.systemParamMap.set(entry.name, entry);
    getTermByIndustry(this.value('sc_industry'));
  }

  async loadSpecialSystemParams(codes: readonly string[]): Promise<ParamList> {
    const result = await this.api.fetchSystemParams({ codes: codes.join(',') });
    this.onGetSystemParams(result);
    return result;
  }

  loadShowColorSizeParams(): Promise<ParamList> {
    return this.loadSpecialSystemParams(showColorSizeParams);
  }

  /** Replaces the role's previous parameters entirely with the response. */
  async loadRolesParams(given?: CodedList): Promise<CodedList> {
    const result = given ?? (await this.api.fetchRolesParams({ codes: BizRoleParams.join(',') }));
    kwlog(`loadRolesParams: ${JSON.stringify(result)}`);
    const { dataList = [] } = result;
    runInAction(() => {
      this.roleParamMap.replace(
        dataList.flatMap((entry) => (entry.code ? [[entry.code, withTextValue(entry)]] : [])),
      );
    });
    return result;
  }

  async loadSensitiveFieldsParams(cached = false): Promise<CodedList> {
    const result = await this.cacheSvc.fetchSensitiveFieldsPatch(
      { codes: BizSensitiveFields.join(',') },
      this.onGetSensitiveFieldsParams,
      !cached,
    );
    this.onGetSensitiveFieldsParams(result);
    return result;
  }

  @action.bound onGetSensitiveFieldsParams({ dataList = [] }: CodedList) {
    for (const entry of dataList) if (entry.code) this.sensitiveFieldsMap.set(entry.code, entry);
  }

  async loadSystemParamsOnlySuper(given?: ParamList): Promise<void> {
    const { dataList = [] } =
      given ?? (await this.api.fetchSystemParams({ codes: systemParamsOnlySuper.join(',') }));
    runInAction(() => {
      for (const entry of dataList) if (entry.name) this.systemParamOnlySuperMap.set(entry.name, entry);
    });
  }

  async updateSystemParams(list: { code: string; val: string }[]): Promise<void> {
    if (!list.length) return;
    await this.api.fetchSaveParamEditBatch({ jsonparam: { paramSettingList: list } });
    runInAction(() => {
      for (const { code, val } of list) this.setValue(code, val);
    });
  }

  loadUseLastSalePrice() {
    this.refresh('sales_use_lastsaleprice');
  }

  loadPuredSmartReplenishDefaultNum() {
    this.refresh('pured_smart_replenish_default_num');
  }

  async editPuredSmartReplenishDefaultNum(val: string): Promise<void> {
    await this.api.editSystemParams({ code: 'pured_smart_replenish_default_num', val });
  }

  async editPrinterLimitParams(val: string): Promise<void> {
    await this.api.editSystemParams({ code: 'sc_print_config_unlimited', val });
  }

  async loadPrinterLimitParams(): Promise<void> {
    const param = await this.api.fecthSysParamDetail({ code: 'sc_print_config_unlimited' });
    runInAction(() => {
      this.printerNumLimitParams = param;
    });
  }

  /** Puts one entry into the map, after a settings page has saved it. */
  @action syncSystemParamMap(code: string, entry: SystemParam) {
    const isOfMainAccount = systemParamsOnlySuper.some((one) => one === code);
    (isOfMainAccount ? this.systemParamOnlySuperMap : this.systemParamMap).set(code, entry);
  }

  @action updateRoleParam(code: string, val: string) {
    this.roleParamMap.set(code, { ...this.roleParamMap.get(code), code, val });
  }

  @action updateSensitiveField(code: string, val: string) {
    this.sensitiveFieldsMap.set(code, { ...this.sensitiveFieldsMap.get(code), code, val });
  }

  /** For an existing entry, only the value is updated. */
  private setValue(code: string, val: string | undefined, entry: SystemParam = { name: code }) {
    this.systemParamMap.set(code, { ...(this.systemParamMap.get(code) ?? entry), val });
  }

  private async refresh(code: SystemParamCode) {
    try {
      const result = await this.api.fetcSystemParams({ code });
      kwlog(`fetch:${code}=${JSON.stringify(result)}`);
      const entry = result.dataList?.[code];
      if (entry) runInAction(() => this.setValue(code, entry.val, entry));
    } catch (error) {
      kwlog(`fetch:${code}-----${error}`);
    }
  }

  // Entries by code; an unknown code returns an empty object

  hasSystemParamPermission(code: string): SystemParam {
    return this.systemParamMap.get(code) ?? {};
  }

  hasSystemParamPermissionOnlySuper(code: string): SystemParam {
    return this.systemParamOnlySuperMap.get(code) ?? {};
  }

  hasRoleParamPermission(code: string): CodedParam {
    return this.roleParamMap.get(code) ?? {};
  }

  hasSensitiveFieldsPermission(code: string): CodedParam {
    return this.sensitiveFieldsMap.get(code) ?? {};
  }

  /** The value of a system parameter; nothing while it is unset. */
  value(code: SystemParamCode): string | undefined {
    return this.hasSystemParamPermission(code).val;
  }

  isOn(code: SystemParamCode): boolean {
    return this.value(code) === '1';
  }

  /** For functions without which people can't do their work: a missing parameter leaves them on. */
  private isNotSwitchedOff(code: SystemParamCode): boolean {
    return this.value(code) !== '0';
  }

  private digits(code: SystemParamCode) {
    return Math.min(numberUtil.getNumber(this.value(code), 2), MAX_PRICE_DIGITS);
  }

  private isRoleAllowed(code: RoleParamCode) {
    return this.hasRoleParamPermission(code).val !== '0';
  }

  private maySee(field: string) {
    return this.hasSensitiveFieldsPermission(field).val === '1';
  }

  // Money

  /** Amounts may be shown at all. */
  isShowMoney() {
    return this.isRoleAllowed('show_money');
  }
  isSalesshowmoney() {
    return this.maySee('salesshowmoney');
  }
  /**
   * An amount that stands alone, such as "-¥45,540.5". Columns of tables have no symbol and use
   * `numberUtil.toThousands`. A text that is no number, such as a mask, is returned as it is.
   */
  moneyText(amount: DecimalValue): string {
    if (!numberUtil.isNumber(amount ?? 0)) return String(amount);
    return numberUtil.toThousands(Number(amount ?? 0)).replace(/^-?/, (sign) => sign + this.getMoneySymbol());
  }
  /** An amount as the user may see it under the right to `field`. */
  transformFieldToSymbol(field: string, value: DecimalValue): string {
    return this.maySee(field) ? this.moneyText(value) : HIDDEN_MONEY;
  }
  transformSensitiveFieldSalesShowMoney(value: DecimalValue): string {
    return this.transformFieldToSymbol('salesshowmoney', value);
  }
  isSensitivePurprice() {
    return this.maySee('purprice');
  }
  isSensitiveProvide() {
    return this.maySee('styleproviderid');
  }
  seesCustomerPhones() {
    return this.maySee('mobile');
  }
  /** A customer's phone number as it is shown. Empty for users without the right to see it. */
  customerPhone(phone: string | number | null | undefined): string {
    return this.seesCustomerPhones() ? formatPhone(phone) : '';
  }
  /** Written after amounts. */
  getMoneyUnit(): string {
    return this.value('sc_money_unit') || i18n.t('currencyUnit');
  }
  /** Written before amounts. */
  getMoneySymbol(): string {
    return this.value('sc_money_symbol') || unsetValueOf('sc_money_symbol');
  }
  @computed get moneySymbol(): string {
    return this.getMoneySymbol();
  }

  // Prices and their rounding

  getPriceRound(): number {
    return this.digits('sc_price_digits');
  }
  @computed get priceRound(): number {
    return this.getPriceRound();
  }
  /** Decimals of prices derived from another price. */
  getPriceNumber(): number {
    return this.digits('sc_linkage_price_digits');
  }
  /** Decimals of line totals. */
  getSumPriceNumber(): number {
    return this.digits('sales_total_digits');
  }
  transferPriceWithRound(value: DecimalValue, kind: 'number'): number;
  transferPriceWithRound(value: DecimalValue, kind?: string): number | string;
  transferPriceWithRound(value: DecimalValue, kind?: string) {
    const price = decimalMath.round(value, this.getPriceRound());
    return kind === 'number' ? price : String(price);
  }
  /** A price of a style, which may be stored with more decimals than the company uses now. */
  priceText(price: DecimalValue): string {
    return this.moneyText(numberUtil.isNumber(price ?? 0) ? this.transferPriceWithRound(price) : price);
  }
  /** The record's own prices among `keys`, rounded. */
  batchTransferPrice(record: object, keys: string[] = []): Record<string, number> {
    return Object.fromEntries(
      keys
        .filter((key) => Object.hasOwn(record, key))
        .map((key) => [
          key,
          this.transferPriceWithRound((record as Record<string, DecimalValue>)[key], 'number'),
        ]),
    );
  }
  /** "1" rounds bill totals to whole units, "3" rounds the money total instead. */
  getSaleSumRoundVal() {
    return this.value('sales_need_roundoff') ?? '';
  }
  getPurchaseSumRoundVal() {
    return this.value('sales_need_roundoff') ?? '';
  }
  /** "1" rounds line totals to whole units. */
  getSaleSmallTotalRoundVal() {
    return this.value('sales_smalltotal_need_roundoff') ?? '';
  }
  getPurchaseSmallTotalRoundVal() {
    return this.value('sales_smalltotal_need_roundoff') ?? '';
  }
  /** Prices come from the customer's last sale. */
  getUseLastSalePrice() {
    return this.isOn('sales_use_lastsaleprice');
  }
  canEditSalePrice() {
    return this.isRoleAllowed('sale_allow_modify_price');
  }
  canEditPrintedBill() {
    return this.isRoleAllowed('modifyafterprint');
  }
  canEditSpecialPriceMatRem() {
    return this.isRoleAllowed('sale_allow_modify_special_rem');
  }
  hasPricesPerShop() {
    return this.value('dres_style_pricemode') === '2';
  }
  enableSkuPrice() {
    return this.isOn('sc_enableSkuPrice');
  }
  isShowExtPrice() {
    return this.isNotSwitchedOff('sales_show_ext_price');
  }
  isAllPriceReadOnly() {
    return [1, 2, 3, 4, 5].every((sid) => this.maySee(`stdprice${sid}_readonly`));
  }
  /** The price types that the user may see. Triggers loading them if they have not been loaded yet. */
  get availableSensitivePriceType(): PriceType[] {
    this.userStore.requirePriceTypes();
    return this.userStore.priceTypeList.filter(
      ({ delflag, sid }) => Number(delflag) === 1 && this.maySee(`stdprice${sid}`),
    );
  }

  // Discounts: per bill, per partner or per goods

  isBillDiscount() {
    return this.value('sales_discount_mode') === '1';
  }
  isCustomerDiscount() {
    return this.value('sales_discount_mode') === '2';
  }
  isProductDiscount() {
    return !this.isBillDiscount() && !this.isCustomerDiscount();
  }
  /** Fixed prices by partner and price type. */
  isFixDiscount() {
    return this.isOn('sales_fix_discount');
  }
  /** Lines show and use a discount. */
  isSaleDiscount() {
    return this.isNotSwitchedOff('sales_show_discount');
  }
  isBrandDiscountMode() {
    return this.isOn('dres_style_brand_discount');
  }

  // Goods

  getColorName(): string {
    return this.value('sc_show_color_prop_name') || i18n.t('color');
  }
  getSizeName(): string {
    return this.value('sc_show_size_prop_name') || i18n.t('size');
  }
  /** Goods have several units. */
  isUnitManger() {
    return this.isOn('dres_style_use_unit');
  }
  /** The unit suffix of a quantity; empty if units are not in use. */
  getComparableUnit(unitName?: string): string {
    return this.isUnitManger() ? (unitName ?? '') : '';
  }
  /** A unit's name: a space for an unknown id, and undefined for a string that is not an id. */
  getUnit(unitId?: Id): string | undefined {
    if (unitId === undefined || unitId === null || sameId(unitId, 0)) return i18n.t('numUnit');
    const unit = this.userStore.basicDictModel.sql_style_unit?.find(({ id }) => sameId(id, unitId));
    return unit?.name ?? (/^\d+$/.test(String(unitId)) ? ' ' : undefined);
  }
  isUseMatCode() {
    return this.isNotSwitchedOff('dres_style_use_matcode');
  }
  isAutoGenCode() {
    return this.isOn('dres_style_auto_code');
  }
  isNewStyle() {
    return this.isOn('sc_new_style');
  }
  isGoodsImageAsyncUpload() {
    return this.isOn('dres_style_image_async');
  }
  isOpenImageSearchMode() {
    return this.isOn('sc_image_search');
  }
  /** Goods are sold by groups. */
  isSaleGroup() {
    return this.isOn('sales_by_group');
  }
  isSaleByGroupLastChoose() {
    return this.isOn('sales_by_group_last_choose');
  }
  isScanAddByGroup() {
    return this.isOn('sales_scan_by_group');
  }
  isEnableUinCode() {
    return this.isOn('enable_uni_code');
  }
  isEnableUniCodeStrictMode() {
    return this.isOn('enable_uni_code_strict');
  }
  getStockSubOrderNum() {
    return this.value('sc_stockSubOrderNum') ?? '';
  }
  showGoodsColorSumAvailInvNum() {
    return this.isOn('sc_stock_show_color_avail');
  }
  showMatDisNum() {
    return this.isOn('sc_stock_show_dis_num');
  }

  // Bills

  /** Quantities are set in the rows of the goods list. The parameter's value "0" switches this on. */
  isQuickBilling() {
    return this.hasSystemParamPermissionOnlySuper('sc_quick_billing_mode').val === '0';
  }
  /** A second sale of a returned item is checked. */
  checkSecondFlag() {
    return this.isOn('sales_secondsale_check');
  }
  /** The check goes by style and colour. */
  isSpuColor() {
    return this.value('sales_secondsale_level') === '2';
  }
  /** The check goes by style, colour and size. */
  isSpuColorSize() {
    return this.value('sales_secondsale_level') === '3';
  }
  /** Payments are bills of their own. */
  isIndepedentPayBill() {
    return this.isOn('sales_indep_pay_bill');
  }
  showPendingTip() {
    return this.isOn('sales_pending_tip');
  }
  isMultiOrderType() {
    return this.isOn('sales_multi_order_type');
  }
  orderMergeSkus() {
    return this.isOn('sales_order_merge_skus');
  }
  /** A balance is an amount, so it also needs the right to see amounts. */
  hasCustomerBalance() {
    return this.isShowMoney() && this.isRoleAllowed('show_customer_balance');
  }
  /**
   * Pay way "1" cash, "2" card, "3" remittance, "4" chat pay, "5" alipay, "6" mobile pay. All are shown if
   * none is configured.
   */
  isShowPayWayById(id: string) {
    const offered = this.value('sales_pay_ways');
    return !offered || offered.split(',').includes(id);
  }
  /** Choosing a customer also sets that customer's seller. */
  isScSellerMode() {
    return this.isOn('sc_seller_by_customer');
  }
  isEnableDepartment() {
    return this.isOn('sc_enable_department');
  }
  isEnableAreaControl() {
    return this.isOn('sc_area_control');
  }
  isMultiAddr() {
    return this.isOn('dwxx_multi_addr');
  }
  isLogisGetCustAddr() {
    return this.isOn('sc_logis_use_dwxx_addr');
  }

  // Deliveries

  /** Sales and their deliveries are separate bills. */
  getUseSaleSeparate() {
    return this.isOn('sales_deliver_separate_mode');
  }
  @computed get isSeparateMode(): boolean {
    return this.getUseSaleSeparate();
  }
  isNewOweModel() {
    return this.isOn('sales_new_owe_model');
  }
  /** Orders are delivered together from the page of owed goods, not one by one. */
  isMixedDeliverMode() {
    return !this.getUseSaleSeparate() && (this.value('sales_order_deliver_mode') ?? '1') !== '1';
  }
  /** Route of the page that delivers owed goods. */
  getCurrentDeliverModeRoute() {
    if (this.getUseSaleSeparate()) return this.isNewOweModel() ? 'SaleDeliverNewOwe' : 'SaleDeliver';
    return this.getOrderDeliveryRoute();
  }
  /** Route of the page that delivers orders, also where sales bills are delivered separately. */
  getOrderDeliveryRoute() {
    return this.isMixedDeliverMode() ? 'SaleDeliverNewOwe' : 'SaleBillByOrderList';
  }
  /** Deliveries may exceed what is owed. */
  canSuperDeliver() {
    return this.isOn('delver_mode7_allow_over_deliver');
  }
  /** A bill made from an order may exceed the order. */
  isAllowOverDeliver() {
    return this.value('sales_order_deliver_mode') === '7' && this.canSuperDeliver();
  }
  /** Deliveries may name a delivering shop. */
  isMultiDeliver() {
    return this.isOn('sales_multi_deliver');
  }
  canEditSaleDeliver(isEdit: boolean) {
    return !isEdit || this.isNotSwitchedOff('sales_deliver_edit_shop');
  }
  isMarkShipFlag() {
    return this.isOn('sales_mark_ship');
  }
  isShowDistribute() {
    return this.isOn('sales_show_distribute');
  }

  // Warehouse

  isWmsMode() {
    return this.isOn('wms_mode');
  }
  /** A `LocationModel` value as a string. */
  locationMode() {
    return this.value('dres_location_mode');
  }
  @computed get isSupportNoRuleLocatCode(): boolean {
    return this.isOn('wms_locat_code_no_rule');
  }
  wmsOnlyScanInput() {
    return this.isOn('wms_only_scan_input');
  }
  isWmsPickingWithLocatOn() {
    return this.isOn('wms_picking_with_locat_on');
  }
  isWmsPickingSimpleRowConfirm() {
    return this.isOn('wms_picking_simple_row_confirm');
  }
  pickingTaskDetailStyleFold() {
    return this.isOn('wms_picking_detail_style_fold');
  }
  isPickingRemainRebuildEnabled() {
    return this.isOn('wms_picking_remain_rebuild');
  }
  defaultFold() {
    return this.isOn('wms_picking_order_page_default_fold');
  }
  @computed get isSupportPrintPickPackage(): boolean {
    return this.isOn('wms_picking_print_package');
  }
  /** "0" off, "1" notify, "2" reserve. */
  @computed get reservePickedBill(): string | undefined {
    return this.value('wms_reserve_picked_bill');
  }
  isPurShowLastLocation() {
    return this.isOn('wms_pur_last_locat');
  }
  isWarehouseAssistSalesBackPriceZero() {
    return this.isOn('wms_sales_back_price_zero');
  }

  // Client

  isEnableCustomHome() {
    return this.isOn('sc_custom_home');
  }
  isHomeSupportShopSelect() {
    return this.isOn('sc_home_shop_select');
  }
  showAILobster() {
    return this.isOn('sc_ai_entry');
  }
  showDebugLog() {
    return this.isOn('sc_debug_log');
  }
  @computed get printerNumIsUnlimited(): string | undefined {
    return this.value('sc_print_config_unlimited');
  }

  canEditShop() {
    return this.permissionSvc.hasPermission(permissionMap.basicMessage.shop.edit.id);
  }
  canChangeShop() {
    const { isProProductMode, isGM, authType, basicDictModel } = this.userStore;
    const mayChange = isProProductMode
      ? isGM || this.canEditShop()
      : isGM && Number(authType) === AuthType.AuthTypeMain;
    return mayChange && (basicDictModel.invbyuser ?? []).length > 1;
  }

  /** Functions of the home catalogue that fit the application mode. */
  @computed get functionList(): HomeFunction[] {
    const { appMode } = this.userStore;
    return catalogues
      .getFunctionList()
      .filter(({ supportModes }) => !supportModes || supportModes.includes(appMode))
      .map((item) => {
        const byMode = this.deliveryFunctions[item.key];
        if (!byMode) return item;
        return {
          ...item,
          ...byMode,
          // A copied name would stay in the old language.
          get name() {
            return item.name;
          },
        };
      });
  }
  /** What the delivery mode decides about functions, by their keys. */
  private get deliveryFunctions(): Partial<Record<string, Partial<HomeFunction>>> {
    const { sendGoods, sale } = permissionMap;
    return {
      DeliverImmediately: {
        screen: this.getCurrentDeliverModeRoute(),
        permissionKey: this.getUseSaleSeparate() ? sendGoods.id : sale.byOrder.id,
      },
      SaleBillByOrderList: { screen: this.getOrderDeliveryRoute() },
    };
  }
  @computed get functionMap(): Map<string, HomeFunction> {
    return new Map(this.functionList.map((item) => [item.key, item]));
  }
  /** System parameters that users can search by name. */
  @computed get systemParamsList(): OfferedParam[] {
    return catalogues.getOfferedParams();
  }
}

/** Values of role parameters may come as numbers. */
const withTextValue = (entry: CodedParam): CodedParam =>
  entry.val === undefined || entry.val === null ? entry : { ...entry, val: String(entry.val) };
