import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { ScannerHandler } from '@/hooks/useScannerCodes';
import type { BillType } from '../BillType';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type {
  OriginModel,
  PickedStyle,
  SelectMatDetailParams,
  SelectMatsParams,
  WholeBillContext,
} from '../goods/pickingParams';
import type { PaneOptions } from '../landscape/PaneOptions';
import { openLineEditor } from '../line-editor/openLineEditor';
import type { SkuEditParams } from '../line-editor/SkuEditParams';
import { type BillLine, getSKUKey, isReturnRow, isSpecialPriceSKU } from '../lines/billLine';
import { findGroup } from '../lines/groups';
import { withBillChanges, withNewPrice } from '../lines/withBillChanges';
import { baseQuantity } from '../money/lineAmount';
import { getPriceSidByPermission } from '../money/pricing';
import { RFIDResultViewModal } from '../rfid/RFIDResultViewModal';
import { priceScannedLine } from '../scan/configSku';
import { openFromForm } from './openFromForm';

export interface GoodsEntryOptions {
  /** The bill takes returned goods only. */
  isOnlyReturnGoods?: boolean;
  routeOfCopiedBill?: string;
  /** The pay items follow every change of the lines. Default: true. */
  refillPay?: boolean;
  /** Default: the user's right to change sale prices. */
  canEditPrice?: boolean;
  /** The kind of bill that the pages are opened for. Default: the store's. */
  billType?: BillType;
  /** The item with the shop whose stock is shown. Default: "invid". */
  stockShopKey?: string;
  noBeNegative?: boolean;
  /** The user chooses the goods that an RFID reader counts. */
  isRFIDCheck?: boolean;
  /** Applied over the line editor's own settings. */
  lineEditor?: Partial<Omit<SkuEditParams, 'sku' | 'onConfirm'>>;
}

/** A style's group on the bill, or its record or list row. */
export type EnteredStyle = OriginModel & ({ mat_propdres_styleid: Id } | { id: Id });

const piecesOf = (lines: readonly BillLine[]) => decimalMath.plus(0, ...lines.map(baseQuantity));

/** False, after telling the user, when the bill takes no more lines. */
function hasRoom(store: CoreBillFormStore): boolean {
  if (!store.isSkuNumBeyOrEquLimit()) return true;
  kwlog(`超出数量限制${store.maxNumOfDetail}`);
  alertHelper.alert(store.getTipOfSkuNumLimit());
  return false;
}

/** Marks a line that has become a return when it is past the return limit. A failed check marks nothing. */
async function withReturnLimit(store: CoreBillFormStore, line: BillLine): Promise<BillLine> {
  const marked = { ...line };
  await store.matSvc
    .handleSkuForBackExpire(marked, store.customerItemValue, store.salesBackExpire)
    .catch((error) => kwlog(`handleSkuForBackExpire: ${error}`));
  return marked;
}

