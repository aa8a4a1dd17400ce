import { getChatRobotUrl } from '@client/base/config/networkConfig';
import { dateUtil } from '@client/base/date/dateUtil';
import type { User } from '@/core/session/User';

/** Formats the lines of an alert, with the labels that the support group expects. */
export const linesOf = (lines: readonly (readonly [label: string, value: unknown])[]) =>
  lines.map(([label, value]) => `${label}：${value ?? ''}`).join('\n');

function alertText(message: string, { sn, mac, mobile }: User): string {
  const header = linesOf([
    ['时间', dateUtil.currentTime()],
    ['用户编号', sn],
    ['Tavro号', mac],
    ['手机号', mobile],
  ]);
  return `Lumaroapp\n${header}\n${message}`;
}

export const RobotUtil = {
  /** Sends an alert to the support group. Never rejects. */
  async sendRobotMsg(message: string, user: User = {}): Promise<void> {
    const url = getChatRobotUrl();
    if (!url) return;
    try {
      const response = await fetch(url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json; charset=utf-8' },
        body: JSON.stringify({ msgtype: 'text', text: { content: alertText(message, user) } }),
      });
      await response.json();
    } catch {
      // The error is still in the log.
    }
  },
};
