import { container, singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { KWError, NetErrorType } from '@client/base/request/KWError';
import { isIdSet } from '@client/base/util/isIdSet';
import { PressGuard } from '@client/base/util/PressGuard';
import { permissionMap } from '@client/contract/permissions';
import type { CodeGoods } from '@client/contract/scan';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { alert } from '@client/vek-component/dialogs/kitAlert';
import {
  localParseCode,
  locationCodePrefixByName,
  type ParsedCode as RuleCode,
} from '@client/vek-component/scan/localParseCode';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { runInAction } from 'mobx';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { TransferApi } from '@/core/api/TransferApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';
import type { Color } from '@/core/database/entities/Color';
import type { Size } from '@/core/database/entities/Size';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type ColorSizeLine, orderByColor } from './orderByColor';
import { ScanApi } from './ScanApi';
import { isSold, UNI_CODE_KEY, uniCodesOf } from './uniCodes';

export interface ParsedCode {
  type: RuleCode['type'] | 'goodsCode';
  info: RuleCode['info'];
}

/** The SKU behind a code. Each id is there in both spellings, as text. */
export interface StyleCodeResult {
  styleid: string;
  colorid: string;
  sizeid: string;
  styleId: string;
  colorId: string;
  sizeId: string;
  /** Absent when the local dictionary lacks it. */
  color?: Color;
  /** Absent when the local dictionary lacks it. */
  size?: Size;
  /** The style's name, code and pictures, and the names of colour and size, as far as this device knows them. */
  name?: string;
  code?: string;
  fileid?: string;
  colorName?: string;
  sizeName?: string;
  /** Set when the scanned text was a unique code. */
  uniCode?: string;
}

const ROUTING_INTERVAL_MS = 2000;

/** The bill kind in a "V" code. */
const Scene = { saleOrder: '1', transferOut: '3', delivery: '4' };

function refuse(reason: TextKey): void {
  scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  toast.show(i18n.t(reason));
}

/** Decides what a scanned text is, and loads what it names. */
@singleton()
export class ScanDataSvc {
  private readonly sizeItemMap = new Map<string, Size>();
  private readonly _pendingUniCodeOccupiedChecks = new Map<string, Promise<boolean>>();
  // The guard also drops a call at exactly its interval.
  private readonly routingGuard = new PressGuard(ROUTING_INTERVAL_MS - 1);

  constructor(
    private readonly saleApi: SaleFlowApi,
    private readonly bizParamStore: BizParamsStore,
    private readonly transferApi: TransferApi,
    private readonly permissionSvc: PermissionSvc,
    private readonly goodsDetailDao: GoodsDetailDao,
    private readonly colorSizeDao: ColorSizeDao,
    private readonly goodsDao: GoodsDao,
    private readonly scanApi: ScanApi,
    private readonly appStore: AppStore,
    private readonly userStore: UserStore,
  ) {}

  /** Classifies a code. Rejects when there is no text. */
  readonly parseCode = async ({ code }: { code: string | undefined }): Promise<ParsedCode> => {
    if (typeof code !== 'string') throw new Error(i18n.t('nothingFoundForCode'));
    const byRule = localParseCode({ code });
    if (!byRule) kwlog(`parseCode localParseCode 无法识别，按无规则码兜底 code = ${code}`);
    else if (byRule.type !== 'notRuleCode') return byRule;

    const result = (await this.asLocationName(code)) ?? { type: 'goodsCode', info: { code } };
    kwlog(`parseCode result = ${JSON.stringify(result)}`);
    return result;
  };

  private async asLocationName(code: string): Promise<ParsedCode | undefined> {
    if (!this.bizParamStore.isSupportNoRuleLocatCode) return undefined;
    if (await this.goodsDetailDao.getGoodsDetailWithBarcode(code)) return undefined;
    return localParseCode({ code: locationCodePrefixByName + code });
  }

  /** Opens the page that a code leads to. Calls within two seconds of an accepted one are dropped. */
  readonly scanCodeByData = async (text: string): Promise<void> => {
    const routed = this.routingGuard.onPress(() => this.route(text));
    if (!routed) refuse('lastScanRunning');
    await routed;
  };

  private async route(text: string): Promise<void> {
    kwlog(`scan qrCode = ${text}`);
    if (text.includes('https')) {
      if (text.includes('bId=')) this.checkPackageData(text);
      else if (text.includes('sn=')) this.checkScanInStorage(text);
    } else if (text.includes('V')) await this.checkVBillData(text);
    else if (text.includes('billid=')) await this.checkBillidData(text);
    else await this.scanGoodsCode(text);
  }

