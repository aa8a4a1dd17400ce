/*
 * Holds the state of one style's detail page and carries out its actions: loading, copying,
 * creating a sub-style, putting it in the catalogue, sharing and saving media. A load fetches the
 * settings, then the record, then the stock, and turns the record into the display model
 * `goodsBaseDetail`, from which the picture and video lists are computed. Two request guards drop
 * answers that a newer request has overtaken. Actions that change the style on the server update
 * the local model and then emit a goods event, to which the detail screen responds by reloading.
 */
import {
  getDefaultGoodsImageUrl,
  getNewCloudBillMiniProgramId,
  isProduct,
} from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { sameId } from '@client/base/util/sameId';
import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { chatApp } from '@client/platform/chat-app';
import { ShareTarget } from '@client/platform/chat-app/types';
import { type ShareCallback, settleShare } from '@client/vek-component/share/settleShare';
import type { DocUrl } from '@client/vek-component/upload/imageUrls';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { sharePictures } from '@/components/image-view/exportPictures';
import { GoodsApi } from '@/core/api/GoodsApi';
import { AppStore } from '@/core/app/AppStore';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import { FileSvc } from '@/core/documents/FileSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { UserStore } from '@/core/session/UserStore';
import { shareNetImg } from '@/core/share/sharing';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { resolveIsComboStyle } from '@/pages/select-mat-flow/detail/comboStyle';
import { GoodsItemBuilder } from '../form/items/GoodsItemBuilder';
import type { GoodsFormItem } from '../form/items/goodsFormItem';
import { hasChosenProps, keysIn } from '../form/items/itemLayout';
import { readGoodsRecord } from '../record/goodsRecord';
import type { GoodsDetailsStatisticStore } from './GoodsDetailsStatisticStore';
import {
  colorSizeInfoOf,
  type GoodsBaseDetail,
  mediaInfoOf,
  otherInfoOf,
  type PictureEntry,
  priceInfoOf,
  type VideoEntry,
  withShopPrices,
} from './goodsDetailModel';

const { t } = i18n;

/**
 * Makes a callback that stays silent on success. On failure it logs the error behind the given
 * prefix and shows the error's message, or the general text if there is no error or its message is
 * empty.
 */
const reportFailedShare =
  (logPrefix: string): ShareCallback =>
  (isShared, error) => {
    if (isShared) return;
    kwlog(`${logPrefix}${error}`);
    toast.show((error as Error | undefined)?.message || t('sharingFailed'), 3);
  };

/** The detail tab of a style's page. */
@injectable()
export class GoodsBaseDetailStore {
  /**
   * Must be set before any load or action, because the requests send it as the style's key.
   */
  id = '';
  /**
   * Optional. After each record load it receives the record's `dwItem`, which the bottom bar later
   * passes on when it opens a restock.
   */
  parentStore?: GoodsDetailsStatisticStore;

  /**
   * MobX tracks only the reference here, so changing a field in place would redraw nothing. Every
   * update replaces the object, as `changeModel` and `loadGoodsCurInvNum` do.
   */
  @observable.ref model?: GoodsRecord;
  @observable.ref goodsBaseDetail?: GoodsBaseDetail;
  /** The page of `videoAndImageInfo` that is shown. */
  @observable fileIndex = 0;
  @observable showMore = false;
  /**
   * Blocks a second creation while one runs, and disables the matching action in the bottom bar.
   */
  @observable creatingSubStyle = false;
  @observable isComboStyle = false;

  /**
   * Record and stock have separate guards, so that a stock refresh does not make a running record
   * load count as outdated.
   */
  private readonly recordRequests = new LatestRequest();
  private readonly stockRequests = new LatestRequest();

  constructor(
    readonly api: GoodsApi,
    readonly userStore: UserStore,
    readonly bizParamStore: BizParamsStore,
    readonly permissionSvc: PermissionSvc,
    readonly appStore: AppStore,
    readonly buryingPointSvc: BuryingPointSvc,
    private readonly sensitiveStore: SensitiveStore,
    private readonly commonSvc: CommonSvc,
    private readonly docSvc: DocSvc,
    private readonly fileSvc: FileSvc,
    private readonly dbSvc: DBSyncSvc,
    private readonly itemBuilder: GoodsItemBuilder,
    private readonly goodsDao: GoodsDao,
  ) {
    makeObservable(this);
  }

  // Loading

  /** Rejects if the record cannot be loaded; what was shown stays. */
  async load(): Promise<void> {
    // The order matters. `detailOf` reads the settings while it builds the display model, and
    // `loadGoodsCurInvNum` throws its answer away as long as there is no display model to put it
    // in.
    await this.getSelfView();
    await this.loadGoodsForm();
    await this.loadGoodsCurInvNum();
  }

