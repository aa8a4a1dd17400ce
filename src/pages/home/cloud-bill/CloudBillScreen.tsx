/*
 * Shows the online catalogue's web page, as a screen or as a tab, and connects the page's messages
 * to the client. The market configuration is loaded first; then the page is mounted, fixes its URL
 * and builds a bridge that hands messages to `CloudBillStore`. A title sent by the page travels up
 * to the header. Changed goods alter the key around the loader, which starts the whole sequence
 * again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { WebLoadError, WebPage } from '@client/platform/web-view/types';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useMemo, useRef, useState } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { AppMarketEventType } from '@/pages/web-view/AppMarketEventType';
import { PageBridge } from '@/pages/web-view/PageBridge';
import { WebPageView } from '@/pages/web-view/WebPageView';
import { CloudBillStore } from './CloudBillStore';

const LAUNCH_MINI = 'launchMini';
const OPEN_BILL = 'openVEKBill';
const SET_TITLE = 'setTitle';
/** A message may hold a whole image. */
const MOST_LOGGED = 2000;

/** Must be mounted after the trust login, whose token the URL holds. */
function CataloguePage({ setTitle }: { setTitle(title: string): void }) {
  const store = useLocalStore<CloudBillStore>();
  const { t } = useTranslation();
  const page = useRef<WebPage>(null);
  // Another page's trust login must not reload this one.
  const [url] = useState(() => store.url);

  // The bridge is built once per mounted page, as neither the URL nor the state setter changes.
  // The store's handlers can be passed bare because they are arrow functions. `post` looks up the
  // ref at call time, since it is still null during the first render.
  const { handleMessage } = useMemo(
    () =>
      new PageBridge({
        url,
        onMessage: ({ nativeEvent }) => kwlog(`handleMessage:data:${nativeEvent.data.slice(0, MOST_LOGGED)}`),
        post: (text, origin) => page.current?.postMessage(text, origin),
        setTitle,
        handlers: new Map([
          [AppMarketEventType.shareWxMiniProgram, store.share],
          [LAUNCH_MINI, store.launch],
          [OPEN_BILL, store.openDeliveries],
          [SET_TITLE, (title: unknown) => setTitle(String(title ?? ''))],
        ]),
      }),
    [store, url, setTitle],
  );

  // Returning true tells the view that the failure is dealt with; false leaves it to show its
  // error page with the retry text.
  function goBackAfter({ code, description, url: failedUrl }: WebLoadError): boolean {
    // The query holds the token.
    kwlog(`云单h5加载出错了onERROR,code:${code},desc:${description},url:${failedUrl.split('?')[0]}`);
    // Without a mounted page or an earlier entry in its history there is nothing to return to.
    if (!page.current?.goBack()) return false;
    toast.show(punctuate`${t('somethingWentWrong')}（${code}）`);
    return true;
  }

  return (
    <WebPageView
      ref={page}
      url={url}
      retryText={t('tapToRetry')}
      onMessage={handleMessage}
      onError={goBackAfter}
    />
  );
}

/** Changes when the screen is focused again after goods have changed, since the page doesn't hear of that. */
function useGoodsVersion(): number {
  const isFocused = useScreenFocus();
  const [version, setVersion] = useState(0);
  // `version` counts changes at once, while `shown` catches up only in focus. Three changes made
  // on another screen move it from 0 to 3 in one step, so the page reloads once.
  const [shown, setShown] = useState(version);
  const onChange = () => setVersion((count) => count + 1);
  useEvent(EventBus, EventTypes.GoodsDidChangedEvent, onChange);
  useEvent(EventBus, EventTypes.CatalogueChanged, onChange);
  // Setting state while rendering makes React render again right away; the two values are then
  // equal, so this ends after one extra pass.
  if (isFocused && shown !== version) setShown(version);
  return shown;
}

function CloudBill({ isTab }: { isTab?: boolean }) {
  const { appMarketSvc } = useLocalStore<CloudBillStore>();
  const { t } = useTranslation();
  const [ownTitle, setTitle] = useState('');
  // An empty title, which is also what a null from the page becomes, falls back to the translated
  // name.
  const title = ownTitle || t('cloud_bill');
  // A new key remounts the loader and its child. Both are needed: the child keeps the URL of its
  // first render and would go on using the old token.
  const body = (
    <WhenLoaded key={useGoodsVersion()} load={appMarketSvc.loadConfig}>
      <CataloguePage setTitle={setTitle} />
    </WhenLoaded>
  );
  if (!isTab) return <HeaderPage titleItem={title}>{body}</HeaderPage>;
  return (
    <>
      <NavigationHeader leftItemHidden titleItem={title} />
      {body}
    </>
  );
}

/** The management page of the shop's online catalogue. */
export const CloudBillScreen = withLocalStore(() => <CloudBill />, CloudBillStore);
export const CloudBillTab = withLocalStore(() => <CloudBill isTab />, CloudBillStore);
