/*
 * Gathers the session, mode, permission to see money, font scale and theme colour, and passes them
 * to the component kit as one provider value. A change in a store renders this observer again, but
 * the nested memos keep the identity of the value unless one of their inputs differs, which spares
 * the kit's components needless renders. The scanner offer sits inside the provider, next to the
 * pages.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import type { ProviderValue } from '@client/vek-component/provider/providerValue';
import { VAREdavider } from '@client/vek-component/provider/VAREdavider';
import { observer } from 'mobx-react-lite';
import { lazy, type PropsWithChildren, useMemo } from 'react';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { useCurrentStore } from '@/hooks/useCurrentStore';
import { useFontScale } from '@/theme/FontScaleProvider';
import { useTheme } from '@/theme/useTheme';
import { ScannerOffer } from './app-state/ScannerOffer';
import { callNative } from './callNative';

/**
 * `lazy` expects a default export, so the named one is wrapped. The module is loaded when the kit
 * first renders the view.
 */
const ImageView = lazy(() =>
  import('@/components/image-view/ImageView').then((module) => ({ default: module.ImageView })),
);

/** Passes the user, language, colours and font size to the component kit. */
export const KitSettings = observer(function KitSettings({ children }: PropsWithChildren) {
  const { user, epid, isPDA } = useCurrentStore(UserStore);
  const { isVavUzo, showMode } = useCurrentStore(AppStore);
  // Called while rendering, so the observer tracks the observables it reads. The memo below then
  // compares only the result.
  const isShowMoney = useCurrentStore(BizParamsStore).isShowMoney();
  const { fontScale } = useFontScale();
  const { primaryThemeColor } = useTheme().colors;
  const { t } = useTranslation();
  // Without a session `user` is undefined, and the empty object turns each field into undefined
  // instead of throwing. `invid` and `invname` get the spelling that the kit's user info has.
  const { sn, id, mac, invid: invId, sessionid, baseURL, name, mobile, invname: invName } = user ?? {};
  const avatar = user?.shopDetailsMessage?.logofileidSigned;

  // Depends on the single fields rather than on `user`, so a new user object with the same values
  // doesn't reach the kit as a change.
  const userInfo = useMemo(
    () => ({
      epid,
      sn,
      id,
      mac,
      invId,
      isShowMoney,
      name,
      mobile,
      invName,
      avatar,
      productCode: getNetworkConfig().productCode,
    }),
    [epid, sn, id, mac, invId, isShowMoney, name, mobile, invName, avatar],
  );
  const host = useMemo(
    () => ({ appName: isVavUzo ? 'vavuzo' : 'vek', showMode, isPDA, sessionid }),
    [isVavUzo, showMode, isPDA, sessionid],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the translation function changes with the language, and the kit reads the server line itself
  const value = useMemo<ProviderValue>(
    () => ({
      ...host,
      userInfo,
      locale: i18n.locale,
      fontScaleLevel: fontScale,
      dev: __DEV__ ? 'dev' : 'prod',
      kwlog,
      callNative,
      onUnawaitedScan: scanFeedback.noBill,
      ImageView,
      theme: { primaryThemeColor },
    }),
    [host, userInfo, fontScale, primaryThemeColor, t, baseURL],
  );
  return (
    <VAREdavider value={value}>
      {children}
      <ScannerOffer />
    </VAREdavider>
  );
});
