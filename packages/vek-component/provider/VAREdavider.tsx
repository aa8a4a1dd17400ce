import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n, setLanguage } from '@client/base/i18n/i18n';
import { isLocaleTag } from '@client/base/i18n/locales';
import { netRequest } from '@client/base/request/netRequest';
import { ThemeContext, useTheme } from '@client/base/theme/theme';
import { type PropsWithChildren, useEffect, useLayoutEffect, useMemo } from 'react';
import { ListFilterStore } from '../filter/ListFilterStore';
import { PDAScanner } from '../scan/PDAScanner';
import { TextLevelContext, textLevelOf } from '../text/textScale';
import { withAccent } from '../theme/theme';
import { VAREdaviderContext } from './commonParams';
import { GlobalData } from './GlobalData';
import { defaultTheme, type ProviderValue } from './providerValue';

/**
 * Passes the host's settings and session to the kit. Mount it above all screens, and pass a new object after
 * a login, a server line switch or a change to any field.
 */
export function VAREdavider({ value, children }: PropsWithChildren<{ value: ProviderValue }>) {
  // Created here, so that the filter arrangement has loaded before the first list needs it.
  useGlobalData(ListFilterStore);

  const provided = useMemo(() => {
    const netWorkConfig = { ...netRequest.getRequestConfig(), baseURL: netRequest.getBaseUrl() };
    // Intended: the value is mutated, because the host also reads this field from its own object.
    return Object.assign(value, { netWorkConfig });
  }, [value]);

  // A layout effect, so that it runs before the screens' effects that read the value.
  useLayoutEffect(() => {
    GlobalData.provider = { ...provided, theme: { ...defaultTheme, ...provided.theme } };
  });

  const { locale } = provided;
  useEffect(() => {
    if (isLocaleTag(locale) && locale !== i18n.locale) setLanguage(locale);
  }, [locale]);

  const hostTheme = useTheme();
  const accent = provided.theme?.primaryThemeColor;
  const theme = useMemo(() => withAccent(hostTheme, accent), [hostTheme, accent]);

  return (
    <VAREdaviderContext value={provided}>
      <TextLevelContext value={textLevelOf(provided)}>
        <ThemeContext value={theme}>{children}</ThemeContext>
        <PDAScanner />
      </TextLevelContext>
    </VAREdaviderContext>
  );
}
