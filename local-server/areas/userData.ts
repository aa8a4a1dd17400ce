/*
 * Answers the client's requests about the logged-in user, such as start parameters, rights,
 * current shop, saved views, columns and preferences, beside some plain lists of the account set.
 * The helpers read the tables of `call.set` by the staff id or mobile number of the login, and the
 * handlers in `userDataAnswers` wrap their results in the shape of each operation. The current
 * shop is `depid` of the staff row, so `switchShop` changes what `permissions` and `basicParams`
 * return afterwards.
 */
import type { BasicParams, PermissionData } from '@client/contract/session';
import { type DeviceVerifyData, userDataOps } from '@client/contract/userData';
import { AppMode, DEVICE_REFUSED, StorageType } from '@client/contract/values';
import type { AccountSet } from '../core/AccountSet';
import { lineUrls } from '../core/addresses';
import { answer, type Call } from '../core/answer';
import { nameOf } from '../core/names';
import { pushStaffChange } from '../core/pushRoleChange';
import { Refusal } from '../core/Refusal';
import { isAuditor, isManager, rightsOf } from '../core/rights';
import { listOf, pageOf } from '../core/selectRows';
import { filterRows } from '../core/sums';
import { thisYear } from '../core/times';
import { tenants } from '../seed/accounts';
import { colorEntries, priceTypes, sizeEntries, UNIFORM_COLOR, UNIFORM_SIZE } from '../seed/dictionaries';
import { loginDevices, postOf, posts, shops, staff, subStores } from '../seed/organisation';
import { accounts } from '../seed/settlementAccounts';
import {
  customPropDataTypes,
  customPropOptions,
  customProps,
  dictionaries,
  dictionaryBySource,
  type Preferences,
  preferences,
  selfViews,
  ticketColumns,
} from '../seed/userData';

/**
 * The shop comes from the staff row and not from the session, so the result follows a switch of
 * shop at once. With the rights 12 and 34, `powerids` becomes "12,34,wms12,wms34". The login mode
 * of the staff member counts only if the login itself is in VEK mode; otherwise the mode of the
 * login wins.
 */
function permissions(call: Call): PermissionData {
  const { set, session } = call;
  const { login, epid } = session;
  const person = set.table(staff).get(login.staffId);
  const post = postOf(set, login.staffId);
  const shop = set.table(shops).get(person.depid);
  const ids = rightsOf(call);
  return {
    id: person.id,
    name: person.name,
    mobile: login.mobile,
    invid: shop.id,
    invname: shop.name,
    depid: shop.id,
    epid,
    asName: set.profile.name,
    roleid: person.roleids,
    roleIds: person.roleids,
    rolename: post.name,
    // The warehouse application uses the same rights with a "wms" prefix.
    powerids: [...ids, ...ids.map((id) => `wms${id}`)].join(),
    newLoginMode: login.mode === AppMode.VEK ? person.loginMode : login.mode,
    cluster: 'local',
    appBits: set.profile.appBits,
    checkAccount: isAuditor(call) ? 1 : 0,
  };
}

/** The rejection, if the login requires an authorised device and this one is not. */
function refusal({ session, set }: Call, deviceIdentity = '', deviceName = ''): DeviceVerifyData | undefined {
  const { login, epid } = session;
  // Logins without the device requirement skip the lookup, so their devices need no row in
  // `loginDevices`.
  if (!login.refusesDevices) return undefined;
  // A device counts for one staff member only: identity, staff id and flag "0" must all match in
  // the same row. A device registered for a colleague is therefore still refused.
  const allowed = set
    .table(loginDevices)
    .all()
    .some(
      (one) => one.deviceIdentity === deviceIdentity && one.staffId === login.staffId && one.flag === '0',
    );
  if (allowed) return undefined;
  const { name } = set.table(staff).get(login.staffId);
  return { deviceIdentity, deviceName, staffId: login.staffId, staffName: name, epid };
}

/**
 * Shops with a `delflag` other than "0" are left out, which also keeps them from being switched
 * to. The id is repeated as `sid` in each row.
 */
const openShops = (set: AccountSet) =>
  set
    .table(shops)
    .all()
    .filter(({ delflag }) => delflag === '0')
    .map(({ id, name }) => ({ id, sid: id, name }));

