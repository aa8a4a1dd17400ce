import { AppBits, AppMode, AuthType } from '@client/contract/values';
import type { AccountSetProfile } from '../core/AccountSet';

export interface Tenant {
  sn: string;
  name: string;
  /** The maker-account code. */
  zrCode?: string;
}

export const tenants: Tenant[] = [
  { sn: '880001001', name: '晨曦服饰', zrCode: '600101' },
  { sn: '880001002', name: '云裳国际', zrCode: '600102' },
  { sn: '880001003', name: '小满童装' },
  { sn: '880001004', name: 'Harbour Apparel', zrCode: '600104' },
  { sn: '880001005', name: 'Quayside Wholesale', zrCode: '600105' },
];

const PICTURE_FEATURES = { sc_image_search: '1', dres_style_image_async: '1', sc_aigc_library: '1' };

export const accountSets: AccountSetProfile[] = [
  {
    epid: '7001',
    name: '默认账套',
    sn: '880001001',
    appBits: AppBits.Altimo,
    industryChosen: true,
    params: {
      ...PICTURE_FEATURES,
      sc_home_shop_select: '1',
      selvo_code_enable: '1',
      wms_picking_remain_rebuild: '1',
      wms_reserve_picked_bill: '1',
    },
    providerEpid: '7002',
  },
  {
    epid: '7002',
    name: '杭州分公司',
    sn: '880001001',
    appBits: AppBits.Altimo,
    industryChosen: true,
    params: {
      dres_style_brand_discount: '1',
      sc_custom_home: '1',
      sc_enableSkuPrice: '0',
      mall_open: '1',
      marketed_shop: '1',
      sc_image_search: '1',
      sales_order_deliver_mode: '7',
      pur_order_pured_mode: '4',
      sc_logis_use_dwxx_addr: '1',
    },
    sharesWarehouse: true,
    customerEpid: '7001',
  },
  {
    epid: '7003',
    name: '云裳女装',
    sn: '880001002',
    appBits: AppBits.Pro,
    industryChosen: true,
    params: { sc_one2MoreDispatch: '1' },
    hasOldFactoryPages: true,
  },
  {
    epid: '7004',
    name: '小满童装',
    sn: '880001003',
    appBits: AppBits.Altimo,
    industryChosen: true,
    // No customer of that company stands for this one yet.
    providerEpid: '7002',
  },
  { epid: '7005', name: '新开账套', sn: '880001001', appBits: AppBits.Altimo, industryChosen: false },
  {
    epid: '7006',
    name: '万款大仓',
    sn: '880001001',
    appBits: AppBits.Altimo,
    industryChosen: true,
    isHuge: true,
  },
  {
    epid: '7007',
    name: 'Harbour Apparel',
    sn: '880001004',
    appBits: AppBits.Altimo,
    industryChosen: true,
    language: 'en',
    params: { ...PICTURE_FEATURES, marketed_shop: '1' },
  },
  {
    epid: '7008',
    name: 'Quayside Wholesale',
    sn: '880001005',
    appBits: AppBits.Altimo,
    industryChosen: true,
    language: 'en',
    params: {
      ...PICTURE_FEATURES,
      sales_deliver_separate_mode: '1',
      sales_new_owe_model: '1',
      sales_show_distribute: '1',
      sales_deliver_separate_allow_order: '1',
      sales_remote_deliver_mode: '1',
      sales_bill_terminal_mode: '1',
      sales_order_terminal_mode: '1',
      pured_order_terminal_mode: '1',
      sales_agency_mode: '2',
      sales_enable_stored_value: '2',
      sales_multi_order_type: '1',
      sc_enable_department: '1',
      style_stock_boundary_by_sku: '1',
      wms_pack_flag_anti_duplicate: '1',
      wms_picking_detail_style_fold: '1',
      wms_picking_simple_row_confirm: '1',
      wms_picking_remain_rebuild: '1',
      wms_reserve_picked_bill: '2',
    },
    warehouseParams: {
      wms_locat_on_need_confirm: '1',
      wms_merge_direct_deliver: '1',
      wms_after_deliver_jump_express: '1',
      wms_picking_smart_mode: '1',
      wms_picking_priority_mode: '3',
      wms_audit_order_lines: '1',
      wms_pack_flag_anti_duplicate: '1',
    },
  },
];

