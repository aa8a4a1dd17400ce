import type { SaleBillRecord } from '@client/contract/saleBills';
import type { RowFinder } from '@client/vek-component/list/showRow';
import { act, render } from '@testing-library/react-native';
import { observer } from 'mobx-react-lite';
import { billSession } from '../testBillSession';
import { useScannedRow } from './useScannedRow';

const session = billSession();

test('another bill starts at its top, and a saved bill that loads again keeps its place', async () => {
  const store = await session.open();
  const scrollToOffset = jest.fn();
  const list = { current: { scrollToOffset } as Partial<RowFinder> as RowFinder };
  const Rows = observer(() => {
    useScannedRow(list, store, {});
    return null;
  });
  render(<Rows />);
  const scrolls = (pk?: string) => {
    scrollToOffset.mockClear();
    act(() => store.setModel(pk ? ({ pk } as SaleBillRecord) : undefined));
    return scrollToOffset.mock.calls.length > 0;
  };
  expect(['', '', '7', '7', '8', ''].map(scrolls)).toEqual([true, true, true, false, true, true]);
});
