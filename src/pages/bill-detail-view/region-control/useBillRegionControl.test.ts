import { container } from '@client/base/container/storeContainer';
import { areaControlOps } from '@client/contract/areaControl';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { SubApi } from '@/core/api/SubApi';
import { UserStore } from '@/core/session/UserStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { useBillRegionControl } from './useBillRegionControl';

const session = salesSession();
const source = () => ({ billType: BillType.Sale, styleIds: [] });

afterEach(() => jest.restoreAllMocks());

function setAccount(bizUnitId: string) {
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    userStore.user = { ...userStore.user!, bizUnitId };
  });
}

/** Mounts the hook and waits until it has handled the response, if it asks at all. */
async function mount(response: Record<string, unknown> = {}, isOn = true) {
  await session.start({ sc_area_control: isOn ? '1' : '0' });
  setAccount('7001');
  session.service.change(areaControlOps.access, response);
  const request = jest.spyOn(SubApi, 'getRegionControlAccess');
  const hook = renderHook(() => useBillRegionControl());
  await act(() => Promise.allSettled(request.mock.results.map(({ value }) => value)));
  return hook.result;
}

test.each([
  [{ data: { sandboxAllowed: false } }, true, true],
  [{ data: undefined, sandboxAllowed: true }, true, true],
  [{ success: false }, true, false],
  [{ data: {} }, true, false],
  [{ code: -1 }, true, false],
  [{}, false, false],
])('with the response %j and the parameter at %s, the offer is %s', async (response, isOn, isOffered) => {
  expect(Boolean((await mount(response, isOn)).current)).toBe(isOffered);
});

test('another account ends the offer, also for a function that a menu still holds', async () => {
  const result = await mount();
  const held = result.current!;
  expect(held(source)?.billSource).toMatchObject({ accountId: '7001' });

  act(() => setAccount('7002'));
  await waitFor(() => expect(result.current).toBeUndefined());
  expect(held(source)).toBeUndefined();
});
