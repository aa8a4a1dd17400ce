/*
 * Runs the upload queue against a local test service with real picture files and a simulated
 * network. `open` resets the service, gives one style a single stored picture and returns the
 * queue, fresh pictures and readers for what the service holds. The tests then mix saves,
 * cancellations, lost connections and a colleague's changes into a running task. They wait for a
 * status of the task and compare the stored pictures by name, in their order.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { type ColorDoc, goodsOps } from '@client/contract/goods';
import { files } from '@client/platform/files';
import { networkInfo } from '@client/platform/network/simulator';
import { waitFor } from '@testing-library/react-native';
import { reaction, when } from 'mobx';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { DocSvc } from '@/core/documents/DocSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { withColorDocs } from '../../../../local-server/areas/goods/media';
import { colorDocsOf } from '../../../../local-server/areas/goods/styleRecord';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { GoodsUploadQueueStore } from './GoodsUploadQueueStore';
import { generateTempFileId } from './goodsUploadUtils';
import { namesOf, writePictures } from './testPictures';

const STYLE = '10001';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

async function open(...names: string[]) {
  service.reset();
  networkInfo.goOnline();
  const set = await startLoadedTestSession(service);
  set.table(styles).change(STYLE, { fileid: '7', extendJson: '' });
  const queue = container.resolve(GoodsUploadQueueStore);
  // Lets the automatic retry follow without the usual pause.
  queue.retryPause = 0;
  const images = (await writePictures(...names)).map((localPath) => ({
    localPath,
    tempFileId: generateTempFileId(),
  }));
  const style = () => set.table(styles).get(STYLE);
  return {
    queue,
    images,
    ids: images.map(({ tempFileId }) => tempFileId),
    /** What the service holds once the form, or that of a colleague, is saved. */
    save: (fileid: string, links: ColorDoc[]) =>
      set.table(styles).change(STYLE, { fileid, extendJson: withColorDocs(style(), links) }),
    // Looks at the first task only, which is enough because the tests use one style. It resolves
    // at once if the status is already reached.
    reaches: (status: string) => when(() => queue.tasks[0]?.status === status),
    stored: () => namesOf(service.state.files, style().fileid),
    links: () =>
      colorDocsOf(style()).map(
        ({ colorId, docId }) => `${colorId}:${namesOf(service.state.files, `${docId}`)}`,
      ),
  };
}

/**
 * The requests that tried to write pictures to the style, failed ones included.
 */
const associations = () => service.callsOf(goodsOps.updateMedia);

test('pictures reach the style and its local copy in the saved order, with their colours', async () => {
  const { queue, images, ids, save, reaches, stored, links } = await open(...'abcdef');
  const ended = jest.fn();
  const subscription = DeviceEventEmitter.addListener(EventTypes.GoodsImageUploadComplete, ended);
  const seen = { running: 0, progress: 0 };
  // A picture without progress has not started and is left out, while a progress of 0 counts as
  // running.
  const stop = reaction(
    () => queue.pendingUploadItems.flatMap(({ progress }) => progress ?? []),
    (running) => {
      seen.running = Math.max(seen.running, running.length);
      seen.progress = Math.max(seen.progress, ...running);
    },
  );
  // However fast they are, the first uploads end only when as many are running as may run at once.
  const docSvc = container.resolve(DocSvc);
  const uploadImage = docSvc.uploadImage.bind(docSvc);
  jest.spyOn(docSvc, 'uploadImage').mockImplementation(async (...args) => {
    const id = await uploadImage(...args);
    await waitFor(() => expect(seen.running).toBe(4));
    return id;
  });
  // The last picture goes to the front and the stored one to second place, so neither upload order
  // nor age can explain the result.
  const order = [ids[5], '7', ...ids.slice(0, 5)].join();
  const saved = [
    { colorId: '1', docId: ids[1]! },
    { colorId: '2', docId: '7' },
    { colorId: '3', docId: ids[2]! },
  ];
  save('7', [saved[1]!]);
  // Cancelled before the task exists: the queue has to remember the id and skip the picture once
  // it is added.
  queue.cancelImages([ids[2]!]);
  queue.addTask(STYLE, images, '7', saved, 'Shirt', order);
  await reaches('completed');
  stop();

  // The cancelled "c" is missing here, and its colour link is missing below.
  expect(stored()).toEqual(['f', '7', 'a', 'b', 'd', 'e']);
  expect(links()).toEqual(['1:b', '2:7']);
  // Four of the five remaining pictures run at once. The progress stops at 99, because 100 would
  // claim an end that only the document id proves.
  expect(seen).toEqual({ running: 4, progress: 99 });
  const dao = container.resolve(GoodsDao);
  await waitFor(async () => expect((await dao.getGoodsWithID(STYLE))?.fileid?.split(',')).toHaveLength(6));
  expect(ended.mock.calls).toEqual([[expect.objectContaining({ styleId: STYLE, success: true })]]);
  subscription.remove();
});

