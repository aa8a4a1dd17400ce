import { camera } from '@client/platform/camera/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

test('the camera button of the location takes goods, too, but no other location for a count', async () => {
  await renderPage('VAVUzo_StockInventoryForm', undefined, { login: ENGLISH_LOGIN });
  for (const code of ['CWN:A-01', 'CWN:A-02', '6900000000014']) {
    fireEvent.press(await screen.findByLabelText('Scan location'));
    await waitFor(() => expect(camera.running.size).toBe(1));
    await act(async () => camera.show(code));
  }
  await screen.findByText('Selected 1');
  screen.getByText('A-01');
});

test('entered quantities are not dropped without a question', async () => {
  await renderPage('VAVUzo_OnShellForm', undefined, { login: ENGLISH_LOGIN });
  const [plus] = await screen.findAllByTestId(/^goods_.*_plus$/);
  fireEvent.press(plus!);
  const goBack = async () => fireEvent.press((await screen.findAllByLabelText('Back')).at(-1)!);
  await goBack();
  await screen.findByText(/not saved/);
  fireEvent.press(screen.getByText('Cancel'));
  expect(currentRoute().name).toBe('VAVUzo_OnShellForm');
  await goBack();
  await screen.findByText(/not saved/);
  fireEvent.press(screen.getByText('Confirm'));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_OnShellForm'));
});
