export type Id = string | number;

export interface NamedId {
  id: Id;
  name: string;
}

/** An entry of a base dictionary: older ones carry `id`, newer ones `sid`. */
export interface DictEntry {
  id?: Id;
  sid?: Id;
  name: string;
  typeid?: Id;
}

export interface ShopEntry extends NamedId {
  /** A `StorageType`, if the store is not a separate shop. */
  typeid?: Id;
  parentId?: Id;
}

/** A position of the account set; `typename` "gm" is the general manager. */
export interface RoleEntry extends NamedId {
  typename?: string;
}

/** A shop as returned by its form query. */
export interface ShopRecord {
  pk?: Id;
  id?: Id;
  name?: string;
  addr?: string;
  logoUrl?: string;
  /** The shop's logo as a document id, and its signed URL. */
  logofileid?: string;
  logofileidSigned?: string;
  bindinvid?: Id;
  show_bindinvid?: string;
  deliverInvid?: Id;
  show_deliverInvid?: string;
}

/** Basic parameters and base dictionaries of the logged-in user, taken as the service sends them. */
export interface BasicParams {
  errorCode?: string | number;
  data?: { retData?: unknown };
  fyId?: Id;
  bossPhone?: string;
  vekAppNeedSelectIndustry?: number | string;
  /** "0" asks for the real-name verification, "20" is verified. */
  crmRealNameLevel?: string;
  factoryErpUrl?: string;
  factoryErpUrlNew?: string;
  sslUrl1?: string;
  helpDocCenterUrl?: string;
  enableAiCustomerService?: boolean | number | string;
  styleRange?: string;
  dwxxRange?: string;
  inv?: ShopEntry[];
  invbyuser?: ShopEntry[];
  invAllShop?: boolean | number | string;
  invByStockV2?: ShopEntry[];
  sendInv?: ShopEntry[];
  sql_style_unit?: NamedId[];
  sql_avgcolorsize_id?: DictEntry[];
  sql_invtype_list?: DictEntry[];
  sql_inv_type_list?: DictEntry[];
  sql_accountpay_type_list?: DictEntry[];
  sql_busi_type_list?: DictEntry[];
  fin_account?: DictEntry[];
  dep_list?: DictEntry[];
  sql_matseason?: DictEntry[];
  sql_year?: DictEntry[];
  sql_puredmain_type?: DictEntry[];
  pricename?: DictEntry[];
  dict_fabric?: DictEntry[];
  dict_styleId?: DictEntry[];
  dict_yesno?: DictEntry[];
  dict_payStat?: DictEntry[];
  dict_orderType?: DictEntry[];
  dict_dwtype_self?: DictEntry[];
  dict_deliverStatus?: DictEntry[];
  dict_function_note?: DictEntry[];
  dict_perfCalcMethod?: DictEntry[];
  dict_perfCalcRule?: DictEntry[];
  dict_perfCalcRuleNew?: DictEntry[];
  dict_perfCalcType?: DictEntry[];
}

export interface PriceType {
  sid: Id;
  id?: Id;
  name: string;
  delflag?: Id;
  parenttypeid?: Id;
  accode?: string;
  priceValueField?: string;
  rate?: Id;
  additional?: Id;
  mantissa?: Id;
}

/** A settlement account of a shop. */
export interface SettlementAccount extends NamedId {
  fullname?: string;
  /** Kind of account; "1" is a bank account. */
  typeid: Id;
  /** The business it serves: 0 both sides, 1 sale, 2 purchase. */
  busitypeid?: Id;
  parentid?: Id;
  isdefault?: Id;
}

export interface CustomPropOption {
  id?: Id;
  sid: Id;
  name: string;
  code?: string;
  parentid?: Id;
  delflag?: Id;
}

/** Definition of a custom property: `parentid` 2 of customers, 1 of goods. */
export interface CustomProp {
  id: Id;
  sid: Id;
  name: string;
  code: string;
  parentid: Id;
  /** 1 a number, 2 a text, 3 one choice, 4 several. */
  parenttypeid: Id;
  delflag: Id;
}

/** How a user arranged the fields or columns of one menu. */
export interface SelfView {
  id?: Id;
  viewType: string;
  /** Chosen keys, joined by ",". */
  tds?: string;
  /** JSON text with further choices. */
  options?: string;
  menuCode?: string;
}

export interface MiniprogramShareConfig {
  userName?: string;
  path?: string;
  webPageUrl?: string;
  miniProgramType?: string;
}

/** A system parameter; `val` is always text. */
export interface SystemParam {
  name?: string;
  val?: string;
}

/** A role parameter or sensitive-field right; `val` "1" grants. */
export interface CodedParam {
  code?: string;
  val?: string;
}

/** The user fields of the permission query, which are merged into the session's user. */
export interface PermissionData {
  id?: Id;
  name?: string;
  invid?: Id;
  invname?: string;
  depid?: Id;
  epid?: Id;
  asName?: string;
  roleid?: string;
  roleIds?: string;
  rolename?: string;
  /** Permission ids joined by ",". */
  powerids?: string;
  newLoginMode?: number | string;
  cluster?: string;
  mobile?: string;
  /** Edition of the account set, a member of `AppBits`. */
  appBits?: number;
  /** 1: a read-only (auditor's) account. */
  checkAccount?: number;
}
