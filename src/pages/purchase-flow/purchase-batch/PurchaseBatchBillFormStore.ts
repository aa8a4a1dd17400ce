import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { purchaseProfile } from '@/billing/billProfiles';
import type { BottomButton, MenuEntry } from '@/billing/CoreBillFormStore';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { PURCHASE_PRICE_TYPE } from '@/billing/goods/priceTypes';
import { DISCOUNT_KEY } from '@/billing/items/billDiscount';
import { sameValue } from '@/billing/items/billFormItem';
import { purchaseKind } from '@/billing/kinds/purchase';
import { type BillLine, getSKUKey, hasSamePrice, isPriceMissing } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { codeFields } from '@/billing/lines/lineCodes';
import { priceLine } from '@/billing/money/priceLine';
import { listPriceOn } from '@/billing/money/pricing';
import { billTotal, sumGroups } from '@/billing/money/totals';
import { ProviderBillStore } from '@/billing/purchase/ProviderBillStore';
import { purchaseAmountTitles } from '@/billing/purchase/purchaseAmountTitles';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { billBody } from '@/billing/save/billBody';
import { successConfig } from '@/billing/save/successConfig';
import { unsaved } from '@/billing/screen/billMenu';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { awaitNewRecords } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import {
  buildBatchTempSnapshot,
  findIncompleteBatchTempRow,
  isBatchTempLegacy,
  parseBatchTempData,
  type SnapshotRounds,
  type TakenSnapshot,
} from './batchTempSnapshot';
import { fillMissingPurPrice } from './fillMissingPurPrice';
import { isBatchTempNotFoundError } from './isBatchTempNotFoundError';
import { purchaseBatchItems } from './purchaseBatchItems';
import {
  changedStyleNames,
  type GoodsProvider,
  newProviderOf,
  replacedProvidersText,
} from './replacedProviders';

interface BatchDraft extends DraftRecord {
  tempId?: string;
  tempPurchaseMark?: string;
}

/** What was changed in a parked batch when it was loaded, for a message to the user. */
export interface TakenBatch {
  /** The styles whose provider has changed since. */
  providerMismatchStyles: string[];
  /** The number of other charges that were left out. */
  droppedSpecials: number;
}

/** Names the style, since the user has to mend its goods record. */
const refusalOf = (line: BillLine, reason: TextKey) =>
  new Error(i18n.t('labelValue', { label: line.show_mat_propdres_styleid, value: i18n.t(reason) }));

/** The line has a discount of its own, or costs what its goods cost on the bill already. */
const isAgreed = (line: BillLine, held: readonly BillLine[] = []) =>
  (numberOf(line.discount) || 1) !== 1 ||
  held.some((other) => isIdSet(other.mainDwid) && hasSamePrice(line, other));

