/*
 * Checks that rendering the home tab is enough to fill the share configuration; it arrives
 * asynchronously, so the assertion is polled with waitFor.
 */
import { container } from '@client/base/container/storeContainer';
import { waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { UserStore } from '@/core/session/UserStore';

test('a session loads the configuration of shared bill cards', async () => {
  await renderPage('HomeTab', undefined);
  await waitFor(() =>
    expect(container.resolve(UserStore).miniprogamShareConfig.path).toBe('pages/bill/index'),
  );
});
