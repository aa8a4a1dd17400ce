import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useCommonParams } from '@client/vek-component/provider/commonParams';
import { type PropsWithChildren, useMemo } from 'react';
import { WebAppContext } from './WebAppContext';

/** Supplies what the package's screens pass to the web application. Mount it inside the component kit's provider. */
export function VAREdavider({ children }: PropsWithChildren) {
  const { locale, userInfo, netWorkConfig } = useCommonParams();
  const value = useMemo(
    () => ({
      baseUrl: getNetworkConfigParams().vekWebView,
      locale,
      commonData: {
        requestCommonParam: netWorkConfig?.commonParams,
        userInfo: { ...userInfo, baseURL: netWorkConfig?.baseURL },
      },
    }),
    [locale, userInfo, netWorkConfig],
  );
  return <WebAppContext value={value}>{children}</WebAppContext>;
}
