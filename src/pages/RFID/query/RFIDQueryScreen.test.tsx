/*
 * Runs the tag lookup page against a test service, from a failed first query through a retry to a
 * refused attempt to link the unknown tags.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { rfidOps } from '@client/contract/rfid';
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { RFIDApi } from '@/core/rfid/RFIDApi';

test('shows a failed query, and after a retry the history of an unbound tag and the count of unknown tags', async () => {
  await renderPage(
    'RFIDQuery',
    { epcids: [...boundSampleTags(2), ...unboundSampleTags(3)] },
    {
      login: '13800000015',
      withoutRights: [permissionMap.settings.bindRfid.id],
      async beforeOpen(service) {
        // Of the two bound samples, one is unbound before the page opens. That gives one
        // "Unlinked" and one "Linked" entry, while the three unbound samples make up the count of
        // 3.
        await container.resolve(RFIDApi).unbindRFIDList({ jsonParam: boundSampleTags(1) });
        service.fail(rfidOps.roaming, { code: -1, msg: 'Too many tags' });
      },
    },
  );
  await screen.findByText('Too many tags');
  fireEvent.press(screen.getByText('Try again'));
  await screen.findByText('Tags not linked to goods: 3');
  for (const text of ['Not linked', 'Unlinked', 'Linked']) expect(screen.getByText(text)).toBeTruthy();

  // The login lacks the right to bind, so the press must bring up the permission message and leave
  // the route unchanged.
  fireEvent.press(screen.getByText('Link now'));
  await screen.findByText(/permission/);
  expect(currentRoute().name).toBe('RFIDQuery');
});
