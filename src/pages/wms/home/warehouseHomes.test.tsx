import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { homeOps } from '@client/contract/home';
import { permissionMap } from '@client/contract/permissions';
import { RoleTree } from '@client/contract/roles';
import { AppMode } from '@client/contract/values';
import { soundPlayer } from '@client/platform/sound/simulator';
import { act, screen, waitFor } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { AppStore } from '@/core/app/AppStore';
import { bookOf } from '../../../../local-server/book/bookOf';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { ENGLISH_KEEPER_LOGIN } from '../../../../local-server/seed/accounts';
import { postRights, staff } from '../../../../local-server/seed/organisation';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import type { TestService } from '../../../../local-server/testing';
import { handleBarCode } from './handleBarCode';
import { resolveWorkTraceFeedback } from './workTrace';

const OWNER = '101';
/** The post of the warehouse keepers. */
const KEEPERS = '4';

/** The home of the extended warehouse application, in the warehouse of the English company. */
const openHome = (options: PageOptions = {}) =>
  renderPage('HomeTab', undefined, {
    login: '13800000015',
    ...options,
    beforeLaunch(service: TestService) {
      container.resolve(AppStore).setLoginMode(AppMode.WMS_PRO);
      service.state.accountSet('7007').table(staff).change(OWNER, { depid: WAREHOUSE });
    },
  });

const scan = async (code: string) => {
  const record = jest.fn(async () => undefined);
  await act(() => handleBarCode(code, record));
  return record;
};

test('scans on the home open locations and goods, and tell about all other codes', async () => {
  const service = await openHome();
  await screen.findByText('Find goods');
  expect(screen.queryByRole('tablist')).toBeNull();

  await scan('no such goods');
  await screen.findByText('Nothing found for this code');
  expect(soundPlayer.played.at(-1)).toMatch(/interrupt/);
  expect(await scan('JHD:0')).not.toHaveBeenCalled();
  await screen.findByText(/picking list code is not valid/);

  const [picking] = bookOf(service.state.accountSet('7007')).validBills(pickingBillKind);
  const record = await scan(`JHD:${picking!.id}`);
  expect(record).toHaveBeenCalledWith(Number(picking!.id));

  await scan('6900000000014');
  await screen.findByText('Stock by location');
  await scan('HW0001');
  expect(screen.queryByText('Stock by location')).toBeNull();
  expect(currentRoute()).toMatchObject({ name: 'VAVUzo_LocDetail', params: { locId: expect.anything() } });
});

test('without the rights, scans are refused and a picking list is ignored', async () => {
  const { locationInquiry, searchGoods, workStage } = permissionMap.warehouse;
  await openHome({ withoutRights: [locationInquiry, searchGoods, workStage].map(({ id }) => `wms${id}`) });
  for (const code of ['HW0001', '6900000000014']) {
    await scan(code);
    await screen.findByText("You don't have permission");
  }
  expect(await scan('JHD:1')).not.toHaveBeenCalled();
  expect(screen.queryByText('Work stage')).toBeNull();
});

test('a right that is taken from the post takes its tile away', async () => {
  const service = await openHome({ login: '13800000011' });
  await screen.findByText('Find goods');
  service.state
    .accountSet('7001')
    .table(postRights)
    .add({
      id: KEEPERS,
      trees: { [RoleTree.menu]: [permissionMap.warehouse.pages.pickingTasks.id] },
      columns: {},
      params: {},
      dataRights: {},
    });
  act(() => EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type: 'permission', codes: [] }));
  // The service may still be adding up the counts of the first load.
  await waitFor(() => expect(screen.queryByText('Find goods')).toBeNull(), { timeout: 30_000 });
  screen.getByText('Picking tasks');
});

test('the orders to deliver are those of all days, as in the shop', async () => {
  await renderPage('HomeTab', undefined, { login: ENGLISH_KEEPER_LOGIN });
  await pressText('Orders to deliver');
  const rows = () => screen.queryAllByText(/^#XD/);
  const dayOf = (row: ReturnType<typeof rows>[0]) => String(row.props.children).slice(0, '#XD261229'.length);
  await waitFor(() => expect(new Set(rows().map(dayOf)).size).toBeGreaterThan(1));
});

test('a failed load after a return to the app shows a toast instead of a dialog', async () => {
  const service = await renderPage('HomeTab', undefined, { login: ENGLISH_KEEPER_LOGIN });
  await screen.findByText('Orders to deliver');
  service.fail(homeOps.figures, { code: -1, msg: 'No connection' });
  changeAppState('background');
  changeAppState('active');
  await screen.findByText('No connection');
  expect(screen.queryByText('Confirm')).toBeNull();
});

test('a user with both applications switches to the warehouse, whose transfers share a tile, and back', async () => {
  await renderPage('HomeTab', undefined, { login: '13800000014' });
  await pressText('Shop app');
  await pressText('Warehouse app');
  await screen.findByText('Receive and send');
  expect(screen.queryByRole('tablist')).toBeNull();

  await pressText('Warehouse app');
  await pressText('Shop app');
  await screen.findByRole('tab', { name: 'Tasks' });

  await pressText('Shop app');
  await pressText('Warehouse app');
  await pressText('Transfers');
  await pressText('Transfer in');
  expect(currentRoute().name).toBe('TransferInList');
});

test.each([
  [undefined, 'notRecordedScanAgain'],
  [{}, 'notRecordedScanAgain'],
  [{ result: 'DUPLICATED', warn: 'NO_STAGE' }, 'pickingStageAlreadyRecorded'],
  [{ result: 'CREATED', warn: 'NO_STAGE' }, 'recordedWithoutStage'],
  [{ result: 'CREATED', warn: 'STAGE_DISABLED' }, 'recordedStageDisabled'],
  [{ result: 'CREATED', labelName: 'Pack' }, 'recordedStage'],
] as const)('the message for a recorded picking list: %j', (trace, msgKey) => {
  expect(resolveWorkTraceFeedback(trace)).toMatchObject({ msgKey });
});