test('without a saved order the earlier pictures stay in front', async () => {
  const { queue, images, reaches, stored } = await open('a');
  queue.addTask(STYLE, [], '7');
  // Without pictures there is no task and no new start.
  expect(queue.uploadStartSeq).toBe(0);
  queue.addTask(STYLE, images, '7');
  await reaches('completed');
  expect(stored()).toEqual(['7', 'a']);
});

test('after a lost network the failed pictures name the reason, and a deleted one is not retried', async () => {
  const { queue, images, ids, reaches, stored } = await open('a', 'b', 'c');
  networkInfo.goOffline();
  queue.addTask(STYLE, images, '7', [], 'Shirt', ['7', ...ids].join());
  await reaches('failed');
  // All three have failed twice by now, as the task fails only after its automatic retry.
  expect(queue.failedUploadItems.map(({ reason }) => reason)).toEqual(Array(3).fill('Network problem'));

  const { taskId } = queue.tasks[0]!;
  queue.removeFailedImage(taskId, 1);
  // The indices are positions in the task's list, which keeps the deleted picture, so the third
  // one is still 2.
  expect(queue.failedUploadItems.map(({ index }) => index)).toEqual([0, 2]);
  networkInfo.goOnline();
  queue.retryFailed(taskId);
  // Holds directly after the call, because a restart changes the task synchronously.
  expect(queue.pendingUploadItems).toHaveLength(2);
  await reaches('completed');
  expect(stored()).toEqual(['7', 'a', 'c']);
});

test.each<[string, (queue: GoodsUploadQueueStore, id: string) => void]>([
  ['deleted in the list', (queue) => queue.removeFailedImage(queue.tasks[0]!.taskId, 1)],
  ['removed in the form', (queue, id) => queue.cancelImages([id])],
])('the others are associated while one fails, and the task ends when it is %s', async (_, giveUp) => {
  const { queue, images, ids, reaches, stored } = await open('a', 'b');
  // Makes just this one upload fail, while the network and the other picture stay fine.
  await files.remove(images[1]!.localPath);
  queue.addTask(STYLE, images, '7', [], 'Shirt', ['7', ...ids].join());
  await reaches('failed');
  // A failed task has still associated what could be uploaded.
  expect(stored()).toEqual(['7', 'a']);
  expect(queue.failedUploadItems).toMatchObject([{ index: 1, reason: 'Failed (file not found)' }]);
  // Set only to show that the tip is reset when the last active task ends.
  queue.markBackgroundTipShown();
  giveUp(queue, ids[1]!);
  await reaches('completed');
  expect(queue.backgroundTipShown).toBe(false);
});

test('a failed association stays visible, and its retry uploads nothing again', async () => {
  const { queue, images, ids, reaches, stored } = await open('a');
  service.change(goodsOps.updateMedia, { code: -1, msg: 'Locked' });
  queue.addTask(STYLE, images, '7', [], 'Shirt', `7,${ids}`);
  await reaches('failed');
  expect(queue.failedUploadItems).toMatchObject([{ reason: 'Locked' }]);
  // The picture itself has been uploaded; only the request that links it to the style was refused.
  const uploads = service.state.files.size;
  queue.retryFailed(queue.tasks[0]!.taskId);
  await reaches('completed');
  // Two requests for the association, the refused one and its retry, but no further file.
  expect([stored(), associations().length, service.state.files.size]).toEqual([['7', 'a'], 2, uploads]);
});

