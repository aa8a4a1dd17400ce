/*
 * Builds the tree of parameter pages from fixed lists of codes, and derives names, edit types,
 * value names and places in the menus from it and from the rules of the offered parameters. Texts
 * and the product mode are read when a function is called, so a tree built earlier keeps its old
 * language. A group holds either further groups or parameters, and the recursive walks over the
 * tree rely on that.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { KeyIn } from '@client/base/i18n/KeyIn';
import { type OfferedParamCode, offeredParams, type ParamRule } from '@client/contract/offeredParams';
import type { OfferedParam } from '@/core/params/catalogues';
import { ParamEditType, type ParamGroup } from '@/core/params/ParamSettingStore';
import { UserStore } from '@/core/session/UserStore';

const textOf = (name: KeyIn<'_param'>, count?: number) => i18n.t(`_param.${name}`, { count });

export const paramName = (code: OfferedParamCode): string => textOf(code);

/**
 * Every kind other than 'choice' is edited as typed input.
 */
export const editTypeOf = (code: OfferedParamCode): ParamEditType =>
  offeredParams[code].kind === 'choice' ? ParamEditType.ParamEditTypeCheck : ParamEditType.ParamEditTypeInput;

/** The names of a parameter's values in the user's language, by `sid`. Undefined for a typed value. */
export function valueNamesOf(code: OfferedParamCode): Record<string, string> | undefined {
  // Typed as the general rule, so that the check on kind narrows it to a rule with choices.
  const rule: ParamRule = offeredParams[code];
  if (rule.kind !== 'choice') return undefined;
  // The count goes into the translation, so choices can share a label and differ by number. If a
  // sid occurred twice, the later choice would win.
  return Object.fromEntries(rule.choices.map(({ sid, label, count }) => [sid, textOf(label, count)]));
}

/**
 * The title is looked up under 'group.' plus the name, so 'prices' takes the text of
 * '_param.group.prices'.
 */
const group = (name: KeyIn<'_param.group'>, codes: OfferedParamCode[]): ParamGroup => ({
  title: textOf(`group.${name}`),
  data: codes.map((code) => ({ code, name: paramName(code), editType: editTypeOf(code) })),
});

/** The tree of the parameter pages. */
export const configInitParams = (): ParamGroup[] => [
  {
    title: textOf('group.sales'),
    subGroup: [
      group('billing', [
        'sc_quick_billing_mode',
        'sales_by_group',
        'sales_scan_by_group',
        'sales_pending_tip',
        // Bills have no limit of lines in the other editions.
        ...(container.resolve(UserStore).isProProductMode ? (['max_manyadd_rownum'] as const) : []),
      ]),
      group('prices', [
        'sales_use_lastsaleprice',
        'sales_fix_discount',
        'sales_allownoprice',
        'sales_show_discount',
        'sales_discount_mode',
        'sales_allow_discount_morethan1',
      ]),
      group('returns', [
        'sales_backmat_alert',
        'sales_checkbacknum',
        'sales_backmat_expiredays',
        'sales_backmat_expiredays_allowinput',
        'sales_secondsale_check',
        'sales_secondsale_level',
      ]),
      group('delivery', [
        'sales_deliver_separate_mode',
        'sales_multi_deliver',
        'sales_mark_ship',
        'sc_area_control',
      ]),
    ],
  },
  group('money', [
    'sc_money_symbol',
    'sc_price_digits',
    'sales_discounted_price_mode',
    'sales_smalltotal_need_roundoff',
    'sales_need_roundoff',
    'sales_cash_autosum',
    'sales_indep_pay_bill',
    'sales_useOnlinePay',
  ]),
  group('goods', [
    'dres_style_auto_code',
    'sc_enableSkuPrice',
    'dres_style_use_unit',
    'dres_style_brand_discount',
    'sales_show_ext_price',
    'sc_provider_price_rule_enable',
    'enable_uni_code',
    'sc_image_search',
  ]),
  group('customers', ['usescore', 'dwxx_multi_addr', 'sc_seller_by_customer', 'sales_enable_stored_value']),
  group('client', [
    'sc_custom_home',
    'sc_home_shop_select',
    'sc_print_config_unlimited',
    'sc_enable_device_login',
  ]),
];

/** The titles of the groups around a parameter, and its own name. */
function pathTo(code: OfferedParamCode, groups: ParamGroup[]): string[] {
  // Searches depth first and stops at the first group that holds the code. For
  // 'sales_fix_discount' the inner call returns the prices title and the parameter's name, and
  // this level puts the sales title in front. For 'usescore' the result is just the customers
  // title and the name.
  for (const { title, subGroup = [], data = [] } of groups) {
    // A group without subGroup recurses into an empty list, which returns an empty path and ends
    // that branch.
    const path = data.some((param) => param.code === code) ? [paramName(code)] : pathTo(code, subGroup);
    if (path.length) return [title, ...path];
  }
  // Empty means not found, as for 'max_manyadd_rownum' outside pro mode. paramPlace then names
  // only the two outer pages.
  return [];
}

/** Tells the user where to find a parameter, by the titles of the pages. */
export const paramPlace = (code: OfferedParamCode): string =>
  [i18n.t('settings'), i18n.t('_setting.func'), ...pathTo(code, configInitParams())].join(' > ');

/** The groups that hold parameters, at any depth. */
export const leafGroups = (groups: ParamGroup[]): ParamGroup[] =>
  groups.flatMap((one) => (one.subGroup ? leafGroups(one.subGroup) : [one]));

/**
 * Flattens the tree in page order. It is built anew on each call, so the result follows the
 * product mode at that moment.
 */
export const getOfferedParams = (): OfferedParam[] =>
  leafGroups(configInitParams()).flatMap(({ data = [] }) => data);
