import { singleton } from '@client/base/container/storeContainer';
import type { CodedParam, Id, PriceType, SystemParam } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import { notWritten } from '@/core/notWritten';

/** Values of the parameter "dres_location_mode": what binds goods to storage locations. */
export enum LocationModel {
  location = 0,
  style = 1,
  color = 2,
  sku = 3,
}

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

  constructor() {
    makeObservable(this);
  }

  async loadSystemParams(_cached = false): Promise<{ dataList?: SystemParam[] }> {
    return notWritten('loadSystemParams');
  }
  async loadSpecialSystemParams(_codes: string[]): Promise<{ dataList?: SystemParam[] }> {
    return notWritten('loadSpecialSystemParams');
  }
  async loadShowColorSizeParams(): Promise<{ dataList?: SystemParam[] }> {
    return notWritten('loadShowColorSizeParams');
  }
  async loadRolesParams(_result?: { dataList?: CodedParam[] }): Promise<{ dataList?: CodedParam[] }> {
    return notWritten('loadRolesParams');
  }
  async loadSensitiveFieldsParams(_cached = false): Promise<{ dataList?: CodedParam[] }> {
    return notWritten('loadSensitiveFieldsParams');
  }
  async loadSystemParamsOnlySuper(_result?: { dataList?: SystemParam[] }): Promise<void> {
    notWritten('loadSystemParamsOnlySuper');
  }
  async updateSystemParams(_list: { code: string; val: string }[]): Promise<void> {
    notWritten('updateSystemParams');
  }
  loadUseLastSalePrice(): void {
    notWritten('loadUseLastSalePrice');
  }
  loadPuredSmartReplenishDefaultNum(): void {
    notWritten('loadPuredSmartReplenishDefaultNum');
  }
  async editPuredSmartReplenishDefaultNum(_val: string): Promise<void> {
    notWritten('editPuredSmartReplenishDefaultNum');
  }
  async editPrinterLimitParams(_val: string): Promise<void> {
    notWritten('editPrinterLimitParams');
  }
  async loadPrinterLimitParams(): Promise<void> {
    notWritten('loadPrinterLimitParams');
  }

  /** Puts one entry into the map, after a settings page has saved it. */
  @action syncSystemParamMap(code: string, entry: SystemParam): void {
    this.systemParamMap.set(code, entry);
  }
  @action updateRoleParam(code: string, val: string): void {
    this.roleParamMap.set(code, { ...this.roleParamMap.get(code), code, val });
  }
  @action updateSensitiveField(code: string, val: string): void {
    this.sensitiveFieldsMap.set(code, { ...this.sensitiveFieldsMap.get(code), code, val });
  }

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

  /** A `LocationModel` value as text. */
  locationMode(): string | undefined {
    return this.hasSystemParamPermission('dres_location_mode').val;
  }

  isShowMoney(): boolean {
    return notWritten('isShowMoney');
  }
  isSalesshowmoney(): boolean {
    return notWritten('isSalesshowmoney');
  }
  isSensitivePurprice(): boolean {
    return notWritten('isSensitivePurprice');
  }
  isSensitiveProvide(): boolean {
    return notWritten('isSensitiveProvide');
  }
  isBillDiscount(): boolean {
    return notWritten('isBillDiscount');
  }
  isCustomerDiscount(): boolean {
    return notWritten('isCustomerDiscount');
  }
  isProductDiscount(): boolean {
    return notWritten('isProductDiscount');
  }
  isFixDiscount(): boolean {
    return notWritten('isFixDiscount');
  }
  isSaleDiscount(): boolean {
    return notWritten('isSaleDiscount');
  }
  isBrandDiscountMode(): boolean {
    return notWritten('isBrandDiscountMode');
  }
  getUseLastSalePrice(): boolean {
    return notWritten('getUseLastSalePrice');
  }
  canEditSalePrice(): boolean {
    return notWritten('canEditSalePrice');
  }
  enableSkuPrice(): boolean {
    return notWritten('enableSkuPrice');
  }
  isShowExtPrice(): boolean {
    return notWritten('isShowExtPrice');
  }
  isUnitManger(): boolean {
    return notWritten('isUnitManger');
  }
  isUseMatCode(): boolean {
    return notWritten('isUseMatCode');
  }
  isAutoGenCode(): boolean {
    return notWritten('isAutoGenCode');
  }
  isNewStyle(): boolean {
    return notWritten('isNewStyle');
  }
  isGoodsImageAsyncUpload(): boolean {
    return notWritten('isGoodsImageAsyncUpload');
  }
  isSaleGroup(): boolean {
    return notWritten('isSaleGroup');
  }
  isSaleByGroupLastChoose(): boolean {
    return notWritten('isSaleByGroupLastChoose');
  }
  isScanAddByGroup(): boolean {
    return notWritten('isScanAddByGroup');
  }
  isEnableUinCode(): boolean {
    return notWritten('isEnableUinCode');
  }
  isEnableUniCodeStrictMode(): boolean {
    return notWritten('isEnableUniCodeStrictMode');
  }
  checkSecondFlag(): boolean {
    return notWritten('checkSecondFlag');
  }
  getUseSaleSeparate(): boolean {
    return notWritten('getUseSaleSeparate');
  }
  isMixedDeliverMode(): boolean {
    return notWritten('isMixedDeliverMode');
  }
  isMultiDeliver(): boolean {
    return notWritten('isMultiDeliver');
  }
  isAllowOverDeliver(): boolean {
    return notWritten('isAllowOverDeliver');
  }
  canSuperDeliver(): boolean {
    return notWritten('canSuperDeliver');
  }
  isNewOweModel(): boolean {
    return notWritten('isNewOweModel');
  }
  isMarkShipFlag(): boolean {
    return notWritten('isMarkShipFlag');
  }
  isIndepedentPayBill(): boolean {
    return notWritten('isIndepedentPayBill');
  }
  showPendingTip(): boolean {
    return notWritten('showPendingTip');
  }
  isMultiOrderType(): boolean {
    return notWritten('isMultiOrderType');
  }
  orderMergeSkus(): boolean {
    return notWritten('orderMergeSkus');
  }
  isSpuColor(): boolean {
    return notWritten('isSpuColor');
  }
  isSpuColorSize(): boolean {
    return notWritten('isSpuColorSize');
  }
  hasCustomerBalance(): boolean {
    return notWritten('hasCustomerBalance');
  }
  isScSellerMode(): boolean {
    return notWritten('isScSellerMode');
  }
  isEnableDepartment(): boolean {
    return notWritten('isEnableDepartment');
  }
  isEnableAreaControl(): boolean {
    return notWritten('isEnableAreaControl');
  }
  isMultiAddr(): boolean {
    return notWritten('isMultiAddr');
  }
  isLogisGetCustAddr(): boolean {
    return notWritten('isLogisGetCustAddr');
  }
  isShowDistribute(): boolean {
    return notWritten('isShowDistribute');
  }
  isEnableCustomHome(): boolean {
    return notWritten('isEnableCustomHome');
  }
  isHomeSupportShopSelect(): boolean {
    return notWritten('isHomeSupportShopSelect');
  }
  showAILobster(): boolean {
    return notWritten('showAILobster');
  }
  showGoodsColorSumAvailInvNum(): boolean {
    return notWritten('showGoodsColorSumAvailInvNum');
  }
  showMatDisNum(): boolean {
    return notWritten('showMatDisNum');
  }
  showDebugLog(): boolean {
    return notWritten('showDebugLog');
  }
  isOpenImageSearchMode(): boolean {
    return notWritten('isOpenImageSearchMode');
  }
  canEditSpecialPriceMatRem(): boolean {
    return notWritten('canEditSpecialPriceMatRem');
  }
  isWmsMode(): boolean {
    return notWritten('isWmsMode');
  }
  wmsOnlyScanInput(): boolean {
    return notWritten('wmsOnlyScanInput');
  }
  isWmsPickingWithLocatOn(): boolean {
    return notWritten('isWmsPickingWithLocatOn');
  }
  isWmsPickingSimpleRowConfirm(): boolean {
    return notWritten('isWmsPickingSimpleRowConfirm');
  }
  pickingTaskDetailStyleFold(): boolean {
    return notWritten('pickingTaskDetailStyleFold');
  }
  isPickingRemainRebuildEnabled(): boolean {
    return notWritten('isPickingRemainRebuildEnabled');
  }
  defaultFold(): boolean {
    return notWritten('defaultFold');
  }
  isPurShowLastLocation(): boolean {
    return notWritten('isPurShowLastLocation');
  }
  isWarehouseAssistSalesBackPriceZero(): boolean {
    return notWritten('isWarehouseAssistSalesBackPriceZero');
  }
  isAllPriceReadOnly(): boolean {
    return notWritten('isAllPriceReadOnly');
  }
  canChangeShop(): boolean {
    return notWritten('canChangeShop');
  }
  canEditShop(): boolean {
    return notWritten('canEditShop');
  }
  getMoneyUnit(): string {
    return notWritten('getMoneyUnit');
  }
  getMoneySymbol(): string {
    return notWritten('getMoneySymbol');
  }
  getSaleSumRoundVal(): string {
    return notWritten('getSaleSumRoundVal');
  }
  getSaleSmallTotalRoundVal(): string {
    return notWritten('getSaleSmallTotalRoundVal');
  }
  getPurchaseSumRoundVal(): string {
    return notWritten('getPurchaseSumRoundVal');
  }
  getPurchaseSmallTotalRoundVal(): string {
    return notWritten('getPurchaseSmallTotalRoundVal');
  }
  getColorName(): string {
    return notWritten('getColorName');
  }
  getSizeName(): string {
    return notWritten('getSizeName');
  }
  getStockSubOrderNum(): string {
    return notWritten('getStockSubOrderNum');
  }
  getCurrentDeliverModeRoute(): string {
    return notWritten('getCurrentDeliverModeRoute');
  }
  getPriceRound(): number {
    return notWritten('getPriceRound');
  }
  getPriceNumber(): number {
    return notWritten('getPriceNumber');
  }
  getSumPriceNumber(): number {
    return notWritten('getSumPriceNumber');
  }
  canEditSaleDeliver(_isEdit: boolean): boolean {
    return notWritten('canEditSaleDeliver');
  }
  /** Pay way "1" cash, "2" card, "3" remittance, "4" chat pay, "5" alipay, "6" mobile pay. */
  isShowPayWayById(_id: string): boolean {
    return notWritten('isShowPayWayById');
  }
  transformFieldToSymbol(_field: string, _value: number | string | undefined): string {
    return notWritten('transformFieldToSymbol');
  }
  transformSensitiveFieldSalesShowMoney(_value: number | string | undefined): string {
    return notWritten('transformSensitiveFieldSalesShowMoney');
  }
  transferPriceWithRound(_value: number | string | undefined, kind: 'number'): number;
  transferPriceWithRound(_value: number | string | undefined, kind?: string): number | string;
  transferPriceWithRound(): number | string {
    return notWritten('transferPriceWithRound');
  }
  batchTransferPrice(_record: object, _keys?: string[]): Record<string, number> {
    return notWritten('batchTransferPrice');
  }
  /** The unit written after a quantity. */
  getComparableUnit(_unitName?: string): string {
    return notWritten('getComparableUnit');
  }
  /** Name of a unit; a blank for an unknown id, nothing for a text that is no id. */
  getUnit(_unitId?: Id): string | undefined {
    return notWritten('getUnit');
  }

  @computed get isSeparateMode(): boolean {
    return this.getUseSaleSeparate();
  }
  @computed get isSupportNoRuleLocatCode(): boolean {
    return notWritten('isSupportNoRuleLocatCode');
  }
  @computed get isSupportPrintPickPackage(): boolean {
    return notWritten('isSupportPrintPickPackage');
  }
  @computed get reservePickedBill(): string | undefined {
    return notWritten('reservePickedBill');
  }
  @computed get printerNumIsUnlimited(): string | undefined {
    return this.hasSystemParamPermission('sc_print_config_unlimited').val;
  }
  @computed get moneySymbol(): string {
    return this.getMoneySymbol();
  }
  @computed get priceRound(): number {
    return this.getPriceRound();
  }
  /** Price types whose sensitive right the user holds. */
  get availableSensitivePriceType(): PriceType[] {
    return notWritten('availableSensitivePriceType');
  }
}
