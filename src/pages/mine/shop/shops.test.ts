/*
 * Tests the shop form, the enabling and disabling of shops, separate stores and payment codes
 * against a local test service. The stores are resolved from the container and work with one
 * session, which is started once for the file. The service is reset before each test. Many checks
 * look at both ends: what the service received, and what a newly loaded form or picker then shows.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { shopOps } from '@client/contract/shops';
import { when } from 'mobx';
import type { View } from 'react-native';
import { sameValue } from '@/components/form-edit/formItem';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { ShopSelectStore } from '@/pages/pickers/shop/ShopSelectStore';
import { TestService } from '../../../../local-server/testing';
import { EditShopQRCodeStore } from './qr-code/EditShopQRCodeStore';
import { SeparateStore } from './SeparateStore';
import { ShopEditStore } from './ShopEditStore';
import { ShopListViewStore } from './ShopListViewStore';
import { addressFields } from './shopRecord';

/**
 * The answer for calls that are made to fail. Its `msg` becomes the text of the error, which the
 * test of a failed save matches.
 */
const BUSY = { code: -1, msg: 'Busy' };
const onChanged = jest.fn();

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
  EventBus.on(EventTypes.ShopDidChangedEvent, onChanged);
});
// Earlier calls must not count: `lastSave` is expected to be undefined when nothing was sent, and
// the calls of `onChanged` are compared as a whole.
beforeEach(() => {
  service.reset();
  onChanged.mockClear();
});
afterAll(() => service.stop());

/**
 * Without an id the form is for a new shop; otherwise that shop is loaded into it.
 */
async function openForm(id = '') {
  const store = container.resolve(ShopEditStore);
  await store.setID(id);
  return store;
}

const lastSave = () => service.callsOf(shopOps.save).at(-1)?.params;

/**
 * Loads the picker on each call, so that the titles before and after a change can be compared.
 */
async function pickerRows() {
  const picker = container.resolve(ShopSelectStore);
  picker.setRouteParam({ completeHanlder() {}, options: { showSepStoreData: true, disableTopBlank: true } });
  await picker.load(true);
  return {
    shops: picker.shopData.map(({ title }) => title),
    separate: picker.sepStoreData.map(({ title }) => title),
  };
}

describe('the shop form', () => {
  // In the second case 'A' moves up to the first line and leaves 'B'. In the third nothing moves
  // up, because the first further line is empty too, and joining '' and 'B' gives ']]B'.
  test.each([
    ['X', ['A', 'B'], 'X', 'A]]B'],
    ['', ['A', 'B'], 'A', 'B'],
    ['', ['', 'B'], '', ']]B'],
    ['X', [''], 'X', ''],
    ['', [], '', ''],
  ])('sends the address lines %j and %j as %j and %j', (first, further, addr, addr2) => {
    expect(addressFields(first, further)).toEqual({ addr, addr2 });
  });

  test('reads back a new shop, and clears the address lines and codes that are removed', async () => {
    // The values differ by slot and field (the second code has `pay2`, `r2`, `12` and `22`), so a
    // mix-up would show.
    const codes = [1, 2].map((n) => ({
      qrContent: `pay${n}`,
      rem: `r${n}`,
      qrImg: `1${n}`,
      qrFullImg: `2${n}`,
    }));
    const added = await openForm();
    added.updateItemPropsForKey('name', sameValue('Canal Court'));
    added.updateItemPropsForKey('addr', { ...sameValue('X'), subArr: ['A', 'B'] });
    added.updateItemPropsForKey('qrcode', { qrcodes: codes });
    const { pk } = await added.save();
    // A new shop is sent without a key or an action, unlike the edit below.
    expect(lastSave()).not.toHaveProperty('pk');
    expect(lastSave()).not.toHaveProperty('jsonparam.action');
    expect(lastSave()?.['jsonparam']).toMatchObject({
      ticketQrTopic2: 'r2',
      ticketQrQrContent2: 'pay2',
      ticketQrIconFileid2: '12',
      ticketQrQrcodeFileid2: '22',
      ticketQrQrcodeFileid6: '',
    });
    // For a new shop the event carries `null`, not the `pk` that `save` returns.
    expect(onChanged.mock.calls).toEqual([[{ pk: null }]]);
    expect(added.rowsMap.get('name')?.value).toBe('');

    const edited = await openForm(pk);
    expect(edited.rowsMap.get('addr')).toMatchObject({ value: 'X', subArr: ['A', 'B'], mutiCellNum: 3 });
    expect(edited.rowsMap.get('qrcode')).toMatchObject({ qrcodes: codes, maxNumber: 6 });
    edited.updateItemPropsForKey('addr', { subArr: [] });
    // Without the first code, `pay2` moves to slot 1 and slot 2 is sent empty. A leftover in slot
    // 2 would be read back as a second code.
    edited.updateItemPropsForKey('qrcode', { qrcodes: codes.slice(1) });
    await edited.save();
    expect(lastSave()).toMatchObject({ pk, jsonparam: { action: 'edit', depid: pk, addr2: '' } });
    expect(lastSave()).not.toHaveProperty('jsonparam.logoUrl');
    expect(lastSave()).not.toHaveProperty('jsonparam.subInvList');
    expect((await openForm(pk)).rowsMap.get('qrcode')?.qrcodes).toEqual(codes.slice(1));
    // Saving a shop other than the user's own must not put it into the session.
    expect(container.resolve(UserStore).user?.shopDetailsMessage?.pk).not.toBe(pk);
  });

  test('saving the user’s own shop updates the session', async () => {
    const store = await openForm('1');
    store.updateItemPropsForKey('addr', sameValue('Moved'));
    await store.save();
    const userStore = container.resolve(UserStore);
    // Waits on the observable, because the session may catch up after `save` has resolved.
    await expect(when(() => userStore.user?.shopDetailsMessage?.addr === 'Moved')).resolves.toBeUndefined();
  });

  test('sends nothing after a failed load, and announces nothing after a failed save', async () => {
    // The failure is used up by one call, so the loads further down succeed. `openForm` itself
    // resolves here; it is `save` that rejects.
    service.fail(shopOps.load, BUSY);
    await expect((await openForm('2')).save()).rejects.toThrow();
    expect(lastSave()).toBeUndefined();

    service.fail(shopOps.save, BUSY);
    await expect((await openForm('2')).save()).rejects.toThrow('Busy');
    expect(onChanged).not.toHaveBeenCalled();
  });
});

