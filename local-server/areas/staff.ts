/*
 * Keeps staff records together with the logins, devices and company authorisations that belong to
 * them. Saving a staff member runs checkedStaff first and onSaved afterwards, which brings the
 * login in line with the mobile number. Logins belong to the service and not to an account set, so
 * one login can serve several companies through its epids. Code that ends or changes a login
 * therefore has to leave the other companies' share of it alone. Staff and devices are stored per
 * account set.
 */
import { accountSetOps } from '@client/contract/accountSets';
import { permissionMap } from '@client/contract/permissions';
import { staffOps } from '@client/contract/staff';
import { AuthType } from '@client/contract/values';
import type { AccountSet } from '../core/AccountSet';
import { answer, answerOpen, type Call } from '../core/answer';
import { nextCode } from '../core/nextCode';
import { pushStaffChange } from '../core/pushRoleChange';
import { Refusal } from '../core/Refusal';
import { recordAnswers } from '../core/recordAnswers';
import { requireRight } from '../core/rights';
import { searchKey } from '../core/searchKey';
import { pageOf } from '../core/selectRows';
import { timeText } from '../core/times';
import { accountSets, type Login } from '../seed/accounts';
import { loginDevices, posts, type StoredStaff, shops, staff } from '../seed/organisation';
import { staffRecord } from './staffRecord';

/**
 * These values fill whatever a new record does not bring along. The epid comes from the account
 * set, so addAuthorised can use this for a company other than the caller's.
 */
const blank = ({ profile: { epid } }: AccountSet): Omit<StoredStaff, 'id'> => ({
  code: '',
  name: '',
  namepy: '',
  mobile: '',
  depid: '1',
  roleids: '3',
  loginMode: '0',
  qrContent: '',
  qrTopic: '',
  qrFileid: '',
  epid,
  compid: epid,
  accode: '',
  optime: '',
  delflag: '0',
});

/** A mobile number has one login, which stands for one staff member. */
function checkMobile({ id, mobile }: StoredStaff, { service: { logins }, session: { epid }, set }: Call) {
  // An empty number needs no login, and an unchanged one is not checked again, so other fields can
  // be saved without a dispute over the number.
  if (!mobile || set.table(staff).find(id)?.mobile === mobile) return;
  // A number is also accepted if its login already stands for this staff member in this company.
  const login = logins.find((one) => one.mobile === mobile);
  if (!login || (login.staffId === id && login.epids.includes(epid))) return;
  // Only a colleague's record may be looked up: in another company the same staff id stands for
  // someone else, so the message then names nobody.
  const colleague = login.epids.includes(epid) ? set.table(staff).find(login.staffId) : undefined;
  // A disabled colleague gets a message of its own, since the number can be released by editing
  // that record.
  if (colleague?.delflag === '1') {
    throw new Refusal([
      `${colleague.name}已停用，但资料中仍有手机号${mobile}。请先从该员工的资料中删除，或填写其他手机号。`,
      `${colleague.name} is disabled, and still has ${mobile}. Remove it from that staff record first, or enter another mobile number.`,
    ]);
  }
  throw new Refusal([
    `${colleague?.name || '其他公司的用户'}已使用手机号${mobile}登录，请填写其他手机号。`,
    `${colleague?.name || 'Someone in another company'} already signs in with ${mobile}. Enter another mobile number.`,
  ]);
}

