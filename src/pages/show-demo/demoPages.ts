import type { ComponentType } from 'react';
import { ButtonsDemo } from './ButtonsDemo';
import { CalendarDemo } from './CalendarDemo';
import { CountingDemo } from './CountingDemo';
import { DatesDemo } from './DatesDemo';
import { FlowDemo } from './FlowDemo';
import { FormDemo } from './FormDemo';
import { HeadersDemo } from './HeadersDemo';
import { IconsDemo } from './IconsDemo';
import { KitControlsDemo } from './KitControlsDemo';
import { KitSelectDemo } from './KitSelectDemo';
import { KitBusinessDemo, RoleDemo, ShopPricesDemo } from './kitBusinessDemos';
import { KitFilterDemo, KitListDemo } from './kitListDemos';
import { LineChoiceDemo } from './LineChoiceDemo';
import { ListStoreDemo } from './ListStoreDemo';
import { OverlaysDemo } from './OverlaysDemo';
import { PickingPrintDemo } from './PickingPrintDemo';
import { PicturesDemo } from './PicturesDemo';
import { ReportDemo } from './ReportDemo';
import { ShopsDemo } from './ShopsDemo';
import { SkuSpreadDemo } from './SkuSpreadDemo';
import { SplitDemo } from './SplitDemo';
import { TabBarDemo } from './TabBarDemo';
import { TablesDemo } from './TablesDemo';
import { TabsDemo } from './TabsDemo';
import { TouchStickersDemo } from './TouchStickersDemo';

/** The gallery's pages, by their name in the URL. */
export const demoPages: Record<string, ComponentType> = {
  buttons: ButtonsDemo,
  headers: HeadersDemo,
  overlays: OverlaysDemo,
  icons: IconsDemo,
  kit: KitControlsDemo,
  kitList: KitListDemo,
  listStore: ListStoreDemo,
  kitFilter: KitFilterDemo,
  kitSelect: KitSelectDemo,
  kitBusiness: KitBusinessDemo,
  counting: CountingDemo,
  lineChoice: LineChoiceDemo,
  skuSpread: SkuSpreadDemo,
  role: RoleDemo,
  shopPrices: ShopPricesDemo,
  tabs: TabsDemo,
  tabBar: TabBarDemo,
  dates: DatesDemo,
  shops: ShopsDemo,
  calendar: CalendarDemo,
  flow: FlowDemo,
  split: SplitDemo,
  form: FormDemo,
  pictures: PicturesDemo,
  pickingPrint: PickingPrintDemo,
  tables: TablesDemo,
  report: ReportDemo,
  touchStickers: TouchStickersDemo,
};
