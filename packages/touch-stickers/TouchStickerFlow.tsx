/*
 * Mounts the package's pages for one host. The host's config and services go into a context, the
 * theme provider sits inside it, and BizWrap sits inside both, so that the screens it shows can
 * read either. The page and the optional code decide where the flow begins and what it is about.
 */
import { BizWrap, type FlowRoute } from '@client/vek-component/flow/BizWrap';
import { useMemo } from 'react';
import type { DefaultConfig } from './contract/Config';
import { type HostServices, TouchStickerContext } from './contract/TouchStickerContext';
import { AddWechatTipsScreen } from './screens/AddWechatTipsScreen';
import { BindScreen } from './screens/BindScreen';
import { BindSuccessScreen } from './screens/BindSuccessScreen';
import { DetailsScreen } from './screens/DetailsScreen';
import { EditScreen } from './screens/EditScreen';
import { RecordScreen } from './screens/RecordScreen';
import { ShareScreen } from './screens/ShareScreen';
import { ShopSelectionScreen } from './screens/ShopSelectionScreen';
import { SortScreen } from './screens/SortScreen';
import { StatScreen } from './screens/StatScreen';
import { TouchStickerSelectionScreen } from './screens/TouchStickerSelectionScreen';
import { TouchStickerThemeProvider } from './theme/TouchStickerThemeProvider';
import type { TouchStickerTheme } from './theme/touchStickerTheme';
import type { TouchStickerPages } from './usePackageNavigation';

/** Shows the page that opened it behind it. */
const overlay = { presentation: 'transparentModal' } as const;

/**
 * The type ties each name to a key of TouchStickerPages, so a misspelt route does not compile. A
 * key without an entry does compile, so a new page has to be added here by hand.
 */
const pages: (FlowRoute & { name: keyof TouchStickerPages })[] = [
  { name: 'TouchStickerBind', component: BindScreen },
  { name: 'TouchStickerBindSuccess', component: BindSuccessScreen },
  { name: 'TouchStickerDetails', component: DetailsScreen },
  { name: 'TouchStickerEdit', component: EditScreen },
  { name: 'TouchStickerRecords', component: RecordScreen },
  { name: 'TouchStickerSelection', component: TouchStickerSelectionScreen, options: overlay },
  { name: 'TouchStickerShare', component: ShareScreen },
  { name: 'TouchStickerShopSelection', component: ShopSelectionScreen, options: overlay },
  { name: 'TouchStickerSort', component: SortScreen },
  { name: 'TouchStickerStat', component: StatScreen },
  { name: 'TouchStickerWechatTips', component: AddWechatTipsScreen, options: overlay },
];

interface TouchStickerFlowProps {
  /**
   * Becomes the initial route, so it needs an entry in the table above.
   */
  page: keyof TouchStickerPages;
  /** The sticker that the first page is about. */
  code?: string;
  /**
   * Best kept as the same object between renders, since a new one renews the context value below.
   */
  config: DefaultConfig;
  other: HostServices;
  /**
   * May hold just some of the theme's properties; it goes to the theme provider as it is.
   */
  theme?: Partial<TouchStickerTheme>;
  /** Called when the user leaves the first page. */
  onBack(): void;
}

/** The package's pages for one host. */
export function TouchStickerFlow({ page, code, config, other, theme, onBack }: TouchStickerFlowProps) {
  // Context readers render again when the value's identity changes, so an object made on each
  // render would update them all for nothing.
  const value = useMemo(() => ({ config, other }), [config, other]);
  // Without a code this is still an object, with code undefined.
  const bizParams = useMemo(() => ({ code }), [code]);
  return (
    <TouchStickerContext value={value}>
      <TouchStickerThemeProvider theme={theme}>
        <BizWrap routes={pages} initRoute={page} bizParams={bizParams} onBack={onBack} />
      </TouchStickerThemeProvider>
    </TouchStickerContext>
  );
}
