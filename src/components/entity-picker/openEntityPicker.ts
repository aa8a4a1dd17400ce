import { container } from '@client/base/container/storeContainer';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { OpenRoute, RouteParams } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import type { PickerRow } from './pickerRow';

/** The route name of each picker as the first page of a side panel. */
const PANEL_NAMES = {
  BrandSelect: 'BrandSelectPad',
  CitySelect: 'CitySelectPad',
  CustomerCateSelect: 'CustomerCateSelectPad',
  CustomerSelect: 'CustomerSelect1Pad',
  PackStatusSelect: 'PackStatusSelectPad',
  ProviderSelect: 'ProviderSelectPad',
  ShopSelect: 'ShopSelectPad',
  StaffSelect: 'StaffSelectPad',
};

export type PickerRoute = keyof typeof PANEL_NAMES;

/** Shows a picker in a side panel. The panel closes itself after the pick: the callback must not hide it again. */
export function showPickerPanel<Name extends PickerRoute>(route: Name, params: RouteParams<Name>): void {
  const completeHanlder = (rows: PickerRow<never>[]) => {
    panel.hide();
    params.completeHanlder?.(rows);
  };
  const panel = showSidePanel(
    {
      route,
      name: PANEL_NAMES[route],
      params: { ...params, completeHanlder, ...(route === 'ShopSelect' && { canSort: false }) },
    },
    { morePages: [{ route: 'ProviderAdd', params: { isPadBilling: true } }] },
  );
}

/** Opens a picker in a side panel in the pad's landscape layout, and with `open` everywhere else. */
export function openEntityPicker<Name extends PickerRoute>(
  open: OpenRoute,
  route: Name,
  params: RouteParams<Name>,
): void {
  if (container.resolve(UserStore).horizontalMode) showPickerPanel(route, params);
  else open(route, params);
}
