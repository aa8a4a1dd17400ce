/*
 * Runs the role, staff, shop and login operations against a real local service and checks what
 * other users then see. Two requesters do most of the work: `owner` makes the changes, and
 * `seller` feels their effect through post 3. The tests follow three threads: which changes are
 * pushed to which clients, how several posts combine into the rights of one person, and how a
 * login stays tied to its staff member when mobile numbers change. Some tests write to tables
 * directly, to reach a state without the checks and pushes of an operation.
 */
import { accountSetOps } from '@client/contract/accountSets';
import { AccountType, accountOps } from '@client/contract/accounts';
import { ServerBillType } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { DictType, goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { goodsPropOps } from '@client/contract/goodsProps';
import { loginOps } from '@client/contract/login';
import { paramOps } from '@client/contract/params';
import { allPermissionIds, permissionMap } from '@client/contract/permissions';
import { type PermissionNode, RoleTree, roleOps } from '@client/contract/roles';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { settingOps } from '@client/contract/settings';
import { shopOps } from '@client/contract/shops';
import { staffOps } from '@client/contract/staff';
import { statementOps } from '@client/contract/statements';
import { userDataOps } from '@client/contract/userData';
import { SESSION_ENDED } from '@client/contract/values';
import { bookOf } from '../../book/bookOf';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { staff } from '../../seed/organisation';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { scarves } from '../sales/testSales';

/**
 * Post 3 is the one held by `seller`, who is staff member 103. Most tests edit this post.
 */
const [roleid, SHOP_MANAGER] = ['3', '2'];

let service: TestService;
let owner: ReturnType<typeof testRequester>;
let seller: typeof owner;
beforeEach(async () => {
  // Each test gets its own service, so saved rights and changed numbers do not reach the next
  // test.
  service = await TestService.start();
  owner = testRequester(service);
  seller = testRequester(service, '13800000005');
});
afterEach(() => service.stop());

/**
 * A function and not a constant, because `service` is replaced before every test.
 */
const company = () => service.state.accountSet('7001');
/**
 * Writes the row directly, so that no push and no check of rights interferes with the test.
 */
const addSecondPost = () =>
  company()
    .table(staff)
    .change('103', { roleids: `${roleid},${SHOP_MANAGER}` });

test('a user has the permissions of all their posts, and cannot grant themselves more', async () => {
  const { add, refund } = permissionMap.sale;
  const granted = async () => (await seller(userDataOps.permissions, {})).powerids?.split(',');
  const tree = { roleid, productId: RoleTree.menu, targetids: add.id };
  await owner(roleOps.saveTree, tree);
  // The seller asks for a right that the owner did not grant. The refusal comes from the missing
  // right to edit staff.
  await expect(seller(roleOps.saveTree, { ...tree, targetids: refund.id })).rejects.toThrow(
    '没有该操作的权限',
  );
  // The exact list shows that the refused save stored nothing. Each right is reported twice, plain
  // and with the prefix "wms".
  expect(await granted()).toEqual([add.id, `wms${add.id}`]);
  // The refund right comes from the second post alone, so finding it proves that the rights of the
  // posts are added up.
  addSecondPost();
  expect(await granted()).toContain(refund.id);
});

test('saved permissions, columns and parameters are pushed for their post', async () => {
  const push = jest.spyOn(service.state.pushes, 'push');
  await owner(roleOps.saveTree, { roleid, productId: RoleTree.menu, targetids: '300' });
  await owner(roleOps.saveParams, { roleid, params: { show_money: '0' } });
  await owner(roleOps.saveColumns, { roleid, params: { mobile: '0' } });
  // The three saves give four pushes in this order: 155 for the tree, 157 and 158 for the
  // parameters, and 158 for the columns. They go to the whole company but name the post concerned.
  expect(push.mock.calls).toMatchObject(
    ['155', '157', '158', '158'].map((tagOne) => [
      { epid: '7001' },
      { metas: { tagOne }, body: { roleIds: [roleid] } },
    ]),
  );
});

test.each([
  ['gets another post', () => owner(staffOps.save, { pk: '103', jsonparam: { roleids: SHOP_MANAGER } })],
  ['chooses a shop on one device', () => seller(userDataOps.switchShop, { jsonParam: { invId: '1' } })],
])('the clients of a staff member who %s are told to reload', async (_, change) => {
  const push = jest.spyOn(service.state.pushes, 'push');
  await change();
  // Here the push is addressed to the mobile number of one person and names no post, since the
  // rights of the post itself have not changed.
  expect(push.mock.calls).toMatchObject(
    ['155', '156', '157', '158'].map((tagOne) => [
      { mobile: '13800000005' },
      { metas: { tagOne }, body: { roleIds: undefined } },
    ]),
  );
});

test('changes of shops, accounts, price types, units and custom properties are pushed to everyone', async () => {
  const push = jest.spyOn(service.state.pushes, 'push');
  const { pk: invid = '' } = await owner(shopOps.save, { jsonparam: { name: 'Pier' } });
  await owner(shopOps.saveSubStore, { jsonParam: { shopId: invid, name: 'Faulty goods' } });
  await owner(accountOps.save, { jsonparam: { name: 'Pier Bank', typeid: AccountType.ONE, invid } });
  await owner(goodsBaseDataOps.saveDict, {
    jsonparam: { action: 'add', typeid: DictType.priceType, name: 'Online', parenttypeid: 0 },
  });
  await owner(goodsBaseDataOps.saveUnit, { jsonparam: { name: 'Carton' } });
  await owner(goodsPropOps.saveCustomProp, { jsonparam: { name: 'Tier' } });
  await owner(shopOps.disable, { pk: invid });
  await owner(shopOps.enable, { pk: invid });
  // Eight operations, eight pushes: the exact comparison fails if one of them pushes twice or not
  // at all. The empty list of posts means that nobody is singled out.
  expect(push.mock.calls).toEqual(
    Array(8).fill([{ epid: '7001' }, { bizType: 156, metas: { tagOne: '156' }, body: { roleIds: [] } }]),
  );
});

test('the menu tree holds every permission once, so a save neither drops one nor keeps a revoked one', async () => {
  const idsOf = (nodes: PermissionNode[] = []): string[] =>
    nodes.flatMap(({ id, children }) => [String(id), ...idsOf(children)]);
  const { children } = await owner(roleOps.tree, { roleId: roleid, productId: RoleTree.menu });
  // The tree also contains groups that are identified by a path and are no permissions, so these
  // are removed before comparing.
  const rights = idsOf(children).filter((id) => allPermissionIds.includes(id));
  // Only the expected side is freed of duplicates. A permission that occurs twice in the tree
  // makes the left list longer and fails the test.
  expect(rights.sort()).toEqual([...new Set(allPermissionIds)].sort());
});

test('every entry of the menu tree has a name in rightNames', async () => {
  // The owner reads Chinese, so a name made up only of Latin letters, digits and underscores must
  // be a key that fell through `rightName`.
  const namesOf = (nodes: PermissionNode[] = []): string[] =>
    nodes.flatMap(({ name, children }) => [name, ...namesOf(children)]);
  const { children } = await owner(roleOps.tree, { roleId: roleid, productId: RoleTree.menu });
  // Without a name an entry shows its key. The other names are Chinese.
  expect(namesOf(children).filter((name) => /^\w+$/.test(name))).toEqual([]);
});

// The two flags combine in opposite ways. Post 1 beside post 3 is enough for `invAllShop`, whereas
// post 6 gives `checkAccount` 1 only on its own: with post 3 added it drops to 0.
test.each([
  ['3,1', { invAllShop: true }, { checkAccount: 0 }],
  ['6,3', { invAllShop: false }, { checkAccount: 0 }],
  ['6', { invAllShop: false }, { checkAccount: 1 }],
])('the posts %s decide together who is a manager or an auditor', async (roleids, params, user) => {
  await owner(staffOps.save, { pk: '103', jsonparam: { roleids } });
  expect(await seller(userDataOps.basicParams, {})).toMatchObject(params);
  expect(await seller(userDataOps.permissions, {})).toMatchObject(user);
});

describe('a disabled staff member', () => {
  // The requester only carries the message here. Who is logged in depends on the code and password
  // inside it.
  const logIn = (code: string) => owner(loginOps.byPassword, { jsonParam: { code, pwd: '123456' } });

  test('is logged out, and cannot log in until enabled again', async () => {
    const push = jest.spyOn(service.state.pushes, 'push');
    await owner(staffOps.disable, { pk: '103' });
    expect(push).toHaveBeenCalledWith({ mobile: '13800000005' }, expect.anything());
    // The session that was open before is refused as well, not just a new login.
    await expect(seller(userDataOps.permissions, {})).rejects.toMatchObject({ code: SESSION_ENDED });
    await expect(logIn('13800000005')).rejects.toThrow('该员工已停用');
    await owner(staffOps.enable, { pk: '103' });
    expect((await logIn('13800000005')).data?.sessionId).toBeTruthy();
  });

  test('still logs in to their other companies', async () => {
    // Changed in the table because `staffOps.disable` refuses this request: 101 is the owner's own
    // record.
    company().table(staff).change('101', { delflag: '1' });
    const { data } = await logIn('13800000002');
    expect(data?.extProps.bizUnitId).toBe('7002');
  });
});

test('a new staff member logs in by password and by code', async () => {
  const mobile = '13911112222';
  await owner(staffOps.save, { jsonparam: { name: 'New seller', mobile } });
  // The save named no password, so this also shows that a new login starts with a preset one.
  const byPassword = await owner(loginOps.byPassword, { jsonParam: { code: mobile, pwd: '123456' } });
  expect(byPassword.data?.extProps.bizUnitId).toBe('7001');
  await owner(loginOps.sendCaptcha, { mobile });
  const byCode = await owner(loginOps.byCaptcha, { jsonParam: { code: mobile, captcha: '888888' } });
  expect(byCode.data?.sessionId).toBeTruthy();
});

test('a staff member with another mobile number logs in with that one only, and with the old one elsewhere', async () => {
  const logIn = (code: string) => owner(loginOps.byPassword, { jsonParam: { code, pwd: '123456' } });
  await owner(staffOps.save, { pk: '103', jsonparam: { mobile: '13911112222' } });
  // No other company knows this number, so after the change nothing is left that it could open.
  await expect(logIn('13800000005')).rejects.toThrow();
  expect((await logIn('13911112222')).data?.extProps.bizStaffId).toBe('103');

  // Sets up a number that is also in use in company 7002. Moving 101 away from it must then cost
  // that number company 7001 only.
  company().table(staff).change('101', { mobile: '13800000002' });
  await owner(staffOps.save, { pk: '101', jsonparam: { mobile: '13911113333' } });
  const { data } = await logIn('13800000002');
  // A login could land in 7002 and still have access to 7001, so the list of accessible companies
  // is checked too.
  const { data: entered } = await testRequester(service, '13800000002')(accountSetOps.accessible, {});
  expect([data?.extProps.bizUnitId, entered?.rows?.map(({ id }) => id)]).toEqual(['7002', ['7002']]);
});

describe('a login whose staff member gets another mobile number', () => {
  const [mobile, unionId] = ['13911112222', 'chat-of-member'];
  const openedByChat = async () =>
    (await owner(loginOps.byChatApp, { jsonParam: { unionId } as never })).data?.extProps.bizStaffId;

  test.each([
    ['its only company', '13800000005', '103', ['7001']],
    ['one of several companies', '13800000002', '101', ['7001']],
  ])('keeps its password, its rank and its open sessions in %s', async (_, before, pk, epids) => {
    company().table(staff).change(pk, { mobile: before });
    // This requester belongs to the old number and is used again after the change, which is how
    // the test sees that an open session survives.
    const member = testRequester(service, before);
    // A password other than the preset one is needed. Otherwise a freshly created login would pass
    // the check below as well.
    await member(settingOps.changeOwnPassword, { jsonParam: { oldPwd: '123456', newPwd: 'secret' } });
    const { authType } = service.state.logins.find((login) => login.mobile === before)!;
    const receive = jest.fn();
    // The device is registered under the old number. It has to go on receiving pushes once the
    // person has a new one.
    service.state.pushes.register('phone', before, '7001');
    service.state.pushes.connect('phone', { on() {}, send: receive } as never);

    await owner(staffOps.save, { pk, jsonparam: { mobile } });
    const { data } = await owner(loginOps.byPassword, { jsonParam: { code: mobile, pwd: 'secret' } });
    expect(data?.extProps).toMatchObject({ bizStaffId: pk, altimoExt: { authType } });
    expect(await member(userDataOps.permissions, {})).toMatchObject({ mobile });
    const { data: entered } = await member(accountSetOps.accessible, {});
    // The second number also belongs to another company. That company stays with the old number,
    // so the list holds 7001 alone in both cases.
    expect(entered?.rows?.map(({ id }) => id)).toEqual(epids);
    // Forgets the pushes caused by the change of number, so that the last check can only be met by
    // the later change of posts.
    receive.mockClear();
    await owner(staffOps.save, { pk, jsonparam: { roleids: '1' } });
    expect(receive).toHaveBeenCalled();
  });

  // With a new number the chat account moves along and still opens 103. With none it opens nobody,
  // and above all not the newcomer.
  test.each([
    ['another number', mobile, '103'],
    ['none', '', undefined],
  ])('keeps its chat account from whoever gets the old number: %s', async (_, next, opened) => {
    const before = '13800000005';
    service.state.chatBindings.set(before, { unionId, openId: 'o', nickName: 'Ann' });
    await owner(staffOps.save, { pk: '103', jsonparam: { mobile: next } });
    // The newcomer takes over the old number, under which the chat account was bound.
    await owner(staffOps.save, { jsonparam: { name: 'New seller', mobile: before } });
    expect(await openedByChat()).toBe(opened);
  });
});

test('the mobile number of a disabled staff member is free once it is removed from their record', async () => {
  const newcomer = { name: 'New', mobile: '13800000014' };
  await owner(staffOps.disable, { pk: '102' });
  // Disabling alone does not free the number: the record still holds it, and the refusal says that
  // its holder is disabled.
  await expect(owner(staffOps.save, { jsonparam: newcomer })).rejects.toThrow('林晓燕已停用');
  await owner(staffOps.save, { pk: '102', jsonparam: { mobile: '' } });
  // No expectation is needed, as a refused save would reject and fail the test.
  await owner(staffOps.save, { jsonparam: newcomer });
});

test('a staff member cannot take the mobile number of another login, and keeps their own after the refusal', async () => {
  // This number belongs to a login of another company, and is refused both for an existing staff
  // member and for a new one.
  const taken = { mobile: '13800000012' };
  await expect(owner(staffOps.save, { pk: '103', jsonparam: taken })).rejects.toThrow(taken.mobile);
  await expect(owner(staffOps.save, { jsonparam: { name: 'New', ...taken } })).rejects.toThrow('其他公司');
  const ofColleague = { name: 'New', mobile: '13800000014' };
  await expect(owner(staffOps.save, { jsonparam: ofColleague })).rejects.toThrow('林晓燕');
  // Sending one's own number again with another change is no conflict. The login after it shows
  // that the refused attempt did not detach the old number.
  await owner(staffOps.save, { pk: '103', jsonparam: { mobile: '13800000005', name: 'Renamed' } });
  const { data } = await owner(loginOps.byPassword, { jsonParam: { code: '13800000005', pwd: '123456' } });
  expect(data?.extProps.bizStaffId).toBe('103');
});

test('a new staff member who equals a colleague needs a staff number', async () => {
  const english = testRequester(service, ENGLISH_LOGIN);
  const add = (more: object) =>
    english(staffOps.save, { jsonparam: { name: 'Ann Smith', depid: '1', ...more } });
  await add({});
  // The trailing space does not make a different person. The message must name the number that the
  // first record was given automatically.
  await expect(add({ name: 'Ann Smith ' })).rejects.toThrow(
    /^Ann Smith is already there as Y\d+\. For another person, enter a staff number\.$/,
  );
  // A staff number, another department or another mobile number each suffices to tell the two
  // apart.
  const { pk = '' } = await add({ code: 'A1' });
  await add({ depid: '2' });
  await add({ mobile: '13911114444' });
  // This record has the same name and department as the first one. Editing it must still work,
  // since the check is meant for new staff.
  await english(staffOps.save, { pk, jsonparam: { qrContent: 'x' } });
});

test('a shop cannot take the name of another one by spaces around it, or its code', async () => {
  const english = testRequester(service, ENGLISH_LOGIN);
  await english(shopOps.save, { jsonparam: { name: 'Pier ', code: 'P1' } });
  // Both spellings come to "Pier" once trimmed. The second attempt has a free name, so there only
  // the code can be the reason.
  await expect(english(shopOps.save, { jsonparam: { name: ' Pier' } })).rejects.toThrow(/name is already/);
  await expect(english(shopOps.save, { jsonparam: { name: 'Quay', code: 'P1' } })).rejects.toThrow(
    /code is already/,
  );
});

test('users cannot disable themselves, or leave a staff member without a post', async () => {
  await expect(owner(staffOps.disable, { pk: '101' })).rejects.toThrow('不能停用自己');
  // An empty list of posts is refused, while leaving the field out, as other tests do, changes
  // nothing about the posts.
  await expect(owner(staffOps.save, { pk: '103', jsonparam: { roleids: '' } })).rejects.toThrow();
});

test('a shop added after data rights were saved follows its department', async () => {
  const target = String(ServerBillType.sale);
  // The grant mixes a department, "sales", with a single shop, "2".
  const dataList = [{ roleId: roleid, target, depIds: 'sales,2' }];
  await owner(roleOps.saveDataRights, { jsonParam: { roleId: roleid, dataList } });
  await owner(shopOps.save, { jsonparam: { name: 'Shop' } });
  await owner(shopOps.save, { jsonparam: { name: 'Depot', isWarehouse: '1' } });
  const { data } = await owner(roleOps.dataRightTree, { roleId: roleid, target });
  const granted = data?.rows.flatMap(({ children = [] }) => children).filter(({ checked }) => checked);
  // Shop 2 was granted by its own id, and the new shop is covered through its department. The
  // warehouse stays out although it was added after the grant too.
  expect(granted?.map(({ name }) => name)).toEqual(['意法二店', 'Shop']);
});

test('data rights limit the lists of one kind of bill to the granted shops', async () => {
  const all = { pagesize: 0 };
  const saleShops = async (send = seller) =>
    new Set((await send(saleBillOps.list, all)).dataList?.map(({ maininvid }) => maininvid));
  // Counted before the restriction, to show later that a grant for sales leaves the orders alone.
  const orderCount = (await seller(saleOrderOps.list, all)).count;
  const everyShop = await saleShops();
  // Makes sure that there is something to lose: without shop 1 in the first list, the narrowing to
  // shop 2 would prove nothing.
  expect(everyShop).toContain('1');

  const dataList = [{ roleId: roleid, target: ServerBillType.sale, depIds: 'sales,2' }];
  await owner(roleOps.saveDataRights, { jsonParam: { roleId: roleid, dataList } });
  expect(await saleShops()).toEqual(new Set(['2']));
  const lines = (await seller(saleBillOps.lineList, all)).dataList;
  // The list of bill lines is a separate operation and has to obey the same grant.
  expect(new Set(lines?.map(({ shopid }) => shopid))).toEqual(new Set(['2']));
  expect((await seller(saleOrderOps.list, all)).count).toBe(orderCount);
  expect(await saleShops(owner)).toEqual(everyShop);
  addSecondPost();
  // The second post has no restriction on sales, and the wider of the two posts wins.
  expect(await saleShops()).toEqual(everyShop);
});

test('a trainee who is allowed to see amounts sees those of sales', async () => {
  const [manager, trainee] = [ENGLISH_LOGIN, '13800000017'].map((mobile) => testRequester(service, mobile));
  const amountOf = async () => (await trainee!(saleBillOps.list, { pagesize: 1 })).dataList?.[0]?.totalmoney;
  // A hidden amount is absent from the row, not empty or zero. After the parameter is set, the
  // same request has to return digits.
  expect(await amountOf()).toBeUndefined();
  // Without the balances, whose right is another one, the sums still have to name the hidden payments.
  expect((await trainee!(customerOps.accountMovements, { dwid: '2002' })).sumrow).toEqual({
    fullyUnauthorizedFields: expect.arrayContaining(['finpayPaysum', 'finpayLastbalance']),
  });
  await manager!(roleOps.saveParams, { roleid: '7', params: { show_money: '1' } });
  expect(await amountOf()).toMatch(/\d/);
  expect(await trainee!(paramOps.sensitiveFields, { codes: 'salesshowmoney' })).toMatchObject({
    dataList: [{ val: '1' }],
  });
});

test('lists leave out the amounts that a post may not see, and neither sort nor filter by them', async () => {
  await owner(roleOps.saveParams, { roleid, params: { show_money: '0' } });
  // Sorts and filters by a hidden amount. If either took effect, the seller could work out amounts
  // from the order or the number of rows.
  const query = { pagesize: 3, sortField: 'totalmoney', jsonparam: { totalmoney1: '99999999' } };
  const { dataList: [row] = [], count, sumrow } = await seller(saleBillOps.list, query as object);
  // The owner's count is taken without a filter, so equal counts mean that the seller's filter was
  // ignored.
  expect(count).toBe((await owner(saleBillOps.list, {})).count);
  const amounts = ['totalmoney', 'actualpay', 'cash'];
  const fullyUnauthorizedFields = expect.arrayContaining(amounts);
  expect(row).toMatchObject({ totalnum: expect.any(String), fullyUnauthorizedFields });
  // The exact comparison shows that the quantity is the only sum left, beside the list of hidden
  // fields.
  expect(sumrow).toEqual({ totalnum: expect.any(String), fullyUnauthorizedFields });
  // `toMatchObject` above tolerates extra fields, so the absence of each amount needs a check of
  // its own.
  for (const field of amounts) expect(row).not.toHaveProperty(field);
  // The hiding applies to lists. A single bill that is opened still carries its total.
  expect((await seller(saleBillOps.load, { jsonparam: { pk: row!.id } })).totalsum).toBeTruthy();

  const statement = { dwid: '2002', shopid: '', prodate1: '', prodate2: '' };
  // Amounts are allowed again first, so that the refusal below can only come from the parameter
  // for balances.
  await owner(roleOps.saveParams, { roleid, params: { show_money: '1' } });
  expect((await seller(statementOps.billFlow, statement)).data?.balance).toBeTruthy();
  await owner(roleOps.saveParams, { roleid, params: { show_customer_balance: '0' } });
  await expect(seller(statementOps.billFlow, statement)).rejects.toThrow('没有查看余额的权限');
});

test('a post can be forbidden to change printed bills', async () => {
  await owner(roleOps.saveParams, { roleid, params: { modifyafterprint: '0' } });
  const details = [scarves(1)];
  const bill = { details, finpay_cash: 10 };
  const { pk } = await seller(saleBillOps.save, { jsonparam: { ...bill, action: 'add' } });
  const edit = (send: typeof owner) => send(saleBillOps.save, { jsonparam: { ...bill, action: 'edit', pk } });
  // The bill is not printed yet, so the same edit goes through. That rules out any other reason
  // for the refusal after the mark.
  await edit(seller);
  bookOf(company()).mark(pk, { printCount: 1 });
  await expect(edit(seller)).rejects.toThrow('单据已打印');
  // The owner holds another post, so the ban that was saved for post 3 does not apply.
  await edit(owner);
});
