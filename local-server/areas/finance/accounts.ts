/*
 * Supplies the shared record answers with the rows, checks and follow-up steps for settlement
 * accounts, and adds an answer for their balances. `listed` builds the rows for both, so the list
 * and the balances agree. The steps around saving and disabling work per shop and type: a new
 * default replaces the old one, and the last account in use cannot be disabled.
 */
import { type AccountRow, AccountType, accountOps } from '@client/contract/accounts';
import { permissionMap } from '@client/contract/permissions';
import { bookOf } from '../../book/bookOf';
import { accountBalances } from '../../book/money';
import { shopFilter } from '../../book/shopFilter';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { pushBaseDataChange } from '../../core/pushRoleChange';
import { Refusal } from '../../core/Refusal';
import { recordAnswers } from '../../core/recordAnswers';
import { hiddenFields } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { filterRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { shops } from '../../seed/organisation';
import { accounts, type StoredAccount } from '../../seed/settlementAccounts';

/**
 * Doubles as the list of valid types: `derived` refuses a type without an entry here.
 */
const typeNames: Record<string, Wording> = {
  [AccountType.ZERO]: ['现金', 'Cash'],
  [AccountType.ONE]: ['银行', 'Bank'],
  [AccountType.TWO]: ['代收', 'Agency collection'],
  [AccountType.THREE]: ['微信支付', 'WeChat Pay'],
  [AccountType.FOUR]: ['支付宝', 'Alipay'],
  [AccountType.FIVE]: ['移动支付', 'Mobile payment'],
};

const typeName = (set: AccountSet, typeid: string) => set.say(typeNames[typeid] ?? ['', '']);

function listed(set: AccountSet): AccountRow[] {
  // One lookup from the book's cache serves all rows, so the balances are not worked out again for
  // each account.
  const balanceOf = bookOf(set).cached(accountBalances);
  const yesNo = (flag: string) => set.say(flag === '1' ? ['是', 'Yes'] : ['否', 'No']);
  return set
    .table(accounts)
    .all()
    .map(({ id, name, nameshort, typeid, invid, isdefault, delflag }) => ({
      id,
      name,
      nameshort,
      typeid: typeName(set, typeid),
      typeidVal: typeid,
      invid,
      invname: nameOf(set, shops, invid),
      isdefault: yesNo(isdefault),
      isdefaultVal: isdefault,
      invalidflag: yesNo(delflag),
      invalidflagVal: delflag,
      balance: balanceOf(id),
    }));
}

const selection = { fields: { code: 'balance' as const } };
/**
 * Used by both the list and the balances, so the same right hides the figure in both.
 */
const amounts = { balance: 'salesshowmoney' as const };

/** The accounts in use of the same shop and type. */
const likeAccounts = (set: AccountSet, { invid, typeid }: StoredAccount) =>
  filterRows(set.table(accounts).all(), { invid, typeid, delflag: '0' });

export const accountAnswers = [
  ...recordAnswers(accountOps, {
    table: accounts,
    rights: permissionMap.basicMessage.account,
    listed,
    selection,
    amounts,
    form: ({ id: _, delflag: __, ...account }, set) => ({
      ...account,
      show_typeid: typeName(set, account.typeid),
      show_invid: nameOf(set, shops, account.invid),
    }),
    derived({ id, name, typeid, invid }, set) {
      if (!name.trim()) throw new Refusal(['名称不能为空', 'The name must not be empty.']);
      if (!typeNames[typeid]) throw new Refusal(['请选择账户类型', 'Choose an account type.']);
      const shop = set.table(shops).get(invid);
      // A name must be unique within its shop, whatever the type. Disabled accounts count too, as
      // there is no condition on `delflag`. Leaving out the account's own id lets it be saved
      // again under its name.
      if (filterRows(set.table(accounts).all(), { name, invid }).some((other) => other.id !== id)) {
        throw new Refusal(['该名称已存在', 'This name is already in use.']);
      }
      return { invid: shop.id };
    },
    // A new default takes the flag from the other accounts in use of its shop and type. Saving an
    // account that is not the default changes no other, so a type may have no default at all.
    onSaved(saved, { set }) {
      if (saved.isdefault !== '1') return;
      for (const { id } of likeAccounts(set, saved)) {
        if (id !== saved.id) set.table(accounts).change(id, { isdefault: '0' });
      }
    },
    // Returning allows the disabling. With accounts 1 and 4 of one type in a shop, 1 can go, and 4
    // is then refused because no other is left.
    onDisabling(account, { set }) {
      if (likeAccounts(set, account).some(({ id }) => id !== account.id)) return;
      throw new Refusal([
        '该门店仅有一个此类型的账户，不能停用',
        'This is the only account of its type in the shop and cannot be disabled.',
      ]);
    },
    onChanged: pushBaseDataChange,
    blank: () => ({
      name: '',
      nameshort: '',
      typeid: '',
      busitypeid: '0',
      parentid: '0',
      invid: '',
      isdefault: '0',
      delflag: '0',
    }),
  }),
  answer(accountOps.balances, (params, call) => {
    // Shops are filtered before `listOf` adds up the balances, so the sum covers only what the
    // user may see.
    const isSeen = shopFilter(call);
    const rows = listed(call.set).filter(({ invid }) => isSeen(invid));
    return listOf(rows, params, { ...selection, sums: ['balance'], hidden: hiddenFields(call, amounts) });
  }),
];