/** Refuses an invalid record, and numbers one that has no code. */
function checkedStaff(person: StoredStaff, set: AccountSet, call: Call): Partial<StoredStaff> {
  // The shop and post lookups below are made for the check alone; their results are not used.
  const { id, name, code, mobile, depid, roleids } = person;
  if (!name.trim()) throw new Refusal(['姓名不能为空', 'The name must not be empty.']);
  set.table(shops).get(depid);
  for (const postId of roleids.split(',')) set.table(posts).get(postId);
  // The record itself is left out, so that it does not clash with its own code.
  const others = set
    .table(staff)
    .all()
    .filter((other) => other.id !== id);
  if (code && others.some((other) => other.code === code))
    throw new Refusal(['该员工编号已存在', 'This staff number is already in use.']);
  // The same person may have been added on another device, or by an earlier attempt whose response was lost.
  const same =
    !id &&
    !code &&
    others.find(
      (other) =>
        other.delflag === '0' &&
        other.name.trim() === name.trim() &&
        other.mobile === mobile &&
        other.depid === depid,
    );
  // This concerns only new records without a code. A second "Li" with the same number and shop is
  // refused, but goes through this test once a staff number is entered.
  if (same) {
    throw new Refusal([
      `${same.name}已存在，编号${same.code}。如为另一人，请填写员工编号。`,
      `${same.name} is already there as ${same.code}. For another person, enter a staff number.`,
    ]);
  }
  // The mobile check comes last, after the checks on the record itself.
  checkMobile(person, call);
  // The search key is derived on every save, so it follows a changed name. A code that was entered
  // is kept.
  return { namepy: searchKey(name), code: code || nextCode('Y', others) };
}

/** The push makes the member's open clients send a request, whose refusal logs them out. */
function onDisabling(person: StoredStaff, call: Call) {
  // The comparison is with the staff id of the caller's own login.
  if (person.id === call.session.login.staffId)
    throw new Refusal(['不能停用自己', 'You cannot disable yourself.']);
  pushStaffChange(person, call);
}

/** The new login has the password of the sample logins. */
function addLogin(
  { service: { logins } }: Call,
  login: Pick<Login, 'mobile' | 'epids' | 'staffId' | 'authType'>,
) {
  // The first login serves as the template, so the list must not be empty. The given fields come
  // last and replace those of the template.
  logins.push({ ...logins[0]!, shows: 'added while the service runs', ...login });
}

/**
 * All three conditions are needed, because the number alone could lead to a login that stands for
 * someone else.
 */
const loginOf = ({ id, mobile }: StoredStaff, { service: { logins }, session: { epid } }: Call) =>
  logins.find((login) => login.mobile === mobile && login.staffId === id && login.epids.includes(epid));

/** Ends a login in this company. Open sessions go on. */
function removeLogin(login: Login, { service: { logins, chatBindings }, session: { epid } }: Call) {
  // With epids "A" and "B", ending the login in "A" puts a copy with only "B" in its place. With
  // "A" alone the entry disappears.
  const epids = login.epids.filter((one) => one !== epid);
  // The login object itself is not altered, so a session that holds it keeps its companies.
  logins.splice(logins.indexOf(login), 1, ...(epids.length ? [{ ...login, epids }] : []));
  // The chat binding hangs on the number, so it stays as long as another company uses the login.
  if (!epids.length) chatBindings.delete(login.mobile);
}

/** Other companies keep the old number, and the chat account that is bound to it. */
function changeLoginMobile(login: Login, mobile: string, { service, session: { epid } }: Call) {
  const { chatBindings, logins, pushes } = service;
  const others = login.epids.filter((one) => one !== epid);
  // This needs the old number, so it must come before login.mobile is changed below.
  pushes.changeMobile(epid, login.mobile, mobile);
  if (others.length) {
    // The login is split: this company gets a copy with the new number, and the existing object
    // stays with the others.
    const own: Login = { ...login, mobile, epids: [epid], erps: undefined, demos: undefined };
    login.epids = others;
    logins.push(own);
    // The sessions of this company still point to the old login, which no longer includes it, so
    // they are moved to the new one.
    service.moveSessions(epid, login, own);
    return;
  }
  // The binding is read before it is deleted, then stored again under the new number.
  const chatAccount = chatBindings.get(login.mobile);
  chatBindings.delete(login.mobile);
  if (chatAccount) chatBindings.set(mobile, chatAccount);
  // Here the object is changed in place, so sessions that hold it see the new number without being
  // moved.
  login.mobile = mobile;
}

/**
 * before is absent for a new record. A login is looked up only if the number has changed, and by
 * the old record, since the login still has the old number.
 */
