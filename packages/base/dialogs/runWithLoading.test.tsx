/*
 * Runs the helper against the real toast and layer stores with a host mounted, and compares its
 * outcome, the toast left showing and the count of open layers with each row.
 */
import { act, render, screen } from '@testing-library/react-native';
import { alertHelper } from './alertHelper';
import { DialogHost } from './DialogHost';
import { layers } from './layers';
import { type LoadingOptions, runWithLoading } from './runWithLoading';
import { toast, toastMessage } from './toast';

const refuse = () => Promise.reject(new Error('Refused'));

// The toast lives in module state, so a message and its timer would otherwise carry over into the
// next row.
afterEach(() => act(() => toast.dismiss()));

test.each<[string, () => unknown, LoadingOptions, { ok: boolean; toast?: string; alerts: number }]>([
  ['a success without a text closes the toast', () => 1, {}, { ok: true, alerts: 0 }],
  ['a success shows its text', () => 1, { success: 'Saved' }, { ok: true, toast: 'Saved', alerts: 0 }],
  ['a message from the work stays', () => toast.show('Note'), {}, { ok: true, toast: 'Note', alerts: 0 }],
  [
    'a message that interrupted the loading toast stays',
    () => toast.interrupt('Not added'),
    { success: 'Saved' },
    { ok: true, toast: 'Not added', alerts: 0 },
  ],
  [
    'a dialog from the work is not covered by a toast',
    () => alertHelper.alert('Saved before'),
    { success: 'Saved' },
    { ok: true, alerts: 1 },
  ],
  ['a failure can be a toast', refuse, { failure: 'toast' }, { ok: false, toast: 'Refused', alerts: 0 }],
  ['a failure is an alert by default', refuse, { success: 'Saved' }, { ok: false, alerts: 1 }],
])('%s', async (_, work, options, expected) => {
  // Must come first: without a subscribed host, `layers.open` and `toast` discard what they are
  // given.
  render(<DialogHost />);
  const { ok } = await act(() => runWithLoading(work, options));
  // A row that names no toast still checks for none, as `toEqual` treats a missing key like
  // undefined.
  expect({ ok, toast: toastMessage.getSnapshot()?.text, alerts: layers.staying.length }).toEqual(expected);
  expect(screen.queryAllByText('Refused')).toHaveLength(ok ? 0 : 1);
});