test("a disabled shop leaves the shop picker, and returns when it is enabled; the user's own stays", async () => {
  const list = container.resolve(ShopListViewStore);
  // Loads the list again each time, because the state in the row decides whether `disableShop`
  // disables or enables.
  const operate = async (at = 1) => list.disableShop((await list.load(true))[at]!);
  // Row 0 is the shop in which the user works. The refusal comes before any event, so the two
  // events expected below belong to the other shop.
  await expect(operate(0)).rejects.toThrow(/working in this shop/);
  await operate();
  expect((await pickerRows()).shops).not.toContain('意法二店');
  await operate();
  expect((await pickerRows()).shops).toContain('意法二店');
  expect(onChanged.mock.calls).toEqual([[{ pk: '2' }], [{ pk: '2' }]]);
});

test('the shop picker offers a separate store while it is switched on', async () => {
  const store = container.resolve(SeparateStore);
  await store.load('1');
  await store.save({ name: 'Faulty' });
  // Loaded before the renaming, so this store still holds the name 'Faulty'.
  const older = container.resolve(SeparateStore);
  await older.load('1');
  const { id } = store.stores[0]!;
  await store.save({ id, name: 'Seconds' });
  expect((await pickerRows()).separate).toEqual(['Seconds']);

  // Switching off from the outdated copy must change `delflag` alone: the name 'Seconds' has to
  // survive.
  await older.save({ id, delflag: '1' });
  expect((await pickerRows()).separate).toEqual([]);
  await store.load('1');
  expect(store.stores).toMatchObject([{ name: 'Seconds', delflag: '1' }]);
});

describe('a payment code', () => {
  // The first content matches both services, and WeChat is tested first. The last matches neither,
  // because the test is case-sensitive, so the typed caption is cleared.
  test.each([
    ['weixin://alipay', 'WeChat Pay'],
    ['https://wechat.example', 'WeChat Pay'],
    ['https://qr.alipay.example', 'Alipay'],
    ['HTTPS://QR.ALIPAY.EXAMPLE', ''],
  ])('scanning %s sets the caption %j', (content, caption) => {
    const store = container.resolve(EditShopQRCodeStore);
    store.setRemark('typed');
    store.setScanned(content);
    expect(store.remark).toBe(caption);
  });

  // Ten characters pass. '12345 67890' has eleven with its space and is refused, although `finish`
  // would drop the space.
  test.each([
    ['', '', 'Please scan the payment code first'],
    ['pay', '1234567890', undefined],
    ['pay', '12345 67890', 'The caption can have at most 10 characters'],
  ])('the content %j with the caption %j has the fault %j', (qrContent, rem, fault) => {
    const store = container.resolve(EditShopQRCodeStore);
    store.edit({ qrContent, rem });
    expect(store.fault).toBe(fault);
  });

  test('an edited code keeps its id and centre picture, and gets a new capture', async () => {
    const store = container.resolve(EditShopQRCodeStore);
    store.edit({ id: 7, qrContent: 'pay', rem: 'Till 2', qrImg: '11', qrFullImg: 'old' });
    // `finish` returns nothing without a view, so an empty object takes that place.
    store.setViewShot({} as View);
    const { qrFullImg = '', ...code } = (await store.finish())!;
    // The id becomes a string, the caption loses its space and `shopId` comes from the session.
    // `qrFullImg` is checked apart, as it names a new upload.
    expect(code).toEqual({ id: '7', qrContent: 'pay', rem: 'Till2', qrImg: '11', shopId: '1' });
    expect(service.state.files.has(qrFullImg)).toBe(true);
  });
});
