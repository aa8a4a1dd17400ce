/*
 * Checks when `LoadedPage` renders its page again, by counting calls of a mock page, and when a
 * slow load shows the spinner of `PageLoading`.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, render, screen } from '@testing-library/react-native';
import { ActivityIndicator, Text } from 'react-native';
import { LoadedPage, PageCode } from './LoadedPage';

test('a page renders again for a new parameter, but not for an empty one or its own report that it has goods', async () => {
  const Form = jest.fn(({ route }) => <Text>{`Bill ${route.params.id}`}</Text>);
  const code = new PageCode(async () => Form);
  const pageWith = (params: object) => (
    <LocalizationProvider>
      <LoadedPage code={code} given={{ route: { key: 'form', params } }} />
    </LocalizationProvider>
  );
  render(pageWith({ id: '1' }));
  await screen.findByText('Bill 1');
  // The baseline is taken only once the page shows, so renders during loading don't count.
  const renders = Form.mock.calls.length;

  // `nonce` and `skus` are new but empty, which equals absent, and `selvoHasGoods` is left out of
  // the comparison.
  screen.rerender(pageWith({ id: '1', nonce: undefined, skus: [], selvoHasGoods: true }));
  expect(Form.mock.calls.length).toBe(renders);
  screen.rerender(pageWith({ id: '2', selvoHasGoods: true }));
  await screen.findByText('Bill 2');
});

test('a page whose code takes longer than a second shows a spinner', () => {
  jest.useFakeTimers();
  // A promise that never settles keeps the page loading. The fake timers must come before
  // `render`, whose effect starts the timer.
  const code = new PageCode(() => new Promise(() => {}));
  render(
    <LocalizationProvider>
      <LoadedPage code={code} given={{}} />
    </LocalizationProvider>,
  );
  expect(screen.UNSAFE_queryByType(ActivityIndicator)).toBeNull();
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.UNSAFE_getByType(ActivityIndicator)).toBeTruthy();
  jest.useRealTimers();
});
