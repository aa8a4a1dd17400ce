import { netRequest } from '@client/base/request/netRequest';
import { sdnSvc } from './sdnSvc';

const GROUP = 'base';

/** Makes `lines` the business server's lines, for the line switcher and for retries. */
export function setServerLines(lines: string[]): void {
  sdnSvc.setLinesByCode(
    lines.map((domain) => ({ domain })),
    GROUP,
  );
  netRequest.setRequestConfig({ serverList: lines });
  kwlog(`设置网络库 serverList: ${JSON.stringify(lines)}`);
}

/** Registers a session's server lines and returns the one to start with: `wanted` if it is among them. */
export async function chooseServerLine(lines: string[], wanted: string): Promise<string> {
  setServerLines(lines);
  const first = lines[0] ?? '';
  const candidate = lines.includes(wanted) ? wanted : first;
  const answers = async (line: string) => {
    const speed = await sdnSvc._testLine(line, GROUP).catch(() => -1);
    return speed !== -1;
  };
  if (lines.length < 2 || (await answers(candidate))) return candidate;
  const second = lines[1]!;
  return (await answers(second)) ? second : first;
}