test('pictures added to an associating or a completed task are processed too', async () => {
  const { queue, images, ids, reaches, stored } = await open('a', 'b', 'c');
  const add = (at: number) =>
    queue.addTask(STYLE, [images[at]!], '7', [], 'Shirt', ['7', ...ids.slice(0, at + 1)].join());
  // Keeps the association under way, so that the second picture arrives in the middle of it.
  const release = service.hold(goodsOps.updateMedia);
  add(0);
  await reaches('associating');
  // The status stays "associating", but the new revision makes the loop go round again after the
  // release.
  add(1);
  release();
  await reaches('completed');
  expect(stored()).toEqual(['7', 'a', 'b']);
  // The completed task is reused. Its status changes within the call, so the wait below cannot be
  // met by the earlier completion.
  add(2);
  await reaches('completed');
  expect(stored()).toEqual(['7', 'a', 'b', 'c']);
});

test('a later save cancels the pictures that it lacks and overrides their colours', async () => {
  const { queue, images, ids, save, reaches, stored, links } = await open('a', 'b');
  const colorInfo = { colorId: '1', docId: ids[1]! };
  queue.addTask(STYLE, [images[0]!, { ...images[1]!, colorInfo }], '7', [colorInfo], 'Shirt', ids.join());
  save('7', [{ colorId: '1', docId: '7' }]);
  // The id is passed as a number on purpose; the queue compares ids as strings. The order no
  // longer has the first picture, which cancels it.
  queue.reconcileTaskOnSave(Number(STYLE), `${ids[1]},7`, '7', [{ colorId: '1', docId: '7' }]);
  await reaches('completed');
  expect([stored(), links()]).toEqual([['b', '7'], ['1:7']]);
});

test('pictures that a colleague has added or removed during an upload stay so, and so do their colours', async () => {
  const { queue, images, ids, save, reaches, stored, links } = await open('a', 'b');
  // The colleague has added the third picture before the form was saved, which has never shown it.
  const link = { colorId: '2', docId: '9' };
  save('7,8,9', [link]);
  queue.addTask(STYLE, [images[0]!], '7,8,9', [link], 'Shirt', `7,8,${ids[0]}`);
  save('7,9,10', [{ colorId: '3', docId: '10' }]);
  await reaches('completed');
  // 8 stays removed and 10 stays added, as the colleague wanted. 9 is kept although the order
  // lacks it, and "a" takes its place after 7.
  expect([stored(), links()]).toEqual([['7', 'a', '9', '10'], ['3:10']]);

  // The first picture is removed while the second one is uploaded.
  queue.cancelImages([ids[0]!]);
  // The service still holds the first picture at this point. It disappears with the association of
  // the second one.
  queue.addTask(STYLE, [images[1]!], '7,9,10', [], 'Shirt', `7,${ids[1]}`);
  await reaches('completed');
  expect(stored()).toEqual(['7', 'b', '9', '10']);
});

test.each<[string, (queue: GoodsUploadQueueStore) => void]>([
  ['a save without its pictures', (queue) => queue.reconcileTaskOnSave(STYLE, '7', '7', [])],
  ['the end of the session', () => clearGlobalData()],
])('%s removes the task, and nothing is associated', async (_, end) => {
  const { queue, images, ids } = await open('a');
  queue.addTask(STYLE, images, '7', [], 'Shirt', ids.join());
  // A defined progress means that the upload has begun, so the end comes in the middle of a
  // request.
  await when(() => queue.pendingUploadItems[0]?.progress !== undefined);
  end(queue);
  expect(queue.hasActiveTasks).toBe(false);
  // The loop outlives its task until the current upload settles. Checking the requests earlier
  // would prove nothing.
  await waitFor(() => expect(queue.processingTasks.size).toBe(0));
  expect(associations()).toEqual([]);
});