function switchShop(call: Call, shopId: string) {
  const { set, session } = call;
  const shop = openShops(set).find(({ id }) => id === shopId);
  const { staffId } = session.login;
  const person = set.table(staff).get(staffId);
  // An unknown or closed shop is refused for managers too, because the search covers open shops
  // only. Anyone else passes only with the shop that they are already in.
  if (!shop || (!isManager(call) && shop.id !== person.depid)) {
    throw new Refusal(['您不能切换到该门店', 'You may not switch to this shop.']);
  }
  // The choice is stored in the staff row, so it outlasts this call and applies wherever `depid`
  // is read, including the key of the warehouse home page.
  set.table(staff).change(staffId, { depid: shop.id });
  pushStaffChange(person, call);
}

function basicParams(call: Call): BasicParams {
  const { set, origin } = call;
  const all = openShops(set);
  const manager = isManager(call);
  // Holds one shop, or none if the user's current shop is no longer open.
  const own = all.filter(({ id }) => id === permissions(call).invid);
  // A sub-store is listed only while it and its shop are both open, so no `parentId` points to a
  // shop that is absent from `all`.
  const separate = set
    .table(subStores)
    .all()
    .filter(({ shopId, delflag }) => delflag === '0' && all.some(({ id }) => id === shopId))
    .map(({ id, name, shopId }) => ({ id, name, parentId: shopId, typeid: StorageType.defective_storage }));
  // The dictionaries are spread first, so a field written out below wins over a dictionary of the
  // same name. Sub-stores appear in `inv` alone; the other shop lists hold only shops, and
  // managers get all of them where others get their own.
  return {
    ...dictionaries(set),
    fyId: call.session.fyId ?? String(thisYear),
    bossPhone: call.service.logins[0]!.mobile,
    vekAppNeedSelectIndustry: set.profile.industryChosen ? 0 : 1,
    crmRealNameLevel: '20',
    factoryErpUrl: `${origin}/web/factory/`,
    ...(!set.profile.hasOldFactoryPages && { factoryErpUrlNew: `${origin}/web/factory-new/` }),
    helpDocCenterUrl: `${origin}/web/help?product=vek`,
    enableAiCustomerService: '0',
    styleRange: '',
    dwxxRange: '',
    inv: [...all, ...separate],
    dep_list: all,
    invbyuser: manager ? all : own,
    invAllShop: manager,
    invByStockV2: manager ? all : own,
    sendInv: all,
    sql_avgcolorsize_id: [
      { typeid: '601', sid: UNIFORM_COLOR, name: nameOf(set, colorEntries, UNIFORM_COLOR) },
      { typeid: '605', sid: UNIFORM_SIZE, name: nameOf(set, sizeEntries, UNIFORM_SIZE) },
    ],
    pricename: set
      .table(priceTypes)
      .all()
      .map(({ id, sid, name }) => ({ id, sid, name })),
  };
}

/**
 * The row is keyed by the mobile number of the login, not by the staff id. Callers pass only the
 * field that they save, so saving the language does not mention the settings, and the other way
 * round.
 */
function keepPreferences({ set, session }: Call, changes: Omit<Partial<Preferences>, 'id'>) {
  const table = set.table(preferences);
  const id = session.login.mobile;
  // A user has no row until the first save, so it is added then and changed from then on.
  if (table.find(id)) table.change(id, changes);
  else table.add({ id, ...changes });
  return {};
}

/** The user's own record, or else the sample that all users start with. */
function selfViewOf({ set, session }: Call, menuCode: string | undefined) {
  // Narrowing by menu comes first, so that the fallback below can only pick a sample of the same
  // menu.
  const views = set
    .table(selfViews)
    .all()
    .filter((view) => view.menuCode === menuCode);
  // The user's own row has to be sought before the one without a `staffId`, or a saved view would
  // be hidden by the sample. The result is undefined if the menu has neither.
  return (
    views.find(({ staffId }) => staffId === session.login.staffId) ?? views.find(({ staffId }) => !staffId)
  );
}

/**
 * `departmentsOf` and `postsOf` read the account set named by `epid` instead of the caller's.
 * `batch` runs its requests concurrently and returns the rows in the order of the request, each
 * with its `apiKey`; if one of them rejects, the whole batch does.
 */
