import { assumed } from './assumed';
import {
  byApiKey,
  byInterface,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type ServerResult,
} from './operation';
import type {
  BasicParams,
  CustomProp,
  CustomPropOption,
  Id,
  MiniprogramShareConfig,
  NamedId,
  PermissionData,
  PriceType,
  RoleEntry,
  SelfView,
  SettlementAccount,
} from './session';

/** Data that a refused device needs to ask for its authorisation. The service may send other fields. */
export interface DeviceVerifyData {
  deviceIdentity?: string;
  deviceName?: string;
  staffId?: string;
  staffName?: string;
  epid?: string;
}

/** A column that users may show or hide. */
export interface ViewColumn {
  code: string;
  name: string;
  /** "1": shown. */
  val?: string;
}

/** One entry of a batch: the id of another operation with its parameters. */
export interface BatchEntry {
  apiKey: string;
  [param: string]: unknown;
}

export const userDataOps = {
  basicParams: byInterface<{ deviceIdentity?: string; deviceName?: string }, RecordResult<BasicParams>>(
    assumed('cs-getUserBasicParam'),
  ),
  permissions: byInterface<object, RecordResult<PermissionData>>(assumed('cs-getUserPermission'), {
    numbers: { appBits: 1, checkAccount: 1 },
  }),
  userInfo: byInterface<{ sessionId: string; sessionid: string }, RecordResult<PermissionData>>(
    assumed('cs-getUserInfoBySessionId'),
    { numbers: { appBits: 1, checkAccount: 1 } },
  ),
  posts: byInterface<ListParams, ListResult<RoleEntry>>('ql-1113'),
  /** Moves the user to another shop or warehouse of `invbyuser`. */
  switchShop: byApiKey<{ jsonParam: { invId: Id } }>(assumed('qv-vek-switchUserInv')),
  /** `dictSource` names the dictionary; "610" holds the pay types. */
  dictionary: byInterface<{ dictSource: string | number }, ListResult<NamedId>>('qd-dict'),
  departmentsOf: byInterface<{ epid: string; pagesize?: number }, ServerResult<{ rows: NamedId[] }>>(
    assumed('cs-getDepListByEpid'),
  ),
  postsOf: byInterface<{ epid: string; pagesize?: number }, ServerResult<{ rows: RoleEntry[] }>>(
    assumed('cs-getRoleListByEpid'),
  ),

  priceTypes: byInterface<ListParams, ListResult<PriceType>>('ql-1517'),
  /** The accounts in use of one shop, for the pay items of its bills. */
  accounts: byInterface<{ invid: string }, ListResult<SettlementAccount>>('cs-getAccountData'),

  customProps: byInterface<ListParams<NameFilter & { parentid: string }>, ListResult<CustomProp>>(
    assumed('ql-15131'),
  ),
  customPropOptions: byInterface<ListParams, ListResult<CustomPropOption>>(assumed('ql-15132')),
  customPropDataTypes: byApiKey<
    { pageSize: number },
    ServerResult<{ rows: { code: string; name: string }[] }>
  >(assumed('qv-vek-findCustomPropDataTypes')),

  selfViews: byInterface<{ jsonparam: { menuCode: string } }, ServerResult & { listSelfView: SelfView[] }>(
    'cs-getIPadSelfViewByMenuCode',
  ),
  saveSelfView: byInterface<
    { pk?: string; jsonparam: Partial<SelfView> & { menuCode: string } },
    ServerResult & { pk: string }
  >('cs-saveIPadSelfView'),
  /** The columns that a target offers; 999 is the ticket that is shared with customers. */
  commonColumns: byInterface<{ target?: number }, ListResult<ViewColumn>>('cs-getAllColumnCommonConfig'),
  ownColumns: byInterface<
    { menuCode?: number | string; viewType?: number; appType?: number },
    ServerResult & Partial<SelfView>
  >('cs-getSelfViewConfigByMenuCode'),

  /** The home page as the user arranged it, by menu code ("superHomePage", "superHomeSet"). */
  homePage: byApiKey<object, ServerResult<Record<string, { tds: string }>>>(
    'qv-usv-getSuperHomePageCustomMenuConfig',
  ),
  saveHomePage: byApiKey<{ jsonParam: { menuCode: string; tds: string } }>(
    'qv-usv-saveSuperHomePageCustomMenuConfig',
  ),
  /** `menuCodes`: joined by ","; all menus without it. */
  homePageMenus: byApiKey<
    { menuCodes?: string },
    ServerResult<{ rows: { menuCode: string; tds: string }[] }>
  >('qv-usv-findAltimoCustomMenuConfigs'),
  savePersonalSettings: byApiKey<{ jsonParam: { settings: unknown[] } }>(
    assumed('qv-usv-savePersonalSettings'),
  ),
  saveLanguage: byApiKey<{ language: string }>(assumed('qv-usv-saveUserLanguage')),
  shareConfig: byApiKey<{ jsonParam: object }, ServerResult<MiniprogramShareConfig>>(
    assumed('qv-vek-getMiniprogramShareConfig'),
  ),
  serverLines: byApiKey<{ bizTenantSn: string }, ServerResult<{ rows: string[] }>>(
    assumed('qv-vek-findServerUrls'),
  ),

  /** Returns each entry's whole result as the `data` of a row, in the order of the entries. */
  batch: byApiKey<
    { batchName: string; jsonParam: BatchEntry[] },
    ServerResult<{ rows: { apiKey: string; data?: unknown }[] }>
  >('group-params-apis'),

  /** The account's sales contacts; `fullFiles` is the URL of the contact's QR code. */
  salesContacts: byApiKey<
    { sn: string },
    ServerResult<{ rows: { name: string; phone: string; fullFiles?: string }[] }>
  >(assumed('qv-vek-findSallers')),
  /** The session under which the marketing pages show a shared bill. */
  userCenterSession: byApiKey<
    { autoCreateMkt: boolean },
    ServerResult<{ sessionId: string; extProps: { _cid?: string } }>
  >(assumed('qv-mkt-mockToUserCenter')),
};
