/*
 * Drives `ShareSvc` with simulators of the chat app, files, image resizer and photo album, and
 * checks what finally arrives at the chat app. Pictures come from the local test service, so
 * downloads and their failures are real requests. The simulators are shared objects that remember
 * calls and settings, which is why they are emptied before each test. `ShareSvc` and the user
 * store are made anew each time.
 */
import { settings } from '@client/base/config/settings';
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { ShareSheetChatApp } from '@client/platform/chat-app/ShareSheetChatApp';
import { chatApp } from '@client/platform/chat-app/simulator';
import { PressNeededError } from '@client/platform/chat-app/types';
import { crashReport } from '@client/platform/crash-report';
import { files } from '@client/platform/files/simulator';
import { resizer } from '@client/platform/image-resizer/simulator';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { UnavailableError } from '@client/platform/unavailable';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Platform } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { startTestSession } from '@/core/session/testSession';
import type { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../local-server/testing';
import { type ShareCard, ShareSvc } from './ShareSvc';
import { shareBase64Img } from './sharing';

// Jest moves this call above the imports, so `ShareSvc` also gets the mocked question and no
// dialog waits for an answer.
jest.mock('@client/base/dialogs/askToConfirm', () => ({ askToConfirm: jest.fn() }));

let service: TestService;
let userStore: UserStore;
let shareSvc: ShareSvc;
/**
 * Kept in a variable so that tests can switch the platform. `restoreAllMocks` puts the original
 * value back after each test, so `beforeEach` has to set Android again.
 */
const platform = jest.replaceProperty(Platform, 'OS', 'android');

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  platform.replaceValue('android');
  chatApp.reset();
  resizer.calls.length = 0;
  files.contents.clear();
  userStore = startTestSession(service);
  shareSvc = container.resolve(ShareSvc);
  // A known product logo, which cards without a usable image fall back to.
  shareSvc.miniprogramLogo = '/documents/relay.jpg';
});
afterEach(() => jest.restoreAllMocks());

/** The URL of an image of `size` bytes. */
const picture = (size: number) =>
  container
    .resolve(DocSvc)
    .originDocURL(service.state.keepFile({ type: 'image/png', bytes: Buffer.alloc(size) }));

const CARD: ShareCard = { title: 'Bill', miniProgramType: '0', platformType: 1 };

/** The card as the chat app received it. */
async function shared(card: Partial<ShareCard>) {
  // The callback serves as `resolve`, so this waits until the share has ended, whether it
  // succeeded or not. `pop` then takes the card out, and the next call starts with an empty list.
  await new Promise((resolve) => shareSvc.shareMiniProgram({ ...CARD, ...card }, resolve));
  return chatApp.cards.pop();
}

// On an iPhone the thumbnail may have 32 × 1024 = 32,768 bytes and the large image 120 × 1024 =
// 122,880, both inclusive. One byte more and each is resized, to a maximum width of 240 and 800.
// The last column lists these widths in the order of the resizer calls; an empty list means that
// nothing was resized.
test.each<[string, 'ios' | 'android', [number, number], number[]]>([
  ['Android takes any size', 'android', [327_680, 1_310_720], []],
  ['an iPhone takes what is just small enough', 'ios', [32_768, 122_880], []],
  ['and not a byte more', 'ios', [32_769, 122_881], [240, 800]],
])('images of a card: %s', async (_, os, [thumb, hd], sides) => {
  platform.replaceValue(os);
  const card = await shared({ guardImageSize: true, thumImageUrl: picture(thumb), hdImageUrl: picture(hd) });
  expect(resizer.calls.map(({ options }) => options.maxWidth)).toEqual(sides);
  expect(card).toMatchObject({
    thumImageUrl: 'file:///documents/share_thumb.jpg',
    hdImageDataFilePath: '/documents/share_hd.jpg',
  });
  // These two fields only tell `ShareSvc` what to do, so they must not be passed on to the chat
  // app.
  expect(card).not.toHaveProperty('guardImageSize');
  expect(card).not.toHaveProperty('hdImageUrl');
});

