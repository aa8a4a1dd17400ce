/*
 * Names the parameter codes that the app asks for, grouped by whether they belong to the account
 * set, its main account or the user's role. The system and role lists are joined with commas into
 * the `codes` of a request, as the tests check, so a code must not contain a comma. The types at
 * the end are derived from the same lists, so a code added to a list becomes valid for the
 * compiler at once. The sensitive fields are built at load time from a range of ids and have no
 * such type.
 */
import { assumed } from '@client/contract/assumed';
import { roleParamCodes } from '@client/contract/roles';

/** System parameters of the account set, loaded at login and on restore. */
export const BizSystemParams = [
  // Money, prices and discounts
  'default_stdprice',
  'movesumprice',
  'sales_allow_discount_morethan1',
  'sales_allownoprice',
  'sales_checkLastPrice',
  'sales_computediscount_bysmalltotal',
  assumed('sales_discount_mode'),
  assumed('sales_fix_discount'),
  assumed('sales_show_discount'),
  'sales_discounted_price_mode',
  'sales_need_roundoff',
  assumed('sales_show_ext_price'),
  'sales_smalltotal_need_roundoff',
  'sales_special_stdprice',
  assumed('sales_total_digits'),
  'sales_use_lastsaleprice',
  'sc_enableSkuPrice',
  assumed('sc_linkage_price_digits'),
  assumed('sc_money_symbol'),
  assumed('sc_money_unit'),
  assumed('sc_price_digits'),
  'sc_provider_price_rule_enable',
  // Payment
  'sales_agency_mode',
  'sales_cash_autosum',
  'sales_enable_stored_value',
  assumed('sales_indep_pay_bill'),
  'sales_onlinePay_method',
  'sales_pay_stored_value_need_verify',
  assumed('sales_pay_ways'),
  'sales_useOnlinePay',
  'usescore',
  // Goods
  assumed('dres_style_auto_code'),
  assumed('dres_style_brand_discount'),
  assumed('dres_style_image_async'),
  'dres_style_pricemode',
  'dres_style_print_label',
  'dres_style_show_first_purin_date',
  assumed('dres_style_use_matcode'),
  assumed('dres_style_use_unit'),
  assumed('enable_uni_code'),
  'enable_uni_code_manual_select_product',
  assumed('enable_uni_code_strict'),
  'mall_open',
  'marketed_shop',
  'sales_dresstyle_byshop',
  assumed('sc_image_search'),
  assumed('sc_industry'),
  assumed('sc_new_style'),
  'sc_show_color_prop_name',
  'sc_show_size_prop_name',
  'sc_stockSubOrderNum',
  assumed('sc_stock_show_color_avail'),
  assumed('sc_stock_show_dis_num'),
  'selvo_code_enable',
  'style_stock_boundary_by_sku',
  'style_useProviderBarcode',
  // Bills
  'max_manyadd_rownum',
  'sales_acstaff_byshop',
  'sales_aclist_use_processprice',
  'sales_backmat_alert',
  'sales_backmat_expiredays',
  'sales_backmat_expiredays_allowinput',
  'sales_backmat_secondsale_allowinput',
  assumed('sales_by_group'),
  assumed('sales_by_group_last_choose'),
  'sales_checkbacknum',
  assumed('sales_multi_order_type'),
  assumed('sales_order_merge_skus'),
  assumed('sales_pending_tip'),
  assumed('sales_scan_by_group'),
  'sales_secondsale_check',
  assumed('sales_secondsale_level'),
  assumed('sc_area_control'),
  'sc_copy_bill_dwxx',
  assumed('sc_enable_department'),
  assumed('sc_seller_by_customer'),
  // Deliveries
  'delver_mode7_allow_over_deliver',
  'sales_bill_seperate_order_deliver_model',
  'sales_bill_terminal_mode',
  assumed('sales_deliver_edit_shop'),
  'sales_deliver_separate_allow_order',
  'sales_deliver_separate_mode',
  assumed('sales_mark_ship'),
  assumed('sales_multi_deliver'),
  assumed('sales_new_owe_model'),
  'sales_order_deliver_mode',
  'sales_order_terminal_mode',
  'sales_remote_deliver_mode',
  assumed('sales_show_distribute'),
  // Purchases
  'prue_save_open_type',
  'pur_in_by_pre_in_allow_exceed',
  'pur_order_pured_mode',
  'pured_order_terminal_mode',
  'pured_smart_replenish_default_num',
  'puremain_pdf_mode',
  'sc_link_scm_cutting',
  // Partners
  'add_dwxx_auto_bind_deliver',
  assumed('dwxx_multi_addr'),
  'dwxx_name_carries_shop_name',
  'sales_diff_client_byinvid',
  'sc_dwxxShowXpUserFlag',
  assumed('sc_logis_use_dwxx_addr'),
  // Sharing, printing, devices and the home page
  'account_check_show_picture',
  'accountcheck_detail_showstyle',
  'enable_ticket_share_by_image',
  assumed('sc_ai_entry'),
  assumed('sc_custom_home'),
  assumed('sc_debug_log'),
  'sc_enableSDN',
  'sc_enable_device_login',
  assumed('sc_home_shop_select'),
  'sc_one2MoreDispatch',
  'sc_print_config_unlimited',
  'sc_salesOrderShareUseNewWay',
  'sc_shareUseNewWay',
  'sc_useSlm',
  // Warehouse
  'dres_location_mode',
  assumed('wms_locat_code_no_rule'),
  'wms_locat_on_mode_limit',
  'wms_locat_on_need_confirm',
  'wms_mode',
  'wms_one_click_return_enabled',
  assumed('wms_only_scan_input'),
  assumed('wms_picking_detail_style_fold'),
  'wms_picking_order_page_default_fold',
  'wms_picking_print_package',
  assumed('wms_picking_remain_rebuild'),
  assumed('wms_picking_simple_row_confirm'),
  'wms_picking_task_style_filter',
  assumed('wms_picking_with_locat_on'),
  assumed('wms_pur_last_locat'),
  'wms_reserve_picked_bill',
  assumed('wms_sales_back_price_zero'),
] as const;

