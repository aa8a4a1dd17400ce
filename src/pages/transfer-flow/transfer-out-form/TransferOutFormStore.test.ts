/*
 * Tests the rules for the two shops of a transfer, and an edit that goes through the service and
 * back. All tests share one service and one session, while open prepares a form for each case. The
 * user's own shop is '1', and '9001' is a separate store added to the shop list.
 */
import { container } from '@client/base/container/storeContainer';
import { transferOutOps } from '@client/contract/transfers';
import { runInAction } from 'mobx';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { TransferOutFormStore } from './TransferOutFormStore';

const OWN = '1';
const SECOND = '2';
const SEPARATE = '9001';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterAll(() => service.stop());

async function open(id = '') {
  const { basicDictModel } = container.resolve(UserStore);
  // Any earlier entry with this id is dropped first, so repeated calls do not add the store twice.
  // Its typeid is what makes staysInShop true for it.
  runInAction(() => {
    const faulty = { id: SEPARATE, name: 'Faulty', typeid: 11, parentId: OWN };
    basicDictModel.inv = [...(basicDictModel.inv ?? []).filter((shop) => shop.id !== SEPARATE), faulty];
  });
  const store = container.resolve(TransferOutFormStore);
  // The id must be set before loadForm, which takes no argument. Without an id the form starts
  // from an empty model.
  store.setID(id);
  if (id) await store.loadForm();
  else store.setModel(null);
  return store;
}

const inShopOf = (store: TransferOutFormStore) => store.fromItemsMap.get('invidref')?.paramValue;

test.each([
  ['another shop sends', SECOND, '', OWN],
  ['a separate store sends', SEPARATE, SECOND, OWN],
  ['the own shop sends to itself', OWN, OWN, ''],
  ['the own shop sends to another', OWN, SECOND, SECOND],
])('the own shop is the sender or the receiver when %s', async (_, outShop, inShop, expected) => {
  const store = await open();
  // The receiver is set first because setOutShop looks at it when the own shop sends.
  store.updateFormItemPropsForKey('invidref', sameValue(inShop));
  store.setOutShop({ id: outShop, name: 'Shop' });
  expect(inShopOf(store)).toBe(expected);
});

// From '1' to '9001' the other side is a separate store, giving true; from '2' to '1' it is an
// ordinary shop, giving false.
test.each([
  [OWN, SECOND, false],
  [OWN, SEPARATE, true],
  [OWN, OWN, true],
  [SEPARATE, OWN, true],
  [SECOND, OWN, false],
])('goods from shop %s to %s stay in the shop: %s', async (outShop, inShop, expected) => {
  const store = await open();
  store.updateFormItemPropsForKey('shopid', sameValue(outShop));
  store.updateFormItemPropsForKey('invidref', sameValue(inShop));
  expect(store.staysInShop).toBe(expected);
});

test('an edit keeps the sending shop and the codes of the pieces, and the form is empty after the save', async () => {
  const send = testRequester(service, ENGLISH_LOGIN);
  const line = testLine({ sku: '10003_1_1', num: 2, uniCodes: 'A,B' });
  const { pk } = await send(transferOutOps.save, {
    jsonparam: { action: 'add', shopid: SECOND, invidref: OWN, details: [line] },
  });
  const store = await open(pk);
  // 'B' is the second code in 'A,B', so the codes must have been split on loading.
  expect(store.billHasSameUniCodeSku('B')).toBe(true);
  store.updateFormItemPropsForKey('remark', sameValue('checked'));
  await store.save();

  // The bill is read back from the service because the store has already been emptied by the save.
  const saved = await send(transferOutOps.load, { jsonparam: { pk } });
  expect(saved).toMatchObject({ shopid: SECOND, invidref: OWN, remark: 'checked' });
  expect(saved.details).toMatchObject([{ num: '2', uniCodes: 'A,B' }]);
  // After the save the store holds a new bill, with no lines and no receiving shop.
  expect([store.isEdit, store.skus, inShopOf(store)]).toEqual([false, [], '']);
});
