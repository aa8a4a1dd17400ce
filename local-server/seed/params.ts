/*
 * Plain constants for seeding: parameter values, the warehouse id and the list of industries.
 * Parameter values are text even where they are numbers or switches, so a reader converts them, as
 * `locationModelOf` does with `Number`.
 */
import type { Wording } from '../core/wording';

/** System parameters of a wholesale business; a code that is not here was never saved. */
export const systemParams: Record<string, string> = {
  default_stdprice: '2',
  movesumprice: '0',
  sales_special_stdprice: '3',
  sales_cash_autosum: '1',
  sales_pay_ways: '1,2,3,4,5,6',
  sales_discount_mode: '1',
  sales_use_lastsaleprice: '1',
  sales_checkLastPrice: '1',
  sales_backmat_alert: '1',
  sales_backmat_expiredays: '0',
  sales_diff_client_byinvid: '0',
  sales_dresstyle_byshop: '0',
  sales_deliver_separate_mode: '0',
  sales_order_deliver_mode: '1',
  sales_enable_stored_value: '0',
  dres_style_pricemode: '0',
  dres_location_mode: '0',
  dres_style_use_unit: '1',
  dwxx_multi_addr: '1',
  max_manyadd_rownum: '500',
  enable_ticket_share_by_image: '1',
  mall_open: '0',
  marketed_shop: '0',
  pured_smart_replenish_default_num: '1',
  puremain_pdf_mode: '0',
  sc_enableSDN: '1',
  sc_enableSkuPrice: '0',
  sc_enable_device_login: '1',
  sc_linkage_price_digits: '2',
  sc_one2MoreDispatch: '0',
  sc_price_digits: '2',
  sc_provider_price_rule_enable: '1',
  sales_total_digits: '2',
  sc_print_config_unlimited: '0',
  sc_quick_billing_mode: '1',
  sc_new_style: '1',
  usescore: '1',
  wms_mode: '0',
};

/** The id of the warehouse of every company. */
export const WAREHOUSE = '3';

/**
 * `wms_mode` is also in `systemParams`, with "0". Where both records are spread into one object,
 * this one has to come last for its "1" to win.
 */
export const warehouseParams: Record<string, string> = {
  wms_mode: '1',
  wms_one_click_return_enabled: '1',
  wms_has_send_scan_verify: '1',
  wms_deliver_verify_step: '1',
  wms_picking_with_locat_on: '1',
};

/**
 * The sids have gaps, from "3" to "9" and on to "12", so look an industry up by its sid and not by
 * its position.
 */
export const industries: [sid: string, name: Wording][] = [
  ['0', ['女装', 'Womenswear']],
  ['1', ['男装', 'Menswear']],
  ['2', ['童装', "Children's wear"]],
  ['3', ['内衣', 'Underwear']],
  ['9', ['箱包', 'Bags']],
  ['12', ['饰品', 'Accessories']],
];
