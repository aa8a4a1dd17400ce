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

/** A line that is being tested. */
export interface LineTest {
  line: string;
  responds: Promise<boolean>;
}

export function testServerLine(line: string): LineTest {
  const speed = sdnSvc._testLine(line, GROUP).catch(() => -1);
  return { line, responds: speed.then((time) => time !== -1) };
}

/**
 * Registers a session's server lines and returns the one to start with: `wanted` if it is among them. A test of that
 * line may already be running.
 */
export async function chooseServerLine(lines: string[], wanted: string, running?: LineTest): Promise<string> {
  setServerLines(lines);
  const first = lines[0] ?? '';
  const candidate = lines.includes(wanted) ? wanted : first;
  const responds = (line: string) => (line === running?.line ? running : testServerLine(line)).responds;
  if (lines.length < 2 || (await responds(candidate))) return candidate;
  const second = lines[1]!;
  return (await responds(second)) ? second : first;
}