  /** Loads the property view, rights and price types unless the session has them. Never rejects. */
  async getSelfView(): Promise<void> {
    await this.itemBuilder.loadSettings().catch((error) => kwlog(`getSelfView: ${error}`));
  }

  async loadGoodsForm(): Promise<void> {
    // Taken before the first await, so that loads rank by when they started and not by when their
    // answers arrive.
    const isLatest = this.recordRequests.start();
    const model = readGoodsRecord(await this.api.fetchGoodsForm({ pk: this.id, action: 'edit' }));
    // The two lookups do not depend on each other and run together. A record without `fileid`
    // needs no signed URLs and gets an empty list. If either lookup rejects, nothing has been
    // assigned yet and the page keeps its old content.
    const [isComboStyle, signed] = await Promise.all([
      resolveIsComboStyle(model.comboFlag, this.goodsDao, this.id),
      model.fileid ? this.docSvc.batchGetImageUrls(model.fileid) : [],
    ]);
    // A newer load may have started during the awaits. Its answer is to win, so this one ends
    // without touching the state.
    if (!isLatest()) return;
    const detail = this.detailOf(model, signed);
    // One action for all fields, so that observers do not see the new record beside the old
    // display model.
    runInAction(() => {
      this.model = model;
      this.isComboStyle = isComboStyle;
      this.goodsBaseDetail = detail;
      // Has to follow the assignment of `goodsBaseDetail`, from which the page list is computed.
      // The index is kept within the new list: with 3 pages left an index of 4 becomes 2, and with
      // none min gives -1, which max lifts to 0.
      this.fileIndex = Math.max(0, Math.min(this.fileIndex, this.videoAndImageInfo.length - 1));
      if (this.parentStore) this.parentStore.dwItem = { dwid: model.dwid, dwName: model.show_dwid };
    });
  }

  /** A stock of 0 is shown empty. Never rejects. */
  async loadGoodsCurInvNum(): Promise<void> {
    const isLatest = this.stockRequests.start();
    const result = await this.api
      .fetchSkuInvList({
        curpageno: 1,
        pagesize: 0,
        search_count: 0,
        search_sum: 1,
        propdresStyleid: this.id,
      })
      .catch(() => undefined);
    // Read after the await, so the figure goes into the newest display model. Reading it earlier
    // could bring back a record that was replaced during the request.
    const detail = this.goodsBaseDetail;
    // A failed request arrives here as undefined and leaves the shown stock as it is.
    if (!result || !detail || !isLatest()) return;
    // Zero and a missing sum both give an empty string, since `Number` yields 0 or NaN. A sum of
    // 12 becomes "12".
    const invnum = Number(result.sumrow?.invnum) ? String(result.sumrow?.invnum) : '';
    runInAction(() => {
      this.goodsBaseDetail = { ...detail, baseInfo: { ...detail.baseInfo, invnum } };
    });
  }

  /**
   * Derives everything the page shows from the record, the signed URLs and the user's settings and
   * rights. The stock is not taken from the record but carried over from the previous display
   * model. Otherwise `loadGoodsForm` alone, as after a catalogue change, would blank the figure.
   */
  private detailOf(model: GoodsRecord, signed: readonly DocUrl[]): GoodsBaseDetail {
    const { bizParamStore: params, userStore } = this;
    const { code, name, delflag } = model;
    return {
      ...mediaInfoOf(model, signed),
      baseInfo: {
        code,
        name,
        isDisabled: delflag === '1',
        invnum: this.goodsBaseDetail?.baseInfo.invnum ?? '',
      },
      ...this.pricesOf(model),
      colorSizeInfo: colorSizeInfoOf(model, params.getColorName(), params.getSizeName()),
      otherInfo: otherInfoOf(model, {
        goodsPropsTds: hasChosenProps(userStore.goodsPropsTds) ? keysIn(userStore.goodsPropsTds) : [],
        isWms: this.appStore.isWms,
        isUnitManger: params.isUnitManger(),
        isMultiShop: userStore.isMultiShop,
        showsProvider: params.isSensitiveProvide(),
        showsProviderCode: this.sensitiveStore.canUseMatCodeOffer,
        showFirstPurinDate: this.bizParamStore.isOn('dres_style_show_first_purin_date'),
      }),
    };
  }

