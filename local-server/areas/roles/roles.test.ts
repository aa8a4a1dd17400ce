import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { RoleTree, roleOps } from '@client/contract/roles';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { staffOps } from '@client/contract/staff';
import { userDataOps } from '@client/contract/userData';
import { bookOf } from '../../book/bookOf';
import { staff } from '../../seed/organisation';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { scarves } from '../sales/testSales';

const [roleid, SHOP_MANAGER] = ['3', '2'];

let service: TestService;
let owner: ReturnType<typeof testRequester>;
let seller: typeof owner;
beforeEach(async () => {
  service = await TestService.start();
  owner = testRequester(service);
  seller = testRequester(service, '13800000005');
});
afterEach(() => service.stop());

const company = () => service.state.accountSet('7001');
const addSecondPost = () =>
  company()
    .table(staff)
    .change('103', { roleids: `${roleid},${SHOP_MANAGER}` });

test('a user has the permissions of all their posts, and cannot grant themselves more', async () => {
  const { add, refund } = permissionMap.sale;
  const granted = async () => (await seller(userDataOps.permissions, {})).powerids?.split(',');
  const tree = { roleid, productId: RoleTree.menu, targetids: add.id };
  await owner(roleOps.saveTree, tree);
  await expect(seller(roleOps.saveTree, { ...tree, targetids: refund.id })).rejects.toThrow(
    '没有该操作的权限',
  );
  expect(await granted()).toEqual([add.id, `wms${add.id}`]);
  addSecondPost();
  expect(await granted()).toContain(refund.id);
});

test('saved permissions, columns and parameters are pushed for their post', async () => {
  const push = jest.spyOn(service.state.pushes, 'push');
  await owner(roleOps.saveTree, { roleid, productId: RoleTree.menu, targetids: '300' });
  await owner(roleOps.saveParams, { roleid, params: { show_money: '0' } });
  await owner(roleOps.saveColumns, { roleid, params: { mobile: '0' } });
  expect(push.mock.calls).toMatchObject(
    ['155', '157', '158'].map((tagOne) => [
      { epid: '7001' },
      { metas: { tagOne }, body: { roleIds: [roleid] } },
    ]),
  );
});

test('a staff member who gets another post is told to reload, whatever roles their client knows', async () => {
  const push = jest.spyOn(service.state.pushes, 'push');
  await owner(staffOps.save, { pk: '103', jsonparam: { roleids: SHOP_MANAGER } });
  expect(push.mock.calls).toMatchObject(
    ['155', '156', '157', '158'].map((tagOne) => [
      { mobile: '13800000005' },
      { metas: { tagOne }, body: { roleIds: undefined } },
    ]),
  );
});

test('data rights limit the lists of one kind of bill to the granted shops', async () => {
  const all = { pagesize: 0 };
  const saleShops = async (send = seller) =>
    new Set((await send(saleBillOps.list, all)).dataList?.map(({ maininvid }) => maininvid));
  const orderCount = (await seller(saleOrderOps.list, all)).count;
  const everyShop = await saleShops();
  expect(everyShop).toContain('1');

  const dataList = [{ roleId: roleid, target: ServerBillType.sale, depIds: 'sales,2' }];
  await owner(roleOps.saveDataRights, { jsonParam: { roleId: roleid, dataList } });
  expect(await saleShops()).toEqual(new Set(['2']));
  const lines = (await seller(saleBillOps.lineList, all)).dataList;
  expect(new Set(lines?.map(({ shopid }) => shopid))).toEqual(new Set(['2']));
  expect((await seller(saleOrderOps.list, all)).count).toBe(orderCount);
  expect(await saleShops(owner)).toEqual(everyShop);
  addSecondPost();
  expect(await saleShops()).toEqual(everyShop);
});

test('a post can be forbidden to change printed bills', async () => {
  await owner(roleOps.saveParams, { roleid, params: { modifyafterprint: '0' } });
  const details = [scarves(1)];
  const bill = { details, finpay_cash: 10 };
  const { pk } = await seller(saleBillOps.save, { jsonparam: { ...bill, action: 'add' } });
  const edit = (send: typeof owner) => send(saleBillOps.save, { jsonparam: { ...bill, action: 'edit', pk } });
  await edit(seller);
  bookOf(company()).mark(pk, { printCount: 1 });
  await expect(edit(seller)).rejects.toThrow('单据已打印');
  await edit(owner);
});
