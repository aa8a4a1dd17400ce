import { i18n } from '@client/base/i18n/i18n';
import { selectMatOps } from '@client/contract/selectMats';
import { DELETE_KEY } from '@client/vek-component/number-keys/numberText';
import { pressKeys, typeNumber } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { styles } from '../../../../local-server/seed/goods';
import { openList, press, pressBackKey, search } from '../goods-list/testGoodsList';

/** Opens the list in quick billing on a style of one SKU that costs 80. */
async function openQuickList(route: SelectMatsParams, system: Record<string, string> = {}) {
  const opened = await openList(
    { priceTypeSid: '1', ...route },
    {
      beforeLaunch({ state }) {
        const set = state.accountSet('7001');
        for (const entry of Object.entries({ sc_quick_billing_mode: '0', ...system }))
          set.params.set(...entry);
        const table = set.table(styles);
        table.add({
          ...table.get('10003'),
          id: '',
          code: 'ONE',
          colorids: '2',
          sizeids: '3',
          stdprice1: '80',
        });
      },
    },
  );
  search('ONE');
  await screen.findByTestId('quantity_ONE');
  return opened;
}

test('steps that are pressed before the price is known all count, and reach the bill once', async () => {
  const { completeHanlder } = await openQuickList({});
  for (const key of ['plus', 'plus', 'plus', 'minus']) press(`quantity_ONE_${key}`);
  await pressBackKey();
  await waitFor(() => expect(currentRoute().name).not.toBe('SelectMats'));
  expect(completeHanlder.mock.calls.map(([lines]) => lines)).toMatchObject([[{ num: 2, total: 160 }]]);
});

test('a stock count takes a typed 0, and shows no quantity before', async () => {
  const { completeHanlder } = await openQuickList({ billType: BillType.check, noBeNegative: true });
  expect(screen.getByTestId('quantity_ONE')).toHaveTextContent('');
  typeNumber('quantity_ONE', '0');
  await waitFor(() => expect(screen.getByTestId('quantity_ONE')).toHaveTextContent('0'));
  await pressBackKey();
  await waitFor(() =>
    expect(completeHanlder).toHaveBeenCalledWith([expect.objectContaining({ num: 0 })], undefined),
  );
});

test('a typed 0 that is removed again is not counted', async () => {
  const { completeHanlder } = await openQuickList({ billType: BillType.check, noBeNegative: true });
  typeNumber('quantity_ONE', '0');
  fireEvent.press(screen.getByTestId('quantity_ONE'));
  fireEvent.press(screen.getByTestId(`key_${DELETE_KEY}`));
  pressKeys('\n');
  await pressBackKey();
  await waitFor(() => expect(currentRoute().name).not.toBe('SelectMats'));
  expect(completeHanlder).not.toHaveBeenCalled();
});

test('an overdue return keeps the list open and is removed', async () => {
  const system = { sales_backmat_expiredays: '30', sales_backmat_expiredays_allowinput: '0' };
  const { completeHanlder, service } = await openQuickList({ dwid: '2002' }, system);
  const style = service.state
    .accountSet('7001')
    .table(styles)
    .all()
    .find(({ code }) => code === 'ONE');
  const bought = {
    styleid: style?.id,
    colorid: '2',
    sizeid: '3',
    totalBuyNum: '5',
    firstBuyDate: '2020-01-02',
  };
  service.change(selectMatOps.returnCheck, { dataList: [bought] }, 5);
  press('quantity_ONE_minus');
  await pressBackKey();
  await screen.findByText(new RegExp(i18n.t('cannotAddToBillSuffix')));
  await act(async () => fireEvent.press(screen.getByText('Confirm')));

  await waitFor(() => expect(screen.getByTestId('quantity_ONE')).toHaveTextContent('0'));
  expect(currentRoute().name).toBe('SelectMats');
  expect(completeHanlder).not.toHaveBeenCalled();
});
