/*
 * Tests the bar and its panel together, through a small page that keeps the filter's value in
 * state as a real list page would. The cases cover an immediate change in the bar, edits that are
 * undone on closing, a reset followed by a confirmation, and a new arrangement of the pinned
 * fields. Bar and panel share one form, so what happens in the panel is checked partly by what the
 * bar shows afterwards.
 */
import { EventBus } from '@client/base/events/EventBus';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { renderWithSheets } from '../drop-sheet/testSheet';
import type { FormValues } from '../form/formSnapshot';
import { useCustomForm } from '../form/useCustomForm';
import { withKitSession } from '../testing/kitTestSession';
import type { FilterConfig } from './filterConfig';
import { ListFilterView } from './ListFilterView';
import { FilterConfigDidChanged } from './useArrangedConfigs';

// Jest hoists this call above the imports, so the factory has to load the mock with `require`.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
withKitSession();

/**
 * Only the remark starts out pinned. It also comes first, because fields without an order sort
 * last and keep their relative order.
 */
const configs: FilterConfig[] = [
  { name: 'shop', label: 'Shop', type: 'shop', placeholder: 'Any shop' },
  { name: 'remark', label: 'Remark', type: 'input', filterConfig: { showInMainList: true, order: 0 } },
  { name: 'hasStock', label: 'In stock', type: 'switch', initialValue: 1 },
];

const onChange = jest.fn();
beforeEach(() => onChange.mockClear());

/**
 * `fromPage` is spread last and so overrides what the user entered. A key that is present but
 * undefined clears the field.
 */
function List({ fromPage }: { fromPage?: FormValues }) {
  const [form] = useCustomForm<FormValues>();
  const [value, setValue] = useState<FormValues>({});
  const change = (changed: FormValues) => {
    onChange(changed);
    setValue({ ...value, ...changed });
  };
  return (
    <ListFilterView
      showFilterBtn
      saveKey="list"
      form={form}
      configs={configs}
      value={{ ...value, ...fromPage }}
      onChange={change}
    />
  );
}

/**
 * With the panel open, a label can occur in both bar and panel. The last match is the panel's, as
 * it is rendered later.
 */
const press = (label: string) => fireEvent.press(screen.getAllByLabelText(label).at(-1)!);
const remark = () => screen.getAllByLabelText('Remark').at(-1)!;
const panelCloses = () => waitFor(() => expect(screen.queryAllByText('Filter').length).toBe(0));

test('a pinned field applies at once, and follows a value that the page sets', () => {
  const { update } = renderWithSheets(<List />);
  fireEvent.changeText(remark(), 'red');
  expect(onChange).toHaveBeenLastCalledWith({ remark: 'red' });
  // The merged value goes from 'red' to undefined, a change by the page, so `useFilterValues`
  // writes it to the form.
  update(<List fromPage={{ remark: undefined }} />);
  expect(remark()).toHaveDisplayValue('');
});

test('edits in the panel survive a re-render of the page, and are undone without a confirmation', async () => {
  const { update } = renderWithSheets(<List fromPage={{ remark: 'red' }} />);
  press('Filter');
  fireEvent.changeText(remark(), 'blue');
  // The object is new but structurally equal to the previous one, so the form is not written and
  // 'blue' stays.
  update(<List fromPage={{ remark: 'red' }} />);
  expect(remark()).toHaveDisplayValue('blue');
  press('Close');
  await panelCloses();
  expect(remark()).toHaveDisplayValue('red');
  expect(onChange).not.toHaveBeenCalled();
});

test('a confirmation reports every field, and a reset returns to the initial values', async () => {
  renderWithSheets(<List fromPage={{ remark: 'red', hasStock: 0 }} />);
  press('Filter');
  press('Reset');
  fireEvent.press(screen.getByText('Any shop'));
  fireEvent.press(await screen.findByText('Dock Warehouse'));
  // Waits until the shop picker is gone, so that the next press reaches the panel.
  await waitFor(() => expect(screen.queryAllByText('Market Street').length).toBe(0));
  press('Confirm');
  // Comparing the whole list of calls proves that neither the reset nor the shop choice reported
  // anything by itself. The strict comparison also requires the key of the cleared remark to be
  // present.
  expect(onChange.mock.calls).toStrictEqual([
    [{ remark: undefined, hasStock: 1, shop: expect.objectContaining({ id: '3' }) }],
  ]);
  await panelCloses();
});

test('the bar shows the fields that were pinned in the editor', async () => {
  const changed = jest.fn();
  const listener = EventBus.addListener(FilterConfigDidChanged, changed);
  renderWithSheets(<List />);
  press('Filter');
  press('Arrange filters');
  fireEvent.press(screen.getByRole('checkbox', { name: 'In stock' }));
  fireEvent.press(screen.getByRole('checkbox', { name: 'Remark' }));
  // In the editor this button saves the arrangement and returns to the fields; the panel stays
  // open and has to be closed separately.
  press('Confirm');
  press('Close');
  await panelCloses();

  expect(changed).toHaveBeenCalledWith({ saveKey: 'list' });
  // The switch is checked because its initial value of 1 was written to the form, although no one
  // has touched it.
  expect(screen.getByRole('checkbox', { name: 'In stock' })).toBeChecked();
  expect(screen.queryByLabelText('Remark')).toBeNull();
  // The event bus outlives the test, so the listener must be removed.
  listener.remove();
});