function onSaved(person: StoredStaff, call: Call, before?: StoredStaff) {
  pushStaffChange(person, call);
  const { id: staffId, mobile } = person;
  const login = before && before.mobile !== mobile ? loginOf(before, call) : undefined;
  // This is worked out before any login is changed; an empty number never counts as free.
  const isFree = Boolean(mobile) && !call.service.logins.some((one) => one.mobile === mobile);
  // Returning here keeps the last step from adding a second login for the same number.
  if (login && isFree) return changeLoginMobile(login, mobile, call);
  // Reached when the number was cleared or already has a login. The old login ends, and none is
  // added.
  if (login) removeLogin(login, call);
  // This covers new staff and existing staff who had no login under their old number.
  if (isFree) addLogin(call, { mobile, staffId, epids: [call.session.epid], authType: AuthType.ProAuthType });
}

/**
 * Flag "0" means allowed. Without a staff id, it is enough that the device is allowed for anyone
 * in the account set.
 */
const deviceAllowed = (
  set: AccountSet,
  { deviceIdentity, staffId }: { deviceIdentity?: string; staffId?: string },
) =>
  set
    .table(loginDevices)
    .all()
    .some(
      (device) =>
        device.deviceIdentity === deviceIdentity &&
        device.flag === '0' &&
        (!staffId || device.staffId === staffId),
    );

/** A device that is waiting for authorisation has no session, so it passes its account set. */
const setOfDevice = (call: Call, epid?: string) => (epid ? call.service.accountSet(epid) : call.set);

/**
 * Lists the logins that share at least one company with the caller's login and have the requested
 * type. The type arrives as text, hence the conversion.
 */
function authorised({ service, session, set }: Call, authType: string) {
  // Without a maker-account code nobody has been authorised yet.
  if (!service.makerCodes.get(set.profile.sn)) return [];
  return service.logins
    .filter((login) => login.epids.some((epid) => session.login.epids.includes(epid)))
    .filter((login) => login.authType === Number(authType));
}

