/** The names of the values, each a text key after "_param.". */
type ChoiceLabel =
  | 'on'
  | 'off'
  | 'none'
  | 'byGoods'
  | 'byBill'
  | 'byCustomer'
  | 'style'
  | 'styleColor'
  | 'styleColorSize'
  | 'digits'
  | 'exact'
  | 'nearest'
  | 'up'
  | 'down'
  | 'downPurchases'
  | 'cash'
  | 'card'
  | 'alipay'
  | 'chatPay'
  | 'scanPay'
  | 'reportsOnly';

/** One value of a parameter. `count` fills in the text of its label. */
export interface ParamChoice {
  /**
   * Compared as exact text, so "01" does not match a choice whose `sid` is "1".
   */
  sid: string;
  label: ChoiceLabel;
  /**
   * Needed where choices share a label: the five choices of `sc_price_digits` are all 'digits' and
   * differ only by a count from 0 to 4.
   */
  count?: number;
}

/**
 * `Sid` keeps the literal values in the type, which lets `OfferedValue` infer "0" | "1" from a
 * rule instead of plain string.
 */
interface ChoiceRule<Sid extends string = string> {
  kind: 'choice';
  choices: readonly (ParamChoice & { sid: Sid })[];
  /** The value while none was saved. Default: "off", or else the first one. */
  unset?: Sid;
}

/**
 * `min`, `max` and the text length limit are all inclusive. A number rule has no `unset`.
 */
export type ParamRule =
  ChoiceRule | { kind: 'number'; min: number; max: number } | { kind: 'text'; max: number; unset: string };

/**
 * Turns a table of value to label into a rule: { 0: 'off', 1: 'on' } gives the sids "0" and "1".
 * Integer keys are enumerated in ascending order however the table is written, so the first choice
 * is the lowest number.
 */
const oneOf = <Sid extends string | number>(labels: Record<Sid, ChoiceLabel>): ChoiceRule<`${Sid}`> => ({
  kind: 'choice',
  choices: Object.entries<ChoiceLabel>(labels).map(([sid, label]) => ({ sid: sid as `${Sid}`, label })),
});

export const onOff = oneOf({ 0: 'off', 1: 'on' });
/**
 * Without the explicit `unset`, `unsetValueOf` would pick the choice labelled 'off' and return
 * "0".
 */
const onUnlessSwitchedOff: typeof onOff = { ...onOff, unset: '1' };

/** The system parameters that an owner may change, with the values each accepts. Their names are in texts.json. */
export const offeredParams = {
  sc_quick_billing_mode: oneOf({ 0: 'on', 1: 'off' }),
  sales_by_group: onOff,
  sales_scan_by_group: onOff,
  sales_pending_tip: onOff,
  max_manyadd_rownum: { kind: 'number', min: 1, max: 2000 },
  sales_use_lastsaleprice: onOff,
  sales_fix_discount: onOff,
  sales_allownoprice: onOff,
  sales_show_discount: onUnlessSwitchedOff,
  sales_discount_mode: oneOf({ 0: 'byGoods', 1: 'byBill', 2: 'byCustomer' }),
  sales_allow_discount_morethan1: onOff,
  sales_backmat_alert: onOff,
  sales_checkbacknum: onOff,
  sales_backmat_expiredays: { kind: 'number', min: 0, max: 3650 },
  sales_backmat_expiredays_allowinput: onOff,
  sales_secondsale_check: onOff,
  sales_secondsale_level: oneOf({ 1: 'style', 2: 'styleColor', 3: 'styleColorSize' }),
  sales_deliver_separate_mode: onOff,
  sales_multi_deliver: onOff,
  sales_mark_ship: onOff,
  sc_area_control: onOff,
  sc_money_symbol: { kind: 'text', max: 4, unset: '¥' },
  sc_price_digits: {
    kind: 'choice',
    choices: [0, 1, 2, 3, 4].map((count) => ({ sid: `${count}`, label: 'digits', count })),
  },
  sales_discounted_price_mode: oneOf({ 0: 'exact', 1: 'nearest', 2: 'up', 3: 'down' }),
  sales_smalltotal_need_roundoff: oneOf({ 0: 'exact', 1: 'nearest' }),
  sales_need_roundoff: oneOf({ 0: 'exact', 1: 'nearest', 3: 'downPurchases' }),
  sales_cash_autosum: oneOf({ 0: 'none', 1: 'cash', 2: 'chatPay', 3: 'alipay', 4: 'scanPay', 5: 'card' }),
  sales_indep_pay_bill: onOff,
  sales_useOnlinePay: onOff,
  dres_style_auto_code: onOff,
  sc_enableSkuPrice: onOff,
  dres_style_use_unit: onOff,
  dres_style_brand_discount: onOff,
  sc_provider_price_rule_enable: onOff,
  sales_show_ext_price: onUnlessSwitchedOff,
  enable_uni_code: onOff,
  sc_image_search: onOff,
  usescore: onOff,
  dwxx_multi_addr: onOff,
  sc_seller_by_customer: onOff,
  sales_enable_stored_value: oneOf({ 0: 'off', 1: 'on', 2: 'reportsOnly' }),
  sc_custom_home: onOff,
  sc_home_shop_select: onOff,
  sc_print_config_unlimited: onOff,
  sc_enable_device_login: onOff,
} satisfies Record<string, ParamRule>;

export type OfferedParamCode = keyof typeof offeredParams;

/** The values that a parameter with choices offers. */
export type OfferedValue<Code extends OfferedParamCode> =
  (typeof offeredParams)[Code] extends ChoiceRule<infer Sid> ? Sid : never;

/**
 * Looks at own keys only, so an inherited name such as "toString" is not taken for a parameter.
 */
export const isOfferedParam = (code: string): code is OfferedParamCode => Object.hasOwn(offeredParams, code);

export function acceptsValue(rule: ParamRule, value: string): boolean {
  switch (rule.kind) {
    case 'choice':
      return rule.choices.some(({ sid }) => sid === value);
    case 'number':
      // The pattern refuses signs, decimals, spaces and the empty text, which `Number` would turn
      // into 0. With 1 to 2000, "2000" passes, "0" and "2001" do not.
      return /^\d+$/.test(value) && Number(value) >= rule.min && Number(value) <= rule.max;
    case 'text':
      return value.length > 0 && value.length <= rule.max;
  }
}

/** The value that a parameter has while it was never saved. */
export function unsetValueOf(code: OfferedParamCode): string {
  const rule: ParamRule = offeredParams[code];
  if (rule.kind === 'text') return rule.unset;
  // The empty text means that there is no value; `acceptsValue` refuses it for a number rule.
  if (rule.kind === 'number') return '';
  // The label decides, not the number: `sc_quick_billing_mode` has 'off' at 1 and yields "1".
  // `sales_secondsale_level` has no 'off', so its first choice gives "1".
  return rule.unset ?? (rule.choices.find(({ label }) => label === 'off') ?? rule.choices[0])?.sid ?? '';
}
