import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import { buildCustomReportUrl } from './buildCustomReportUrl';
import { buildFactoryNewCollaborationUrl } from './buildFactoryNewCollaborationUrl';

const urlBuilders: Record<string, ((userStore: UserStore) => string) | undefined> = {
  FactoryNewCollaboration: ({ user, basicDictModel }) =>
    buildFactoryNewCollaborationUrl(user, basicDictModel),
  CustomReport: ({ user, basicDictModel }) =>
    buildCustomReportUrl(user, basicDictModel.sslUrl1, Date.now(), i18n.locale),
};

/** The route parameters of a function. The URL of a web page holds the session, so it is built on each call. */
export function resolveFunctionItemPayLoad(item: HomeFunction): HomeFunction['payLoad'] {
  if (item.payLoad || item.screen !== 'WebView') return item.payLoad;
  const url = urlBuilders[item.key]?.(container.resolve(UserStore));
  if (url === undefined) return undefined;
  kwlog(`${item.key} url: ${url.replace(/([?&]sessionId=)[^&]*/, '$1')}`);
  return { title: item.name, url };
}
