/*
 * Carries out what the catalogue's page asks for: sharing a mini program card, launching a mini
 * program or opening the deliveries. Its arrow function members are registered as message
 * handlers, so they work without a bound receiver. Sharing combines the page's payload with an id
 * fetched from the server and the user's share settings before it hands a card to `ShareSvc`. The
 * only state kept here is the flag that stops a second share from overlapping the first.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { UnavailableError } from '@client/platform/unavailable';
import { GoodsApi } from '@/core/api/GoodsApi';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { type ShareCard, ShareSvc } from '@/core/share/ShareSvc';
import { resolveShareImageSources } from '@/core/share/shareImageGuards';
import { AppMarketSvc } from '@/pages/web-view/AppMarketSvc';
import { toastShareFailure } from '@/pages/web-view/WebViewEventSvc';

interface LaunchPayload {
  userName: string;
  path: string;
  /** Unlike the share payload, with a lower-case p. */
  miniprogramType?: string | number;
}

/** What the catalogue's page can ask the client to do. Payloads come from the page and are not validated before. */
@injectable()
export class CloudBillStore {
  private isSharing = false;

  constructor(
    readonly appMarketSvc: AppMarketSvc,
    readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly goodsApi: GoodsApi,
    private readonly shareSvc: ShareSvc,
  ) {}

  /**
   * Read afresh on each access; without a user the shop id is passed as an empty string.
   */
  get url(): string {
    return this.appMarketSvc.cloudBillURL(String(this.userStore.user?.invid ?? ''));
  }

  /** Ignored while an earlier card is being prepared. */
  readonly share = async (data: unknown): Promise<void> => {
    if (this.isSharing) {
      kwlog('云单分享进行中，忽略重复的分享事件');
      return;
    }
    // Set before the first `await`, so a message that arrives during the id request already finds
    // it.
    this.isSharing = true;
    // The flag is cleared in `finally`, as a share that throws would otherwise block all later
    // ones.
    try {
      const payload = (data ?? {}) as Partial<ShareCard>;
      // The server's id wins; the page's own is used when the request fails or returns nothing.
      const userName = (await this.loadUserName()) || payload.userName;
      const { thumbUrl, hdUrl } = resolveShareImageSources(payload);
      const { webPageUrl } = this.userStore.miniprogamShareConfig;
      kwlog(
        `获取云单分享参数:${JSON.stringify({ ...payload, userName, thumbUrl, hdUrl })}webPageUrl = ${webPageUrl}`,
      );
      // A missing type counts as 0. The card holds it as text, so 2 becomes '2'.
      const { title, desc, path, miniProgramType = 0 } = payload;
      const card: ShareCard = {
        ...{ title, desc, path, userName },
        thumImageUrl: thumbUrl,
        hdImageUrl: hdUrl,
        guardImageSize: true,
        webpageUrl: webPageUrl,
        platformType: 1,
        miniProgramType: String(miniProgramType),
      };
      await this.shareSvc.shareMiniProgram(card, toastShareFailure);
    } finally {
      this.isSharing = false;
    }
  };

  readonly launch = (data: unknown): void => {
    // Destructuring null would throw, and a plain string has none of the fields.
    if (!data || typeof data !== 'object') return;
    const { userName, path, miniprogramType } = data as LaunchPayload;
    // '1' becomes 1, while 'x' gives NaN and a missing type does too, and both end as 0.
    const program = { userName, path, miniProgramType: Number(miniprogramType) || 0 };
    this.shareSvc.launchMiniProgram(program, (isLaunched, error) => {
      if (!isLaunched)
        toast.show(
          i18n.t(error instanceof UnavailableError ? '_share.noMiniPrograms' : 'openMiniProgramFailed'),
          2,
        );
    });
  };

  readonly openDeliveries = (): void => {
    const route = this.bizParamsStore.getCurrentDeliverModeRoute();
    const { invid = '', invname } = this.userStore.user ?? {};
    // Only this route takes a shop, and its id must be text; the other routes are opened without
    // parameters.
    if (route === 'SaleBillByOrderList') master_navigate(route, { shopId: String(invid), shopName: invname });
    else master_navigate(route);
  };

  /**
   * A failed request is logged and gives undefined, so that sharing can go on with the page's id.
   */
  private async loadUserName(): Promise<string | undefined> {
    try {
      return (await this.goodsApi.getCouldBillOriginalId({})).data?.val;
    } catch (error) {
      kwlog(`获取云单原始id失败:${(error as Error).message}`);
      return undefined;
    }
  }
}