/** The ways in which goods get into a bill and are changed there: list, colour and size page, scan page, line editor. */
export function useGoodsEntry(store: CoreBillFormStore, options: GoodsEntryOptions = {}) {
  const navigation = useNavigation();
  const params = store.bizParamStore;
  const {
    isOnlyReturnGoods,
    routeOfCopiedBill = '',
    refillPay = true,
    canEditPrice = params.canEditSalePrice(),
    billType = store.billType,
    stockShopKey = 'invid',
    lineEditor,
  } = options;
  const noBeNegative = options.noBeNegative || !store.isAllowReturnGoods;

  function stockShop(): Id | undefined {
    // Some forms have no item for the shop of a loaded bill.
    const id = store.fromItemsMap.get(stockShopKey)?.paramValue ?? fieldText(store.formModel, 'invid');
    return isIdSet(id) ? id : undefined;
  }

  const billContext = (): WholeBillContext => ({
    billType,
    dwid: store.customerItemValue,
    pk: store.id,
    invid: stockShop(),
    // The type may have been disabled since it was put on the bill.
    priceTypeSid: store.priceTypeSid && getPriceSidByPermission(store.priceTypeSid),
    maindiscount: params.isBillDiscount() ? Number(store.maindiscountValue) : undefined,
    isOnlyReturnGoods,
    noBeNegative,
    unitItemMap: store.unitItemsMap,
    getLines: () => store.skus,
  });
  const hasRepeatSKU = (lines: BillLine[]) => store.hasRepeatSKU(lines);

  /** The lines of a page that replaces the `opened` lines of a style. The bill may have changed since then. */
  const replacing = (styleId: Id, lines: readonly BillLine[], opened: readonly BillLine[] = []) =>
    withBillChanges(lines, opened, findGroup(store.spus, styleId)?.details ?? []);

  function refill() {
    if (refillPay) store.handleTotalSumToPayway();
  }

  function takeLines(lines: BillLine[] | undefined) {
    if (lines) void store.setSkus(lines);
    refill();
  }

  /** Also for a goods list that is embedded in the form. */
  const getPickerParams = (): SelectMatsParams => ({
    ...billContext(),
    spus: store.spus,
    isChgRestNum: store.isChgRestNum,
    routeOfCopiedBill,
    completeHanlder: takeLines,
    goToSelectMatsPrevCheck: () => hasRoom(store),
    onUnaddedNum(num) {
      store.unaddedNum = num;
    },
  });

  function openGoodsList() {
    if (!hasRoom(store)) return;
    const onScannerCode: ScannerHandler = (code, source) => store.takeScannerCode?.(code, source);
    openFromForm('SelectMats', { ...getPickerParams(), onScannerCode });
  }

  /** On a pad the colour and size page opens beside the bill. */
  function openEntry(entry: SelectMatDetailParams) {
    if (store.usertStore.horizontalMode) showSidePanel({ route: 'SelectMatDetail', params: entry });
    else openFromForm('SelectMatDetail', entry);
  }

  /** Adds quantities to a style that is on the bill. `onAdded` receives the pieces that the bill has gained. */
  function gotoSelectMatDetail(originModel: EnteredStyle, onAdded?: (pieces: number) => void) {
    const styleid = 'mat_propdres_styleid' in originModel ? originModel.mat_propdres_styleid : originModel.id;
    openEntry({
      ...billContext(),
      styleid,
      originModel,
      isFromSelMatList: true,
      isFromBill: true,
      hasRepeatSKU,
      completeHanlder(lines, isDisableMerge, { isReplace, replaced } = {}) {
        kwlog(
          `开单选款详情合并：${isDisableMerge} 开单选款详情参数：${isReplace} 开单选款详情明细：${lines.length}`,
        );
        const merging = { isDisableMerge, isReplace, isSaleGroup: params.isSaleGroup() };
        const added = isReplace ? replacing(styleid, lines, replaced) : lines;
        takeLines(store.addStyleLines(styleid, added, merging));
        onAdded?.(decimalMath.minus(piecesOf(lines), piecesOf((isReplace && replaced) || [])));
      },
    });
  }

  /** Replaces all lines of a style. */
  function goSelMatDetailToModify(srcSpu: PickedStyle) {
    const styleid = srcSpu.mat_propdres_styleid;
    openEntry({
      ...billContext(),
      styleid,
      srcSpu,
      isFromSelMatList: true,
      isMatToModify: true,
      modifyCompleteHanlder(lines) {
        store.replaceSkuForSpu(styleid, replacing(styleid, lines, srcSpu.details));
        refill();
      },
    });
  }

  async function openScanPage() {
    if (!hasRoom(store)) return;
    const addsDirectly = await store.usertStore.getItemByCode('add_goods_directly');
    const { dwid, ...context } = billContext();
    navigation.navigate('ScanBillingPage', {
      ...context,
      form: store,
      dwxxId: dwid,
      isAddGoodsDirectory: Boolean(addsDirectly?.value),
    });
  }

  /** Tags are priced like scanned barcodes. */
  function readTags(isWant: boolean) {
    if (!hasRoom(store)) return;
    RFIDResultViewModal.showRFIDResultView({
      billType: store.billType,
      isWant: (isWant || !store.isAllowReturnGoods) && !isOnlyReturnGoods,
      // A scan or a last price may still reach the lines while the sheet is open.
      get skus() {
        return store.skus;
      },
      isCheck: options.isRFIDCheck,
      savedSkus: store.isEdit ? store.formModel?.details : undefined,
      customer: store.customer,
      priceTypeSid: store.priceTypeSid,
      navigation,
      form: {
        priceLine(line, goods) {
          const held = findGroup(store.spus, goods.id)?.details;
          return priceScannedLine(
            { ...line, mat_propdres_style_unit: goods.unit },
            goods,
            store.pricing,
            held,
          );
        },
        merging: {
          keepRestNum: store.isChgRestNum,
          keepsGifts: store.keepsGifts,
          amountDigits: store.sysSetting.skuPriceRound,
        },
      },
      // The tags are in `uniCodes`; a bill's lines are saved and drafted with all their fields.
      onConfirm: (lines) => takeLines(lines.map(({ bindRfidList: _, ...line }) => line)),
    });
  }

  function skuDidChnaged(line: BillLine, changed: BillLine, index: number) {
    kwlog(
      `sku-------------${index} ${getSKUKey(line)} skuChanged-------------${changed.num} x ${changed.realprice}`,
    );
    store.skuDidChnagedAtIndex(changed, index, line.mat_propdres_styleid, refillPay);
    if (!line.isFormHome || numberOf(changed.num) === numberOf(line.num)) return;
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, {
      skuKey: getSKUKey(line),
      num: baseQuantity(changed),
      groupnum: numberOf(changed.groupnum),
      billType: store.billType,
    });
  }

  function editLine(line: BillLine, index: number) {
    const needsReturnCheck = ({ num }: BillLine) =>
      line.isBeyondBackLimit === undefined &&
      numberOf(num) < 0 &&
      numberOf(num) !== numberOf(line.num) &&
      isIdSet(store.customerItemValue) &&
      store.salesBackExpire > 0;
    openLineEditor({
      sku: store.getNewSku(line),
      rounding: store.sysSetting,
      invid: billContext().invid,
      billType,
      isOnlyReturnGoods,
      noBeNegative,
      priceHidden: !params.isShowMoney(),
      canEditPirce: canEditPrice,
      canEditTotal: params.isOn('sales_computediscount_bysmalltotal'),
      discountHidden: !store.shouldShowGoodsDiscount || isSpecialPriceSKU(line),
      discountEditable: store.canEditDiscountOf(line),
      discoThanOneOpen: store.discoThanOneOpen,
      model: store.isSizeHeader ? 'tablet' : '',
      // A row of the size-header layout is a colour, so a swipe would delete all its sizes.
      zeroDeletes: store.isSizeHeader,
      ...lineEditor,
      async onConfirm(edited) {
        const now = findGroup(store.spus, line.mat_propdres_styleid)?.details[index];
        const isHeld = now && getSKUKey(now) === getSKUKey(line);
        const changed = isHeld ? withNewPrice(edited, line, now, store.sysSetting.skuPriceRound) : edited;
        if (store.isSizeHeader && numberOf(changed.num) === 0)
          return store.deleteSKU(line.mat_propdres_styleid, index, refillPay);
        skuDidChnaged(
          line,
          needsReturnCheck(changed) ? await withReturnLimit(store, changed) : changed,
          index,
        );
      },
    });
  }

  const panes: PaneOptions = {
    getPickerParams,
    isOnlyReturnGoods,
    noBeNegative,
    skuDidChanged(line, changed, index) {
      skuDidChnaged(line, changed, index);
      if (isReturnRow(changed) && !isReturnRow(line)) void store.checkBackExpire();
    },
  };

  return {
    panes,
    canEditPrice,
    getPickerParams,
    openGoodsList,
    gotoSelectMatDetail,
    goSelMatDetailToModify,
    openScanPage,
    readTags,
    editLine,
    skuDidChnaged,
  };
}

export type GoodsEntry = ReturnType<typeof useGoodsEntry>;