  checkPackageData(text: string): void {
    const id = text.split('bId=')[1]?.split('&')[0];
    if (id === undefined) {
      refuse('nothingFoundForCode');
      return;
    }
    kwlog(`pack billid = ${id}`);
    detail_navigate('CheckGoodsForm', { id, type: 'delivery' });
  }

  async checkBillidData(text: string): Promise<void> {
    const pk = text.split('billid=')[1] ?? '';
    kwlog(`billId2 = ${pk}`);
    try {
      await this.openDelivery(pk);
    } catch (deliveryError) {
      kwlog(`scan qrCode error1 ${JSON.stringify(deliveryError)}`);
      await this.openSaleOrder(pk).catch((error) => {
        refuse('nothingFoundForCode');
        kwlog(`scan qrCode error2 ${error}`);
      });
    }
  }

  async checkVBillData(text: string): Promise<void> {
    const [head = '', ...rest] = text.split('V');
    if (rest.length === 0 || head.length <= 2) return;
    const billid = head.slice(0, -2);
    const scene = head.at(-2);
    kwlog(`billid = ${billid} scene = ${scene}`);
    try {
      if (scene === Scene.saleOrder) return await this.openSaleOrder(billid);
      if (scene === Scene.transferOut) return await this.openTransferOut(billid);
      if (scene === Scene.delivery) return await this.openDelivery(billid);
    } catch (error) {
      kwlog(`scan qrCode error3 ${error}`);
    }
    await this.scanGoodsCode(text);
  }

  async scanGoodsCode(barcode: string): Promise<void> {
    try {
      const id = await this.styleOfBarcode(barcode);
      if (isIdSet(id)) detail_navigate('GoodsDetails', { id, showTab: ['detail'] });
      else refuse('nothingFoundForCode');
    } catch (error) {
      alertHelper.alert(toError(error));
    }
  }

  /**
   * The id of a barcode's style. The server is asked for a barcode that is not in the local table, since another device may
   * have just created it. Rejects when it could not be reached.
   */
  async styleOfBarcode(barcode: string): Promise<string | undefined> {
    const sku = await this.goodsDetailDao.getGoodsDetailWithBarcode(barcode);
    if (sku) return sku.styleid;
    const unsynced = await goodsIn(this.scanApi.getDresStyleByBarcode({ barcode }));
    return unsynced && String(unsynced.styleId);
  }

  checkScanInStorage(text: string): void {
    if (!this.permissionSvc.hasPermission(permissionMap.purchase.scanInStorage.id)) return;
    detail_navigate('ScanInStorage', { url: stringUtil.decodeURL(text) });
  }

  private async openDelivery(pk: string): Promise<void> {
    const query = { jsonparam: { pk } };
    await (this.bizParamStore.getUseSaleSeparate()
      ? this.saleApi.pickingGoodsDetailOweMode(query)
      : this.transferApi.checkGoodsDetailOrderMode(query));
    detail_navigate('CheckGoodsForm', { id: pk, type: 'delivery' });
  }

  private async openTransferOut(pk: string): Promise<void> {
    await this.transferApi.getTransferOutDetail({ jsonparam: { pk } });
    detail_navigate('CheckGoodsForm', { id: pk, type: 'transferOut' });
  }

  private async openSaleOrder(billid: string): Promise<void> {
    await this.saleApi.fetchSalesBillByOrderForm({ jsonparam: { billid, action: 'add' } });
    detail_navigate('SaleBillByOrderForm', { id: billid });
  }

  /** Resolves to nothing after a failure, which it reports with a sound and an alert unless `silent`. */
  async getLocInfoByCode({ type, info }: ParsedCode, options: { invId?: Id; silent?: boolean } = {}) {
    try {
      return await container.resolve(InvLocatApi).getInvLocatInfo({
        locatId: info.locId,
        invId: options.invId || this.userStore.user?.invid,
        locatName: info.locName,
        ...(type === 'locationCodeHW' && { locatNo: info.code }),
      });
    } catch (error) {
      if (!options.silent) {
        scanSound.playSound(scanSound.ADD_MAT_INTERRUPT_FILE);
        alert(toError(error).message);
      }
      return undefined;
    }
  }

  /**
   * The goods behind a barcode or a unique code, or nothing. A barcode in the local table needs no request.
   * Rejects when the server had to be asked and could not be reached.
   */
  async loadStyleResultByCode(code: string): Promise<StyleCodeResult | undefined> {
    if (!code) return undefined;
    const sku = await this.goodsDetailDao.getGoodsDetailWithBarcode(code);
    if (sku) return this.styleResult({ styleId: sku.styleid, colorId: sku.colorid, sizeId: sku.sizeid });

    if (this.bizParamStore.isEnableUinCode()) {
      const piece = await goodsIn(this.scanApi.parseUniCode({ uniCode: code }));
      if (piece) return { ...(await this.styleResult(piece)), uniCode: code };
    }
    // A barcode that another device has just created is not in the local table yet.
    const unsynced = await goodsIn(this.scanApi.getDresStyleByBarcode({ barcode: code }));
    return unsynced && this.styleResult(unsynced);
  }