test('an image used for both sizes is fetched once', async () => {
  const url = picture(5);
  const fetched = jest.spyOn(files, 'download');
  const card = await shared({ thumImageUrl: url, hdImageUrl: url });
  expect(fetched).toHaveBeenCalledTimes(1);
  // The large image points to the thumbnail's file, since no second file was written.
  expect(card?.hdImageDataFilePath).toBe('/documents/share_thumb.jpg');
});

test('a card whose images are missing or fail to load uses the best fallback', async () => {
  const gone = `${service.origin}/gone.png`;
  // The two images fall back differently: the thumbnail keeps its URL, while the large image,
  // which needs a local file, becomes the product logo.
  expect(await shared({ thumImageUrl: gone, hdImageUrl: gone })).toMatchObject({
    thumImageUrl: gone,
    hdImageDataFilePath: '/documents/relay.jpg',
  });
  const logoOf = async () => (await shared({}))?.thumImageUrl;
  expect(await logoOf()).toBe('file:///documents/relay.jpg');

  const ofShop = (logoUrl: string) =>
    runInAction(() => {
      userStore.user = { ...userStore.user, shopDetailsMessage: { logoUrl } };
    });
  // Once fetched, the shop's own logo takes precedence over `miniprogramLogo`.
  ofShop(picture(5));
  await shareSvc.fetchShopMiniProgramLogoImage();
  expect(await logoOf()).toBe('file:///documents/vekshoplogo.png');
  ofShop('');
  await shareSvc.fetchShopMiniProgramLogoImage();
  expect(await logoOf()).toBe('file:///documents/relay.jpg');
});

test('the logo from the previous run is used until the new one has loaded', async () => {
  jest.replaceProperty(settings, 'productLogoUrl', picture(5));
  await shareSvc.fetchMiniProgramLogoImage();
  // The second run can't load its logo, and its new `ShareSvc` is not given one by hand as in
  // `beforeEach`. The path expected below can therefore only come from the file that the first run
  // left. Restoring the replaced property also undoes this assignment.
  settings.productLogoUrl = `${service.origin}/gone.png`;
  startTestSession(service);
  shareSvc = container.resolve(ShareSvc);
  await shareSvc.fetchMiniProgramLogoImage();
  expect(shareSvc.miniprogramLogo).toBe('/documents/relay.jpg');
});

test("a bill's card links to the bill and uses the preview as its image", async () => {
  runInAction(() => {
    userStore.miniprogamShareConfig = { path: 'pages/bill', userName: 'gh_1', webPageUrl: 'https://page' };
  });
  const bill = { title: 'Bill', pk: '77', type: '5', image: 'file:///cache/preview.png' };
  shareSvc.shareBillWithPreviewImageToMiniProgram({ ...bill, hasPurprice: '0', hasProvider: '1' });
  // The method is called without a callback, so the test waits for the card itself. Waiting before
  // the second call also fixes the order of the two cards.
  await waitFor(() => expect(chatApp.cards).toHaveLength(1));
  shareSvc.shareBillWithPreviewImageToMiniProgram({ ...bill, options: { disableThumImageUrl: true } });
  await waitFor(() => expect(chatApp.cards).toHaveLength(2));
  // The first card adds its two flags to this path. The second has none, and they must be left out
  // instead of appearing as "undefined". It also disables the thumbnail, so the logo takes that
  // place while the preview stays the large image.
  const path = `pages/bill?sn=${userStore.user?.sn}&epid=7001&pk=77&type=5`;
  const hdImageDataFilePath = '/cache/preview.png';
  expect(chatApp.cards).toMatchObject([
    { path: `${path}&hasPurprice=0&hasProvider=1`, thumImageUrl: 'file:///cache/preview.png' },
    { path, userName: 'gh_1', hdImageDataFilePath, thumImageUrl: 'file:///documents/relay.jpg' },
  ]);
});

