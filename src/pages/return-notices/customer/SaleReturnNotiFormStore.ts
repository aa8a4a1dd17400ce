import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import {
  CHAIN_SHOP,
  type CustomerReturnNoticeRecord,
  ReturnNoticeState,
} from '@client/contract/returnNotices';
import type { Id } from '@client/contract/session';
import { joinUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { BillType } from '@/billing/BillType';
import { salesProfile } from '@/billing/billProfiles';
import type { MenuEntry } from '@/billing/CoreBillFormStore';
import { LineCounter } from '@/billing/counting/LineCounter';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { customerItem, dateItem, remarkItem, shopItem, staffItem } from '@/billing/items/itemMakers';
import { saleKind } from '@/billing/kinds/sale';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { addScannedLines } from '@/billing/lines/addLines';
import type { BillLine, MatModel, StyleGroup } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { tagsOf } from '@/billing/lines/lineCodes';
import { takePrices } from '@/billing/lines/mergeLines';
import { countedInBaseUnit, inBaseUnit } from '@/billing/lines/units';
import { moneyItem, type SumGroups, sumItem } from '@/billing/money/bottomSums';
import { lineAmount } from '@/billing/money/lineAmount';
import { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { KeptInput } from '@/billing/save/keptInput';
import { billMenu, saved } from '@/billing/screen/billMenu';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { type NoticeLine, noticeBody, noticeLine, stockOutBody } from '../noticeLines';
import { isChangeable, type ReturnNoticeForm, saveAndStockOut } from '../ReturnNoticeForm';
import { SaleReturnNotiApi } from './SaleReturnNotiApi';
import { takeOverCounts, withinQuantity } from './takeOverCounts';

type LoadedNotice = Omit<CustomerReturnNoticeRecord, 'details'> & { details: BillLine[] };

/**
 * Announces goods that a customer brings back. What comes is counted in `recvnum` and taken back. Every line is a
 * return, and positive. Lines are in base units, since goods are counted in pieces.
 */
@injectable()
export class SaleReturnNotiFormStore extends CustomerBillStore<LoadedNotice> implements ReturnNoticeForm {
  readonly counter = new LineCounter(this);
  /** The lines before the notice is loaded again, which happens after a save, too. They have the counts. */
  private countedBefore: { id: string; lines: readonly BillLine[] } = { id: '', lines: [] };

  constructor(
    private readonly noticeApi: SaleReturnNotiApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    this.configure({
      ...salesProfile,
      billType: BillType.SaleReturnNoti,
      title: i18n.t('customerReturnNotice'),
      pageState: undefined,
      quickBill: false,
      moneyRight: () => params.isSalesshowmoney(),
      partnerKey: 'dwId',
      staffKey: 'seller',
      chargesKey: undefined,
      defaultPayKey: undefined,
      keepsPayments: true,
      keepsCodes: true,
      countsPieces: true,
      keepsInput: true,
      emitChanged: transferOutKind.event.emit,
    });
  }

  get formEditable(): boolean {
    return !this.isEdit || this.getModel().flag === ReturnNoticeState.open;
  }
  get isChainBill(): boolean {
    return this.getModel().source === CHAIN_SHOP;
  }
  get hasSaveAuth(): boolean {
    return this.hasRight(permissionMap.returnNotice.add);
  }
  get hasStockOutAuth(): boolean {
    return this.hasRight(permissionMap.returnNotice.stockOut);
  }
  /** Scans add goods. Otherwise they only count those that are on the notice. */
  get scansAddGoods(): boolean {
    return isChangeable(this) && (!this.isEdit || this.appStore.isVEK);
  }
  protected get canSeeBalance(): boolean {
    return false;
  }

  protected buildItems(notice?: LoadedNotice) {
    const { t } = i18n;
    const common = {
      groupName: BillFormSectionType.basic,
      disabled: !isChangeable(this) || this.appStore.isVavUzo,
    };
    return [
      customerItem(notice, { ...common, key: 'dwId', isRequired: true }),
      staffItem(notice, { ...common, key: 'seller' }),
      shopItem(notice, { ...common, key: 'invId', hidden: !this.usertStore.hasShopChoice }),
      dateItem(notice, { ...common, title: t('date'), placeholder: t('chooseDate') }),
      remarkItem(notice, { ...common, type: BillFormItemType.input, needCopy: true }),
    ];
  }

  // Loading

  protected async requestBill(pk: string): Promise<LoadedNotice> {
    const notice = await this.noticeApi.fetchSaleReturnNotiForm({ jsonparam: { pk } });
    const { id, lines } = this.countedBefore;
    const loaded = (notice.details ?? []).map(noticeLine);
    const details = takeOverCounts(loaded, id === pk ? lines : []);
    const isOpen = notice.flag === ReturnNoticeState.open;
    return { ...notice, details: details.map((line) => this.withFirstCount(line as NoticeLine, isOpen)) };
  }

  requestStored(pk: string) {
    return this.requestBill(pk);
  }

  protected requestBillSilently(pk: string) {
    return this.requestBill(pk);
  }

  fitsBill(draft: DraftRecord): boolean {
    return this.formEditable && super.fitsBill(draft);
  }

  /** In the shop mode an open notice starts with all of its pieces counted. */
  private withFirstCount(line: NoticeLine, isOpen: boolean): BillLine {
    const startsComplete = isOpen && this.appStore.isVEK && !this.usertStore.RFIDBill;
    const returned = numberOf(line.backNum);
    return { recvnum: returned || (startsComplete ? numberOf(line.num) : 0), ...line };
  }

  // Lines

  setSkus(lines: readonly BillLine[], skipQuickBill = false): Promise<void> {
    return super.setSkus(takeOverCounts(lines.map(inBaseUnit), this.skus), skipQuickBill);
  }

  replaceSkuForSpu(styleId: Id, lines: readonly BillLine[] = []) {
    const held = findGroup(this.spus, styleId)?.details ?? [];
    super.replaceSkuForSpu(styleId, takeOverCounts(lines.map(inBaseUnit), held));
  }

  skuDidChnagedAtIndex(change: Partial<BillLine>, index: number, styleId: Id, refill?: boolean) {
    const old = findGroup(this.spus, styleId)?.details[index];
    const { recvnum } = withinQuantity({ ...old, ...change } as BillLine, old);
    super.skuDidChnagedAtIndex({ ...change, recvnum }, index, styleId, refill);
  }

  /** Scanned pieces have arrived, so they are counted, too. The lines of a saved notice keep their prices. */
  batchSaveSKU(lines: readonly BillLine[], matModel: MatModel, groups: readonly StyleGroup[] = this.spus) {
    const counted = lines.map((line) => ({
      ...line,
      recvnum: line.num,
      countedCodes: joinUniCodes(tagsOf(line)),
    }));
    return addScannedLines(groups, counted, matModel, {
      isQuickBillMode: false,
      byGroup: this.useByGroup,
      joinCodes: this.keepsCodes,
      take: (scanned, { recvnum = 0, countedCodes }) => ({
        ...(!this.isEdit && takePrices(scanned)),
        countedCodes: joinUniCodes([countedCodes, scanned.countedCodes]),
        recvnum: numberUtil.toFixed(decimalMath.plus(recvnum, scanned.num), getNumRound()),
      }),
    });
  }

  /** The marks are for goods that a customer buys again. */
  async loadSecondSaleData(): Promise<void> {}

  /** Runs for scanned lines. */
  loadSecondSaleGoodsData() {
    void this.checkBackExpire();
  }

  get bottomSumItems(): SumGroups {
    const { t } = i18n;
    return [
      [],
      [
        { ...sumItem(t('checkedQuantity'), this.counter.totalReceiveNum), isMain: true },
        sumItem(t('totalNum'), this.totalnum),
        {
          ...moneyItem(t('totalSum'), this.totalsum),
          hide: !this.bizParamStore.isShowMoney() || !this.hasMoneyRight,
        },
      ],
    ];
  }

  // Saving

  protected async sendBill(extra: SaveExtra): Promise<BillSaveResult> {
    const shopId = this.usertStore.user?.invid;
    // The goods of a saved notice come to the shop that it names, also if the user may not choose one.
    const { invId = shopId } = this.storedBill ?? {};
    const body = noticeBody(this);
    const { key, ...result } = await this.noticeApi.saveSaleReturnNotiForm({
      action: body.action,
      jsonparam: { ...(!this.isEdit && { shopId }), invId, ...body, ...extra },
    });
    return { ...result, pk: key };
  }

  protected afterSaved({ pk = '' }: BillSaveResult) {
    this.countedBefore = { id: pk, lines: this.skus };
  }

  protected get keptInput(): KeptInput {
    return { lineFields: ['recvnum', 'countedCodes'] };
  }

  async reopen(): Promise<LoadedNotice> {
    const { pk = this.id } = this.storedAttempt ?? {};
    this.countedBefore = { id: String(pk), lines: this.skus };
    return super.reopen();
  }

  async stockOut(): Promise<void> {
    // In the shop mode, a reload counts all pieces of the lines that have no count yet.
    this.updateLines((line) => ({ ...line, recvnum: line.recvnum ?? 0 }));
    await saveAndStockOut(this, () =>
      this.noticeApi.stockOut({ jsonparam: stockOutBody(this, this.countedLines) }),
    );
    saleKind.event.emit();
  }

  /** What has come, with its amounts. */
  private get countedLines(): BillLine[] {
    return this.counter
      .toSent(this.skus)
      .map((line) => countedInBaseUnit({ ...line, num: numberOf(line.recvnum) }))
      .filter(({ num }) => numberOf(num) > 0)
      .map((line) => ({ ...line, total: lineAmount(line, this.sysSetting.skuPriceRound) }));
  }

  cancelBill(notice: { pk: string }) {
    return this.noticeApi.cencelSaleReturnNoti(notice);
  }

  get navRightItems(): MenuEntry[] {
    const { cancel, printBarcode, print } = permissionMap.returnNotice;
    const { t } = i18n;
    return billMenu(
      [
        this.formEditable && this.hasRight(cancel) && saved('cancel', t('voidBill')),
        this.hasRight(printBarcode) && saved('printBarcode', t('printBarcodes')),
        this.hasRight(print) && saved('print', t('print')),
      ],
      this.getModel(),
    );
  }
}
