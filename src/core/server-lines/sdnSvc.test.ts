import { getNetworkConfig } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { crashReport } from '@client/platform/crash-report';
import { sdnSvc } from './sdnSvc';

const switchServerLine = jest.fn();
const onLineChange = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  container.register('UserStore', { useValue: { switchServerLine } });
  container.register('UserActionSvc', { useValue: { onLineChange } });
});
afterEach(() => jest.restoreAllMocks());

it('moves the session with the base line and the network configuration with the configuration server', () => {
  sdnSvc.setCurrentUseLineByCode('base', 'https://b');
  sdnSvc.setCurrentUseLineByCode('confc', 'https://c/confc/');
  sdnSvc.setCurrentUseLineByCode('amkt', 'https://m');
  expect(switchServerLine.mock.calls).toEqual([['https://b']]);
  expect(getNetworkConfig().confcServerUrl).toBe('https://c/confc/');
  expect(onLineChange.mock.calls.map(([code]) => code)).toEqual(['base', 'confc', 'amkt']);
});

it('reports one switch in five, and never the first of a group', () => {
  const report = jest.spyOn(crashReport, 'captureMessage').mockImplementation(() => {});
  const random = jest.spyOn(Math, 'random').mockReturnValue(0.1);
  onLineChange.mockImplementation(() => {
    throw new Error('no room');
  });
  sdnSvc.setCurrentUseLineByCode('oa', 'https://1');
  expect(report).not.toHaveBeenCalled();
  sdnSvc.setCurrentUseLineByCode('oa', 'https://2');
  random.mockReturnValue(0.2);
  sdnSvc.setCurrentUseLineByCode('oa', 'https://3');
  expect(report.mock.calls).toEqual([
    [
      'sdn线路切换[https://2]',
      { tags: { type: 'sdn-switch', 'sdn-lineCode': 'oa' }, fingerprint: ['https://2'] },
    ],
  ]);
});
