/*
 * Answers the requests for signing in, for switching the account set or fiscal year, and for
 * binding a chat account. The ways of signing in find a Login among service.logins, then
 * firstLogin picks an account set and loginData opens the session and packs the answer. Refreshing
 * and changing the fiscal year end in loginData too, so they also answer with a newly opened
 * session. Captchas and chat bindings are kept on the shared service under the mobile number,
 * which links one request to the next.
 */
import { accountSetOps } from '@client/contract/accountSets';
import { type LoginData, loginOps } from '@client/contract/login';
import { DEAD_LINE, LINES, lineUrls } from '../core/addresses';
import { answer, answerOpen, type Call } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { listOf } from '../core/selectRows';
import { accountSets, type Login, SAMPLE_CAPTCHA, tenants } from '../seed/accounts';
import { fiscalYears } from '../seed/userData';

/**
 * The sn must belong to a known tenant, since reading the name of a missing one would throw.
 */
const erpItem = (sn: string) => {
  const tenant = tenants.find((one) => one.sn === sn)!;
  return { sn, name: tenant.name };
};

/**
 * The account set's id serves as both id and bizUnitId, while bizTenantSn holds the sn by which
 * the erps answer groups these rows.
 */
const accountSetRow = (epid: string) => {
  const { name, sn } = accountSets.find((one) => one.epid === epid)!;
  return { id: epid, bizUnitId: epid, bizTenantSn: sn, shortName: name };
};

/** Opens a session in an account set. */
export function loginData(
  { service, origin }: Pick<Call, 'service' | 'origin'>,
  login: Login,
  epid: string,
  fyId?: string,
): LoginData {
  const { profile } = service.accountSet(epid);
  // The demos and erps travel as JSON texts inside the answer and stay undefined for a login
  // without them. With deadFirstLine, DEAD_LINE stands before the LINES in the list of urls.
  return {
    sessionId: service.openSession(login, epid, fyId).id,
    mobile: login.mobile,
    extProps: {
      zrCode: service.makerCodes.get(profile.sn),
      bizUnitId: epid,
      bizStaffId: login.staffId,
      bizTenantSn: profile.sn,
      vekUrls: lineUrls(origin, login.deadFirstLine ? [DEAD_LINE, ...LINES] : LINES),
      altimoExt: { authType: login.authType },
      demoFlag: login.demo ? 1 : 0,
      demoItemsStr: login.demos && JSON.stringify(login.demos),
      allErpItems: login.erps && JSON.stringify(login.erps.map(erpItem)),
      hasPwd: 1,
    },
  };
}

/** Starts in the first account set in which the user is not disabled. */
function firstLogin(call: Call, login: Login) {
  // For epids [A, B] with A disabled the result is B. With both disabled it falls back to A, so
  // epids must hold at least one entry.
  const epid = login.epids.find((one) => !call.service.isDisabled(login, one)) ?? login.epids[0]!;
  return { data: loginData(call, login, epid) };
}

/**
 * Turns an unknown number into a refusal, so callers can use the result without a check.
 */
function loginOf({ service }: Call, mobile: string): Login {
  const login = service.logins.find((one) => one.mobile === mobile);
  if (!login) throw new Refusal(['该手机号未注册', 'This mobile number is not registered.']);
  return login;
}

/**
 * Bindings are keyed by number, so a search by unionId walks the logins and compares the binding
 * of each. The result is undefined if none matches.
 */
function chatBinding({ service }: Call, unionId: string) {
  return service.logins.find(({ mobile }) => service.chatBindings.get(mobile)?.unionId === unionId);
}

/** Replaces the session's id. */
function renewSession({ service, session: { id, login, epid, fyId } }: Call) {
  // The login, account set and year were read from the session before it ends, so the new one
  // continues with the same three.
  service.endSession(id);
  return { data: { sessionId: service.openSession(login, epid, fyId).id } };
}

