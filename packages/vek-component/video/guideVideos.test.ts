/*
 * Checks how loadGuideVideo reuses a stored file and how it reports a failure, with simulated
 * files and the session's local service. Each test points a different entry of SOURCE at that
 * service, so the two work with different URLs and storage keys.
 */
import { toast } from '@client/base/dialogs/toast';
import { files } from '@client/platform/files/simulator';
import { withKitSession } from '../testing/kitTestSession';
import { loadGuideVideo, SOURCE } from './guideVideos';

const session = withKitSession();

test('a guide video is downloaded once, and again when its file is gone', async () => {
  // The local service has no videos, so any file stands in.
  SOURCE.scanCodeInstruction.url = `${session.service.origin}/health`;
  const download = jest.spyOn(files, 'download');
  const path = await loadGuideVideo('scanCodeInstruction');
  expect(await loadGuideVideo('scanCodeInstruction')).toBe(path);
  expect(download).toHaveBeenCalledTimes(1);

  // The stored path outlives the file: the third load finds the path but no bytes behind it, and
  // so downloads again.
  await files.remove(path!);
  expect(await loadGuideVideo('scanCodeInstruction')).toBe(path);
  expect(download).toHaveBeenCalledTimes(2);
});

test('a failed download is shown and plays nothing', async () => {
  SOURCE.scanCodeInstructionHome.url = `${session.service.origin}/vek1/readFile.do?fileid=none`;
  const fail = jest.spyOn(toast, 'fail');
  expect(await loadGuideVideo('scanCodeInstructionHome')).toBeUndefined();
  expect(fail).toHaveBeenCalledWith(expect.stringContaining('404'));
});