/** Also loaded in the extended warehouse application. */
export const BizVavuzoParams = [
  'wms_deliver_verify_step',
  'wms_has_send_scan_verify',
  'wms_picking_smart_mode',
] as const;

/** Parameters of the account set's main account. */
export const systemParamsOnlySuper = ['sc_quick_billing_mode'] as const;

/** The account set's custom labels for colour and size. */
export const showColorSizeParams = ['sc_show_color_prop_name', 'sc_show_size_prop_name'] as const;

/** Parameters of the user's role; "0" forbids. */
export const BizRoleParams = [...roleParamCodes, 'modifyafterprint'] as const;

/**
 * Counts from 1 to 30, since `index` runs from 0 to 29. The list below maps over it twice: id 1
 * gives "stdprice1" and "stdprice1_readonly", id 30 gives "stdprice30" and "stdprice30_readonly".
 * With the seven fixed names that makes 7 + 30 + 30 = 67 fields. Raising the length by one
 * therefore adds two fields, and a price type with an id above 30 has no right listed here.
 */
const priceTypeIds = Array.from({ length: 30 }, (_, index) => index + 1);

/** Rights of the user's role to sensitive fields; "1" grants. */
export const BizSensitiveFields = [
  'purprice',
  'styleproviderid',
  'movepricemoney',
  'matcode_offer',
  'mobile',
  'processunitprice',
  'salesshowmoney',
  ...priceTypeIds.map((sid) => `stdprice${sid}`),
  ...priceTypeIds.map((sid) => `stdprice${sid}_readonly`),
];

/**
 * Indexing the tuple types with `number` gives the union of their elements. This relies on the `as
 * const` of both lists: without it the elements would widen to `string` and a misspelt code would
 * compile. A result type of plain `string` from `assumed` would widen the union in the same way.
 * "sc_quick_billing_mode" is in neither list, so they do not bring it into this type.
 */
export type SystemParamCode = (typeof BizSystemParams)[number] | (typeof BizVavuzoParams)[number];
/**
 * Covers the codes spread in from `roleParamCodes` as well as "modifyafterprint", and is as narrow
 * as the type of that imported list. `BizSensitiveFields` has no counterpart: its mapped template
 * strings make it a plain `string[]`, so the compiler does not catch a wrong field name there.
 */
export type RoleParamCode = (typeof BizRoleParams)[number];
