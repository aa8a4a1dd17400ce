import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { goodsPropOps } from '@client/contract/goodsProps';
import { locationOps } from '@client/contract/locations';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { shippingSpaces } from '../../../local-server/seed/userData';
import { TestService } from '../../../local-server/testing';
import { handleClickLocat } from './handleClickLocat';
import { isLastLocatUsable } from './isLastLocatUsable';
import { canClickStyleLocationTag, canSetSkuLocation, getDisplayLockNum } from './locationRules';
import { bindLocationScan, type LocationScanStore, scanLocationCodeWithFeedback } from './locationScan';
import { type StockSelectorOptions, StockSelectorStore } from './StockSelectorStore';
import { showStockSelector } from './showStockSelector';

const WMS = { wms_mode: '1' };
const BUSY = { code: -1, msg: 'Busy' };
const SCANNED = { id: '5', name: 'B-02' };

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

async function load(options: StockSelectorOptions = {}) {
  const store = container.resolve(StockSelectorStore);
  store.setOptions(options);
  await store.getList();
  return store;
}

const idsOf = ({ sections }: StockSelectorStore) =>
  sections.map(({ data }) => data.map(({ id }) => id).join(' '));

const showHost = () => render(<DialogHost />, { wrapper: LocalizationProvider });

class Bill implements LocationScanStore {
  locationScanEnabled = true;
  isSelectorOpen = false;
  locationSelectorScanHandler?: LocationScanStore['locationSelectorScanHandler'];

  setLocationSelectorOpen(isOpen: boolean) {
    this.isSelectorOpen = isOpen;
  }

  async tryHandleLocationCode(code: string) {
    if (code === 'broken') throw new Error('Read only');
    if (code === 'location') this.locationSelectorScanHandler?.(SCANNED);
    return code === 'location';
  }
}

describe('the list', () => {
  test.each<[StockSelectorOptions, string[]]>([
    [{}, ['1 2 3', '4 5 6']],
    [{ isShowDefaultLocation: true }, ['-1 -2', '1 2 3', '4 5 6']],
    [{ isShowDefaultLocation: true, needRemoveSpecialLoc: true, invId: 2 }, ['-1', '7 8 9', '10 11 12']],
  ])('warehouse mode with %j', async (options, expected) => {
    await startLoadedTestSession(service, { params: WMS });
    expect(idsOf(await load(options))).toEqual(expected);
  });

  test('a shipping space is identified by its sid', async () => {
    await startLoadedTestSession(service, { params: { wms_mode: '0', dres_location_mode: '0' } });
    service.change(goodsPropOps.shippingSpaces, {
      dataList: [
        { id: '7', sid: '70', name: 'A', delflag: '0' },
        { id: '8', sid: '80', name: 'B', delflag: '1' },
      ],
    });
    const store = await load({ value: [{ id: '70', name: 'A' }] });
    expect(store.sections[0]?.data).toEqual([{ id: 70, sid: 7, name: 'A', delFlag: 0 }]);
    expect(store.isSelected(store.sections[0]!.data[0]!)).toBe(true);
  });

  test('other modes page by 50, repeat a failed page, and drop a superseded response', async () => {
    const set = await startLoadedTestSession(service, { params: { wms_mode: '0', dres_location_mode: '1' } });
    for (let index = 0; index < 50; index++) {
      set.table(shippingSpaces).add({ sid: String(100 + index), name: `C-${index}`, delflag: '0' });
    }
    const store = await load();
    service.fail(locationOps.goodsLocations, BUSY);
    await expect(store.getList(true)).rejects.toThrow('Busy');
    await store.getList(true);
    await store.getList(true);
    expect(service.callsOf(locationOps.goodsLocations).map(({ params }) => params.pageNo)).toEqual([
      '1',
      '2',
      '2',
    ]);
    expect(store.sections.flatMap(({ data }) => data)).toHaveLength(55);

    const release = service.hold(locationOps.goodsLocations);
    const slow = store.getList();
    store.setSearchText('C-49');
    await store.getList();
    release();
    await slow;
    expect(idsOf(store)).toEqual(['149']);
  });
});

