import { getNetworkConfig, getNetworkConfigParams } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AppMarketConfig } from '@client/contract/settings';
import { makeObservable, observable, runInAction } from 'mobx';
import { AppMarketApi } from './AppMarketApi';

/** The addresses of the market's web pages. They are valid once `loadConfig` has resolved. */
@singleton()
export class AppMarketSvc {
  @observable.ref appMarketConfig?: AppMarketConfig;

  constructor(private readonly api: AppMarketApi) {
    makeObservable(this);
  }

  readonly loadConfig = async (): Promise<void> => {
    const { data } = await this.api.fetchAppMarketConfig();
    if (!data?.token) throw new Error(i18n.t('pageFailed'));
    runInAction(() => {
      this.appMarketConfig = data;
    });
  };

  get eSignatureURL(): string {
    return this.urlOf('eSignature');
  }
  get aggregatePayURL(): string {
    return this.urlOf('aggregatePay');
  }
  get smsMarketingURL(): string {
    return this.urlOf('smsMarketing');
  }

  /** The catalogue's management page of a shop. Its query follows the page's own route in the fragment. */
  cloudBillURL(shopId: string): string {
    const query = new URLSearchParams({
      token: this.appMarketConfig?.token ?? '',
      shopId,
      locale: i18n.locale,
    });
    return `${getNetworkConfigParams().cloudBillUrl}?${query}`;
  }

  private urlOf(page: string): string {
    return `${getNetworkConfig().amktwebUrl}/${page}?token=${encodeURIComponent(this.appMarketConfig?.token ?? '')}`;
  }
}
