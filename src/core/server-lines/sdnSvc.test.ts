/*
 * Checks what a line switch sets off outside the switcher: the session's address, the network
 * configuration, the user action log and the crash reports. The first test gets its switch from a
 * lost answer on a local test service, while the others set the current line directly. The
 * switcher is one shared object that keeps its state between tests, so each test works on groups
 * that the earlier ones left alone.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { send } from '@client/base/request/send';
import { userDataOps } from '@client/contract/userData';
import { crashReport } from '@client/platform/crash-report';
import { UserActionSvc } from '@client/user-action/UserActionSvc';
import { DocSvc } from '@/core/documents/DocSvc';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { sdnSvc } from './sdnSvc';

afterEach(() => jest.restoreAllMocks());

it('an encrypted call fails over to another line mid-way, and the session switches with it', async () => {
  const onLineChange = jest.spyOn(UserActionSvc.getInstance(), 'onLineChange');
  const service = await TestService.start();
  const { user } = startTestSession(service);
  const [first, second] = user!.vekUrls!;
  netRequest.setRequestConfig({ sdnSvc, serverList: user!.vekUrls });
  const { serverLines } = userDataOps;
  const params = { bizTenantSn: String(user!.sn) };
  // A plain call first provides the answer that the encrypted one must match after its failover.
  const { data } = await send(serverLines, params);
  service.reset();
  // Losing one answer forces the next call to be repeated on the second line.
  service.loseAnswer(serverLines);

  const answer = await send(serverLines, params, { needEncryption: true });

  expect(answer).toEqual({ data });
  expect(service.callsOf(serverLines).map(({ line }) => line)).toEqual(['vek1', 'vek2']);
  // If both lines were equal, the checks below would pass without any switch.
  expect(first).not.toBe(second);
  expect(user!.baseURL).toBe(second);
  expect(container.resolve(DocSvc).originDocURL('1')).toContain(`${second}/readFile.do`);
  // The old line is undefined because this is the first switch of the group.
  expect(onLineChange).toHaveBeenCalledWith('base', second, undefined);
  await service.stop();
});

it('only a switch of the configuration server updates the network configuration', () => {
  const base = netRequest.getBaseUrl();
  sdnSvc.setCurrentUseLineByCode('confc', 'https://c/confc/');
  sdnSvc.setCurrentUseLineByCode('amkt', 'https://m');
  expect(getNetworkConfig().confcServerUrl).toBe('https://c/confc/');
  // Neither group is `base`, so the address for business requests must stay as it was.
  expect(netRequest.getBaseUrl()).toBe(base);
});

it('reports one switch in five, and never the first of a group', () => {
  const report = jest.spyOn(crashReport, 'captureMessage').mockImplementation(() => {});
  // 0.1 is below the reported share of 0.2, so the silence after the first switch can only come
  // from the missing old line.
  const random = jest.spyOn(Math, 'random').mockReturnValue(0.1);
  sdnSvc.setCurrentUseLineByCode('oa', 'https://1');
  expect(report).not.toHaveBeenCalled();
  sdnSvc.setCurrentUseLineByCode('oa', 'https://2');
  // 0.2 is the boundary: the share is exclusive, so this switch goes unreported.
  random.mockReturnValue(0.2);
  sdnSvc.setCurrentUseLineByCode('oa', 'https://3');
  expect(report.mock.calls).toEqual([
    [
      'sdn线路切换[https://2]',
      { tags: { type: 'sdn-switch', 'sdn-lineCode': 'oa' }, fingerprint: ['https://2'] },
    ],
  ]);
});
