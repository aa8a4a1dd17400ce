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
  'sales_discount_mode',
  'sales_fix_discount',
  'sales_show_discount',
  'sales_discounted_price_mode',
  'sales_need_roundoff',
  'sales_show_ext_price',
  'sales_smalltotal_need_roundoff',
  'sales_special_stdprice',
  'sales_total_digits',
  'sales_use_lastsaleprice',
  'sc_enableSkuPrice',
  'sc_linkage_price_digits',
  'sc_money_symbol',
  'sc_money_unit',
  'sc_price_digits',
  'sc_provider_price_rule_enable',
  // Payment
  'sales_agency_mode',
  'sales_cash_autosum',
  'sales_enable_stored_value',
  'sales_indep_pay_bill',
  'sales_onlinePay_method',
  'sales_pay_stored_value_need_verify',
  'sales_pay_ways',
  'sales_useOnlinePay',
  'usescore',
  // Goods
  'dres_style_auto_code',
  'dres_style_brand_discount',
  'dres_style_image_async',
  'dres_style_pricemode',
  'dres_style_print_label',
  'dres_style_show_first_purin_date',
  'dres_style_use_matcode',
  'dres_style_use_unit',
  'enable_uni_code',
  'enable_uni_code_manual_select_product',
  'enable_uni_code_strict',
  'mall_open',
  'marketed_shop',
  'sales_dresstyle_byshop',
  'sc_image_search',
  'sc_industry',
  'sc_new_style',
  'sc_show_color_prop_name',
  'sc_show_size_prop_name',
  'sc_stockSubOrderNum',
  'sc_stock_show_color_avail',
  'sc_stock_show_dis_num',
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
  'sales_by_group',
  'sales_by_group_last_choose',
  'sales_checkbacknum',
  'sales_multi_order_type',
  'sales_order_merge_skus',
  'sales_pending_tip',
  'sales_scan_by_group',
  'sales_secondsale_check',
  'sales_secondsale_level',
  'sc_area_control',
  'sc_copy_bill_dwxx',
  'sc_enable_department',
  'sc_seller_by_customer',
  // Deliveries
  'delver_mode7_allow_over_deliver',
  'sales_bill_seperate_order_deliver_model',
  'sales_bill_terminal_mode',
  'sales_deliver_edit_shop',
  'sales_deliver_separate_allow_order',
  'sales_deliver_separate_mode',
  'sales_mark_ship',
  'sales_multi_deliver',
  'sales_new_owe_model',
  'sales_order_deliver_mode',
  'sales_order_terminal_mode',
  'sales_remote_deliver_mode',
  'sales_show_distribute',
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
  'dwxx_multi_addr',
  'dwxx_name_carries_shop_name',
  'sales_diff_client_byinvid',
  'sc_dwxxShowXpUserFlag',
  'sc_logis_use_dwxx_addr',
  // Sharing, printing, devices and the home page
  'account_check_show_picture',
  'accountcheck_detail_showstyle',
  'enable_ticket_share_by_image',
  'sc_ai_entry',
  'sc_custom_home',
  'sc_debug_log',
  'sc_enableSDN',
  'sc_enable_device_login',
  'sc_home_shop_select',
  'sc_one2MoreDispatch',
  'sc_print_config_unlimited',
  'sc_salesOrderShareUseNewWay',
  'sc_shareUseNewWay',
  'sc_useSlm',
  // Warehouse
  'dres_location_mode',
  'wms_locat_code_no_rule',
  'wms_locat_on_mode_limit',
  'wms_locat_on_need_confirm',
  'wms_mode',
  'wms_one_click_return_enabled',
  'wms_only_scan_input',
  'wms_picking_detail_style_fold',
  'wms_picking_order_page_default_fold',
  'wms_picking_print_package',
  'wms_picking_remain_rebuild',
  'wms_picking_simple_row_confirm',
  'wms_picking_task_style_filter',
  'wms_picking_with_locat_on',
  'wms_pur_last_locat',
  'wms_reserve_picked_bill',
  'wms_sales_back_price_zero',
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

export type SystemParamCode = (typeof BizSystemParams)[number] | (typeof BizVavuzoParams)[number];
export type RoleParamCode = (typeof BizRoleParams)[number];