  private pricesOf(model: GoodsRecord) {
    const { bizParamStore: params } = this;
    // Without the right to see money both lists are empty, so the page draws no price rows at all.
    if (!params.isShowMoney()) return { importPriceInfo: [], secondPriceInfo: [] };
    // The shown prices come from the record with the shop's own prices, whereas the SKU price flag
    // is judged on the record as loaded.
    return priceInfoOf(this.withOwnPrices(model), {
      priceTypes: this.commonSvc.filterAvailablePriceTypeItems,
      hasSkuPriceFlag: this.itemBuilder.hasSkuPriceFlag(model),
      showsPurchasePrice: params.isSensitivePurprice(),
      showsProcessPrice:
        params.isOn('sales_aclist_use_processprice') &&
        params.hasSensitiveFieldsPermission('processunitprice').val === '1',
      showsTagPrice: params.isBrandDiscountMode(),
      round: (price) => String(params.transferPriceWithRound(price)),
    });
  }

  /**
   * Returns the record untouched unless prices are kept per shop, so callers need not check that
   * setting themselves.
   */
  private withOwnPrices(model: GoodsRecord): GoodsRecord {
    return this.bizParamStore.hasPricesPerShop()
      ? withShopPrices(model, this.userStore.user?.invid, this.commonSvc.filterAvailablePriceTypeItems)
      : model;
  }

  @action setFileIndex(index: number): void {
    this.fileIndex = index;
  }

  @action toggleMore(): void {
    this.showMore = !this.showMore;
  }

  // Actions

  /** The rows with which the form opens as a copy. Without a price entry of the shop they have the style's prices. */
  getCopyRows(): GoodsFormItem[] {
    const { model, userStore } = this;
    if (!model) return [];
    const hasEntry = model.pricedetails?.some(({ shopid }) => sameId(shopid, userStore.user?.invid));
    // `withOwnPrices` is applied only if `pricedetails` holds an entry for the user's shop.
    // Without one the record goes in as it is, and the copy starts with the prices of the style.
    return this.itemBuilder.copyRowsOf(hasEntry ? this.withOwnPrices(model) : model);
  }

  /** Reports its outcome itself, and never rejects. */
  @action async createSubStyle(): Promise<void> {
    if (this.creatingSubStyle) return;
    // Set before the first await, so two quick calls cannot both get past the check above.
    this.creatingSubStyle = true;
    const { ok } = await runWithLoading(
      async () => {
        await this.api.createSubStyle({ parentId: this.id, shopid: this.shopId });
        // A failed sync is logged and not passed on: the sub-style already exists on the server by
        // then, and a rejection would report the whole creation as failed.
        await this.dbSvc
          .syncDataWithTypes(['dres_style', 'sc_dict_color', 'sc_dict_size', 'dres_style_detail_price'], true)
          .catch((error) => kwlog(`createSubStyle syncDataWithTypes failed: ${JSON.stringify(error)}`));
      },
      {
        loading: '',
        success: t('createSubStyleSuccess'),
        failure: (error) => toast.show(error.message || t('actionFailed')),
      },
    );
    // Both changes fall into one action. The bottom bar treats either flag as "has a sub-style",
    // so its action stays disabled without a gap between them.
    runInAction(() => {
      if (ok) this.changeModel({ hasSubStyleOfCurShop: true });
      this.creatingSubStyle = false;
    });
    // Sent without a `pk`, which the detail screen takes as possibly its own style and answers
    // with a full reload.
    if (ok) emitOnBoth(EventTypes.GoodsDidChangedEvent, {});
    this.buryingPointSvc.buyingPoint(ok ? 'create_sub_style_success' : 'create_sub_style_fail');
  }

  /** With the names of colours and sizes, which the record need not have. */
  get skuPrices(): SkuPriceRow[] {
    return this.model ? this.itemBuilder.skuPricesOf(this.model) : [];
  }

  private get shopId() {
    return this.userStore.user?.invid ?? '';
  }

  @action private changeModel(changes: Partial<GoodsRecord>): void {
    // Without a loaded record this leaves `model` undefined instead of creating a partial one.
    this.model = this.model && { ...this.model, ...changes };
  }

  // The catalogue

  get isCatalogueClosed(): boolean {
    return this.bizParamStore.value('marketed_shop') === '0';
  }

  get cloudBillState() {
    return this.model?.cloudBillState;
  }

  /**
   * The local state changes only after the server has accepted. A rejection reaches the caller,
   * with neither state nor event.
   */
  async marketGoodToCloudBill(): Promise<void> {
    await this.api.marketGoodsToCloudBill({ jsonParam: { styleIds: this.id, shopId: this.shopId } });
    this.changeModel({ cloudBillState: 1 });
    emitOnBoth(EventTypes.GoodsDidChangedEvent, { pk: this.id });
  }

