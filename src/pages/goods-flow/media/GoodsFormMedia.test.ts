/*
 * Checks how pictures, videos and colour links get from a goods form into the stored style, using
 * a local test service and simulated network and camera. Each test calls start first, which resets
 * the shared service and sets up the same style, and then works through one or more forms. In the
 * deferred mode a save sends only finished document ids, and the upload queue adds the other
 * pictures afterwards, so tests wait for the queue before they look at the stored style. In the
 * direct mode pictures are uploaded as they are added.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { goodsOps } from '@client/contract/goods';
import { networkInfo } from '@client/platform/network/simulator';
import { shortVideo } from '@client/platform/short-video/simulator';
import { waitFor } from '@testing-library/react-native';
import { when } from 'mobx';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { colorDocsOf } from '../../../../local-server/areas/goods/styleRecord';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { GoodsFormStore } from '../form/GoodsFormStore';
import { GoodsUploadQueueStore } from '../upload-queue/GoodsUploadQueueStore';
import { isTempFileId } from '../upload-queue/goodsUploadUtils';
import { namesOf, writePictures } from '../upload-queue/testPictures';
import { SetGoodsColorStore } from './color-page/SetGoodsColorStore';
import { idsOf } from './mediaList';
import { UGCModule } from './UGCModule';

const STYLE = '10001';

let service: TestService;
const stops: (() => void)[] = [];
beforeAll(async () => {
  service = await TestService.start();
});
afterEach(() => {
  // splice empties the array while handing over its contents, so a listener is stopped once and
  // not again after the next test.
  for (const stop of stops.splice(0)) stop();
});
afterAll(() => service.stop());

async function openForm(id?: string) {
  const store = container.resolve(GoodsFormStore);
  // The form listens before it is opened, so changes announced during loading are not missed.
  // Without an id the form is for a new style.
  stops.push(store.media.listen());
  await store.open({ id });
  return store;
}

async function start(isDeferred = true) {
  service.reset();
  // The network state is shared by the tests, so one that broke off while offline must not affect
  // the next.
  networkInfo.goOnline();
  const set = await startLoadedTestSession(service, {
    params: { dres_style_image_async: isDeferred ? '1' : '0' },
  });
  const table = set.table(styles);
  // Gives the style two pictures, 7 and 8, and no videos or colour links. The expected lists below
  // build on this.
  table.change(STYLE, { fileid: '7,8', extendJson: '', videoDocs: [], centerDocIds: '' });
  const queue = container.resolve(GoodsUploadQueueStore);
  queue.retryPause = 0;
  // Uploaded files come out under the names given to writePictures, while 7 and 8 come out as
  // their ids, hence mixed lists such as 'c', '7', '8', 'a'.
  const names = (ids: string) => namesOf(service.state.files, ids);
  return {
    set,
    table,
    queue,
    color: table.get(STYLE).colorids.split(',')[0]!,
    // Resolves at once if the queue has nothing active.
    settled: () => when(() => !queue.hasActiveTasks),
    stored: (id = STYLE) => names(table.get(id).fileid),
    linked: (id = STYLE) => colorDocsOf(table.get(id)).flatMap(({ docId }) => names(String(docId))),
  };
}

test('a save sends only document ids, and the open form gets the others when they are uploaded', async () => {
  const { color, settled, stored, linked } = await start();
  const form = await openForm(STYLE);
  const { media } = form;
  await media.addPictures(await writePictures('a', 'b', 'c'));
  const [old, other, a, , c] = media.images;
  // The images were 7, 8, a, b, c. The new order is c, 7, 8, a, so b is removed before it was ever
  // saved, and a is linked to the colour.
  media.setImages([c!, old!, other!, a!], [{ colorId: color, docId: a!.fileid! }]);
  await form.save();
  // Pictures c and a have only temporary ids at this point, so neither they nor the colour link
  // may be in the request.
  expect(service.callsOf(goodsOps.save)[0]?.params.jsonparam).toMatchObject({ fileid: '7,8', colorDocs: [] });
  await settled();
  expect([stored(), linked()]).toEqual([['c', '7', '8', 'a'], ['a']]);
  // The open form must have swapped its temporary ids for real ones, in the images as well as in
  // the colour link.
  expect([...idsOf(media.images), media.colorDocs[0]?.docId].filter(isTempFileId)).toEqual([]);
});

test('a form that is opened during the upload shows the pending pictures, and its save keeps them', async () => {
  const { queue, color, settled, stored, linked } = await start();
  const first = await openForm(STYLE);
  await first.media.addPictures(await writePictures('a', 'b', 'c'));
  const [old, other, a, b, c] = first.media.images;
  first.media.setImages([old!, a!, other!, b!, c!], [{ colorId: color, docId: a!.fileid! }]);
  // Going offline before the save makes the three uploads fail and stay in the queue, so the
  // second form opens while they are pending.
  networkInfo.goOffline();
  await first.save();
  await when(() => queue.failedUploadItems.length === 3);

  const second = await openForm(STYLE);
  expect(idsOf(second.media.images)).toEqual(idsOf(first.media.images));
  // Index 2 is c, the third of the pending pictures a, b and c. The second form goes from five
  // images to four without being reopened.
  queue.removeFailedImage(queue.tasks[0]!.taskId, 2);
  expect(second.media.images).toHaveLength(4);
  networkInfo.goOnline();
  await second.media.addPictures(await writePictures('d'));
  await second.save();
  await settled();
  // The linked picture a is expected at the end, although the form had it between 7 and 8.
  expect([stored(), linked()]).toEqual([['7', '8', 'b', 'd', 'a'], ['a']]);
});

test('pictures that were uploaded while the form was open can be moved and removed in it', async () => {
  const { settled, stored } = await start();
  const first = await openForm(STYLE);
  await first.media.addPictures(await writePictures('a', 'b'));
  networkInfo.goOffline();
  await first.save();
  const second = await openForm(STYLE);
  networkInfo.goOnline();
  await settled();
  const [old, other, a, b] = second.media.images;
  // The names can be found only through real document ids, so this shows that the second form took
  // over the uploaded ids while it was open.
  expect(namesOf(service.state.files, idsOf([a!, b!]).join())).toEqual(['a', 'b']);
  second.media.setImages([b!, other!, old!]);
  await second.save();
  await settled();
  expect(stored()).toEqual(['b', '8', '7']);
});

test('a picture that is associated while a save is under way is not lost to that save', async () => {
  const { table, settled, stored } = await start();
  const form = await openForm(STYLE);
  await form.media.addPictures(await writePictures('a'));
  await form.save();
  // Takes the fields of a second save while a is still waiting for its upload, so they do not
  // contain its document id.
  const late = form.media.beginSave();
  await settled();
  // Writes those older fields after the upload was associated, as a slow save would, which takes a
  // out of the stored style. After finish, the queue has to put it back.
  table.change(STYLE, { fileid: late.fields.fileid });
  late.finish(STYLE, '');
  await settled();
  expect(stored()).toEqual(['7', '8', 'a']);
});

test.each([
  ['a typed number', 'N7'],
  ['an automatic number', ''],
])(
  'a new style with %s whose save got no response is not created again, and gets its pictures',
  async (_, code) => {
    const { set, table, settled, stored } = await start();
    set.params.set('dres_style_auto_code', code ? '0' : '1');
    // The client must load the parameters again, or it would go on using the numbering mode from
    // the start of the session.
    await container.resolve(BizParamsStore).loadSystemParams();
    const count = table.all().length;
    const form = await openForm();
    form.handleInputForItem('code', code);
    form.handleInputForItem('name', 'Scarf');
    await form.media.addPictures(await writePictures('a'));
    // The first save fails without an answer, so the form cannot tell whether the style was
    // created. Saving the same form again must lead to one new style in total, not two.
    service.loseAnswer(goodsOps.save);
    await expect(form.save()).rejects.toThrow("can't be reached");

    const { val } = await form.save();
    await settled();
    expect(stored(val)).toEqual(['a']);
    expect(table.all()).toHaveLength(count + 1);
  },
);

test('a copy has its own pending pictures and colour links', async () => {
  const { table, color, settled, stored, linked } = await start();
  const form = await openForm();
  const saveAs = async (code: string) => {
    for (const key of ['code', 'name']) form.handleInputForItem(key, code);
    return (await form.save()).val;
  };
  form.updateItemPropsForKey('colorids', { value: 'Any', paramValue: color });
  form.updateItemPropsForKey('sizeids', { value: 'Any', paramValue: table.get(STYLE).sizeids });
  await form.media.addPictures(await writePictures('a', 'b'));
  form.media.setGoodsColorDocs([{ colorId: color, docId: form.media.images[1]!.fileid! }]);
  const original = await saveAs('M1');
  // The copy is made without waiting for the queue, so the pictures of M1 can still be pending and
  // have to reach both styles.
  await form.setupFormCopy();
  // Removes a from the copy only; the original must keep both pictures.
  form.media.setImages(form.media.images.slice(1));
  const copy = await saveAs('M2');
  await settled();
  expect([stored(original), linked(original)]).toEqual([['a', 'b'], ['b']]);
  expect([stored(copy), linked(copy)]).toEqual([['b'], ['b']]);
});

test('in the direct mode one failed upload adds nothing, and a removal drops only its own colour link', async () => {
  const { queue, stored } = await start(false);
  const form = await openForm(STYLE);
  const { media } = form;
  const [a] = await writePictures('a');
  // One of the two paths does not exist. The whole call fails, and the good picture is not added
  // either.
  await expect(media.addPictures([a!, '/missing.jpg'])).rejects.toBeDefined();
  expect(idsOf(media.images)).toEqual(['7', '8']);

  await media.addPictures([a!]);
  media.setGoodsColorDocs([
    { colorId: 1, docId: 7 },
    { colorId: 2, docId: 8 },
  ]);
  // The images are 7, 8, a, so the arguments are the lists [a] and [8]. They are joined in that
  // order, and 7, which is in neither, loses its link.
  media.onImageChangedForItem(media.images.slice(2), media.images.slice(1, 2));
  expect(media.colorDocs).toEqual([{ colorId: 2, docId: '8' }]);
  await form.save();
  // An empty task list shows that the direct mode does not use the queue.
  expect([stored(), queue.tasks]).toEqual([['a', '8'], []]);
});

test('the colour page keeps one picture per colour and hands its new pictures to the form', async () => {
  const { color, settled, stored, linked } = await start();
  const form = await openForm(STYLE);
  const { media } = form;
  const params = {
    images: media.images,
    colorDocs: [],
    colorIds: color,
    isDeferred: true,
    onValueChange() {},
  };
  const page = new SetGoodsColorStore(params, container.resolve(DocSvc));
  await page.addPictures(await writePictures('a', 'b'));
  const [, , a, b] = idsOf(page.images);
  page.setColor('7', color);
  // The colour already belongs to 7, so giving it to a takes it away from 7.
  page.setColor(a!, color);
  page.handleDeleteItem(b!);
  // The page works on its own list: two additions and a deletion leave the form unchanged until
  // applyColorPage.
  expect(idsOf(media.images)).toEqual(['7', '8']);
  media.applyColorPage(page.resultFor([{ sid: color, name: '' }]));
  await form.save();
  await settled();
  expect([stored(), linked()]).toEqual([['7', '8', 'a'], ['a']]);
});

test('a video is uploaded under the signature and saved with its cover', async () => {
  const { table } = await start();
  const form = await openForm(STYLE);
  const [uri = '', coverUri] = await writePictures('film', 'cover');
  // One entry for each of the three calls below: the first is too long at 90 seconds, the second
  // meets a wrong signature, and the third is accepted with its cover.
  shortVideo.next = [
    { uri, seconds: 90 },
    { uri, seconds: 5 },
    { uri, seconds: 5, coverUri },
  ];
  // The signature has to be fetched before a video is selected or recorded, since the upload is
  // refused without the right one.
  await form.media.syncVideoSign();
  await expect(UGCModule.select(form.media.videoUploadSign, 60)).rejects.toThrow('up to 60 seconds');
  await expect(UGCModule.select('forged', 60)).rejects.toThrow('Video upload failed');
  form.media.addVideo((await UGCModule.record(form.media.videoUploadSign, 60))!);
  await form.save();
  const { fileid, videoDocs: [video] = [] } = table.get(STYLE);
  const read = async (url = '') => (await fetch(url)).text();
  // The video is stored in videoDocs and leaves the picture ids at '7,8'.
  expect([fileid, await read(video?.videoUrl), await read(video?.coverUrl)]).toEqual([
    '7,8',
    'film',
    'cover',
  ]);
});

test('library choices are added in their order, without repeats and up to the room', async () => {
  await start();
  const { media } = await openForm(STYLE);
  const pictures = [8, 11, 11, 12, 13].map((docId) => ({ docId }));
  // Only 11, 12 and 13 count as dropped: 8 is already in the form and the second 11 is a repeat.
  expect(media.appendAigcImages(pictures, 0)).toEqual({ added: [], dropped: 3 });
  expect(media.appendAigcImages(pictures, 2)).toEqual({ added: ['11', '12'], dropped: 1 });
  const videos = [1, 2, 3].map((videoId) => ({ videoId, videoUrl: 'url', coverUrl: '' }));
  expect(media.appendAigcVideos(videos, 2).dropped).toBe(1);
  // 1 and 2 are present already, so only 3 is added. It goes in front of the earlier videos, and
  // videos come before pictures, which gives 3, 1, 2 and then the picture ids.
  media.appendAigcVideos(videos, 3);
  expect(media.entries.map(({ videoId, fileid }) => videoId ?? fileid)).toEqual([
    3,
    1,
    2,
    '7',
    '8',
    '11',
    '12',
  ]);
});

test('announced AI pictures are merged in the order of the server, one merge at a time', async () => {
  const { table } = await start();
  const { media } = await openForm(STYLE);
  // The two lists match by position, so 901 belongs to picture 21.
  table.change(STYLE, { fileid: '21,7,22,8', centerDocIds: '901,,,' });
  // Clears the recorded calls, so that the load made by openForm is not counted below.
  service.reset();
  const announce = (pk: number, docId: number) =>
    EventBus.emit(EventTypes.GoodsAiImagesSyncedEvent, { pk, docIds: [docId] });
  // Meant for another style, so this form must not react to it.
  announce(10002, 22);
  for (const docId of [901, 22, 23]) announce(10001, docId);
  await waitFor(() => expect(idsOf(media.images)).toEqual(['21', '7', '22', '8']));
  // Three announcements need two loads: the first starts a merge, and those that arrive during it
  // share the next one. Picture 23 is not shown, since the server does not list it yet.
  expect(service.callsOf(goodsOps.load)).toHaveLength(2);

  table.change(STYLE, { fileid: '21,7,22,8,23' });
  // Now that the server lists 23, a refresh brings in the announced picture that was still
  // outstanding.
  media.refreshAigcPendingImages();
  await waitFor(() => expect(media.images).toHaveLength(5));
});
