/*
 * Sends one batch of three chat pushes through the handler, with navigation and the banner mocked,
 * and checks that each takes its own path.
 */
import { TopNotifacationView } from '@/components/top-notifacation/TopNotifacationView';
import * as nav from '@/core/navigation/masterDetailNav';
import { imNotifyHandler } from './imNotifyHandler';

test('a tapped notification opens the chat, an untapped one shows a banner, and an empty one is ignored', () => {
  const open = jest.spyOn(nav, 'master_navigate').mockImplementation();
  const show = jest.spyOn(TopNotifacationView, 'show').mockImplementation();
  // The first push has no jid, so 'g1' is taken before 'u1'. The third is neither tapped nor has a
  // text.
  imNotifyHandler([
    { clicked: true, msgBean: { bizType: 111, body: { fromUserGuid: 'g1', fromUser: 'u1' } } },
    {
      msgBean: {
        bizType: 111,
        time: '2026-01-31 09:05:00',
        body: { jid: 'j2', fromUser: 'u2', msgContext: 'In stock?' },
      },
    },
    { msgBean: { bizType: 111, body: { jid: 'j3' } } },
  ]);
  expect(open.mock.calls).toEqual([['IMWebView', { targetUserId: 'g1' }]]);
  expect(show).toHaveBeenCalledTimes(1);
  const [notice] = show.mock.calls[0]!;
  expect(notice).toMatchObject({ title: 'New message', time: '01-31 09:05', content: 'In stock?' });
  // The banner's callback belongs to the second push, whose jid 'j2' wins over 'u2'.
  notice?.onClick?.();
  expect(open).toHaveBeenLastCalledWith('IMWebView', { targetUserId: 'j2' });
});