  private async styleResult(goods: CodeGoods): Promise<StyleCodeResult> {
    const styleId = String(goods.styleId);
    const colorId = String(goods.colorId ?? '');
    const sizeId = String(goods.sizeId ?? '');
    const [style, color, size] = await Promise.all([
      this.goodsDao.getGoodsWithID(styleId),
      this.colorSizeDao.getColorItem(colorId),
      this.colorSizeDao.getSizeItem(sizeId),
    ]);
    return {
      styleid: styleId,
      colorid: colorId,
      sizeid: sizeId,
      styleId,
      colorId,
      sizeId,
      color,
      size,
      name: style?.name,
      code: style?.code,
      fileid: style?.fileid,
      colorName: color?.name,
      sizeName: size?.name,
    };
  }

  billHasSameUniCodeSku(lines: readonly object[] | undefined, code: string, key = UNI_CODE_KEY): boolean {
    return lines?.some((line) => uniCodesOf(line, key).includes(code)) ?? false;
  }

  /** Adds a code to a line in place. A line that holds `count` codes or more is cut to `count` instead. */
  updateUniCode<Line extends object>(update: {
    data: Line;
    count: number;
    code?: string;
    key?: string;
  }): Line {
    const { data, count, code, key = UNI_CODE_KEY } = update;
    if (!this.bizParamStore.isEnableUinCode()) return data;
    const held = uniCodesOf(data, key);
    const isFull = held.length > 0 && held.length >= count;
    const codes = isFull ? held.slice(0, count) : [...held, ...(code ? [code] : [])];
    return Object.assign(data, { [key]: [...new Set(codes)] });
  }

  /** In strict mode, whether the piece is sold already. Concurrent checks of one code share a request. */
  isUniCodeOccupied(uniCode: string): Promise<boolean> {
    const { bizParamStore, _pendingUniCodeOccupiedChecks: pending } = this;
    if (!bizParamStore.isEnableUinCode() || !bizParamStore.isEnableUniCodeStrictMode()) {
      return Promise.resolve(false);
    }
    const check = pending.get(uniCode) ?? this.checkOccupied(uniCode).finally(() => pending.delete(uniCode));
    pending.set(uniCode, check);
    return check;
  }

  private async checkOccupied(uniCode: string): Promise<boolean> {
    try {
      const { dataList = [] } = await this.scanApi.getUniCodeBill({ uniCode });
      return isSold(dataList);
    } catch (error) {
      kwlog(`isUniCodeOccupied error = ${error}`);
      throw error;
    }
  }

  /**
   * In the warehouse modes, replaces each style's `details` by a list ordered by colour and size. It orders the
   * lines that the styles hold once the sizes are read, and stops at a style with an unknown size. Never rejects.
   */
  async sortSpusByColor<Line extends ColorSizeLine>(
    spus: readonly { details: readonly Line[] }[],
  ): Promise<void> {
    if (!this.appStore.isWms) return;
    const sizeIdOf = (line: Line) => String(line.mat_propdres_sizeid);
    await this.cacheSizes(() => spus.flatMap(({ details }) => details.map(sizeIdOf)));

    const sizeOf = (line: Line) => this.sizeItemMap.get(sizeIdOf(line));
    runInAction(() => {
      for (const spu of spus) {
        if (!spu.details.every(sizeOf)) return;
        spu.details = orderByColor(spu.details, (line) => Number(sizeOf(line)?.parenttypeid));
      }
    });
  }

  /** Repeats until no more sizes are found, since lines may be added while it waits. */
  private async cacheSizes(neededIds: () => string[]): Promise<void> {
    const missing = neededIds().filter((id) => !this.sizeItemMap.has(id));
    if (missing.length === 0) return;
    const sizes = await this.colorSizeDao.getSizeItemsWithSids(missing).catch((error) => {
      kwlog(`sortSpusByColor error = ${error}`);
      return [];
    });
    for (const size of sizes) this.sizeItemMap.set(size.sid, size);
    if (sizes.length > 0) await this.cacheSizes(neededIds);
  }
}

/** The server reports an unknown code with a refusal or with a response that has no style. */
async function goodsIn(lookup: Promise<CodeGoods>): Promise<CodeGoods | undefined> {
  try {
    const goods = await lookup;
    return isIdSet(goods.styleId) ? goods : undefined;
  } catch (error) {
    if (error instanceof KWError && error.type === NetErrorType.BusinessError) return undefined;
    throw error;
  }
}
