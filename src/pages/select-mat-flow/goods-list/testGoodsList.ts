import { typeNumber } from '@client/vek-component/number-keys/testKeys';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import type { BillLine } from '@/billing/lines/billLine';
import { masterNavigator } from '@/core/navigation/masterNavigator';

export const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));
export const findRows = () => screen.findAllByTestId(/^goods_/);
export const shownCodes = () => screen.queryAllByTestId(/^goods_/).map(({ props }) => props.testID.slice(6));
export const search = (text: string) => fireEvent.changeText(screen.getByTestId('goods-search'), text);
export const isOn = (name: string) => waitFor(() => expect(currentRoute().name).toBe(name));

/** Opens the goods list of a sales bill and waits for its rows. */
export async function openList(route: SelectMatsParams = {}, options?: PageOptions) {
  const completeHanlder = jest.fn<void, [BillLine[], unknown?]>();
  const service = await renderPage(
    'SelectMats',
    { billType: BillType.Sale, completeHanlder, ...route },
    options,
  );
  await findRows();
  return { completeHanlder, service };
}

/** On the colour and size page: enters a quantity for the first SKU and presses the button. */
export async function enterQuantity(quantity: number, button = 'Add') {
  const [field] = await screen.findAllByTestId(/^num_\d+_\d+_\d+$/);
  typeNumber(field?.props.testID, String(quantity));
  await act(async () => fireEvent.press(screen.getAllByText(button).at(-1)!));
}

/** Picks one SKU of the style in the given row. */
export async function pickRow(index: number, quantity: number, button?: string) {
  fireEvent.press((await findRows())[index]!);
  await enterQuantity(quantity, button);
  await waitFor(() => expect(screen.queryByTestId('num_all')).toBeNull());
}

export const pressBackKey = () => act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