export const loginAnswers = [
  answerOpen(loginOps.sendCaptcha, ({ mobile }, call) => {
    // Called for its refusal alone: an unregistered number stops here, before a captcha is stored
    // for it.
    loginOf(call, mobile);
    call.service.captchas.set(mobile, SAMPLE_CAPTCHA);
    return {};
  }),
  answerOpen(loginOps.byCaptcha, ({ jsonParam: { code, captcha } }, call) => {
    const login = loginOf(call, code);
    // The test for an empty captcha is needed because get gives undefined when no code was sent,
    // and a missing captcha would equal that.
    if (!captcha || call.service.captchas.get(code) !== captcha)
      throw new Refusal(['验证码错误或已过期', 'The code is wrong or has expired.']);
    // A code works once. A wrong attempt throws above and leaves the code in place for another
    // try.
    call.service.captchas.delete(code);
    return firstLogin(call, login);
  }),
  answerOpen(loginOps.byPassword, ({ jsonParam: { code, pwd } }, call) => {
    const login = call.service.logins.find((one) => one.mobile === code);
    // An unknown number leaves login undefined, so it gets the same message as a wrong password.
    if (login?.password !== pwd)
      throw new Refusal(['手机号或密码错误', 'The mobile number or the password is wrong.']);
    return firstLogin(call, login);
  }),
  // The token of a simulated carrier is the number itself.
  answerOpen(loginOps.byCarrierToken, ({ token }, call) => firstLogin(call, loginOf(call, token))),
  answerOpen(loginOps.byChatApp, ({ jsonParam: { unionId } }, call) => {
    const login = chatBinding(call, unionId);
    // An unbound chat account is not refused: the answer just has no data, and no session is
    // opened.
    return login ? firstLogin(call, login) : {};
  }),
  answerOpen(loginOps.refreshSession, ({ sessionId, bizUnitId }, call) => {
    const { login, epid, fyId } = call.service.session(sessionId);
    if (!login.epids.includes(bizUnitId))
      throw new Refusal(['没有进入该账套的权限', 'You do not have access to this company.']);
    // The year is carried over only within one account set. Going from set A to set B passes
    // undefined, because years are looked up in each set's own table.
    return { data: loginData(call, login, bizUnitId, epid === bizUnitId ? fyId : undefined) };
  }),

  answer(loginOps.boundChatApp, (_, { service, session }) => ({
    data: service.chatBindings.get(session.login.mobile) ?? {},
  })),
  answer(loginOps.bindChatApp, ({ unionId, openId, nickName, avatar }, call) => {
    if (chatBinding(call, unionId))
      throw new Refusal(['该微信已绑定其他手机号', 'This chat account is bound to another mobile number.']);
    const { service, session } = call;
    // The number is the key, so a new binding replaces an earlier one of the same number.
    service.chatBindings.set(session.login.mobile, { unionId, openId, nickName, avatar });
    return renewSession(call);
  }),
  answer(loginOps.unbindChatApp, (_, call) => {
    call.service.chatBindings.delete(call.session.login.mobile);
    return renewSession(call);
  }),

  answer(accountSetOps.webToken, (_, { session }) => ({ data: { token: session.id } })),
  answer(accountSetOps.merchant, (_, { set: { profile } }) => ({
    data: { sn: profile.sn, name: erpItem(profile.sn).name },
  })),
  answer(accountSetOps.fiscalYears, (params, { set }) => listOf(set.table(fiscalYears).all(), params)),
  answer(accountSetOps.changeFiscalYear, ({ fyId }, call) => {
    const { session, set } = call;
    // The year is looked up before loginData runs, so a lookup that throws leaves no new session
    // behind.
    set.table(fiscalYears).get(fyId);
    return { data: loginData(call, session.login, session.epid, fyId) };
  }),
  answer(accountSetOps.accessible, ({ appBits }, { session }) => {
    // Without appBits the whole list stays; otherwise the numbers must be equal, so '3' keeps a
    // set with 3 but not one with 1. The order of epids is kept, and the first set that passes the
    // filter is marked as the default.
    const sets = session.login.epids
      .map((epid) => accountSets.find((one) => one.epid === epid)!)
      .filter((one) => !appBits || one.appBits === Number(appBits));
    return {
      data: {
        rows: sets.map(({ epid }) => accountSetRow(epid)),
        dataList: sets.map(({ epid, name }, index) => ({ id: epid, name, isDefault: index === 0 ? 1 : 0 })),
      },
    };
  }),
  answer(accountSetOps.erps, (_, { session: { login } }) => ({
    data: {
      rows: (login.erps ?? []).map((sn) => ({
        ...erpItem(sn),
        tenants: login.epids.map(accountSetRow).filter(({ bizTenantSn }) => bizTenantSn === sn),
      })),
    },
  })),
];
