/*
 * Checks the hook against the real storage modules: what it loads, what it writes, and which value
 * wins when a load and a change overlap. Each test uses its own keys, so that stored values do not
 * leak between them.
 */
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { usePersistentState } from './usePersistentState';

const open = (key: string) =>
  renderHook((props: { key: string }) => usePersistentState('initial', props.key), { initialProps: { key } });

test('a stored value is loaded and kept, a change is stored at once, and another key starts afresh', async () => {
  await localStorage.save({ key: 'a', data: 'stored' });
  const { result, rerender, unmount } = open('a');
  await waitFor(() => expect(result.current[0]).toBe('stored'));
  expect(await loadStored('a', isText)).toBe('stored');

  await act(async () => result.current[1]('changed'));
  expect(await loadStored('a', isText)).toBe('changed');

  await act(async () => rerender({ key: 'b' }));
  expect(result.current[0]).toBe('initial');
  unmount();
  // Only the setter writes, so showing the initial value under a new key leaves the store
  // untouched.
  expect(await loadStored('b', isText)).toBeUndefined();
});

test('a value that is set during the load wins over the stored one', async () => {
  await localStorage.save({ key: 'c', data: 'stored' });
  const { result } = open('c');
  // The setter runs without waiting for the load. Its save is queued behind that load, hence the
  // `waitFor` below.
  await act(async () => result.current[1]('early'));
  await waitFor(async () => expect(await loadStored('c', isText)).toBe('early'));
  expect(result.current[0]).toBe('early');
});
