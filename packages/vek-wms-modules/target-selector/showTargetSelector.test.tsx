/*
 * Drives the target sheet as a user would, with searches, taps on rows and tabs, and confirmation,
 * against the lists that `withKitSession` provides. The two tests cover what must survive, a
 * choice across searches, and what must not, a choice across tabs.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { WmsApi } from '../WmsApi';
import { showTargetSelector } from './showTargetSelector';
import type { Targets } from './TagSelectStore';

withKitSession();

/**
 * Written out to fetch the provider list directly, so that a test can start from a row that the
 * sheet will list as well.
 */
const firstPage = { pageNo: 1, pageSize: 10, jsonParam: { codeName: 'dwxxcode1', text: '' } } as const;

function open(value?: Targets) {
  const onChange = jest.fn();
  render(
    <LocalizationProvider>
      <DialogHost />
    </LocalizationProvider>,
  );
  act(() => showTargetSelector({ value, onChange }));
  return onChange;
}

/**
 * Waits until the row is listed in the wanted state, as the rows arrive only after a request.
 */
const row = (name: string, checked = false) => screen.findByRole('checkbox', { name, checked });
const search = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Search name'), text);

test('hands over the targets of several searches', async () => {
  const onChange = open();
  // The second search no longer lists the first person, yet both must be handed over, in the order
  // in which they were tapped.
  for (const name of ['Lucy Price (York)', 'Ruby Hall (Cardiff)']) {
    search(name);
    fireEvent.press(await row(name));
  }
  fireEvent.press(screen.getByText('Confirm'));
  expect(onChange.mock.calls).toEqual([
    [
      {
        type: 'customer',
        value: ['Lucy Price (York)', 'Ruby Hall (Cardiff)'].map((name) => expect.objectContaining({ name })),
      },
    ],
  ]);
});

test('shows the earlier choice, and another tab starts without one', async () => {
  const { rows } = (await WmsApi.getProviderList(firstPage)).data!;
  const chosen = rows[1]!;
  const onChange = open({ type: 'provider', value: [chosen] });
  await row(chosen.name, true);
  fireEvent.press(screen.getByRole('radio', { name: 'Customer' }));
  // The count on the clear button shows that switching the tab dropped the provider. Confirming
  // then gives the new kind with an empty list instead of no call.
  await screen.findByText('Clear (0)');
  fireEvent.press(screen.getByText('Confirm'));
  expect(onChange.mock.calls).toEqual([[{ type: 'customer', value: [] }]]);
});
