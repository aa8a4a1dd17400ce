import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { CustomHomePageConfig } from '@/core/session/UserStore';

export const CLASSIC_MENU = 'superHomePage';

/** The classic layout: two lists of function keys, and whether the home shows its search button. */
export interface ClassicMenu {
  headerKeys: string[];
  centerKeys: string[];
  showsMore: boolean;
}

export const DEFAULT_CENTER_KEYS: readonly string[] = [
  'GoodsList',
  'Customer',
  'Provider',
  'SaleOrderBillList',
  'DeliverImmediately',
  'HomeInvGroup',
  'HomeSumGroup',
  'PrintBarCodeBatch',
  'PrintTemplateScreen',
];

export const defaultHeaderKeys = (bizParamsStore: BizParamsStore): string[] => [
  'SaleBillForm',
  'SaleBillList',
  'SalePendingBillList',
  'Scan',
  bizParamsStore.getUseSaleSeparate() ? 'PurchaseOrder' : 'SaleOrderBill',
];

/** The parts that the stored menu sets. An empty list stands for the defaults of both lists. */
export function parseClassicMenu(config: CustomHomePageConfig | undefined): Partial<ClassicMenu> {
  const [header, center, more] = (config?.[CLASSIC_MENU]?.tds ?? '').split(';');
  const showsMore = more ? more === '1' : undefined;
  if (!header || center === '') return { showsMore };
  return { headerKeys: header.split(','), centerKeys: center?.split(','), showsMore };
}

export const formatClassicMenu = ({ headerKeys, centerKeys, showsMore }: ClassicMenu): string =>
  [headerKeys.join(), centerKeys.join(), showsMore ? '1' : '0'].join(';');