export const userDataAnswers = [
  answer(userDataOps.basicParams, ({ deviceIdentity, deviceName }, call) => {
    // A refused device is reported as an ordinary answer with an error code and the device data.
    // The basic parameters are not computed in that case.
    const retData = refusal(call, deviceIdentity, deviceName);
    return retData ? { errorCode: DEVICE_REFUSED, data: { retData } } : basicParams(call);
  }),
  answer(userDataOps.permissions, (_, call) => permissions(call)),
  answer(userDataOps.userInfo, (_, call) => permissions(call)),
  answer(userDataOps.switchShop, ({ jsonParam: { invId } }, call) => {
    // Shop ids are compared with `===` as strings, so a numeric id has to be converted first.
    switchShop(call, String(invId));
    return {};
  }),
  answer(userDataOps.posts, (params, { set }) => listOf(set.table(posts).all(), params)),
  answer(userDataOps.dictionary, ({ dictSource }, { set }) => ({
    dataList: dictionaryBySource(set, dictSource),
  })),
  answer(userDataOps.departmentsOf, ({ epid, ...params }, { service }) =>
    pageOf(
      service
        .accountSet(epid)
        .table(shops)
        .all()
        .map(({ id, name }) => ({ id, name })),
      params,
    ),
  ),
  answer(userDataOps.postsOf, ({ epid, ...params }, { service }) =>
    pageOf(service.accountSet(epid).table(posts).all(), params),
  ),

  answer(userDataOps.priceTypes, (params, { set }) => listOf(set.table(priceTypes).all(), params)),
  answer(userDataOps.accounts, ({ invid }, { set }) => ({
    dataList: filterRows(set.table(accounts).all(), { invid: String(invid), delflag: '0' }).map(
      ({ name, nameshort, ...account }) => ({ ...account, name: nameshort || name, fullname: name }),
    ),
  })),

  answer(userDataOps.customProps, (params, { set }) =>
    listOf(set.table(customProps).all(), params, { search: { name: ['name'] } }),
  ),
  answer(userDataOps.customPropOptions, (_, { set }) => ({ dataList: set.table(customPropOptions).all() })),
  answer(userDataOps.customPropDataTypes, (_, { set }) => ({ data: { rows: customPropDataTypes(set) } })),

  answer(userDataOps.selfViews, ({ jsonparam: { menuCode } }, call) => {
    const view = selfViewOf(call, menuCode);
    return { listSelfView: view ? [view] : [] };
  }),
  answer(userDataOps.saveSelfView, ({ jsonparam: { id: _, ...fields } }, call) => {
    const table = call.set.table(selfViews);
    // May be the user's own row or the shared sample; the `staffId` tested below tells them apart.
    const known = selfViewOf(call, fields.menuCode);
    const { staffId } = call.session.login;
    // Only a row with a `staffId` is changed in place. Saving over a sample adds a new row for the
    // user, which leaves the sample as it is for everybody else. The `id` that the client sent is
    // dropped and plays no part in the choice. In a new row `staffId` comes last, so that sent
    // fields can't replace it.
    const { id } = known?.staffId
      ? table.change(known.id, fields)
      : table.add({ viewType: '1', ...fields, staffId });
    return { pk: id };
  }),

  answer(userDataOps.commonColumns, (_, { set }) => ({ dataList: ticketColumns(set) })),
  answer(userDataOps.ownColumns, ({ menuCode }, call) => {
    const { set } = call;
    // Without any view for the menu, the answer falls back to the codes of all common columns,
    // joined by commas.
    const own = selfViewOf(call, menuCode);
    return (
      own ?? {
        tds: ticketColumns(set)
          .map(({ code }) => code)
          .join(),
      }
    );
  }),
  answer(userDataOps.salesContacts, (_, { set, origin }) => ({
    data: {
      rows: [
        {
          name: set.say(['客服小晨', 'Customer support']),
          phone: '400-800-0001',
          fullFiles: `${origin}/vek1/readFile.do?fileid=809000000`,
        },
      ],
    },
  })),
  answer(userDataOps.userCenterSession, (_, { session }) => ({
    data: { sessionId: session.id, extProps: { _cid: 'local' } },
  })),

  answer(userDataOps.savePersonalSettings, ({ jsonParam: { settings } }, call) =>
    keepPreferences(call, { settings }),
  ),
  answer(userDataOps.saveLanguage, ({ language }, call) => keepPreferences(call, { language })),
  answer(userDataOps.shareConfig, (_, { origin }) => ({
    data: {
      userName: 'gh_sample_bills',
      path: 'pages/bill/index',
      webPageUrl: `${origin}/web/bill`,
      miniProgramType: '2',
    },
  })),
  answer(userDataOps.serverLines, ({ bizTenantSn }, { origin }) => ({
    data: { rows: tenants.some(({ sn }) => sn === bizTenantSn) ? lineUrls(origin) : [] },
  })),
  answer(userDataOps.batch, async ({ jsonParam }, { run }) => ({
    data: {
      rows: await Promise.all(
        jsonParam.map(async ({ apiKey, ...params }) => ({ apiKey, data: await run(apiKey, params) })),
      ),
    },
  })),
];
