/*
 * Walks through choosing columns on the PDF page against the simulated service and chat app, and
 * checks what is sent, shown and shared.
 */
import { exportOps } from '@client/contract/exports';
import { chatApp } from '@client/platform/chat-app/simulator';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';

test('after the columns are saved, the page shows and shares the document rendered again', async () => {
  const service = await renderPage('PDF', {
    title: 'Sales',
    source: { uri: 'file:///first.pdf' },
    shareUrl: 'http://first',
    pdfTarget: '1423',
    // Stands for rendering the document again. Both the file and the link differ from the first
    // ones, so a stale value of either would show.
    onCustomFieldsChange: async () => ({ source: { uri: 'file:///second.pdf' }, shareUrl: 'http://second' }),
    eSignatureParam: { target: 14494, hiddenESign: true },
  });
  await screen.findByText('file:///first.pdf');
  // `hiddenESign` suppresses the button although signature parameters are given.
  expect(screen.queryByText('E-signature')).toBeNull();

  fireEvent.press(screen.getByText('Choose columns'));
  // Unticks the second column.
  fireEvent.press((await screen.findAllByRole('checkbox'))[1]!);
  fireEvent.press(screen.getByText('Confirm'));
  await screen.findByText('file:///second.pdf');
  const saved = service.callsOf(exportOps.setColumns)[0]!.params['jsonParam'] as { order: number }[];
  // The unticked column is sent as -1, and the third keeps its position 2 instead of moving up to
  // 1.
  expect(saved.slice(0, 3).map(({ order }) => order)).toEqual([0, -1, 2]);

  fireEvent.press(screen.getByLabelText('Share'));
  fireEvent.press(await screen.findByText('Share a link'));
  await waitFor(() => expect(chatApp.shares.at(-1)?.content.url).toBe('http://second'));
});
