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
 * Hands the host's settings and session to the kit. It stands above all screens; after a login, a change of server
 * line or of any field the host gives it a new record.
 */
export function VAREdavider({ value, children }: PropsWithChildren<{ value: ProviderValue }>) {
  // Made here, so that the arrangement of the filters is there before the first list asks for it.
  useGlobalData(ListFilterStore);

  const provided = useMemo(() => {
    const netWorkConfig = { ...netRequest.getRequestConfig(), baseURL: netRequest.getBaseUrl() };
    // The host reads the field from its own record, too.
    return Object.assign(value, { netWorkConfig });
  }, [value]);

  // Before the effects of the screens below, which read it.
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