export const staffAnswers = [
  ...recordAnswers(staffOps, {
    table: staff,
    onSaved,
    onDisabling,
    rights: permissionMap.basicMessage.staff,
    // The rows are completed by staffRecord, which adds the names of shop and posts to the stored
    // ids.
    listed: (set) =>
      set
        .table(staff)
        .all()
        .map((person) => staffRecord(person, set)),
    selection: { search: { name: ['name', 'code', 'mobile'] }, fields: { shopid: 'depid', invid: 'depid' } },
    form: staffRecord,
    derived: checkedStaff,
    blank,
  }),
  answer(staffOps.addAuthorised, ({ jsonParam: { epid, pk, ...fields } }, call) => {
    requireRight(call);
    const { service } = call;
    // The record goes into the company named in the request, which need not be the caller's own.
    const set = service.accountSet(epid);
    const table = set.table(staff);
    const name = fields.name ?? '';
    const changes = { ...fields, name, namepy: searchKey(name) };
    // The id comes after the spread fields, so one sent among them has no effect: a change keeps
    // pk, and an addition leaves the numbering to the table.
    const { id } = pk
      ? table.change(pk, { ...changes, id: pk })
      : table.add({ ...blank(set), ...changes, id: undefined });
    return { val: id, pk: id };
  }),

  answer(staffOps.devices, (params, { set }) =>
    pageOf(set.table(loginDevices).all(), params, {
      search: { staffDeviceLike: ['staffName', 'deviceName'] },
    }),
  ),
  answerOpen(staffOps.validateDevice, (device, call) => ({
    data: { val: deviceAllowed(setOfDevice(call, device.epid), device) },
  })),
  answerOpen(staffOps.checkDevice, (device, call) => ({
    data: { val: deviceAllowed(setOfDevice(call, device.epid), device) },
  })),
  answer(
    staffOps.allowDevice,
    ({ deviceIdentity, deviceName = '', staffId = '', epid }, { set, session }) => {
      requireRight({ set, session }, permissionMap.basicMessage.staff.edit);
      // An epid may be left out, but one that is given must be that of the session, because the
      // device is stored in the session's account set.
      if (epid && epid !== session.epid)
        throw new Refusal(['该设备属于其他账套', 'This device belongs to another company.']);
      if (!deviceIdentity) throw new Refusal(['设备信息不完整', 'The device is not identified.']);
      const table = set.table(loginDevices);
      // A device has one row per staff member, so allowing it for one person does not allow it for
      // a colleague.
      const known = table
        .all()
        .find((one) => one.deviceIdentity === deviceIdentity && one.staffId === staffId);
      // A known device only gets its flag back, which avoids a second row for the same pair.
      if (known) table.change(known.id, { flag: '0' });
      else {
        // The name is copied into the row when the device is added; a later change of the staff
        // name does not reach it here.
        const staffName = set.table(staff).get(staffId).name;
        table.add({
          staffId,
          staffName,
          deviceIdentity,
          deviceName,
          optime: timeText(Date.now()),
          flag: '0',
        });
      }
      return {};
    },
  ),
  answer(staffOps.refuseDevice, ({ pk, flag }, { set, session }) => {
    requireRight({ set, session }, permissionMap.basicMessage.staff.edit);
    // The flag is stored as text because deviceAllowed compares it with "0"; any other value
    // refuses the device.
    set.table(loginDevices).change(pk, { flag: String(flag) });
    return {};
  }),

  answer(accountSetOps.authorisedMobiles, ({ authType }, call) => {
    // The staff name is looked up in the caller's account set and stays undefined if the id is not
    // found there. Each epid must have an entry in accountSets.
    const rows = authorised(call, authType).map(({ mobile, epids, staffId }) => ({
      mobile,
      authType: Number(authType) as AuthType,
      name: call.set.table(staff).find(staffId)?.name,
      accountSets: epids.map((epid) => ({
        epid,
        name: accountSets.find((one) => one.epid === epid)!.name,
      })),
    }));
    return {
      data: {
        rows,
        bindingCount: rows.filter((row) => row.accountSets.length).length,
        totalCount: rows.length,
      },
    };
  }),
  answer(accountSetOps.authorise, ({ jsonParam: { mobile, epid, vekUserId, authType } }, call) => {
    requireRight(call);
    const { service } = call;
    const login = service.logins.find((one) => one.mobile === mobile);
    const { sn } = service.accountSet(epid).profile;
    const isKnown = login?.epids.includes(epid);
    // Both conditions are needed: a number that is already linked may still have to bring about
    // the first maker code of its company.
    if (isKnown && service.makerCodes.get(sn))
      throw new Refusal([
        '该手机号已授权该账套',
        'This mobile number is already authorised for the company.',
      ]);
    // An existing code is kept. Otherwise it is "6" and the last five characters of sn, so
    // "1234567" gives "634567".
    service.makerCodes.set(sn, service.makerCodes.get(sn) ?? `6${sn.slice(-5)}`);
    // Without this return, the epid would be added to the login a second time.
    if (isKnown) return {};
    // A number has one login, so an existing one gains a company, and only an unknown number gets
    // a new entry.
    if (login) login.epids.push(epid);
    else addLogin(call, { mobile, epids: [epid], staffId: vekUserId, authType });
    return {};
  }),
  answer(accountSetOps.unlinkAccountSet, ({ mobile, epid }, call) => {
    requireRight(call);
    const { service } = call;
    const login = service.logins.find((one) => one.mobile === mobile);
    // The login stays in the list, even if this was its last company.
    if (login) login.epids = login.epids.filter((one) => one !== epid);
    return {};
  }),
  answer(accountSetOps.cancelAccount, ({ mobile }, call) => {
    // Everyone may cancel their own account.
    if (mobile !== call.session.login.mobile) requireRight(call);
    const { service } = call;
    // The array is emptied and refilled in place, so everything that holds a reference to it sees
    // the change.
    service.logins.splice(0, service.logins.length, ...service.logins.filter((one) => one.mobile !== mobile));
    service.chatBindings.delete(mobile);
    return {};
  }),
  answer(accountSetOps.authorisedStaff, ({ epid }, { service }) => ({
    data: {
      rows: service
        .accountSet(epid)
        .table(staff)
        .all()
        .filter(({ delflag }) => delflag === '0')
        .map(({ id, name, mobile }) => ({ id, name, mobile })),
    },
  })),
];