/** Buys goods of several providers at once. The service makes one purchase bill for each of them. */
@injectable()
export class PurchaseBatchBillFormStore extends ProviderBillStore<PurchaseBillRecord> {
  readonly api = container.resolve(PurchaseFlowApi);
  /** The parked batch that was loaded into the form, until it is parked again or saved. */
  tempId = '';
  tempPurchaseMark = '';
  @observable private isParking = false;

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    makeObservable(this);
    this.configure({
      ...purchaseProfile,
      billType: BillType.PurchaseBatch,
      moneyRight: purchaseKind.moneyRight,
      title: i18n.t('batch', { name: i18n.t('_billing.purchaseBilling') }),
      partnerKey: undefined,
      chargesKey: undefined,
      defaultPayKey: undefined,
    });
    this.buryingPointSvc.pointUMEvent('batchPurchase');
  }

  // Life cycle

  setup() {
    super.setup();
    this.clearTempId();
    this.tempPurchaseMark = '';
  }

  clearTempId() {
    this.tempId = '';
  }

  buildDraft(): BatchDraft {
    const { tempId, tempPurchaseMark } = this;
    return { ...super.buildDraft(), tempId, tempPurchaseMark };
  }

  protected takeContent(draft: BatchDraft) {
    this.tempId = draft.tempId ?? '';
    this.tempPurchaseMark = draft.tempPurchaseMark ?? '';
    super.takeContent(draft);
  }

  protected buildItems() {
    return purchaseBatchItems();
  }

  protected requestBill(pk: string) {
    return this.api.fetchPurchaseBillForm({ jsonparam: { pk } });
  }

  /** There is something that a parked batch would replace. */
  get hasBillContent(): boolean {
    return this.spus.length > 0 || this.hasPictures || Boolean(this.fromItemsMap.get('remark')?.paramValue);
  }

  get hasPictures(): boolean {
    return Boolean(this.fromItemsMap.get('fileid')?.paramValue);
  }

  // Menu and buttons

  get navRightItems(): MenuEntry[] {
    if (!this.hasRight(permissionMap.purchase.pending)) return [];
    return [
      unsaved('batchTempSave', i18n.t('holdBill')),
      unsaved('batchTempList', i18n.t('batch_temp_list')),
      unsaved('pendingBill', i18n.t('_home.heldPurchases')),
    ];
  }

  get bottomBtnItems(): BottomButton[] {
    return this.navRightItems
      .filter(({ key }) => key === 'batchTempSave')
      .map(({ key, title }) => ({ key, title }));
  }

  // The providers of the lines

  /** Gives a line that is not on the form yet the provider of its goods, in place. Rejects when they have none. */
  async checkProviderID(line: BillLine): Promise<void> {
    const goods = await this.goodsDao.getGoodsWithID(line.mat_propdres_styleid);
    if (!isIdSet(goods?.dwid)) throw new Error(i18n.t('goodsWithoutSupplier'));
    const id = String(goods!.dwid);
    const { name, discount } = (await this.customerDao.getCustomerWithID(id)) ?? {};
    const held = findGroup(this.spus, line.mat_propdres_styleid)?.details;
    Object.assign(line, this.withProvider(line, { id, name, discount }, isAgreed(line, held)));
  }

  /** The line as bought from a provider. Where discounts come from partners, it has theirs unless it keeps its own. */
  private withProvider(line: BillLine, provider: Partial<GoodsProvider>, keepsDiscount = false): BillLine {
    const { id, name, discount } = provider;
    const bought = { ...line, mainDwid: id, orgName: name };
    if (keepsDiscount || isPriceMissing(line.price) || !this.bizParamStore.isCustomerDiscount())
      return bought;
    return priceLine(bought, this.sysSetting, numberOf(discount) || 1);
  }

  async completeScannedLines(lines: readonly BillLine[]): Promise<void> {
    for (const line of lines) await this.checkProviderID(line);
  }

  protected afterLinesSet() {
    this.addProviders().catch((error) => kwlog(`addProviders: ${error}`));
  }

  replaceSkuForSpu(styleId: Id, lines: readonly BillLine[] = []) {
    super.replaceSkuForSpu(styleId, lines);
    this.afterLinesSet();
  }

  /** Gives the lines without a provider, or without their name, those of their goods in the local database. */
  private async addProviders(): Promise<void> {
    const isComplete = ({ mainDwid, orgName }: BillLine) => isIdSet(mainDwid) && orgName !== undefined;
    const lacking = this.skus.filter((line) => !isComplete(line));
    if (!lacking.length) return;
    const providers = await this.readProviders(lacking);
    this.updateLines((line, { details }) => {
      const provider = providers.get(String(line.mat_propdres_styleid));
      return provider && !isComplete(line)
        ? this.withProvider(line, provider, isAgreed(line, details))
        : line;
    });
  }

  /** By style id. Goods without a provider have no entry. */
  private async readProviders(lines: readonly BillLine[]): Promise<Map<string, GoodsProvider>> {
    const styleIds = [...new Set(lines.map((line) => String(line.mat_propdres_styleid)))];
    const goods = await this.goodsDao.getGoodsWithIDs(styleIds);
    const providerIds = [...new Set(goods.flatMap(({ dwid }) => (isIdSet(dwid) ? String(dwid) : [])))];
    const partners = await Promise.all(providerIds.map((id) => this.customerDao.getCustomerWithID(id)));
    const providers = new Map(
      providerIds.map((id, index): [string, GoodsProvider] => {
        const { name = '', discount } = partners[index] ?? {};
        return [id, { id, name, discount }];
      }),
    );
    return new Map(
      goods.flatMap(({ id, dwid }) => {
        const provider = providers.get(String(dwid));
        return provider ? [[String(id), provider]] : [];
      }),
    );
  }

  /** The sum of the bills, each of which is rounded by itself. */
  @override get totalsum(): number {
    const { sysSetting } = this;
    const ofProviders = groupBy(this.spus, ({ details }) => String(details[0]?.mainDwid ?? ''));
    return decimalMath.plus(
      0,
      ...[...ofProviders.values()].map((groups) => billTotal(sumGroups(groups, sysSetting), 0, sysSetting)),
    );
  }

  // Saving

  protected async sendBill(extra: SaveExtra): Promise<BillSaveResult> {
    await Promise.all([awaitNewRecords('goods'), awaitNewRecords('partners')]);
    const moved = await this.takeNewProviders();
    if (moved.length) throw new Error(replacedProvidersText(moved));
    await this.addProviders();
    const orphan = this.skus.find(({ mainDwid }) => !isIdSet(mainDwid));
    if (orphan) throw refusalOf(orphan, 'goodsWithoutSupplier');
    const { details: _, ...head } = billBody(this, {
      totals: this.hasMoneyRight ? ['totalnum', 'totalsum'] : [],
    });
    const { tempId } = this;
    const jsonparam = {
      invid: this.usertStore.user?.invid,
      roundoffNew: '1' as const,
      ...head,
      details: this.skuDetails.map((line) => ({
        ...codeFields(line),
        total: line.total,
        num: line.num,
        price: line.price,
        discount: line.discount,
        realprice: line.realprice,
        styleid: line.mat_propdres_styleid,
        colorid: line.mat_propdres_colorid,
        sizeid: line.mat_propdres_sizeid,
        rem: line.rem,
        mainDwid: line.mainDwid!,
      })),
      ...extra,
      ...(tempId && { tempId }),
    };
    try {
      const { billids, billno, version } = await this.api.batchSavePurchaseBill({ jsonparam });
      return { pk: billids, billno: billno.replaceAll(',', ', '), version };
    } catch (error) {
      // The user has been told, and may save the goods as a batch of their own.
      if (isBatchTempNotFoundError(error)) this.clearTempId();
      throw error;
    }
  }

  getSuccessConfig(result: BillSaveResult): BillSuccessConfig {
    const { t } = i18n;
    return {
      ...successConfig(this, result, {
        title: t('someOneSuccess', { name: t('_table.purchase') }),
        amountTitles: purchaseAmountTitles(),
        takeLabel: t('_table.purchase'),
        billAgain: 'PurchaseBatchBillForm',
      }),
      listScreen: 'BillCenter',
      payload: { listScreen: { type: BillCenterItemType.purchage } },
    };
  }

  // Parked batches

  private get batchTempRounds(): SnapshotRounds {
    const { discountPriceRound, skuPriceRound } = this.sysSetting;
    return { priceRound: numberOf(discountPriceRound), amountRound: numberOf(skuPriceRound) };
  }

  /** While the form is parked it takes no scans, and is not saved. */
  get isSaving(): boolean {
    return super.isSaving || this.isParking;
  }

  /** Parks the form on the server and starts a new one. */
  async saveBatchTemp(): Promise<void> {
    this.setParking(true);
    try {
      await this.park();
    } finally {
      this.setParking(false);
    }
  }

  @action private setParking(isParking: boolean) {
    this.isParking = isParking;
  }

  private async park(): Promise<void> {
    const { t } = i18n;
    await this.addProviders();
    const incomplete = findIncompleteBatchTempRow(this.skus);
    if (incomplete?.reason === 'provider') {
      throw refusalOf(this.skus[incomplete.index - 1]!, 'batch_temp_provider_required');
    }
    if (incomplete) throw new Error(t('batch_temp_row_num_required', { row: incomplete.index }));
    const chosen = (key: string) => String(this.fromItemsMap.get(key)?.paramValue ?? '');
    const body = buildBatchTempSnapshot({
      main: {
        prodate: chosen('prodate'),
        remark: chosen('remark'),
        deliver: chosen('deliver'),
        invid: chosen('invid'),
        purchaseMark: this.tempPurchaseMark,
        maindiscount: this.hasMoneyRight ? this.maindiscountValue : '',
        shopid: String(this.usertStore.user?.invid ?? ''),
      },
      skus: this.skuDetails,
      hasPricePermission: this.hasMoneyRight,
      appVersion: this.appStore.appVersion,
      rounds: this.batchTempRounds,
    });
    if (body.rownum < 1) throw new Error(t('batch_temp_need_one_row'));
    const { hashkey, tempId } = this;
    await this.api.saveBatchTemp({ ...body, hashkey, ...(tempId && { tempId }) });
    this.setupAfterAddSaved();
    this.forceCleanCache();
  }

  /** Loads a parked batch into the form, with the prices and providers that its goods have now. */
  async loadBatchTemp(id: Id): Promise<TakenBatch> {
    const { t } = i18n;
    const stored = await this.api.getBatchTemp(id);
    if (isBatchTempLegacy(stored)) throw new Error(t('batch_temp_legacy_unsupported'));
    const { main, skus, specials } = parseBatchTempData(stored.tempDataJson, this.batchTempRounds);
    if (!skus.length) throw new Error(t('batch_temp_no_loadable_goods'));
    if (specials) kwlog(`采购挂单取回丢弃其他费用 tempId=${id} dropped=${specials}`);
    this.applyBatchTemp(id, main, await this.completeParked(skus));
    await this.fillMissingPurPriceOnLoad(id).catch((error) =>
      kwlog(`采购挂单取回补进价失败 tempId=${id} err=${error}`),
    );
    const providerMismatchStyles = await this.checkProviderMismatchOnLoad(id).catch((error) => {
      kwlog(`采购挂单取回厂商检查失败 tempId=${id} err=${error}`);
      return [];
    });
    return { providerMismatchStyles, droppedSpecials: specials };
  }

  /** Adds the pictures, units, special offers and pack sizes, which parked lines do not have. */
  private async completeParked(parked: readonly BillLine[]): Promise<BillLine[]> {
    const styleIds = [...new Set(parked.map((line) => String(line.mat_propdres_styleid)))];
    const records = await this.goodsDao.getGoodsWithIDs(styleIds).catch(() => []);
    const goods = new Map(records.map((one) => [String(one.id), one]));
    const lines = parked.map((line) => {
      const { fileid, unit, special } = goods.get(String(line.mat_propdres_styleid)) ?? {};
      return {
        ...line,
        mat_propdres_style_fileid: fileid,
        mat_propdres_style_unit: unit,
        specialpriceflag: special === '1' ? '1' : '0',
      };
    });
    if (this.useByGroup) await Promise.all(lines.map((line) => this.assignNumberOfGroupForSku(line)));
    return lines;
  }

  @action private applyBatchTemp(id: Id, main: TakenSnapshot['main'], skus: readonly BillLine[]) {
    const isChosen = (value: string) => value !== '' && value !== '0';
    this.updateFormItemPropsForKey(
      'deliver',
      isChosen(main.deliver) ? { value: main.show_deliver, paramValue: main.deliver } : sameValue(''),
    );
    if (isChosen(main.invid)) {
      this.updateFormItemPropsForKey('invid', { value: main.show_invid, paramValue: main.invid });
    }
    if (main.prodate) this.updateFormItemPropsForKey('prodate', sameValue(main.prodate));
    this.updateFormItemPropsForKey('remark', sameValue(main.remark));
    this.tempId = String(id);
    this.tempPurchaseMark = main.purchaseMark;
    void this.setOnlySkus(skus, true);
    if (main.maindiscount) this.updateFormItemPropsForKey(DISCOUNT_KEY, sameValue(main.maindiscount));
    else this.takeDiscountOfLines();
  }

  /** A user without the right to purchase prices parks lines without them. */
  private async fillMissingPurPriceOnLoad(id: Id): Promise<void> {
    const lacking = this.skus.filter(({ price }) => isPriceMissing(price));
    if (!this.hasMoneyRight || !lacking.length) return;
    await this.loadMatsFormDB();
    const { matModelsMap, matSkuPriceMap, priceRound, pricing } = this;
    const priceOf = (line: BillLine) => {
      const goods = matModelsMap.get(String(line.mat_propdres_styleid));
      return goods && listPriceOn(pricing, goods, PURCHASE_PRICE_TYPE, matSkuPriceMap.get(getSKUKey(line)));
    };
    this.updateLines((line) => fillMissingPurPrice(line, priceOf(line), priceRound));
    const unfilled = this.skus.filter(({ price }) => isPriceMissing(price)).length;
    kwlog(`采购挂单取回补进价 tempId=${id} filled=${lacking.length - unfilled} unfilled=${unfilled}`);
  }

  private async checkProviderMismatchOnLoad(id: Id): Promise<string[]> {
    const names = await this.takeNewProviders();
    if (names.length) kwlog(`采购挂单取回厂商已更新 tempId=${id} styles=${names.join('; ')}`);
    return names;
  }

  /** Moves lines to the provider that their goods have now. Resolves with the names of their styles. */
  private async takeNewProviders(): Promise<string[]> {
    const providers = await this.readProviders(this.skus);
    return runInAction(() => {
      const names = changedStyleNames(this.skus, providers);
      this.updateLines((line) => {
        const provider = newProviderOf(line, providers);
        return provider ? this.withProvider(line, provider) : line;
      });
      return names;
    });
  }
}