export interface Login {
  mobile: string;
  password: string;
  /** What the login demonstrates, for the list printed at start-up. */
  shows: string;
  /** Account sets it may enter; it starts in the first. */
  epids: string[];
  /** The id of its staff member in each of them. */
  staffId: string;
  authType: AuthType;
  mode: AppMode;
  /** Tenants and demo accounts to choose from after the login. */
  erps?: string[];
  demos?: { devType: AuthType; sn: string }[];
  demo?: boolean;
  /** Accepts only devices that a colleague has authorised. */
  refusesDevices?: boolean;
  /** Its first server line never responds. */
  deadFirstLine?: boolean;
}

const owner = {
  password: '123456',
  epids: ['7001'],
  staffId: '101',
  authType: AuthType.AuthTypeMain,
  mode: AppMode.VEK,
};

/** The SMS code of every sample login, valid once it has been requested. */
export const SAMPLE_CAPTCHA = '888888';

export const ENGLISH_LOGIN = '13800000015';

/** The manager of the second shop of the same company. */
export const SECOND_SHOP_LOGIN = '13800000016';

/** The owner of a company that delivers its sales bills separately. */
export const SEPARATE_DELIVERY_LOGIN = '13800000018';

/** A warehouse keeper of the same company. */
export const ENGLISH_KEEPER_LOGIN = '13800000020';

export const logins: Login[] = [
  { ...owner, mobile: '13800000001', shows: 'the owner of one account set' },
  { ...owner, mobile: '13800000002', shows: 'several account sets', epids: ['7001', '7002'] },
  {
    ...owner,
    mobile: '13800000003',
    shows: 'several tenants',
    epids: ['7001', '7002', '7003'],
    erps: ['880001001', '880001002'],
  },
  { ...owner, mobile: '13800000004', shows: 'no maker-account code', epids: ['7004'] },
  {
    ...owner,
    mobile: '13800000005',
    shows: 'a salesperson, bound to a staff member',
    staffId: '103',
    authType: AuthType.ProAuthType,
  },
  {
    ...owner,
    mobile: '13800000006',
    shows: 'a device that must be allowed first',
    staffId: '104',
    refusesDevices: true,
  },
  { ...owner, mobile: '13800000007', shows: 'the industry still to be chosen', epids: ['7005'] },
  {
    ...owner,
    mobile: '13800000008',
    shows: 'demo accounts',
    epids: ['7001', '7003'],
    demo: true,
    demos: [
      { devType: AuthType.AuthTypeMain, sn: '880001001' },
      { devType: AuthType.ProAuthType, sn: '880001002' },
    ],
  },
  { ...owner, mobile: '13800000009', shows: 'a dead first server line', deadFirstLine: true },
  { ...owner, mobile: '13800000010', shows: '100,000 SKUs and 5,000 customers', epids: ['7006'] },
  { ...owner, mobile: '13800000011', shows: 'a warehouse keeper', staffId: '106', mode: AppMode.WMS },
  { ...owner, mobile: '13800000014', shows: 'the shop and the warehouse application', staffId: '102' },
  {
    ...owner,
    mobile: '13800000012',
    shows: 'the professional edition, with print stations',
    epids: ['7003'],
  },
  { ...owner, mobile: '13800000013', shows: 'an auditor, who may only look', staffId: '108' },
  { ...owner, mobile: ENGLISH_LOGIN, shows: 'the owner of a company with English data', epids: ['7007'] },
  {
    ...owner,
    mobile: SECOND_SHOP_LOGIN,
    shows: 'the manager of the second shop of the English company',
    epids: ['7007'],
    staffId: '105',
  },
  {
    ...owner,
    mobile: '13800000017',
    shows: 'a clerk of the English company who sees no amounts, balances or suppliers',
    epids: ['7007'],
    staffId: '111',
  },
  {
    ...owner,
    mobile: SEPARATE_DELIVERY_LOGIN,
    shows: 'the owner of an English company that delivers separately',
    epids: ['7008'],
  },
  {
    ...owner,
    mobile: '13800000019',
    shows: 'the owner of a company whose shop sells from the warehouse',
    epids: ['7002'],
  },
  {
    ...owner,
    mobile: ENGLISH_KEEPER_LOGIN,
    shows: 'a warehouse keeper of the English company that delivers separately',
    epids: ['7008'],
    staffId: '106',
    mode: AppMode.WMS,
  },
];
