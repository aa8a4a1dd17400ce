import { container } from '@client/base/container/storeContainer';
import { saleBillOps } from '@client/contract/saleBills';
import { soundPlayer } from '@client/platform/sound/simulator';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
// biome-ignore lint/style/noRestrictedImports: a terminal broadcasts its scans as a React Native event
import { DeviceEventEmitter } from 'react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { scanByBluetooth } from '@/app/testing/scanByBluetooth';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import type { TestService } from '../../../../local-server/testing';

const FAILURE_SOUND = 'add_mat_failure.mp3';

let service: TestService;
let shop: TestShop;

const scan = () => act(async () => void DeviceEventEmitter.emit('PDAScan', { code: shop.barcodeOf(COAT) }));

const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const goods = () => screen.queryByTestId(`spu_${COAT}`);

async function expectPieces(count: number) {
  await within(await screen.findByTestId(`spu_${COAT}`)).findByText(new RegExp(`^${count}( |$)`));
  soundPlayer.played = [];
}

async function expectRefusal(text: RegExp) {
  await screen.findByText(text);
  expect(soundPlayer.played).toEqual([FAILURE_SOUND]);
}

/** Opens a bill of one coat in the handheld mode. */
async function openBill() {
  service = await renderPage('SaleBillForm', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
    },
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  await screen.findByTestId('sale_bill_nav_more_btn');
  await scan();
  await expectPieces(1);
}

async function holdBill() {
  const release = service.hold(saleBillOps.save);
  fireEvent.press(screen.getByTestId('sale_bill_nav_more_btn'));
  await press('Hold bill');
  await press('Confirm');
  await waitFor(() => expect(service.callsOf(saleBillOps.save)).toHaveLength(1));
  return release;
}

test('a piece that is scanned while a bill is put on hold is refused, and the next one is on the next bill', async () => {
  await openBill();
  const release = await holdBill();
  await scan();
  await expectRefusal(/Not added.*saving/);
  release();
  await waitFor(() => expect(goods()).toBeNull());
  screen.getByText(/Not added.*saving/);
  await scan();
  await expectPieces(1);
});

test('a piece that is still being looked up when its bill is put on hold is refused', async () => {
  await openBill();
  const find = jest.spyOn(container.resolve(ScanDataSvc), 'loadStyleResultByCode');
  let findGoods = () => {};
  find.mockImplementationOnce(async function (this: ScanDataSvc, code) {
    await new Promise<void>((resolve) => {
      findGoods = resolve;
    });
    return this.loadStyleResultByCode(code);
  });
  await scan();
  (await holdBill())();
  await waitFor(() => expect(goods()).toBeNull());
  await act(async () => findGoods());
  await expectRefusal(/Not added.*saving/);
  expect(goods()).toBeNull();
});

test('pieces that are scanned on the success page are refused, and those after it are on the next bill', async () => {
  await openBill();
  await press('Settle');
  await waitFor(() => expect(currentRoute().name).toBe('BillSettlement'));
  await press('Save');
  await screen.findByText('Another bill');
  await scan();
  await expectRefusal(/Not added/);
  soundPlayer.played = [];
  await scanByBluetooth(shop.barcodeOf(COAT));
  await expectRefusal(/Not added/);
  soundPlayer.played = [];
  await press('Another bill');
  await scan();
  await expectPieces(1);
});
