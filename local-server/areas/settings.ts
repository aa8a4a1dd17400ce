/*
 * Changes login passwords, clears the data of an account set and issues the token for its web
 * pages. Clearing takes several requests: sendCleanCode stores a code, checkCleanCode can test it,
 * and clean tests it again before it removes anything. The code is kept in the service's captchas
 * under a key for the account set, which is what links these requests.
 */
import { permissionMap } from '@client/contract/permissions';
import { type KeptData, settingOps } from '@client/contract/settings';
import { PartnerKind } from '@client/contract/values';
import { emptyBookOf } from '../book/bookOf';
import { takeSpentPoints } from '../book/points';
import type { AccountSet, TableDefinition } from '../core/AccountSet';
import { answer, type Call } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { isManager, requireRight } from '../core/rights';
import type { Stored } from '../core/Table';
import { skuPrices, skus, styles } from '../seed/goods';
import { partners } from '../seed/partners';

/**
 * sendCleanCode stores this value, and checkCleanCode compares the entered code with the stored
 * one.
 */
const CLEAN_CODE = '8888';

/**
 * The prefix is added in marketTrustLogin and cut off by length in epidOfMarketToken, so both must
 * use this constant.
 */
const MARKET_TOKEN = 'market-';

/** The account set whose web pages a token opens. */
export const epidOfMarketToken = (token: string) => token.slice(MARKET_TOKEN.length);

/**
 * The key holds the epid, so a code requested in one account set does not work in another.
 */
const cleanCodeKey = ({ session }: Call) => `clean ${session.epid}`;

function requireManager(call: Call) {
  if (isManager(call)) return;
  throw new Refusal(['只有总经理可以清除数据', 'Only the general manager can clear the data.']);
}

/**
 * An empty code is refused before the lookup. A successful check leaves the code in place, so that
 * clean can check it again.
 */
function checkCleanCode(call: Call, captcha: string) {
  requireManager(call);
  if (captcha && call.service.captchas.get(cleanCodeKey(call)) === captcha) return;
  throw new Refusal(['验证码错误或已过期', 'The code is wrong or has expired.']);
}

function removeRows<Row extends Stored>(
  set: AccountSet,
  definition: TableDefinition<Row>,
  matches = (_: Row) => true,
) {
  // filter makes a new array, so removing rows does not disturb the loop.
  const table = set.table(definition);
  for (const { id } of table.all().filter(matches)) table.remove(id);
}

/**
 * The spent points are taken before the book is emptied, while its contents are still there.
 */
function clean(set: AccountSet, keep: KeptData[]) {
  takeSpentPoints(set);
  emptyBookOf(set);
  if (!keep.includes('goods')) {
    // Tables are seeded on first use from those after them here, so the styles go last.
    removeRows(set, skuPrices);
    removeRows(set, skus);
    removeRows(set, styles);
  }
  // Any kind other than customer is kept under "providers". With only "customers" in keep, all
  // other partners are removed.
  const keptKind = (kind: PartnerKind) =>
    keep.includes(kind === PartnerKind.customer ? 'customers' : 'providers');
  removeRows(set, partners, ({ dwxzcode }) => !keptKind(dwxzcode));
}

function checkedPassword(password: string): string {
  if (password.length >= 6) return password;
  throw new Refusal(['密码至少6位', 'A password has at least 6 characters.']);
}

export const settingAnswers = [
  answer(settingOps.changeOwnPassword, ({ jsonParam: { oldPwd, newPwd } }, { session: { login } }) => {
    // checkedPassword throws before the assignment, so a refused password leaves the old one in
    // force.
    if (login.password !== oldPwd) throw new Refusal(['原密码不正确', 'The current password is wrong.']);
    login.password = checkedPassword(newPwd);
    return {};
  }),
  answer(settingOps.changeStaffPassword, ({ jsonParam: { userId, mobile, newPwd } }, call) => {
    requireRight(call, permissionMap.basicMessage.staff.edit);
    // Number, staff id and company must all match, so a login that belongs to another staff member
    // is not changed.
    const login = call.service.logins.find(
      (one) => one.mobile === mobile && one.staffId === userId && one.epids.includes(call.session.epid),
    );
    if (!login) throw new Refusal(['该员工没有登录账号', 'This staff member has no login.']);
    login.password = checkedPassword(newPwd);
    return {};
  }),

  answer(settingOps.sendCleanCode, (_, call) => {
    requireManager(call);
    call.service.captchas.set(cleanCodeKey(call), CLEAN_CODE);
    return {};
  }),
  answer(settingOps.checkCleanCode, ({ jsonParam: { captcha } }, call) => {
    checkCleanCode(call, captcha);
    return {};
  }),
  answer(settingOps.clean, ({ jsonParam: { captcha, keep } }, call) => {
    checkCleanCode(call, captcha);
    // The code is used up before the data goes, so clearing again needs a new sendCleanCode.
    call.service.captchas.delete(cleanCodeKey(call));
    clean(call.set, keep);
    return {};
  }),

  answer(settingOps.marketTrustLogin, (_, { session }) => ({
    data: { token: MARKET_TOKEN + session.epid },
  })),
];