describe('the sheet', () => {
  beforeEach(() => startLoadedTestSession(service, { params: WMS }));

  test('a multiple choice survives a search, which sends no request in warehouse mode', async () => {
    const onChange = jest.fn();
    showHost();
    act(() =>
      showStockSelector({
        multiSelect: true,
        value: [
          { id: 1, name: 'A-01' },
          { id: 2, name: 'A-02' },
        ],
        onChange,
      }),
    );
    fireEvent.press(await screen.findByText('A-02'));
    fireEvent.changeText(screen.getByTestId('location-search'), 'b-03');
    expect(screen.queryByText('A-02')).toBeNull();
    fireEvent.press(await screen.findByText('B-03'));
    fireEvent.press(screen.getByText('Confirm'));
    expect(onChange.mock.calls).toMatchObject([[[{ name: 'A-01' }, { name: 'B-03' }]]]);
    expect(service.callsOf(locationOps.areas)).toHaveLength(1);
  });

  test("a line's picker suggests locations, takes a scan of the bill, and disarms when it has closed", async () => {
    const [bill, onChange] = [new Bill(), jest.fn()];
    showHost();
    await act(() => handleClickLocat({ styleId: 1, scanStore: bill, onChange }));
    await screen.findByText('Suggested locations');
    await screen.findByText('默认库位');
    expect(bill.isSelectorOpen).toBe(true);

    await act(() => bill.tryHandleLocationCode('location'));
    expect(onChange).toHaveBeenCalledWith(SCANNED);
    await waitFor(() => expect(bill.isSelectorOpen).toBe(false));
    expect(bill.locationSelectorScanHandler).toBeUndefined();
  });

  test("a code that a terminal types into the list's search field reaches the bill", async () => {
    const [bill, onChange] = [new Bill(), jest.fn()];
    render(
      <>
        <DialogHost />
        <HandheldScanner onCode={(code) => bill.tryHandleLocationCode(code)} />
      </>,
      { wrapper: LocalizationProvider },
    );
    act(() => void showStockSelector({ ...bindLocationScan(bill, onChange), onChange }));
    const field = await screen.findByTestId('location-search');
    let text = '';
    for (const key of 'location') {
      text += key;
      const event = { timeStamp: text.length * 6, nativeEvent: { text } };
      fireEvent(field, 'change', event);
      fireEvent.changeText(field, text);
    }
    fireEvent(field, 'submitEditing', { timeStamp: 60, nativeEvent: { text }, currentTarget: { blur() {} } });
    expect(onChange).toHaveBeenCalledWith([SCANNED]);
    expect(field.props.value).toBe('');
  });

  test('the picker opens even if the recommendations fail', async () => {
    showHost();
    service.fail(locationOps.recommended, BUSY);
    await act(() => handleClickLocat({ styleId: 1, onChange: jest.fn() }));
    await screen.findByText('Busy');
    await screen.findByText('A-01', { includeHiddenElements: true });
  });
});

describe('scanning', () => {
  test('a camera scan after the sheet has closed arms the bill for that one code', async () => {
    const [bill, onPick] = [new Bill(), jest.fn()];
    const { onHidden, onScanCode } = bindLocationScan(bill, onPick);
    onHidden?.();
    await onScanCode?.('location');
    expect(onPick).toHaveBeenCalledWith([SCANNED]);
    expect(bill.isSelectorOpen).toBe(false);

    bill.locationScanEnabled = false;
    expect([bindLocationScan(bill, onPick), bill.isSelectorOpen]).toEqual([{}, false]);
  });

  test.each([
    ['goods', false, false, []],
    ['goods', true, true, [expect.stringContaining("can't be used")]],
    ['broken', false, true, ['Read only']],
  ])('the code "%s" with feedback %s', async (code, feedbackWhenNotLocat, isHandled, alerts) => {
    showHost();
    expect(await act(() => scanLocationCodeWithFeedback(new Bill(), code, { feedbackWhenNotLocat }))).toBe(
      isHandled,
    );
    expect(screen.queryAllByText(/can't be used|Read only/).map(({ props }) => props.children)).toEqual(
      alerts,
    );
  });
});

test.each([
  [undefined, 0, false],
  [-1, 0, true],
  [99, 99, true],
  [500, 99, false],
  [500, 100, true],
  [1, BUSY, false],
])('the remembered location %s with the response %j is usable: %s', async (id, response, expected) => {
  await startLoadedTestSession(service);
  if (typeof response === 'number') {
    const dataList = Array.from({ length: response }, (_, index) => ({ sid: String(index + 1) }));
    service.change(goodsPropOps.shippingSpaces, { dataList });
  } else service.fail(goodsPropOps.shippingSpaces, response);
  const api = container.resolve(GoodsPropsApi);
  expect(await isLastLocatUsable({ id, name: 'A' }, api.fetchShippingSpaceList)).toBe(expected);
});

test('the location mode decides where locations are set, and locked stock is exact', () => {
  const allowed = (locationMode: string, isWmsMode = false) =>
    [canClickStyleLocationTag, canSetSkuLocation].map((rule) =>
      rule({ isWmsMode, locationMode, hasSetLocationPermission: true }),
    );
  expect([allowed('1'), allowed('2'), allowed('1', true)]).toEqual([
    [true, false],
    [false, true],
    [false, false],
  ]);
  expect(getDisplayLockNum({ lockNum: '0.3', auditingNum: '0.1' }, true)).toBe(0.2);
});