test('the share sheet gets the link of a card, unless all cards have it', async () => {
  runInAction(() => {
    userStore.miniprogamShareConfig = { webPageUrl: 'https://page' };
  });
  const openSheet = jest.fn(async () => {});
  const sheet = new ShareSheetChatApp(openSheet);
  // Passes the simulator's cards on to the real share sheet class, so they have gone through
  // `ShareSvc` first.
  jest.spyOn(chatApp, 'shareMiniProgram').mockImplementation((card) => sheet.shareMiniProgram(card));
  await shared({ webpageUrl: 'https://page', hdImageDataFilePath: '/cache/ticket.jpg' });
  await shared({ webpageUrl: 'https://page/goods/7' });
  // The first link equals the configured `webPageUrl`, which says nothing about this card, so it
  // is dropped. The second leads to particular goods and is kept.
  expect(openSheet.mock.calls).toMatchObject([
    [{ title: 'Bill', url: undefined, images: ['/cache/ticket.jpg'] }],
    [{ title: 'Bill', url: 'https://page/goods/7' }],
  ]);
});

test('a failed share reaches its caller and the crash report', async () => {
  const report = jest.spyOn(crashReport, 'captureException').mockImplementation(() => {});
  const callback = jest.fn();
  chatApp.failure = 'no network';
  await shareSvc.shareMiniProgram(CARD, callback);
  // Lets pending promise callbacks run before the crash report is checked.
  await Promise.resolve();
  expect(callback).toHaveBeenCalledWith(false, 'no network');
  // The chat app fails with plain text. The callback gets it unchanged, while the report gets it
  // wrapped in an `Error`.
  expect(report).toHaveBeenCalledWith(new Error('no network'), { tags: { type: 'share_mini' } });
});

test('tells the user that a browser cannot share, and asks for a press when it needs one', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  // Presses the confirm button at once, so the share continues without a user.
  const confirm = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, onConfirm) => onConfirm?.());
  const share = () => new Promise((resolve) => shareSvc.shareImageURLs(['a'], resolve));
  chatApp.failure = new UnavailableError('chat-app');
  expect(await share()).toBe(false);
  expect(alert).toHaveBeenCalledWith(expect.stringContaining("can't share"));

  const goOn = jest.fn(async () => {});
  // The error carries the step that needs the press. After confirmation that step is run, and the
  // share counts as successful.
  chatApp.failure = new PressNeededError(goOn);
  expect(await share()).toBe(true);
  expect(confirm).toHaveBeenCalledTimes(1);
  expect(goOn).toHaveBeenCalledTimes(1);
});

test('images are shared to the timeline after confirmation, and not without album permission', async () => {
  const confirm = jest.mocked(askToConfirm);
  const urls = [picture(1), picture(2)];
  photoAlbum.isOpen = false;
  await shareSvc.startShareImagesToTimeLine(urls);
  // Album permission is checked before the question, so a user who can't go on is not asked.
  expect(confirm).not.toHaveBeenCalled();
  photoAlbum.isOpen = true;

  confirm.mockResolvedValueOnce(false);
  await shareSvc.startShareImagesToTimeLine(urls);
  expect(chatApp.shares).toEqual([]);

  confirm.mockResolvedValueOnce(true);
  await shareSvc.startShareImagesToTimeLine(urls, { text: 'New in' });
  expect(chatApp.shares).toMatchObject([{ targets: [2], content: { text: 'New in' } }]);
  expect(chatApp.shares[0]?.content.images).toHaveLength(2);

  // One image that can't be downloaded makes the whole call reject.
  await expect(shareSvc.startShareImagesToTimeLine([`${service.origin}/gone`])).rejects.toThrow('download');
});

test.each(['data:image/png;base64,iVBO', 'iVBO'])(
  'a Base64 image is shared as a PNG: %s',
  (shareBase64ImgStr) => {
    // Nothing is awaited before the check, so the image has to reach the chat app within this
    // call. Both inputs give the same data URL: the prefix is added when absent and not doubled
    // when present.
    shareBase64Img({ type: 1, shareBase64ImgStr });
    expect(chatApp.shares[0]?.content.images).toEqual(['data:image/png;base64,iVBO']);
  },
);
