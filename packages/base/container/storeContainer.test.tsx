import { act, render, screen } from '@testing-library/react-native';
import { StrictMode } from 'react';
import { Text } from 'react-native';
import {
  clearGlobalData,
  container,
  getContainer,
  injectable,
  onGlobalDataClear,
  singleton,
  useGlobalData,
  useLocalStore,
  useModuleStore,
  withLocalStore,
  withModuleStore,
} from './storeContainer';

let built = 0;

@injectable()
class BillStore {
  static moduleName = 'bill';
  id = ++built;
}

@injectable()
class LineStore {
  constructor(readonly bill: BillStore) {}
}

@singleton()
class PriceSvc {
  constructor(readonly bill: BillStore) {}
}

const Bill = ({ children }: { children?: React.ReactNode }) => (
  <>
    <Text testID="bill">{useLocalStore<BillStore>().id}</Text>
    {children}
  </>
);
const Page = () => <Text testID="page">{useModuleStore<BillStore>().id}</Text>;
const idOf = (name: string) => Number(screen.getByTestId(name).props.children);

test('a singleton lives until the session ends, and each listener is then notified once', () => {
  const first = useGlobalData(PriceSvc);
  expect(useGlobalData(PriceSvc)).toBe(first);

  container.registerInstance('token', 1);
  const heard: string[] = [];
  const listener = () => heard.push(container.isRegistered('token') ? 'before' : 'after');
  const remove = onGlobalDataClear(listener);
  onGlobalDataClear(listener);
  clearGlobalData();
  remove();
  remove();
  clearGlobalData();

  expect(heard).toEqual(['after']);
  expect(useGlobalData(PriceSvc)).not.toBe(first);
  expect(() => useGlobalData(BillStore)).toThrow('BillStore must be decorated with singleton!');
});

test('nested screens have stores of their own, and an inner store receives the outer one', () => {
  let line: LineStore | undefined;
  let prices: PriceSvc | undefined;
  const Line = () => {
    line = useLocalStore<LineStore>();
    prices = useGlobalData(PriceSvc);
    return null;
  };
  const Outer = withLocalStore(Bill, BillStore);
  const Inner = withLocalStore(Object.assign(Line, { options: { title: 'x' } }), LineStore);
  clearGlobalData();
  render(
    <Outer>
      <Inner />
    </Outer>,
  );

  expect(line?.bill.id).toBe(idOf('bill'));
  // A singleton outlives the screen that first resolved it, so it must not receive that screen's store.
  expect(prices?.bill.id).not.toBe(idOf('bill'));
  expect({ ...Inner }).toMatchObject({ displayName: 'WithLocalStoreHoc(Line)', options: { title: 'x' } });

  const shown = idOf('bill');
  screen.rerender(<Outer />);
  expect(idOf('bill')).toBe(shown);
});

test('pages of a module share a store until the last one unmounts', async () => {
  const First = withModuleStore(Page, BillStore);
  const Second = withModuleStore(Page, BillStore);
  const Pages = ({ first, second }: { first: boolean; second: boolean }) => (
    <StrictMode>
      {first && <First />}
      {second && <Second />}
    </StrictMode>
  );
  const show = (first: boolean, second: boolean) =>
    act(async () => screen.rerender(<Pages first={first} second={second} />));

  render(<Pages first second={false} />);
  const shared = idOf('page');
  await show(true, true);
  await show(false, true);
  expect(idOf('page')).toBe(shared);
  // One page replaces the other in a single update.
  await show(true, false);
  expect(idOf('page')).toBe(shared);

  await show(false, false);
  expect(() => getContainer(BillStore)).toThrow('module bill have not injected!');
  await show(true, false);
  expect(idOf('page')).not.toBe(shared);
});

test('a module page cannot be nested in another store, and its store needs a module name', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Module = withModuleStore(Page, BillStore);
  const Outer = withLocalStore(Bill, BillStore);
  expect(() =>
    render(
      <Outer>
        <Module />
      </Outer>,
    ),
  ).toThrow('module store only support inject to page component, and must be the outer store');

  const Nameless = withModuleStore(Page, LineStore);
  expect(() => render(<Nameless />)).toThrow('module store must have a static moduleName!');
});
