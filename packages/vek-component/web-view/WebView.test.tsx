/*
 * Tests the exchange of messages between a web page and the client, with simulators for the web
 * view, the chat app and the photo album. Each test starts with a newly rendered WebView; `say`
 * plays a message from the page, and the tests then look at the page's answers, the shares, the
 * saved pictures or the toast.
 */
import { toast } from '@client/base/dialogs/toast';
import { chatApp } from '@client/platform/chat-app/simulator';
import { ShareTarget } from '@client/platform/chat-app/types';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithSheets } from '../drop-sheet/testSheet';
import { withKitSession } from '../testing/kitTestSession';
import { WebView } from './WebView';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
withKitSession();

const IMAGE = 'data:image/png;base64,AAEC';
/**
 * Without `from`, the message counts as one of the view's own page, which the sharing test relies
 * on.
 */
const say = (eventType: string, data?: object, from?: string) =>
  act(async () => shownPage.say({ eventType, data }, from));

beforeEach(() => {
  renderWithSheets(<WebView baseUrl="https://web.example" route="/page" />);
});

test('the page gets an answer also when the camera is closed without a photo', async () => {
  await say('openCamera');
  fireEvent.press(screen.getByTestId('modal-close'));
  await waitFor(() =>
    expect(shownPage.received.map((text) => JSON.parse(text))).toEqual([
      { eventType: 'receiveClientImage', data: { fileIds: '' } },
    ]),
  );
});

test('only its own page shares images, and never a local file', async () => {
  // Three messages, one share: the first fails the origin check in WebView, the second the URL
  // pattern in handleImageMessage, and the third reaches the timeline.
  await say('shareImageToWechatFriend', { image: IMAGE }, 'https://stranger.example/');
  await say('shareImageToWechatFriend', { image: 'file:///documents/app.db' });
  await say('shareImageToWechatCircle', { image: IMAGE });
  expect(chatApp.shares).toEqual([{ content: { images: [IMAGE] }, targets: [ShareTarget.timeline] }]);
});

test.each([
  [true, 'Saved', 1],
  [false, 'The picture could not be processed: Please allow the app to save files on this phone', 0],
])('saving an image with the album open: %s', async (isOpen, message, count) => {
  // Clears earlier calls, so that a toast from a previous run cannot satisfy this one.
  const show = jest.spyOn(toast, 'show').mockClear();
  Object.assign(photoAlbum, { isOpen, saved: [] });
  await say('saveAlbum', { image: IMAGE });
  await waitFor(() => expect(show).toHaveBeenCalledWith(message));
  expect(photoAlbum.saved).toHaveLength(count);
});