  /** Resolves once the card is handed to the chat app. If that refuses it, the user is told. */
  async shareGoodsToWechat(): Promise<void> {
    const { user, bizUnitId } = this.userStore;
    // The three lookups run together. A failed lookup of the program id is logged and becomes
    // undefined, so the configured id steps in below, while a failure of the shop lookup ends the
    // sharing. One picture is enough for the card.
    const [shop, program, [picture]] = await Promise.all([
      this.api.fetchCloudBillMyErpid({
        epid: bizUnitId ?? '',
        sn: String(user?.sn ?? ''),
        shopid: this.shopId,
        sessionId: user?.sessionid ?? '',
      }),
      this.api
        .getCouldBillOriginalId({})
        .catch((error) => void kwlog(`获取云单原始id失败---${error.message}`)),
      this.reachableUrlsOf(this.tempShowImgArr.slice(0, 1)),
    ]);
    // The path of the card needs this id, so without it there is nothing to share.
    if (!shop.data?.mpErpId) throw new Error(t('sharingFailed'));
    // `picture` is undefined if the style has no picture with a working URL. The thumbnail then
    // falls back to the default image, while `ownPicture` stays undefined.
    const thumbnail = picture ?? getDefaultGoodsImageUrl();
    const sharing = chatApp.shareMiniProgram({
      title: t('lookAtThisStyle'),
      desc: '',
      path: `subpackages/cloud_bill/pages/goods_detail/index?mpErpId=${shop.data.mpErpId}&spuId=${this.id}`,
      userName: program?.data?.val || getNewCloudBillMiniProgramId(),
      thumImageUrl: thumbnail,
      webpageUrl: thumbnail,
      ownUrl: thumbnail,
      ownPicture: picture,
      platformType: 1,
      miniProgramType: isProduct() ? '0' : '2',
    });
    settleShare(sharing, reportFailedShare('shareMiniProgram error --- '));
  }

  // Pictures and videos

  /** The pictures. One that has no signed URL gets the document server's read URL. */
  @computed get tempShowImgArr(): Required<PictureEntry>[] {
    return (this.goodsBaseDetail?.imageInfo ?? []).map((picture) => ({
      ...picture,
      uri: picture.uri || this.docSvc.getFirstBigImageURLFromDocIDs(picture.fileid),
    }));
  }

  get videos(): readonly VideoEntry[] {
    return this.goodsBaseDetail?.vedioInfo ?? [];
  }

  /** The pages of the media pager. */
  @computed get videoAndImageInfo(): (VideoEntry | Required<PictureEntry>)[] {
    // Videos come first, and `fileIndex` counts through the joined list: with 2 videos, index 2 is
    // the first picture.
    return [...this.videos, ...this.tempShowImgArr];
  }

  /** One URL per picture, because the chat app cannot choose among alternatives. */
  async reachableUrlsOf(pictures: readonly { uri: string }[]): Promise<string[]> {
    // New objects with just the URL are handed over, so whatever the service does to them, the
    // cached entries of `tempShowImgArr` stay unchanged.
    const copies = pictures.map(({ uri }) => ({ uri }));
    // Entries left without a URL are dropped, so the result can be shorter than the input, or
    // empty.
    return (await this.docSvc.filterEffectUrls(copies, 'uri')).map(({ uri }) => uri).filter(Boolean);
  }

  /** A chat gets all pictures, the timeline the first. */
  async shareImgToWechat(type: ShareTarget): Promise<void> {
    // An undefined end makes `slice` take all pictures: of 5, a chat gets 5 and any other target
    // 1. Cutting first spares the URL check for pictures that are not sent.
    const urls = await this.reachableUrlsOf(
      this.tempShowImgArr.slice(0, type === ShareTarget.chat ? undefined : 1),
    );
    // With no usable picture the method ends quietly and nothing is shared.
    if (!urls[0]) return;
    if (type === ShareTarget.chat) sharePictures(urls);
    else shareNetImg({ type, shareImgUrl: urls[0], shareDesc: '' }, reportFailedShare('图片分享失败:'));
  }

  /** Saves the given picture, or all. */
  saveImgToPhotoLabrary(url?: string): Promise<void> {
    // An empty string counts as no URL too, and saves all pictures.
    return url
      ? this.fileSvc.highAvailabilityDownLoadImage(url)
      : this.fileSvc.highAvailabilityBatchDownLoadImage(this.tempShowImgArr.map(({ uri }) => uri));
  }

  async saveAllVideosToPhotoLabrary(): Promise<void> {
    const urls = this.videos.map(({ videoUrl }) => videoUrl).filter(Boolean);
    if (!urls.length) throw new Error(t('noVideoToSave'));
    // The videos are saved side by side. The first failure rejects the whole call, but saves
    // already under way are not cancelled.
    await Promise.all(urls.map((url) => this.fileSvc.saveVideo(url)));
  }
}
